/*
 * Plays lists of commands on a small stage and checks what the game is asked to do. Stage builds
 * it around one AdSegmentPlayer and opens it, and the tests then move the host's time on by steps
 * or waits. The adapter writes into the inherited Seen list, so the order of its lines is the
 * order in which the commands acted.
 */
namespace AdDirector.Tests;

public sealed class CommandTests : EngineTest
{
    private readonly HeadlessHost _host;
    private readonly NotingAdapter _adapter;

    public CommandTests() => (_host, _adapter) = (new HeadlessHost(1000, 1000), new NotingAdapter(Seen));

    /// <summary>
    /// The gate stands at x 5, so a stop distance of 2 ends the walk at 3. A distance of 6 is
    /// longer than the way itself, and the walk then ends on the marker.
    /// </summary>
    [Theory]
    [InlineData(" Walk ", 2, 3, "moves at 3")]
    [InlineData("attack", 2, 3, "plays attack")]
    [InlineData("run", 6, 5, "moves at 5")]
    public void An_actor_is_walked_to_a_marker_and_stops_short_of_it(string animation, float stop, float end, string told)
    {
        Stage(new()
        {
            commands =
            [
                new AdSpawnActorCommand { markerId = "nowhere" },
                null,
                new AdMoveActorCommand { actorInstanceId = "nobody" },
                new AdMoveActorCommand { targetMarkerId = "gate", stopDistance = stop, animationId = animation },
                new AdPlayVfxCommand { vfxId = "poof", markerId = "gate" },
            ],
        });
        // The hero comes from the spawn command although its marker does not exist. The null entry
        // and the unknown actor leave no line in Seen and do not stop the list.
        var hero = Scenes.FindObject("hero")!;
        _host.Step(24);
        Assert.Equal(end / 2, hero.Position.X, 0.01f);
        _host.Wait(0.6);
        Assert.Equal(new Vector2(end, 0), hero.Position);
        Assert.Equal(["faces right", told, "plays ravo", "poof in the world at 5 0"], Seen);
    }

    /// <summary>
    /// Zoom 5 shows 10 units on 1000 pixels, so the gate at x 5 is at pixel 500 + 5 * 100 = 1000.
    /// </summary>
    [Theory]
    [InlineData(true, "tap.ripple at 1000 500")]
    [InlineData(false, "tap.ripple in the world at 5 0")]
    public void A_context_brings_its_own_commands_and_a_tap_takes_its_time(bool hasOverlay, string shown)
    {
        _adapter.HasOverlay = hasOverlay;
        var tap = new AdTapFeedbackCommand { targetId = "gate", styleOverride = AdTapFeedbackStyle.Ripple };
        var context = new AdContext { commands = [tap, new AdShowPanelCommand { panelId = "hud" }] };
        Stage(new() { context = context, contextSelector = new(), commands = [new AdHidePanelCommand()] });
        _host.Wait(0.5);
        Assert.Equal([shown], Seen);
        // The panel must wait for the tap to end, which happens between 0.5 and 0.62 seconds.
        _host.Wait(0.12);
        Assert.Equal([shown, "show hud"], Seen);
    }

    [Fact]
    public void Commands_without_an_adapter_are_one_error()
    {
        Open(new SceneObject { Components = { new AdSegmentPlayer { playOnStart = true, commands = [new AdWaitCommand()] } } });
        Assert.Equal("AdSegmentPlayer requires adapterBehaviour implementing IAdGameAdapter.", Assert.Single(Lines).Message);
    }

    [Fact]
    public void Live_touches_are_shown_once_and_a_click_falls_back_to_the_world()
    {
        Stage(new() { context = new() }).Add<AdTapFeedbackInput>();
        Input.TouchDown(new(100, 100));
        Input.TouchDown(new(200, 100));
        Input.PointerDown(new(100, 100));
        _host.Step(3);
        _adapter.HasOverlay = false;
        Input.PointerDown(new(600, 400));
        _host.Step(3);
        // Input counts y from the top and the adapter from the bottom, so 100 becomes 900. The
        // pointer that went down together with the touches adds no line.
        Assert.Equal(["tap.hand at 100 900", "tap.hand at 200 900", "tap.hand in the world at 1 1"], Seen);
    }

    [Fact]
    public void A_timed_signal_fires_once_for_each_enabling_and_guides_are_never_seen()
    {
        var signal = new AdStageCompleteSignal { onCompleted = () => Seen.Add("done") };
        var guide = new SceneObject { Components = { new AdEditModeOnly() } };
        var stage = new SceneObject { Components = { signal, new AdCompleteAfterSeconds { delaySeconds = 1 } }, Children = { guide } };
        Open(stage);
        signal.Complete();
        _host.Wait(2);
        Assert.Single(Seen);
        // Switching the stage off and on arms the signal again; before that, the timer found it
        // already completed by hand.
        stage.Active = false;
        stage.Active = true;
        _host.Wait(2);
        Assert.Equal((2, false), (Seen.Count, guide.Active));
    }

    private SceneObject Stage(AdSegmentPlayer player)
    {
        // Set before Open, since the commands run from the start of the scene. The gate is
        // inactive and must be found all the same.
        player.playOnStart = true;
        var gate = new SceneObject { Active = false, Position = new(5, 0), Components = { new AdStageMarker { markerId = "gate" } } };
        var stage = new SceneObject { Components = { new AdStageRoot(), _adapter, new Camera { Zoom = 5 }, player }, Children = { gate } };
        Open(stage);
        return stage;
    }
}
