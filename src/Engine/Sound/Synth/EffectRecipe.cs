/*
 * Builds sound effects from lines of text and renders them to stereo samples. Read collects the
 * layers, phrases and settings of each effect, along with the text from which SoundCache derives
 * the file name. Render then lets layers and phrases play into a dry mix and a room mix for each
 * variant, and Finish joins the two, sets the loudness and tidies the end. The variant's number
 * seeds the randomness, so the seeds are the same in each rendering.
 */
namespace Engine;

/// <summary>
/// A sound effect: layers of tones and noises, and notes of instruments. Each variant is rendered a little differently,
/// so that steps and blows don't sound like a machine.
/// </summary>
public sealed class EffectRecipe : SoundRecipe
{
    /// <summary>All effects are brought to this loudness first; a recipe's volume then counts from the same place.</summary>
    private const float CommonLoudness = -16;

    private const float HighestPeak = 0.85f;

    private readonly List<ToneLayer> _layers = [];
    private readonly List<Phrase> _phrases = [];
    private int _variants = 1;
    /// <summary>
    /// _vary is how far variants may differ, as a share; it has no effect while there is one
    /// variant.
    /// </summary>
    private float _vary, _room, _roomSeconds = 0.8f;
    private string _text = "";

    public override string Text => _text;

    /// <summary>Reads the effects of a file: a line with the name and settings, then an indented line for each layer or phrase.</summary>
    public static List<EffectRecipe> Read(string file, string text, Func<string, Instrument?> instruments)
    {
        var effects = new List<EffectRecipe>();
        foreach (var line in SoundLine.Read(file, text))
        {
            if (!line.IsIndented)
            {
                effects.Add(new EffectRecipe { Name = line.Words[0] });
                foreach (var setting in line.Settings(1)) effects[^1].Set(setting);
            }
            else if (effects.Count == 0)
            {
                throw line.Error("A sound begins with a line that isn't indented.");
            }
            else if (instruments(line.Words[0]) is { } instrument)
            {
                effects[^1]._phrases.Add(Phrase.Read(line, instrument));
                // The instrument's own lines belong to the text: when they change, SoundCache
                // looks for another file and renders the effect anew.
                effects[^1]._text += instrument.Text;
            }
            else
            {
                effects[^1]._layers.Add(ToneLayer.Read(line));
            }
            effects[^1]._text += string.Join(' ', line.Words) + "\n";
        }
        return effects;
    }

    private void Set(Setting s)
    {
        switch (s.Name)
        {
            case "track":
                Track = Enum.TryParse<SoundTrack>(s.Word, true, out var track)
                    ? track
                    : throw s.Line.Error($"There is no track '{s.Word}'.");
                break;
            case "volume": Volume = s.Number; break;
            // At least one: with zero, SoundManager.FreeVoice would try to end an oldest voice of
            // the clip when there is none.
            case "voices": Voices = Math.Max((int)s.Number, 1); break;
            case "spread": PitchSpread = s.Number; break;
            // Clamped to between 1 and 16, so that Render yields at least one variant: "variants
            // 40 .1" makes 16.
            case "variants": (_variants, _vary) = (Math.Clamp((int)s.At(0), 1, 16), s.At(1, 0.06f)); break;
            case "room": (_room, _roomSeconds) = (s.At(0), s.At(1, 0.8f)); break;
            default: throw s.Unknown();
        }
    }

    public override float[][] Render() => [.. Enumerable.Range(1, _variants).Select(n => Render((uint)n))];

    private float[] Render(uint variant)
    {
        StereoMix dry = new(0.05f), room = new(0.05f);
        var channel = new MixChannel(dry, room, Answer: _room);
        var dice = new Noise(variant);
        dice.Next();
        // One shift is shared by all layers of a variant, and each layer adds a smaller one of its
        // own below. With a single variant both are 0 and the factor is exactly 1.
        var shift = _variants == 1 ? 0 : _vary * dice.Next();
        // A layer outside an instrument has no note: it starts at 0, with 440 as its frequency and
        // no set end.
        foreach (var layer in _layers)
            layer.Play(channel, 0, 440, float.PositiveInfinity, 1, 1, variant * 97,
                1 + shift + _vary * 0.3f * dice.Next() * Math.Sign(_variants - 1));
        foreach (var phrase in _phrases) phrase.Play(channel, variant);
        return Finish(dry, room);
    }

