/*
 * Runs AdSequencePlayer over stages defined in memory, to check how it steps through them, records
 * a run and replays it. DefineStage registers a scene under a name and has to come before the
 * player reaches that step. Host then fills the steps, subscribes to the start and end of stages
 * and opens the scene, after which the tests move time on. Button presses, taps and stage events
 * land in the shared Seen list in the order they happen.
 */
using static AdDirector.Core.AdSequencePlayer;

namespace AdDirector.Tests;

public sealed class SequenceTests : EngineTest
{
    private readonly HeadlessHost _host;

    public SequenceTests() => _host = new HeadlessHost(1920, 1080);

    [Fact]
    public void Stages_come_one_after_the_other_and_one_that_does_not_load_is_skipped()
    {
        // The host is landscape and the selector holds nothing but a portrait context, which has
        // to be taken all the same.
        var portrait = new AdContext { camera = new() { applyOrthographicSize = true, orthographicSize = 16 } };
        DefineStage("Stages/One", "ui:Menu/Go");
        DefineStage("Two", "ui:Menu/Go");
        // The blank path is passed over silently and "Nowhere" with one error, but both keep their
        // index, so the last stage is number 3. Its folder and extension do not hinder the match
        // with the plain name "Two".
        var player = Host(new() { globalContextSelector = new() { menuContexts = new() { portrait = portrait } } },
            "Stages/One", " ", "Nowhere", "Stages/Two.scene");
        _host.Wait(1);
        Assert.Equal(("Stages/One", "Stages/One", 16f), (Scenes.Active!.Name, Camera.Main!.Object.Scene!.Name, Camera.Main.Zoom));
        Assert.Same(portrait, player.ActiveContext);

        // The key ends the first stage and the call to Advance ends the second.
        Input.KeyDown(Key.Space);
        _host.Wait(1);
        player.Advance();
        _host.Wait(1);
        Assert.Equal(["start Stages/One 0", "end Stages/One 0", "start Two 3", "end Two 3"], Seen);
        Assert.Equal("AdSequencePlayer could not load scene 'Nowhere'.", Assert.Single(Lines).Message);
        // The selector is static, so a finished run must clear it or it would reach into later
        // stages.
        Assert.Equal((false, -1, null), (player.IsPlaying, player.CurrentStepIndex, AdSegmentPlayer.GlobalContextSelector));
        Assert.Single(Scenes.Loaded);
    }

    [Fact]
    public void A_recording_made_in_one_format_is_replayed_in_another_at_the_same_seconds()
    {
        var recording = new AdSequenceRecording();
        DefineStage("Loot", "ui:Menu/Portrait/Go");
        var recorder = Host(new() { runMode = RunMode.Record, recording = recording }, "Loot");
        _host.Wait(1).Tap("Go").Wait(1);
        recorder.Advance();
        _host.Wait(1);
        var text = Json.Write(recording);

        Seen.Clear();
        // The same name now gives a stage whose button has another id. The two match because both
        // lose their format and become "ui:Menu/Go".
        DefineStage("Loot", "ui:Menu/Square/Go");
        // No paths are given: in playback the stages come from the recording.
        var player = Host(new() { runMode = RunMode.Playback, recording = Json.Read<AdSequenceRecording>(text) });
        _host.Wait(0.9);
        // During playback this call must not cut the stage short; the list checked a second later
        // still has no end in it.
        player.Advance();
        Assert.Equal(["start Loot 0"], Seen);
        _host.Wait(1);
        // The button is 200 by 100 in the top left corner, so its middle is at 100 50, and 1080 -
        // 50 = 1030 counted from the bottom.
        Assert.Equal(["start Loot 0", "tap.hand at 100 1030", "pressed"], Seen);
        _host.Wait(0.3);
        Assert.Equal((false, 1, 0), (player.IsPlaying, player.ReplayedActionCount, player.PlaybackFailureCount));
        // Playing a recording back must leave it unchanged.
        Assert.Equal(text, Json.Write(player.recording));
    }

    [Fact]
    public void A_run_that_begins_while_another_tells_of_its_stage_is_whole()
    {
        DefineStage("Loot", "go");
        var (recording, selector) = (new AdSequenceRecording(), new AdContextSelector());
        var player = Host(new() { runMode = RunMode.Record, recording = recording, globalContextSelector = selector }, "Loot");
        player.StageStarted += Again;
        _host.Wait(1);
        // The first run is replaced from inside its own event. Its ending must not clear the
        // selector or the index that the second run has set.
        Assert.Equal((true, 0, selector), (player.IsPlaying, player.CurrentStepIndex, AdSegmentPlayer.GlobalContextSelector));
        player.Stop();
        // One step of about a second shows that the abandoned run left no step of its own in the
        // recording.
        Assert.Equal(1, Assert.Single(recording.steps).durationSeconds, 0.2f);

        void Again(Scene stage, int index)
        {
            // Unsubscribes first, or the start of the new run would call Play again without end.
            player.StageStarted -= Again;
            player.Play();
        }
    }

