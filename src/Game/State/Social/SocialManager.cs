using System.Collections;

namespace Dunmere;

/// <summary>
/// The game's front to the platform's game services: it signs the player in, keeps his cloud copy, and reports
/// achievements and scores. It lives for the whole run.
/// </summary>
public sealed partial class SocialManager : Component
{
    /// <summary>After this many seconds in the background another device may have saved newer progress.</summary>
    private const double ReloadAfterSeconds = 60;

    private ISocialPlatformHandler? _platformHandler;
    private int _cloudLoads;

    public static SocialManager? instance { get; private set; }

    public bool isVerbose;

    /// <summary>The platform's services. Without them the player stays a guest.</summary>
    public IGameServicesClient? client;

    /// <summary>Raised when a cloud load ends, with whether newer progress was taken over.</summary>
    public event Action<bool>? CloudLoadFinished;

    public bool IsSignedIn => _platformHandler?.IsAuthenticated() is true;
    public bool IsCloudLoadInProgress => _cloudLoads > 0;
    public bool CloudLoadAppliedThisSession { get; private set; }

    /// <summary>The last load has brought newer progress, though not for the hero at play.</summary>
    public bool HasBroughtOthers { get; private set; }

    /// <summary>A cloud copy may be on its way, and would take the place of what is written now.</summary>
    public bool MayBringProgress => IsCloudLoadInProgress || (_platformHandler?.IsStarting ?? client is not null);

    protected override void OnCreated()
    {
        if (instance is not null)
        {
            Object.Destroy();
            return;
        }
        instance = this;
        Scenes.Keep(Object);
    }

    protected override void OnStart()
    {
        if (instance != this) return;
        achievementMap ??= AssetFiles.ReadOrDefault<AchievementMap>("settings/achievements.json");
        scoreMap ??= AssetFiles.ReadOrDefault<ScoreMap>("settings/scores.json");
        if (client is not null) _platformHandler = new AndroidSocialPlatformHandler(client, isVerbose);
        CloudSaveExtrasRegistry.RegisterProvider(new SaveMetadataCloudProvider());
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void OnPauseChanged(bool paused)
    {
        if (_platformHandler is null) return;
        if (paused) Prefs.SetString("gameNotActive", DunmereLifecycleTimestamp.Serialize(Clock.UtcNow));
        else if (_platformHandler.IsAuthenticated()
            && DunmereLifecycleTimestamp.TryGetElapsedSeconds(Prefs.GetString("gameNotActive"), Clock.UtcNow, out var away)
            && away > ReloadAfterSeconds) _platformHandler.Load();
    }

    public void Login() => _platformHandler?.Login(() =>
    {
        if (isVerbose) Log.Info("Login successful.");
    });

    public void Logout() => _platformHandler?.Logout();

    public string GetPlayerName() => _platformHandler?.GetPlayerName() ?? "Guest";

    public void LoadGame()
    {
        if (_platformHandler is not { } handler) return;
        if (handler.IsAuthenticated()) handler.Load();
        else handler.Login(handler.Load);
    }

    public void SaveGame(Action<bool>? callback = null)
    {
        CloudSaveExtrasRegistry.SetRuntimeString("cloud.activeProgressSlot", Logic.progressSlot);
        if (_platformHandler is { } handler) handler.Save(callback);
        else callback?.Invoke(false);
    }

    public void ResetCloudSave(Action<bool>? callback = null)
    {
        CloudSaveExtrasRegistry.SetRuntimeString("cloud.activeProgressSlot", Logic.progressSlot);
        if (_platformHandler is { } handler) handler.ResetCloudSave(callback);
        else callback?.Invoke(false);
    }

    public void ShowLeaderboard(string? name = null)
    {
        LoginWhenNeeded();
        _platformHandler?.ShowLeaderboardUI(name);
    }

    public void ShowAchievements()
    {
        LoginWhenNeeded();
        _platformHandler?.ShowAchievementsUI();
    }

    public void NotifyCloudLoadStarted() => _cloudLoads++;

    /// <param name="applied">Whether newer progress was taken over.</param>
    /// <param name="hasHeroStayed">It is that of other heroes: the one at play goes on, also with his battle.</param>
    public void NotifyCloudLoadFinished(bool applied, bool hasHeroStayed = false)
    {
        _cloudLoads = Math.Max(0, _cloudLoads - 1);
        CloudLoadAppliedThisSession |= applied;
        if (!applied || hasHeroStayed) DataManager.instance.Alive()?.TakePaidOrders();
        else if (MenuManager.instance is { } menus) StartRoutine(C_Rebuild(menus));
        HasBroughtOthers = hasHeroStayed;
        if (hasHeroStayed)
        {
            DailyRewardManager.instance?.TakeCopy();
            (MenuManager.instance?.gameSlots as MenuSaveSlots)?.Refresh();
        }
        CloudLoadFinished?.Invoke(applied);
    }

    /// <summary>A load that could not even begin ends as well; one that runs already goes on.</summary>
    internal void NotifyCloudLoadRefused() => CloudLoadFinished?.Invoke(false);

    /// <summary>Builds the main scene anew from the progress that came, behind the shutter.</summary>
    private static IEnumerator C_Rebuild(MenuManager menus)
    {
        ResetGuard.IsResetting = true;
        menus.shutter.Show(menus.Reload);
        // The shutter serves its last caller only, and the copy may come just when a battle or the story ends.
        yield return Wait.RealSeconds(2 * menus.shutter.timeToShow);
        if (!menus.IsDestroyed) menus.Reload();
    }

    private void LoginWhenNeeded()
    {
        if (!IsSignedIn) Login();
    }
}
