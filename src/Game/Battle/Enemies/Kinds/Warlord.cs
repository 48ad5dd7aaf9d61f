using System.Numerics;

namespace Dunmere;

/// <summary>
/// The horned lord at the end of the road. He roars, strikes twice with his fists, leaps at the hero, sends a wave through
/// the ground and then has to catch his breath.
/// </summary>
public static class Warlord
{
    private const float Reach = 2.4f;

    public static EnemyKind Kind { get; } = new("warlord", () => EnemyObject.Create("boss", new Vector2(3.6f, 5.6f), speed: 2.8f,
        new Brain
        {
            States =
            {
                new BrainState("Wait") { Changes = { { new TargetLine { Distance = 11, SeesBehind = true }, "Roar" } } },
                new BrainState("Roar") { Actions = { new Roar() }, Changes = { { new StateTime(0.9f), "Come" } } },
                new BrainState("Come")
                {
                    Actions = { new Chase { Distance = Reach * 0.85f } },
                    Changes = { { new TargetLine { Distance = Reach, SeesBehind = true }, "Fists" }, { new StateTime(2.5f), "Leap" } },
                },
                new BrainState("Fists") { Actions = { new Wield("Fists") }, Changes = { { new StateTime(3.4f), "Leap" } } },
                new BrainState("Leap")
                {
                    Actions = { new Wield("Leap") },
                    Changes = { { new AttacksNow(), "Leap" }, { new StateTime(1.7f), "Wave" } },
                },
                new BrainState("Wave") { Actions = { new Wield("Wave") }, Changes = { { new StateTime(1.3f), "Breathe" } } },
                new BrainState("Breathe") { Changes = { { new StateTime(1.4f), "Come" } } },
            },
        },
        Arms.Blade(reach: 5, height: 5, new MeleeWeapon { WindUp = 0.2f, UseFeedbacks = new ShakeFeedback(7, 0.2f) }, "Fists"),
        Arms.Body(new Vector2(4, 4), new BodyAttack
        {
            Move = new Leap(height: 5, farthest: 9), Motion = "Jump", WindUp = 0,
            LandFeedbacks = new Feedbacks
            {
                new ShakeFeedback(12, 0.3f),
                new SoundFeedback(Sounds.EnemyDeathBig),
                new FlareFeedback(FlareArt.Dust, FlareKind.Dust, 0.3f, count: 8, size: 2),
            },
        },
            "Leap"),
        new SceneObject("Wave")
        {
            Components =
            {
                new ProjectileWeapon
                {
                    Projectile = Arrows.Wave, Muzzle = new Vector2(2, Arrows.WaveHeight), Motion = "Strike", WindUp = 0.2f,
                    UseFeedbacks = new ShakeFeedback(9, 0.25f),
                },
            },
        }));
}
