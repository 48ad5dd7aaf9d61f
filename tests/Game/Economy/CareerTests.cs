/*
 * Lets scripted players with fixed seeds play through the stages and holds the outcome against
 * ranges. A Career yields one row for each stage played; the tests condense rows into Figures,
 * each with a name, a lower and an upper bound and its values, and Expect reports those that don't
 * hold. Few players are used, so a miss can be a matter of luck. Careers also leave their state in
 * the game's static data, which some tests read afterwards.
 */
using Dunmere.Balance;
using Figure = Dunmere.Balance.Figure;

namespace Dunmere.Tests;

/// <summary>What the stages ask of players by script, in real battles.</summary>
public sealed class CareerTests : GameTest
{
    /// <summary>
    /// As an upper bound it sets no limit. As a value it stands for something that never happened:
    /// coins that were never kept give null, then infinity, and so miss the limit of 2 minutes.
    /// </summary>
    private const double Any = double.PositiveInfinity;

    [Fact]
    public void The_first_life_ends_at_a_gate_within_the_hour_and_the_second_gets_past_it()
    {
        var record = new Career(seed: 1).PlayToTheEnd(lives: 2);
        var (first, second) = (record.Lives()[0], record.Lives()[1]);
        // Keeps the first life only and drops the row of the gate, where losing is expected and
        // would spoil the counts of tries and lost stages.
        var rows = record.Rows.FindAll(row => row is { Life: 1, MetGate: false });
        double[] laterTries = [Tries(4, 6), Tries(7, first.StagesWon)];
        Expect(
            new("His first life ends at a gate, 1 for yes", 1, 1, [first.Last.MetGate ? 1 : 0]),
            new("New stages won in his second life", 1, Any, [second.StagesWon - first.StagesWon]),
            new("First life, minutes", 30, 60, [first.Seconds / 60]),
            new("Second life, minutes", 0, 60, [second.Seconds / 60]),
            new("Longest wait for something new in the first half hour, minutes", 0, 5, [record.LongestLull(within: 30 * 60) / 60]),
            new("First coins and first crystals until he buys, minutes", 0, 2,
                new[] { record.FirstCoinsKept, record.FirstCrystalsKept }.Select(seconds => seconds / 60 ?? Any)),
            new("The daily gift is shown, minutes", 5, 20,
                record.News.Where(news => news.What == "daily gift").Select(news => news.Time / 60)),
            new("Advertisements watched", 0, 0, [record.AdsWatched]),
            new("Pieces from the forge worn", 1, Any, [record.ForgeGains]),
            new("Visits to the dungeon with a fight won", 1, Any, [record.Dungeon.Count(visit => visit.Wins > 0)]),
            new("Stages before the gate that he gave up", 0, 0, [rows.Count(row => !row.Won)]),
            new("Most levels from one battle of a stage, without a rune", 0, 3, rows.Select(row => (double)row.LargestLeap)),
            new("Tries for the first stage", 1, 1, [rows[0].Tries]),
            new("Health left after the first stage, as a share", 0.3, 1, [rows[0].HealthLeft]),
            // Between the middle and the late ones, the luck of a single player decides.
            new("Tries for each of the stages 4 to 6, and for each later one", 0, 4.5, laterTries),
            new("The same, for one try at each of the first three", 1.01, Any, laterTries.Select(tries => tries / Tries(1, 3))));

        // Averages the tries over a range of stages, so 2, 3 and 4 tries give 3. The cast to a
        // nullable number makes Average return null for an empty range, where it would otherwise
        // throw, and that becomes 0.
        double Tries(int from, int to) =>
            rows.Where(row => row.Stage >= from && row.Stage <= to).Average(row => (double?)row.Tries) ?? 0;
    }

