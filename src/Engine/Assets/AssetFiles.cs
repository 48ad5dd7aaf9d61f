using System.Text.Json;
using System.Xml;

namespace Engine;

/// <summary>
/// The files of the assets folder: all that a designer, an artist or a translator changes. The folder lies beside the
/// program or, while developing, above it, so that an edit counts from the next start on.
/// </summary>
public static class AssetFiles
{
    private static readonly List<string> Told = [];
    private static readonly List<(string Source, string Mistake)> Shown = [];
    private static string? _root;

    /// <summary>The folder itself. What was read from another one is forgotten.</summary>
    public static string Root
    {
        get => _root ??= FindRoot();
        set
        {
            if (Root != value) ArtLibrary.Reload();
            _root = value;
        }
    }

    /// <summary>The full path of a file that is named from the assets folder on, such as "texts/hub/EN.txt".</summary>
    public static string PathOf(string file) => Path.Combine(Root, file);

    public static bool Exists(string file) => File.Exists(PathOf(file));

    public static string ReadText(string file) => File.ReadAllText(PathOf(file));

    /// <summary>
    /// The names, from the assets folder on, of the files in a folder that fit the pattern, in ordinal order. They have slashes on
    /// every system; <see cref="Path"/> would answer with the system's own, so it takes no name apart.
    /// </summary>
    public static IReadOnlyList<string> List(string folder, string pattern = "*", SearchOption depth = SearchOption.AllDirectories) =>
        [.. Directory.GetFiles(PathOf(folder), pattern, depth).Select(path => NameOf(path, Root)).Order(StringComparer.Ordinal)];

    /// <summary>The name of a file below a folder, from its full path in the form of any system.</summary>
    public static string NameOf(string path, string root) => path[root.Length..].Replace('\\', '/').TrimStart('/');

    /// <summary>
    /// An authored record. Comments and names of enum members are welcome; a misspelt field is a mistake. Every mistake is
    /// thrown as an <see cref="InvalidDataException"/> that names the file, the line and the field. Only a wrong name in a field with
    /// a <see cref="NameOfAttribute"/>, or of a picture, is merely reported.
    /// </summary>
    public static T Read<T>(string file) where T : class
    {
        var name = Path.IsPathRooted(file) ? file : $"assets/{file}";
        try
        {
            var record = Json.ReadAuthored<T>(ReadText(file)) ?? throw new InvalidDataException($"{name}: The file is empty.");
            NameOfAttribute.Check(name, record);
            return record;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            throw new InvalidDataException(Describe(name, error), error);
        }
    }

    /// <summary>
    /// The same for a record without which the game must still run: a mistake is reported, and there is none.
    /// <paramref name="check"/> throws an <see cref="InvalidDataException"/> for values that can't be used.
    /// </summary>
    public static T? ReadOrNone<T>(string file, Action<T>? check = null) where T : class
    {
        try
        {
            var record = Read<T>(file);
            check?.Invoke(record);
            return record;
        }
        catch (InvalidDataException error)
        {
            Report(error.Message);
            return null;
        }
    }

    /// <summary>
    /// The same with the built-in values in place of none. Only for what stored data isn't measured against: an empty catalogue
    /// would throw away whatever a player owns of it.
    /// </summary>
    public static T ReadOrDefault<T>(string file, Action<T>? check = null) where T : class, new() => ReadOrNone(file, check) ?? new T();

    /// <summary>
    /// A record from the player's data folder, which may be read again and again; the built-in values where there is no file. A mistake
    /// is thrown, and shown until it is mended.
    /// </summary>
    public static T ReadOwn<T>(string path) where T : class, new()
    {
        Show(path, null);
        try
        {
            return DurableFile.Exists(path) ? Read<T>(path) : new();
        }
        catch (Exception error) when (error is InvalidDataException || DurableFile.IsRefusal(error))
        {
            Show(path, error.Message);
            throw;
        }
    }

    /// <summary>What has been found wrong with the files so far, a line for each mistake.</summary>
    public static IReadOnlyList<string> Mistakes => Told;

    /// <summary>What the player's screen tells, if anything.</summary>
    public static string? FirstMistake => Told.Count > 0 ? Told[0] : Shown.Count > 0 ? Shown[0].Mistake : null;

    /// <summary>Tells of a mistake in a file, once however often the file is read.</summary>
    public static void Report(string mistake)
    {
        if (Told.Contains(mistake)) return;
        Told.Add(mistake);
        Log.Error(mistake);
    }

    /// <summary>
    /// Shows a mistake outside the assets, or none in place of the last one from that source. It is not among the
    /// <see cref="Mistakes"/>, since no rule of the game can have suffered from it.
    /// </summary>
    public static void Show(string source, string? mistake)
    {
        Shown.RemoveAll(shown => shown.Source == source);
        if (mistake is not null) Shown.Add((source, mistake));
    }

    /// <summary>What a reader has stumbled over, as "file(line): field: what is wrong".</summary>
    internal static string Describe(string file, Exception error) => error switch
    {
        FileNotFoundException or DirectoryNotFoundException => $"{file}: There is no such file.",
        XmlException xml => $"{file}({xml.LineNumber},{xml.LinePosition}): {xml.Message}",
        // The reader counts lines from 0, and repeats the place at the end of its message.
        JsonException json => $"{file}({json.LineNumber + 1}): {json.Path}: {InOneLine(json.Message.Split(" Path: ")[0])}",
        _ => $"{file}{(error.Message.StartsWith('(') ? "" : ": ")}{error.Message}",
    };

    /// <summary>Of a misspelt word the reader quotes all that follows, to the end of the file.</summary>
    private static string InOneLine(string message) => message.IndexOf('\n') is > 0 and var end
        ? $"{message[..end].TrimEnd()}…{message[(message.LastIndexOf('\n') + 1)..].TrimStart()}"
        : message;

    internal static void Reset()
    {
        if (_root is not null) Root = FindRoot();
        Told.Clear();
        Shown.Clear();
    }

    private static string FindRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var assets = Path.Combine(folder.FullName, "assets");
            // Any project may have a folder of that name.
            if (Directory.Exists(Path.Combine(assets, "settings"))) return assets;
        }
        throw new HostException($"The game's files are missing: there is no folder 'assets' in '{AppContext.BaseDirectory}'.");
    }
}
