using System.Text.Json.Serialization;
using vendrel.localization;

namespace Dunmere;

public enum PrestigePerkState { Locked, Available, Upgradable, Maxed }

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
    [TextKey]
    public string TitleKey = "";
    public string Description = "";
    [TextKey]
    public string DescriptionKey = "";
    public Sprite? Icon;
    public PrestigePerkEffectKey EffectKey;
    public int EffectValue;
    public int styleGroup = 1;
    public int MaxLevel = 1;
    public int BaseCost = 1;

    /// <summary>Factors of the base cost over the levels, joined by straight lines. Without keys the factor is the level.</summary>
    public List<CostKey> CostCurve = [];

    /// <summary>How a file names the <see cref="Prerequisites"/>.</summary>
    public List<string> Requires = [];

    /// <summary>Each of them needs a level before this perk can be bought.</summary>
    [JsonIgnore]
    public List<PrestigePerkSO?> Prerequisites = [];

    /// <summary>The price of reaching a level, counted from 1.</summary>
    public int GetCostForLevel(int levelToBuy)
    {
        var last = Math.Max(MaxLevel, 1);
        var level = Math.Clamp(levelToBuy, 1, last);
        return CostCurve.Count == 0 ? level * BaseCost : SingleMath.Round(CostFactor((float)level / last) * BaseCost);
    }

    private float CostFactor(float time)
    {
        var from = CostCurve.FindLast(key => key.time <= time) ?? CostCurve[0];
        var to = CostCurve.Find(key => key.time > time) ?? from;
        return from == to ? from.value : float.Lerp(from.value, to.value, (time - from.time) / (to.time - from.time));
    }

    /// <param name="time">The level as a share of the highest one.</param>
    public sealed record CostKey(float time, float value);
}
