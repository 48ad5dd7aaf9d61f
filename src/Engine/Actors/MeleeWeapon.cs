namespace Engine;

/// <summary>A weapon whose area hurts for a moment with each use.</summary>
public sealed class MeleeWeapon : Weapon
{
    private float _left;
    private Collider? _trigger;

    /// <summary>The area that hurts; the first one below the weapon when it is not set.</summary>
    public DamageOnTouch? Area;

    /// <summary>Seconds for which the area hurts.</summary>
    public float Reaches = 0.08f;

    protected internal override void OnCreated()
    {
        base.OnCreated();
        Area ??= Object.GetInChildren<DamageOnTouch>();
        _trigger = Area?.Get<Collider>();
        if (_trigger is not null) _trigger.Enabled = false;
    }

    protected override void Use()
    {
        _left = Reaches;
        if (_trigger is null || Owner is null) return;
        _trigger.Offset.X = MathF.Abs(_trigger.Offset.X) * Owner.Side;
        _trigger.Enabled = true;
    }

    protected internal override void OnPhysicsStep()
    {
        if (_left > 0 && (_left -= Clock.DeltaTime) <= 0 && _trigger is not null) _trigger.Enabled = false;
        base.OnPhysicsStep();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        _left = 0;
        if (_trigger is not null) _trigger.Enabled = false;
    }
}