    [Fact]
    public void From_the_fourth_stage_on_a_good_hand_saves_a_third_of_the_tries_and_every_master_takes_his_time()
    {
        // Both groups use the seeds 1 to 4 and differ only in whether the player acts or watches.
        // Each is played to its end before the next line, as FirstWins returns a finished array.
        var playing = FirstWins(seed => new Career(seed));
        var watching = FirstWins(seed => new Career(seed, new() { OnlyWatches = true }));
        // Sums the tries over all four players before dividing, so 60 tries by hand against 90 by
        // watching gives exactly the limit of two thirds.
        var (tries, watched) = (playing.Where(row => row.Stage >= 4).Sum(row => row.Tries),
            watching.Where(row => row.Stage >= 4).Sum(row => row.Tries));
        // Two more tell enough of the masters up to the first gate.
        var early = playing.Concat(Enumerable.Range(5, 2).SelectMany(seed => new Career(seed).Play(10).Where(row => row.Won)));
        // Makes one figure for each stage up to 10, from the mean over seeds 1 to 6. The last two
        // seeds play only while this list is being built, because early is a lazy query.
        Expect([
            new("Tries by hand for one by watching, from stage 4 on", 0, 2 / 3.0, [(double)tries / watched]),
            // Later so few players can't judge a single master; the report does it with more.
            .. early.Where(row => row.Stage <= 10).GroupBy(row => row.Stage).Select(stage =>
                new Figure($"Fight with the master of stage {stage.Key}, seconds", 10, 25, [stage.Average(row => row.MasterSeconds)])),
            new("A battle on one of the first two stages, seconds", 25, 40,
                playing.Concat(watching).Where(row => row.Stage <= 2).Select(row => row.BattleSeconds)),
        ]);

        // In the first life alone, the luck of a few players decides.
        static StageRow[] FirstWins(Func<int, Career> start) =>
            [.. Enumerable.Range(1, 4).SelectMany(seed => start(seed).PlayToTheEnd().FirstWins())];
    }

    [Fact]
    public void The_first_battle_brings_the_bow_and_a_skill_that_changes_a_number_and_the_second_the_ice()
    {
        // One career is played on in two steps, so the second Play adds to what the first has
        // brought, and the checks in between see the state after the first stage alone.
        var career = new Career(seed: 1);
        career.Play(lastStage: 1);
        Assert.True(DataManager.ArrowTotal > 0, "The first battle brings no bow.");
        // The pattern only gives the second final stat a name. It must exceed the player's own
        // attack, or nothing he has gained so far would show in the number.
        Assert.True(DataManager.ComputeFinalStats() is var (_, attack, _) && attack > Logic.ATK, $"{Logic.ATK} stays what it was.");
        career.Play(lastStage: 2);
        Assert.True(DataManager.GetSkillV2ActiveTotals().frozenCharges > 0, "The second battle brings no ice.");
    }

    [Fact]
    public void Worse_gear_costs_more_tries()
    {
        // A ratio of 1.15 means 115 tries with the weaker gear for 100 with the normal one. Both
        // sides use the same seeds and the same ten stages.
        Expect(new Figure("Tries with gear half as strong, for one with the gear that drops", 1.15, Any,
            [Tries(gearShare: 0.5) / Tries(gearShare: 1)]));

        static double Tries(double gearShare) =>
            Careers(10, seed => new Career(seed, new() { GearShare = gearShare })).Sum(row => row.Tries);
    }

    [Fact]
    public void Who_loses_a_stage_again_and_again_finds_a_box_with_better_gear()
    {
        // With gear this weak he is stuck early, when battles leave no loot yet.
        new Career(seed: 1, new() { GearShare = 0.01 }).Play(lastStage: 4);
        // How the career went is not judged; only the grant that it left behind counts.
        Assert.Contains(SupportLootGrantState.Load().grants, grant => grant.id == "p-1_l4_m1_c2");
    }

    /// <summary>
    /// Collects the figures that miss before it asserts, so that one run shows all of them and not
    /// just the first.
    /// </summary>
    private static void Expect(params Figure[] figures)
    {
        var missed = figures.Where(figure => !figure.Holds).ToList();
        Assert.True(missed.Count == 0, string.Join('\n', missed)
            + "\nIt may be the luck of so few players: \"dotnet run -c Release --project tests/Balance\" judges by many.");
    }

    /// <summary>
    /// Plays six careers with the seeds 1 to 6, one after another up to the given stage, and joins
    /// their rows, lost stages included.
    /// </summary>
    private static StageRow[] Careers(int lastStage, Func<int, Career> start) =>
        [.. Enumerable.Range(1, 6).SelectMany(seed => start(seed).Play(lastStage))];
}
