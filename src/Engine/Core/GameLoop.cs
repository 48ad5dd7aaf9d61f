using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Steps the game. One frame is: clocks, results from other threads, scene loads, input, physics steps, frame callbacks,
/// scheduled calls, routines, tweens, late frame callbacks, layout of the interface, a save that is due, drawing, end-of-frame
/// routines, destruction. What has woken since starts before the next of these callbacks. The same loop runs with and without a window.
/// </summary>
public static class GameLoop
{
    private const int MostPhysicsStepsAFrame = 8;

    private static readonly CallbackList PhysicsSteps = new();
    private static readonly CallbackList Frames = new();
    private static readonly CallbackList LateFrames = new();
    private static readonly CallbackList All = new();
    private static readonly List<Component> Starting = [];
    private static readonly List<Routine> Routines = [];
    private static readonly List<ScheduledCall> Calls = [];
    private static readonly List<(double Due, SceneObject? Object, Component? Component)> Doomed = [];
    private static readonly FrameContext Context = new();
    private static double _physicsDebt;

    /// <summary>Runs before everything else of a frame: the host puts waiting input here.</summary>
    public static event Action? FrameBegins;

    /// <summary>A frame is under way, and with it perhaps a change of what the player owns.</summary>
    internal static bool IsStepping { get; private set; }

    /// <summary>Steps one frame. <paramref name="draw"/> shows the picture, when there is a place to show it.</summary>
    public static void Step(double realSeconds, Action? draw = null)
    {
        var outer = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(Context);
        Clock.IsRunning = IsStepping = true;
        try
        {
            Clock.Advance(realSeconds);
            Context.RunWaiting();
            Scenes.RunPending();
            Listeners.Tell(FrameBegins);
            Input.Dispatch();
            RunPhysics();
            RunStarts();
            foreach (var c in Frames) Lifecycle.Guard(c, static x => x.OnFrame());
            RunCalls();
            ResumeRoutines(null);
            Tween.StepAll();
            RunStarts();
            foreach (var c in LateFrames) Lifecycle.Guard(c, static x => x.OnLateFrame());
            SoundManager.Step(realSeconds);
            Interface.Update();
            // Before the picture: what the player sees is saved, and a driver that crashes takes nothing with it.
            Prefs.Store.SaveWhenDue(realSeconds);
            draw?.Invoke();
            ResumeRoutines(Wait.EndOfFrame);
            Bury();
        }
        finally
        {
            IsStepping = false;
            SynchronizationContext.SetSynchronizationContext(outer);
        }
    }

    /// <summary>Runs an action on the game's thread at the start of the next frame. May be called from any thread.</summary>
    public static void RunOnFrame(Action action) => Context.Post(static a => ((Action)a!)(), action);

    /// <summary>Ends on the frame loop once so many real seconds have passed.</summary>
    public static Task Delay(double realSeconds)
    {
        var end = Clock.RealTime + realSeconds;
        var delay = new TaskCompletionSource();
        Look();
        return delay.Task;

        void Look()
        {
            if (Clock.RealTime >= end) delay.SetResult();
            else RunOnFrame(Look);
        }
    }

    private static void RunPhysics()
    {
        if (Clock.TimeScale <= 0 || Clock.PhysicsStep <= 0) return;
        var frameDelta = Clock.DeltaTime;
        _physicsDebt = Math.Min(_physicsDebt + frameDelta, Clock.PhysicsStep * MostPhysicsStepsAFrame);
        Clock.DeltaTime = Clock.PhysicsStep;
        // The tiny allowance keeps a frame of exactly one step from slipping into the next one.
        while (_physicsDebt >= Clock.PhysicsStep * 0.9999)
        {
            _physicsDebt -= Clock.PhysicsStep;
            RunStarts();
            foreach (var c in PhysicsSteps) Lifecycle.Guard(c, static x => x.OnPhysicsStep());
            Physics.Step(Clock.PhysicsStep);
            ResumeRoutines(Wait.PhysicsStep);
            if (Clock.TimeScale <= 0) break;
        }
        Clock.DeltaTime = frameDelta;
    }

    private static void RunStarts()
    {
        for (var i = 0; i < Starting.Count; i++)
        {
            var c = Starting[i];
            if (c.IsStarted || !c.IsRunning) continue;
            c.IsStarted = true;
            Lifecycle.Guard(c, static x => x.OnStart());
        }
        Starting.Clear();
    }

    private static void RunCalls()
    {
        if (Clock.TimeScale <= 0) return;
        var count = Calls.Count;
        for (var i = 0; i < count; i++)
        {
            var call = Calls[i];
            if (call.IsCancelled || call.Due > Clock.Time) continue;
            if (call.Every > 0) call.Due = Math.Max(call.Due + call.Every, Clock.Time);
            else call.IsCancelled = true;
            Lifecycle.Guard(call.Owner, static x => x(), call.Run);
        }
        Calls.RemoveAll(static c => c.IsCancelled);
    }

    private static void ResumeRoutines(Wait? moment)
    {
        var count = Routines.Count;
        for (var i = 0; i < count; i++) Routines[i].Resume(moment);
        if (moment is null) Routines.RemoveAll(static r => r.IsDone);
    }

    private static void Bury()
    {
        for (var i = 0; i < Doomed.Count;)
        {
            var (due, o, c) = Doomed[i];
            if (due > Clock.Time)
            {
                i++;
                continue;
            }
            Doomed.RemoveAt(i);
            if (o is not null) Lifecycle.Destroy(o);
            else if (c is not null) Lifecycle.Destroy(c);
        }
    }

