/*
 * Fixes the order in which scene objects are created, enabled, started, run and destroyed, also
 * when they move, fail or vanish halfway. Probes write each callback into Seen as "name event",
 * and the tests compare that list or the place of single entries in it. Open loads the objects as
 * a scene and runs a first frame; Frames runs further ones, at whose end a pending destruction is
 * carried out. Hooks such as Created and FrameRuns let a test interfere from inside a callback.
 */
using System.Numerics;

namespace Engine.Tests;

public class LifecycleTests : EngineTest
{
    /// <summary>
    /// Each phase goes through parent and child before the next one begins. Of the two rounds of
    /// step, frame and late, the first belongs to Open and the second to Frames.
    /// </summary>
    [Fact]
    public void Callbacks_come_in_one_fixed_order()
    {
        var child = Probe("b");
        var parent = Probe("a");
        parent.Children.Add(child);
        Scenes.SceneLoaded += (scene, _) => Seen.Add($"{scene} loaded");

        Open(parent);
        // Destroy only marks the object: it still gets a full round of callbacks before it is
        // disabled and destroyed.
        parent.Destroy();
        Frames(1);

        Assert.Equal(
        [
            "a created", "b created", "a enabled", "b enabled", "Test loaded", "a start", "b start",
            "a step", "b step", "a frame", "b frame", "a late", "b late",
            "a step", "b step", "a frame", "b frame", "a late", "b late",
            "a disabled", "b disabled", "a destroyed", "b destroyed",
        ], Seen);
        Assert.True(child.IsDestroyed);
    }

    [Fact]
    public void An_object_saved_inactive_wakes_with_its_first_activation_before_the_call_returns()
    {
        var sleeper = Probe("s");
        sleeper.Active = false;
        Open(sleeper);
        Assert.Empty(Seen);

        sleeper.Active = true;
        // Read without a frame between, so both callbacks must have run inside the assignment.
        // Switching off and on again enables a second time but does not create again.
        Assert.Equal(["s created", "s enabled"], Seen);
        sleeper.Active = false;
        sleeper.Active = true;
        Assert.Equal(["s created", "s enabled", "s disabled", "s enabled"], Seen);
    }

    [Fact]
    public void Switching_off_an_object_while_it_is_created_spares_its_later_components_and_children()
    {
        var o = new SceneObject("o") { Children = { Probe("child") } };
        // The object goes inactive within its first component's creation. That component is not
        // enabled, and the second one and the child are not even created.
        o.Add(new Probe("first", Seen) { Created = () => o.Active = false });
        o.Add(new Probe("second", Seen));

        Open(o);

        Assert.Equal(["first created"], Seen);
    }

    [Fact]
    public void A_component_that_fails_to_set_up_never_runs_and_harms_no_other()
    {
        Open(new SceneObject("o")
        {
            Components =
            {
                new Probe("bad", Seen) { Created = () => throw new InvalidOperationException("no wiring") },
                new Probe("good", Seen),
            },
        });

        Assert.DoesNotContain("bad frame", Seen);
        Assert.Contains("good frame", Seen);
        // One line in all: the failure is reported once and not again in later callbacks.
        Assert.Contains("no wiring", Assert.Single(Lines).Message);
    }

    [Fact]
    public void Objects_may_come_and_go_while_the_frame_callbacks_run()
    {
        var victim = Probe("victim");
        var spawner = new Probe("spawner", Seen);
        // Runs in the middle of the first frame. It clears itself first so that it acts only once.
        // The victim stands later in the scene, so its own frame callback has not come yet and
        // must be left out.
        spawner.FrameRuns = () =>
        {
            spawner.FrameRuns = null;
            victim.Active = false;
            spawner.Object.Children.Add(Probe("new"));
        };
        Open(new SceneObject("o") { Components = { spawner } }, victim);

        Assert.DoesNotContain("victim frame", Seen);
        Assert.DoesNotContain("new frame", Seen);
        Frames(1);
        // IndexOf gives -1 for a missing entry, which would pass as earlier; the Contains rules
        // that out.
        Assert.True(Seen.IndexOf("new start") < Seen.IndexOf("new frame") && Seen.Contains("new start"));
    }

    [Fact]
    public void Kept_objects_survive_a_load_and_everything_else_is_gone_before_the_new_scene_wakes()
    {
        var kept = Probe("kept");
        Open(kept, Probe("old"));
        Scenes.Keep(kept);
        Scenes.Define("Next", scene => scene.Add(Probe("new")));
        // Forgets the opening, so that the entries below come from the change of scene.
        Seen.Clear();

        Scenes.Load("Next");
        Frames(1);

        Assert.True(Seen.IndexOf("old destroyed") < Seen.IndexOf("new created"));
        Assert.DoesNotContain("kept destroyed", Seen);
        Assert.DoesNotContain("kept disabled", Seen);
        Assert.True(kept.ActiveInHierarchy);
    }

