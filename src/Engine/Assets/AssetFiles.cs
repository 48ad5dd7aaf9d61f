using System.Text.Json;

namespace Engine;

/// <summary>
/// The files of the assets folder: all that a designer, an artist or a translator changes. The folder lies beside the
/// program or, while developing, above it, so that an edit counts from the next start on.
/// </summary>
public static class AssetFiles
{
    private static string? _root;

    public static string Root
    {
        get => _root ??= FindRoot();
        set => _root = value;
    }

    /// <summary>The full path of a file that is named from the assets folder on, such as "texts/EN.txt".</summary>
    public static string PathOf(string file) => Path.Combine(Root, file);

    public static bool Exists(string file) => File.Exists(PathOf(file));

    public static string ReadText(string file) => File.ReadAllText(PathOf(file));

    /// <summary>The names, from the assets folder on, of the files in a folder that fit the pattern, in ordinal order.</summary>
    public static IReadOnlyList<string> List(string folder, string pattern = "*") =>
        [.. Directory.GetFiles(PathOf(folder), pattern, SearchOption.AllDirectories)
            .Select(p => Path.GetRelativePath(Root, p).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)];

    /// <summary>
    /// An authored record. Comments and names of enum members are welcome; a misspelt field is an error, and every error
    /// names the file and the place.
    /// </summary>
    public static T Read<T>(string file) where T : class
    {
        try
        {
            return Json.ReadAuthored<T>(ReadText(file)) ?? throw new JsonException("The file is empty.");
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"{(Path.IsPathRooted(file) ? "" : "assets/")}{file}: {error.Message}", error);
        }
    }

    internal static void Reset() => _root = null;

    private static string FindRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var assets = Path.Combine(folder.FullName, "assets");
            if (Directory.Exists(assets)) return assets;
        }
        throw new DirectoryNotFoundException("There is no assets folder beside the program or above it.");
    }
}
