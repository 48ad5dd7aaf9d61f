using System.Numerics;

namespace Dunmere;

/// <summary>Burns the hero for as long as he wades in it, by a share of his health: no armour outgrows it.</summary>
public sealed class LavaPool : Component
{
    private const float Every = 0.5f, Share = 0.02f;

    private FighterHealth? _hero;
    private float _next;

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.IsHero()) _hero = other.Get<FighterHealth>();
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (other.IsHero()) _hero = null;
    }

    protected override void OnPhysicsStep()
    {
        if ((_next -= Clock.DeltaTime) > 0 || _hero is null) return;
        _next = Every;
        _hero.DamageByFire(Math.Max(1, (int)(_hero.Maximum * Share)), Object, 0, 0, Vector2.Zero);
    }
}
