namespace Engine;

/// <summary>
/// How loud a recording is to the ear, in decibels below full scale: highs count more than lows, and silence between
/// loud places doesn't count (ITU-R BS.1770).
/// </summary>
public static class Loudness
{
    private const float Silence = -70;

    /// <summary>Loudness over the whole recording of interleaved stereo samples.</summary>
    public static float Integrated(ReadOnlySpan<float> stereo) => new Meter().Hear(stereo).Integrated();

    /// <summary>The loudest moment, over the fifth of a second that the ear takes in as one.</summary>
    public static float Loudest(ReadOnlySpan<float> stereo) =>
        (float)Math.Max(Decibels(new Meter(0.02f).Hear(stereo).Blocks(0.2f).Max()), Silence);

    public static float Peak(ReadOnlySpan<float> samples)
    {
        var peak = 0f;
        foreach (var x in samples) peak = Math.Max(peak, Math.Abs(x));
        return peak;
    }

    public static float Gain(float decibels) => MathF.Pow(10, decibels / 20);

    public static double Decibels(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    /// <summary>Takes a recording in stretch by stretch, and keeps its power for each step of so many seconds.</summary>
    public sealed class Meter(float step = 0.1f)
    {
        private static readonly Weighting Shelf = new(1.53084, -2.65098, 1.16908, -1.66366, 0.71260);
        private static readonly Weighting Lows = new(1, -2, 1, -1.98917, 0.98920);

        private readonly Weighting[] _shelves = [Shelf, Shelf], _lows = [Lows, Lows];
        private readonly int _hop = (int)(step * SoundData.Rate);
        private readonly List<double> _sums = [];
        private int _frames;

        public Meter Hear(ReadOnlySpan<float> stereo)
        {
            for (var i = 0; i < stereo.Length; i += 2)
            {
                if (_frames++ % _hop == 0) _sums.Add(0);
                double left = _lows[0].Run(_shelves[0].Run(stereo[i])), right = _lows[1].Run(_shelves[1].Run(stereo[i + 1]));
                _sums[^1] += left * left + right * right;
            }
            return this;
        }

        public float Integrated()
        {
            var heard = Blocks(0.4f).Where(p => Decibels(p) > Silence).ToList();
            if (heard.Count == 0) return Silence;
            var gate = Decibels(heard.Average()) - 10;
            return (float)Decibels(heard.Where(p => Decibels(p) > gate).Average());
        }

        /// <summary>The mean power over so many seconds, from each step on.</summary>
        public IEnumerable<double> Blocks(float seconds)
        {
            var size = (int)(seconds * SoundData.Rate);
            var parts = size / _hop;
            for (var i = 0; i == 0 || i + parts <= _frames / _hop; i++) yield return _sums.Skip(i).Take(parts).Sum() / size;
        }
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
