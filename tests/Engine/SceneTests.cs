/*
 * Loads a defined scene on top of an open one and checks notices, faults, waiting and unloading.
 * The constructor opens a host object and registers "Top", whose probe reports to Seen. Loads are
 * finished by running frames, so the tests step the loop before they look at a result.
 */
using System.Collections;

namespace Engine.Tests;

/// <summary>Scenes that are loaded on top, also when that goes wrong.</summary>
public sealed class SceneTests : EngineTest
{
    /// <summary>
    /// Has a list of its own, because the tests expect Seen to hold nothing of the host.
    /// </summary>
    private readonly Probe _host = new("host", []);

    public SceneTests()
    {
        Open(new SceneObject { Components = { _host } });
        Scenes.Define("Top", scene => scene.Add(Probe("top")));
    }

    [Fact]
    public void A_scene_that_is_switched_off_at_its_notice_never_starts()
    {
        // The notice comes after creation and enabling but before the first start, so switching
        // off here still prevents it.
        Scenes.SceneLoaded += (scene, _) => scene.Roots[0].Active = false;
        Scenes.LoadAdditive("Top");
        Frames(3);
        Assert.Equal(["top created", "top enabled", "top disabled"], Seen);
    }

    [Fact]
    public void A_load_may_be_refused_or_hang_and_who_waits_goes_on_when_it_is_done()
    {
        Scenes.Fault = _ => SceneFault.Refuse;
        Assert.Throws<InvalidOperationException>(() => Scenes.LoadAdditive("Top"));

        Scenes.Fault = _ => SceneFault.Hang;
        var load = Scenes.LoadAdditive("Top");
        load.Completed += _ => Seen.Add("completed");
        _host.StartRoutine(Waits());
        Frames(10);
        Assert.Empty(Seen);

        // The fault also holds a load that has already begun, and clearing it lets that load
        // finish.
        Scenes.Fault = null;
        Frames(2);
        // A handler added after completion is called at once, without another frame.
        load.Completed += _ => Seen.Add("told late");
        Assert.Equal(["completed", "goes on", "told late"], Seen.Where(line => !line.StartsWith("top", StringComparison.Ordinal)));

        IEnumerator Waits()
        {
            yield return load;
            Seen.Add("goes on");
        }
    }

    [Fact]
    public void Each_load_is_a_scene_of_its_own_and_what_has_moved_out_outlives_it()
    {
        var (first, second) = (Scenes.LoadAdditive("Top"), Scenes.LoadAdditive("Top"));
        Frames(1);
        Assert.NotEqual(first.Scene!.Handle, second.Scene!.Handle);
        var (moved, left) = (first.Scene.Roots[0], second.Scene.Roots[0]);
        // Adding a root to another scene moves it there, so unloading its first scene no longer
        // destroys it.
        Scenes.Active!.Add(moved);
        Scenes.SceneUnloaded += scene => Seen.Add($"{scene} unloaded");

        Scenes.Unload(first.Scene);
        Scenes.Unload(second.Scene);
        Frames(1);

        Assert.Equal((true, false, false), (moved.Exists(), left.Exists(), first.Scene.IsLoaded));
        Assert.Equal(2, Seen.Count(line => line == "Top unloaded"));
    }
}
