using Dunmere.Balance;

namespace Dunmere.Tests;

/// <summary>What the stages ask of players by script, in real battles.</summary>
public sealed class CareerTests : EngineTest
{
    private const int Players = 4, LastStage = 5;

    [Fact]
    public void Stages_ask_for_more_and_more_tries_and_worse_gear_costs_more_of_them()
    {
        var rows = Careers(gearShare: 1);
        Assert.All(rows.Where(r => r.Stage == 1), r => Assert.Equal(1, r.Tries));
        Assert.InRange(Mean(4, 5), Mean(2, 3), 4);

        var (good, worse) = (rows.Sum(r => r.Tries), Careers(gearShare: 0.5).Sum(r => r.Tries));
        Assert.True(worse > good * 1.25, $"{good} tries with the gear that drops, {worse} with gear half as strong");

        double Mean(params int[] stages) => rows.Where(r => stages.Contains(r.Stage)).Average(r => r.Tries);
    }

    private static StageRow[] Careers(double gearShare) =>
    [
        .. Enumerable.Range(1, Players).SelectMany(seed => new Career(seed, stage => BattleRun.Play(stage)) { GearShare = gearShare }.Play(LastStage)),
    ];
}
