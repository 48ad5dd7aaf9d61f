using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

public enum CharacterType { Player, AI }

/// <summary>What the body does; the resting motion of the animator has the same name.</summary>
public enum MovementState { Idle, Run, Jump, Fall }

public enum ConditionState { Normal, Frozen, Dead }

public enum Facing { Left, Right }

/// <summary>Where a character looks when it appears: to its own first side, or to a chosen one.</summary>
public enum SpawnFacing { Default, Left, Right }

/// <summary>Somebody who walks, fights and dies: the hero or one of his enemies.</summary>
public sealed class Character : Component
{
    private static readonly List<Character> Living = [];

    private Body? _body;
    private Collider? _collider;
    private HorizontalMovement? _movement;

    /// <summary>Everybody who is active now, in order of appearance.</summary>
    public static ReadOnlySpan<Character> All => CollectionsMarshal.AsSpan(Living);

    public CharacterType Type = CharacterType.AI;

    /// <summary>Holds the pictures and is mirrored with the facing. A child named "Model" when it is not set.</summary>
    public SceneObject? Model;

    /// <summary>The side to which the pictures were drawn.</summary>
    public Facing DrawnFacing = Facing.Right;

    public Facing InitialFacing = Facing.Right;
    public SpawnFacing SpawnFacing;

    /// <summary>Seconds that a dead character lies there before its object is switched off.</summary>
    public float VanishDelay = 0.7f;

    public Animator? Animator { get; private set; }
    public Facing Facing { get; private set; }
    public MovementState Movement { get; private set; }
    public ConditionState Condition { get; private set; }

    /// <summary>-1 to the left, 1 to the right.</summary>
    public int Side => Facing == Facing.Left ? -1 : 1;

    public bool IsAlive => Condition != ConditionState.Dead;

    /// <summary>The body's rectangle as of the last physics step.</summary>
    public Box Box => _collider?.Last ?? Box.Around(Object.WorldPosition, Vector2.Zero);

    protected internal override void OnCreated()
    {
        _body = Get<Body>();
        _collider = Get<Collider>();
        _movement = Get<HorizontalMovement>();
        Model ??= Object.Find("Model");
        Animator = Model?.GetInChildren<CharacterRig>()?.Animator ?? Model?.GetInChildren<Animator>() ?? Get<Animator>();
        Face(SpawnFacing switch { SpawnFacing.Left => Facing.Left, SpawnFacing.Right => Facing.Right, _ => InitialFacing });
    }

    protected internal override void OnEnabled() => Living.Add(this);

    protected internal override void OnDisabled() => Living.Remove(this);

    public void Face(Facing facing)
    {
        Facing = facing;
        TurnModel(facing);
    }

    /// <summary>Turns the pictures alone, until the character turns the next time.</summary>
    public void TurnModel(Facing facing)
    {
        if (Model is not null) Model.Scale = Model.Scale with { X = MathF.Abs(Model.Scale.X) * (facing == DrawnFacing ? 1 : -1) };
    }

    /// <summary>Turns to a point or direction on the x axis; straight ahead changes nothing.</summary>
    public void Face(float side)
    {
        if (side != 0) Face(side < 0 ? Facing.Left : Facing.Right);
    }

    /// <summary>Stands like ice until <see cref="Unfreeze"/>, in the air or not.</summary>
    public void Freeze()
    {
        if (Condition != ConditionState.Normal) return;
        Condition = ConditionState.Frozen;
        if (_body is not null) _body.IsHeld = true;
    }

    public void Unfreeze()
    {
        if (Condition != ConditionState.Frozen) return;
        Condition = ConditionState.Normal;
        if (_body is not null) _body.IsHeld = false;
    }

    /// <summary>Falls and lies there: touches nothing any more, and is switched off after a while.</summary>
    public void Die()
    {
        if (!IsAlive) return;
        Unfreeze();
        Condition = ConditionState.Dead;
        if (_collider is not null) _collider.Enabled = false;
        Animator?.Play("Death");
        Schedule("Vanish", () => Object.Active = false, VanishDelay);
    }

    /// <summary>Stands at a place as on the first day.</summary>
    public void Respawn(Vector2 at, Facing facing)
    {
        CancelSchedule("Vanish");
        Object.WorldPosition = at;
        if (_collider is not null) _collider.Enabled = true;
        ResetInput();
        ResetState();
        Face(facing);
    }

    /// <summary>Forgets where it wanted to go.</summary>
    public void ResetInput() => _movement?.Move(0);

    public void ResetState()
    {
        Condition = ConditionState.Normal;
        Movement = MovementState.Idle;
        if (_body is null) return;
        _body.IsHeld = false;
        _body.Stop();
    }

    protected internal override void OnFrame()
    {
        if (_body is null || Condition != ConditionState.Normal) return;
        Movement = _body switch
        {
            { IsGrounded: true } or { Gravity: 0 } => MathF.Abs(_body.Velocity.X) > 0.2f ? MovementState.Run : MovementState.Idle,
            { Velocity.Y: > 0 } => MovementState.Jump,
            _ => MovementState.Fall,
        };
        if (Animator is not null) Animator.Rest = NameOf(Movement);
    }

    private static string NameOf(MovementState state) => state switch
    {
        MovementState.Idle => nameof(MovementState.Idle),
        MovementState.Run => nameof(MovementState.Run),
        MovementState.Jump => nameof(MovementState.Jump),
        _ => nameof(MovementState.Fall),
    };
}