    internal static void DestroyLater(SceneObject o, float after) => Doomed.Add((after > 0 ? Clock.Time + after : 0, o, null));
    internal static void DestroyLater(Component c) => Doomed.Add((0, null, c));

    internal static void Register(Component c)
    {
        var kinds = c.Callbacks;
        All.Add(c);
        if (kinds.HasFlag(CallbackKinds.PhysicsStep)) PhysicsSteps.Add(c);
        if (kinds.HasFlag(CallbackKinds.Frame)) Frames.Add(c);
        if (kinds.HasFlag(CallbackKinds.LateFrame)) LateFrames.Add(c);
        if (!c.IsStarted) Starting.Add(c);
    }

    internal static void Unregister(Component c)
    {
        var kinds = c.Callbacks;
        All.Remove(c);
        if (kinds.HasFlag(CallbackKinds.PhysicsStep)) PhysicsSteps.Remove(c);
        if (kinds.HasFlag(CallbackKinds.Frame)) Frames.Remove(c);
        if (kinds.HasFlag(CallbackKinds.LateFrame)) LateFrames.Remove(c);
    }

    internal static void Notify(Action<Component> notice)
    {
        foreach (var c in All) Lifecycle.Guard(c, notice);
    }

    internal static void Add(Routine routine) => Routines.Add(routine);

    internal static void StopRoutines(Component owner)
    {
        for (var i = 0; i < Routines.Count; i++)
            if (Routines[i].Owner == owner) Routines[i].Stop();
    }

    internal static void Forget(Component c)
    {
        StopRoutines(c);
        foreach (var call in Calls)
            if (call.Owner == c) call.IsCancelled = true;
    }

    internal static void Schedule(Component owner, string name, Action run, float after, float every) =>
        Calls.Add(new ScheduledCall(owner, name, run, every) { Due = Clock.Time + after });

    internal static void CancelSchedule(Component owner, string name)
    {
        foreach (var call in Calls)
            if (call.Owner == owner && call.Name == name) call.IsCancelled = true;
    }

    /// <summary>Takes everything down and puts every engine service back to its first state. For tests and restarts.</summary>
    public static void Reset()
    {
        Scenes.Reset();
        foreach (var list in new[] { PhysicsSteps, Frames, LateFrames, All }) list.Clear();
        Starting.Clear();
        foreach (var routine in Routines.ToArray()) routine.Stop();
        Routines.Clear();
        Calls.Clear();
        Doomed.Clear();
        Context.Clear();
        _physicsDebt = 0;
        FrameBegins = null;
        AppState.Reset();
        Assets.Reset();
        AssetFiles.Reset();
        Physics.Reset();
        SoundManager.Reset();
        Log.Reset();
        Clock.Reset();
        Screen.Reset();
        Haptics.Reset();
        Browser.Reset();
        Clipboard.Reset();
        Download.Reset();
        Platform.Reset();
        Quality.Reset();
        Interface.Reset();
        IconCollection.Active = null;
        SpriteCollection.Active = null;
        Input.Reset();
        Tween.Reset();
        Texts.Reset();
        Chance.Source = new SeededChance();
        Prefs.Store = new PreferenceStore();
    }

    private sealed class ScheduledCall(Component owner, string name, Action run, float every)
    {
        public Component Owner { get; } = owner;
        public string Name { get; } = name;
        public Action Run { get; } = run;
        public float Every { get; } = every;
        public double Due { get; set; }
        public bool IsCancelled { get; set; }
    }

    /// <summary>Components in the order of their enabling. May change while it is walked; newcomers wait for the next walk.</summary>
    private sealed class CallbackList
    {
        private readonly List<Component?> _items = [];
        private int _walks;
        private bool _hasGaps;

        public void Add(Component c) => _items.Add(c);

        public void Remove(Component c)
        {
            var at = _items.IndexOf(c);
            if (at < 0) return;
            // A gap is closed after the next walk, and a list that is seldom walked would be nothing but gaps.
            if (_walks == 0) _items.RemoveAt(at);
            else (_items[at], _hasGaps) = (null, true);
        }

        public void Clear() => _items.Clear();

        public Walk GetEnumerator() => new(this);

        public struct Walk : IDisposable
        {
            private readonly CallbackList _list;
            private readonly int _count;
            private int _at = -1;

            internal Walk(CallbackList list)
            {
                _list = list;
                _list._walks++;
                _count = list._items.Count;
            }

            public readonly Component Current => _list._items[_at]!;

            public bool MoveNext()
            {
                while (++_at < _count && _at < _list._items.Count)
                    if (_list._items[_at] is not null) return true;
                return false;
            }

            public readonly void Dispose()
            {
                if (--_list._walks > 0 || !_list._hasGaps) return;
                _list._items.RemoveAll(static c => c is null);
                _list._hasGaps = false;
            }
        }
    }

    /// <summary>Brings the continuations of tasks onto the frame loop.</summary>
    private sealed class FrameContext : SynchronizationContext
    {
        private readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> _waiting = new();

        public override void Post(SendOrPostCallback d, object? state) => _waiting.Enqueue((d, state));

        public override void Send(SendOrPostCallback d, object? state) => d(state);

        public void RunWaiting()
        {
            // Only what is there now: a continuation that posts again waits for the next frame.
            for (var left = _waiting.Count; left > 0 && _waiting.TryDequeue(out var item); left--)
            {
                try
                {
                    item.Call(item.State);
                }
                catch (Exception error)
                {
                    Log.Error(error);
                }
            }
        }

        public void Clear() => _waiting.Clear();
    }
}
