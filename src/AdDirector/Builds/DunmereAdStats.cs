/*
 * Holds a fighter's numbers in flat fields, so that a with-expression copies them whole; a new one
 * starts with 100 hp, 10 attack and no shield or arrows.
 */
namespace AdDirector;

/// <summary>What the staged hero can do in a fight.</summary>
public sealed record DunmereAdStats
{
    public int hp = 100;
    public int shield;
    public int attack = 10;
    public int defense;
    public float critPercent;
    public float leechPercent;
    public float burnPercent;
    public float regenPercent;
    public int arrows;
    public int frozenCharges;
    public int invincibleCharges;
    public float frozenDurationSeconds = 2;
    public float invincibleDurationSeconds = 2;
    public bool doubleDamage;
    public bool doubleHP;
    public bool doubleXP;
}
