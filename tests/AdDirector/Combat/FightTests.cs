/*
 * Plays whole fights on the bare stage and checks who hit whom, for how much and in what order.
 * Most tests place enemies, change the setup, call `Begin` and let the host run for a time or
 * until something happens. The results are read from `Seen`, where each landed hit stands as
 * "attacker>defender damage", and from the actors and the world. The test of beats runs a list of
 * commands instead of the setup's fight, and the one of crit chances needs only a scripted draw.
 */
namespace AdDirector.Tests;

public sealed class FightTests : StagedFightTest
{
    [Fact]
    public void The_hero_fights_his_way_through_an_ambush_to_the_chest()
    {
        // The hidden enemy stands at 1 and its spawner at 6.01, so it appears about five units
        // behind the hero, within the back range of 6 set below.
        var (first, hidden) = (Place("first", 5, health: 60), Place("hidden", 1, health: 30));
        hidden.Object.Add(new DunmereAdEnemyBrain { chaseHero = true, detectionRange = 0 });
        var spawner = new DunmereAdEnemySpawner { enemies = [hidden], activationRadius = 0 };
        var chest = new DunmereAdRouteEndTarget { onReached = () => Seen.Add("chest") };
        var lid = new SceneObject("Chest Open");
        Stage.Children.Add(new SceneObject { Position = new(6.01f, 0), Components = { spawner } });
        Stage.Children.Add(new SceneObject { Position = new(7.5f, 0), Components = { chest }, Children = { lid } });
        Setup.backDetectionRange = 6;
        Begin();
        Assert.Equal((false, false, 1, true), (hidden.Object.Active, lid.Active, World.AliveEnemyCount, World.HasPendingSpawners));

        Host.Until(() => Seen.Count > 0);
        Assert.InRange(Hero.HorizontalSurfaceDistanceTo(first), 0.11f, 0.19f);
        Host.Until(() => Brain.RouteComplete).Wait(1);
        // Repeated blows are folded by `Distinct`. Damage is capped at the health left: 60 goes as
        // 35 and 25, and the last blow on 30 counts 30.
        Assert.Equal(["first>hero 10", "hero>first 35", "hero>first 25", "hidden>hero 10", "hero>hidden 30", "chest"], Seen.Distinct());
        Assert.Equal((6.7f, true, false), (Hero.X, lid.Active, first.visualRoot!.Active));
        Assert.DoesNotContain(Lines, line => line.Level > LogLevel.Info);
    }

    [Fact]
    public void A_held_fight_does_not_begin_but_an_arrow_flies_and_is_used_again()
    {
        var enemy = Place("enemy", 6);
        Hero.extraArrowProjectilePrefab = Plain("Arrow");
        Setup.hero!.stats = new() { arrows = 2, doubleDamage = true };
        Setup.HoldForProductionObserver = true;
        Begin();
        // This arrow flies away from the enemy and hits nothing, but costs one of the two charges.
        // The next takes the other, so the third try fails.
        Assert.True(Brain.TryFireExtraArrowInDirection(right: false));
        Assert.True(Brain.TryFireExtraArrowAtCurrentTarget());
        Assert.False(Brain.TryFireExtraArrowAt(enemy));
        Host.Wait(0.3);
        Assert.Empty(Seen);
        // The last "Arrow" is the one shot at the enemy, caught on its way before it lands.
        Assert.InRange(Stage.Children.Last(child => child.Name == "Arrow").Position.X, 3, 4.5f);

        Host.Wait(1);
        Assert.Equal(["hero>enemy 50"], Seen);
        // The hero has not moved, and both arrows lie in the pool once their flight is over.
        Assert.Equal((0f, false, 2), (Hero.X, World.HasPendingEffects, Stage.Find("AdProjectilePool")!.Children.Count));
    }

    [Fact]
    public void A_tap_freezes_an_enemy_and_protection_turns_his_blows_away()
    {
        var enemy = Place("enemy", 1.1f, health: 9999);
        Setup.hero!.stats = new() { frozenCharges = 1, invincibleCharges = 1, shield = 4, defense = 2 };
        Begin();
        // The tap goes through the camera to the enemy's place on the screen and spends the only
        // freeze charge, so freezing by call then fails.
        Input.PointerDown(Camera.Main!.ToScreen(enemy.ImpactPoint));
        Host.Wait(1.9);
        Assert.Equal((true, 0, false), (enemy.IsControlFrozen, Hero.frozenCharges, Brain.TryFreezeCurrentTarget()));
        Assert.DoesNotContain(Seen, hit => hit.StartsWith("enemy"));

        Assert.True(World.TryUseHeroInvincible());
        Host.Wait(1.9);
        // Shield 4 and defense 2 make a shield of 6. The blow of 10 that lands after the
        // protection ends takes those 6 and then 4 of 100 health, shown as "-6" and "-4".
        Assert.Equal((6, true), (Hero.currentShield, Hero.invincibleFieldRoot!.Active));
        Host.Until(() => Seen.Contains("enemy>hero 10"));
        Assert.Equal((0, 96, false), (Hero.currentShield, Hero.currentHealth, Hero.invincibleFieldRoot.Active));
        Assert.Equal(["-6", "-4"], Texts.Where(text => text.StartsWith('-')));
    }

