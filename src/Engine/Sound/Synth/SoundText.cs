namespace Engine;

/// <summary>A line of a recipe or a score, cut into words. Whatever is wrong with it is reported with file and line.</summary>
public sealed record SoundLine(string File, int Number, bool IsIndented, string[] Words)
{
    /// <summary>The lines of a text that say something. A comment begins with "# ", since a sharp stands before its note.</summary>
    public static List<SoundLine> Read(string file, string text)
    {
        var lines = new List<SoundLine>();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var comment = line.IndexOf("# ", StringComparison.Ordinal);
            var words = (comment < 0 ? line : line[..comment]).Split((char[])[' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0 && words[0] != "#") lines.Add(new SoundLine(file, number, char.IsWhiteSpace(line[0]), words));
        }
        return lines;
    }

    public InvalidDataException Error(string message) => new($"{File}, line {Number}: {message}");

    /// <summary>
    /// The settings from a word on: a name and the values behind it. A value after the first doesn't begin with a letter.
    /// </summary>
    public IEnumerable<Setting> Settings(int from)
    {
        for (var i = from; i < Words.Length;)
        {
            var end = Math.Min(i + 2, Words.Length);
            while (end < Words.Length && !char.IsLetter(Words[end][0])) end++;
            yield return new Setting(this, Words[i], Words[(i + 1)..end]);
            i = end;
        }
    }
}

/// <summary>A setting of a line, such as "vibrato .2 5.5 .3".</summary>
public readonly record struct Setting(SoundLine Line, string Name, string[] Values)
{
    public float Number => At(0);
    public Sweep Sweep => SweepAt(0);
    public string Word => Values.Length == 1 ? Values[0] : throw Line.Error($"'{Name}' needs one word.");

    public float At(int index, float? fallback = null)
    {
        var sweep = SweepAt(index, fallback);
        return sweep.IsSteady ? sweep.From : throw Line.Error($"'{Name}' needs a single number, not '{Values[index]}'.");
    }

    public Sweep SweepAt(int index, float? fallback = null)
    {
        if (index >= Values.Length) return fallback ?? throw Line.Error($"'{Name}' lacks a number.");
        return Sweep.TryParse(Values[index]) ?? throw Line.Error($"'{Values[index]}' is no value for '{Name}'.");
    }

    public InvalidDataException Unknown() => Line.Error($"There is no setting '{Name}'.");
}

/// <summary>
/// A value that may move: "3" stays, "3>1" moves from 3 to 1 while the sound decays, "3>1:.05" does so within 0.05 seconds.
/// A note name such as "F#4" stands for its frequency.
/// </summary>
public readonly record struct Sweep(float From, float To, float Seconds)
{
    public bool IsSteady => From == To;

    public static implicit operator Sweep(float value) => new(value, value, 0);

    /// <summary>The value at a time. Frequencies and other positive values move by even ratios, as the ear hears them.</summary>
    public float At(float time, float seconds)
    {
        if (IsSteady) return From;
        var part = Math.Clamp(time / (Seconds > 0 ? Seconds : seconds), 0, 1);
        return From > 0 && To > 0 ? From * MathF.Pow(To / From, part) : From + (To - From) * part;
    }

    public static Sweep? TryParse(string text)
    {
        var colon = text.IndexOf(':');
        var seconds = 0f;
        if (colon >= 0 && (!FiniteNumber.TryParse(text[(colon + 1)..], out seconds) || seconds <= 0)) return null;
        var ends = (colon < 0 ? text : text[..colon]).Split('>');
        if (ends.Length > 2 || !TryValue(ends[0], out var from)) return null;
        var to = from;
        return ends.Length == 1 || TryValue(ends[1], out to) ? new Sweep(from, to, seconds) : null;
    }

    private static bool TryValue(string text, out float value)
    {
        if (FiniteNumber.TryParse(text, out value)) return true;
        if (Pitch.TryParse(text) is not { } note) return false;
        value = Pitch.Frequency(note);
        return true;
    }
}

/// <summary>Notes as numbers: 60 is the middle C, one more is a semitone higher.</summary>
public static class Pitch
{
    public static float Frequency(float note) => 440 * MathF.Pow(2, (note - 69) / 12);

    /// <summary>The note of a name such as "C4", "F#5" or "Bb3".</summary>
    public static int? TryParse(string name)
    {
        if (name.Length < 2 || "C D EF G A B".IndexOf(name[0]) is not (>= 0 and var step) || name[0] == ' ') return null;
        var shift = name[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        return int.TryParse(name.AsSpan(shift == 0 ? 1 : 2), out var octave) && octave is >= 0 and <= 9
            ? step + shift + (octave + 1) * 12
            : null;
    }
}
