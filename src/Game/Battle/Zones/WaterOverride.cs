namespace Dunmere;

/// <summary>Water holds the hero: he wades slowly and sinks gently. He stays wet for the rest of the stage.</summary>
public sealed class WaterOverride : Component
{
    protected override void OnTriggerEnter(Collider other)
    {
        if (!other.IsHero()) return;
        if (other.Get<Body>() is { } body) body.FallMultiplier = 0.5f;
        if (other.Get<HorizontalMovement>() is { } movement) movement.Speed = 4;
    }
}
