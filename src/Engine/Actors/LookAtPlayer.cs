namespace Engine;

/// <summary>Keeps its eyes on the player's character, and turns to him when it may.</summary>
public sealed class LookAtPlayer : BrainAction
{
    public bool FacesTarget = true;

    public override void Act(Brain brain)
    {
        if (Targets.Player is not { } player) return;
        brain.Target = player;
        if (FacesTarget) brain.Character.Face(player.Box.Middle.X - brain.Character.Box.Middle.X);
    }
}
