/*
 * Decides which offer configuration is in force: the remote text if it yields one, otherwise one
 * built from progressionOfferSettings, otherwise the built-in defaults. GetResolvedGearOfferConfig
 * is the entry and passes the text to _offerConfig, which is given two hooks. CompleteOfferConfig
 * searches the raw text through JsonProbe for what the parsed record can't show, and
 * TryNormalizeGearOfferConfig clamps numbers and rejects contradictory tiers. Both change the
 * configuration object in place. Remote and local values are not mixed, except that unlock
 * settings missing from the document come from the local defaults.
 */
namespace Dunmere;

/// <summary>The configuration of offers and unlocks: the remote document, or the game's own as a whole.</summary>
public sealed partial class DataManager
{
    public ProgressionOfferSettingsSO? progressionOfferSettings;

    private readonly RemoteDocument<GearOfferRemoteConfig> _offerConfig =
        new("progression_offer_config_json", TryNormalizeGearOfferConfig, CompleteOfferConfig);

    /// <summary>
    /// Filled the first time the local configuration is needed and then kept, so a later change of
    /// progressionOfferSettings doesn't reach it.
    /// </summary>
    private GearOfferRemoteConfig? _localOfferConfig;

    public GearOfferRemoteConfig GetResolvedGearOfferConfig()
    {
        var text = DunmereRemoteTuning.instance?.progression_offer_config_json;
        // A null from Read takes the same way out as blank text, so one unusable document switches
        // all offers to the local configuration.
        return (IsMissingProgressionOfferRemoteJson(text) ? null : _offerConfig.Read(text))
            ?? (_localOfferConfig ??= progressionOfferSettings?.BuildConfig() ?? BuildDefaultGearOfferConfig());
    }

    /// <summary>
    /// After trimming, "{}" must match exactly; "{ }" with a space inside still goes on to be read
    /// as a document.
    /// </summary>
    public static bool IsMissingProgressionOfferRemoteJson(string? text) => string.IsNullOrWhiteSpace(text) || text.AsSpan().Trim() is "{}";

    public static GearOfferRemoteConfig BuildDefaultGearOfferConfig()
    {
        var config = new GearOfferRemoteConfig
        {
            rewarded = new() { enabled = true, crystal_price = 30 },
            recovery = new(),
            paid = new() { enabled = true },
        };
        // The error can be dropped because the built-in tiers cover worlds 1-2, 3-5 and 6-7
        // without overlap, each with a way to buy.
        TryNormalizeGearOfferConfig(config, out _);
        return config;
    }

    /// <summary>The stages at which features unlock without a document.</summary>
    private static FeatureUnlockConfig GetLocalFeatureUnlockDefaults() =>
        (instance?.progressionOfferSettings?.BuildConfig() ?? BuildDefaultGearOfferConfig()).feature_unlocks ?? new();

    /// <summary>Older names of the gear types, and what only the text can tell.</summary>
    private static void CompleteOfferConfig(GearOfferRemoteConfig config, string text)
    {
        ApplyTypeAliases(config.rewarded, JsonProbe.ExtractJsonObjectSection(text, "rewarded"));
        ApplyTypeAliases(config.recovery, JsonProbe.ExtractJsonObjectSection(text, "recovery"));
        var paid = JsonProbe.ExtractJsonObjectSection(text, "paid");
        ApplyTypeAliases(config.paid, paid);
        // What is sold must be named: the built-in tiers don't stand in for forgotten ones.
        if (config.paid is { enabled: true } && !JsonProbe.JsonObjectHasField(paid, "tiers")) config.paid.tiers = [];

        // Null when the document has no such section; JsonObjectHasField then answers false for
        // each field, and all of them take the local defaults.
        var unlocks = JsonProbe.ExtractJsonObjectSection(text, "feature_unlocks");
        (config.feature_unlocks ??= new()).FillMissing(GetLocalFeatureUnlockDefaults(),
            field => JsonProbe.JsonObjectHasField(unlocks, field));
    }

    /// <summary>
    /// For each gear type a whole number under "_weight" wins, then the switch "allow_" plus the
    /// type, then the bare type name; without these the parsed value stays. So "allow_bow": true
    /// gives weight 1, but with "bow_weight": 5 beside it the result is 5.
    /// </summary>
    private static void ApplyTypeAliases(GearOfferChannelConfig? channel, string? section)
    {
        if (channel is null || section is null) return;
        channel.sword_weight = Weight("sword", channel.sword_weight);
        channel.shield_weight = Weight("shield", channel.shield_weight);
        channel.armor_weight = Weight("armor", channel.armor_weight);
        channel.bow_weight = Weight("bow", channel.bow_weight);

        int Weight(string type, int read) =>
            JsonProbe.TryReadJsonInt(section, type + "_weight", out var weight) ? weight
            : JsonProbe.TryReadJsonBool(section, "allow_" + type, out var isAllowed)
                || JsonProbe.TryReadJsonBool(section, type, out isAllowed) ? isAllowed ? 1 : 0
            : read;
    }

