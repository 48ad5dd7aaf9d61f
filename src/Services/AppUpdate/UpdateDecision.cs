/*
 * Carries the outcome of an update check, with the builds and store link behind it, from
 * UpdateGateService to the presenter. The prompt rules follow from Type alone.
 */
namespace vendrel.appupdate;

public enum UpdateDecisionType { None = 0, SoftUpdate = 1, ForceUpdate = 2 }

public readonly struct UpdateDecision(
    UpdateDecisionType type, int currentBuild, int latestBuild, int minSupportedBuild, string? storeUrl, string? reason)
{
    /// <summary>
    /// Kept nullable because a default struct skips the constructor; StoreUrl and Reason then still
    /// give an empty text, as for LastDecision before the first Evaluate.
    /// </summary>
    private readonly string? _storeUrl = storeUrl;
    private readonly string? _reason = reason;

    public UpdateDecisionType Type { get; } = type;
    public int CurrentBuild { get; } = currentBuild;
    public int LatestBuild { get; } = latestBuild;
    public int MinSupportedBuild { get; } = minSupportedBuild;
    public string StoreUrl => _storeUrl ?? "";
    public string Reason => _reason ?? "";

    public bool ShouldShowPrompt => Type is UpdateDecisionType.SoftUpdate or UpdateDecisionType.ForceUpdate;
    public bool CanDismiss => Type == UpdateDecisionType.SoftUpdate;

    /// <summary>
    /// Without a config both builds are reported as 0. The store link stays empty, since nothing is
    /// to be opened.
    /// </summary>
    public static UpdateDecision None(int currentBuild, UpdateGateConfig? config, string reason) =>
        new(UpdateDecisionType.None, currentBuild, config?.LatestBuild ?? 0, config?.MinSupportedBuild ?? 0, "", reason);
}

/// <summary>What a presenter is asked to show.</summary>
public readonly record struct UpdatePromptRequest(UpdateDecision Decision, UpdatePlatform Platform)
{
    public bool IsForceUpdate => Decision.Type == UpdateDecisionType.ForceUpdate;
    public bool CanDismiss => Decision.CanDismiss;
}
