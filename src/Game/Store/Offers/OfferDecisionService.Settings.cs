/*
 * Supplies the limits, thresholds and switches that the offer decisions run on. A getter asks
 * ReturnNumber or ShortageNumber for a remote value, which is null unless the document can be read
 * and its text names the field; the getter then falls back to Settings and, where needed, clamps
 * the result. The documents are read through on each call, so nothing here has to be refreshed by
 * hand. Which fallback or clamp applies differs by setting, so check the helper before changing
 * one.
 */
namespace Dunmere;

/// <summary>The values in force: a remote document's where it names them, else the authored ones.</summary>
public static partial class OfferDecisionService
{
    private const string ShortageSection = "crystal_shortage";
    /// <summary>
    /// Used when the remote maximum is absent or negative. A remote 0 passes the check and lifts
    /// the limit.
    /// </summary>
    private const int DefaultCrystalOffersPerSession = 2;

    /// <summary>
    /// Stands in while there is no DataManager or it holds no settings, so Settings can be read at
    /// any time.
    /// </summary>
    private static readonly OfferSettingsSO BuiltIn = new();
    private static readonly RemoteDocument<PromoReturnRemoteConfigRoot> ReturnDocument = Document<PromoReturnRemoteConfigRoot>("return");
    private static readonly RemoteDocument<PromoShortageRemoteConfigRoot> ShortageDocument =
        Document<PromoShortageRemoteConfigRoot>("shortage");

    public static OfferSettingsSO Settings => DataManager.instance?.offerSettings ?? BuiltIn;

    /// <summary>
    /// A negative remote cooldown becomes 0, not the authored value: -5 means no wait, while an
    /// absent field gives the authored minutes.
    /// </summary>
    public static int GetFlowCooldownMinutes(OfferFlow flow) => flow == OfferFlow.CrystalShortage
        ? AtLeastZero(ShortageNumber("cooldown_minutes", section => section.cooldown_minutes)) ?? Settings.crystalShortageCooldownMinutes
        : AtLeastZero(ReturnNumber("cooldown_minutes", root => root.@return?.cooldown_minutes)) ?? Settings.mainPromoCooldownMinutes;

    /// <summary>
    /// Not clamped, because a maximum below 1 has a meaning of its own: no limit.
    /// </summary>
    public static int GetFlowMaxOffersPerDay(OfferFlow flow) => flow == OfferFlow.CrystalShortage
        ? ShortageNumber("max_per_day", section => section.max_per_day) ?? Settings.crystalShortageMaxPerDay
        : ReturnNumber("max_per_day", root => root.@return?.max_per_day) ?? Settings.mainPromoMaxPerDay;

    /// <summary>
    /// Stays at 1 or more, so a player with no rewarded ads cannot count as a heavy watcher.
    /// </summary>
    public static int GetHeavyRewardedThreshold30d() =>
        AboveZero(ReturnNumber("heavy_rewarded_30d", root => root.profile?.heavy_rewarded_30d), Settings.heavyRewardedThreshold30d);

    /// <summary>
    /// A remote 0 turns the offer off even where the authored switch is on; a remote 2 is ignored
    /// and the authored switch decides.
    /// </summary>
    public static bool GetCrystalShortageOfferEnabled() =>
        ResolveEnabledInt(ShortageNumber("enabled", section => section.enabled), Settings.crystalShortageOfferEnabled ? 1 : 0) == 1;

    /// <summary>A remote switch counts only as 0 or 1.</summary>
    public static int ResolveEnabledInt(int? raw, int fallback) => raw is 0 or 1 ? raw.Value : fallback;

    public static int GetCrystalPromoMinProgress() =>
        AboveZero(ShortageNumber("min_progress", section => section.min_progress), Settings.crystalPromoMinProgress);

    /// <summary>
    /// At 0 the low-balance test still holds for a player with no crystals, because it compares
    /// with &lt;=.
    /// </summary>
    public static int GetCrystalPromoLowBalanceThreshold() => Math.Max(
        ShortageNumber("low_balance_threshold", section => section.low_balance_threshold) ?? Settings.crystalPromoLowBalanceThreshold, 0);

