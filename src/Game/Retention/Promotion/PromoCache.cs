using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Dunmere;

/// <summary>The files that the promotions keep in the player's data folder.</summary>
internal static class PromoCache
{
    /// <summary>What file systems take.</summary>
    private const int LongestName = 255;

    /// <summary>
    /// Where images are kept, each given by its game and address. The file's name is made of both, and both come from the catalogue:
    /// a name that leads out of the folder, that another file could have there or that two images share gives way to a digest.
    /// </summary>
    public static Dictionary<(string Game, string Address), string> ImagePaths(IEnumerable<(string Game, string Address)> images) =>
        images.Distinct().GroupBy(NameOf, StringComparer.OrdinalIgnoreCase)
            .SelectMany(static namesakes => namesakes.Count() == 1 && IsSafe(namesakes.Key)
                ? [(Image: namesakes.Single(), File: namesakes.Key)]
                : namesakes.Select(static image => (Image: image, File: Digest(image))))
            .ToDictionary(static kept => kept.Image, static kept => Path.Combine(Platform.DataFolder, kept.File));

    private static string NameOf((string Game, string Address) image) =>
        $"{image.Game}_{Path.GetFileName(new Uri(image.Address).AbsolutePath)}";

    private static bool IsSafe(string name) => name.Length <= LongestName && !name.EndsWith('.')
        && name.All(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_' or '.')
        && Path.GetExtension(name).ToUpperInvariant() is ".PNG" or ".JPG" or ".JPEG" or ".WEBP" or "";

    /// <summary>All other names have an underscore, so it is none of them.</summary>
    private static string Digest((string Game, string Address) image) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{image.Game}\n{image.Address}"))) + ".png";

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
            foreach (var image in ImagesOf(File.ReadAllBytes(path)).Except(catalog.ImagePaths.Values)) File.Delete(image);
        return text;
    });

    private static IEnumerable<string> ImagesOf(byte[] text)
    {
        try
        {
            return new PromoCatalog(JsonElement.Parse(text)).ImagePaths.Values;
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
