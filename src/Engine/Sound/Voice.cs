using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One place of the mixer: a clip that is being played. Used again and again, so that playing makes no garbage.</summary>
internal sealed class Voice
{
    /// <summary>Volumes move in steps of this many frames, evenly in between.</summary>
    public const int Block = 512;

    public const float LowestPitch = 0.25f, HighestPitch = 4;

    /// <summary>A one-shot whose audio data comes later than this is left out: it would sound at the wrong moment.</summary>
    private const float LongestDelay = 0.3f;

    /// <summary>How far a changed volume moves in a second.</summary>
    private const float VolumeSpeed = 2.5f;

    private static readonly short[] Source = new short[(int)(Block * HighestPitch + 2) * 2];

    /// <summary>Behind a jump the new place is there as soon as it can be without a click, and the old one fades out under it.</summary>
    private const int Arrival = SoundData.Rate / 400, Departure = SoundData.Rate / 20;

    private SoundData? _data;
    private int _variant;
    private double _frame, _before;
    private int _departing;
    private float _waited, _volume;
    private Vector2 _ears;
    private bool _started, _jumped;

    public SoundClip? Clip;
    public int Generation;
    public int Id;
    public SoundTrack Track;
    public bool Loop;
    public float Volume, Pitch, Pan;

    /// <summary>Volume that belongs to the clip itself.</summary>
    public float Level;

    /// <summary>Where the fade is and how far it goes each second. Below zero the voice ends at silence.</summary>
    public float Fade, FadeSpeed;

    /// <summary>The passage of its score that it repeats; none is the whole clip.</summary>
    public string? Passage { get; private set; }

    private (double From, double To)? _bounds;

    /// <summary>Where it is in the clip.</summary>
    public double Seconds => _frame / SoundData.Rate;

    public float Age { get; private set; }
    public bool IsEnding => FadeSpeed < 0;

    public void Begin(SoundClip clip)
    {
        Clip = clip;
        Generation++;
        (_data, Passage, _bounds) = (null, null, null);
        _frame = _waited = Age = 0;
        _volume = float.NaN;
        _ears = default;
        _departing = 0;
        _started = _jumped = false;
        Fade = 1;
        FadeSpeed = 0;
    }

    public void End() => Clip = null;

    public void FadeIn(float seconds)
    {
        Fade = 0;
        FadeSpeed = 1 / seconds;
    }

    /// <summary>Even an end at once takes one block, so that it doesn't click.</summary>
    public void FadeOut(float seconds)
    {
        if (Loop) SoundManager.Bookmark(this);
        FadeSpeed = -1 / Math.Max(seconds, 0.001f);
    }

    /// <summary>Goes to a place at once and keeps to the bounds of a passage from there on, in seconds.</summary>
    public void KeepTo(string passage, (double From, double To)? bounds, double seconds)
    {
        Passage = passage;
        _bounds = bounds is var (from, to) ? (Frame(from), Frame(to)) : null;
        Jump(Frame(seconds));

        // Between two frames, all that follows would sound duller.
        static double Frame(double seconds) => Math.Round(seconds * SoundData.Rate);
    }

    /// <summary>Adds a block to the stereo mix, or only moves on when there is no mix.</summary>
    public void Play(Span<float> mix, int frames, float trackVolume)
    {
        Age += (float)frames / SoundData.Rate;
        if (!TryStart(frames, isHeard: mix.Length > 0)) return;

        var reach = VolumeSpeed * frames / SoundData.Rate;
        _volume = float.IsNaN(_volume) ? Volume : _volume + Math.Clamp(Volume - _volume, -reach, reach);
        Fade = Math.Clamp(Fade + FadeSpeed * frames / SoundData.Rate, 0, 1);
        var ends = IsEnding && Fade <= 0;
        if (!IsEnding && Fade >= 1) FadeSpeed = 0;
        // An equal pull to both sides keeps the middle at full strength; a sound at the edge stays audible on the other ear.
        var ears = Level * _volume * trackVolume * Fade * new Vector2(Math.Min(1, 1 - Pan), Math.Min(1, 1 + Pan));
        if (!_started && FadeSpeed <= 0) _ears = ears;
        _started = true;

        var length = _data?.Frames(_variant) ?? SilentFrames;
        for (var done = 0; done < frames;)
        {
            var part = frames - done;
            if (_jumped) part = Math.Min(part, Arrival);
            if (_bounds is var (_, to)) part = Math.Clamp((int)Math.Ceiling((to - _frame) / Pitch), 1, part);
            var next = Vector2.Lerp(_ears, ears, (float)part / (frames - done));
            if (mix.Length > 0) Add(mix.Slice(done * 2, part * 2), part, next);
            (_ears, _jumped) = (next, false);
            done += part;
            _frame += part * (double)Pitch;
            if (_bounds is var (from, end))
            {
                if (_frame >= end) Jump(from + _frame - end);
            }
            else if (Loop && length > 0) _frame %= length;
        }
        if (ends || (!Loop && _frame >= length)) End();
    }

    /// <summary>A tune whose audio data nobody needs goes on as if it were heard.</summary>
    private int SilentFrames => Clip!.Recipe is MusicScore score ? (int)(score.Seconds * SoundData.Rate) : 0;

    private void Jump(double frame)
    {
        if (_started) (_before, _departing) = (_frame, Departure);
        (_frame, _jumped) = (frame, true);
    }

    private bool TryStart(int frames, bool isHeard)
    {
        if (_data is not null) return true;
        _data = Clip!.Data;
        if (_data is not null)
        {
            _variant = Clip.NextVariant();
            return true;
        }
        _waited += (float)frames / SoundData.Rate;
        // Silent data that counts as loaded has no length: a one-shot is over at once, a loop stays until it is stopped.
        var isOver = Clip.State != AudioDataState.Loading || _waited > LongestDelay;
        if (Clip.State == AudioDataState.Failed || IsEnding || (isOver && !Loop)) End();
        return Clip is not null && Loop && !isHeard;
    }

    private void Add(Span<float> mix, int frames, Vector2 ears)
    {
        Add(mix, frames, _frame, _jumped ? default : _ears, ears);
        if (_departing <= 0) return;
        var rest = Math.Max(_departing - frames, 0);
        Add(mix, frames, _before, _ears * _departing / Departure, ears * rest / Departure);
        _before += frames * (double)Pitch;
        _departing = rest;
    }

    /// <summary>Adds what lies at a place of the clip, while the volume in both ears goes evenly from one to the other.</summary>
    private void Add(Span<float> mix, int frames, double place, Vector2 from, Vector2 to)
    {
        var first = (int)place;
        var needed = (int)(place + (frames - 1) * (double)Pitch) - first + 2;
        _data!.Read(_variant, first, Source.AsSpan(0, needed * 2), Loop);
        var source = MemoryMarshal.Cast<short, Stereo>(Source);
        var at = (float)(place - first);
        var step = (to - from) / frames;
        for (var i = 0; i < frames; i++, at += Pitch)
        {
            var n = (int)at;
            var part = at - n;
            from += step;
            mix[i * 2] += (source[n].Left + (source[n + 1].Left - source[n].Left) * part) * from.X / short.MaxValue;
            mix[i * 2 + 1] += (source[n].Right + (source[n + 1].Right - source[n].Right) * part) * from.Y / short.MaxValue;
        }
    }

    private readonly record struct Stereo(short Left, short Right);
}