    private float[] Finish(StereoMix dry, StereoMix room)
    {
        if (_room > 0)
        {
            // The tail is 0.8 of the room's seconds, so .64 s for the default of .8. It comes
            // before the loudness is measured, so that the gain takes the reverb into account.
            var tail = _roomSeconds * 0.8f;
            dry.Add([0], (float)dry.Frames / SoundData.Rate + tail, 0, 0);
            room.Add([0], (float)(dry.Frames - 1) / SoundData.Rate, 0, 0);
            new Reverb(0.6f, _roomSeconds).Add(room.Samples, dry.Samples);
        }
        var samples = dry.Samples;
        // The smaller gain wins: a peak of 1.7 allows at most .5, even if the loudness asks for
        // more. The 1e-6 keeps silence from dividing by zero.
        var gain = Math.Min(Loudness.Gain(CommonLoudness - Loudness.Loudest(samples)),
            HighestPeak / Math.Max(Loudness.Peak(samples), 1e-6f));
        // Cuts the end that is too quiet to matter after the gain, but leaves at least one frame
        // of a sound that has any.
        var last = samples.Length;
        while (last > 2 && Math.Abs(samples[last - 1] * gain) < 0.0005f) last--;
        // Rounds up to a whole stereo frame: 1001 becomes 1002.
        last = (last + 1) & ~1;
        // The last 400 samples, about 4.5 ms, fall in a straight line to 1/400, so that the cut
        // doesn't click. A shorter sound fades over its whole length.
        var fade = Math.Min(last, 400);
        for (var i = 0; i < last; i++) samples[i] *= gain * Math.Min(1, (last - i) / (float)fade);
        return samples[..last];
    }

    /// <summary>Notes of an instrument one after the other: "harp C5 E5 G5 each .08 for .5 level .6".</summary>
    private sealed class Phrase(Instrument instrument)
    {
        /// <summary>
        /// Each entry is a chord, played at one time; a single note is a chord of one.
        /// </summary>
        private readonly List<int[]> _notes = [];
        private float _each = 0.1f, _for = float.PositiveInfinity, _at, _level = 1;

        public static Phrase Read(SoundLine line, Instrument instrument)
        {
            var phrase = new Phrase(instrument);
            var i = 1;
            // The first word that isn't notes ends them, and the settings are read from there on.
            for (; i < line.Words.Length && Notes(line.Words[i]) is { } notes; i++) phrase._notes.Add(notes);
            if (i == 1) throw line.Error($"'{instrument.Name}' needs notes, such as C4 or C4+E4.");
            foreach (var s in line.Settings(i))
                switch (s.Name)
                {
                    case "each": phrase._each = s.Number; break;
                    case "for": phrase._for = s.Number; break;
                    case "at": phrase._at = s.Number; break;
                    case "level": phrase._level = s.Number; break;
                    default: throw s.Unknown();
                }
            return phrase;
        }

        private static int[]? Notes(string word)
        {
            var notes = word.Split('+').Select(Pitch.TryParse).ToArray();
            // One unknown name makes the whole word no notes, so a chord is never read in part.
            return notes.Contains(null) ? null : [.. notes.Select(n => n!.Value)];
        }

        public void Play(MixChannel channel, uint seed)
        {
            // Chords start _each seconds apart whether or not the one before has ended: with .08
            // the third starts .16 after _at. Place and note both go into the seed, so the notes
            // of a chord differ in theirs.
            for (var i = 0; i < _notes.Count; i++)
                foreach (var note in _notes[i])
                    instrument.Play(channel, _at + i * _each, note, _for, _level, seed + (uint)(i * 13 + note));
        }
    }
}
