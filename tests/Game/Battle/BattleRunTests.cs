/*
 * Plays the stages one after another until no further stage file exists, with a hero who cannot
 * die, and checks that he wins in a fitting time: 15 to 30 seconds of game time for the first two,
 * 40 to 90 after that.
 */
using Xunit.Abstractions;

namespace Dunmere.Tests.Battle;

public sealed class BattleRunTests(ITestOutputHelper output) : BattleTest
{
    [Fact]
    public void A_hero_who_cannot_die_reaches_the_end_of_every_stage()
    {
        Logic.PrestigeLevel = 5;
        DebugTraceFlags.GodMode = true;
        for (var stage = 0; StageFiles.Exists(stage + 1); stage++)
        {
            var watch = System.Diagnostics.Stopwatch.StartNew();
            var report = BattleRun.Play(stage);
            output.WriteLine($"{stage + 1}: {report} in {watch.ElapsedMilliseconds} ms");
            Assert.True(report.Won, $"Stage {stage + 1}: {report}");
            Assert.InRange(report.Seconds, stage < 2 ? 15 : 40, stage < 2 ? 30 : 90);
        }
        // A figure tells of a motion that it lacks when the fight asks for it.
        Assert.None(AssetFiles.Mistakes);
    }
}
