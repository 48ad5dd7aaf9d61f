using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>Keeps rendered sounds on the disk under the hash of what they were made from.</summary>
public static class SoundCache
{
    /// <summary>Changes when the synthesiser sounds different, so that old renderings are made anew.</summary>
    private const string Version = "1";

    private static bool _warned;

    /// <summary>Where rendered sounds are kept; none renders them anew for each run.</summary>
    public static string? Folder { get; set; }

    /// <summary>The finished sound of a recipe, from the disk when it is there. Runs on any thread.</summary>
    public static SoundData Get(SoundRecipe recipe)
    {
        if (Folder is null) return SoundData.From(recipe.Render());
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes($"{Version}\n{recipe.Text}"));
        var path = Path.Combine(Folder, $"{recipe.Name}-{Convert.ToHexStringLower(hash, 0, 8)}.pcm");
        if (SoundData.Open(path) is { } kept) return kept;

        var data = SoundData.From(recipe.Render());
        try
        {
            Directory.CreateDirectory(Folder);
            foreach (var old in Directory.GetFiles(Folder, $"{recipe.Name}-????????????????.pcm")) File.Delete(old);
            var fresh = $"{path}.{Environment.ProcessId}";
            using (var file = File.Create(fresh)) data.Write(file);
            File.Move(fresh, path, overwrite: true);
            return SoundData.Open(path) ?? data;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!_warned) GameLoop.RunOnFrame(() => Log.Warning($"Sounds can't be kept in '{Folder}': {error.Message}"));
            _warned = true;
            return data;
        }
        finally
        {
            // Mixing a track takes as much memory as half of the game.
            if (recipe.Track == SoundTrack.Music) GameLoop.RunOnFrame(Housekeeping.Request);
        }
    }
}
