using System.IO.MemoryMappedFiles;

namespace Engine;

/// <summary>
/// Finished audio data: one or more variants in 16 bits and stereo. The samples of a file stay on the disk and are mapped
/// in as they are played, so that a track of music costs next to no memory.
/// </summary>
public sealed class SoundData
{
    public const int Rate = 44100;
    private const int Mark = 0x31444E53;

    private readonly short[]? _samples;
    private readonly MemoryMappedViewAccessor? _file;
    private readonly int[] _starts;

    private SoundData(int[] frames, short[]? samples, MemoryMappedViewAccessor? file)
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
            foreach (var x in variant) samples[at++] = (short)MathF.Round(Math.Clamp(x, -1, 1) * short.MaxValue);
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
                frame = 0;
                continue;
            }
            var part = into[..Math.Min(into.Length, left * 2)];
            var from = (_starts[variant] + frame) * 2;
            if (_samples is not null) _samples.AsSpan(from, part.Length).CopyTo(part);
            else _file!.SafeMemoryMappedViewHandle.ReadSpan((ulong)(HeaderSize + from * sizeof(short)), part);
            into = into[part.Length..];
            frame += part.Length / 2;
        }
    }

    private int HeaderSize => (2 + Variants) * sizeof(int);

    public void Write(Stream to)
    {
        using var writer = new BinaryWriter(to);
        writer.Write(Mark);
        writer.Write(Variants);
        for (var i = 0; i < Variants; i++) writer.Write(Frames(i));
        writer.Write(System.Runtime.InteropServices.MemoryMarshal.AsBytes(_samples.AsSpan()));
    }

    /// <summary>Opens a written file; none when there is none or it is not whole.</summary>
    public static SoundData? Open(string path)
    {
        var info = new FileInfo(path);
        if (!info.Exists || info.Length < 12) return null;
        using var file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        var view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        var variants = view.ReadInt32(4);
        if (view.ReadInt32(0) == Mark && variants is > 0 and < 100 && info.Length > (2 + variants) * sizeof(int))
        {
            var frames = new int[variants];
            for (var i = 0; i < variants; i++) frames[i] = view.ReadInt32((2 + i) * sizeof(int));
            var data = new SoundData(frames, null, view);
            if (info.Length == data.HeaderSize + data._starts[^1] * 2L * sizeof(short)) return data;
        }
        view.Dispose();
        return null;
    }
}
