namespace Engine;

/// <summary>A soft room: eight echoes that feed each other and lose their highs on the way.</summary>
internal static class Reverb
{
    private const int Lines = 8;
    private static readonly int[] Lengths = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];

    /// <summary>
    /// Adds the room's answer to a recording. For a loop the room is first filled with the end of it, as it will be when
    /// the end has just been heard.
    /// </summary>
    public static void Add(float[] room, float[] to, float size, float seconds, bool isLoop)
    {
        var lines = new float[Lines][];
        var keep = new float[Lines];
        for (var i = 0; i < Lines; i++)
        {
            lines[i] = new float[(int)(Lengths[i] * size)];
            keep[i] = MathF.Pow(0.001f, lines[i].Length / (seconds * SoundData.Rate));
        }
        Span<int> at = stackalloc int[Lines];
        Span<float> heard = stackalloc float[Lines];
        Span<float> dull = stackalloc float[Lines];
        var frames = room.Length / 2;
        var warmUp = isLoop ? Math.Min((int)(seconds * SoundData.Rate), frames) : 0;
        float floorLeft = 0, floorRight = 0;
        for (var frame = -warmUp; frame < frames; frame++)
        {
            var source = (frame < 0 ? frame + frames : frame) * 2;
            var sum = 0f;
            for (var i = 0; i < Lines; i++)
            {
                var value = lines[i][at[i]] * keep[i];
                dull[i] += 0.55f * (value - dull[i]);
                sum += heard[i] = dull[i];
            }
            sum *= 2f / Lines;
            // The lowest tones would only blur the bass.
            floorLeft += 0.025f * (room[source] - floorLeft);
            floorRight += 0.025f * (room[source + 1] - floorRight);
            float left = 0, right = 0;
            for (var i = 0; i < Lines; i++)
            {
                var side = (i & 1) == 0;
                lines[i][at[i]] = heard[i] - sum + (side ? room[source] - floorLeft : room[source + 1] - floorRight);
                if (++at[i] == lines[i].Length) at[i] = 0;
                var sign = (i & 2) == 0 ? 1 : -1;
                if (side) left += heard[i] * sign;
                else right += heard[i] * sign;
            }
            if (frame < 0) continue;
            to[source] += left * 0.5f;
            to[source + 1] += right * 0.5f;
        }
    }
}
