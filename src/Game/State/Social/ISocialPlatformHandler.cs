namespace Dunmere;

/// <summary>What a platform does for <see cref="SocialManager"/>.</summary>
public interface ISocialPlatformHandler
{
    /// <summary>The sign-in of the start, after which the cloud copy is loaded, has no answer yet.</summary>
    bool IsStarting { get; }

    void Login(Action onSuccess);
    void Logout();
    void Save(Action<bool>? callback);
    void ResetCloudSave(Action<bool>? callback);
    void Load();
    string GetPlayerName();
    void ReportScore(long score, string id, Action<bool> callback);
    void ReportAchievement(string id, float progress, Action<bool> callback);
    void ResetAchievements();
    bool IsAuthenticated();
    void ShowLeaderboardUI(string? id);
    void ShowAchievementsUI();
    string GetAchievementID(AchievementEntry entry);
    string GetScoreID(ScoreEntry entry);
}
