namespace Engine;

/// <summary>How the signs of a part are read: as steps of the key, tones of the chord, a bass line or strokes.</summary>
public enum PartKind { Melody, Chords, Bass, Drums }

/// <summary>A note of a score as it is played. Start and length are in beats.</summary>
public readonly record struct ScoreNote(ScorePart Part, Instrument Instrument, double Start, double Length, int Pitch, float Velocity);

/// <summary>One player of a score: his instrument, his place in the mix and the way his lines are read.</summary>
public sealed class ScorePart
{
    private const int LowestBass = 36;

    private readonly Dictionary<char, Instrument> _instruments = [];
    private int _octave, _tones = 3, _around = 60;
    private float _hold = 0.95f;
    private int[]? _lastLayout;

    private ScorePart(PartKind kind, string name) => (Kind, Name) = (kind, name);

    public PartKind Kind { get; }
    public string Name { get; }
    public float Level { get; private set; } = 1;
    public float Pan { get; private set; }
    public float Room { get; private set; } = 0.2f;

    /// <summary>Seconds between the tones of a chord that is struck from below.</summary>
    public float Strum { get; private set; }

    /// <summary>Reads "melody lead flute level .8 pan -.2"; drums name an instrument for each letter, as in "k=kick s=snare".</summary>
    internal static ScorePart Read(SoundLine line, PartKind kind, Func<string, Instrument?> instruments)
    {
        if (line.Words.Length < 3) throw line.Error("A part needs a name and an instrument.");
        var part = new ScorePart(kind, line.Words[1]);
        var i = 2;
        if (kind != PartKind.Drums) part._instruments['*'] = Find(line.Words[i++]);
        else
            for (; i < line.Words.Length && line.Words[i].IndexOf('=') == 1; i++)
                part._instruments[line.Words[i][0]] = Find(line.Words[i][2..]);
        foreach (var s in line.Settings(i))
            switch (s.Name)
            {
                case "level": part.Level = s.Number; break;
                case "pan": part.Pan = s.Number; break;
                case "room": part.Room = s.Number; break;
                case "octave": part._octave = (int)s.Number; break;
                case "tones": part._tones = Math.Clamp((int)s.Number, 1, 6); break;
                case "around": part._around = Engine.Pitch.TryParse(s.Word) ?? throw line.Error($"'{s.Word}' is no note."); break;
                case "hold": part._hold = s.Number; break;
                case "strum": part.Strum = s.Number; break;
                default: throw s.Unknown();
            }
        return part;

        Instrument Find(string name) => instruments(name) ?? throw line.Error($"There is no instrument '{name}'.");
    }

    internal string InstrumentTexts => string.Concat(_instruments.Values.Select(i => i.Text));

    /// <summary>Adds the notes of a phrase that is played over the chords of a section, again and again up to its end.</summary>
    internal void Play(SoundLine line, ScorePhrase phrase, Harmony harmony, MusicKey key, double start, float level, List<ScoreNote> to)
    {
        for (double at = 0; at < harmony.Length; at += phrase.Length)
            foreach (var sign in phrase.Signs)
            {
                if (at + sign.Start >= harmony.Length) break;
                var (from, end) = (at + sign.Start, Math.Min(at + sign.End, harmony.Length));
                // A chord that is held is struck anew where the harmony changes.
                for (; Kind == PartKind.Chords && harmony.NextChange(from) is var change && change < end - 0.001; from = change)
                    Add(line, sign, (change - from) * _hold, harmony, from, key, start, level, to);
                Add(line, sign, (end - from) * _hold, harmony, from, key, start, level, to);
            }
    }

    private static int Low(int pitch) => LowestBass + MusicKey.Mod(pitch - LowestBass, 12);

    /// <summary>The note below the next one that belongs to what sounds now: to its chord, else to the key.</summary>
    private static int LeadIn(int next, Chord now, MusicKey key) =>
        now.Contains(next - 1) || (!now.Contains(next - 2) && key.Spell(next - 1).Shift == 0) ? next - 1 : next - 2;

    private void Add(SoundLine line, ScoreSign sign, double length, Harmony harmony, double at, MusicKey key,
        double start, float level, List<ScoreNote> to)
    {
        var chord = harmony.At(at);
        // Strong beats carry, and every sixteen beats are one breath.
        var breath = 0.94f + 0.1f * MathF.Sin((float)(at % 16) * MathF.PI / 16);
        var velocity = level * breath * (sign.Accent ? 1.1f : at % 2 == 0 ? 0.88f : at % 1 == 0 ? 0.82f : 0.74f);
        void Note(int pitch, Instrument instrument) =>
            to.Add(new ScoreNote(this, instrument, start + at, length, pitch + _octave * 12, velocity));

        switch (Kind)
        {
            case PartKind.Melody when sign.IsStep:
                Note(key.Pitch(sign.Step) + sign.Shift, _instruments['*']);
                return;
            case PartKind.Bass when sign.Word == ">":
                var next = harmony.At(at + sign.Length).Bass;
                Note(Low(next) + LeadIn(next, chord, key) - next, _instruments['*']);
                return;
            case PartKind.Bass when sign.IsStep:
                Note(Low(chord.Bass) + chord.Tone(sign.Step + 1, key) + sign.Shift - chord.Bass, _instruments['*']);
                return;
            case PartKind.Chords when sign.Word == "*" || sign.Word.All(c => c > '0' && c <= '0' + _tones):
                var layout = chord.Lay(_tones, _around, _lastLayout);
                _lastLayout = layout;
                for (var i = 0; i < _tones; i++)
                    if (sign.Word == "*" || sign.Word.Contains((char)('1' + i))) Note(layout[i], _instruments['*']);
                return;
            case PartKind.Drums when sign.Word.All(c => _instruments.ContainsKey(char.ToLowerInvariant(c))):
                // A capital letter is a strong stroke.
                foreach (var letter in sign.Word)
                {
                    velocity = level * (char.IsUpper(letter) ? 1 : at % 1 == 0 ? 0.78f : 0.62f);
                    Note(60, _instruments[char.ToLowerInvariant(letter)]);
                }
                return;
            default:
                throw line.Error($"'{Name}' can't play '{sign.Word}'.");
        }
    }
}
