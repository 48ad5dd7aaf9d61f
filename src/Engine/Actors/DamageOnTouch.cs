using System.Numerics;

namespace Engine;

/// <summary>An area that hurts the opponents of its owner: a blade, an arrow, a thorn. Needs a trigger on its object.</summary>
public sealed class DamageOnTouch : Component
{
    private float _again;

    public int Damage = 10;

    /// <summary>Who is behind it. The fighter above this object when it is not set.</summary>
    public SceneObject? Owner;

    /// <summary>Hurts again what stays inside after so many seconds; 0 hurts once for each touch.</summary>
    public float Every;

    /// <summary>Seconds for which the victim flickers.</summary>
    public float Flicker = 0.06f;

    /// <summary>Seconds for which nothing else can hurt the victim.</summary>
    public float Invulnerability;

    /// <summary>An opponent was touched, whether it hurt him or not.</summary>
    public event Action<Health>? Landed;

    private Collider? _area;
    private Character? _character;

    protected internal override void OnCreated()
    {
        _area = Get<Collider>();
        _character = Owner?.Get<Character>() ?? Object.GetInParents<Character>();
        Owner ??= _character?.Object;
    }

    /// <summary>Changes hands, as an arrow does when it is shot.</summary>
    public void BelongTo(Character? owner)
    {
        _character = owner;
        Owner = owner?.Object;
    }

    protected internal override void OnTriggerEnter(Collider other)
    {
        _again = Every;
        Touch(other);
    }

    protected internal override void OnPhysicsStep()
    {
        if (Every <= 0 || _area is not { Touching.Count: > 0 }) return;
        _again -= Clock.DeltaTime;
        if (_again > 0) return;
        _again += Every;
        for (var i = _area.Touching.Count - 1; i >= 0; i--) Touch(_area.Touching[i]);
    }

    private void Touch(Collider other)
    {
        if (other.Object.GetInParents<Health>() is not { } health || !IsFoe(health)) return;
        var side = MathF.Sign(other.Last.Middle.X - (Owner is { IsDestroyed: false } owner ? owner : Object).WorldPosition.X);
        Listeners.Tell(Landed, health);
        health.Damage(Damage, Object, Flicker, Invulnerability, new Vector2(side, 0));
    }

    private bool IsFoe(Health health) =>
        health.Object != Owner && (health.Character?.Type ?? CharacterType.AI) != (_character?.Type ?? CharacterType.AI);
}
