namespace Engine;

/// <summary>A soft room: eight echoes that feed each other and lose their highs on the way.</summary>
internal sealed class Reverb
{
    private const int Lines = 8;
    private static readonly int[] Lengths = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];

    private readonly float[][] _lines;
    private readonly float[] _keep, _dull = new float[Lines];
    private readonly int[] _at = new int[Lines];
    private float _floorLeft, _floorRight;

    /// <param name="size">1 is a hall.</param>
    /// <param name="seconds">How long it takes to fall silent.</param>
    public Reverb(float size, float seconds)
    {
        _lines = [.. Lengths.Select(length => new float[(int)(length * size)])];
        _keep = [.. _lines.Select(line => MathF.Pow(0.001f, line.Length / (seconds * SoundData.Rate)))];
    }

    /// <summary>Adds the room's answer to a recording, or to the next stretch of one.</summary>
    public void Add(ReadOnlySpan<float> room, Span<float> to)
    {
        Span<float> heard = stackalloc float[Lines];
        for (var source = 0; source < room.Length; source += 2)
        {
            var sum = 0f;
            for (var i = 0; i < Lines; i++)
            {
                var value = _lines[i][_at[i]] * _keep[i];
                _dull[i] += 0.55f * (value - _dull[i]);
                sum += heard[i] = _dull[i];
            }
            sum *= 2f / Lines;
            // The lowest tones would only blur the bass.
            _floorLeft += 0.025f * (room[source] - _floorLeft);
            _floorRight += 0.025f * (room[source + 1] - _floorRight);
            float left = 0, right = 0;
            for (var i = 0; i < Lines; i++)
            {
                var side = (i & 1) == 0;
                _lines[i][_at[i]] = heard[i] - sum + (side ? room[source] - _floorLeft : room[source + 1] - _floorRight);
                if (++_at[i] == _lines[i].Length) _at[i] = 0;
                var sign = (i & 2) == 0 ? 1 : -1;
                if (side) left += heard[i] * sign;
                else right += heard[i] * sign;
            }
            to[source] += left * 0.5f;
            to[source + 1] += right * 0.5f;
        }
    }
}
