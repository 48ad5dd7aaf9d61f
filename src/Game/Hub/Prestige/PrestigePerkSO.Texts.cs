/*
 * Builds the title and description of a perk, from localized texts where there is a key and a
 * language, or else from Title and Description as they stand. GetDescription tells what one level
 * adds and ends with the line of BuildTotalDescriptionLine on the total. For both, Felt turns the
 * raw effect into the amount the player notices, and Write formats it.
 */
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
        // Boosters counted in battles have a wording of their own. Getting the key itself back is
        // taken as a missing text, and then the plain key is used.
        var key = isCounted ? DescriptionKey + "_count" : DescriptionKey;
        var text = Localization.Get(key);
        if (text == key) text = Localization.Get(DescriptionKey);

        // Levels may differ in what they bring: told is the next one, and in the end the last.
        var reached = Math.Min(Owned + EffectValue, Math.Max(MaxLevel, 1) * EffectValue);
        // With 10 per level and 3 levels, an owned 10 gives Felt(20) - Felt(10), and an owned 30
        // stays at the last step, Felt(30) - Felt(20). The difference is needed because Felt may
        // not grow evenly.
        var amount = Felt(reached) - Felt(reached - EffectValue);
        // Only these two effects have a second number, and only with a DataManager; for the others
        // an empty text goes in its place.
        int? second = (EffectKey, DataManager.instance) switch
        {
            (BossCrystalChance, { } rules) => rules.GetBossExtraCrystalAmount(),
            (BoostersLastLonger, not null) => DataManager.CalculatePermanentBoosterDurationPowerBonusPercent(EffectValue),
            _ => null,
        };
        var filled = ReplaceSpecialSymbols(text, Write(amount), second is { } more ? FormatWholeNumber(more) : "", "");
        return $"{filled}\n\n{BuildTotalDescriptionLine()}";
    }

    /// <summary>No booster runs by the clock, so that "longer" means more battles.</summary>
    public bool IsCountModeBoostersLastLonger() => EffectKey == BoostersLastLonger
        && DataManager.instance is { useTimerXPBoost: false, useTimerDoubleDamage: false, useTimerDoubleHP: false };

    public string BuildTotalDescriptionLine()
    {
        if (!HasLanguage) return "";
        // The regen cap is read as a finished total. The second wind adds its base chance: 20 and
        // an owned 15 make 35, and the sum stops at 100. Without settings a new PrestigeSettingsSO
        // supplies the base of 20.
        var total = EffectKey switch
        {
            RegenCapPercent => SingleMath.Round(DataManager.RegenCapPercent),
            SecondWindChanceBonus =>
                Math.Min((PrestigeManager.Instance.Alive()?.settings ?? new()).secondWindBaseChancePercent + Owned, 100),
            _ => Felt(Owned),
        };
        var line = Localization.Get("perk_total_description");
        return ReplaceSpecialSymbols(line, Write(Math.Max(total, 0)), GetTotalSuffix(), "");
    }

    /// <summary>
    /// Without a DataManager nothing counts as owned, so the description tells of the first level.
    /// </summary>
    private int Owned => DataManager.instance?.GetPrestigeEffectValue(EffectKey) ?? 0;

    /// <summary>What the player gets from so much of the effect.</summary>
    private float Felt(int effect) => EffectKey switch
    {
        BoostersLastLonger when IsCountModeBoostersLastLonger() => DataManager.CalculateCountModeBoostersLastLongerPercent(effect),
        UnlockGreedTotem => DataManager.GetGreedTotemCoinsRewardMultiplier() * effect,
        GlamourHallCommonReduced => GlamourSystem.GetCommonLossPercent(effect),
        ElementalChestRareChanceBonus => GlamourSystem.GetRareGainPercent(effect),
        _ => effect,
    };

    private static string Write(float amount) => FormatNumber(amount, "#,0.#");

    /// <summary>
    /// Sprite 4 is the coin in PrestigeIcons.Sheet, so a label needs that sheet to show this suffix
    /// rightly.
    /// </summary>
    public string GetTotalSuffix() => EffectKey is VintageChestCostsLess or UnlockGreedTotem ? " <sprite=4>" : "%";
}
