using Dunmere.Balance;

namespace Dunmere.Tests;

public sealed class CareerTests : EngineTest
{
    [Fact]
    public void Worse_gear_costs_more_tries()
    {
        var (good, worse) = (Tries(1), Tries(0.5));
        Assert.True(worse > good * 1.25, $"{good} tries with the gear that drops, {worse} with gear half as strong");
    }

    [Fact]
    public void A_new_player_wins_the_first_stage_at_once_and_needs_more_tries_from_world_to_world()
    {
        var rows = Careers(1, 8).ToArray();
        Assert.All(rows.Where(r => r.Stage == 1), r => Assert.Equal(1, r.Tries));
        double Mean(params int[] stages) => rows.Where(r => stages.Contains(r.Stage)).Average(r => r.Tries);
        Assert.InRange(Mean(2, 3, 4), 1, Mean(6, 7, 8));
        Assert.InRange(Mean(6, 7, 8), 1, 4);
    }

    private static int Tries(double gearShare) => Careers(gearShare, 6).Sum(r => r.Tries);

    private static IEnumerable<StageRow> Careers(double gearShare, int lastStage) => Enumerable.Range(1, 10)
        .SelectMany(seed => new Career(seed, new EstimatedBattle().Fight) { GearShare = gearShare }.Play(lastStage));
}
