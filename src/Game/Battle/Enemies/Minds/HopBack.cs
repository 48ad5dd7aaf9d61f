namespace Dunmere;

/// <summary>Jumps backwards out of a fight without turning away from it.</summary>
public sealed class HopBack(float distance) : BrainAction
{
    public const float Seconds = 0.5f;

    public override void Enter(Brain brain)
    {
        if (brain.Body is not { IsGrounded: true } body) return;
        body.Jump(1.6f);
        body.Throw(-brain.Character.Side * distance, Seconds);
    }

    public override void Act(Brain brain) { }
}
