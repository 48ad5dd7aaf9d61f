/*
 * Follows the root of the screens through a start with saved progress, the counting of played
 * time, a skipped story and the loading of extra scenes. The tests drive the game frame by frame,
 * because scene changes and time take effect only as frames pass.
 */
namespace Dunmere.Tests;

/// <summary>What the root of the screens does beside the battles: the start, the played time, the ways to the hub.</summary>
public sealed class MenuManagerTests : GameTest
{
    [Fact]
    public void A_second_start_passes_the_story_and_keeps_the_hero()
    {
        (Logic.Level, Logic.HP) = (7, 90);
        StartGameInHub().Step();
        Assert.True(IsInHub);
        Assert.Equal((7, 90), (Logic.Level, Logic.HP));
        Assert.Equal(0, Assets.HandlesOf("comics-atlas"));
    }

    [Fact]
    public void Played_time_counts_whole_seconds_but_not_those_of_a_pause()
    {
        var game = StartGameInHub();
        // A quarter is exact in binary, so the frames add up to whole seconds without rounding
        // errors.
        game.FrameSeconds = 0.25;
        var before = Logic.Time;
        game.Wait(10);
        Assert.Equal(before + 10, Logic.Time);
        AppState.SetPaused(true);
        game.Wait(10);
        AppState.SetPaused(false);
        // These four frames do not yet complete a second and the next step does: one frame around
        // the pause goes uncounted.
        game.Wait(1);
        Assert.Equal(before + 10, Logic.Time);
        game.Step();
        Assert.Equal(before + 11, Logic.Time);
    }

    [Fact]
    public void A_skipped_story_leads_to_the_hub_though_nothing_is_to_be_unloaded()
    {
        var game = StartGameInHub();
        Menus.upgradeMenu.Hide();
        Menus.skipMenu.Show();
        game.Step(2).Tap("skip").Until(() => IsInHub);
        Assert.False(Menus.skipMenu.onScene);
    }

    [Fact]
    public void A_scene_that_is_asked_for_while_it_goes_comes_again_once()
    {
        var game = StartGameInHub();
        Scenes.Define("Extra", _ => Seen.Add("built"));
        Assert.True(Menus.TryLoadAdditiveScene("Extra"));
        game.Step(3);
        // The calls run from left to right: the scene is there, so loading is refused, the first
        // unloading is accepted, and the second is refused because one is under way.
        Assert.Equal((false, true, false),
            (Menus.TryLoadAdditiveScene("Extra"), Menus.TryUnloadScene("Extra"), Menus.TryUnloadScene("Extra")));
        // While the scene is still going, one new request is kept and a further one refused, so
        // the builder runs twice in all.
        Assert.Equal((true, false), (Menus.TryLoadAdditiveScene("Extra"), Menus.TryLoadAdditiveScene("Extra")));
        game.Step(6);
        Assert.Equal(["built", "built"], Seen);
        Assert.NotNull(Scenes.Get("Extra"));
    }
}
