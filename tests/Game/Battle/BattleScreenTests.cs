/*
 * Tests the controls of a battle: arrows, ice, invincibility, runes, speed and the ways out. Logic
 * and the learned skills are set before the battle that is to show them; then a test taps like a
 * player and reads the hero, the enemies and the menus. Several checks wait until just before and
 * just after the end of an effect, so a changed wait can spoil them. Approach and TapOn find an
 * enemy near the hero and touch him.
 */
namespace Dunmere.Tests.Battle;

/// <summary>What the player can do for the hero, and how he leaves.</summary>
public sealed class BattleScreenTests : RunningBattleTest
{
    /// <summary>
    /// Without defence and with round health, the losses can be read straight from the numbers.
    /// </summary>
    public BattleScreenTests() => (Logic.HP, Logic.DEF) = (5000, 0);

    [Fact]
    public void Every_arrow_flies_to_the_side_that_was_tapped_however_fast_the_thumbs_are()
    {
        CarryBow(arrows: 3);
        var game = Fight();
        ClearTheRoad();
        game.Tap("ArrowLeft").Step(3).Picture("hud-shot-left");
        Assert.Equal(-1, Hero.Get<Character>()!.Model!.Scale.X);
        // Two taps without a pause: the shots must keep their order and sides, as the three scales
        // below show.
        game.Tap("ArrowRight").Tap("ArrowLeft").Wait(0.5);

        Assert.Equal([-1f, 1, -1],
            Scenes.FindAll<DetectSide>(includeInactive: true).Where(arrow => arrow.isPlayer).Select(arrow => arrow.Object.Scale.X));
        Assert.True(Scenes.Find<DetectSide>()!.Object.WorldPosition.X < Hero.Object.WorldPosition.X - 5);
        Assert.False(Shows("ArrowLeft") || Shows("ArrowRight"));
        Assert.True(Shows("Spent ArrowLeft") && !Shows("Spent Freeze"));
        game.Wait(0.5);
        // After the last shot to the left he turns to the right again by himself.
        Assert.Equal(1, Hero.Get<Character>()!.Model!.Scale.X);
    }

    [Fact]
    public void An_arrow_hurts_with_the_power_of_the_bow()
    {
        CarryBow(arrows: 1);
        var game = Fight();
        var enemy = Approach(game).Get<FighterHealth>()!;
        game.Tap("ArrowRight").Until(() => enemy.LastDamage > 0, 2);
        Assert.Equal(DataManager.GetBowPower(Logic.Bow).Power, enemy.LastDamage);
    }

    [Fact]
    public void A_tapped_enemy_is_ice_for_as_long_as_the_skill_says()
    {
        Learn(1, IceSpell);
        // He must not kill the enemy whose ice is being timed.
        Logic.ATK = 0;
        var game = Fight();
        var enemy = Approach(game);
        TapOn(enemy);
        game.Wait(1.9).Picture("hud-frozen");
        Assert.Equal((ConditionState.Frozen, 5000), (enemy.Condition, HeroHealth.Current));
        Assert.False(Shows("Freeze"));

        // 1.9 + 0.2 = 2.1 seconds after the first tap the ice is gone, and the second tap finds no
        // charge left to renew it.
        game.Wait(0.2);
        TapOn(enemy);
        game.Step();
        Assert.Equal(ConditionState.Normal, enemy.Condition);
        game.Until(() => HeroHealth.Current < 5000, 5, "His first blow after the thaw");
    }

    [Fact]
    public void Ice_does_not_thaw_while_a_dialog_holds_the_hero()
    {
        Learn(1, IceSpell);
        Logic.ATK = 0;
        var game = Fight();
        TapOn(Approach(game));
        game.Wait(1.2);
        Menus.quitMenu.Show();
        // With the 1.2 seconds before, this is far longer than the two seconds or so that the ice
        // lasts, so ice that went on melting would be gone.
        game.Wait(6);
        Assert.Equal(5000, HeroHealth.Current);
        game.Tap("quit_no").Until(() => HeroHealth.Current < 5000, 5, "His first blow after the thaw");
    }

    [Fact]
    public void A_rune_that_runs_out_in_the_battle_takes_its_strength_its_shine_and_its_lamp()
    {
        (Logic.ATK, Logic.FoundBooster_4) = (100, true);
        var game = Fight();
        (DataManager.instance!.useTimerDoubleDamage, DunmereRemoteTuning.instance!.BoosterDoubleAtkMultiplier) = (true, 1.5f);
        Logic.SetTimer("doubleDamage_active", 1);
        // A mark for the end: the health must still be 4990 when the rune has gone, neither
        // refilled nor reduced.
        Hurt(10);
        var look = Hero.Object.GetInChildren<CharacterRig>()!;
        var lamp = (BoosterLamp)Interface.Find("Lamp doubleDamage")!;
        game.Wait(0.2);
        Assert.Equal((150, "150", true, true),
            (Hero.Object.GetInChildren<MeleeWeapon>()!.Area!.Damage, TextOf("Stat atk"), look.Material is not null, lamp.IsLit));

        // Moves the clock on without playing the two minutes, so that the rune runs out: 100 * 1.5
        // = 150 falls back to 100.
        game.Time.Advance(TimeSpan.FromMinutes(2));
        game.Wait(0.2);
        Assert.Equal((100, "100", false, false),
            (Hero.Object.GetInChildren<MeleeWeapon>()!.Area!.Damage, TextOf("Stat atk"), look.Material is not null, lamp.IsLit));
        Assert.Equal(4990, HeroHealth.Current);
    }

