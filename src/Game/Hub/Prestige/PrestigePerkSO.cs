namespace Dunmere;

public enum PrestigePerkEffectKey
{
    RunTimeBetweenEnemiesReduced, StartAtBestStagePercent, EnemiesDropMoreGold, BossCrystalChance, VintageChestCostsLess,
    ElementalChestSpawnChance, ElementalChestRareChanceBonus, GlamourHallCommonReduced, UnlockGreedTotem, AllStatsIncreased,
    UnlockAnvilsRestoreDef, SurviveFatalHitRestoreHp, CauldronPotionsMoreStats, ForgeCostsLessGold,
    GlamourHallCraftNoCrystalChance, ForgeStrongerStats, BoostersLastLonger, BoostersStronger, RegenCapPercent,
    SecondWindChanceBonus,
}

/// <summary>A permanent perk, bought level by level with the currency of rebirths.</summary>
public sealed partial class PrestigePerkSO
{
    public string ID = "";
    public string Title = "";
    public string TitleKey = "";
    public string Description = "";
    public string DescriptionKey = "";
    public Sprite? Icon;
    public PrestigePerkEffectKey EffectKey;
    public int EffectValue;
    public int styleGroup = 1;
    public int MaxLevel = 1;
    public int BaseCost = 1;

    /// <summary>The price of reaching a level, counted from 1.</summary>
    public int GetCostForLevel(int levelToBuy) => Math.Clamp(levelToBuy, 1, Math.Max(MaxLevel, 1)) * BaseCost;
}
