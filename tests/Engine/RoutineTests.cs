/*
 * Checks at which moment of a frame routines and scheduled calls go on, and how they end. Most
 * tests start Steps, which writes a line when it begins, after each wait and in its finally block,
 * so Seen shows the order as well as the clean-up. The routines belong to _host, a component on an
 * object that the constructor opens. StartRoutine runs the first step itself, and Frames drives
 * the rest.
 */
using System.Collections;

namespace Engine.Tests;

public class RoutineTests : EngineTest
{
    /// <summary>
    /// Gets a list of its own instead of Seen, so that its own lines stay out of what the tests
    /// expect.
    /// </summary>
    private readonly Probe _host = new("host", []);

    public RoutineTests() => Open(new SceneObject("o") { Components = { _host } });

    /// <summary>
    /// As an iterator it does nothing until it is first advanced, so "begins" tells when the
    /// routine really started. A wait of null lasts until the next frame.
    /// </summary>
    private IEnumerator Steps(string name, params object?[] waits)
    {
        try
        {
            Seen.Add($"{name} begins");
            for (var i = 0; i < waits.Length; i++)
            {
                yield return waits[i];
                Seen.Add($"{name} {i + 1}");
            }
        }
        finally
        {
            Seen.Add($"{name} ends");
        }
    }

    [Fact]
    public void The_first_step_runs_inside_the_start_call_and_nested_routines_in_the_same_frame()
    {
        // The inner routine has no waits and ends at once, so the outer one passes its first wait
        // within this call and stops only at null.
        var routine = _host.StartRoutine(Steps("outer", Steps("inner"), null));
        Assert.Equal(["outer begins", "inner begins", "inner ends", "outer 1"], Seen);
        Assert.False(routine.IsDone);
        Frames(1);
        Assert.Equal("outer ends", Seen[^1]);
        Assert.True(routine.IsDone);
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("deactivate")]
    [InlineData("destroy")]
    [InlineData("error")]
    public void However_a_routine_ends_its_clean_up_runs_innermost_first(string how)
    {
        static IEnumerator Throw()
        {
            // Puts the error into the next frame, so that here, too, the routines are already
            // waiting when the end comes.
            yield return null;
            throw new InvalidOperationException("broken");
        }
        // Nine seconds are far more than the one frame below, so only the chosen way of ending can
        // finish the routines.
        var routine = _host.StartRoutine(Steps("outer", Steps("inner", how == "error" ? Throw() : Wait.Seconds(9))));
        switch (how)
        {
            case "stop": routine.Stop(); break;
            case "deactivate": _host.Object.Active = false; break;
            case "destroy": _host.Object.Destroy(); break;
        }
        Frames(1);
        Assert.Equal(["outer begins", "inner begins", "inner ends", "outer ends"], Seen);
        Assert.Equal(how == "error" ? 1 : 0, Lines.Count);
    }

    [Fact]
    public void A_routine_that_starts_within_a_frame_goes_on_in_the_next_one()
    {
        _host.FrameRuns = () =>
        {
            // Cleared first, or each further frame would start another routine.
            _host.FrameRuns = null;
            _host.StartRoutine(Steps("r", null, null));
        };
        Frames(1);
        Assert.Equal(["r begins"], Seen);
        Frames(1);
        Assert.Equal(["r begins", "r 1"], Seen);
    }

    [Fact]
    public void A_routine_that_switches_its_object_off_in_its_first_step_ends_there()
    {
        IEnumerator Hide()
        {
            _host.Object.Active = false;
            // The object is already off when this is handed over, so the wait inside must never be
            // completed.
            yield return Steps("after", Wait.RealSeconds(0.01f));
        }
        Assert.True(_host.StartRoutine(Hide()).IsDone);
        Frames(3);
        Assert.DoesNotContain("after 1", Seen);
    }

    [Fact]
    public void Who_waits_for_a_running_routine_goes_on_in_the_frame_in_which_it_ends()
    {
        _host.StartRoutine(Waits());
        // The inner routine needs both frames for its two waits, and "outer" must follow in the
        // second without costing a third.
        Frames(2);
        Assert.Equal(["inner begins", "inner 1", "inner 2", "inner ends", "outer"], Seen);

        IEnumerator Waits()
        {
            yield return _host.StartRoutine(Steps("inner", null, null));
            Seen.Add("outer");
        }
    }

