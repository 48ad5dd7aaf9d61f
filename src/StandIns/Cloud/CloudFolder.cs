namespace Dunmere.StandIns;

/// <summary>What the services know of a player beside his saved games: percent of each achievement and best scores, by id.</summary>
public sealed class GameServicesProgress
{
    public Dictionary<string, double> achievements = [];
    public Dictionary<string, long> scores = [];
}

/// <summary>
/// The files that play the cloud. Each commit is a file of its own that replaces the one that was opened; if another device
/// has replaced that already, both stay and are in conflict until the next opening.
/// </summary>
internal sealed class CloudFolder(string folder)
{
    private string ProgressFile => Path.Combine(folder, "progress.json");

    /// <summary>Of copies in conflict the one that was played longest stays.</summary>
    public Copy Open(string name)
    {
        Directory.CreateDirectory(folder);
        var copies = new List<(string File, SavedGameFile Game)>();
        foreach (var file in Directory.GetFiles(folder, name + ".*.save"))
            if (IsOwn(file) && Read<SavedGameFile>(file) is { } game) copies.Add((file, game));
        if (copies.Count == 0) return new Copy(name, null, []);

        var best = copies.MaxBy(copy => (copy.Game.playedSeconds, copy.Game.savedTicks));
        foreach (var (file, _) in copies)
            if (file != best.File) File.Delete(file);
        return new Copy(name, best.File, best.Game.data);
    }

    /// <summary>A copy that the player has put aside under a name of his own is no part of the cloud.</summary>
    private static bool IsOwn(string file) => Guid.TryParseExact(Path.GetFileName(file).Split('.')[^2], "N", out _);

    public Copy Commit(Copy opened, string description, TimeSpan playedTime, byte[] data)
    {
        var file = Path.Combine(folder, $"{opened.Name}.{Guid.NewGuid():N}.save");
        Write(file, new SavedGameFile
        {
            description = description,
            playedSeconds = playedTime.TotalSeconds,
            savedTicks = Clock.UtcNow.Ticks,
            data = data,
        });
        if (opened.File is not null) File.Delete(opened.File);
        return new Copy(opened.Name, file, data);
    }

    /// <summary>An achievement that is no number is told of once, and forgotten.</summary>
    public GameServicesProgress ReadProgress()
    {
        if (Read<GameServicesProgress>(ProgressFile) is not { } progress) return new();
        var damaged = progress.achievements.Where(static entry => !double.IsFinite(entry.Value)).Select(static entry => entry.Key).ToList();
        if (damaged.Count == 0) return progress;
        Log.Warning($"{ProgressFile}: achievements: '{string.Join("', '", damaged)}' has no percentage and is ignored.");
        foreach (var id in damaged) progress.achievements.Remove(id);
        Write(ProgressFile, progress);
        return progress;
    }

    public void RaiseAchievement(string id, double percent)
    {
        var progress = ReadProgress();
        progress.achievements[id] = Math.Max(percent, progress.achievements.GetValueOrDefault(id));
        Write(ProgressFile, progress);
    }

    public void RaiseScore(string id, long score)
    {
        var progress = ReadProgress();
        progress.scores[id] = Math.Max(score, progress.scores.GetValueOrDefault(id, long.MinValue));
        Write(ProgressFile, progress);
    }

    /// <summary>
    /// A damaged file is put aside, so that it is neither lost nor warned of again. So is one with fields that the game doesn't know:
    /// it is somebody else's, and would be overwritten.
    /// </summary>
    private static T? Read<T>(string file) where T : class
    {
        if (!DurableFile.Exists(file)) return null;
        var record = Json.TryRead<T>(File.ReadAllText(file), file, isOwn: true);
        if (record is not null) return record;
        DurableFile.KeepDamaged(file);
        File.Delete(file);
        return null;
    }

    private void Write<T>(string file, T record)
    {
        Directory.CreateDirectory(folder);
        DurableFile.Write(file, Json.Write(record, indented: true));
    }

    public sealed class Copy(string name, string? file, byte[] data) : SavedGame
    {
        public string Name => name;
        public string? File => file;
        public byte[] Data => data;
        public override string Version => Path.GetFileName(file) ?? "";
    }

    private sealed class SavedGameFile
    {
        public string description = "";
        public double playedSeconds;
        public long savedTicks;
        public byte[] data = [];
    }
}
