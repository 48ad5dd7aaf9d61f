/*
 * Builds the hero as a tree of objects: body, health, brain and effects on the root, and shadow,
 * figure, weapons and bars as children. Create wires them together, handing the same bars, bow and
 * bubble both to the component that steers them and to the child that carries them. The brain then
 * runs him by itself through four states, with meeting a foe as the way into the fight.
 * ShowStrikes is separate and works on a hero who already exists.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>The hero as every battle scene holds him.</summary>
public static class HeroObject
{
    /// <summary>What touches him recognises him by this name.</summary>
    public const string Name = "Player";

    /// <summary>The state of his brain in which he stands and strikes.</summary>
    public const string Fighting = "Fight";

    /// <summary>
    /// Units at which he begins to fight. He leaves only beyond 2.3, so a foe met at 1.8 and pushed
    /// to 2.2 is still fought, and he doesn't flicker between running and striking. When he returns
    /// he chases to 1.615, well inside the reach, so that the fight can begin.
    /// </summary>
    private const float Reach = 1.9f;

    /// <summary>
    /// Width and height in units. The collider is raised by half the height, 1.7, which puts the
    /// object's position at his feet.
    /// </summary>
    private static readonly Vector2 Size = new(1.4f, 3.4f);

    /// <summary>Without a sword he strikes with his fist. Only the picture differs.</summary>
    public static void ShowStrikes(SceneObject hero, bool hasSword)
    {
        // Looks for the weapon below him at the time of the call, and does nothing if there is
        // none.
        if (hero.GetInChildren<MeleeWeapon>() is { } weapon) Combo.TeachHero(weapon, hasSword);
    }

    /// <summary>He stops only for who can fight back: against a foe who can't, and is mended or immune, he would stand for ever.</summary>
    private static TargetLine Meets(float distance, bool alsoBehind = true) =>
        new() { Distance = distance, SeesBehind = alsoBehind, IsMutual = true };

    /// <summary>
    /// Handed to the bow as a method, not as an object, so each call makes a new arrow.
    /// </summary>
    private static SceneObject Arrow() =>
        Shots.Create("Arrow", FighterArt.Arrow, height: 0.3f, new Projectile { Speed = 26, Seconds = 1.4f }, isHeros: true);

    public static SceneObject Create(Vector2 at)
    {
        // These parts are made before the tree because two places need the same instance. A second
        // bubble or bar would be steered without being seen.
        var bubble = FighterEffects.Bubble(Size);
        var bar = new HealthBar { IsAlwaysVisible = true, Fill = Palette.HeroHealth };
        // FighterHealth moves it to 0.25 below the health bar, which is the 4.5 given to its
        // object below, and hides it while the maximum shield is 0.
        var shieldBar = new HealthBar { Fill = Palette.Shield, Size = new Vector2(130, 12) };
        // A handler of its own, given to Player, beside the one on the hero himself. Its weapon is
        // both Current and a component of the Bow object.
        var bow = new WeaponHandler
        {
            Current = new ProjectileWeapon
            {
                Projectile = Arrow, Muzzle = new Vector2(0.9f, 1.9f), IsAutomatic = false, TimeBetweenUses = 0.18f,
                UseFeedbacks = new SoundFeedback(Sounds.ArrowShot),
            },
        };
        // HitFeel, Footsteps and Distress fetch the Character, Body, FighterHealth, Brain and rig
        // on creation and use them without a check for null, so none of those may be taken out
        // alone.
        return new SceneObject(Name)
        {
            Position = at,
            Components =
            {
                new Collider { Offset = new Vector2(0, Size.Y / 2), Size = Size },
                new Character { Type = CharacterType.Player, VanishDelay = 2 },
                new HorizontalMovement { Speed = 7 },
                new Body(),
                new WeaponHandler(),
                new FighterHealth
                {
                    isPlayer = true,
                    KnockbackDistance = 0.12f,
                    Bar = bar,
                    ShieldBar = shieldBar,
                    // Most of what has burst out of the beaten is paid only after a victory.
                    DeathFeedbacks = new FlareFeedback(FlareArt.Coin, FlareKind.Splinter, 2, count: 14),
                },
                new Brain
                {
                    States =
                    {
                        new BrainState("Run")
                        {
                            // A change names a decision, the state to enter when it holds and, if
                            // given, the one for when it doesn't; null stays. Meeting a foe comes
                            // first in every list, ahead of looking on or turning back. Behold has
                            // no actions, so he just stands until Beholds fails and then runs on.
                            Actions = { new Patrol { TurnsAtWalls = false }, new JumpsOverWalls() },
                            Changes =
                            {
                                { Meets(Reach), Fighting },
                                { new Beholds(), "Behold" },
                                { new LeftBehind(), "Return" },
                            },
                        },
                        new BrainState("Behold")
                        {
                            Changes =
                            {
                                { Meets(Reach), Fighting },
                                { new Beholds(), null, "Run" },
                            },
                        },
                        new BrainState("Return")
                        {
                            Actions = { new Chase { Distance = Reach * 0.85f } },
                            Changes =
                            {
                                { Meets(Reach), Fighting },
                                { new LeftBehind(), null, "Run" },
                            },
                        },
                        new BrainState(Fighting)
                        {
                            Actions = { new FaceTarget(), new UseWeapon() },
                            Changes =
                            {
                                // Between two enemies he finishes the one before him, however near the other comes.
                                { Meets(Reach + 0.4f, alsoBehind: false), Fighting },
                                { Meets(Reach + 0.4f), null, "Run" },
                            },
                        },
                    },
                },
                new Player
                {
                    weapon = bow,
                    invincibleField = bubble,
                    // Without his shield he would mostly fall again, and the second chance be paid for in vain.
                    resurrectRestoreLevel = Player.ResurrectRestoreLevel.Hp100_Shield100,
                    AddHealthFeedbacks = new Feedbacks
                    {
                        new NumberFeedback(NumberArt.Healed, 5.4f),
                        new FlareFeedback(FighterArt.Heart, FlareKind.Number, 3.6f),
                    },
                    AddResurrectFeedbacks = new Feedbacks
                    {
                        new SoundFeedback(Sounds.Revive),
                        new FlareFeedback(FlareArt.Star, FlareKind.Star, 1.8f, size: 2.6f),
                        new FlareFeedback(FighterArt.Heart, FlareKind.Splinter, 2, count: 9),
                    },
                    InvincibleFeedbacks = new SoundFeedback(Sounds.InvincibleOn),
                    VulnerableFeedbacks = new SoundFeedback(Sounds.InvincibleOff),
                },
                new HitFeel { Body = BodySound.Hero },
                new RemoteDisabler { isPlayer = true },
                new Footsteps(),
                new Distress(),
            },
            Children =
            {
                new SceneObject("Shadow") { Components = { new GroundShadow(Size.X) } },
                new SceneObject("Model") { Components = { new RenderGroup(), new CharacterRig("hero") } }.WithRunes(),
                Arms.Blade(reach: 3.5f, height: 3.4f,
                    new MeleeWeapon { TimeBetweenUses = 0.46f, DelayBeforeUse = 0.15f, WindUp = 0.15f }),
                new SceneObject("Bow") { Components = { bow, bow.Current } },
                bubble,
                FighterEffects.Drip(Size),
                new SceneObject("HealthBar") { Position = new Vector2(0, 4.75f), Components = { bar } },
                new SceneObject("ShieldBar") { Position = new Vector2(0, 4.5f), Components = { shieldBar } },
            },
        };
    }
}
