/*
 * Checks the display side of a staged fight by moving the hero or letting him fight, and then
 * reading widgets, positions and log lines. Tests that need only movement open the stage
 * themselves and place the hero with `Walk`, a frame for each place. Those that need blows or
 * charges call `Begin`, which also starts recording hits. Components and actors are set up before
 * the stage opens, since they are read from then on.
 */
namespace AdDirector.Tests;

/// <summary>What goes with a fight and decides nothing: bar, signals, camera and grass.</summary>
public sealed class DisplayTests : StagedFightTest
{
    /// <summary>
    /// Of three markers, number n stands at (n - 1) / 2 of the bar. A start at 2 thus fills half of
    /// it before a step is made, and an end at 2 stops it at half however far the hero goes. An end
    /// of 0 lets it run to the last marker.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 4, 0.25f, 1)]
    [InlineData(1, 0, 30, 1, 3)]
    [InlineData(2, 0, 0, 0.5f, 2)]
    [InlineData(1, 2, 30, 0.5f, 2)]
    public void The_bar_fills_between_its_start_and_its_end_and_never_goes_back(int start, int end, float x, float filled, int reached)
    {
        var fill = new Image { Name = "fill" };
        var bar = new DunmereAdLevelProgressBar
        {
            startMarkerNumber = start, endMarkerNumber = end,
            defaultMarkerPrefab = new Template("Dot", () => new Widget { Children = { new Widget("Reached") } }),
        };
        var slider = new Widget("slider") { Components = { bar }, Children = { fill } };
        Open(Stage, new Canvas { Children = { slider } });

        // The step back to -5 must take nothing off what was filled at x.
        Walk(x, -5);

        Assert.Equal(filled, fill.Filled, 3);
        Assert.Equal(reached, slider.Children.Count(marker => marker.Find("Reached") is { Active: true }));
    }

    [Fact]
    public void Points_of_the_stage_stand_evenly_on_the_bar_and_a_victory_fills_it()
    {
        var bar = Stage.Add(new DunmereAdLevelProgressBar());
        // Added out of order on purpose: the bar has to sort the points by place, to 0, 2 and 40.
        foreach (var x in new[] { 40, 0, 2 })
            Stage.Children.Add(new SceneObject { Position = new(x, 0), Components = { new DunmereAdLevelProgressPoint() } });
        Open(Stage);

        // The points stand at 0, 0.5 and 1 of the bar. 21 is halfway from 2 to 40, so progress is
        // 0.5 + 0.25 = 0.75.
        Walk(21);
        Assert.Equal(0.75f, bar.Progress, 3);
        bar.MarkResolvedVictory();
        Assert.Equal(1, bar.Progress);
    }

    [Fact]
    public void Signals_pulse_for_the_hero_alone_also_under_another_name_and_can_be_tapped()
    {
        // The foe's blows are sure crits, yet the "Critical" icon must stay still, since it speaks
        // for the hero's own.
        Place("foe", 1.1f, health: 1000).critPercent = 100;
        Setup.hero!.stats.invincibleCharges = 1;
        Widget[] icons = [Icon("Critical"), Icon("Health"), Icon("In_vinsible")];
        Stage.Children.Add(new Canvas
        {
            Components = { new DunmereAdCombatSignalHud() },
            Children = { new Row("combat_signals") { Children = { icons } } },
        });
        Begin();

        Host.Until(() => Hero.currentHealth < Hero.maximumHealth).Step();
        Assert.Equal(["Health"], Pulsing());
        Assert.Equal(0.55f, icons[0].Opacity);
        // The wait lets the pulse of "Health" run out, so that only the tapped icon is left
        // pulsing.
        Host.Wait(0.4).Tap("In_vinsible").Step();
        Assert.Equal(["In_vinsible"], Pulsing());
        Assert.True(Hero.IsInvulnerable);

        static Widget Icon(string name) => new(name) { Width = 90, Height = 90, Children = { new Widget("trigger") } };
        // A pulse is read from the icon's "trigger" child, which is active as long as it lasts.
        IEnumerable<string> Pulsing() => icons.Where(icon => icon.Find("trigger")!.Active).Select(icon => icon.Name);
    }

