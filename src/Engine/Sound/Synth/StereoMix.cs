namespace Engine;

/// <summary>A stereo recording that notes are added to, from several threads when need be. It grows with them.</summary>
internal sealed class StereoMix(float seconds)
{
    private readonly Lock _gate = new();

    /// <summary>Interleaved samples, left first.</summary>
    public float[] Samples { get; private set; } = new float[(int)(seconds * SoundData.Rate) * 2];

    public int Frames => Samples.Length / 2;

    public void Add(ReadOnlySpan<float> sound, float start, float level, float pan)
    {
        // Equal power: a sound is as loud at the side as in the middle.
        var angle = (pan + 1) * MathF.PI / 4;
        float left = level * MathF.Cos(angle) * 1.414f, right = level * MathF.Sin(angle) * 1.414f;
        var at = (int)MathF.Round(start * SoundData.Rate);
        lock (_gate)
        {
            if (at + sound.Length > Frames)
            {
                var longer = Samples;
                Array.Resize(ref longer, (at + sound.Length) * 2);
                Samples = longer;
            }
            var to = Samples.AsSpan(at * 2);
            for (var i = 0; i < sound.Length; i++)
            {
                to[i * 2] += sound[i] * left;
                to[i * 2 + 1] += sound[i] * right;
            }
        }
    }

    /// <summary>Cuts off the beginning: what was behind it starts at 0 now.</summary>
    public void Advance(int frames)
    {
        Samples.AsSpan(frames * 2).CopyTo(Samples);
        Samples.AsSpan(Samples.Length - frames * 2).Clear();
    }
}

/// <summary>The way of a part into the recording: its loudness and side, and how much of it the room answers.</summary>
internal sealed record MixChannel(StereoMix Dry, StereoMix Room, float Level = 1, float Pan = 0, float Answer = 0)
{
    public void Add(ReadOnlySpan<float> sound, float start, float level, float pan)
    {
        pan = Math.Clamp(pan + Pan, -1, 1);
        Dry.Add(sound, start, level * Level, pan);
        if (Answer > 0) Room.Add(sound, start, level * Level * Answer, pan);
    }
}
