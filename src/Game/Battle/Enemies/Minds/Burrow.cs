namespace Dunmere;

/// <summary>Stays below the ground, where nothing hurts.</summary>
public sealed class Burrow : BrainAction
{
    private const string Motion = "Under";

    public override void Enter(Brain brain)
    {
        brain.Get<Health>()!.IsImmune = true;
        brain.Character.Animator?.Play(Motion);
    }

    public override void Act(Brain brain) { }

    public override void Leave(Brain brain)
    {
        brain.Get<Health>()!.IsImmune = false;
        brain.Character.Animator?.Release(Motion);
    }
}
