/*
 * Defines an enemy whose only attack is to roll. Near(24) takes its mind from Lie to Roll, where
 * UseWeapon starts the charge that Roll() describes. BurstOnTouch, given the ball as Finish, ties
 * a touch that lands to the ball's own death, and that death plays Spray.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>Lies on a slope until the hero is below it, then rolls down and bursts on him, unless he has broken it before.</summary>
public static class Snowball
{
    /// <summary>
    /// Serves both the kind and its charge, so the two can't drift apart.
    /// </summary>
    private const float Speed = 6;

    public static EnemyKind Kind { get; } = new("snowball")
    {
        Size = new Vector2(2.2f, 2.3f),
        Speed = Speed,
        Mind = Mind,
        Arms = () => [Arms.Body(new Vector2(1.6f, 2), Roll())],
        Finish = BurstOnTouch,
    };

    internal static Feedback Spray => new FlareFeedback(FighterArt.Snow, FlareKind.Splinter, above: 0.8f, count: 9, size: 0.45f);

    /// <summary>
    /// Roll lists no changes, so the mind never goes back to Lie.
    /// </summary>
    private static Brain Mind() => new()
    {
        States =
        {
            new BrainState("Lie") { Changes = { { new Near(24), "Roll" } } },
            new BrainState("Roll") { Actions = { new UseWeapon() } },
        },
    };

    /// <summary>
    /// At speed 6, the 60 units last ten seconds.
    /// </summary>
    private static BodyAttack Roll() => new() { Move = new Charge(Speed, distance: 60), Motion = "Run", WindUp = 0 };

    /// <summary>
    /// Needs the arms in place already: with no DamageOnTouch among the children, the last line
    /// would throw.
    /// </summary>
    private static void BurstOnTouch(SceneObject ball)
    {
        var health = ball.Get<FighterHealth>()!;
        (health.KnockbackDistance, health.DeathFeedbacks) = (0, Spray);
        ball.Get<Character>()!.VanishDelay = 0.25f;
        // The victim is ignored, so a touch that lands kills the ball whoever it hits.
        ball.GetInChildren<DamageOnTouch>()!.Landed += _ => health.Kill();
    }
}
