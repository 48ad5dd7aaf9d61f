namespace Engine;

/// <summary>A source of uniform numbers. The order of draws is part of many rules, so tests script it.</summary>
public interface IChanceSource
{
    /// <summary>A whole number from <paramref name="low"/> up to, but not including, <paramref name="high"/>.</summary>
    int Next(int low, int high);

    /// <summary>A number from 0 up to, but not including, 1.</summary>
    float NextFloat();
}

/// <summary>The generator that the game runs on.</summary>
public sealed class SeededChance(int? seed = null) : IChanceSource
{
    private readonly Random _random = seed is { } s ? new Random(s) : new Random();

    public int Next(int low, int high) => _random.Next(low, high);
    public float NextFloat() => _random.NextSingle();
}

/// <summary>
/// Answers draws from a list, in order, and remembers how many were taken. Whole-number draws take the entry as it is;
/// a draw beyond the list or outside its bounds is an error, since the order of draws is what such a test checks.
/// </summary>
public sealed class ScriptedChance(params double[] answers) : IChanceSource
{
    private readonly Queue<double> _answers = new(answers);

    public int Taken { get; private set; }
    public int Left => _answers.Count;

    public int Next(int low, int high)
    {
        var value = (int)Take($"Next({low}, {high})");
        return value >= low && value < high
            ? value
            : throw new InvalidOperationException($"Draw {Taken}: {value} is not in [{low}, {high}).");
    }

    public float NextFloat() => (float)Take("NextFloat()");

    private double Take(string call)
    {
        Taken++;
        return _answers.TryDequeue(out var value)
            ? value
            : throw new InvalidOperationException($"Draw {Taken}, {call}, is beyond the script.");
    }
}

/// <summary>What every source can do.</summary>
public static class ChanceSources
{
    /// <summary>Fisher and Yates, from the end: one draw for each place but the first.</summary>
    public static void Shuffle<T>(this IChanceSource source, List<T> list)
    {
        for (var last = list.Count - 1; last > 0; last--)
        {
            var other = source.Next(0, last + 1);
            (list[last], list[other]) = (list[other], list[last]);
        }
    }
}

/// <summary>The one chance source of the game.</summary>
public static class Chance
{
    public static IChanceSource Source { get; set; } = new SeededChance();

    /// <summary>A whole number in [low, high); <paramref name="low"/> when the range is empty.</summary>
    public static int Range(int low, int high) => high <= low ? low : Source.Next(low, high);

    /// <summary>A number in [low, high), from one draw.</summary>
    public static float Range(float low, float high) => low + (high - low) * Source.NextFloat();

    /// <summary>A number in [0, 1).</summary>
    public static float Value => Source.NextFloat();
}