    [Fact]
    public void A_developer_may_play_faster_until_he_is_home()
    {
        // Not the first battle, which would have no way out.
        Logic.LevelItemAvailable = 1;
        var game = Fight();
        Assert.False(Shows("Speed"));
        DataManager.instance!.DebugBattleSpeedControlsEnabled = true;
        game.Step().Tap("Speed").Step();
        Assert.Equal((4, "x4"), (Clock.TimeScale, TextOf("Speed")));
        game.Tap("ExitBattle").Until(() => IsInHub);
        Assert.Equal(1, Clock.TimeScale);
        // The first tap here gives 1, so the x4 of the last battle was kept over the hub, where
        // time ran at 1.
        Play(game).Tap("Speed");
        Assert.Equal(1, Clock.TimeScale);
        game.Tap("Speed");
        Assert.Equal((4, 4 * Clock.BasePhysicsStep), (Clock.TimeScale, Clock.PhysicsStep));

        Universe.instance!.canResurrect = true;
        Hurt(100000);
        game.Until(() => Clock.TimeScale == 0);
        DunmereRewardActions.ResurrectFree();
        game.Until(() => HeroHealth.Current > 0 && Clock.TimeScale > 0, 5, "The revive");
        // The revive does not bring x4 back.
        Assert.Equal((1, Clock.BasePhysicsStep), (Clock.TimeScale, Clock.PhysicsStep));
    }

    [Fact]
    public void A_gate_that_is_unloaded_while_it_waits_lets_the_next_battle_open()
    {
        var game = StartGameInHub();
        Scenes.Define("Unfinished",
            static scene => scene.Add(new SceneObject("Gate") { Components = { new GameRND(), new StartPosition() } }));
        var load = Scenes.LoadAdditive("Unfinished");
        // Waits until the gate holds the hero; unloading it now must let go of him, or the next
        // battle could not begin.
        game.Until(() => !Menus.startMove, 2);
        Scenes.Unload(load.Scene!);
        Play(game.Wait(0.2));
    }

    [Fact]
    public void Charges_that_were_left_over_do_not_come_into_a_battle_without_the_skill()
    {
        Logic.LevelItemAvailable = 1;
        Logic.Iap4 = true;
        Learn(1, IceSpell, GoldenDome);
        var game = Fight();
        Assert.Equal((2, 2), (Hud.countFrozen, Hud.countInvincible));
        game.Tap("ExitBattle").Until(() => IsInHub);
        Learn(1);
        Play(game);
        Assert.Equal((0, 0), (Hud.countFrozen, Hud.countInvincible));
    }

    [Fact]
    public void A_second_invincibility_lasts_its_full_time_although_the_first_one_ends_before()
    {
        // Two charges of three seconds.
        Learn(3, GoldenDome);
        var game = Fight();
        game.DoubleClick(Interface.Find("Invincible")!);
        Assert.Equal(1, Hud.countInvincible);
        // This leads to 1.7 + 2.8 = 4.5 seconds after the first charge, which ends at 3, and 2.8
        // after the second, which ends at 4.7.
        game.Wait(1.7).Tap("Invincible").Wait(2.8).Picture("hud-invincible");
        Hurt(100);
        Assert.Equal(5000, HeroHealth.Current);
        Assert.False(Shows("Invincible"));

        game.Wait(0.3);
        Hurt(100);
        // The blow costs 100; the range leaves room for a blow from an enemy as well.
        Assert.InRange(HeroHealth.Current, 4800, 4900);
    }

    [Fact]
    public void The_first_battle_has_no_way_out()
    {
        Fight();
        Assert.False(Shows("ExitBattle"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_leaves_neither_wins_nor_dies_while_the_cover_comes_down(bool isAtTheFinish)
    {
        Logic.LevelItemAvailable = 1;
        var game = Fight();
        // Brings him to the finish first, so that after the exit tap he can arrive there without
        // further steps.
        if (isAtTheFinish) SkipToFinish();
        game.Tap("ExitBattle");
        if (isAtTheFinish) SkipToFinish(steps: 0);
        else Hurt(100000);
        game.Until(() => IsInHub);
        Assert.Equal((0, 1, false, false), (Logic.Step, Logic.LevelItemAvailable, Menus.winMenu!.onScene, DataManager.RuntimePlayerLost));
    }

    [Fact]
    public void A_window_taller_than_wide_shows_the_hero_and_whom_he_fights()
    {
        var game = Fight();
        game.Resize(540, 960);
        var enemy = Approach(game);
        game.Wait(0.5).Picture("hud-tall");
        foreach (var fighter in (Character[])[Hero.Get<Character>()!, enemy])
        {
            Assert.InRange(Camera.Main!.ToScreen(new(fighter.Box.Left, 0)).X, 0, 540);
            Assert.InRange(Camera.Main!.ToScreen(new(fighter.Box.Right, 0)).X, 0, 540);
        }
    }

    /// <summary>Waits until somebody who can fight stands close before the hero.</summary>
    private static Character Approach(HeadlessHost game)
    {
        Enemy? found = null;
        // Obstacles are passed over; the callers need someone who can be hurt or frozen and who
        // strikes back.
        game.Until(() => (found = Scenes.FindAll<Enemy>()
            .FirstOrDefault(e => !e.obstacle && e.Object.WorldPosition.X - Hero.Object.WorldPosition.X < 8)) is not null);
        return found!.Get<Character>()!;
    }

    private static void TapOn(Character enemy)
    {
        var pixel = Camera.Main!.ToScreen(enemy.Box.Middle);
        Input.PointerDown(pixel);
        Input.PointerUp(pixel);
    }
}
