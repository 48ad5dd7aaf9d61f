namespace Engine;

/// <summary>The shapes of one turn of an oscillator, with the phase from 0 to 1. The sine takes any phase above 0.</summary>
internal static class Waves
{
    private const int Size = 2048;
    private static readonly float[] SineTable = [.. Enumerable.Range(0, Size + 1).Select(i => MathF.Sin(i * MathF.Tau / Size))];

    public static float Sine(float phase)
    {
        phase *= Size;
        var i = (int)phase;
        var part = phase - i;
        i &= Size - 1;
        return SineTable[i] + (SineTable[i + 1] - SineTable[i]) * part;
    }

    public static float Triangle(float phase) => 1 - 4 * MathF.Abs(phase - 0.5f);

    /// <summary>A saw whose jump is rounded off by as much as the step demands, which keeps false tones out.</summary>
    public static float Saw(float phase, float step) => 2 * phase - 1 - Corner(phase, step);

    /// <summary>Lies around the middle whatever its width: else each note would push the speaker out.</summary>
    public static float Pulse(float phase, float step, float width)
    {
        var other = phase + 1 - width;
        if (other >= 1) other--;
        return (phase < width ? 1 : -1) + 1 - 2 * width + Corner(phase, step) - Corner(other, step);
    }

    private static float Corner(float phase, float step)
    {
        if (phase < step)
        {
            phase /= step;
            return phase + phase - phase * phase - 1;
        }
        if (phase <= 1 - step) return 0;
        phase = (phase - 1) / step;
        return phase * phase + phase + phase + 1;
    }
}

/// <summary>Small and quick random numbers that are the same on every machine, so that a sound is rendered alike everywhere.</summary>
internal struct Noise(uint seed)
{
    private uint _state = seed * 2654435761u + 0x9E3779B9u | 1;

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (int)_state * (1f / int.MaxValue);
    }
}
