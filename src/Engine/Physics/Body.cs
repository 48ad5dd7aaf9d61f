using System.Numerics;

namespace Engine;

/// <summary>
/// Moves its object through the world: gravity pulls it, ground carries and stops it. The way of a jump doesn't depend
/// on the length of the steps.
/// </summary>
public sealed class Body : Component
{
    /// <summary>Units per second and second; 0 for what flies.</summary>
    public float Gravity = 45;

    /// <summary>How much stronger gravity is on the way down.</summary>
    public float FallMultiplier = 1.3f;

    /// <summary>Ledges up to this height are walked over, up and down.</summary>
    public float StepHeight = 0.3f;

    public Vector2 Velocity;

    /// <summary>While set, nothing moves the body, not even gravity.</summary>
    public bool IsHeld;

    public bool IsGrounded { get; private set; }

    /// <summary>Side on which ground stops the body: -1 left, 1 right, 0 none.</summary>
    public int Wall { get; private set; }

    private Collider? _collider;
    private float _throw, _throwTime, _throwLength;

    /// <summary>Leaves the ground so that the feet come up to the given height.</summary>
    public void Jump(float height)
    {
        Velocity.Y = MathF.Sqrt(2 * Gravity * height);
        IsGrounded = false;
    }

    /// <summary>Pushes the body aside by a distance, fast at first.</summary>
    public void Throw(float distance, float seconds) => (_throw, _throwTime, _throwLength) = (distance, 0, seconds);

    /// <summary>Stands still where it is, in the air or not.</summary>
    public void Stop()
    {
        Velocity = Vector2.Zero;
        _throw = 0;
    }

    protected internal override void OnCreated() => _collider = Get<Collider>();

    protected internal override void OnPhysicsStep()
    {
        if (IsHeld || _collider is null) return;
        var seconds = Clock.DeltaTime;
        var pull = -Gravity * (Velocity.Y < 0 ? FallMultiplier : 1);
        var wanted = new Vector2(Velocity.X * seconds + Thrown(seconds), Velocity.Y * seconds + pull * seconds * seconds / 2);
        Velocity.Y += pull * seconds;

        var box = _collider.Box;
        var way = Physics.Way(box, wanted);
        Wall = MathF.Abs(way.X - wanted.X) > 0.0001f ? MathF.Sign(wanted.X) : 0;
        var stands = wanted.Y < 0 && way.Y > wanted.Y;
        if (IsGrounded && wanted.Y < 0) stands |= (Wall != 0 && StepUp(box, wanted.X, ref way)) || StepDown(box, ref way);
        IsGrounded = stands;
        if (stands || (wanted.Y > 0 && way.Y < wanted.Y)) Velocity.Y = 0;
        if (way != Vector2.Zero) Object.WorldPosition += way;
    }

    private bool StepUp(Box box, float x, ref Vector2 way)
    {
        var lifted = box.Moved(new(0, StepHeight));
        var over = Physics.Way(lifted, new(x, -StepHeight)) + new Vector2(0, StepHeight);
        if (over.Y <= 0 || MathF.Abs(over.X - x) > 0.0001f || !Physics.IsFree(lifted)) return false;
        way = over;
        Wall = 0;
        return true;
    }

    private bool StepDown(Box box, ref Vector2 way)
    {
        var drop = Physics.Way(box.Moved(new(way.X, 0)), new(0, -StepHeight)).Y;
        if (drop <= -StepHeight) return false;
        way.Y = drop;
        return true;
    }

    private float Thrown(float seconds)
    {
        if (_throw == 0) return 0;
        var before = 1 - _throwTime / _throwLength;
        _throwTime += seconds;
        var after = MathF.Max(0, 1 - _throwTime / _throwLength);
        var way = _throw * (before * before - after * after);
        if (after == 0) _throw = 0;
        return way;
    }
}
