/*
 * Checks what one blow does to a fighter, from the change of its damage to death, removal and
 * return. Most tests open a fighter with 20 health through Opened, hit him with Strike and read
 * his health or count events. RecordingHealth writes its own steps into Seen, where the test on
 * the order also puts the events, so that one list holds the whole course of a blow.
 */
using System.Numerics;

namespace Engine.Tests;

public class HealthTests : EngineTest
{
    private SceneObject Opened(CharacterType type = CharacterType.AI)
    {
        var fighter = Fighters.Make("fighter", 0, type, health: 20);
        Open(Fighters.Floor(), fighter);
        return fighter;
    }

    /// <summary>
    /// The value safe is the time in seconds during which further blows are turned away; at 0 the
    /// next one counts at once.
    /// </summary>
    private static void Strike(SceneObject o, int damage, float safe = 0) => o.Health().Damage(damage, null, 0, safe, new Vector2(1, 0));

    [Fact]
    public void A_blow_goes_its_way_in_one_fixed_order()
    {
        var fighter = Fighters.Make("fighter", 0, CharacterType.AI, health: 20);
        var health = new RecordingHealth(Seen) { Initial = 20, Maximum = 20 };
        fighter = new SceneObject("fighter")
        {
            Components = { new Character(), health },
            Children = { new SceneObject("Bar") { Components = { new HealthBar() } } },
        };
        Open(fighter);
        // Drops what opening the scene has written, so the list begins with the blow.
        Seen.Clear();
        health.WasHit += () => Seen.Add($"hit at {health.Current}");
        health.DamageTaken += d => Seen.Add($"damage {d.Hit.Damage}, left {health.Current}");
        health.Died += () => Seen.Add("died");

        Strike(fighter, 12);

        // The 12 is doubled to 24, and 20 less 24 is -4. WasHit still sees that value, while
        // DamageTaken sees it raised to 0. Death is decided after both, so a listener can still
        // change the outcome.
        Assert.Equal(
        [
            "strengthen", "absorb 24", "record from 20", "hit at -4", "damage 24, left 0", "feedback 24",
            "bar True", "survives?", "bar False", "died",
        ], Seen);
    }

    [Fact]
    public void Who_listens_to_the_hit_may_heal_and_prevent_the_death()
    {
        var fighter = Opened();
        // The blow leaves -5, and the 10 added here bring it to 5 before death is decided.
        fighter.Health().WasHit += () => fighter.Health().Current += 10;
        Strike(fighter, 25);
        Assert.Equal(5, fighter.Health().Current);
        Assert.True(fighter.Character().IsAlive);
    }

    [Fact]
    public void Who_listens_to_the_hit_and_fails_saves_nobody()
    {
        var fighter = Opened();
        // The exception ends up as a single log line and does not stop the blow, so the death
        // still follows.
        fighter.Health().WasHit += () => throw new InvalidOperationException("no counter");
        Strike(fighter, 25);
        Assert.False(fighter.Character().IsAlive);
        Assert.Contains("no counter", Assert.Single(Lines).Message);
    }

    [Fact]
    public void What_protects_makes_a_hit_for_nothing()
    {
        var fighter = Opened();
        var health = fighter.Health();
        var nothing = 0;
        health.HitForNothing += () => nothing++;

        // No damage, a blow inside the safe time and one while invulnerable make the three for
        // nothing. The two others take 3 each, 20 to 14.
        Strike(fighter, 0);
        Strike(fighter, 3, safe: 0.1f);
        Strike(fighter, 3);
        // Six frames are 0.12 seconds, just past the safe time of 0.1.
        Frames(6);
        health.IsInvulnerable = true;
        Strike(fighter, 3);
        health.IsInvulnerable = false;
        Strike(fighter, 3);

        Assert.Equal((3, 14), (nothing, health.Current));
    }

    [Theory]
    [InlineData(CharacterType.AI)]
    [InlineData(CharacterType.Player)]
    public void The_dead_die_once_touch_nothing_and_are_gone_after_a_while(CharacterType type)
    {
        var fighter = Opened(type);
        var died = 0;
        fighter.Health().Died += () => died++;

        Strike(fighter, 99);
        Strike(fighter, 99);
        fighter.Health().Kill();
        Assert.Equal(1, died);
        // The collider goes at once, but the object stays active for a while; after 40 frames, 0.8
        // seconds, it is gone.
        Assert.False(fighter.Get<Collider>()!.Enabled);
        Assert.True(fighter.Active);
        Frames(40);
        Assert.False(fighter.Active);
    }

    [Fact]
    public void A_dead_hero_comes_back_only_when_he_is_respawned()
    {
        var hero = Opened(CharacterType.Player);
        Strike(hero, 99);
        Frames(10);

        // Respawn does not refill the health: the 15 set here is still there at the end.
        hero.Health().Current = 15;
        hero.Character().Respawn(new(3, 0), Facing.Left);
        // Longer than the dead take to vanish, so a removal still pending from the first death
        // would show.
        Frames(60);

        Assert.True(hero.Active && hero.Character().IsAlive && hero.Get<Body>()!.IsGrounded);
        Assert.Equal(Facing.Left, hero.Character().Facing);
        Assert.Equal(15, hero.Health().Current);
        Strike(hero, 5);
        Assert.Equal(10, hero.Health().Current);
    }

    /// <summary>
    /// Shares the list with the health that owns it, so the feedback finds its place among the
    /// other steps.
    /// </summary>
    private sealed class Note(List<string> seen) : Feedback
    {
        protected override void Show(Vector2 at, float intensity) => seen.Add($"feedback {intensity}");
    }

    private sealed class RecordingHealth : Health
    {
        private readonly List<string> _seen;

        public RecordingHealth(List<string> seen)
        {
            _seen = seen;
            DamageFeedbacks = new Note(seen);
        }

        /// <summary>
        /// The hit comes by reference, so the doubled damage reaches the steps after this one.
        /// </summary>
        protected override void Strengthen(ref Hit hit) { _seen.Add("strengthen"); hit.Damage *= 2; }
        /// <summary>
        /// Has to call the base, which takes the damage off the health.
        /// </summary>
        protected override void Absorb(in Hit hit) { _seen.Add($"absorb {hit.Damage}"); base.Absorb(hit); }
        protected override void Record(in Hit hit, int before) => _seen.Add($"record from {before}");
        /// <summary>
        /// Answers no, so the blow in the test goes on to the death.
        /// </summary>
        protected override bool Survives(in Hit hit) { _seen.Add("survives?"); return false; }
        public override void UpdateHealthBar(bool show) { _seen.Add($"bar {show}"); base.UpdateHealthBar(show); }
    }
}
