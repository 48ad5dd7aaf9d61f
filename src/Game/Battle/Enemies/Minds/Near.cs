namespace Dunmere;

/// <summary>Is the hero within a distance, on whatever height?</summary>
public sealed class Near(float distance) : BrainDecision
{
    public override bool Decide(Brain brain) =>
        Targets.Player is { } hero && MathF.Abs(hero.Box.Middle.X - brain.Character.Box.Middle.X) <= distance;
}
