/*
 * Stands between the ad service and the analytics. Ad events go first to DunmereAdActions, which
 * tracks loading and showing, and then to the bridge; revenue goes to the bridge with its
 * placement replaced by a place in the game. The static methods turn reward names into the words
 * used in payloads, and DunmereAdActions also uses them to pick locations and count speedups.
 */
using vendrel.ads;
using vendrel.ads.analytics;
using vendrel.analytics;

namespace Dunmere;

/// <summary>Passes what the ads report on to the analytics, and knows the words in which the game tells of its rewards.</summary>
public sealed class DunmereAdsTelemetry(DunmereAdActions actions, IAnalyticsService? analytics) : IAdsAnalyticsSink, IAdsRevenueSink
{
    /// <summary>
    /// Decides both the reward type "speedup" and whether Pay raises the additional speedup quest
    /// event.
    /// </summary>
    private static readonly HashSet<string> Speedups =
        ["levelUp", "getSkill", "getChest", "doubleDamage", "doubleHP", "xpBoost", "generateMagic"];

    private readonly AdsAnalyticsBridge.RuntimeBridge _bridge =
        AdsAnalyticsBridge.CreateRuntime(analytics ?? throw new ArgumentNullException(nameof(analytics)), "ads");

    public void TrackAdEvent(AdAnalyticsEvent adEvent)
    {
        // Comes first, so the request's state is up to date even if the bridge throws.
        actions.ObserveLifecycle(adEvent);
        _bridge.TrackAdEvent(adEvent);
    }

    public void TrackAdRevenue(AdRevenueEvent revenue) =>
        _bridge.TrackAdRevenue(revenue with { Placement = actions.RevenueLocation(revenue.Format) });

    public static bool IsSpeedup(string? reward) => Speedups.Contains(reward ?? "");

    public static string RewardLocation(string? reward) => reward switch
    {
        "coinsFree" or "crystalsFree" => "shopMenu",
        "arenaDoubleCoins" => "arenaWinMenu",
        "glamourChest" => "glamourChestOffer",
        "boardCurrencyOffer" => "lootBoard",
        "resurrect" => "loseMenu",
        "gearOffer" => "gearOffer",
        _ => "upgradeMenu",
    };

    /// <summary>
    /// Names without a case of their own depend on Speedups: "xpBoost" gives "speedup", while
    /// "gearOffer" gives "rewarded".
    /// </summary>
    public static string RewardType(string? reward) => reward switch
    {
        null or "" => "",
        "coinsFree" => "coins",
        "crystalsFree" => "crystals",
        "arenaDoubleCoins" => "double_coins",
        "glamourChest" => "glamour",
        "boardCurrencyOffer" => "currency",
        "resurrect" => "resurrect",
        _ => IsSpeedup(reward) ? "speedup" : "rewarded",
    };

    /// <summary>
    /// An unlisted name is passed on unchanged, so "resurrect" stays "resurrect"; null becomes
    /// empty text.
    /// </summary>
    public static string RewardTarget(string? reward) => reward switch
    {
        "levelUp" => "level_up",
        "getSkill" => "skill_point",
        "getChest" => "chest",
        "doubleDamage" => "attack_booster",
        "doubleHP" => "health_booster",
        "xpBoost" => "xp_booster",
        "generateMagic" => "magic_generate",
        "coinsFree" or "crystalsFree" => "shop_free",
        "arenaDoubleCoins" => "arena_reward",
        "glamourChest" => "crystal_chest",
        _ => reward ?? "",
    };

    /// <summary>
    /// For "getChest", Pay gets the location "upgradeMenu", the type "speedup" and the target
    /// "chest".
    /// </summary>
    public static string BuildGameplayPayload(string type, string placement, string? reward, string location) => new PayloadText
    {
        { "ad_type", type },
        { "location", location },
        { "placement", placement },
        { "reward_type", RewardType(reward) },
        { "reward_target", RewardTarget(reward) },
        DunmereAnalyticsEvents.Context,
    };
}
