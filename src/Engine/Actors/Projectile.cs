using System.Numerics;

namespace Engine;

/// <summary>Flies until it hits something or its time is over; then its object rests until the next shot.</summary>
public sealed class Projectile : Component
{
    private Vector2 _velocity;
    private float _left;
    private DamageOnTouch? _area;

    public float Speed = 18;
    public float Gravity;
    public float Seconds = 2;

    /// <summary>Goes on through opponents.</summary>
    public bool IsPiercing;

    /// <summary>Flies past ground, as what is shot down over a ledge must.</summary>
    public bool PassesGround;

    /// <summary>Played where it hits.</summary>
    public Feedback? HitFeedbacks;

    public DamageOnTouch? Area => _area ??= Get<DamageOnTouch>();

    public void Launch(Vector2 direction)
    {
        _velocity = direction * Speed;
        _left = Seconds;
        Turn();
    }

    protected internal override void OnCreated()
    {
        if (Area is not null) Area.Landed += _ => { if (!IsPiercing) End(); };
    }

    protected internal override void OnPhysicsStep()
    {
        var seconds = Clock.DeltaTime;
        Object.Position += _velocity * seconds - new Vector2(0, Gravity * seconds * seconds / 2);
        _velocity.Y -= Gravity * seconds;
        if (Gravity != 0) Turn();
        if ((_left -= seconds) <= 0) Object.Active = false;
    }

    protected internal override void OnTriggerEnter(Collider other)
    {
        if (!PassesGround && other is { IsGround: true, IsOneWay: false }) End();
    }

    /// <summary>Lies along its way. On that to the left it is mirrored, and turned the other way.</summary>
    private void Turn()
    {
        var angle = float.RadiansToDegrees(MathF.Atan2(_velocity.Y, MathF.Abs(_velocity.X)));
        Object.Rotation = _velocity.X < -0.001f ? -angle : angle;
    }

    private void End()
    {
        if (!Object.Active) return;
        HitFeedbacks?.Play(Object.WorldPosition);
        Object.Active = false;
    }
}
