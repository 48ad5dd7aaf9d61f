/*
 * Draws a repeatable sequence from a seed: the constructor fills and stirs a table of 55 values,
 * and each draw replaces one entry by its difference from the entry 21 places ahead, going round
 * in a circle. Results depend on the seed and on the number of draws before, so an added or
 * dropped call shifts what follows.
 */
namespace Dunmere;

/// <summary>
/// Knuth's subtractive generator. Written out here because every device must draw the same quests from the same date, whatever
/// runtime it has.
/// </summary>
public sealed class SubtractiveGenerator : IChanceSource
{
    private const int Big = int.MaxValue, Seed = 161_803_398, Length = 55;

    private readonly int[] _state = new int[Length + 1];
    private int _next, _lagged = 21;

    public SubtractiveGenerator(int seed)
    {
        // Math.Abs throws for int.MinValue, which has no positive counterpart.
        var earlier = _state[Length] = Seed - (seed == int.MinValue ? Big : Math.Abs(seed));
        var later = 1;
        for (var i = 1; i < Length; i++)
        {
            _state[21 * i % Length] = later;
            (earlier, later) = (later, Wrap(earlier - later));
        }
        for (var round = 0; round < 4; round++)
            for (var i = 1; i <= Length; i++)
                _state[i] = Wrap(_state[i] - _state[1 + (i + 30) % Length]);
    }

    public int Next(int low, int high) => low + (int)(Sample() * (high - low));

    /// <summary>
    /// A double just below 1 can round up to 1 as a float, hence the cap.
    /// </summary>
    public float NextFloat() => MathF.Min((float)Sample(), MathF.BitDecrement(1));

    private double Sample()
    {
        _next = _next % Length + 1;
        _lagged = _lagged % Length + 1;
        var difference = _state[_next] - _state[_lagged];
        // Big itself would make Sample return exactly 1, and Next would then return high, which it
        // must not reach.
        _state[_next] = Wrap(difference == Big ? Big - 1 : difference);
        return _state[_next] * (1.0 / Big);
    }

    private static int Wrap(int value) => value < 0 ? value + Big : value;
}
