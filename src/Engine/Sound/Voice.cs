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

    private SoundData? _data;
    private int _variant;
    private double _frame;
    private float _waited;
    private float _volume, _left, _right;
    private bool _started;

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

    /// <summary>The frames that it keeps to, going back from their end to their start; none is the whole clip.</summary>
    public (double From, double To)? Passage;

    public float Age { get; private set; }
    public bool IsEnding => FadeSpeed < 0;

    public void Begin(SoundClip clip)
    {
        Clip = clip;
        Generation++;
        (_data, Passage) = (null, null);
        _frame = _waited = _left = _right = Age = 0;
        _volume = float.NaN;
        _started = false;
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
    public void FadeOut(float seconds) => FadeSpeed = -1 / Math.Max(seconds, 0.001f);

    /// <summary>Adds a block to the stereo mix, or only moves on when there is no mix.</summary>
    public void Play(Span<float> mix, int frames, float trackVolume)
    {
        Age += (float)frames / SoundData.Rate;
        if (!TryStart(frames)) return;

        var reach = VolumeSpeed * frames / SoundData.Rate;
        _volume = float.IsNaN(_volume) ? Volume : _volume + Math.Clamp(Volume - _volume, -reach, reach);
        Fade = Math.Clamp(Fade + FadeSpeed * frames / SoundData.Rate, 0, 1);
        var ends = IsEnding && Fade <= 0;
        if (!IsEnding && Fade >= 1) FadeSpeed = 0;
        var next = _frame + frames * (double)Pitch;
        // The block before a jump goes down to silence, so that it doesn't click.
        var jumps = Passage is var (from, to) && (_frame < from || next >= to);
        if (mix.Length > 0) Add(mix, frames, jumps ? 0 : Level * _volume * trackVolume * Fade);
        _frame = jumps ? Passage!.Value.From : next;
        var length = _data!.Frames(_variant);
        if (Loop && length > 0) _frame %= length;
        else ends |= _frame >= length;
        if (ends) End();
    }

    private bool TryStart(int frames)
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
        return false;
    }

    private void Add(Span<float> mix, int frames, float volume)
    {
        // An equal pull to both sides keeps the middle at full strength; a sound at the edge stays audible on the other ear.
        var left = volume * Math.Min(1, 1 - Pan);
        var right = volume * Math.Min(1, 1 + Pan);
        if (!_started && FadeSpeed <= 0)
        {
            _left = left;
            _right = right;
        }
        _started = true;

        var first = (int)_frame;
        var needed = (int)(_frame + (frames - 1) * (double)Pitch) - first + 2;
        _data!.Read(_variant, first, Source.AsSpan(0, needed * 2), Loop);
        var source = MemoryMarshal.Cast<short, Stereo>(Source);
        var at = (float)(_frame - first);
        float stepLeft = (left - _left) / frames, stepRight = (right - _right) / frames;
        for (var i = 0; i < frames; i++, at += Pitch)
        {
            var n = (int)at;
            var part = at - n;
            _left += stepLeft;
            _right += stepRight;
            mix[i * 2] += (source[n].Left + (source[n + 1].Left - source[n].Left) * part) * _left / short.MaxValue;
            mix[i * 2 + 1] += (source[n].Right + (source[n + 1].Right - source[n].Right) * part) * _right / short.MaxValue;
        }
        (_left, _right) = (left, right);
    }

    private readonly record struct Stereo(short Left, short Right);
}
