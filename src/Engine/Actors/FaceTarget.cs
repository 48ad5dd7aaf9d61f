namespace Engine;

/// <summary>Turns to whom it has noticed.</summary>
public sealed class FaceTarget : BrainAction
{
    public override void Act(Brain brain)
    {
        if (brain.Target is { IsAlive: true } target) brain.Character.Face(target.Box.Middle.X - brain.Character.Box.Middle.X);
    }
}
