/*
 * Lets fighters meet on a flat floor and checks weapons, brains and sight by their outcome.
 * Fighters builds the figures, Open loads them and Frames moves time on by 0.02 seconds a step, so
 * 50 frames are one second. Most tests then read health, position or rotation; the one on sight
 * asks a TargetLine directly. Sides matter throughout: a Player starts facing right and an AI
 * facing left, and their weapons hurt the other side.
 */
using System.Numerics;

namespace Engine.Tests;

public class FightTests : EngineTest
{
    /// <summary>
    /// Goes from run to fight at a distance of 1, but back only when nothing is within 1.3. The gap
    /// keeps a target at 1.1 from switching the states to and fro. The null means that a target
    /// still in reach changes nothing.
    /// </summary>
    private static Brain Runner() => new()
    {
        States =
        [
            new("run") { Actions = [new Patrol()], Changes = { { new TargetLine { Distance = 1 }, "fight" } } },
            new("fight") { Actions = [new UseWeapon()], Changes = { { new TargetLine { Distance = 1.3f }, null, "run" } } },
        ],
    };

    [Fact]
    public void A_runner_stops_at_an_enemy_strikes_him_down_and_runs_on()
    {
        var hero = Fighters.Make("Player", 0, CharacterType.Player, 100, new MeleeWeapon { TimeBetweenUses = 0.4f }, Runner());
        var enemy = Fighters.Make("enemy", 6, CharacterType.AI, 30);
        var friend = Fighters.Make("friend", 6, CharacterType.Player, 30);
        Open(Fighters.Floor(), hero, enemy, friend);
        var hits = 0;
        enemy.Health().WasHit += () => hits++;

        // Three seconds are enough to run up, strike three times for 10 against a health of 30,
        // and run past the place of the fallen.
        Frames(150);

        Assert.Equal(3, hits);
        Assert.False(enemy.Character().IsAlive);
        Assert.Equal(30, friend.Health().Current);
        Assert.True(hero.Position.X > 7, $"He stands at {hero.Position.X}.");
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(0.3f)]
    public void An_automatic_weapon_keeps_its_rhythm_and_warns_before_it_hits(float delay)
    {
        var weapon = new MeleeWeapon { TimeBetweenUses = 0.5f, DelayBeforeUse = delay };
        var hero = Fighters.Make("Player", 1.2f, CharacterType.Player, 100);
        // Without this a hit could push the hero out of the blade, which reaches from 0.75 to 2.25
        // in front of an enemy at 2.5.
        hero.Health().KnockbackDistance = 0;
        Open(Fighters.Floor(), hero, Fighters.Make("enemy", 2.5f, CharacterType.AI, 10, weapon));
        var hits = new List<double>();
        hero.Health().WasHit += () => hits.Add(Clock.Time);
        var begin = Clock.Time;

        weapon.Owner!.Get<WeaponHandler>()!.StartUse();
        // Two seconds hold four hits in both cases: at about 0, 0.5, 1 and 1.5, or with the delay
        // at 0.3, 0.8, 1.3 and 1.8.
        Frames(100);

        Assert.Equal(4, hits.Count);
        Assert.InRange(hits[0] - begin, delay, delay + 0.05);
        // The delay shifts the first hit only. Between hits the time stays 0.5, give or take
        // little more than one frame.
        Assert.All(hits.Zip(hits.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, 0.47, 0.53));
    }

    [Fact]
    public void An_arrow_hits_the_first_enemy_on_its_way_and_is_shot_again()
    {
        var made = 0;
        var bow = new ProjectileWeapon
        {
            IsAutomatic = false, Muzzle = new(0, 1), TimeBetweenUses = 0.1f, Projectile = () => { made++; return Fighters.Arrow(); },
        };
        var hero = Fighters.Make("Player", 0, CharacterType.Player, 100);
        hero.Children.Add(new SceneObject("Bow") { Components = { bow } });
        var left = Fighters.Make("left", -5, CharacterType.AI, 50);
        var near = Fighters.Make("near", 5, CharacterType.AI, 50);
        var far = Fighters.Make("far", 8, CharacterType.AI, 50);
        Open(Fighters.Floor(), Fighters.Wall(12), hero, left, near, far);

        // One shot goes left and two go right. The 40 frames between them give each arrow time to
        // land, so that the next shot can use it again.
        foreach (var isLeft in new[] { true, false, false })
        {
            bow.IsFlipped = isLeft;
            bow.StartUse();
            Frames(40);
        }

        // An arrow takes 7: left drops from 50 to 43 and near, hit twice, to 36. Far stands behind
        // near and keeps 50, and the factory has run only once.
        Assert.Equal((43, 36, 50, 1), (left.Health().Current, near.Health().Current, far.Health().Current, made));
    }

