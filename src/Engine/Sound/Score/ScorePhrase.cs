namespace Engine;

/// <summary>
/// A sign of a phrase: when it begins and how long it lasts, in beats. Where it is a step of the scale, the number is
/// read; drums and chords have signs of their own.
/// </summary>
internal readonly record struct ScoreSign(double Start, double Length, string Word, int Step, int Shift, bool Accent)
{
    public double End => Start + Length;

    /// <summary>Reads a step such as "5", "#7", "3'" (an octave up), "6," (down) or "1!" (accented).</summary>
    public static ScoreSign Read(double start, double length, string word)
    {
        var text = word.TrimEnd('!');
        var shift = text[0] switch { '#' => 1, 'b' => -1, _ => 0 };
        var step = int.MinValue;
        if (text.Length > Math.Abs(shift) && char.IsAsciiDigit(text[Math.Abs(shift)]))
        {
            step = text[Math.Abs(shift)] - '1';
            foreach (var mark in text.AsSpan(Math.Abs(shift) + 1))
                step = mark switch { '\'' => step + 7, ',' => step - 7, _ => int.MinValue };
        }
        return new ScoreSign(start, length, text, step, shift, text.Length < word.Length);
    }

    public bool IsStep => Step > int.MinValue / 2;
}

/// <summary>
/// A line of music in signs. The signs of a bar share it evenly; "5:3" takes three shares, "(5 6)" puts two into one,
/// "-" holds on, "." is a rest, and "[call up 2]" stands for a phrase by name, changed.
/// </summary>
internal sealed partial class ScorePhrase(double length, List<ScoreSign> signs)
{
    public double Length { get; } = length;
    public List<ScoreSign> Signs { get; } = signs;

    public static ScorePhrase Read(SoundLine line, string text, ScoreContext context)
    {
        var signs = new List<ScoreSign>();
        double at = 0;
        foreach (var bar in text.Split('|').Select(b => b.Trim()))
        {
            if (bar.Length == 0) throw line.Error("There is an empty bar.");
            if (bar[0] != '[')
            {
                var rest = bar.AsSpan();
                ReadGroup(line, ref rest, signs, at, context.Beats);
                if (rest.Length > 0) throw line.Error($"There is a ')' too many in '{bar}'.");
                at += context.Beats;
                continue;
            }
            foreach (var reference in bar.Split('[', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            {
                if (reference[^1] != ']') throw line.Error($"'{bar}' must hold phrases in square brackets only.");
                var phrase = Refer(line, reference[..^1].Split(' ', StringSplitOptions.RemoveEmptyEntries), context, at);
                foreach (var sign in phrase.Signs) signs.Add(sign with { Start = sign.Start + at });
                at += phrase.Length;
            }
        }
        return new ScorePhrase(at, signs);
    }

    /// <summary>Reads signs up to the end or a closing bracket, and shares the time among them.</summary>
    private static void ReadGroup(SoundLine line, ref ReadOnlySpan<char> rest, List<ScoreSign> signs, double start, double length)
    {
        // The shares are known only at the end, so the group is read twice: to count, and to write.
        var counted = rest;
        var shares = Walk(line, ref counted, null, 0, 0);
        if (shares == 0) throw line.Error("There are brackets with nothing between them.");
        Walk(line, ref rest, signs, start, length / shares);
    }

    private static double Walk(SoundLine line, ref ReadOnlySpan<char> rest, List<ScoreSign>? signs, double start, double share)
    {
        double shares = 0;
        while (true)
        {
            rest = rest.TrimStart();
            if (rest.Length == 0 || rest[0] == ')') return shares;
            if (rest[0] == '(')
            {
                var inner = rest[1..];
                if (signs is not null) ReadGroup(line, ref inner, signs, start + shares * share, share * Weight(line, Behind(line, rest)));
                rest = Behind(line, rest);
                shares += TakeWeight(line, ref rest);
                continue;
            }
            var end = rest.IndexOfAny(" ()");
            if (end < 0) end = rest.Length;
            var word = rest[..end].ToString();
            rest = rest[end..];
            var colon = word.IndexOf(':');
            var weight = colon < 0 ? 1 : Weight(line, word.AsSpan(colon));
            if (colon > 0) word = word[..colon];
            if (signs is not null) Write(line, signs, start + shares * share, weight * share, word);
            shares += weight;
        }
    }

    private static void Write(SoundLine line, List<ScoreSign> signs, double start, double length, string word)
    {
        if (word == ".") return;
        if (word.Trim('!').Length == 0) throw line.Error("There is a '!' with nothing before it.");
        if (word != "-") signs.Add(ScoreSign.Read(start, length, word));
        else if (signs.Count == 0) throw line.Error("There is nothing before '-' to hold on.");
        else signs[^1] = signs[^1] with { Length = start + length - signs[^1].Start };
    }

    /// <summary>What follows a bracketed group.</summary>
    private static ReadOnlySpan<char> Behind(SoundLine line, ReadOnlySpan<char> group)
    {
        var depth = 0;
        for (var i = 0; i < group.Length; i++)
        {
            if (group[i] == '(' && ++depth > ScoreContext.MostLevels) throw line.Error("The brackets are nested too deeply.");
            if (group[i] == ')' && --depth == 0) return group[(i + 1)..];
        }
        throw line.Error("A ')' is missing.");
    }

    private static double Weight(SoundLine line, ReadOnlySpan<char> text) => TakeWeight(line, ref text);

    private static double TakeWeight(SoundLine line, ref ReadOnlySpan<char> text)
    {
        if (text.Length == 0 || text[0] != ':') return 1;
        var end = text.IndexOfAny(" ()");
        if (end < 0) end = text.Length;
        if (!FiniteNumber.TryParse(text[1..end].ToString(), out var weight) || weight is not (>= 0.01f and <= 64))
            throw line.Error($"'{text[..end]}' is no number of shares from 0.01 to 64.");
        text = text[end..];
        return weight;
    }
}
