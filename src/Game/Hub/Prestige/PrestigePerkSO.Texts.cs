using vendrel.localization;
using static Dunmere.DunmereTextFormat;
using static Dunmere.PrestigePerkEffectKey;

namespace Dunmere;

/// <summary>What a perk says of itself.</summary>
public sealed partial class PrestigePerkSO
{
    private static bool HasLanguage => DunmereLanguagePresentation.Instance is not null;

    public string GetTitle() => TitleKey.Length > 0 && HasLanguage ? Localization.Get(TitleKey) : Title;

    public string GetDescription()
    {
        if (DescriptionKey.Length == 0 || !HasLanguage) return Description;
        var isCounted = IsCountModeBoostersLastLonger();
        var key = isCounted ? DescriptionKey + "_count" : DescriptionKey;
        var text = Localization.Get(key);
        if (text == key) text = Localization.Get(DescriptionKey);

        var amount = isCounted ? DataManager.CalculateCountModeBoostersLastLongerPercent(EffectValue) : EffectValue;
        int? second = (EffectKey, DataManager.instance) switch
        {
            (BossCrystalChance, { } rules) => rules.GetBossExtraCrystalAmount(),
            (BoostersLastLonger, not null) => DataManager.CalculatePermanentBoosterDurationPowerBonusPercent(EffectValue),
            _ => null,
        };
        var filled = ReplaceSpecialSymbols(text, FormatWholeNumber(amount), second is { } more ? FormatWholeNumber(more) : "", "");
        return $"{filled}\n\n{BuildTotalDescriptionLine()}";
    }

    /// <summary>No booster runs by the clock, so that "longer" means more battles.</summary>
    public bool IsCountModeBoostersLastLonger() => EffectKey == BoostersLastLonger
        && DataManager.instance is { useTimerXPBoost: false, useTimerDoubleDamage: false, useTimerDoubleHP: false };

    public string BuildTotalDescriptionLine()
    {
        if (!HasLanguage) return "";
        var owned = DataManager.instance?.GetPrestigeEffectValue(EffectKey) ?? 0;
        var total = EffectKey switch
        {
            BoostersLastLonger when IsCountModeBoostersLastLonger() => DataManager.CalculateCountModeBoostersLastLongerPercent(owned),
            RegenCapPercent => SingleMath.Round(DataManager.RegenCapPercent),
            SecondWindChanceBonus =>
                Math.Min((PrestigeManager.Instance.Alive()?.settings ?? new()).secondWindBaseChancePercent + owned, 100),
            _ => owned,
        };
        var line = Localization.Get("perk_total_description");
        return ReplaceSpecialSymbols(line, FormatWholeNumber(Math.Max(total, 0)), GetTotalSuffix(), "");
    }

    public string GetTotalSuffix() => EffectKey is VintageChestCostsLess or UnlockGreedTotem ? " <sprite=4>" : "%";
}
