/*
 * Plays the cloud with files in one folder. Sign-ins, openings, reads, commits and reports all
 * pass through Answer, which waits on the game loop, runs the work and hands its status to the
 * caller. Opening a game yields a Copy that carries its file and bytes; reading and committing
 * cast back to it, so they accept only what OpenSavedGame of this class has given out.
 * Achievements and scores share one file, which each report reads, changes and writes back.
 */
namespace Dunmere;

/// <summary>
/// Game services where there are none: a folder plays the cloud. Each commit is a file of its own that replaces the one
/// that was opened; if another device has replaced that already, both stay and are in conflict until the next opening.
/// </summary>
public sealed class FolderGameServices(string folder) : IGameServicesClient
{
    private readonly string _progressFile = Path.Combine(folder, "progress.json");

    /// <summary>Real seconds until a request is answered; at least one frame.</summary>
    public double Delay { get; set; }

    /// <summary>While offline, every request fails.</summary>
    public bool IsOffline { get; set; }

    /// <summary>
    /// Stays true once a sign-in has succeeded, even when IsOffline is set later; requests then
    /// fail by their status instead.
    /// </summary>
    public bool IsAuthenticated { get; private set; }
    public string PlayerName => Environment.UserName;

    public void SignIn(Action<GameServicesStatus> done) => Answer(() => IsAuthenticated = true, done);

    public void OpenSavedGame(string name, Action<GameServicesStatus, SavedGame?> done)
    {
        // Filled only when Resolve runs to its end, so a failed opening answers with null.
        Copy? copy = null;
        Answer(() => copy = Resolve(name), status => done(status, copy));
    }

    /// <summary>
    /// Reads no file: the bytes came with the opening. The request still takes its delay and can
    /// fail offline.
    /// </summary>
    public void ReadSavedGame(SavedGame game, Action<GameServicesStatus, byte[]> done) =>
        Answer(() => { }, status => done(status, ((Copy)game).Data));

    public void CommitSavedGame(
        SavedGame game, string description, TimeSpan playedTime, byte[] data, Action<GameServicesStatus> done) => Answer(() =>
    {
        var opened = (Copy)game;
        // A new name for each commit lets conflicts arise. If devices A and B both open copy 1, A
        // writes copy 2 and deletes 1; B then writes copy 3 and finds 1 already gone, which
        // File.Delete accepts. Copies 2 and 3 remain for Resolve.
        var file = Path.Combine(folder, $"{opened.Name}.{Guid.NewGuid():N}.save");
        Write(file, new SavedGameFile
        {
            description = description,
            playedSeconds = playedTime.TotalSeconds,
            savedTicks = Clock.UtcNow.Ticks,
            data = data,
        });
        // Only after the new file is in place, so a failed write leaves the opened copy as it was.
        // A new game has no file to delete.
        if (opened.File is not null) File.Delete(opened.File);
    }, done);

    public void ReportAchievement(string id, double percent, Action<bool> done) => Report(progress =>
    {
        // Progress never falls: a report of 60 after one of 100 leaves 100.
        progress.achievements[id] = Math.Max(percent, progress.achievements.GetValueOrDefault(id));
    }, done);

    public void ReportScore(string id, long score, Action<bool> done) => Report(progress =>
    {
        // The default is the lowest long, not 0, so that a first score below zero is kept as it
        // is.
        progress.scores[id] = Math.Max(score, progress.scores.GetValueOrDefault(id, long.MinValue));
    }, done);

    /// <summary>
    /// Reads the file at once, without the delay and whether offline or not.
    /// </summary>
    public void ShowAchievements() => GameServicesView.ShowAchievements(ReadProgress());
    public void ShowLeaderboard(string? id) => GameServicesView.ShowScores(ReadProgress());

    /// <summary>All achievements and scores that were reported.</summary>
    public GameServicesProgress ReadProgress() =>
        (File.Exists(_progressFile) ? Json.TryRead<GameServicesProgress>(File.ReadAllText(_progressFile), _progressFile) : null) ?? new();

    private void Report(Action<GameServicesProgress> change, Action<bool> done) => Answer(() =>
    {
        // Read only when the delay is over, so a report builds on what those answered before it
        // have written.
        var progress = ReadProgress();
        change(progress);
        Write(_progressFile, progress);
    }, status => done(status == GameServicesStatus.Success));

    private Copy Resolve(string name)
    {
        // Directory.GetFiles throws if the folder doesn't exist.
        Directory.CreateDirectory(folder);
        var copies = new List<(string File, SavedGameFile Game)>();
        foreach (var file in Directory.GetFiles(folder, name + ".*.save"))
            if (Json.TryRead<SavedGameFile>(File.ReadAllText(file), file) is { } game) copies.Add((file, game));
        if (copies.Count == 0) return new Copy(name, null, []);

        // The longest played time wins, and the later save decides a tie: 3600 seconds beat 3500
        // even if the 3500 were saved later.
        var best = copies.MaxBy(copy => (copy.Game.playedSeconds, copy.Game.savedTicks));
        // The losing copies go at the opening, before any commit. Files that could not be parsed
        // are not in the list and stay.
        foreach (var (file, _) in copies)
            if (file != best.File) File.Delete(file);
        return new Copy(name, best.File, best.Game.data);
    }

    /// <summary>Does the work when the delay is over, as a slow network would.</summary>
    private void Answer(Action work, Action<GameServicesStatus> done)
    {
        var due = Clock.RealTime + Delay;
        GameLoop.RunOnFrame(Check);

        void Check()
        {
            // IsOffline counts at the moment of the answer, so going offline during the wait fails
            // the request and its work is not done.
            if (Clock.RealTime < due) GameLoop.RunOnFrame(Check);
            else done(IsOffline ? GameServicesStatus.NetworkError : Try(work));
        }
    }

    /// <summary>
    /// Only file and access errors become a status; any other exception goes on to the game loop.
    /// </summary>
    private static GameServicesStatus Try(Action work)
    {
        try
        {
            work();
            return GameServicesStatus.Success;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cloud folder cannot be used: {error.Message}");
            return GameServicesStatus.InternalError;
        }
    }

    private static void Write<T>(string file, T record)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // Written beside the target and then moved, so that an interrupted write leaves the old
        // file whole. A leftover ".tmp" doesn't match the pattern in Resolve.
        File.WriteAllText(file + ".tmp", Json.Write(record, indented: true));
        File.Move(file + ".tmp", file, overwrite: true);
    }

    /// <summary>
    /// The state at the opening; File is null and Data empty for a new game.
    /// </summary>
    private sealed class Copy(string name, string? file, byte[] data) : SavedGame
    {
        public string Name => name;
        public string? File => file;
        public byte[] Data => data;
    }
}

/// <summary>What lies in the file of a saved game.</summary>
public sealed class SavedGameFile
{
    public string description = "";
    public double playedSeconds;
    /// <summary>
    /// UTC, so that saves from different time zones compare rightly.
    /// </summary>
    public long savedTicks;
    public byte[] data = [];
}

/// <summary>
/// The best values so far, by platform id and not by the game's name; achievements are in percent.
/// </summary>
public sealed class GameServicesProgress
{
    public Dictionary<string, double> achievements = [];
    public Dictionary<string, long> scores = [];
}
