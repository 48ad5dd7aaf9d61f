/*
 * Holds the values that pass between the game, the ads and the analytics: a request, its result, a
 * paid impression and an analytics event. AdShowRequest starts the chain, as Answer turns it into
 * a result and AdAnalyticsEvent.Of into an event, both with the request's own format, placement
 * and reward name. The constructors turn null text into an empty string, so readers needn't test
 * for null. A struct made with default skips its constructor, and its text is null.
 */
namespace vendrel.ads;

public enum AdFormat { Interstitial = 0, Rewarded = 1, Banner = 2 }

public enum AdShowStatus
{
    /// <summary>An ad over the whole screen was shown and closed.</summary>
    Completed = 0,

    Rewarded = 1,
    Failed = 2,

    /// <summary>Declined by the gate, or by a platform without a provider.</summary>
    Skipped = 3,

    NotReady = 4,

    /// <summary>No ad, because of the debug mode or the no-ads entitlement.</summary>
    Bypassed = 5,
}

/// <summary>The steps of an ad's life. The service reports requests and results, the platform all that only it can know.</summary>
public enum AdAnalyticsEventName
{
    /// <summary>
    /// AdsAnalyticsBridge makes the reported names from these, such as ad_reward_granted from
    /// RewardGranted, so renaming a member renames the record.
    /// </summary>
    InitializeStarted, InitializeCompleted, Request, Loaded, LoadFailed, Shown, Closed, RewardGranted, Failed, Skipped, NotReady, Bypassed,
    BannerShown, BannerHidden, DebuggerOpened,
}

public readonly struct AdShowRequest(AdFormat format, string? eventName, string? placement, string? rewardName, int progressValue)
{
    public AdFormat Format { get; } = format;
    public string EventName { get; } = eventName ?? "";
    public string Placement { get; } = placement ?? "";
    public string RewardName { get; } = rewardName ?? "";
    public int ProgressValue { get; } = progressValue;

    /// <summary>
    /// Event name and progress value aren't carried over to the result.
    /// </summary>
    public AdShowResult Answer(AdShowStatus status, string? message = null) => new(Format, status, Placement, RewardName, message);
}

public readonly struct AdShowResult(AdFormat format, AdShowStatus status, string? placement, string? rewardName, string? message)
{
    public AdFormat Format { get; } = format;
    public AdShowStatus Status { get; } = status;
    public string Placement { get; } = placement ?? "";
    public string RewardName { get; } = rewardName ?? "";
    public string Message { get; } = message ?? "";
}

/// <summary>One paid impression.</summary>
/// <param name="platform">Who reports it.</param>
/// <param name="source">The network that served it.</param>
public readonly struct AdRevenueEvent(
    AdFormat format, string? platform, string? source, string? unitId, string? placement, double revenue, string? currency)
{
    public AdFormat Format { get; } = format;
    public string Platform { get; } = platform ?? "";
    public string Source { get; } = source ?? "";
    public string UnitId { get; } = unitId ?? "";
    /// <summary>
    /// Init, so that a copy can be given another placement by a with expression; the other values
    /// are fixed.
    /// </summary>
    public string Placement { get; init; } = placement ?? "";
    public double Revenue { get; } = revenue;
    /// <summary>
    /// Null and empty text become USD, other text stays as it came.
    /// </summary>
    public string Currency { get; } = string.IsNullOrEmpty(currency) ? "USD" : currency;
}

public readonly struct AdAnalyticsEvent(
    AdAnalyticsEventName name, AdFormat format = AdFormat.Interstitial, AdShowStatus status = AdShowStatus.Completed,
    string? eventName = null, string? placement = null, string? rewardName = null, int progressValue = 0, string? message = null)
{
    public AdAnalyticsEventName Name { get; } = name;
    public AdFormat Format { get; } = format;
    public AdShowStatus Status { get; } = status;
    public string EventName { get; } = eventName ?? "";
    public string Placement { get; } = placement ?? "";
    public string RewardName { get; } = rewardName ?? "";
    public int ProgressValue { get; } = progressValue;
    public string Message { get; } = message ?? "";

    /// <summary>
    /// Copies all that the request holds. The status is Completed unless it is given, so a failure
    /// has to pass its own.
    /// </summary>
    public static AdAnalyticsEvent Of(
        AdAnalyticsEventName name, AdShowRequest request, AdShowStatus status = AdShowStatus.Completed, string? message = null) =>
        new(name, request.Format, status, request.EventName, request.Placement, request.RewardName, request.ProgressValue, message);

    /// <summary>
    /// Needs no request: the event name is "banner", the reward name empty and the progress 0.
    /// </summary>
    public static AdAnalyticsEvent OfBanner(
        AdAnalyticsEventName name, string? placement, AdShowStatus status = AdShowStatus.Completed, string? message = null) =>
        new(name, AdFormat.Banner, status, "banner", placement, message: message);
}
