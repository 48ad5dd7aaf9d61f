/*
 * Makes a fighter immune and hides its health bar while a brain state holds this action, and
 * undoes both on leaving.
 */
namespace Dunmere;

/// <summary>Stays below the ground, where nothing hurts.</summary>
public sealed class Burrow : BrainAction
{
    private const string Motion = "Under";

    public override void Enter(Brain brain)
    {
        Hide(brain, true);
        brain.Character.Animator?.Play(Motion);
    }

    public override void Act(Brain brain) { }

    public override void Leave(Brain brain)
    {
        Hide(brain, false);
        brain.Character.Animator?.Release(Motion);
    }

    private static void Hide(Brain brain, bool isBelow)
    {
        // Health must be there, while the bar and the animator may be missing.
        var health = brain.Get<Health>()!;
        health.IsImmune = isBelow;
        health.Bar?.IsHidden = isBelow;
    }
}
