namespace Dunmere;

// Each decision has a generator of its own, so that a new decision leaves all others as they were.
public sealed partial class GameRND
{
    private static int Number => Math.Max(1, Logic.ArenaNumber);

    public static int GetArenaDeterministicSeed(string key) =>
        ((17 * 31 + Number) * 31 + Logic.ArenaCycleTier) * 31 + ArenaRandom.Hash(key);

    public static ArenaRandom CreateArenaRandom(string key) => new(GetArenaDeterministicSeed(key));

    /// <summary>From the minimum up to, but without, the maximum.</summary>
    public static int GetRandom(string name, int min, int max) => max > min ? min + CreateArenaRandom(name + "_pick").Next(max - min) : min;

    internal static int DrawGround(int choices) => GetRandom("ground", 0, choices);
    internal static int DrawRavoEnemy(int place, int choices) => GetRandom($"enemyRavo{place}", 0, choices);
    internal static int DrawRunEnemy(int group, int choices) => GetRandom($"enemyHidden{group}", 0, choices);

    /// <summary>The numbers from 1 to the count.</summary>
    public static int[] ShuffleNumbers(string name, int count)
    {
        var numbers = Enumerable.Range(1, count).ToArray();
        var random = CreateArenaRandom(name + "_shuffle");
        for (var i = count - 1; i > 0; i--)
        {
            var j = random.Next(i + 1);
            (numbers[i], numbers[j]) = (numbers[j], numbers[i]);
        }
        return numbers;
    }
}
