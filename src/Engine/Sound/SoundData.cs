using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>
/// Finished audio data: one or more variants in 16 bits and stereo. The samples of a file stay on the disk and are read
/// as they are played, so that a track of music costs next to no memory.
/// </summary>
public sealed class SoundData
{
    public const int Rate = 44100;
    internal const int FrameSize = 2 * sizeof(short);
    private const int Mark = 0x31444E53, MostVariants = 99;

    private readonly short[]? _samples;
    private readonly SafeFileHandle? _file;
    private readonly int[] _starts;

    private SoundData(int[] frames, short[]? samples, SafeFileHandle? file)
    {
        _starts = [0, .. frames];
        for (var i = 1; i < _starts.Length; i++) _starts[i] += _starts[i - 1];
        _samples = samples;
        _file = file;
    }

    public int Variants => _starts.Length - 1;

    /// <summary>Seconds of the first variant.</summary>
    public float Length => (float)Frames(0) / Rate;

    public int Frames(int variant) => _starts[variant + 1] - _starts[variant];

    public static SoundData From(params float[][] variants)
    {
        var samples = new short[variants.Sum(v => v.Length)];
        var at = 0;
        foreach (var variant in variants)
            foreach (var x in variant) samples[at++] = Sample(x);
        return new SoundData([.. variants.Select(v => v.Length / 2)], samples, null);
    }

    /// <summary>Reads stereo frames from a place in a variant on; what lies behind its end starts over, or is silence.</summary>
    public void Read(int variant, int frame, Span<short> into, bool loop)
    {
        while (into.Length > 0)
        {
            var left = Frames(variant) - frame;
            if (left <= 0 && !loop)
            {
                into.Clear();
                return;
            }
            if (left <= 0)
            {
                frame -= Frames(variant);
                continue;
            }
            var part = into[..Math.Min(into.Length, left * 2)];
            var from = (_starts[variant] + frame) * 2;
            if (_samples is not null) _samples.AsSpan(from, part.Length).CopyTo(part);
            else ReadFile(from, part);
            into = into[part.Length..];
            frame += part.Length / 2;
        }
    }

    private int HeaderSize => (2 + Variants) * sizeof(int);

    private static short Sample(float x) => (short)MathF.Round(Math.Clamp(x, -1, 1) * short.MaxValue);

    /// <summary>A file that can't be read any more is silence: the device's thread has nobody to tell.</summary>
    private void ReadFile(int from, Span<short> into)
    {
        into.Clear();
        try
        {
            RandomAccess.Read(_file!, MemoryMarshal.AsBytes(into), HeaderSize + (long)from * sizeof(short));
        }
        catch (IOException)
        {
            into.Clear();
        }
    }

    /// <summary>Begins a file with the frames of each variant. Their samples follow.</summary>
    internal static void WriteHeader(Stream file, int[] frames) => file.Write(MemoryMarshal.AsBytes<int>([Mark, frames.Length, .. frames]));

    internal static void WriteSamples(Stream file, ReadOnlySpan<float> samples)
    {
        Span<short> part = stackalloc short[4096];
        for (var at = 0; at < samples.Length; at += part.Length)
        {
            var count = Math.Min(part.Length, samples.Length - at);
            for (var i = 0; i < count; i++) part[i] = Sample(samples[at + i]);
            file.Write(MemoryMarshal.AsBytes(part[..count]));
        }
    }

    /// <summary>Opens a written file; none when there is none or it is not whole.</summary>
    public static SoundData? Open(string path)
    {
        if (!File.Exists(path)) return null;
        var file = File.OpenHandle(path, share: FileShare.ReadWrite | FileShare.Delete);
        Span<int> header = stackalloc int[2 + MostVariants];
        RandomAccess.Read(file, MemoryMarshal.AsBytes(header), 0);
        if (header is [Mark, > 0 and <= MostVariants and var variants, ..])
        {
            var data = new SoundData([.. header.Slice(2, variants)], null, file);
            if (RandomAccess.GetLength(file) == data.HeaderSize + (long)data._starts[^1] * FrameSize) return data;
        }
        file.Dispose();
        return null;
    }
}
