using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A stereo recording whose end is joined to its beginning. It lies in a stream from an offset on: in memory, a track would
/// weigh a fifth of the game.
/// </summary>
internal sealed class LoopTape
{
    private const int FrameSize = 2 * sizeof(float);

    private readonly Stream _stream;
    private readonly long _offset;
    private readonly float[] _before = new float[8192];

    public LoopTape(Stream stream, long offset, int frames)
    {
        (_stream, _offset, Frames) = (stream, offset, frames);
        stream.SetLength(offset + (long)frames * FrameSize);
    }

    public int Frames { get; }

    public void Read(int frame, Span<float> into)
    {
        for (var at = 0; at < into.Length;)
        {
            var part = into.Slice(at, Math.Min(into.Length - at, Seek(frame + at / 2)));
            _stream.ReadExactly(MemoryMarshal.AsBytes(part));
            at += part.Length;
        }
    }

    /// <summary>Plays a sound over what is there.</summary>
    public void Add(int frame, ReadOnlySpan<float> sound)
    {
        for (var at = 0; at < sound.Length;)
        {
            var part = _before.AsSpan(0, Math.Min(Math.Min(sound.Length - at, _before.Length), Seek(frame + at / 2)));
            _stream.ReadExactly(MemoryMarshal.AsBytes(part));
            for (var i = 0; i < part.Length; i++) part[i] += sound[at + i];
            Seek(frame + at / 2);
            _stream.Write(MemoryMarshal.AsBytes(part));
            at += part.Length;
        }
    }

    /// <summary>Gives the number of samples from there to the joint.</summary>
    private int Seek(int frame)
    {
        frame = (frame % Frames + Frames) % Frames;
        _stream.Position = _offset + (long)frame * FrameSize;
        return (Frames - frame) * 2;
    }
}
