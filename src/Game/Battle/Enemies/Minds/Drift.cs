namespace Dunmere;

/// <summary>Makes for the place above the hero, but no farther than a leash from where it first set out.</summary>
public sealed class Drift(float leash) : BrainAction
{
    private float? _home;

    public override void Act(Brain brain)
    {
        if (Targets.Player is not { } hero) return;
        var x = brain.Object.WorldPosition.X;
        var home = _home ??= x;
        var way = Math.Clamp(hero.Box.Middle.X, home - leash, home + leash) - x;
        brain.Movement?.Move(MathF.Abs(way) < 0.3f ? 0 : MathF.Sign(way));
    }

    public override void Leave(Brain brain) => brain.Movement?.Move(0);
}
