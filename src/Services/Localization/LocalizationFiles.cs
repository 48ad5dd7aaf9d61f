using System.Text.RegularExpressions;
using Entry = vendrel.localization.LocalizationTable.Entry;

namespace vendrel.localization;

/// <summary>
/// Reads the texts from the files that translators write: a folder for each feature, and in it a file for each language,
/// named by its code, with lines "key = text". A key is the same in all folders, so it may stand in only one.
/// "[menu]" begins a domain, "#" a note on what follows. A line with a mistake is reported with its place and left out.
/// </summary>
public static partial class LocalizationFiles
{
    private readonly record struct Line(string Place, Entry Entry);

    /// <summary>What the game fills in or reads as a tag: a translation has to keep it.</summary>
    [GeneratedRegex(@"[@#$]|\{\d+[^}]*\}|<[^>]+>")]
    private static partial Regex Mark { get; }

    /// <summary>The texts that were read last, for whoever checks a key before there is a service.</summary>
    public static LocalizationTable? Loaded { get; private set; }

    public static void ResetStatics() => Loaded = null;

    /// <param name="folder">From the assets folder on.</param>
    /// <param name="sourceLanguage">The language that has every key.</param>
    public static LocalizationTable Load(string folder, string sourceLanguage)
    {
        var places = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        var features = AssetFiles.List(folder, "*.txt").GroupBy(file => file[..file.LastIndexOf('/')]);
        var lines = features.Where(HasSource).SelectMany(files => files).SelectMany(Read).Where(IsFirst).ToList();
        var source = lines.Where(l => l.Entry.Language == sourceLanguage)
            .ToDictionary(l => l.Entry.Key!, l => l.Entry.Value!, StringComparer.OrdinalIgnoreCase);
        if (source.Count == 0) AssetFiles.Report($"assets/{folder}: There are no texts in {sourceLanguage}.");
        else lines.RemoveAll(line => !Fits(line));
        return Loaded = new LocalizationTable(sourceLanguage, [.. lines.Select(l => l.Entry)]);

        bool HasSource(IGrouping<string, string> files)
        {
            if (files.Any(file => LanguageOf(file) == sourceLanguage)) return true;
            AssetFiles.Report($"assets/{files.Key}/{sourceLanguage}.txt: There is no such file.");
            return false;
        }

        bool IsFirst(Line line)
        {
            var key = LocalizationTable.BuildKey(line.Entry.Key, line.Entry.Language);
            if (places.TryAdd(key, line.Place)) return true;
            AssetFiles.Report($"{line.Place}: '{line.Entry.Key}' already stands at {places[key]}.");
            return false;
        }

        bool Fits(Line line)
        {
            var (place, entry) = line;
            if (!source.TryGetValue(entry.Key!, out var original))
                AssetFiles.Report($"{place}: '{entry.Key}' does not exist in {sourceLanguage}.");
            else if (!Marks(original).SetEquals(Marks(entry.Value!)))
                AssetFiles.Report(
                    $"{place}: '{entry.Key}' needs the same marks as in {sourceLanguage}: {string.Join(' ', Marks(original))}");
            else return true;
            return false;
        }
    }

    private static List<Line> Read(string file)
    {
        var language = LanguageOf(file);
        var found = new List<Line>();
        var (number, domain, note) = (0, "", "");
        foreach (var raw in AssetFiles.ReadText(file).Split('\n'))
        {
            var line = raw.Trim();
            var place = $"assets/{file}({++number})";
            if (line.Length == 0 || line[0] == '#')
            {
                note = line.TrimStart('#').Trim();
                continue;
            }
            if (line[0] == '[' && line[^1] == ']')
            {
                domain = line[1..^1].Trim();
                continue;
            }
            var (key, text) = line.IndexOf('=') is var at and > 0 ? (line[..at].TrimEnd(), line[(at + 1)..].TrimStart()) : ("", "");
            if (key.Length == 0 || text.Length == 0) AssetFiles.Report($"{place}: A line needs a key, a '=' and a text.");
            else found.Add(new Line(place, new Entry(key, language, text.Replace("\\n", "\n"), domain, note)));
            note = "";
        }
        return found;
    }

    private static string? LanguageOf(string file) => LocalizationConfig.Normalize(Path.GetFileNameWithoutExtension(file));

    private static HashSet<string> Marks(string text) => [.. Mark.Matches(text).Select(m => m.Value)];
}
