/*
 * Puts a sign-in check between SocialManager and the game services client. Cloud saves and loads
 * go through one CloudRequests queue, while reports and views go straight to the client. The
 * constructor starts a sign-in by itself, and its success stores the player's name and loads the
 * cloud copy. Without a sign-in, saves, resets and reports are answered with false and a load is
 * announced as refused, so that whoever waits for them can go on.
 */
namespace Dunmere;

/// <summary>Puts the player's cloud copy, achievements and scores through to the game services.</summary>
public sealed class AndroidSocialPlatformHandler : ISocialPlatformHandler
{
    private readonly IGameServicesClient _client;
    private readonly CloudRequests _cloud;
    private readonly bool _isVerbose;
    private string? _playerName;

    public AndroidSocialPlatformHandler(IGameServicesClient client, bool isVerbose)
    {
        _client = client;
        _isVerbose = isVerbose;
        _cloud = new CloudRequests(client, isVerbose);
        CloudSaveExtrasRegistry.SetRuntimeString("cloud.platform", "android");
        // Comes last because the answer runs Load, which needs _cloud.
        _client.SignIn(OnFirstSignIn);
    }

    /// <summary>
    /// Turns false with the first answer, success or not. On success Load follows in the same call
    /// and counts as a running load, so SocialManager.MayBringProgress shows no gap between the
    /// two.
    /// </summary>
    public bool IsStarting { get; private set; } = true;

    /// <summary>
    /// Only a success reaches onSuccess; a failure is logged and the caller hears nothing.
    /// </summary>
    public void Login(Action onSuccess) => _client.SignIn(status =>
    {
        if (status != GameServicesStatus.Success)
        {
            Log.Info($"Login failed: {status}");
            return;
        }
        Log.Info("Login successful");
        _playerName = _client.PlayerName;
        onSuccess();
    });

    public void Logout()
    {
        _playerName = "Guest";
        Log.Info("Logged out successfully.");
    }

    public void Save(Action<bool>? callback)
    {
        if (IsSignedIn("save data")) _cloud.Save(callback);
        else callback?.Invoke(false);
    }

    public void ResetCloudSave(Action<bool>? callback)
    {
        // Unlike Save, this doesn't take over a newer copy first, so progress from another device
        // is replaced.
        if (IsSignedIn("save data")) _cloud.Overwrite(callback);
        else callback?.Invoke(false);
    }

    public void Load()
    {
        // No load was counted as started here, so the refusal must not go through
        // NotifyCloudLoadFinished, which would count down another load that is still running.
        if (IsSignedIn("load data")) _cloud.Load();
        else SocialManager.instance?.NotifyCloudLoadRefused();
    }

    public string GetPlayerName() => string.IsNullOrEmpty(_playerName) ? "Guest" : _playerName;

    public void ReportAchievement(string id, float progress, Action<bool> callback)
    {
        if (IsSignedIn("report achievement"))
            _client.ReportAchievement(id, progress, Told("Achievement reported successfully.", callback));
        else callback(false);
    }

    public void ReportScore(long score, string id, Action<bool> callback)
    {
        // The client takes the id first, the handler's own method the score.
        if (IsSignedIn("report score")) _client.ReportScore(id, score, Told("Score reported successfully.", callback));
        else callback(false);
    }

    public void ResetAchievements() { }

    public bool IsAuthenticated() => _client.IsAuthenticated;

    public void ShowAchievementsUI()
    {
        if (IsSignedIn("show Achievements UI")) _client.ShowAchievements();
    }

    public void ShowLeaderboardUI(string? id)
    {
        if (IsSignedIn("show Leaderboard UI")) _client.ShowLeaderboard(id);
    }

    /// <summary>
    /// GameServicesView looks up progress by this same field, so both must change together.
    /// </summary>
    public string GetAchievementID(AchievementEntry entry) => entry.id_android;
    public string GetScoreID(ScoreEntry entry) => entry.id_android;

    private void OnFirstSignIn(GameServicesStatus status)
    {
        IsStarting = false;
        if (status != GameServicesStatus.Success)
        {
            Log.Info($"Failed to authenticate: {status}");
            return;
        }
        if (_isVerbose) Log.Info("Authentication successful!");
        _playerName = _client.PlayerName;
        CloudSaveExtrasRegistry.SetRuntimeString("cloud.playerName", _playerName);
        Load();
    }

    /// <summary>
    /// The purpose completes the logged sentence, as in "Cannot save data."
    /// </summary>
    private bool IsSignedIn(string purpose)
    {
        if (!_client.IsAuthenticated) Log.Info($"Player not authenticated. Cannot {purpose}.");
        return _client.IsAuthenticated;
    }

    private Action<bool> Told(string message, Action<bool> callback) => success =>
    {
        if (success && _isVerbose) Log.Info(message);
        callback(success);
    };
}