    [Theory]
    [InlineData(-90, false, -90)]
    [InlineData(30, false, 30)]
    [InlineData(30, true, -30)]
    public void A_shot_lies_along_its_way(float angle, bool isLeft, float turned)
    {
        SceneObject? arrow = null;
        var bow = new ProjectileWeapon { Angle = angle, IsFlipped = isLeft, Projectile = () => arrow = Fighters.Arrow() };
        var hero = Fighters.Make("Player", 0, CharacterType.Player, 100);
        hero.Children.Add(new SceneObject("Bow") { Components = { bow } });
        Open(hero);
        bow.StartUse();
        Frames(20);
        // Mirrored to the left, 30 degrees become 150, which is the same line as -30.
        Assert.Equal(turned, arrow!.Rotation, 0.1f);
    }

    [Fact]
    public void A_line_of_sight_ends_at_walls_and_at_the_back()
    {
        var ahead = new TargetLine { Distance = 6 };
        var round = new TargetLine { Distance = 6, SeesBehind = true };
        // A state without actions keeps the archer where he is, still facing left.
        var brain = new Brain { States = [new("watch")] };
        var archer = Fighters.Make("archer", 10, CharacterType.AI, 10, brain: brain);
        var hero = Fighters.Make("Player", 5, CharacterType.Player, 10);
        Open(Fighters.Floor(), Fighters.Wall(1), hero, archer);
        Frames(2);
        Assert.True(ahead.Decide(brain));

        // Now the hero is 4 behind the archer: near enough, but seen only with SeesBehind.
        hero.Position = new(14, 0);
        Frames(2);
        Assert.False(ahead.Decide(brain));
        Assert.True(round.Decide(brain));

        (hero.Position, archer.Position) = (new(0, 0), new(4, 0));
        // The distance is 4 again and the hero is in front, but the wall from 1 to 2 stands
        // between them.
        Frames(2);
        Assert.False(ahead.Decide(brain));
    }

    [Fact]
    public void A_patrol_turns_at_walls_and_edges()
    {
        var walker = Fighters.Make("walker", 0, CharacterType.AI, 10,
            brain: new Brain { States = [new("walk") { Actions = [new Patrol { TurnsAtEdges = true }] }] });
        Open(Fighters.Floor(-4, 6), Fighters.Wall(4), walker);
        float left = 0, right = 0;
        // Eight seconds at speed 5 allow several crossings, so the extremes hold for repeated
        // turns.
        for (var i = 0; i < 400; i++)
        {
            Frames(1);
            (left, right) = (MathF.Min(left, walker.Position.X), MathF.Max(right, walker.Position.X));
        }
        Assert.InRange(left, -4, -3);
        // The walker is one unit wide, so his middle stops at 3.5 when he touches the wall at 4.
        // On the other side his middle must stay above the floor, which ends at -4.
        Assert.InRange(right, 3.4f, 3.51f);
        Assert.Equal(0, walker.Position.Y, 3);
    }

    [Fact]
    public void A_frozen_fighter_does_nothing_until_he_thaws()
    {
        var enemy = Fighters.Make("enemy", 0, CharacterType.AI, 10, new MeleeWeapon(), Runner());
        Open(Fighters.Floor(), enemy);
        Frames(10);
        var at = enemy.Position;

        // He was walking before, so an unchanged position comes from the freeze, and the last
        // check shows that the patrol goes on afterwards.
        enemy.Character().Freeze();
        Frames(10);
        Assert.Equal(at, enemy.Position);
        enemy.Character().Unfreeze();
        Frames(10);
        Assert.NotEqual(at, enemy.Position);
    }
}
