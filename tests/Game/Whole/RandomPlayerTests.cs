namespace Dunmere.Tests;

/// <summary>A short run of each kind belongs to every test run. RANDOM_HOURS=8 RANDOM_SEED=5 ./test RandomPlayer plays on.</summary>
public sealed class RandomPlayerTests : GameTest
{
    private const int NewPlayer = -1;

    /// <summary>Quests open later by themselves; he has them from the start.</summary>
    private static readonly Dictionary<string, Preference> NewSave = new() { [nameof(Logic.FoundQuests)] = Preference.Of(1) };

    [Theory]
    [InlineData(NewPlayer)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_random_player_breaks_nothing(int preset)
    {
        var save = preset == NewPlayer ? NewSave : DebugSavePayload.TryRead(DebugSavePresets.Load().Slots[preset].payload, out _);
        var player = new RandomPlayer(10 * (int)Wish("RANDOM_SEED", 1) + preset, Lines);
        player.Play(save!, TimeSpan.FromHours(Wish("RANDOM_HOURS", 0.25)));
        Assert.Contains("Play", player.Pressed);
    }

    private static double Wish(string variable, double usual) =>
        double.TryParse(Environment.GetEnvironmentVariable(variable), out var wished) ? wished : usual;
}
