using System.Collections;

namespace Engine;

/// <summary>
/// What a routine may wait for. <c>yield return null</c> waits for the next frame; another routine runs at once, in the
/// same frame, and the outer one goes on when it ends.
/// </summary>
public abstract class Wait
{
    /// <summary>Seconds of game time: stands still at time scale 0.</summary>
    public static Wait Seconds(float seconds) => new GameSeconds(seconds);

    /// <summary>Real seconds: goes on at time scale 0.</summary>
    public static Wait RealSeconds(float seconds) => new RealSecondsWait(seconds);

    /// <summary>After everything of this frame has been drawn.</summary>
    public static Wait EndOfFrame { get; } = new Moment();

    /// <summary>After the next physics step.</summary>
    public static Wait PhysicsStep { get; } = new Moment();

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    internal virtual bool IsOver => true;
    internal virtual void Begin() { }

    private sealed class GameSeconds(float seconds) : Wait
    {
        private double _end;
        internal override void Begin() => _end = Clock.Time + seconds;
        internal override bool IsOver => Clock.Time >= _end;
    }

    private sealed class RealSecondsWait(float seconds) : Wait
    {
        private double _end;
        internal override void Begin() => _end = Clock.RealTime + seconds;
        internal override bool IsOver => Clock.RealTime >= _end;
    }

    private sealed class Condition(Func<bool> condition) : Wait
    {
        internal override bool IsOver => condition();
    }

    private sealed class Moment : Wait;
}

/// <summary>Something that ends later, such as the loading of a scene. A routine may wait for it.</summary>
public interface IOperation
{
    bool IsDone { get; }
}

/// <summary>
/// A running iterator on a component. Its first step runs inside the start call. Stopping it, or deactivating or
/// destroying its object, runs the clean-up blocks of the whole chain, innermost first.
/// </summary>
public sealed class Routine : IOperation
{
    private readonly Stack<IEnumerator> _chain = new();
    private object? _waiting;
    private int _waitsSince;
    private Routine? _waiter;
    private bool _stepping;
    private bool _stopRequested;

    private Routine(Component owner, IEnumerator routine)
    {
        Owner = owner;
        _chain.Push(routine);
    }

    public bool IsDone { get; private set; }
    internal Component Owner { get; }

    internal static Routine Start(Component owner, IEnumerator iterator)
    {
        var routine = new Routine(owner, iterator);
        if (owner.IsDestroyed || !owner.Enabled || owner.Object is null || !owner.Object.ActiveInHierarchy)
        {
            Log.Error($"{owner.GetType().Name} on '{owner.Object}': a routine cannot start on an inactive object or a disabled component.");
            routine.Stop();
            return routine;
        }
        // Known from the first step on, since that step may switch its own object off.
        GameLoop.Add(routine);
        routine.Step();
        return routine;
    }

    public void Stop()
    {
        if (IsDone) return;
        if (_stepping)
        {
            // Stopped from inside its own step: an iterator can't be disposed while it runs.
            _stopRequested = true;
            return;
        }
        IsDone = true;
        while (_chain.TryPop(out var iterator)) Dispose(iterator);
    }

    /// <summary>Goes on if what it waits for has come. The moment tells where in the frame we are.</summary>
    internal void Resume(Wait? moment)
    {
        if (IsDone) return;
        if (_waiting is Wait wait && (wait == Wait.EndOfFrame || wait == Wait.PhysicsStep))
        {
            if (wait != moment) return;
        }
        else if (moment is not null || _waitsSince == Clock.Frame || _waiting is Wait { IsOver: false } or IOperation { IsDone: false })
        {
            return;
        }
        Step();
    }

    private void Step()
    {
        _stepping = true;
        try
        {
            while (!_stopRequested && _chain.TryPeek(out var top))
            {
                if (!top.MoveNext())
                {
                    if (_chain.Pop() is not IOwnedRoutine) Dispose(top);
                    continue;
                }
                if (top.Current is IEnumerator inner)
                {
                    _chain.Push(inner);
                    continue;
                }
                if (top.Current is IOperation { IsDone: true }) continue;
                if (top.Current is Routine other) other._waiter = this;
                _waiting = top.Current;
                _waitsSince = Clock.Frame;
                (_waiting as Wait)?.Begin();
                break;
            }
        }
        catch (Exception error)
        {
            Log.Error($"{Owner.GetType().Name} on '{Owner.Object}': {error.Message}", error);
            _stopRequested = true;
        }
        _stepping = false;
        if (!_stopRequested && _chain.Count > 0) return;
        Stop();
        if (!_stopRequested && _waiter is { IsDone: false } waiter && waiter._waiting == this) waiter.Step();
    }

    private void Dispose(IEnumerator iterator)
    {
        try
        {
            (iterator as IDisposable)?.Dispose();
        }
        catch (Exception error)
        {
            Log.Error($"{Owner.GetType().Name} on '{Owner.Object}': {error.Message}", error);
        }
    }
}
