namespace Dunmere;

public enum GameServicesStatus { Success, NotAuthenticated, NetworkError, InternalError }

/// <summary>
/// What the game needs of a platform's game services: a signed-in player, saved games in a cloud, achievements and
/// leaderboards. Every request is answered once, on the game's thread.
/// </summary>
public interface IGameServicesClient
{
    bool IsAuthenticated { get; }
    string PlayerName { get; }

    void SignIn(Action<GameServicesStatus> done);

    /// <summary>Opens a saved game, a new one too. Of copies in conflict the one with the longest played time stays.</summary>
    void OpenSavedGame(string name, Action<GameServicesStatus, SavedGame?> done);

    /// <summary>The bytes of an opened game; none for a new one.</summary>
    void ReadSavedGame(SavedGame game, Action<GameServicesStatus, byte[]> done);

    /// <summary>Answers with the game as it lies in the cloud then.</summary>
    void CommitSavedGame(
        SavedGame game, string description, TimeSpan playedTime, byte[] data, Action<GameServicesStatus, SavedGame?> done);

    void ReportAchievement(string id, double percent, Action<bool> done);
    void ReportScore(string id, long score, Action<bool> done);
    void ShowAchievements();

    /// <summary>This week's leaderboard; all of them when no id is given.</summary>
    void ShowLeaderboard(string? id);
}

/// <summary>A saved game as it was when it was opened.</summary>
public abstract class SavedGame
{
    /// <summary>Another one after each commit, whichever device has made it; empty for a new game.</summary>
    public abstract string Version { get; }
}
