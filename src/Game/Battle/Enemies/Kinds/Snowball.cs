using System.Numerics;

namespace Dunmere;

/// <summary>Lies on a slope until the hero is below it, then rolls down and bursts on him, unless he has broken it before.</summary>
public static class Snowball
{
    private const float Speed = 6;

    public static EnemyKind Kind { get; } = new("snowball", () =>
    {
        var body = Arms.Body(new Vector2(1.6f, 2), new BodyAttack { Move = new Charge(Speed, distance: 60), Motion = "Run", WindUp = 0 });
        var o = EnemyObject.Create("snowball", new Vector2(2.2f, 2.3f), Speed,
            new Brain
            {
                States =
                {
                    new BrainState("Lie") { Changes = { { new Near(24), "Roll" } } },
                    new BrainState("Roll") { Actions = { new UseWeapon() } },
                },
            },
            body);
        var health = o.Get<FighterHealth>()!;
        (health.KnockbackDistance, health.DeathFeedbacks) = (0, Spray);
        o.Get<Character>()!.VanishDelay = 0.25f;
        body.Children[0].Get<DamageOnTouch>()!.Landed += _ => health.Kill();
        return o;
    });

    internal static Feedback Spray => new FlareFeedback(FighterArt.Snow, FlareKind.Splinter, above: 0.8f, count: 9, size: 0.45f);
}