    [Fact]
    public void Disabling_only_the_component_lets_its_routines_go_on()
    {
        _host.StartRoutine(Steps("r", null, null));
        _host.Enabled = false;
        Frames(2);
        Assert.Equal("r ends", Seen[^1]);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_routine_starts_only_on_an_active_and_enabled_owner(bool isActive, bool isEnabled)
    {
        (_host.Object.Active, _host.Enabled) = (isActive, isEnabled);
        // A refused start returns a routine that is already done and logs an error; the body never
        // runs, not even its first line.
        Assert.True(_host.StartRoutine(Steps("r")).IsDone);
        Assert.Empty(Seen);
        Assert.Equal(LogLevel.Error, Assert.Single(Lines).Level);
    }

    [Fact]
    public void Each_kind_of_wait_ends_at_its_own_moment_of_the_frame()
    {
        _host.StartRoutine(Steps("end", Wait.EndOfFrame));
        // The brackets matter: a bare null would be taken for the whole params array, and reading
        // its length would throw.
        _host.StartRoutine(Steps("next", [null]));
        _host.StartRoutine(Steps("physics", Wait.PhysicsStep));
        _host.Object.Add(new Probe("p", Seen));
        // Drops the "begins" lines from the starts above, so that only the order within the one
        // frame remains.
        Seen.Clear();
        GameLoop.Step(0.02, draw: () => Seen.Add("drawn"));
        Assert.Equal(["p start", "p step", "physics 1", "p frame", "next 1", "p late", "drawn", "end 1"],
            Seen.Where(line => !line.EndsWith("ends", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_routine_may_stop_itself_from_inside_its_own_step()
    {
        Routine? self = null;
        IEnumerator Run()
        {
            try
            {
                // This wait is needed because self is assigned only when StartRoutine returns,
                // which is after the first step.
                yield return null;
                // Stopping doesn't cut the running step short: it goes on to its next yield, and
                // then the finally block runs.
                self!.Stop();
                Seen.Add("goes on to its next wait");
                yield return null;
                Seen.Add("too far");
            }
            finally
            {
                Seen.Add("cleaned up");
            }
        }
        self = _host.StartRoutine(Run());
        Frames(3);
        Assert.Equal(["goes on to its next wait", "cleaned up"], Seen);
    }

    [Fact]
    public void Real_waits_go_on_while_game_time_stands_still()
    {
        Clock.TimeScale = 0;
        _host.StartRoutine(Steps("real", Wait.RealSeconds(0.1f)));
        _host.StartRoutine(Steps("game", Wait.Seconds(0.1f)));
        _host.StartRoutine(Steps("physics", Wait.PhysicsStep));
        // Even with no delay the call needs game time to move, so it stays out until the scale is
        // 1 again.
        _host.Schedule("call", () => Seen.Add("call"), 0);
        Frames(6);
        Assert.Contains("real 1", Seen);
        Assert.DoesNotContain("game 1", Seen);
        Assert.DoesNotContain("physics 1", Seen);
        Assert.DoesNotContain("call", Seen);

        Clock.TimeScale = 1;
        Frames(6);
        Assert.Contains("game 1", Seen);
        Assert.Contains("physics 1", Seen);
        Assert.Contains("call", Seen);
    }

    [Fact]
    public void Scheduled_calls_survive_deactivation_and_can_be_cancelled_by_name()
    {
        // The ticks are due at 0, 0.1 and 0.2 seconds and "once" at 0.05, which gives the expected
        // order. Unlike routines, the calls outlive the deactivation, and only destroying the
        // object ends them.
        _host.Schedule("tick", () => Seen.Add("tick"), 0, every: 0.1f);
        _host.Schedule("once", () => Seen.Add("once"), 0.05f);
        _host.Schedule("never", () => Seen.Add("never"), 0.05f);
        _host.CancelSchedule("never");
        _host.Object.Active = false;

        Frames(11);
        Assert.Equal(["tick", "once", "tick", "tick"], Seen);

        _host.Object.Destroy();
        Frames(11);
        Assert.Equal(4, Seen.Count);
    }

    [Fact]
    public void Results_of_tasks_arrive_on_the_frame_loop()
    {
        var game = Environment.CurrentManagedThreadId;
        var arrived = 0;
        // Started by the schedule so that the await begins on the frame loop. What follows the
        // await must come back to that thread, although the task ran on another.
        async void Load()
        {
            await Task.Run(() => Thread.Sleep(5));
            arrived = Environment.CurrentManagedThreadId;
        }
        _host.Schedule("load", Load, 0);
        // Keeps running frames while it waits, since the continuation can only arrive through
        // them.
        Eventually(() => arrived != 0, () => Frames(1));
        Assert.Equal(game, arrived);
    }
}
