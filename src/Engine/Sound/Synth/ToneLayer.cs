/*
 * Holds the settings of a layer and reads them from a line of text. Read takes the wave from the
 * first word and hands each setting after it to Set, which overwrites a default or appends a
 * filter; filters later run in the order written. Rendering then asks Length how long the note
 * lasts and Loudness for its level at each block's end.
 */
namespace Engine;

/// <summary>What a layer's tone is made of.</summary>
public enum Wave { Sine, Triangle, Saw, Pulse, Noise, Pluck, Struck }

/// <summary>
/// One part of a sound: a wave with its course of loudness, pitch and colour. Sounds and instruments are a few of them
/// together.
/// </summary>
public sealed partial class ToneLayer
{
    private readonly List<Filter> _filters = [];
    private Wave _wave;
    private float _level = 1, _delay, _pan, _ratio = 1;
    private float _attack = 0.002f, _hold, _decay = 0.2f, _sustain, _release = 0.06f;
    /// <summary>
    /// Null means that the played note gives the frequency. Otherwise the note only moves filters
    /// that follow it.
    /// </summary>
    private Sweep? _pitch;
    private Sweep _bend = 0;
    /// <summary>
    /// Depth in semitones, rate in turns per second, and the seconds before it begins to fade in.
    /// </summary>
    private float _vibrato, _vibratoRate, _vibratoDelay;
    private float _tremolo, _tremoloRate;
    private float _fmRatio;
    private Sweep _fmIndex = 0;
    private int _voices = 1;
    private float _spread;
    private float _drive, _width = 0.5f, _bright = 0.5f;
    private float[] _modes = [1];

    /// <summary>Reads a line such as "saw attack .1 sustain .8 low 4x>2x unison 3 12".</summary>
    internal static ToneLayer Read(SoundLine line)
    {
        var layer = new ToneLayer();
        // Enum.TryParse would also take a number such as "3" for a wave, so a leading digit is
        // refused.
        if (!Enum.TryParse(line.Words[0], ignoreCase: true, out layer._wave) || char.IsDigit(line.Words[0][0]))
            throw line.Error(
                $"There is no wave '{line.Words[0]}'. There are {string.Join(", ", Enum.GetNames<Wave>()).ToLowerInvariant()}.");
        foreach (var setting in line.Settings(1)) layer.Set(setting);
        return layer;
    }

    private void Set(Setting s)
    {
        switch (s.Name)
        {
            case "level": _level = s.Number; break;
            case "at": _delay = s.Number; break;
            case "pan": _pan = s.Number; break;
            case "ratio": _ratio = s.Number; break;
            // Loudness divides by attack, decay and release, so these three are kept above 0.
            case "attack": _attack = Math.Max(s.Number, 0.0005f); break;
            case "hold": _hold = s.Number; break;
            case "decay": _decay = Math.Max(s.Number, 0.001f); break;
            case "sustain": _sustain = s.Number; break;
            case "release": _release = Math.Max(s.Number, 0.001f); break;
            case "pitch": _pitch = s.Sweep; break;
            case "bend": _bend = s.Sweep; break;
            case "vibrato": (_vibrato, _vibratoRate, _vibratoDelay) = (s.At(0), s.At(1, 5.3f), s.At(2, 0.2f)); break;
            case "tremolo": (_tremolo, _tremoloRate) = (s.At(0), s.At(1)); break;
            case "fm": (_fmRatio, _fmIndex) = (s.At(0), s.SweepAt(1)); break;
            case "unison": (_voices, _spread) = ((int)Math.Clamp(s.At(0), 1, 8), s.At(1)); break;
            case "drive": _drive = s.Number; break;
            case "width": _width = s.Number; break;
            case "bright": _bright = s.Number; break;
            case "modes": _modes = [.. Enumerable.Range(0, s.Values.Length).Select(i => s.At(i))]; break;
            case "low" or "high" or "band": _filters.Add(Filter.Read(s)); break;
            default: throw s.Unknown();
        }
    }

    private bool RingsItself => _wave is Wave.Pluck or Wave.Struck;

    /// <summary>Seconds from the layer's start to its silence, when the note is let go after <paramref name="gate"/>.</summary>
    private float Length(float gate, float decay)
    {
        var natural = _attack + _hold + decay;
        // With sustain the gate decides: 1 second and a release of 0.06 make 1.06. Without it the
        // note may end sooner: attack 0.002 and decay 0.2 make 0.202.
        return _sustain > 0 ? Math.Min(gate, float.IsInfinity(gate) ? natural : gate) + _release : Math.Min(natural, gate + _release);
    }

    private float Loudness(float time, float gate, float decay)
    {
        // e to the power of -6.9 is about 0.001, or 60 decibels down.
        const float toSilence = 6.9f;
        var held = Math.Min(time, gate);
        var rest = held - _attack - _hold;
        // The attack is a parabola that is at 0.75 halfway and levels out at 1. Strings and struck
        // bodies stay at 1 since their waves die away by themselves. Time stands still at the
        // gate, so the release falls from whatever level was reached.
        var value = held < _attack ? held / _attack * (2 - held / _attack)
            : rest <= 0 || RingsItself ? 1
            : _sustain + (1 - _sustain) * MathF.Exp(-toSilence * rest / decay);
        return time <= gate ? value : value * MathF.Exp(-toSilence * (time - gate) / _release);
    }

    /// <summary>A filter whose edge is a frequency, or a multiple of the note's own as in "4x".</summary>
    private sealed record Filter(char Kind, Sweep Edge, bool FollowsNote, float Resonance)
    {
        public static Filter Read(Setting s)
        {
            // The mark counts for both ends: "4x>2x" becomes "4>2", and for a note of 220 Hz the
            // edge moves from 880 to 440. It must be gone before s.Sweep parses the same array.
            var follows = s.Values.Length > 0 && s.Values[0].Contains('x');
            if (follows) s.Values[0] = s.Values[0].Replace("x", "");
            return new Filter(s.Name[0], s.Sweep, follows, Math.Clamp(s.At(1, 0.3f), 0, 0.98f));
        }
    }
}
