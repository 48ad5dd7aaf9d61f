namespace Dunmere;

/// <summary>Jumps when ground stands in the way, so that nobody is ever stuck in a ditch.</summary>
public sealed class JumpsOverWalls : BrainAction
{
    public float Height = 3.4f;

    public override void Act(Brain brain)
    {
        if (brain is { Body: { IsGrounded: true } body, Movement: { } movement } && body.Wall != 0
            && body.Wall == MathF.Sign(movement.Direction))
            body.Jump(Height);
    }
}
