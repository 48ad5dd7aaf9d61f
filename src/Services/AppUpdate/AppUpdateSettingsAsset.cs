/*
 * Holds an update configuration and builds static config providers and gate services from it.
 * Every Create method ends in CreateStaticConfigProvider, which hands over a copy, so later
 * changes to gate do not reach providers or services made earlier. A new service still needs its
 * Initialize call; until then it decides "not_initialized".
 */
namespace vendrel.appupdate;

/// <summary>An update configuration that ships with the app.</summary>
public sealed class AppUpdateSettingsAsset
{
    public UpdateGateConfig? gate = new();

    /// <summary>
    /// With a null gate each read gives a new default object that is not stored, so changes made to
    /// it are lost.
    /// </summary>
    public UpdateGateConfig Gate => gate ?? new();

    public UpdateGateConfig BuildGateConfig() => Gate.Clone();

    public StaticUpdateConfigProvider CreateStaticConfigProvider() => new(BuildGateConfig());
    public StaticUpdateConfigProvider CreateFallbackConfigProvider() => CreateStaticConfigProvider();
    public StaticUpdateConfigProvider CreateConfigProvider() => CreateStaticConfigProvider();

    /// <summary>
    /// Parts left null are filled in by UpdateGateService. Without a presenter TryShowPrompt
    /// returns false, without a store opener OpenStore does, and snoozes last only in memory.
    /// </summary>
    public UpdateGateService CreateStaticService(
        IAppVersionProvider? versionProvider, IUpdatePromptPresenter? promptPresenter = null,
            IUpdateStoreLinkOpener? storeLinkOpener = null,
        IUpdatePromptSafetyPolicy? safetyPolicy = null, IUpdateSnoozeStore? snoozeStore = null, IUpdateClock? clock = null) =>
        new(versionProvider, CreateStaticConfigProvider(), promptPresenter, storeLinkOpener, safetyPolicy, snoozeStore, clock);

    public UpdateGateService CreateFallbackService(
        IAppVersionProvider? versionProvider, IUpdatePromptPresenter? promptPresenter = null,
            IUpdateStoreLinkOpener? storeLinkOpener = null,
        IUpdatePromptSafetyPolicy? safetyPolicy = null, IUpdateSnoozeStore? snoozeStore = null, IUpdateClock? clock = null) =>
        CreateStaticService(versionProvider, promptPresenter, storeLinkOpener, safetyPolicy, snoozeStore, clock);

    public UpdateGateService CreateService(
        IAppVersionProvider? versionProvider, IUpdatePromptPresenter? promptPresenter = null,
            IUpdateStoreLinkOpener? storeLinkOpener = null,
        IUpdatePromptSafetyPolicy? safetyPolicy = null, IUpdateSnoozeStore? snoozeStore = null, IUpdateClock? clock = null) =>
        CreateStaticService(versionProvider, promptPresenter, storeLinkOpener, safetyPolicy, snoozeStore, clock);

    /// <summary>
    /// Stores a copy, so the caller may go on changing its own object. Null brings back the
    /// defaults, whose builds are 0 and therefore not valid for the gate.
    /// </summary>
    public void ConfigureRuntime(UpdateGateConfig? config) => gate = config?.Clone() ?? new();

    /// <summary>Never asks for anything, for an app that still has to fill in its builds.</summary>
    public void ConfigureStarterSettings() => gate = new() { UpdatePromptEnabled = false, ForceUpdateEnabled = false };
}