    [Fact]
    public void A_scene_on_top_leaves_the_active_scene_and_can_be_unloaded_once()
    {
        var first = Open(Probe("a"));
        Scenes.Define("Top", scene => scene.Add(Probe("top")));
        var load = Scenes.LoadAdditive("Top");
        // Loading is only requested here; the scene arrives with the next frame, and load.Scene is
        // used after that.
        Assert.False(load.IsDone);
        Frames(1);

        Assert.Same(first, Scenes.Active);
        var unload = Scenes.Unload(load.Scene!);
        // A second request is refused while the first is still waiting for its frame.
        Assert.Contains("being unloaded", Assert.Throws<InvalidOperationException>(() => Scenes.Unload(load.Scene!)).Message);
        Frames(1);
        Assert.True(unload.IsDone);
        Assert.Contains("top destroyed", Seen);
    }

    [Fact]
    public void A_moved_object_wakes_or_sleeps_with_its_new_parent()
    {
        var o = Probe("o");
        var hidden = new SceneObject("hidden") { Active = false };
        Open(o, hidden);
        o.Position = new(3, 4);
        (hidden.Position, hidden.Rotation, hidden.Scale) = (new(1, 1), 90, new(2, 2));
        var corner = Vector2.Transform(Vector2.One, o.WorldMatrix);

        o.SetParent(hidden);

        Assert.Equal("o disabled", Seen[^1]);
        Assert.InRange(Vector2.Distance(corner, Vector2.Transform(Vector2.One, o.WorldMatrix)), 0, 0.0001f);
        // The object's own Active was never changed, so leaving the hidden parent is enough to
        // enable it again.
        o.SetParent(null);
        Assert.Equal("o enabled", Seen[^1]);
    }

    [Fact]
    public void An_object_that_moves_while_it_is_created_is_enabled_after_its_creation_and_no_sibling_is_left_out()
    {
        var kept = new SceneObject("kept");
        kept.Add(new Probe("kept", Seen) { Created = () => { Scenes.Keep(kept); Seen.Add("kept is kept"); } });
        var mover = new SceneObject("mover");
        var shelf = new SceneObject("shelf");
        // The shelf stands before the group in the scene, so the mover lands under an object that
        // was already passed, and must still be enabled.
        mover.Add(new Probe("mover", Seen) { Created = () => shelf.Children.Add(mover) });
        var last = new SceneObject("last");
        // Changes the list of children while it is being gone through; the sibling that slides
        // forward must not be skipped.
        last.Add(new Probe("last", Seen) { Created = last.SetAsLastSibling });

        Open(kept, shelf, new SceneObject("group") { Children = { mover, last, Probe("sibling") } });

        Assert.Equal(["kept created", "kept is kept", "mover created", "last created", "sibling created"], Seen[..5]);
        // Exactly one entry each: an object that moved is neither forgotten nor enabled twice.
        Assert.All(["kept", "mover", "last", "sibling"], name => Assert.Single(Seen, $"{name} enabled"));
    }

    [Theory]
    [InlineData("frame")]
    [InlineData("physics step")]
    public void An_object_that_wakes_in_the_middle_of_a_frame_starts_before_anything_else_of_it_runs(string moment)
    {
        var sleeper = Probe("s");
        sleeper.Active = false;
        var waker = new Waker { InStep = moment != "frame", Sleeper = sleeper };
        Open(new SceneObject("waker") { Components = { waker } }, sleeper);
        waker.Sleeper = sleeper;

        // Four times the usual 0.02 seconds, which leaves room for further physics steps after the
        // one that wakes the sleeper.
        Frames(1, 0.08);

        Assert.Equal(["s created", "s enabled", "s start"], Seen[..3]);
        Assert.Contains("s late", Seen);
    }

    private sealed class Waker : Component
    {
        public bool InStep;
        public required SceneObject Sleeper;

        /// <summary>
        /// The check of Clock.Frame keeps the sleeper off during the first frame. With |= the value
        /// can only turn to true, so the callback not chosen by InStep changes nothing.
        /// </summary>
        protected override void OnPhysicsStep() => Sleeper.Active |= InStep && Clock.Frame > 1;
        protected override void OnFrame() => Sleeper.Active |= !InStep && Clock.Frame > 1;
    }

    [Fact]
    public void A_listener_that_fails_keeps_no_other_from_the_news_and_the_store_from_being_saved()
    {
        AppState.PauseChanged += _ => throw new InvalidOperationException("torn");
        AppState.PauseChanged += paused => Seen.Add($"paused {paused}");
        Prefs.SetInt("Coins", 1);

        AppState.SetPaused(true);

        Assert.Equal(["paused True"], Seen);
        Assert.Contains("torn", Assert.Single(Lines).Message);
        // The count is 1 in total, so SetInt has not saved by itself: the pause did, in spite of
        // the listener that threw.
        Assert.Equal(1, Prefs.Store.Saves);
    }
}
