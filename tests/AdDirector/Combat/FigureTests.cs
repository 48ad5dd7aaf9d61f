/*
 * Checks how combat actors drive the game's real figures: their motions, tints, clothes, health
 * bars and tap marks. `Show` puts a rig on the hero's "Visual" child, links it to the actor
 * through an animator for heroes or monsters, and opens the stage with the automatic fight
 * switched off. The tests then call the actor or adapter directly and read the rig or the
 * interface after some time. Whatever has to be there at the start, such as a health bar or
 * catalog entries, is added before `Show`.
 */
using Dunmere;
using SkiaSharp;

namespace AdDirector.Tests;

/// <summary>Staged actors on the game's real figures.</summary>
public sealed class FigureTests : StagedFightTest
{
    /// <summary>
    /// Ids are matched without regard to case or outer blanks. The same motion can answer to
    /// different ids: "attack" strikes for the hero, "hit" for the grunt.
    /// </summary>
    [Theory]
    [InlineData("hero", "attack", "Strike")]
    [InlineData("hero", " BowShot ", "Shoot")]
    [InlineData("hero", "Cheer", "Cheer")]
    [InlineData("grunt", "hit", "Strike")]
    [InlineData("grunt", "die", "Death")]
    public void An_animation_id_finds_the_motion_of_each_kind_of_figure(string figure, string id, string motion)
    {
        var rig = Show(figure);
        Hero.PlayMoveAnimation(30);
        Assert.Equal(("Run", 1.8f), (rig.Animator.Playing!.Name, rig.Animator.Speed));
        Hero.PlayAnimation(id);
        Assert.Equal(motion, rig.Animator.Playing.Name);
        // An id without a motion falls back to "Idle", and the speed of the run must not linger.
        Hero.PlayAnimation("ravo");
        Assert.Equal(("Idle", 1f), (rig.Animator.Playing.Name, rig.Animator.Speed));
    }

    [Fact]
    public void A_frozen_figure_stands_still_in_blue_also_between_blinks_and_thaws_to_its_own_colour()
    {
        var rig = Show("grunt");
        Hero.FreezeFor(1);
        // In the ice the attack must not start: the rig stays in "Idle" at speed 0.
        Hero.PlayAnimation("attack");
        Hero.ApplyDamage(1, allowCrit: false);
        Assert.Equal((Hero.hitColor, 0f, "Idle"), (rig.Colour, rig.Animator.Speed, rig.Animator.Playing!.Name));
        // The hit's blink is over but the second of ice is not, so the colour has to go back to
        // the ice, not to white.
        Host.Wait(0.6);
        Assert.Equal(Hero.frozenColor, rig.Colour);
        Hero.ResetHealth(60, 0);
        // 1.1 seconds after the freeze the ice has run out, and both colour and speed are the
        // figure's own again.
        Host.Wait(0.5);
        Assert.Equal((SKColors.White, 1f), (rig.Colour, rig.Animator.Speed));
    }

    [Fact]
    public void A_master_who_is_killed_in_the_ice_falls_once_and_in_his_own_colours()
    {
        Setup.playOnStart = false;
        var figure = AdFigure.ReadAll()["stump"].Create();
        Stage.Children.Add(figure);
        Open(Stage);
        var (master, rig, falls) = (figure.Get<DunmereAdCombatActor>()!, figure.GetInChildren<CharacterRig>()!, new HashSet<int>());
        master.FreezeFor(1);
        Host.Wait(0.5);
        // The blow comes halfway through the ice, so death has to lift both the tint and the
        // halted animation.
        master.ApplyDamage(master.currentHealth, allowCrit: false);
        for (var i = 0; i < 100; i++)
        {
            Host.Step();
            // Gathers the animator's turn in each frame of "Death". A single value over 100 frames
            // means that the motion was not begun again.
            if (rig.Animator.Playing!.Name == "Death") falls.Add(rig.Animator.Turn);
            Assert.Equal(Tints.None, rig.Colour);
        }
        Assert.Single(falls);
    }

    [Fact]
    public void A_build_dresses_the_hero_by_id_number_or_name_and_takes_off_what_it_lacks()
    {
        var rig = Show("hero");
        var looks = SpriteCollection.Active = Wardrobe.Bare();
        looks.MeleeWeapon1H.AddRange([new("a.Short"), new("a.Long")]);
        looks.Shields.Add(new("a.Round"));
        looks.Capes.Add(new("a.Red"));
        rig.Equip(RigLayer.Helmet, new("old"));
        var build = new DunmereAdBuildSnapshot { heroVisual = { capeId = "a.Red", hairId = "unknown" } };
        (build.equipped.weapon.itemId, build.equipped.shieldItem.itemId) = ("1", "Round");
        DunmereAdBuildSnapshotApplier.Apply(Hero, build);
        // The old helmet is gone because the build names none, while missing armor leaves rags
        // rather than nothing.
        Assert.Equal(["a.Long", "a.Round", "a.Red", Wardrobe.Rags, null],
            new[]
            {
                RigLayer.MeleeWeapon1H, RigLayer.Shield, RigLayer.Cape, RigLayer.Armor, RigLayer.Helmet,
            }.Select(l => rig.LookOf(l)?.Id));
        // A hair id that is not found must not leave the hero bald.
        Assert.False(rig.IsBare(RigLayer.Hair));
    }

    [Fact]
    public void A_bar_drops_at_once_its_rest_follows_and_it_goes_with_its_owner()
    {
        var (now, rest) = (new AdWorldFill(), new AdWorldFill());
        var bar = new SceneObject { Components = { new DunmereAdActorHealthBar { foreground = now, delayedForeground = rest } } };
        Hero.Object.Children.Add(bar);
        Show("hero");
        Hero.ApplyDamage(70, allowCrit: false);
        Host.Wait(0.1);
        // 70 of 100 health are gone, so the front bar stands at 0.3 at once. The one behind has
        // covered half the way from 1 after 0.1 seconds.
        Assert.Equal(0.3f, now.Amount, 0.001f);
        Assert.Equal(0.65f, rest.Amount, 0.001f);
        Hero.ApplyDamage(70, allowCrit: false);
        Host.Step();
        Assert.False(bar.Active);
    }

    [Fact]
    public void A_tap_is_shown_on_its_point_for_a_second_but_only_by_a_widget()
    {
        Adapter.catalog!.vfx =
        [
            new("tap", new Template("Tap", () => new Widget("Tap") { Width = 80, Height = 80 })),
            new("hit", Plain("")),
        ];
        Show("hero");
        Assert.False(Adapter.PlayScreenFeedback("hit", default, 1));
        Assert.True(Adapter.PlayScreenFeedback("tap", new(300, 100), 2));
        // Looks just before and, with the next wait, just after the one second for which the mark
        // stays.
        Host.Wait(0.9);
        Assert.Equal(new Vector2(300, 100), Vector2.Round(AdScreen.PointOf(Interface.Find("Tap")!)!.Value));
        Host.Wait(0.2);
        Assert.Null(Interface.Find("Tap"));
    }

    private CharacterRig Show(string figure)
    {
        // Has to be set before the stage opens, or the setup would start a fight that moves and
        // animates the hero as well.
        Setup.playOnStart = false;
        var rig = Hero.Object.Find("Visual")!.Add(new CharacterRig(figure));
        Hero.animator = figure == "hero" ? AdAnimator.ForHero(rig) : AdAnimator.ForMonster(rig);
        Open(Stage);
        return rig;
    }
}