    [Fact]
    public void The_ice_button_counts_down_and_goes_with_the_last_charge()
    {
        var foe = Place("foe", 3, health: 1000);
        Setup.hero!.stats.frozenCharges = 2;
        var count = new Label { Name = "Text" };
        var ice = new Button { Name = "Ice", Width = 90, Height = 90, Children = { count } };
        Stage.Children.Add(new Canvas { Components = { new DunmereAdCombatHudControls() }, Children = { ice } });
        Begin();

        Host.Step().Tap("Ice");
        Assert.Equal((true, "1"), (foe.IsControlFrozen, count.Text));
        // This takes the second and last charge, and the button goes instead of showing 0.
        Host.Tap("Ice");
        Assert.False(ice.Active);
    }

    [Fact]
    public void The_camera_frames_a_pair_until_the_hero_walks_on()
    {
        var foe = Place("foe", 1.1f, health: 70);
        Place("next", 40);
        (Adapter.actorRoot, Setup.afterEnemyDeathDelay) = (Stage, 1);
        var camera = new SceneObject
        {
            Components = { new DunmereAdCameraFollow { followSharpness = 0, centerCombatPair = true, pairFraming = [new(foe, -2)] } },
        };
        Open(Stage, camera);

        // 0.8 seconds lie within the delay of 1 set above, so the pair's offset of -2 still holds
        // although the foe is dead.
        Host.Until(() => !foe.IsAlive).Wait(0.8);
        Assert.Equal(-2, camera.Position.X - Hero.X, 1);
        // Now 2.3 seconds after the death the hero is on his way to "next", and the camera is back
        // at its offset without a pair, 1.25.
        Host.Wait(1.5);
        Assert.Equal(1.25f, camera.Position.X - Hero.X, 0.01f);
    }

    [Fact]
    public void A_layer_moves_against_the_camera_but_not_for_the_way_made_while_that_was_off()
    {
        var camera = Hero.Object.Add(new DunmereAdParallaxCamera());
        var layer = new SceneObject { Components = { new DunmereAdParallaxElement { horizontalSpeed = 0.5f } } };
        Open(Stage, layer);

        Walk(2);
        camera.moveParallax = false;
        Walk(12);
        camera.moveParallax = true;
        // The first 12 only repeats the place at which the layer was switched on again. The steps
        // 0 to 2 and 12 to 14 count, 4 units at half speed against the camera: -2. With the 10
        // units between them it would be -7.
        Walk(12, 14);

        Assert.Equal(-2, layer.Position.X);
    }

    [Fact]
    public void Grass_sways_when_the_hero_leaves_it_or_leaps_it_but_not_twice_at_once()
    {
        var stranger = Place("", 0);
        Open(Stage, new SceneObject("Tuft")
        {
            Position = new(5, 0),
            Components = { new Animator(), new DunmereAdGrassTrigger { debugTrigger = true } },
        });

        // The stranger passes the tuft at 5 and the hero then stops inside it; neither may make it
        // sway.
        stranger.X = 9;
        Walk(0, 5, 5.2f);
        Assert.None(Lines);
        // Stepping out to 6 sways it. The leap back over it to 4 comes a frame later, while it
        // still sways, and adds no line.
        Walk(6, 4);
        Assert.Single(Lines);
        Host.Wait(0.3);
        // With the first sway over, a leap from 4 to 6 counts, though no frame finds the hero in
        // the grass.
        Walk(6);
        Assert.Equal(2, Lines.Count);
    }

    /// <summary>
    /// Sets the hero down without walking him. The frame after each place lets components see it,
    /// and a wide gap between two places is a leap.
    /// </summary>
    private void Walk(params float[] places)
    {
        foreach (var x in places)
        {
            Hero.X = x;
            Host.Step();
        }
    }
}
