using System.Globalization;

namespace Engine;

/// <summary>What a phrase stands in: phrases by name, the key, and the chords when they are known.</summary>
internal sealed record ScoreContext(double Beats, MusicKey Key, Func<string, (SoundLine Line, string Text)?> Phrases,
    Harmony? Harmony = null, int Level = 0)
{
    /// <summary>How deep brackets may stand in brackets, and phrases in phrases.</summary>
    public const int MostLevels = 16;
}

internal sealed partial class ScorePhrase
{
    /// <summary>A phrase by name, with the changes that are named behind it, in their order.</summary>
    private static ScorePhrase Refer(SoundLine line, string[] words, ScoreContext context, double at)
    {
        if (words.Length == 0) throw line.Error("There are square brackets without a phrase.");
        var (source, text) = context.Phrases(words[0]) ?? throw line.Error($"There is no phrase '{words[0]}'.");
        if (context.Level > ScoreContext.MostLevels) throw line.Error($"The phrase '{words[0]}' stands inside itself.");
        // A phrase inside another one begins where it stands, and so do its chords.
        var phrase = Read(source, text, context with { Harmony = context.Harmony?.From(at), Level = context.Level + 1 });
        for (var i = 1; i < words.Length; i++)
        {
            var word = words[i];
            int Number() => ++i < words.Length && int.TryParse(words[i], NumberStyles.None, CultureInfo.InvariantCulture, out var n)
                && n <= 64
                ? n
                : throw line.Error($"'{word}' needs a whole number behind it, 64 at most.");
            phrase = word switch
            {
                "up" => phrase.Move(Number()),
                "down" => phrase.Move(-Number()),
                "flip" => phrase.Flip(),
                "back" => phrase.Back(),
                "plain" => phrase.Plain(),
                "grace" => phrase.Grace(),
                "first" => phrase.Cut(0, Number() * context.Beats),
                "last" => phrase.Cut(phrase.Length - Number() * context.Beats, phrase.Length),
                "times" => phrase.Repeat(Number()),
                "end" => phrase.End(Number() - 1),
                "fit" => phrase.Fit(context.Key, ChordsAt(), context.Beats),
                "under" => phrase.Under(context.Key, ChordsAt()),
                _ => throw line.Error($"A phrase can't be changed by '{word}'."),
            };
        }
        return phrase;

        Harmony ChordsAt() => context.Harmony?.From(at) ?? throw line.Error("The chords are known only within a section.");
    }

    private ScorePhrase Each(Func<ScoreSign, ScoreSign> change) => new(Length, [.. Signs.Select(change)]);

    /// <summary>The same a few steps of the scale higher or lower.</summary>
    private ScorePhrase Move(int steps) => Each(s => s.IsStep ? s with { Step = s.Step + steps } : s);

    /// <summary>Goes down where it went up, from the same first note.</summary>
    private ScorePhrase Flip()
    {
        var first = Signs.Find(s => s.IsStep).Step;
        return Each(s => s.IsStep ? s with { Step = 2 * first - s.Step, Shift = -s.Shift } : s);
    }

    private ScorePhrase Back() =>
        new(Length, [.. Signs.Select(s => s with { Start = Length - s.End }).OrderBy(s => s.Start)]);

    private ScorePhrase Cut(double from, double to) =>
        new(to - from, [.. Signs.Where(s => s.Start >= from && s.Start < to)
            .Select(s => s with { Start = s.Start - from, Length = Math.Min(s.End, to) - s.Start })]);

    private ScorePhrase Repeat(int times) =>
        new(Length * times, [.. Enumerable.Range(0, times).SelectMany(n => Signs.Select(s => s with { Start = s.Start + n * Length }))]);

    /// <summary>Closes on a step, in the octave nearest to where it closed before.</summary>
    private ScorePhrase End(int step)
    {
        var last = Signs[^1];
        return new(Length, [.. Signs[..^1], last with { Step = step + (int)Math.Round((last.Step - step) / 7.0) * 7, Shift = 0 }]);
    }

    /// <summary>Only what begins on a beat, held until the next.</summary>
    private ScorePhrase Plain()
    {
        var kept = Signs.Where(s => s.Start % 1 == 0).ToList();
        for (var i = 0; i + 1 < kept.Count; i++) kept[i] = kept[i] with { Length = kept[i + 1].Start - kept[i].Start };
        return new(Length, kept);
    }

    /// <summary>
    /// Ornaments every other long note: a passing note fills a third, a neighbour stands between equal notes, and a note
    /// of two beats gets a turn.
    /// </summary>
    private ScorePhrase Grace()
    {
        var signs = new List<ScoreSign>();
        var skip = false;
        for (var i = 0; i < Signs.Count; i++)
        {
            var s = Signs[i];
            signs.Add(s);
            if (!s.IsStep || s.Length < 1 || i + 1 == Signs.Count) continue;
            var way = Signs[i + 1].Step - s.Step;
            var follows = Signs[i + 1].IsStep && Signs[i + 1].Start - s.End < 0.01;
            if (!follows || (s.Length < 2 && way is not (0 or 2 or -2))) continue;
            skip = !skip;
            if (!skip) continue;
            if (s.Length >= 2)
            {
                signs[^1] = s with { Length = s.Length - 1 };
                signs.Add(s with { Start = s.End - 1, Length = 0.5, Step = s.Step + 1, Shift = 0, Accent = false });
                signs.Add(s with { Start = s.End - 0.5, Length = 0.5, Accent = false });
                continue;
            }
            signs[^1] = s with { Length = s.Length / 2 };
            signs.Add(s with
            {
                Start = s.Start + s.Length / 2,
                Length = s.Length / 2,
                Step = s.Step + (way == 0 ? 1 : way / 2),
                Shift = 0,
                Accent = false,
            });
        }
        return new(Length, signs);
    }

    /// <summary>Moves notes on strong beats and long notes to the nearest tone of the chord.</summary>
    private ScorePhrase Fit(MusicKey key, Harmony harmony, double beats) => Each(s =>
    {
        if (!s.IsStep || (s.Start % (beats % 2 == 0 ? 2 : beats) != 0 && s.Length < 1)) return s;
        var (step, shift) = key.Spell(harmony.At(s.Start).Nearest(key.Pitch(s.Step) + s.Shift));
        return s with { Step = step, Shift = shift };
    });

    /// <summary>A second voice: the chord's next tone that is at least a third below each note.</summary>
    private ScorePhrase Under(MusicKey key, Harmony harmony) => Each(s =>
    {
        if (!s.IsStep) return s;
        var pitch = key.Pitch(s.Step) + s.Shift - 3;
        while (!harmony.At(s.Start).Contains(pitch)) pitch--;
        var (step, shift) = key.Spell(pitch);
        return s with { Step = step, Shift = shift };
    });
}

/// <summary>Which chord sounds when, in beats.</summary>
/// <param name="next">The chord behind the end; none begins anew.</param>
internal sealed class Harmony(IReadOnlyList<(double Start, Chord Chord)> chords, double length, Chord? next, double offset = 0)
{
    public double Length => length;

    public Chord At(double beat) => beat + offset > length - 0.001 && next is not null
        ? next
        : chords.Last(chord => chord.Start <= (beat + offset) % length + 0.001).Chord;

    /// <summary>The beat at which the chord of a beat makes way for another.</summary>
    public double NextChange(double beat)
    {
        foreach (var (start, _) in chords)
            if (start > beat + offset + 0.001) return start - offset;
        return length - offset;
    }

    /// <summary>The same chords, counted from a later beat.</summary>
    public Harmony From(double beat) => new(chords, length, next, offset + beat);
}
