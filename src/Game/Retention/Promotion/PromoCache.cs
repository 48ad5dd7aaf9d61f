using System.Text.Json;

namespace Dunmere;

/// <summary>The files that the promotions keep in the player's data folder.</summary>
internal static class PromoCache
{
    /// <summary>
    /// Where a game's image is kept. Both halves of the name come from the catalogue, so a name that leads out of the folder gives
    /// none, and so does one that another file could have there: only pictures' names are taken.
    /// </summary>
    public static string? ImagePath(string game, string address)
    {
        var name = $"{game}_{Path.GetFileName(new Uri(address).AbsolutePath)}";
        var isPlain = name.All(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_' or '.');
        var isPicture = Path.GetExtension(name).ToUpperInvariant() is ".PNG" or ".JPG" or ".JPEG" or ".WEBP" or "";
        return isPlain && isPicture && !name.EndsWith('.') ? Path.Combine(Platform.DataFolder, name) : null;
    }

    public static Job<bool> Write(string path, Func<byte[]> content) => new(() =>
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, content());
        return true;
    });

    /// <summary>Keeps a new catalogue in the place of the old one. The images that only the old one names go with it.</summary>
    public static Job<bool> WriteCatalog(string path, byte[] text, PromoCatalog catalog) => Write(path, () =>
    {
        if (File.Exists(path))
            foreach (var image in ImagesOf(File.ReadAllBytes(path)).Except(catalog.CachedImages())) File.Delete(image);
        return text;
    });

    private static HashSet<string> ImagesOf(byte[] text)
    {
        try
        {
            return new PromoCatalog(JsonElement.Parse(text)).CachedImages();
        }
        catch (JsonException)
        {
            return [];
        }
    }

    /// <summary>Warns of work on a file that has failed, in one of two wordings.</summary>
    public static bool Worked<T>(Job<T> job, string tag, string failed, string denied)
    {
        if (job.Error is { } error) Log.Warning($"{tag} {(error is UnauthorizedAccessException ? denied : failed)}{error.Message}");
        return job.Error is null;
    }
}
