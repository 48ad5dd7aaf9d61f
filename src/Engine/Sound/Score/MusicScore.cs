/*
 * Turns the text of a score into one flat list of notes, timed in beats from the start of the
 * loop. Read first gathers settings, parts, phrases and sections from all lines, and only then
 * walks the form, so the form may stand above the sections it names. For each section in the form,
 * Play reads its lines as phrases, lets the parts append their notes, and moves Length on, which
 * is the place where the next section begins. The same walk fills the lists from which ChordAt,
 * GoOn and Passage answer later. Beats become seconds through the one tempo of the score.
 */
using System.Globalization;

namespace Engine;

/// <summary>
/// A piece of music that plays in a loop: parts, phrases, and sections put together in a form. See assets/music for how
/// it is written.
/// </summary>
public sealed partial class MusicScore : SoundRecipe
{
    private readonly Dictionary<string, (SoundLine, string)> _phrases = [];
    private readonly Dictionary<string, Section> _sections = [];
    private readonly List<ScorePart> _parts = [];
    private readonly List<ScoreNote> _notes = [];
    /// <summary>
    /// One entry for each section as played, so a section that the form names twice stands here
    /// twice. Starts are in beats and ascend, which the searches in GoOn and ChordAt need.
    /// </summary>
    private readonly List<(double Start, Harmony Harmony, MusicKey Key)> _order = [];
    private readonly Dictionary<string, (double From, double To)> _passages = [];
    private string _text = "";
    private string[] _form = [];
    private MusicKey _key = new(60, [0, 2, 4, 5, 7, 9, 11]);
    private double _tempo = 120, _beats = 4, _swing;
    private float _room = 1.6f;

    private MusicScore() => (Track, Voices) = (SoundTrack.Music, 1);

    public override string Text => _text;

    public IReadOnlyList<ScoreNote> Notes => _notes;

    /// <summary>Beats from the beginning to the end of the loop.</summary>
    public double Length { get; private set; }

    public double BeatsPerBar => _beats;
    public double Seconds => Length * 60 / _tempo;

    /// <summary>The stretches that the form names, with the seconds at which each begins and ends.</summary>
    public IReadOnlyDictionary<string, (double From, double To)> Passages => _passages;

    public (double From, double To)? Passage(string name) => _passages.TryGetValue(name, out var passage) ? passage : null;

    /// <summary>
    /// The second at which music goes on that was left at another: a passage with its next section, a whole track in the same bar.
    /// </summary>
    public double GoOn(string passage, double? left)
    {
        // Without such a passage, the time is rounded down to its bar: at tempo 120 with 4 beats,
        // 5.3 seconds are 10.6 beats, so music goes on at beat 8, which is second 4.
        if (Passage(passage) is not var (from, to)) return Math.Floor((left ?? 0) * _tempo / 60 / _beats) * _beats * 60 / _tempo;
        // With left null the comparison is false for all starts, so the passage begins at its
        // beginning.
        var next = _order.Select(section => section.Start * 60 / _tempo).FirstOrDefault(start => start > left, from);
        // Wraps round within the passage: with sections at 0, 8 and 16 seconds and a passage from
        // 0 to 16, leaving at 3 gives 8, but leaving at 9 finds 16, which is no longer inside, and
        // gives 0.
        return next < to ? next : from;
    }

    public Chord ChordAt(double beat)
    {
        // The small tolerance lets a beat that rounding left just short of a section's start count
        // as part of that section.
        var section = _order.FindLast(s => s.Start <= beat + 0.001);
        return section.Harmony.At(beat - section.Start);
    }

    public static MusicScore Read(string name, string file, string text, Func<string, Instrument?> instruments)
    {
        var score = new MusicScore { Name = name };
        Section? section = null;
        SoundLine? form = null;
        foreach (var line in SoundLine.Read(file, text))
        {
            // Must come before the switch, whose first case takes every line as long as a section
            // is open.
            if (!line.IsIndented) section = null;
            var rest = string.Join(' ', line.Words.Skip(1));
            switch (line.Words[0])
            {
                // Stands first so that words such as "key" or "level" inside a section belong to
                // it and don't change the whole score. A line written again replaces the earlier
                // one, also one taken over by "like".
                case var _ when section is not null:
                    section.Lines[line.Words[0]] = (line, rest);
                    break;
                case "section":
                    section = score.AddSection(line);
                    break;
                case "phrase" when line.Words.Length > 2:
                    score._phrases[line.Words[1]] = (line, string.Join(' ', line.Words.Skip(2)));
                    break;
                case "form":
                    form = line;
                    score._form = line.Words[1..];
                    break;
                case "key":
                    score._key = MusicKey.Read(line);
                    break;
                case "tempo": score._tempo = Number(line, 30, 300); break;
                case "beats": score._beats = Number(line, 1, 16); break;
                case "swing": score._swing = Number(line, 0, 0.5); break;
                case "room": score._room = (float)Number(line, 0.1, 10); break;
                case var word when Enum.TryParse<PartKind>(word, true, out var kind):
                    score._parts.Add(ScorePart.Read(line, kind, instruments));
                    break;
                default:
                    throw line.Error($"'{line.Words[0]}' says nothing here.");
            }
            score._text += string.Join(' ', line.Words) + "\n";
        }
        // The instruments' own texts are part of Text, so it changes when one of them does, even
        // if the score stays the same.
        score._text += string.Concat(score._parts.Select(p => p.InstrumentTexts));
        if (form is null) throw new InvalidDataException($"{file}: The score has no line 'form' that puts its sections together.");
        score.PlayForm(form);
        return score;
    }

