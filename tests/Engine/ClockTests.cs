/*
 * Steps 50 or 20 frames of 0.02 seconds and compares the engine's clocks and physics steps with
 * them.
 */
namespace Engine.Tests;

public class ClockTests : EngineTest
{
    [Theory]
    [InlineData(0f, 0, 0.0)]
    [InlineData(1f, 50, 1.0)]
    [InlineData(4f, 50, 4.0)]
    public void Physics_steps_grow_with_the_speed_so_their_number_stays(float scale, int steps, double gameSeconds)
    {
        Open(Probe("p"));
        Seen.Clear();
        var start = Clock.Time;
        Clock.TimeScale = scale;
        // At speed 4, the 50 frames cover four game seconds, but each step is four times as long,
        // so 50 steps remain.
        Clock.PhysicsStep = Clock.BasePhysicsStep * scale;
        Frames(50);
        Assert.Equal(steps, Seen.Count(s => s == "p step"));
        Assert.Equal(gameSeconds, Clock.Time - start, 5);
        Assert.Equal(50, Seen.Count(s => s == "p frame"));
    }

    [Fact]
    public void Foreground_time_counts_only_while_the_player_looks()
    {
        Frames(5);
        AppState.SetFocus(false);
        Frames(5);
        AppState.SetPaused(true);
        AppState.SetFocus(true);
        Frames(5);
        AppState.SetPaused(false);
        Frames(5);
        // Only the first and last five frames have both focus and no pause: 10 * 0.02 = 0.2,
        // against 20 * 0.02 = 0.4 of real time.
        Assert.Equal(0.2, Clock.ForegroundTime, 5);
        Assert.Equal(0.4, Clock.RealTime, 5);
    }
}
