using System.Text.RegularExpressions;

namespace Engine;

/// <summary>A chord by its step in the key, such as "V7", "iv" or "I/3" with the third in the bass.</summary>
public sealed partial class Chord
{
    private static readonly string[] Steps = ["I", "II", "III", "IV", "V", "VI", "VII"];

    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        ["M"] = [0, 4, 7], ["m"] = [0, 3, 7],
        ["M7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10],
        ["Mmaj7"] = [0, 4, 7, 11], ["mmaj7"] = [0, 3, 7, 11],
        ["M6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9],
        ["M9"] = [0, 4, 7, 14], ["m9"] = [0, 3, 7, 14],
        ["M5"] = [0, 7], ["m5"] = [0, 7],
        ["Msus4"] = [0, 5, 7], ["msus4"] = [0, 5, 7],
        ["Msus2"] = [0, 2, 7], ["msus2"] = [0, 2, 7],
        ["Maug"] = [0, 4, 8], ["mdim"] = [0, 3, 6], ["mdim7"] = [0, 3, 6, 9], ["mhalf7"] = [0, 3, 6, 10],
    };

    private readonly int[] _tones;

    private Chord(string name, int root, int[] tones, int bass)
    {
        Name = name;
        Root = root;
        _tones = tones;
        Bass = bass;
    }

    public string Name { get; }

    /// <summary>The root's note, within the octave above the keynote.</summary>
    public int Root { get; }

    /// <summary>The lowest tone's note, in the same octave.</summary>
    public int Bass { get; }

    internal static Chord? TryParse(string name, MusicKey key)
    {
        var parts = Shape().Match(name);
        if (!parts.Success) return null;
        var numeral = parts.Groups["step"].Value;
        var isMajor = char.IsUpper(numeral[0]);
        if (!Kinds.TryGetValue((isMajor ? "M" : "m") + parts.Groups["kind"].Value, out var tones)) return null;
        var shift = parts.Groups["shift"].Value switch { "b" => -1, "#" => 1, _ => 0 };
        var root = key.Pitch(Array.IndexOf(Steps, numeral.ToUpperInvariant())) + shift;
        var bass = parts.Groups["bass"].Value switch { "3" => 1, "5" => 2, "7" => 3, _ => 0 };
        return bass < tones.Length ? new Chord(name, root, tones, root + tones[bass]) : null;
    }

    [GeneratedRegex("^(?<shift>[b#]?)(?<step>VII|VI|IV|V|III|II|I|vii|vi|iv|v|iii|ii|i)(?<kind>[a-z]*[0-9]?)(/(?<bass>[357]))?$")]
    private static partial Regex Shape();

    public bool Contains(int pitch) => _tones.Any(t => MusicKey.Mod(Root + t - pitch, 12) == 0);

    /// <summary>The chord's tone that lies nearest to a note; the lower one of two.</summary>
    public int Nearest(int pitch)
    {
        for (var away = 0; ; away++)
        {
            if (Contains(pitch - away)) return pitch - away;
            if (Contains(pitch + away)) return pitch + away;
        }
    }

    /// <summary>A tone by its number, counted from the lowest: 3, 5 and 7 are the chord's own, 2, 4 and 6 come from the key.</summary>
    internal int Tone(int number, MusicKey key)
    {
        var octave = MusicKey.Floor(number - 1, 7) * 12;
        var place = MusicKey.Mod(number - 1, 7);
        if (place == 0) return Bass + octave;
        if (place % 2 == 0 && place / 2 < _tones.Length && _tones.Length > 2) return Root + _tones[place / 2] + octave;
        return (place == 4 ? Root + 7 : key.Pitch(key.Spell(Root).Step + place)) + octave;
    }

    /// <summary>
    /// The chord laid out in so many tones, in close order around a note, as near as can be to the chord before: hands and
    /// choirs move no more than they must.
    /// </summary>
    internal int[] Lay(int count, int around, int[]? before)
    {
        int[]? best = null;
        var least = float.MaxValue;
        var notes = Enumerable.Range(around - 14, 28).Where(Contains).ToArray();
        for (var i = 0; i + count <= notes.Length; i++)
        {
            var layout = notes[i..(i + count)];
            var middle = (float)layout.Average();
            var cost = MathF.Abs(middle - around) * (before is null ? 1 : 0.35f);
            if (before is not null)
                for (var n = 0; n < count; n++) cost += Math.Abs(layout[n] - before[n]);
            if (cost >= least) continue;
            least = cost;
            best = layout;
        }
        return best ?? throw new InvalidOperationException($"The chord {Name} can't be laid out in {count} tones.");
    }

    public override string ToString() => Name;
}