    /// <summary>In the form, a word with a colon names the passage that the sections after it make.</summary>
    private void PlayForm(SoundLine form)
    {
        var (passage, from, first) = ((string?)null, 0.0, 0);
        for (var i = 0; i < _form.Length; i++)
        {
            if (_form[i].EndsWith(':'))
            {
                (passage, from, first) = (_form[i][..^1], Seconds, i + 1);
                continue;
            }
            // A passage leads back to its own beginning.
            var next = i + 1 < _form.Length && !_form[i + 1].EndsWith(':') ? i + 1 : first;
            // The first chord of what follows is needed for notes that lead beyond the section's
            // end. In "x: A B y: C", A leads to B, B back to A, and C to itself. Only that one
            // chord is asked of the following section, so its own successor needn't be known.
            Play(Find(i), HarmonyOf(Find(next)).At(0));
            // Written again after each section, so the end grows with the passage.
            if (passage is not null) _passages[passage] = (from, Seconds);
        }

        Section Find(int i) => _sections.GetValueOrDefault(_form[i]) ?? throw form.Error($"There is no section '{_form[i]}'.");
    }

    /// <summary>Reads "section B" or "section B2 like B", which takes over all lines that it doesn't write anew.</summary>
    private Section AddSection(SoundLine line)
    {
        if (line.Words.Length is not (2 or 4) || (line.Words.Length == 4 && line.Words[2] != "like"))
            throw line.Error("A section is 'section A' or 'section A2 like A'.");
        var section = new Section(line, []);
        if (line.Words.Length == 4)
        {
            var model = _sections.GetValueOrDefault(line.Words[3])
                ?? throw line.Error($"There is no section '{line.Words[3]}' before this one.");
            // Entries are copied into the new section's own dictionary, so lines it replaces later
            // leave the model as it was.
            foreach (var (name, content) in model.Lines) section.Lines[name] = content;
        }
        return _sections[line.Words[1]] = section;
    }

    private void Play(Section section, Chord next)
    {
        var level = section.Lines.TryGetValue("level", out var loud) ? (float)Number(loud.Line, 0.1, 1.5) : 1;
        var (key, harmony) = (KeyOf(section), HarmonyOf(section, next));
        var context = new ScoreContext(_beats, key, Phrase, harmony);

        foreach (var (name, (line, text)) in section.Lines)
        {
            if (name is "key" or "level" or "harmony") continue;
            var part = _parts.Find(p => p.Name == name) ?? throw line.Error($"There is no part '{name}'.");
            var phrase = ScorePhrase.Read(line, text, context);
            // A shorter phrase is repeated by the part until the section ends; a longer one is
            // refused.
            if (phrase.Length > harmony.Length)
                throw line.Error($"'{name}' is {phrase.Length / _beats} bars long, the section {harmony.Length / _beats}.");
            part.Play(line, phrase, harmony, key, Length, level, _notes);
        }
        _order.Add((Length, harmony, key));
        // Comes last, because the notes and the entry in the order above take the old Length as
        // the section's start.
        Length += harmony.Length;
    }

    /// <summary>A phrase by its name, or the line of a section, as in "A.lead".</summary>
    private (SoundLine, string)? Phrase(string name)
    {
        // A named phrase goes before a section's line of the same name. What is returned is unread
        // text, so its steps are read in the key and over the chords of the section that refers to
        // it.
        if (_phrases.TryGetValue(name, out var phrase)) return phrase;
        var dot = name.IndexOf('.');
        return dot > 0 && _sections.TryGetValue(name[..dot], out var section) && section.Lines.TryGetValue(name[(dot + 1)..], out var line)
            ? line
            : null;
    }

    private MusicKey KeyOf(Section section) => section.Lines.TryGetValue("key", out var own) ? MusicKey.Read(own.Line) : _key;

    private Harmony HarmonyOf(Section section, Chord? next = null)
    {
        if (!section.Lines.TryGetValue("harmony", out var chords)) throw section.Line.Error("The section has no line 'harmony'.");
        var (line, key) = (chords.Line, KeyOf(section));
        // This context has no chords yet, so changes that need them, "fit" and "under", end in an
        // error within a harmony line.
        var phrase = ScorePhrase.Read(line, chords.Text, new ScoreContext(_beats, key, Phrase));
        // Harmony looks for the last chord begun at or before a beat, so there must be one at beat
        // 0.
        if (phrase.Signs.Count == 0 || phrase.Signs[0].Start > 0) throw line.Error("The section must begin with a chord.");
        return new Harmony([.. phrase.Signs.Select(s =>
            (s.Start, Chord.TryParse(s.Word, key) ?? throw line.Error($"'{s.Word}' is no chord.")))],
            phrase.Length, next);
    }

    /// <summary>
    /// Takes exactly one value behind the word, with a point for decimals whatever the system's
    /// language; both limits are allowed.
    /// </summary>
    private static double Number(SoundLine line, double least, double most) =>
        line.Words.Length == 2 && double.TryParse(line.Words[1], NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            && number >= least && number <= most
            ? number
            : throw line.Error($"'{line.Words[0]}' needs a number from {least} to {most}.");

    /// <summary>
    /// Line is the heading, kept for error messages; Lines holds each indented line under its first
    /// word, with the text behind that word.
    /// </summary>
    private sealed record Section(SoundLine Line, Dictionary<string, (SoundLine Line, string Text)> Lines);
}
