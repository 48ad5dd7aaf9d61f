namespace Dunmere;

/// <summary>Is a master making his entrance, or falling? The hero stands and looks on.</summary>
public sealed class Beholds : BrainDecision
{
    public override bool Decide(Brain brain) =>
        Master.Current is { Phase: MasterPhase.Enters or MasterPhase.Falls } && brain.Body is { IsGrounded: true };
}
