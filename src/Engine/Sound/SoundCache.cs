using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>Keeps rendered sounds on the disk under the hash of what they were made from.</summary>
public static class SoundCache
{
    /// <summary>Changes when the synthesiser sounds different, so that old renderings are made anew.</summary>
    private const string Version = "2";

    /// <summary>A sound may be asked for again while it is made: the second waits for the first.</summary>
    private static readonly ConcurrentDictionary<string, Lock> Gates = new(StringComparer.Ordinal);

    private static bool _warned;

    /// <summary>Where rendered sounds are kept; none renders them anew for each run.</summary>
    public static string? Folder { get; set; }

    /// <summary>The finished sound of a recipe, from the disk when it is there. Runs on any thread.</summary>
    public static SoundData Get(SoundRecipe recipe)
    {
        if (Folder is null) return SoundData.From(recipe.Render());
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes($"{Version}\n{recipe.Text}"));
        var path = Path.Combine(Folder, $"{recipe.Name}-{Convert.ToHexStringLower(hash, 0, 8)}.pcm");
        try
        {
            lock (Gates.GetOrAdd(recipe.Name, static _ => new()))
                if ((SoundData.Open(path) ?? Keep(recipe, Folder, path)) is { } kept) return kept;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!_warned) GameLoop.RunOnFrame(() => Log.Warning($"Sounds can't be kept in '{Folder}': {error.Message}"));
            _warned = true;
        }
        var data = SoundData.From(recipe.Render());
        // Mixing a track in memory takes half as much as the game.
        if (recipe.Track == SoundTrack.Music) GameLoop.RunOnFrame(Housekeeping.Request);
        return data;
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
