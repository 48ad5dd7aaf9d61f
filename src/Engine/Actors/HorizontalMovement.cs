namespace Engine;

/// <summary>Walks to the left and to the right.</summary>
public sealed class HorizontalMovement : Component
{
    private Body? _body;
    private Character? _character;

    /// <summary>Units per second.</summary>
    public float Speed = 6;

    /// <summary>Units per second and second, on the ground and in the air.</summary>
    public float Acceleration = 60;

    /// <summary>The way it is going: from -1, left, to 1, right.</summary>
    public float Direction { get; private set; }

    /// <summary>Goes on like this until told otherwise.</summary>
    public void Move(float direction) => Direction = Math.Clamp(direction, -1, 1);

    protected internal override void OnCreated()
    {
        _body = Get<Body>();
        _character = Get<Character>();
    }

    protected internal override void OnPhysicsStep()
    {
        if (_body is null) return;
        var wanted = _character is { Condition: not ConditionState.Normal } ? 0 : Direction * Speed;
        var change = Acceleration * Clock.DeltaTime;
        _body.Velocity.X += Math.Clamp(wanted - _body.Velocity.X, -change, change);
        if (wanted != 0) _character?.Face(wanted);
    }
}
