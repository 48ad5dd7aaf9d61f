namespace Dunmere;

/// <summary>Jumps to land against the target as he stands now: who moves on is safe.</summary>
public sealed class Leap(float height, float farthest) : AttackMove
{
    private float _seconds;

    /// <summary>The leap of a giant, which shakes the ground where he lands.</summary>
    public static BodyAttack Pounce(float height) => new()
    {
        Move = new Leap(height, farthest: 9),
        Motion = "Jump",
        WindUp = 0,
        LandFeedbacks = new QuakeFeedback(),
    };

    public override void Begin(Fighter me, Character target)
    {
        _seconds = 0;
        var way = me.Character.Side * Math.Clamp(Targets.Gap(me.Character, target), 0.5f, farthest);
        var airtime = MathF.Sqrt(2 * height / me.Body.Gravity) + MathF.Sqrt(2 * height / (me.Body.Gravity * me.Body.FallMultiplier));
        me.Body.Jump(height);
        me.Body.Velocity.X = way / airtime;
        me.Run(way / airtime);
    }

    public override bool Step(Fighter me, float seconds) => (_seconds += seconds) < 0.1f || !me.Body.IsGrounded;
}
