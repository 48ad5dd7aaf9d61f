namespace Engine;

/// <summary>
/// Walks towards the brain's target until it is near enough. Without one it stands still: a <see cref="TargetLine"/> in this state or
/// an earlier one has to find it, or a <see cref="LookAtPlayer"/>.
/// </summary>
public sealed class Chase : BrainAction
{
    /// <summary>Free space that is left between the two bodies.</summary>
    public float Distance = 0.6f;

    public override void Act(Brain brain)
    {
        if (brain.Target is not { IsAlive: true } target) return;
        var gap = Targets.Gap(brain.Character, target);
        var side = MathF.Sign(target.Box.Middle.X - brain.Character.Box.Middle.X);
        brain.Movement?.Move(gap > Distance ? side : 0);
        brain.Character.Face(side);
    }

    public override void Leave(Brain brain) => brain.Movement?.Move(0);
}
