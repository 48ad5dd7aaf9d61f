/*
 * Tests the arithmetic of a single FighterHealth, which Make puts alone into a scene. The tests
 * call Damage directly and read the outcome from its fields, with a ScriptedChance in place of
 * luck where a roll matters.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>Shield, critical blows and the record of the last hit.</summary>
public sealed class FighterHealthTests : BattleTest
{
    private static FighterHealth Make(int health, int shield = 0, bool isPlayer = false)
    {
        var fighter = new FighterHealth
        {
            Initial = health, Maximum = health, InitialShield = shield, MaximumShield = shield, isPlayer = isPlayer,
        };
        Open(new SceneObject("fighter") { Components = { fighter } });
        return fighter;
    }

    /// <summary>
    /// In the first row the shield takes 5 of 8 and the health 3. In the last, only 2 of 5 can be
    /// lost, but LastDamage still records 5.
    /// </summary>
    [Theory]
    [InlineData(20, 5, 8, 17, 0, 3)]
    [InlineData(20, 10, 8, 20, 2, 0)]
    [InlineData(2, 0, 5, 0, 0, 2)]
    public void The_shield_takes_damage_before_the_health(int health, int shield, int damage, int left, int shieldLeft, int lost)
    {
        var fighter = Make(health, shield);
        fighter.Damage(damage, null, 0, 0, default);
        Assert.Equal((left, shieldLeft, lost, damage),
            (fighter.Current, fighter.CurrentShield, fighter.LastHealthDamage, fighter.LastDamage));
    }

    /// <summary>
    /// The roll must be below the rounded percentage, and halves go to the even number: 13.5
    /// becomes 14, so 13 hits, while 12.5 becomes 12, so 12 misses.
    /// </summary>
    [Theory]
    [InlineData(13.5f, 13, true)]
    [InlineData(12.5f, 12, false)]
    [InlineData(150, 99, true)]
    public void The_chance_of_a_critical_blow_is_a_whole_number(float percent, int roll, bool isCritical)
    {
        var fighter = Make(100);
        Logic.CritExtraCoef = percent;
        Chance.Source = new ScriptedChance(roll);
        fighter.Damage(10, null, 0, 0, default);
        Assert.Equal(isCritical ? 13 : 10, fighter.LastDamage);
    }

    [Fact]
    public void No_blow_against_the_hero_is_critical_and_no_fire_feeds_the_leech()
    {
        var hero = Make(100, isPlayer: true);
        Logic.Crit = 100;
        // A roll of 0 at 100 percent would be critical against an enemy.
        Chance.Source = new ScriptedChance(0);
        hero.Damage(10, null, 0, 0, default);
        Assert.Equal((10, true), (hero.LastDamage, hero.LastDamageCanLeech));
        hero.DamageByFire(10, null, 0, 0, default);
        Assert.Equal((80, false), (hero.Current, hero.LastDamageCanLeech));
    }
}
