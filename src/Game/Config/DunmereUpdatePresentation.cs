using vendrel.appupdate;
using vendrel.appupdate.remoteconfig;
using vendrel.links;
using vendrel.remoteconfig;

namespace Dunmere;

/// <summary>
/// Shows the update prompt that the remote document asks for, once in a run, and only over a quiet hub: it waits its turn
/// among the popups and for a frame in which nothing else came up.
/// </summary>
public sealed class DunmereUpdatePresentation : Component, IUpdatePromptPresenter, IUpdatePromptSafetyPolicy, IUpdateStoreLinkOpener
{
    private const UpdatePlatform Platform = UpdatePlatform.Android;
    private const int Never = -1;

    // Outlive a reload of the scene, so that the prompt does not come back with it.
    private static string? _presentedConfig;
    private static bool _presented;

    private UpdateGateService _service = null!;
    private MenuPresentationGate.Reservation? _reservation;
    private int _eligibleFrame = Never;

    public DunmereRemoteTuning? tuning;

    /// <summary>Forgets what was shown. Runs once before the first scene.</summary>
    internal static void ResetStatics() => (_presentedConfig, _presented) = (null, false);

    protected override void OnCreated()
    {
        if (tuning is null || DunmereRemoteTuning.instance is not { } live)
            throw new InvalidOperationException("Update presentation requires explicit DM tuning.");
        tuning = live;
        _service = new(
            new ModuleBuildVersion(), new RemoteConfigUpdateConfigProvider(new AppliedUpdateConfigReader(live)),
            this, this, this, new DunmereUpdateSnoozeStore());
        _service.Initialize();
    }

    protected override void OnDisabled() => ReleaseReservation();

    protected override void OnFrame()
    {
        if (!tuning!.RemoteConfigReady)
        {
            ReleaseReservation();
            return;
        }
        if (tuning.version_update_config_json != _presentedConfig)
        {
            (_presentedConfig, _presented) = (tuning.version_update_config_json, false);
            ReleaseReservation();
            // A forced prompt has no way out: it stands only as long as the newest values ask for one.
            if (!_service.Evaluate(Platform).ShouldShowPrompt) MenuManager.instance.Alive()?.updateMenu.Alive()?.Hide();
        }
        if (_presented) return;
        if (CanShowUpdatePrompt() && _service.Evaluate(Platform).ShouldShowPrompt) _presented = _service.TryShowPrompt(Platform);
        else ReleaseReservation();
    }

    /// <summary>No battle, result or other screen is showing that a prompt would disturb.</summary>
    public bool CanShowUpdatePrompt() => MenuManager.instance.Alive() is { } menus
        && !Shows(menus.gameMenu) && !Shows(menus.winMenu) && !Shows(menus.arenaWinMenu) && !Shows(menus.loseMenu)
        && !Shows(menus.rewardMenu) && !Shows(menus.rateMenu) && !Shows(menus.promoMenu) && !Shows(menus.prestigeMenu)
        && !Shows(menus.rebirthMenu) && !Shows(menus.rebirthAnimationMenu) && !Shows(menus.quitMenu) && !Shows(menus.dailyRewardMenu);

    public bool Show(UpdatePromptRequest request)
    {
        if (MenuManager.instance.Alive()?.updateMenu.Alive() is not { } prompt)
        {
            ReleaseReservation();
            return false;
        }
        var kind = request.IsForceUpdate ? "hard" : "soft";
        if (_reservation is not { IsActive: true })
        {
            _reservation = MenuPresentationGate.Reserve($"version_update:{kind}", MenuPresentationGate.Priority.SystemRequired);
            _eligibleFrame = Never;
        }
        if (!prompt.onScene && !HasWaitedAFrame()) return false;

        prompt.Configure(
            $"updateHeadline_{kind}", $"updateBody_{kind}", request.CanDismiss,
            () => _service.OpenStore(Platform),
            () =>
            {
                _service.SnoozeSoftPrompt();
                _presented = false;
            });
        if (!prompt.onScene) prompt.Show();
        ReleaseReservation();
        return true;
    }

    /// <summary>Opens the configured page of the game, not the one in the document.</summary>
    public bool OpenStore(UpdatePlatform platform, string storeUrl) => platform switch
    {
        UpdatePlatform.Android => LinksController.OpenConfiguredLink("store", LinkPlatform.Android),
        UpdatePlatform.Ios => LinksController.OpenConfiguredLink("store", LinkPlatform.Ios),
        _ => false,
    };

    private bool HasWaitedAFrame()
    {
        if (!MenuPresentationGate.CanPresent(_reservation)) _eligibleFrame = Never;
        else if (_eligibleFrame == Never) _eligibleFrame = Clock.Frame;
        else return _eligibleFrame < Clock.Frame;
        return false;
    }

    private void ReleaseReservation()
    {
        _reservation?.Dispose();
        _reservation = null;
        _eligibleFrame = Never;
    }

    private static bool Shows(vendrel.Menu? menu) => menu is { onScene: true, IsDestroyed: false };

    private sealed class ModuleBuildVersion : IAppVersionProvider
    {
        private const int Build = 960;

        public bool TryGetCurrentBuildNumber(out int build)
        {
            build = Build;
            return true;
        }
    }

    /// <summary>Knows the update document of the values in force, and nothing else.</summary>
    private sealed class AppliedUpdateConfigReader(DunmereRemoteTuning tuning) : IRemoteConfigValueReader
    {
        public bool TryGetValue(string? key, out RemoteConfigValue value)
        {
            var known = tuning.RemoteConfigReady && key == RemoteConfigUpdateConfigProvider.DefaultKey;
            value = known ? new(key, tuning.version_update_config_json, RemoteConfigValueSource.Local) : RemoteConfigValue.Missing(key);
            return known;
        }

        public string GetString(string? key, string defaultValue) => TryGetValue(key, out var value) ? value.RawValue : defaultValue;
    }
}
