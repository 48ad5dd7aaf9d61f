/*
 * Builds small trees of objects, opens them as scenes and checks lookup, messages, activity and
 * destruction. Tags give objects a searchable name. Notices and callbacks write to the inherited
 * Seen list and errors arrive in Lines, so most checks compare those lists after Frames or
 * GameLoop.Step has moved time. Nothing starts, and nothing destroyed disappears, until a frame
 * has run.
 */
namespace Engine.Tests;

/// <summary>The tree of objects: what is found in it, who hears a message, and when a thing is gone.</summary>
public sealed class SceneObjectTests : EngineTest
{
    private interface INamed
    {
        string Name { get; }
    }

    private sealed class Tag(string name) : Component, INamed
    {
        public string Name => name;
    }

    private static SceneObject Tagged(string name, params SceneObject[] children) =>
        new(name) { Components = { new Tag(name) }, Children = { children } };

    private static string Names(IEnumerable<INamed> found) => string.Join(' ', found.Select(tag => tag.Name));

    [Fact]
    public void Searches_go_depth_first_with_parents_before_children_and_know_the_inactive()
    {
        var root = Tagged("root", Tagged("a", Tagged("twin")), Tagged("twin"), Tagged("b"));
        var (a, deepTwin) = (root.Children[0], root.Children[0].Children[0]);
        var asleep = Tagged("asleep");
        a.Active = asleep.Active = false;
        Open(asleep, root);

        // AllInChildren also walks the switched-off branch "a". FindAll leaves out that branch
        // with its active "twin", and the root "asleep".
        Assert.Equal("root a twin twin b", Names(root.AllInChildren<INamed>()));
        Assert.Equal("root twin b", Names(Scenes.FindAll<INamed>()));
        Assert.Equal(("root", "asleep"), (Scenes.Find<INamed>()!.Name, Scenes.Find<INamed>(includeInactive: true)!.Name));
        // FindDeep enters "a" before the second child, so it finds the deep twin although that
        // branch is off. FindObject skips the branch and gets the other twin.
        Assert.Equal([deepTwin, deepTwin, root.Children[1], null],
            new[] { root.FindDeep("twin"), root.Find("a/twin"), Scenes.FindObject("twin"), root.Find("b/twin") });

        var bare = new SceneObject();
        deepTwin.Children.Add(bare);
        Assert.Same(deepTwin, bare.GetInParents<Tag>()!.Object);

        // The children a, twin, b become b, a, twin, and then b, twin, a.
        root.Children[2].SiblingIndex = 0;
        a.SetAsLastSibling();
        Assert.Equal("root b twin a twin", Names(root.AllInChildren<INamed>()));
    }

    [Fact]
    public void A_message_reaches_every_component_that_understands_it()
    {
        var middle = Tagged("first", Tagged("below"));
        middle.Add(new Probe("deaf", []));
        middle.Add(new Tag("second"));
        Open(Tagged("above", middle));

        // The throw comes before Seen.Add, so "first" leaves just a logged error and "second" is
        // still reached. "above" and "below" stay out: Send goes neither up nor down the tree.
        middle.Send<INamed>(tag => Seen.Add(tag.Name == "first" ? throw new InvalidOperationException("torn") : tag.Name));
        middle.Send<IDisposable>(_ => Seen.Add("nobody"));

        Assert.Equal(["second"], Seen);
        Assert.Contains("torn", Assert.Single(Lines).Message);
    }

    [Fact]
    public void What_is_switched_off_and_on_for_hours_leaves_nothing_behind()
    {
        var lamp = Tagged("lamp");
        Open(lamp);

        // Others of this process keep or free some hundred kilobytes meanwhile. Of being switched off and on, not even a
        // reference may stay.
        const int Switches = 400_000;
        var before = GC.GetTotalMemory(forceFullCollection: true);
        for (var i = 0; i < Switches; i++) lamp.Active = !lamp.Active;
        // A reference takes 8 bytes in a 64-bit process, so even one kept at every second switch
        // would give 4 bytes per switch and break the limit of 1.
        Assert.InRange((GC.GetTotalMemory(forceFullCollection: true) - before) / (double)Switches, -8, 1);
    }

    [Fact]
    public void The_own_switch_the_parents_and_the_components_are_three_things()
    {
        var child = Probe("child");
        var probe = child.Get<Probe>()!;
        var parent = new SceneObject { Children = { child } };
        Open(parent);

        // No frame has run yet, so the probe hasn't started. Its start has to wait until its own
        // switch and the parent's are both on again.
        probe.Enabled = false;
        Assert.Equal((true, true, false), (child.Active, child.ActiveInHierarchy, probe.IsActiveAndEnabled));
        parent.Active = false;
        probe.Enabled = true;
        Assert.Equal((true, false, false), (child.Active, child.ActiveInHierarchy, probe.IsActiveAndEnabled));
        parent.Active = true;
        Frames(1);
        Assert.True(probe.IsActiveAndEnabled);
        // Counts the entries equal to "child start", so the other notices in Seen don't disturb
        // it.
        Assert.Single(Seen, "child start");
    }

    [Fact]
    public void A_copy_of_a_template_is_created_and_enabled_at_once_and_starts_later()
    {
        var scene = Open();
        scene.Add(new Template("enemy", () => Probe("enemy")).Create());
        Assert.Equal(["enemy created", "enemy enabled"], Seen);
        Frames(1);
        Assert.Equal("enemy start", Seen[2]);
    }

    [Fact]
    public void What_is_destroyed_lasts_to_the_end_of_the_frame_or_of_its_delay_and_is_missing_then()
    {
        SceneObject now = Tagged("now"), later = Tagged("later"), stays = Tagged("stays");
        var (tag, taken) = (now.Get<Tag>(), stays.Get<Tag>()!);
        Open(now, later, stays);
        Clock.TimeScale = 0;

        now.Destroy();
        later.Destroy(after: 1);
        taken.Destroy();
        // Drawing comes before the removal at the end of the frame, so the object still exists
        // inside the callback.
        GameLoop.Step(0.02, draw: () => Seen.Add($"drawn: {now.Exists()}"));
        Assert.Equal(["drawn: True"], Seen);
        Assert.Equal((false, null, false, true), (now.Exists(), tag.Alive(), taken.Exists(), stays.Exists()));

        // The delay runs on game time, so these frames at scale 0 don't count. At scale 2, 24
        // frames of 0.02 s make 0.96 s, and two more make 1.04 s.
        Frames(100);
        Clock.TimeScale = 2;
        Frames(24);
        Assert.True(later.Exists());
        Frames(2);
        Assert.False(later.Exists());
    }
}
