using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>Keeps rendered sounds on the disk under the hash of what they were made from.</summary>
public static class SoundCache
{
    /// <summary>Changes when the synthesiser sounds different, so that old renderings are made anew.</summary>
    private const string Version = "2";

    /// <summary>
    /// A sound may be asked for again while it is made: the second waits for the first. Music waits for other music, too: two
    /// tracks at once would both be late.
    /// </summary>
    private static readonly ConcurrentDictionary<string, Lock> Gates = new(StringComparer.Ordinal);

    private static bool _warned;

    /// <summary>Where rendered sounds are kept; none renders them anew for each run.</summary>
    public static string? Folder { get; set; }

    /// <summary>The finished sound of a recipe, from the disk when it is there. Runs on any thread.</summary>
    public static SoundData Get(SoundRecipe recipe)
    {
        if (Folder is null) return SoundData.From(recipe.Render());
        if (TryKeep(recipe, Folder) is { } kept) return kept;
        var data = SoundData.From(recipe.Render());
        // Mixing a track in memory takes half as much as the game.
        if (recipe.Track == SoundTrack.Music) GameLoop.RunOnFrame(Housekeeping.Request);
        return data;
    }

    /// <summary>Renders a sound that will be asked for later, unless that has been done.</summary>
    public static void Prepare(SoundRecipe recipe)
    {
        if (Folder is not null && !File.Exists(PathOf(recipe, Folder))) TryKeep(recipe, Folder);
    }

    private static SoundData? TryKeep(SoundRecipe recipe, string folder)
    {
        var path = PathOf(recipe, folder);
        try
        {
            if (SoundData.Open(path) is { } known) return known;
            lock (Gates.GetOrAdd(recipe.Track == SoundTrack.Music ? "" : recipe.Name, static _ => new()))
                return SoundData.Open(path) ?? Keep(recipe, folder, path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!_warned) GameLoop.RunOnFrame(() => Log.Warning($"Sounds can't be kept in '{folder}': {error.Message}"));
            _warned = true;
            return null;
        }
    }

    private static string PathOf(SoundRecipe recipe, string folder)
    {
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes($"{Version}\n{recipe.Text}"));
        return Path.Combine(folder, $"{recipe.Name}-{Convert.ToHexStringLower(hash, 0, 8)}.pcm");
    }

    private static SoundData? Keep(SoundRecipe recipe, string folder, string path)
    {
        Directory.CreateDirectory(folder);
        // With the older renderings goes one that the end of the program has cut short.
        foreach (var old in Directory.GetFiles(folder, $"{recipe.Name}-????????????????.pcm*")) File.Delete(old);
        var fresh = $"{path}.{Environment.ProcessId}";
        try
        {
            using (var file = File.Create(fresh)) recipe.Write(file);
            File.Move(fresh, path, overwrite: true);
        }
        finally
        {
            File.Delete(fresh);
        }
        return SoundData.Open(path);
    }
}
