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
}
