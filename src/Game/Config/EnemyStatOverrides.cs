namespace Dunmere;

/// <summary>Factors on an enemy's health and attack.</summary>
public readonly record struct EnemyStatOverrideData(float healthMultiplier, float attackMultiplier)
{
    public static EnemyStatOverrideData Default { get; } = new(1, 1);

    public EnemyStatOverrideData Merge(EnemyStatOverrideData next) => new(
        Math.Max(0, healthMultiplier) * Math.Max(0, next.healthMultiplier),
        Math.Max(0, attackMultiplier) * Math.Max(0, next.attackMultiplier));
}

/// <summary>Factors of one entry, under their short or their long names; the short ones win unless they are 1.</summary>
public abstract class EnemyStatFactors
{
    public float h = 1;
    public float a = 1;
    public float hp_mul = 1;
    public float atk_mul = 1;

    public EnemyStatOverrideData ToData() => new(Pick(h, hp_mul), Pick(a, atk_mul));

    private static float Pick(float brief, float full) =>
        DunmereRemoteTuning.ClampFloat(IsOne(brief) ? full : brief, 0, float.MaxValue);

    private static bool IsOne(float x) => Math.Abs(1 - x) < 0.000001f * Math.Max(Math.Abs(x), 1);
}

/// <summary>Names an enemy as "e:" and its id, a spawn marker as "m:" and its id, or either by the bare id.</summary>
public sealed class EnemyStatOverrideEntry : EnemyStatFactors
{
    public string? k;
}

/// <summary>Names a stage by its number from 1 on, or else by its index.</summary>
public sealed class EnemyLevelStatOverrideEntry : EnemyStatFactors
{
    public int stage = -1;
    public int level;

    public int StageIndex => Math.Max(level >= 1 ? level - 1 : stage, 0);
}

public sealed class EnemyStatOverrideCollection
{
    public EnemyStatOverrideEntry?[]? entries;
}

public sealed class EnemyLevelStatOverrideCollection
{
    public EnemyLevelStatOverrideEntry?[]? entries;
}
