using vendrel.localization;

namespace Dunmere;

public enum SkillUpgradeCurrency { Coins, Crystals }

public enum SkillEffectType
{
    HPPercent, ATKPercent, DEFPercent, XPPercent, CritPercent, RegenPercent, LeechPercent, BurnPercent, ArrowFlat,
    FrozenCharges, InvincibleCharges, FrozenDurationSeconds, InvincibleDurationSeconds,
}

/// <summary>All skills of the game.</summary>
public sealed class SkillCatalogSO
{
    public List<SkillDefinitionSO> skills = [];
}

/// <summary>One skill: its texts, its price in skill points and what each of its levels adds.</summary>
public sealed class SkillDefinitionSO
{
    public string id = "";

    /// <summary>The place in the old list of skills that this one has taken, -1 for none.</summary>
    public int legacyIndex = -1;

    public Sprite? icon;

    [TextKey]
    public string titleKey = "", descriptionKey = "";

    public bool showNoteWhenInactive;
    public int activateCostSkillPoints;
    public List<SkillLevelDefinition> levels = [];

    public int MaxLevel => levels?.Count ?? 0;
}

/// <summary>A level of a skill: the price of reaching it and the effects that come on top of the levels below.</summary>
public sealed class SkillLevelDefinition
{
    public int upgradeCostCoins = 1;
    public int upgradeCostCrystals;
    public SkillUpgradeCurrency upgradeCurrency;
    public List<SkillEffectValue> effects = [];
}

public struct SkillEffectValue
{
    public SkillEffectType type;
    public int value;
}
