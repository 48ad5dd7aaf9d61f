/*
 * Answers the game's requests for saved games, achievements and scores from a CloudFolder. A
 * request passes through Answer, which reads the settings, waits on the game loop until the delay
 * is over, and then either reports a network error or lets Try do the work and turn file errors
 * into a status. Results travel from the work to the callback in captured locals. ReadProgress
 * alone goes straight to Try and returns at once.
 */
namespace Dunmere.StandIns;

/// <summary>Game services where there are none: a folder plays the cloud, behind a line that may be slow or cut.</summary>
public sealed class FolderGameServices(string dataFolder) : IGameServicesClient
{
    public bool IsAuthenticated { get; private set; }
    public string PlayerName => Environment.UserName;

    /// <summary>
    /// The flag is set within the work, so a sign-in that fails offline leaves it as it was.
    /// </summary>
    public void SignIn(Action<GameServicesStatus> done) => Answer(_ => IsAuthenticated = true, done);

    public void OpenSavedGame(string name, Action<GameServicesStatus, SavedGame?> done)
    {
        // Stays null unless the work succeeds, so the callback gets no game along with an error
        // status.
        SavedGame? game = null;
        Answer(cloud => game = cloud.Open(name), status => done(status, game));
    }

    /// <summary>
    /// The bytes were already read when the copy was opened, so the work is empty and only the
    /// delay and the offline setting matter. The game must be a Copy that came from this client.
    /// </summary>
    public void ReadSavedGame(SavedGame game, Action<GameServicesStatus, byte[]> done) =>
        Answer(_ => { }, status => done(status, ((CloudFolder.Copy)game).Data));

    public void CommitSavedGame(
        SavedGame game, string description, TimeSpan playedTime, byte[] data, Action<GameServicesStatus, SavedGame?> done)
    {
        SavedGame? saved = null;
        Answer(cloud => saved = cloud.Commit((CloudFolder.Copy)game, description, playedTime, data), status => done(status, saved));
    }

    public void ReportAchievement(string id, double percent, Action<bool> done) =>
        Answer(cloud => cloud.RaiseAchievement(id, percent), status => done(status == GameServicesStatus.Success));

    public void ReportScore(string id, long score, Action<bool> done) =>
        Answer(cloud => cloud.RaiseScore(id, score), status => done(status == GameServicesStatus.Success));

    public void ShowAchievements() => GameServicesView.ShowAchievements(ReadProgress());
    public void ShowLeaderboard(string? id) => GameServicesView.ShowScores(ReadProgress(), PlayerName);

    /// <summary>All achievements and scores that were reported. It needs no line: a real client keeps them on the device too.</summary>
    public GameServicesProgress ReadProgress()
    {
        // Handed back empty if the folder cannot be read.
        var progress = new GameServicesProgress();
        Try(cloud => progress = cloud.ReadProgress(), FolderCloudSettings.Read(dataFolder));
        return progress;
    }

    /// <summary>Does the work when the delay is over, as a slow network would.</summary>
    private void Answer(Action<CloudFolder> work, Action<GameServicesStatus> done)
    {
        // Read once per request: a change of the file during the wait affects only later requests.
        var settings = FolderCloudSettings.Read(dataFolder);
        var due = Clock.RealTime + settings.delaySeconds;
        // Goes through the loop even with a delay of 0, so that callers cannot come to rely on an
        // answer within their own call.
        GameLoop.RunOnFrame(Check);

        void Check()
        {
            if (Clock.RealTime < due) GameLoop.RunOnFrame(Check);
            else done(settings.offline ? GameServicesStatus.NetworkError : Try(work, settings));
        }
    }

    /// <summary>
    /// Only file and access errors become a status; any other exception goes on to the caller,
    /// which for a request is the game loop.
    /// </summary>
    private static GameServicesStatus Try(Action<CloudFolder> work, FolderCloudSettings settings)
    {
        try
        {
            work(new CloudFolder(settings.folder));
            return GameServicesStatus.Success;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cloud folder cannot be used: {error.Message}");
            return GameServicesStatus.InternalError;
        }
    }
}
