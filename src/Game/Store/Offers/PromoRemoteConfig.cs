/*
 * Holds the shapes of two remote configuration documents, one about offers on return and one about
 * crystal shortage. Each root leads to nested sections that may be null, down to plain numbers;
 * the only logic is the lookup of a modifier by its category.
 */
namespace Dunmere;

/// <summary>
/// The document "promo_return_config_json". A number that it lacks reads as 0, so its text is asked whether it names one.
/// </summary>
public sealed class PromoReturnRemoteConfigRoot
{
    public PromoProfileRemoteConfig? profile;
    /// <summary>
    /// The @ only lets a C# keyword serve as a name; the field itself is called "return". The same
    /// goes for "default" in the shortage weights.
    /// </summary>
    public PromoReturnRemoteConfig? @return;
    public PromoPolicyV2RemoteConfig? policy_v2;
}

public sealed class PromoProfileRemoteConfig
{
    public int heavy_rewarded_30d;
}

public sealed class PromoReturnRemoteConfig
{
    public int cooldown_minutes;
    public int max_per_day;
    public PromoReturnContextModifiersRemoteConfig? context_modifiers;
}

public sealed class PromoReturnContextModifiersRemoteConfig
{
    public PromoOfferCategoryModifiersRemoteConfig? had_interstitial;
    public PromoOfferCategoryModifiersRemoteConfig? after_win;
    public PromoOfferCategoryModifiersRemoteConfig? after_defeat_ad_resurrect;
    public PromoOfferCategoryModifiersRemoteConfig? after_defeat_crystal_resurrect;
}

/// <summary>Points that are added to an offer's score.</summary>
public sealed class PromoOfferCategoryModifiersRemoteConfig
{
    public int noads;
    public int combo;
    public int extra;
    public int ads;
    public int crystal;

    /// <summary>
    /// The names are matched exactly, through nameof, so renaming a field also changes the category
    /// it answers to. Of("crystal") gives the crystal points, while "Crystal" or an unknown
    /// category gives 0 and leaves a score as it was.
    /// </summary>
    public int Of(string category) => category switch
    {
        nameof(noads) => noads,
        nameof(combo) => combo,
        nameof(extra) => extra,
        nameof(ads) => ads,
        nameof(crystal) => crystal,
        _ => 0,
    };
}

public sealed class PromoPolicyV2RemoteConfig
{
    public int crystal_session_max;
}

/// <summary>The document "promo_shortage_config_json".</summary>
public sealed class PromoShortageRemoteConfigRoot
{
    public PromoShortageSectionRemoteConfig? crystal_shortage;
}

public sealed class PromoShortageSectionRemoteConfig
{
    /// <summary>
    /// A number, not a bool, so a section without it reads as 0.
    /// </summary>
    public int enabled;
    public int cooldown_minutes;
    public int max_per_day;
    public int min_progress;
    public int low_balance_threshold;

    /// <summary>The numbers of the crystal packs that may be offered.</summary>
    public int[]? packs;

    public PromoShortageContextWeightsRemoteConfig? context_weights;
}

public sealed class PromoShortageContextWeightsRemoteConfig
{
    public int resurrect;
    public int booster_speedup;
    public int skill_upgrade;
    public int gambler;
    public int glamour;
    public int @default;
}