    [Fact]
    public void A_tap_that_can_not_be_replayed_is_counted_and_the_stage_lasts_its_time()
    {
        var recording = new AdSequenceRecording();
        var step = recording.AddStep("Loot");
        step.SetDuration(2);
        // The first tap hides the button, so the second one at 0.6 finds nothing to press and is
        // counted as a failure.
        foreach (var time in new[] { 0.2f, 0.6f }) step.AddEvent(new(time, AdSequenceRecording.RecordedEventType.Action, "go"));
        DefineStage("Loot", "go");
        var player = Host(new() { runMode = RunMode.Playback, recording = recording });
        _host.Wait(1.5);
        // Both taps are dealt with by now, yet the stage stays until its recorded 2 seconds are
        // over.
        Assert.Equal((true, 1, 1), (player.IsPlaying, player.ReplayedActionCount, player.PlaybackFailureCount));
        Assert.Equal("AdSequencePlayer could not replay action 'go' in 'Loot'.", Assert.Single(Lines).Message);
        _host.Wait(1);
        Assert.False(player.IsPlaying);
    }

    [Fact]
    public void A_loop_without_a_stage_lets_frames_pass_until_it_is_stopped()
    {
        var player = Host(new() { loop = true, globalContextSelector = new() }, "", "");
        // If the loop did not give up the frame when no step has a stage, this call would not
        // return.
        _host.Step(5);
        Assert.True(player.IsPlaying);
        player.Enabled = false;
        Assert.Equal((false, null), (player.IsPlaying, AdSegmentPlayer.GlobalContextSelector));
    }

    [Fact]
    public void A_control_without_a_button_is_replayed_by_a_message_and_an_event()
    {
        var signal = new AdStageCompleteSignal { onCompleted = () => Seen.Add("message") };
        var control = new AdRecordableAction { sendReplayMessage = true, replayMessage = "Complete", onReplay = () => Seen.Add("event") };
        // An inactive object with the same id comes first in the scene and must be passed over.
        // The active control has no actionId and is found by the name of its object.
        var hidden = new SceneObject("Enemy") { Active = false, Components = { new AdRecordableAction { actionId = "Enemy" } } };
        var stage = Open(hidden, new SceneObject("Enemy") { Components = { signal, control } });
        FindRecordedAction(stage, "Enemy")!.StartReplay();
        _host.Wait(0.1);
        Assert.Equal(["message", "event"], Seen);
    }

    /// <summary>
    /// A format is dropped as a whole part of the path, or as the start or end of a part together
    /// with its separator. It stays when it is the first part, and ids without "ui:" are left
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("ui:LootDeck/Portrait/EquipButton", "ui:LootDeck/EquipButton")]
    [InlineData("ui:Canvas_Landscape/Equip", "ui:Canvas/Equip")]
    [InlineData("ui:Root/PortraitCanvas/Btn", "ui:Root/Canvas/Btn")]
    [InlineData("ui:Root/CanvasSquare/Btn", "ui:Root/Canvas/Btn")]
    [InlineData("ui:Root/Canvas-square/Btn/", "ui:Root/Canvas/Btn")]
    [InlineData("ui:Portrait/Equip", "ui:Portrait/Equip")]
    [InlineData("Menu/Square/Go", "Menu/Square/Go")]
    public void An_id_of_the_interface_loses_its_format(string id, string normal) => Assert.Equal(normal, NormalizeReplayActionId(id));

    /// <summary>A stage with one button, which goes away when it is pressed.</summary>
    private void DefineStage(string name, string actionId) => Scenes.Define(name, scene =>
    {
        var go = new Button { Name = "Go", Anchor = Anchor.TopLeft, Width = 200, Height = 100 };
        go.Add(new AdRecordableAction { actionId = actionId });
        go.Click = () =>
        {
            Seen.Add("pressed");
            go.Active = false;
        };
        scene.Add(new SceneObject("Stage") { Components = { new Camera(), new AdSegmentPlayer(), new NotingAdapter(Seen) } });
        scene.Add(new Canvas { Children = { go } });
    });

    private AdSequencePlayer Host(AdSequencePlayer player, params string[] paths)
    {
        // Blank paths are kept as steps, so the index in the events is the place in this list.
        player.steps = [.. paths.Select(path => new Step { scenePath = path })];
        player.StageStarted += (scene, index) => Seen.Add($"start {scene} {index}");
        player.StageCompleted += (scene, index) => Seen.Add($"end {scene} {index}");
        var camera = new SceneObject(FallbackCameraName) { Components = { new Camera() } };
        Open(new SceneObject("Host") { Components = { player }, Children = { camera } });
        return player;
    }
}
