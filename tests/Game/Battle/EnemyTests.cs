/*
 * Hits one enemy at a time and checks what follows: experience, fire, ice, healing, crystals and
 * the lock of a prestige gate. Meet builds a grunt on a floor, opens the scene and lets three
 * frames pass, after which Hit wounds him directly. Target supplies a bare hero where his health
 * matters. Most results are read from Logic or from the enemy's own components.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>What a hit and a death of an enemy lead to.</summary>
public sealed class EnemyTests : BattleTest
{
    /// <summary>An enemy with so much health who is worth so much, ready to be hit.</summary>
    private static (Enemy Enemy, FighterHealth Health) Meet(int health, int score = 0,
        Action<Enemy>? with = null, params SceneObject[] others)
    {
        var o = Grunt.Kind.Create();
        var enemy = o.Get<Enemy>()!;
        (enemy.id, enemy.health, enemy.score, enemy.damage) = ("grunt", health, score, 5);
        // The test's own changes come after the defaults, so they win, and before Open, so they
        // are in place when the scene starts.
        with?.Invoke(enemy);
        Open(
        [
            new SceneObject("floor") { Components = { new Collider { Offset = new Vector2(0, -1), Size = new Vector2(100, 2) } } },
            o,
            .. others,
        ]);
        Frames(3);
        return (enemy, o.Get<FighterHealth>()!);
    }

    /// <summary>A hero who does nothing.</summary>
    private static FighterHealth Target(int health) =>
        new SceneObject(HeroObject.Name)
        {
            Components = { new FighterHealth { Initial = health, Maximum = health, isPlayer = true }, new Player() },
        }
            .Get<FighterHealth>()!;

    /// <summary>
    /// The blow goes straight to the health, so no hero or weapon has to be near.
    /// </summary>
    private static void Hit(FighterHealth health, int damage) => health.Damage(damage, null, 0, 0, Vector2.UnitX);

    /// <summary>
    /// A blow pays for all the damage done so far, not just its own: with 400 health and a score of
    /// 100, three blows of 100 pay 25, 50 and 75. The death pays the score less what was paid, here
    /// 100 - 150 = -50, which adds nothing. One deadly blow pays the whole 100.
    /// </summary>
    [Theory]
    [InlineData(300, new[] { 100, 100, 100 }, new[] { 33, 67, 1 })]
    [InlineData(400, new[] { 100, 100, 100, 100 }, new[] { 25, 50, 75, -50 })]
    [InlineData(300, new[] { 999 }, new[] { 100 })]
    public void Experience_follows_the_damage_and_the_death_pays_the_rest(int health, int[] blows, int[] grants)
    {
        var enemy = Meet(health, score: 100).Health;
        foreach (var (blow, grant) in blows.Zip(grants))
        {
            var before = Logic.XP;
            Hit(enemy, blow);
            Assert.Equal(Math.Max(0, grant), Logic.XP - before);
        }
        Assert.Equal(1, Logic.Killed);
    }

    [Fact]
    public void A_skill_for_learning_raises_the_experience()
    {
        var learning = new SkillLevelDefinition { effects = [new() { type = SkillEffectType.XPPercent, value = 15 }] };
        var economy = new DataManager { skillCatalogV2 = new SkillCatalogSO { skills = [new() { id = "learning", levels = [learning] }] } };
        // The id ties this saved state to the catalog above, where level 1 adds 15 percent: a
        // score of 100 becomes 115.
        SlotPrefs.SetString("SkillV2State", """{"skills":[{"id":"learning","level":1,"unlockedInRun":true,"activeInRun":true}]}""");
        Hit(Meet(300, score: 100, others: new SceneObject("Economy") { Components = { economy } }).Health, 999);
        Assert.Equal(115, Logic.XP);
    }

    [Fact]
    public void The_first_blow_sets_him_on_fire_for_ten_ticks_that_pay_nothing()
    {
        Logic.Burn = 10;
        var (_, health) = Meet(1000, score: 100);
        Hit(health, 10);
        // Taken after the blow, so that only what the fire adds would show.
        var xp = Logic.XP;
        Frames(150);
        // Ten ticks of 20 after a blow of 10 leave 790, and the range allows one tick more or
        // less.
        Assert.InRange(health.Current, 1000 - 10 - 11 * 20, 1000 - 10 - 9 * 20);
        Assert.Equal(xp, Logic.XP);
    }

    [Fact]
    public void Who_is_tapped_twice_thaws_alive_and_costs_one_charge()
    {
        var screen = new GameMenu();
        var (enemy, _) = Meet(100, others: new Canvas("Screen") { Components = { screen } });
        screen.countFrozen = 3;
        var character = enemy.Get<Character>()!;
        var place = character.Box.Middle;
        Assert.True(Physics.Press(place));
        Assert.Equal((ConditionState.Frozen, 0f), (character.Condition, character.Animator!.Speed));
        Physics.Press(place);
        // The first press froze him and took one of three charges, while the second, which thaws
        // him, is free.
        Assert.Equal(2, screen.countFrozen);
        Frames(10);
        Assert.Equal((ConditionState.Normal, 1f), (character.Condition, character.Animator.Speed));
        Assert.True(enemy.Get<Brain>()!.IsActive);
    }

    [Fact]
    public void A_locked_gate_cuts_every_blow_harder_and_never_lets_him_die()
    {
        var (enemy, health) = Meet(1000, with: e => e.gate = new PrestigeGate { requirePrestigeGate = true });
        // The locked gate multiplies his health by five.
        Assert.Equal(5000, health.Current);
        for (var i = 0; i < 60; i++) Hit(health, 900);
        // Sixty blows of 900 would make 54,000, yet he keeps at least 62 percent of his health,
        // and together they count as one attempt.
        Assert.InRange(health.Current, (int)(5000 * 0.62f), 5000);
        Assert.Equal(1, Logic.PrestigeGateAttempts);

        // Whoever was killed once stays open, on every later day.
        Prefs.SetInt(enemy.GetPrestigeGateKey()!, 1);
        Assert.False(enemy.IsPrestigeGateLocked);
    }

    [Fact]
    public void A_gate_shows_what_it_asks_for_once_it_has_killed_the_hero()
    {
        var hero = Target(health: 20);
        var (enemy, health) = Meet(100, with: e => (e.rank, e.gate) = (EnemyRank.Boss, new PrestigeGate { requirePrestigeGate = true }),
            others: hero.Object);
        Assert.Same(EnemyRankIconLibrary.Instance.bossIcon, health.Bar!.Icon!.Sprite);
        // The enemy's own touch damage is named as the source, so the hero's death can be traced
        // to this gate.
        hero.Damage(99, enemy.Object.GetInChildren<DamageOnTouch>()!.Object, 0, 0, default);
        Assert.Same(EnemyRankIconLibrary.Instance.rebirthRequiredIcon, health.Bar.Icon.Sprite);
        Assert.Equal("0 / 1", health.Bar.Icon.Get<EnemyPrestigeGateBadge>()!.Text);

        Logic.PrestigeLevel = 1;
        // The level changed after the scene had started, so the stats must be applied again. The
        // gate is then open: health is back to 100 and the boss icon returns.
        enemy.ApplyStatsToComponentsSafe();
        Assert.Equal((100, EnemyRankIconLibrary.Instance.bossIcon), (health.Maximum, health.Bar.Icon.Sprite));
    }

    /// <summary>
    /// The leech takes 10 percent of the health really lost: a blow of 7 heals 1, and one of 999
    /// against 30 health heals 3. A roll of 0.34 still heals, 0.36 does not.
    /// </summary>
    [Theory]
    [InlineData(100, 7, 0.34, 1)]
    [InlineData(100, 70, 0.36, 0)]
    [InlineData(30, 999, 0, 3)]
    public void The_leech_heals_by_what_a_blow_has_really_taken_in_a_third_of_the_hits(int health, int blow, double roll, int healed)
    {
        Logic.Leech = 10;
        var hero = Target(health: 200);
        var enemy = Meet(health, others: hero.Object).Health;
        // Far below his maximum of 200, so the healing has room to show.
        hero.Current = 50;
        Chance.Source = new ScriptedChance(99, roll);
        Hit(enemy, blow);
        Assert.Equal(50 + healed, hero.Current);
    }

    [Fact]
    public void After_a_rebirth_an_eased_enemy_never_kills_in_one_blow()
    {
        Logic.PrestigeLevel = 1;
        var (enemy, _) = Meet(100, with: e => (e.damage, e.easeAfterPrestige) = (100, true), others: Target(health: 20).Object);
        // The damage of 100 is cut to one less than the hero's full health of 20.
        Assert.Equal(19, enemy.Object.GetInChildren<DamageOnTouch>()!.Damage);
    }

    [Fact]
    public void The_first_death_of_an_elite_pays_crystals_once_for_each_save()
    {
        var rules = new SceneObject("Rules")
        {
            Components = { new DataManager { crystalRewardSettings = new() { eliteFirstKillCrystals = 7 } } },
        };
        for (var i = 0; i < 2; i++)
        {
            var (_, health) = Meet(10, with: e => e.rank = EnemyRank.Elite,
                others: i == 0
                    ? [rules]
                    : [new SceneObject("Rules")
                    {
                        Components = { new DataManager { crystalRewardSettings = new() { eliteFirstKillCrystals = 7 } } },
                    }]);
            Hit(health, 50);
        }
        // Two elites have died in two scenes, but the chest holds 7 and not 14.
        Assert.Equal(7, DataManager.instance!.chest.Where(item => item.kind == LootItemKind.Crystals).Sum(item => item.amount));
    }
}
