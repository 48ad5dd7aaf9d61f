namespace Engine;

/// <summary>
/// A stereo recording that notes are added to, from several threads when need be. In a loop, what sounds beyond the end
/// goes on at the beginning, so that the seam can't be heard.
/// </summary>
internal sealed class StereoMix(float seconds, bool isLoop = false)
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
            if (!isLoop && at + sound.Length > Frames)
            {
                var longer = Samples;
                Array.Resize(ref longer, (at + sound.Length) * 2);
                Samples = longer;
            }
            at = (at % Frames + Frames) % Frames;
            while (sound.Length > 0)
            {
                var to = Samples.AsSpan(at * 2);
                var part = sound[..Math.Min(sound.Length, to.Length / 2)];
                for (var i = 0; i < part.Length; i++)
                {
                    to[i * 2] += part[i] * left;
                    to[i * 2 + 1] += part[i] * right;
                }
                sound = sound[part.Length..];
                at = 0;
            }
        }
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
