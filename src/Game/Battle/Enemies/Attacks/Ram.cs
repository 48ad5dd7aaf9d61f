namespace Dunmere;

/// <summary>Runs into the target and sends him flying, so that he has to come back.</summary>
public sealed class Ram(float speed, float shove) : AttackMove
{
    private const float Longest = 0.45f, Flight = 0.5f;

    private Character _target = null!;
    private float _seconds;
    private bool _touches;

    public override void Begin(Fighter me, Character target)
    {
        (_target, _seconds, _touches) = (target, 0, false);
        me.Run(me.Character.Side * speed);
    }

    public override bool Step(Fighter me, float seconds)
    {
        // One step after the touch: the blow has a small push of its own, which must not come last.
        if (_touches && _target is { Condition: ConditionState.Normal } && _target.Get<Body>() is { } body)
        {
            body.Jump(1.2f);
            body.Throw(me.Character.Side * (shove + MathF.Abs(_target.Get<HorizontalMovement>()?.Speed ?? 0) * Flight / 2), Flight);
        }
        if (_touches) return false;
        _touches = Targets.Gap(me.Character, _target) == 0;
        return _touches || (_seconds += seconds) < Longest;
    }
}
