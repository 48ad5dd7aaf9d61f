namespace Dunmere.Sound;

/// <summary>A sound as the game plays it, and what can be said of it without ears.</summary>
public sealed class Recording(string name, float[] stereo)
{
    private const float SmallestSpeakerFrom = 300;

    public string Name => name;
    public Spectrum Spectrum { get; } = new(stereo);

    /// <summary>The largest step where music begins, in any section. A <see cref="Performance"/> measures it.</summary>
    public double Start { get; init; }

    /// <summary>The largest step where music repeats.</summary>
    public double Seam { get; init; }

    public double Seconds => stereo.Length / 2.0 / SoundData.Rate;

    /// <summary>Over the whole, in decibels below full scale.</summary>
    public double Loudness { get; } = Engine.Loudness.Integrated(stereo);

    /// <summary>Of the loudest fifth of a second.</summary>
    public double Loudest { get; } = Engine.Loudness.Loudest(stereo);

    public double Peak => 20 * Math.Log10(Engine.Loudness.Peak(stereo) + 1e-9);

    /// <summary>How much louder it is in the right ear, in decibels.</summary>
    public double Side => 10 * Math.Log10((Power(1) + 1e-12) / (Power(0) + 1e-12));

    /// <summary>The way from the quiet places to the loud ones, without the very quietest and loudest (EBU Tech 3342).</summary>
    public double Range
    {
        get
        {
            var heard = new Loudness.Meter().Hear(stereo).Blocks(3).Select(Engine.Loudness.Decibels).Where(level => level > -70).ToList();
            if (heard.Count == 0) return 0;
            var gate = 10 * Math.Log10(heard.Average(level => Math.Pow(10, level / 10))) - 20;
            var sorted = heard.Where(level => level > gate).Order().ToList();
            return sorted[(int)(0.95 * (sorted.Count - 1))] - sorted[(int)(0.1 * (sorted.Count - 1))];
        }
    }

    /// <summary>Milliseconds from its loudest moment until it is 20 decibels softer for good.</summary>
    public double Fades
    {
        get
        {
            const int step = SoundData.Rate / 200 * 2;
            var levels = stereo.Chunk(step).Select(part => part.Sum(x => (double)x * x)).ToList();
            var loudest = levels.IndexOf(levels.Max());
            return (levels.FindLastIndex(level => level > levels[loudest] / 100) + 1 - loudest) * 5;
        }
    }

    /// <summary>How many decibels it loses where nothing below 300 hertz is played, as on a laptop.</summary>
    public double LossOnSmallSpeakers
    {
        get
        {
            var small = (float[])stereo.Clone();
            for (var pass = 0; pass < 2; pass++) CutLows(small);
            return Loudness - Engine.Loudness.Integrated(small);
        }
    }

    private double Power(int ear)
    {
        var sum = 0.0;
        for (var i = ear; i < stereo.Length; i += 2) sum += (double)stereo[i] * stereo[i];
        return sum;
    }

    private static void CutLows(float[] samples)
    {
        var g = Math.Tan(Math.PI * SmallestSpeakerFrom / SoundData.Rate);
        var scale = 1 / (1 + g * (g + Math.Sqrt(2)));
        for (var ear = 0; ear < 2; ear++)
        {
            double first = 0, second = 0;
            for (var i = ear; i < samples.Length; i += 2)
            {
                var high = (samples[i] - (g + Math.Sqrt(2)) * first - second) * scale;
                var band = g * high + first;
                first = g * high + band;
                var low = g * band + second;
                second = g * band + low;
                samples[i] = (float)high;
            }
        }
    }
}
