using Dunmere.Balance;

namespace Dunmere.Tests;

/// <summary>What the stages ask of players by script, in real battles.</summary>
public sealed class CareerTests : GameTest
{
    [Fact]
    public void The_first_life_ends_at_a_gate_within_the_hour_and_the_second_gets_past_it()
    {
        var record = new Career(seed: 1).PlayToTheEnd(lives: 2);
        var (first, second) = (record.Lives()[0], record.Lives()[1]);
        Assert.True(first.Last.MetGate && second.StagesWon > first.StagesWon, $"{first.StagesWon} stages, then {second.StagesWon}");
        Assert.InRange(first.Seconds / 60, 30, 60);
        Assert.InRange(second.Seconds / 60, 0, 60);
        Assert.InRange(record.LongestLull(within: 30 * 60) / 60, 0, 5);
        Assert.All([record.FirstCoinsKept, record.FirstCrystalsKept], seconds => Assert.InRange(seconds!.Value / 60, 0, 2));
        Assert.InRange(record.News.Single(news => news.What == "daily gift").Time / 60, 5, 20);
        Assert.True(record is { AdsWatched: 0, ForgeGains: > 0 } && record.Dungeon.Exists(visit => visit.Wins > 0));

        var rows = record.Rows.FindAll(row => row is { Life: 1, MetGate: false });
        Assert.All(rows,
            row => Assert.True(row.Won && row.LargestLeap <= 3,
                $"Stage {row.Stage}: won {row.Won}, {row.LargestLeap} levels from one battle"));
        Assert.True(rows[0] is { Tries: 1, HealthLeft: > 0.3 });
        var (early, middle, late) = (Tries(1, 3), Tries(4, 6), Tries(7, first.StagesWon));
        // Between the middle and the late ones, the luck of a single player decides.
        Assert.True(early < Math.Min(middle, late) && Math.Max(middle, late) < 4.5, $"{early:0.0}, {middle:0.0} and {late:0.0} tries");

        double Tries(int from, int to) => rows.Where(row => row.Stage >= from && row.Stage <= to).Average(row => row.Tries);
    }

    [Fact]
    public void From_the_fourth_stage_on_a_good_hand_saves_a_third_of_the_tries_and_every_master_takes_his_time()
    {
        var playing = FirstWins(seed => new Career(seed));
        var watching = FirstWins(seed => new Career(seed, new() { OnlyWatches = true }));
        var (tries, watched) = (playing.Where(row => row.Stage >= 4).Sum(row => row.Tries),
            watching.Where(row => row.Stage >= 4).Sum(row => row.Tries));
        Assert.True(tries <= watched * 2 / 3.0, $"{tries} tries by hand, {watched} by watching");
        // Later four players are too few to judge a single master; the report does it with more.
        Assert.All(playing.Where(row => row.Stage <= 10).GroupBy(row => row.Stage),
            stage => Assert.InRange(stage.Average(row => row.MasterSeconds), 10, 25));
        Assert.All(playing.Concat(watching).Where(row => row.Stage <= 2), row => Assert.InRange(row.BattleSeconds, 25, 40));

        // In the first life alone, the luck of a few players decides.
        static StageRow[] FirstWins(Func<int, Career> start) =>
            [.. Enumerable.Range(1, 4).SelectMany(seed => start(seed).PlayToTheEnd().FirstWins())];
    }

    [Fact]
    public void The_first_battle_brings_the_bow_and_a_skill_that_changes_a_number_and_the_second_the_ice()
    {
        var career = new Career(seed: 1);
        career.Play(lastStage: 1);
        Assert.True(DataManager.ArrowTotal > 0);
        Assert.True(DataManager.ComputeFinalStats() is var (_, attack, _) && attack > Logic.ATK, $"{Logic.ATK} stays what it was.");
        career.Play(lastStage: 2);
        Assert.True(DataManager.GetSkillV2ActiveTotals().frozenCharges > 0);
    }

    [Fact]
    public void Worse_gear_costs_more_tries()
    {
        var (good, worse) = (Tries(gearShare: 1), Tries(gearShare: 0.5));
        Assert.True(worse > good * 1.15, $"{good} tries with the gear that drops, {worse} with gear half as strong");

        static int Tries(double gearShare) => Careers(10, seed => new Career(seed, new() { GearShare = gearShare })).Sum(row => row.Tries);
    }

    [Fact]
    public void Who_loses_a_stage_again_and_again_finds_a_box_with_better_gear()
    {
        // With gear this weak he is stuck early, when battles leave no loot yet.
        new Career(seed: 1, new() { GearShare = 0.01 }).Play(lastStage: 4);
        Assert.Contains(SupportLootGrantState.Load().grants, grant => grant.id == "p-1_l4_m1_c2");
    }

    private static StageRow[] Careers(int lastStage, Func<int, Career> start) =>
        [.. Enumerable.Range(1, 6).SelectMany(seed => start(seed).Play(lastStage))];
}