    /// <summary>Brings a configuration into its bounds. Tiers that contradict each other make it invalid.</summary>
    public static bool TryNormalizeGearOfferConfig(GearOfferRemoteConfig? config, out string error)
    {
        error = "";
        if (config is null) return Fail("config is null", out error);
        NormalizeGearOfferChannel(config.rewarded);
        NormalizeGearOfferChannel(config.recovery);
        NormalizeGearOfferChannel(config.paid);
        // On false the channels have already been clamped and the unlock stages have not, so a
        // rejected object is left half changed.
        if (!TryNormalizePaidGearOfferTiers(config.paid, out error)) return false;
        config.feature_unlocks?.Normalize();
        return true;
    }

    private static void NormalizeGearOfferChannel(GearOfferChannelConfig? channel)
    {
        if (channel is null) return;
        channel.min_level_bonus = Math.Clamp(channel.min_level_bonus, 0, 500);
        // Has to follow the clamp of the minimum, which is the lower bound here: minimum 40 with
        // maximum 10 becomes 40 to 40. Math.Clamp throws if its lower bound exceeds the upper one,
        // which a minimum above 500 would cause.
        channel.max_level_bonus = Math.Clamp(channel.max_level_bonus, channel.min_level_bonus, 500);
        channel.crystal_price = Math.Clamp(channel.crystal_price, 0, 100_000_000);
        channel.sword_weight = Math.Clamp(channel.sword_weight, 0, 1000);
        channel.shield_weight = Math.Clamp(channel.shield_weight, 0, 1000);
        channel.armor_weight = Math.Clamp(channel.armor_weight, 0, 1000);
        channel.bow_weight = Math.Clamp(channel.bow_weight, 0, 1000);
        if (channel is RewardedGearOfferChannelConfig { ad_gift_name.Length: 0 } rewarded) rewarded.ad_gift_name = "gearOffer";
        if (channel is PaidGearOfferChannelConfig paid) paid.last_offer_world = Math.Clamp(paid.last_offer_world, 0, 10_000);
    }

    /// <summary>
    /// A disabled channel passes unchecked. Unlike the channel's own level range, a reversed range
    /// in a tier is rejected and not raised to fit.
    /// </summary>
    private static bool TryNormalizePaidGearOfferTiers(PaidGearOfferChannelConfig? paid, out string error)
    {
        error = "";
        if (paid is not { enabled: true }) return true;
        if (paid.tiers.Count == 0) return Fail("enabled paid channel has no tiers", out error);
        var ids = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        for (var i = 0; i < paid.tiers.Count; i++)
        {
            if (paid.tiers[i] is not { } tier) return Fail($"paid tier at index {i} is null", out error);
            tier.id = tier.id.Trim();
            tier.purchase_name = tier.purchase_name.Trim();
            tier.min_world = Math.Clamp(tier.min_world, 1, 10_000);
            tier.max_world = Math.Clamp(tier.max_world, 1, 10_000);
            tier.crystal_price = Math.Clamp(tier.crystal_price, 0, 100_000_000);
            tier.min_level_bonus = Math.Clamp(tier.min_level_bonus, 0, 500);
            tier.max_level_bonus = Math.Clamp(tier.max_level_bonus, 0, 500);
            // Ids are compared after trimming and without regard to case, so "Tier_1 " and
            // "tier_1" count as duplicates.
            if (tier.id.Length == 0 || !ids.Add(tier.id)) return Fail("paid tier ids must be non-empty and unique", out error);
            if (tier.max_world < tier.min_world) return Fail($"paid tier {tier.id} has max_world below min_world", out error);
            if (tier.max_level_bonus < tier.min_level_bonus)
                return Fail($"paid tier {tier.id} has max_level_bonus below min_level_bonus", out error);
            // Comes after the clamp, so a negative crystal price counts as 0, which means no sale
            // for crystals.
            if (tier is { purchase_name: "", crystal_price: 0 }) return Fail($"paid tier {tier.id} has no purchase option", out error);
        }
        // Once sorted by first world, comparing neighbours is enough to find any overlap. Both
        // ends belong to a range: 1-2 and 2-5 clash on world 2, while a gap between tiers is
        // allowed.
        var sorted = paid.tiers.OrderBy(tier => tier.min_world).ToList();
        foreach (var (tier, next) in sorted.Zip(sorted.Skip(1)))
            if (next.min_world <= tier.max_world) return Fail($"paid tier world ranges overlap: {tier.id} and {next.id}", out error);
        paid.tiers = sorted;
        return true;
    }
}
