/*
 * Drives ContentLoadFlow with work, readiness and cancellation that a test can change while the
 * flow runs. Flow connects them to the fields below and notes in Seen the number and time of each
 * attempt, so the tests compare whole timelines under a simulated clock.
 */
using System.Collections;

namespace Dunmere.Tests;

public sealed class ContentLoadFlowTests : GameTest
{
    private readonly ContentLoadFlow _flow = new();
    private readonly List<Action?> _retries = [];
    /// <summary>
    /// Called through a lambda in Flow, so work exchanged in mid-run counts from the next attempt.
    /// This default ends at once without making anything ready, which is a failed attempt.
    /// </summary>
    private Func<IEnumerator?> _work = () => Nothing();
    private bool _ready, _cancelled;
    private int _discards;

    private static IEnumerator Nothing()
    {
        yield break;
    }

    private IEnumerator Flow(float attemptSeconds = 120) => _flow.Run(() => _work(), () => _ready, () => _cancelled,
        (attempt, retry) =>
        {
            Seen.Add($"{attempt}{(retry is null ? "" : " retry?")} at {Clock.RealTime:0}");
            _retries.Add(retry);
        },
        seconds => ContentLoadPolicy.Delay(seconds, () => _cancelled), () => _discards++, null, attemptSeconds);

    [Fact]
    public void What_is_there_already_costs_no_attempt()
    {
        _ready = true;
        Run(Flow());
        Assert.Empty(Seen);
    }

    [Fact]
    public void After_three_attempts_the_player_decides_and_gets_three_more()
    {
        _work = () => throw new InvalidOperationException("no art");
        var run = Start(Flow());
        Until(() => _flow.WaitingForRetry);
        // The pauses grow from 1 to 2 seconds, hence 0, 1 and 3. The last entry is no new attempt
        // but the offer to retry.
        Assert.Equal(["1 at 0", "2 at 1", "3 at 3", "3 retry? at 3"], Seen);
        Assert.Equal(
        [
            "[ContentLoading] Attempt failed: no art", "[ContentLoading] Attempt failed: no art", "[ContentLoading] Attempt failed: no art",
        ],
            Errors);

        Frames(100, 1);
        Assert.False(run.IsDone);
        _work = () => { _ready = true; return Nothing(); };
        _retries[^1]!();
        // The second press must do nothing: five entries are the four above and one new attempt,
        // and three discards belong to the three failures.
        _retries[^1]!();
        Frames(2);
        Assert.True(run.IsDone);
        Assert.StartsWith("1 at", Seen[^1]);
        Assert.Equal((5, 3), (Seen.Count, _discards));
    }

    [Fact]
    public void An_attempt_ends_with_its_time_and_cleans_up_but_time_away_does_not_count()
    {
        IEnumerator Endless()
        {
            try
            {
                while (true) yield return null;
            }
            finally
            {
                // Runs when the flow disposes of the enumerator, not when it merely drops it.
                Seen.Add($"cleaned at {Clock.ForegroundTime:0}");
            }
        }
        _work = () => Endless();
        Start(Flow(attemptSeconds: 5));
        Frames(4, 1);
        AppState.SetFocus(false);
        // Real time moves on by 50 seconds, foreground time by none: 4 + 1 reach the limit of 5.
        Frames(50, 1);
        AppState.SetFocus(true);
        Frames(1, 1);
        Assert.Equal(["1 at 0", "cleaned at 5"], Seen);
        Assert.None(Errors);
    }

    [Fact]
    public void Nested_work_costs_no_frames_and_a_hanging_operation_is_given_up()
    {
        Scenes.Define("Far", _ => { });
        Scenes.Fault = name => name == "Far" ? SceneFault.Hang : SceneFault.None;
        IEnumerator Inner()
        {
            yield return Nothing();
            yield return Scenes.LoadAdditive("Far");
            _ready = true;
        }
        IEnumerator Outer()
        {
            yield return Inner();
        }
        _work = Outer;
        // The hanging load is given up after 45 seconds, well before the attempt's 120, and Inner
        // then goes on to set _ready.
        Assert.Equal(45, Run(Flow()), 0.2);
        Assert.Single(Seen);
    }

    [Fact]
    public void Cancelling_ends_the_pause_and_discards()
    {
        var run = Start(Flow());
        Frames(2);
        _cancelled = true;
        Frames(1);
        Assert.True(run.IsDone);
        // One discard for the failed attempt, one for the cancelling.
        Assert.Equal(2, _discards);
    }
}
