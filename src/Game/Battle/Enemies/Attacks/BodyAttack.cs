namespace Dunmere;

/// <summary>The way of somebody who attacks with his whole body.</summary>
public abstract class AttackMove
{
    public abstract void Begin(Fighter me, Character target);

    /// <summary>Goes on for one physics step; false when it is over.</summary>
    public abstract bool Step(Fighter me, float seconds);
}

/// <summary>What an attack may move.</summary>
public readonly record struct Fighter(Character Character, Body Body, HorizontalMovement? Movement)
{
    /// <summary>Sets off at a speed, to the left when it is below 0.</summary>
    public void Run(float speed)
    {
        if (Movement is null) return;
        Movement.Speed = MathF.Abs(speed);
        Movement.Move(MathF.Sign(speed));
    }
}

/// <summary>A weapon that is its owner himself: he hurts whom he touches while he leaps, charges or dives.</summary>
public sealed class BodyAttack : Weapon
{
    private Collider? _trigger;
    private Fighter _me;
    private float _speed;

    public required AttackMove Move;

    /// <summary>Played where the move ends.</summary>
    public Feedback? LandFeedbacks;

    public bool IsMoving { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _trigger = Object.GetInChildren<DamageOnTouch>()?.Get<Collider>();
        if (_trigger is not null) _trigger.Enabled = false;
        if (Owner?.Get<Body>() is { } body) _me = new Fighter(Owner, body, Owner.Get<HorizontalMovement>());
    }

    protected override void Use()
    {
        if (IsMoving || _me.Body is null || Targets.Player is not { } target) return;
        IsMoving = true;
        _speed = _me.Movement?.Speed ?? 0;
        Owner!.Face(target.Box.Middle.X - Owner.Box.Middle.X);
        if (_trigger is not null) _trigger.Enabled = true;
        Move.Begin(_me, target);
    }

    protected override void OnPhysicsStep()
    {
        if (IsMoving && Owner is not { Condition: ConditionState.Normal }) End();
        else if (IsMoving && !Move.Step(_me, Clock.DeltaTime))
        {
            End();
            LandFeedbacks?.Play(Owner!.Object.WorldPosition);
        }
        base.OnPhysicsStep();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (IsMoving) End();
    }

    private void End()
    {
        IsMoving = false;
        Owner?.Animator?.Release(Motion);
        if (_trigger is not null) _trigger.Enabled = false;
        if (_me.Movement is null) return;
        _me.Movement.Speed = _speed;
        _me.Movement.Move(0);
    }
}

/// <summary>Is he in the middle of an attack that moves him?</summary>
public sealed class AttacksNow : BrainDecision
{
    public override bool Decide(Brain brain) => brain.Weapons?.Current is BodyAttack { IsMoving: true };
}
