using vendrel.core;

namespace vendrel.appupdate;

/// <summary>
/// Decides whether this build should ask for an update, and how firmly: a soft prompt can be put off, a forced one can't.
/// </summary>
public sealed class UpdateGateService(
    IAppVersionProvider? versionProvider,
    IUpdateConfigProvider? configProvider,
    IUpdatePromptPresenter? promptPresenter = null,
    IUpdateStoreLinkOpener? storeLinkOpener = null,
    IUpdatePromptSafetyPolicy? safetyPolicy = null,
    IUpdateSnoozeStore? snoozeStore = null,
    IUpdateClock? clock = null) : VendrelService
{
    private readonly IUpdatePromptPresenter _promptPresenter = promptPresenter ?? new NoOpUpdatePromptPresenter();
    private readonly IUpdateStoreLinkOpener _storeLinkOpener = storeLinkOpener ?? new NoOpUpdateStoreLinkOpener();
    private readonly IUpdatePromptSafetyPolicy _safetyPolicy = safetyPolicy ?? new AllowUpdatePromptSafetyPolicy();
    private readonly IUpdateSnoozeStore _snoozeStore = snoozeStore ?? new MemoryUpdateSnoozeStore();
    private readonly IUpdateClock _clock = clock ?? new SystemUpdateClock();

    public UpdateDecision LastDecision { get; private set; }

    public void Initialize() => State = VendrelServiceState.Initialized;

    public UpdateDecision Evaluate(UpdatePlatform platform) => LastDecision = Decide(platform);

    /// <summary>True once a prompt is there.</summary>
    public bool TryShowPrompt(UpdatePlatform platform) =>
        Evaluate(platform).ShouldShowPrompt
        && _safetyPolicy.CanShowUpdatePrompt()
        && _promptPresenter.Show(new(LastDecision, platform));

    public bool OpenStore(UpdatePlatform platform) =>
        Evaluate(platform).ShouldShowPrompt && _storeLinkOpener.OpenStore(platform, LastDecision.StoreUrl);

    /// <summary>Puts the soft prompt off that was decided on last. A forced one stays.</summary>
    public void SnoozeSoftPrompt()
    {
        if (LastDecision.Type != UpdateDecisionType.SoftUpdate) return;
        var seconds = configProvider is not null && configProvider.TryGetConfig(out var config) && config is not null
            ? config.SnoozeSeconds
            : UpdateGateConfig.DefaultSnoozeSeconds;
        _snoozeStore.SetSnoozedUntilSeconds(LastDecision.LatestBuild, _clock.NowSeconds + seconds);
    }

    private UpdateDecision Decide(UpdatePlatform platform)
    {
        if (!IsInitialized) return UpdateDecision.None(0, null, "not_initialized");
        if (versionProvider is null || !versionProvider.TryGetCurrentBuildNumber(out var current) || current <= 0)
            return UpdateDecision.None(0, null, "missing_current_build");

        UpdateGateConfig? config = null;
        if (configProvider is null || !configProvider.TryGetConfig(out config) || config is not { IsValid: true })
            return UpdateDecision.None(current, config, "missing_config");

        if (config.ForceUpdateEnabled && current < config.MinSupportedBuild)
            return Prompt(UpdateDecisionType.ForceUpdate, "below_min_supported_build");
        if (!config.UpdatePromptEnabled || current >= config.LatestBuild)
            return UpdateDecision.None(current, config, "up_to_date_or_disabled");
        // One that has more left than it can last was put off while the clock ran fast, and would hold the prompt back for long.
        var left = _snoozeStore.GetSnoozedUntilSeconds(config.LatestBuild) - _clock.NowSeconds;
        return left > 0 && left <= config.SnoozeSeconds
            ? UpdateDecision.None(current, config, "soft_prompt_snoozed")
            : Prompt(UpdateDecisionType.SoftUpdate, "below_latest_build");

        UpdateDecision Prompt(UpdateDecisionType type, string reason) =>
            new(type, current, config.LatestBuild, config.MinSupportedBuild, config.GetStoreUrl(platform), reason);
    }
}
