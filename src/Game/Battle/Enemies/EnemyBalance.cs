namespace Dunmere;

public static class EnemyBalanceMap
{
    /// <summary>How strong an enemy is on one stage.</summary>
    public sealed class EnemyBalance
    {
        /// <summary>The enemy's id, in exactly this spelling.</summary>
        public string name = "";

        public int xp, hp, atk;

        /// <summary>Seconds between two uses of his weapon.</summary>
        public float hitFrequency;

        /// <summary>Seconds from the moment when he begins to strike to the blow.</summary>
        public float hitDelay;

        /// <summary>The stage, counted from 0.</summary>
        public int stage;

        public bool notHide;
    }
}

/// <summary>The strength of all enemies on all stages.</summary>
public sealed class EnemyBalanceAsset
{
    public const string File = "settings/enemies.json";

    public EnemyBalanceMap.EnemyBalance[] enemies = [];

    /// <summary>Throws when somebody on a stage has no strength: he would be missing, and the way past him open.</summary>
    public static void Check(Stage stage)
    {
        if (AssetFiles.ReadOrNone<EnemyBalanceAsset>(File, balance => balance.CheckRows(stage.enemies, stage.number - 1)) is null)
            throw new InvalidDataException($"assets/{File} can't be used.");
    }

    private void CheckRows(StageEnemy[] who, int stage)
    {
        var known = enemies.Where(row => row.stage == stage).Select(row => row.name).ToHashSet();
        var missing = who.Select(enemy => enemy.id).Distinct().Where(id => !known.Contains(id)).ToList();
        if (missing.Count > 0)
            throw new InvalidDataException($"assets/{File}: enemies has no row for {string.Join(", ", missing)} on the stage {stage}.");
    }
}
