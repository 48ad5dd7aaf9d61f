using System.Text.RegularExpressions;
using Entry = vendrel.localization.LocalizationTable.Entry;

namespace vendrel.localization;

/// <summary>
/// Reads the texts from the files that translators write: one a language, named by its code, with lines "key = text".
/// "[menu]" begins a domain, "#" a note on what follows. A line with a mistake is reported with its place and left out.
/// </summary>
public static partial class LocalizationFiles
{
    private readonly record struct Line(string Place, Entry Entry);

    /// <summary>What the game fills in or reads as a tag: a translation has to keep it.</summary>
    [GeneratedRegex(@"[@#$]|\{\d+[^}]*\}|<[^>]+>")]
    private static partial Regex Mark { get; }

    /// <param name="folder">From the assets folder on.</param>
    /// <param name="sourceLanguage">The language that has every key.</param>
    public static LocalizationTable Load(string folder, string sourceLanguage)
    {
        var lines = AssetFiles.List(folder, "*.txt").SelectMany(Read).ToList();
        var source = lines.Where(l => l.Entry.Language == sourceLanguage).ToDictionary(l => l.Entry.Key!, l => l.Entry.Value!, StringComparer.OrdinalIgnoreCase);
        if (source.Count == 0) AssetFiles.Report($"assets/{folder}/{sourceLanguage}.txt: There are no texts.");
        else lines.RemoveAll(line => !Fits(line));
        return new LocalizationTable(sourceLanguage, [.. lines.Select(l => l.Entry)]);

        bool Fits(Line line)
        {
            var (place, entry) = line;
            if (!source.TryGetValue(entry.Key!, out var original))
                AssetFiles.Report($"{place}: '{entry.Key}' does not exist in {sourceLanguage}.");
            else if (!Marks(original).SetEquals(Marks(entry.Value!)))
                AssetFiles.Report($"{place}: '{entry.Key}' needs the same marks as in {sourceLanguage}: {string.Join(' ', Marks(original))}");
            else return true;
            return false;
        }
    }

    private static List<Line> Read(string file)
    {
        var language = LocalizationConfig.Normalize(Path.GetFileNameWithoutExtension(file));
        var found = new List<Line>();
        var keys = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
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
            else if (!keys.Add(key)) AssetFiles.Report($"{place}: '{key}' stands in this file twice.");
            else found.Add(new Line(place, new Entry(key, language, text.Replace("\\n", "\n"), domain, note)));
            note = "";
        }
        return found;
    }

    private static HashSet<string> Marks(string text) => [.. Mark.Matches(text).Select(m => m.Value)];
}
