using System.Collections;
using BrainChange = (Engine.BrainDecision Decision, string? Yes, string? No);

namespace Engine;

/// <summary>What a brain does while it is in a state. One object serves one brain.</summary>
public abstract class BrainAction
{
    public virtual void Enter(Brain brain) { }
    public abstract void Act(Brain brain);
    public virtual void Leave(Brain brain) { }
}

/// <summary>A question that a brain asks in every step.</summary>
public abstract class BrainDecision
{
    public abstract bool Decide(Brain brain);
}

/// <summary>Some actions that run together, and the questions that lead to other states.</summary>
public sealed class BrainState(string name)
{
    public string Name { get; } = name;
    public List<BrainAction> Actions { get; init; } = [];
    public BrainChanges Changes { get; init; } = [];
}

/// <summary>
/// Where a state leads: <c>{ decision, "state if yes", "state if no" }</c>. The first answer with a state counts; its own
/// name means that it stays.
/// </summary>
public sealed class BrainChanges : IEnumerable<BrainChange>
{
    private readonly List<BrainChange> _all = [];

    public void Add(BrainDecision decision, string? yes, string? no = null) => _all.Add((decision, yes, no));

    public List<BrainChange>.Enumerator GetEnumerator() => _all.GetEnumerator();
    IEnumerator<BrainChange> IEnumerable<BrainChange>.GetEnumerator() => _all.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => _all.GetEnumerator();
}

/// <summary>Leads a character by a few states; the first one is where it begins.</summary>
public sealed class Brain : Component
{
    private bool _isActive = true;

    public List<BrainState> States { get; init; } = [];

    /// <summary>A brain that is switched off lets go of everything and begins anew later.</summary>
    public bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value) return;
            _isActive = value;
            Go(null);
            if (!value) Movement?.Move(0);
        }
    }

    public BrainState? State { get; private set; }

    /// <summary>Seconds of game time in the present state.</summary>
    public float TimeInState { get; private set; }

    /// <summary>The opponent that was noticed last.</summary>
    public Character? Target;

    public Character Character { get; private set; } = null!;
    public Body? Body { get; private set; }
    public HorizontalMovement? Movement { get; private set; }
    public WeaponHandler? Weapons { get; private set; }

    /// <summary>The first action of a kind in any of the states.</summary>
    public T? Action<T>() where T : BrainAction => States.SelectMany(s => s.Actions).OfType<T>().FirstOrDefault();

    public IEnumerable<T> Actions<T>() where T : BrainAction => States.SelectMany(s => s.Actions).OfType<T>();

    public IEnumerable<T> Decisions<T>() where T : BrainDecision =>
        States.SelectMany(s => s.Changes).Select(c => c.Decision).OfType<T>();

    /// <summary>Back to the first state, without a target.</summary>
    public void Reset()
    {
        Target = null;
        Go(null);
    }

    protected internal override void OnCreated()
    {
        Character = Get<Character>() ?? throw new InvalidOperationException("A brain needs a character.");
        Body = Get<Body>();
        Movement = Get<HorizontalMovement>();
        Weapons = Get<WeaponHandler>();
    }

    protected internal override void OnDisabled() => Reset();

    protected internal override void OnPhysicsStep()
    {
        if (!_isActive || Character.Condition != ConditionState.Normal)
        {
            if (State is not null && !Character.IsAlive) Go(null);
            return;
        }
        if (State is null) Go(States.Count > 0 ? States[0] : null);
        if (State is not { } state) return;
        TimeInState += Clock.DeltaTime;
        foreach (var action in state.Actions) action.Act(this);
        foreach (var (decision, yes, no) in state.Changes)
        {
            if ((decision.Decide(this) ? yes : no) is not { } next) continue;
            if (next == state.Name) break;
            Go(Find(next));
            break;
        }
    }

    private BrainState Find(string name)
    {
        foreach (var state in States)
            if (state.Name == name) return state;
        throw new InvalidOperationException($"There is no state '{name}'.");
    }

    private void Go(BrainState? next)
    {
        if (State is not null)
            foreach (var action in State.Actions) action.Leave(this);
        State = next;
        TimeInState = 0;
        if (next is null) return;
        foreach (var action in next.Actions) action.Enter(this);
    }
}
