namespace Engine;

/// <summary>
/// How loud a recording is to the ear, in decibels below full scale: highs count more than lows, and silence between
/// loud places doesn't count (ITU-R BS.1770).
/// </summary>
public static class Loudness
{
    private const float Silence = -70;

    /// <summary>Loudness over the whole recording of interleaved stereo samples.</summary>
    public static float Integrated(ReadOnlySpan<float> stereo)
    {
        var blocks = Blocks(stereo, 0.4f, 0.1f);
        var heard = blocks.Where(p => Decibels(p) > Silence).ToList();
        if (heard.Count == 0) return Silence;
        var gate = Decibels(heard.Average()) - 10;
        return (float)Decibels(heard.Where(p => Decibels(p) > gate).Average());
    }

    /// <summary>The loudest moment, over the fifth of a second that the ear takes in as one.</summary>
    public static float Loudest(ReadOnlySpan<float> stereo) =>
        (float)Math.Max(Decibels(Blocks(stereo, 0.2f, 0.02f).Max()), Silence);

    public static float Peak(ReadOnlySpan<float> samples)
    {
        var peak = 0f;
        foreach (var x in samples) peak = Math.Max(peak, Math.Abs(x));
        return peak;
    }

    public static float Gain(float decibels) => MathF.Pow(10, decibels / 20);

    private static double Decibels(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    private static List<double> Blocks(ReadOnlySpan<float> stereo, float length, float step)
    {
        int size = (int)(length * SoundData.Rate), hop = (int)(step * SoundData.Rate);
        var frames = stereo.Length / 2;
        var sums = new double[Math.Max(frames, size) / hop + 1];
        for (var channel = 0; channel < 2; channel++)
        {
            Weighting shelf = new(1.53084, -2.65098, 1.16908, -1.66366, 0.71260), lows = new(1, -2, 1, -1.98917, 0.98920);
            for (var i = 0; i < frames; i++)
            {
                var x = lows.Run(shelf.Run(stereo[i * 2 + channel]));
                sums[i / hop] += x * x;
            }
        }
        var parts = size / hop;
        var blocks = new List<double>();
        for (var i = 0; i == 0 || i + parts <= frames / hop; i++)
        {
            var sum = 0.0;
            for (var n = i; n < i + parts && n < sums.Length; n++) sum += sums[n];
            blocks.Add(sum / size);
        }
        return blocks;
    }

    private struct Weighting(double b0, double b1, double b2, double a1, double a2)
    {
        private double _first, _second;

        public double Run(double x)
        {
            var y = b0 * x + _first;
            _first = b1 * x - a1 * y + _second;
            _second = b2 * x - a2 * y;
            return y;
        }
    }
}