    [Fact]
    public void A_hit_crits_leeches_and_burns_nine_times()
    {
        var enemy = Place("enemy", 1.1f, health: 1000, attack: 0);
        // Keeps a second blow out of the test, so the numbers below come from one hit and its
        // burn.
        Hero.attackInterval = 100;
        // 99.6 rounds to 100, which makes the crit sure, as the chances of 1 and more below do for
        // leech and burn.
        Setup.hero!.stats = new() { attack = 35, critPercent = 99.6f, leechPercent = 10, burnPercent = 5 };
        Setup.fight = new() { leechProcChance = 1.7f, burnProcChance = 1 };
        Begin();
        // Makes room for the leech: 10 percent of 45 is 4.5, healed as 5. At full health nothing
        // could be seen of it.
        Hero.currentHealth = 50;
        Host.Until(() => Seen.Count > 0);
        Assert.Equal(["CRIT", "45", "LEECH", "+5"], Texts);
        Assert.NotNull(Scenes.FindObject("dm.burn"));

        Host.Wait(3);
        Assert.Equal((55, 1000 - 45 - 9 * 10), (Hero.currentHealth, enemy.currentHealth));
        Assert.Null(Scenes.FindObject("dm.burn"));
    }

    [Fact]
    public void A_shot_that_is_on_its_way_when_the_hero_falls_does_nothing()
    {
        var archer = Place("archer", 4, attack: 500);
        (archer.projectilePrefab, archer.attackRange, archer.attackInterval, archer.projectileSpeed) = (Plain("Arrow"), 9, 0.3f, 4);
        Setup.moveSpeed = 0;
        Begin();
        Host.Until(() => !Hero.IsAlive);
        Assert.True(World.HasPendingEffects);
        Host.Wait(3);
        // The attack of 500 is written down as 120, the health the hero had left, and the later
        // arrows add no entry.
        Assert.Equal(["archer>hero 120"], Seen);
        Assert.False(World.HasPendingEffects);
    }

    [Fact]
    public void A_fight_that_nobody_wins_ends_with_its_time_and_tells_what_the_hero_saw()
    {
        // Time is given per enemy, so with one enemy the fight stops at 2 seconds although the
        // host runs for 5.
        Place("left behind", -20);
        (Setup.maxFightDurationPerEnemy, Setup.debugStateSelection) = (2, true);
        Begin();
        Host.Wait(5);
        Assert.Equal(2, World.Elapsed, 0.03f);
        // The hero has already walked to 0.08 when this is logged. The surfaces are one unit
        // nearer than the centers, half a fighter's width on each side, and 19.08 is far beyond
        // the allowed 3.
        Assert.Contains("x=-20.00 dx=-20.08 front=False center=20.08 surface=19.08 allowed=3.00 canDetect=False",
            Lines.First(line => line.Message.StartsWith("[AdDirector Targeting]")).Message);
    }

    [Fact]
    public void Beats_are_played_in_the_order_of_their_times_and_the_bow_needs_an_arrow()
    {
        Setup.playOnStart = false;
        var build = new DunmereAdBuildSnapshot { stats = { hp = 50, doubleHP = true, arrows = 1, critPercent = 100 } };
        var beats = new DunmereAdCombatBeatCommand
        {
            duration = 1,
            hits = [new() { time = 9, damage = 20 }, new() { time = 0.5f, heroAttacks = false }, new() { allowCrit = false }],
        };
        Stage.Add(new AdSegmentPlayer
        {
            playOnStart = true,
            commands =
            [
                new AdSpawnActorCommand { prefabId = "fighter" },
                new AdSpawnActorCommand { prefabId = "fighter", actorInstanceId = "enemy", fallbackPosition = new(2, 0) },
                new DunmereAdApplyBuildCommand { buildSnapshot = build },
                beats,
                new DunmereAdBowShotCommand { damage = 10 },
                new DunmereAdBowShotCommand { damage = 10 },
            ],
        });
        Open(Stage);
        // Skips the hero placed by the base class; the two fighters spawned by the commands follow
        // him.
        var fighters = Scenes.FindAll<DunmereAdCombatActor>().Skip(1).ToArray();
        // The hero's 50 is doubled to 100. The enemy loses 10 without a crit, then 20 as a crit of
        // 26, then 13 by the bow. The second shot has no arrow and changes nothing.
        Assert.Equal([100, 90], HealthAfter(0.4));
        Assert.Equal([90, 90], HealthAfter(0.5));
        Assert.Equal([90, 64], HealthAfter(0.5));
        Assert.Equal([90, 51], HealthAfter(3));
        // Sorting and limiting the times must leave the command's own list as it was, so it can be
        // played again.
        Assert.Equal(9, beats.hits[0].time);

        int[] HealthAfter(double seconds)
        {
            Host.Wait(seconds);
            return [.. fighters.Select(fighter => fighter.currentHealth)];
        }
    }

    /// <summary>
    /// The rounded percent must be greater than the draw. 2.5 becomes 2, so 1 crits and 2 does not;
    /// 3.5 becomes 4, so 3 crits. Below zero not even a draw of 0 does.
    /// </summary>
    [Theory]
    [InlineData(2.5f, 1, true)]
    [InlineData(2.5f, 2, false)]
    [InlineData(3.5f, 3, true)]
    [InlineData(-3, 0, false)]
    public void A_crit_chance_is_rounded_to_the_even_percent(float percent, int draw, bool isCrit)
    {
        Host.Script(draw);
        Assert.Equal(isCrit, DunmereAdCombatRules.RollCrit(percent));
    }
}
