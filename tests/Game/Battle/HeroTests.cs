/*
 * Checks the hero's health, shield, boosters and rescues by frame-exact runs. The tests write the
 * shared values in Logic and DataManager first and build the hero afterwards, either alone through
 * Make or inside a whole battle through BattleRun. They then hurt him or let frames pass, and
 * compare exact numbers, so the order of writing, building and stepping matters.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>The hero's numbers, boosters, regeneration and last chances.</summary>
public sealed class HeroTests : BattleTest
{
    /// <summary>
    /// Opens a scene with nothing but the hero and, if given, the rules, which are put in front of
    /// him in the list of roots. Values in Logic must be set before this call, because the update
    /// and the two frames in here already work with them.
    /// </summary>
    private static (Player Player, FighterHealth Health) Make(DataManager? rules = null)
    {
        var health = new FighterHealth { isPlayer = true };
        var player = new Player();
        var roots = new List<SceneObject> { new(HeroObject.Name) { Components = { health, player } } };
        if (rules is not null) roots.Insert(0, new SceneObject("Rules") { Components = { rules } });
        Open([.. roots]);
        player.ManualUpdate();
        Frames(2);
        return (player, health);
    }

    [Fact]
    public void Double_health_raises_the_shield_too_and_a_booster_that_ends_takes_only_the_maximum()
    {
        (Logic.HP, Logic.DEF, Logic.ATK) = (100, 40, 30);
        DataManager.RuntimeDoubleHPActive = true;
        var (player, health) = Make();
        Assert.Equal((150, 60, 30), (player.health, player.shield, player.attack));
        // The booster made 100 and 40 into 150 and 60. Of the 80 damage the shield takes 60 and
        // health 20, leaving 130, which the lower maximum then cuts to 100.
        health.Damage(80, null, 0, 0, default);
        DataManager.RuntimeDoubleHPActive = false;
        player.RefreshStatsPreservingCurrentVitals();
        Frames(2);
        Assert.Equal((100, 100, 0, 40), (health.Current, health.Maximum, health.CurrentShield, health.MaximumShield));
    }

    /// <summary>
    /// With a maximum of 150, 10 percent heals 15 and 1 percent heals 1, the half being dropped. At
    /// 40 he is no longer low enough to heal.
    /// </summary>
    [Theory]
    [InlineData(1, 30, 31)]
    [InlineData(10, 30, 45)]
    [InlineData(10, 40, 40)]
    public void He_regenerates_only_while_he_is_low(int percent, int health, int after)
    {
        Logic.HP = 150;
        Logic.Regen = percent;
        var (player, life) = Make();
        life.Current = health;
        player.StartFeatures();
        // Fifty frames make a second, so 51 take him just past one tick of healing.
        Frames(51);
        Assert.Equal(after, life.Current);
    }

    [Fact]
    public void Before_a_master_who_cannot_fall_yet_he_heals_for_a_minute_only()
    {
        (Logic.HP, Logic.Regen, DataManager.RuntimePrestigeGateHit) = (150, 10, true);
        var (player, life) = Make();
        player.StartFeatures();
        Assert.Equal([45, 30], new[] { 50, 15 }.Select(HealthAfter));

        // The waits add up over the calls: the first tick is measured after about 50 seconds and
        // the second after about 66, when the minute is over and 30 stays 30.
        int HealthAfter(int seconds)
        {
            Frames(50 * seconds);
            life.Current = 30;
            Frames(51);
            return life.Current;
        }
    }

    [Fact]
    public void The_second_wind_saves_him_once()
    {
        Logic.SetPrestigePerkLevel("wind", 1);
        Logic.HP = 5;
        Logic.DEF = 0;
        var (_, health) = Make(new DataManager
        {
            secondWindChanceBonus = 80,
            prestigePerkDatabase = new()
            {
                perks = [new() { ID = "wind", EffectKey = PrestigePerkEffectKey.SurviveFatalHitRestoreHp, EffectValue = 30 }],
            },
        });
        health.Damage(99, null, 0, 0, default);
        Assert.Equal(2, health.Current);
        // Thirty percent of 5 is 1.5, which shows as 2. A second blow in the same moment does no
        // harm, but 55 frames later the protection is gone and so is the rescue.
        health.Damage(99, null, 0, 0, default);
        Assert.Equal(2, health.Current);
        Frames(55);
        health.Damage(99, null, 0, 0, default);
        Assert.Equal(0, health.Current);
    }

    [Fact]
    public void The_last_charge_of_a_booster_still_serves_the_battle_that_spends_it()
    {
        (Logic.DoubleDamageCount, Logic.BoostXPCount) = (1, 3);
        var scene = BattleRun.Load(0);
        Frames(2);
        // Spending lowers the count from 1 to 0 but leaves the booster active for this battle.
        // Only the next load finds no charge and turns it off.
        Universe.SpendBoosters();
        Assert.Equal((0, true, 2, true),
            (Logic.DoubleDamageCount, DataManager.RuntimeDoubleDamageActive, Logic.BoostXPCount, DataManager.RuntimeXpBoostActive));
        BattleRun.Unload(scene);
        BattleRun.Load(0);
        Frames(2);
        Assert.False(DataManager.RuntimeDoubleDamageActive);
    }

    [Fact]
    public void Who_has_won_can_neither_die_nor_win_again()
    {
        BattleRun.Load(0);
        Frames(2);
        Assert.True(Universe.instance!.TryWin());
        Frames(60);
        HeroHealth.Damage(100000, null, 0, 0, Vector2.UnitX);
        Assert.True(Hero.Get<Character>()!.IsAlive);
        Assert.False(Universe.instance.TryWin());
        Assert.Equal(0, Logic.Step);
    }
}
