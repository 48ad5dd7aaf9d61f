/*
 * Measures how much of a recording's energy lies between two frequencies. The constructor cuts the
 * sound into overlapping windows, runs Transform on each and sums the powers in _power, which
 * Share then only reads. Nothing is scaled back to absolute levels, because only ratios leave the
 * class.
 */
namespace Dunmere.Sound;

/// <summary>How the energy of a recording is spread over the frequencies.</summary>
public sealed class Spectrum
{
    /// <summary>
    /// Must be a power of two, since Transform doubles its blocks from 2 up to this.
    /// </summary>
    private const int Size = 8192;

    private readonly double[] _power = new double[Size / 2];

    /// <param name="stereo">Interleaved samples. The two channels are added up by their power.</param>
    public Spectrum(ReadOnlySpan<float> stereo)
    {
        var (real, imaginary) = (new double[Size], new double[Size]);
        // Windows overlap by half, and their two weights add up to 1 at each sample. Starting half
        // a window early matters for the attack: otherwise the very first sample would weigh 0.
        for (var from = -Size / 2; from < stereo.Length / 2; from += Size / 2)
        {
            for (var i = 0; i < Size; i++)
            {
                var at = (from + i) * 2;
                var window = at < 0 || at >= stereo.Length ? 0 : 0.5 - 0.5 * Math.Cos(Math.Tau * i / Size);
                (real[i], imaginary[i]) = window == 0 ? (0, 0) : (stereo[at] * window, stereo[at + 1] * window);
            }
            Transform(real, imaginary);
            // With one channel as the imaginary part, a frequency and its mirror together hold the power of both.
            for (var i = 1; i < Size / 2; i++) _power[i] += Power(i) + Power(Size - i);
            // Frequency 0 is its own mirror, so it is added once.
            _power[0] += Power(0);
        }

        double Power(int i) => real[i] * real[i] + imaginary[i] * imaginary[i];
    }

    /// <summary>The share of all energy that lies between two frequencies.</summary>
    public double Share(double from, double to)
    {
        // The tiny start value makes silence give 0 instead of 0 / 0.
        double inside = 0, all = 1e-12;
        for (var i = 0; i < _power.Length; i++)
        {
            var frequency = (double)i * SoundData.Rate / Size;
            if (frequency >= from && frequency < to) inside += _power[i];
            all += _power[i];
        }
        return inside / all;
    }

    private static void Transform(double[] real, double[] imaginary)
    {
        // Reorders the values by reversing the 13 bits of their index, as the passes below need: i
        // = 1, 2, 3 gives 4096, 2048, 6144.
        for (int i = 1, mirrored = 0; i < Size; i++)
        {
            var bit = Size >> 1;
            for (; (mirrored & bit) != 0; bit >>= 1) mirrored ^= bit;
            mirrored |= bit;
            // Swapping again from the other end would undo the swap.
            if (i >= mirrored) continue;
            (real[i], real[mirrored]) = (real[mirrored], real[i]);
            (imaginary[i], imaginary[mirrored]) = (imaginary[mirrored], imaginary[i]);
        }
        for (var length = 2; length <= Size; length <<= 1)
            for (var i = 0; i < length / 2; i++)
            {
                var (sine, cosine) = Math.SinCos(-Math.Tau * i / length);
                for (var even = i; even < Size; even += length)
                {
                    var odd = even + length / 2;
                    // Computed before either slot changes. The odd slot is then written first,
                    // because it needs the old even value.
                    var (re, im) = (real[odd] * cosine - imaginary[odd] * sine, real[odd] * sine + imaginary[odd] * cosine);
                    (real[odd], imaginary[odd]) = (real[even] - re, imaginary[even] - im);
                    (real[even], imaginary[even]) = (real[even] + re, imaginary[even] + im);
                }
            }
    }
}