    public static bool IsCrystalPromoPackEnabled(int pack)
    {
        // Keeps the last arm of the switch below from answering for numbers that are no pack.
        if (pack is < 1 or > ShopSettings.PackCount) return false;
        // A remote list replaces the authored flags as a whole: [1, 3] turns pack 2 off whatever
        // its flag says, and an empty list turns off every pack.
        return GetRemoteCrystalShortageConfig()?.packs?.Contains(pack) ?? pack switch
        {
            1 => Settings.crystalPromoPack1Enabled,
            2 => Settings.crystalPromoPack2Enabled,
            3 => Settings.crystalPromoPack3Enabled,
            4 => Settings.crystalPromoPack4Enabled,
            _ => Settings.crystalPromoPack5Enabled,
        };
    }

    /// <summary>0 for no limit.</summary>
    public static int GetCrystalOfferSessionMax() =>
        ReturnConfig?.policy_v2 is { crystal_session_max: >= 0 and var most } && HasPromoReturnField("crystal_session_max")
            ? most
            : DefaultCrystalOffersPerSession;

    /// <summary>
    /// At least 1, so a rebirth cannot count for nothing or lower the progress score.
    /// </summary>
    public static int GetOfferProgressPrestigeWeight() => Math.Max(Settings.offerProgressPrestigeWeight, 1);

    private static string ReturnText => DunmereRemoteTuning.instance?.promo_return_config_json ?? "";
    private static string ShortageText => DunmereRemoteTuning.instance?.promo_shortage_config_json ?? "";
    private static PromoReturnRemoteConfigRoot? ReturnConfig => ReturnDocument.Read(ReturnText);

    private static PromoShortageSectionRemoteConfig? GetRemoteCrystalShortageConfig() =>
        ShortageDocument.Read(ShortageText)?.crystal_shortage;

    /// <summary>
    /// Null means that the text does not name the field. A field that is named but has no value to
    /// read, as when its section is null, counts as 0.
    /// </summary>
    private static int? ReturnNumber(string name, Func<PromoReturnRemoteConfigRoot, int?> read) =>
        ReturnConfig is { } root && HasPromoReturnField(name) ? read(root) ?? 0 : null;

    /// <summary>
    /// The section's numbers are plain ints, which cannot show that they were left out, so the text
    /// is searched to tell an absent field from a real 0.
    /// </summary>
    private static int? ShortageNumber(string name, Func<PromoShortageSectionRemoteConfig, int> read) =>
        GetRemoteCrystalShortageConfig() is { } section && HasPromoShortageSectionField(ShortageSection, name) ? read(section) : null;

    private static bool HasPromoReturnField(string name) => JsonContainsField(ReturnText, name);

    /// <summary>
    /// Searches from the first mention of the section to the end of the text, so fields written
    /// before the section do not count.
    /// </summary>
    private static bool HasPromoShortageSectionField(string section, string name) =>
        ShortageText.IndexOf($"\"{section}\"", StringComparison.Ordinal) is >= 0 and var start
            && JsonContainsField(ShortageText[start..], name);

    private static bool JsonContainsField(string text, string name) => text.Contains($"\"{name}\"", StringComparison.Ordinal);

    /// <summary>
    /// A comparison with null is false, so an absent value passes through as null and the caller's
    /// ?? can still act.
    /// </summary>
    private static int? AtLeastZero(int? remote) => remote < 0 ? 0 : remote;

    /// <summary>
    /// A remote 0 or less is ignored rather than clamped: with 15 authored the result is 15, and
    /// with 0 authored it is 1.
    /// </summary>
    private static int AboveZero(int? remote, int authored) => remote > 0 ? remote.Value : Math.Max(authored, 1);

    private static RemoteDocument<T> Document<T>(string name) where T : class =>
        new($"promo_{name}_config_json", complete: (_, _) => LogDecision($"Promo {name} remote config parsed successfully."))
        {
            Damaged = error => Log.Warning($"{LogPrefix}Promo {name} remote config parse failed: {error}"),
        };
}
