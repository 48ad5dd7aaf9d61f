using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// A behaviour on a <see cref="SceneObject"/>. Callbacks come in one fixed order:
/// created (once, when the object first becomes active), enabled, start (once, before the first frame), then physics
/// steps, frame and late frame while enabled; disabled; destroyed. All objects that become active together are created
/// before any of them is enabled, and enabled before any of them starts.
/// </summary>
public abstract class Component
{
    private bool _enabled = true;

    /// <summary>The object this component sits on.</summary>
    public SceneObject Object { get; internal set; } = null!;

    public bool IsDestroyed { get; internal set; }

    /// <summary>The component's own switch. It runs only while its object is active as well.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (Object is null || !IsCreated) return;
            if (value) Lifecycle.Enable(this);
            else Lifecycle.Disable(this);
        }
    }

    /// <summary>Enabled, on an active object, and between its enabled and disabled callbacks.</summary>
    public bool IsActiveAndEnabled => IsRunning && !IsDestroyed;

    internal bool IsCreated;
    internal bool IsRunning;
    internal bool IsStarted;
    internal CallbackKinds Callbacks => CallbackTable.Of(GetType());

    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnPhysicsStep() { }
    protected internal virtual void OnFrame() { }
    protected internal virtual void OnLateFrame() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }
    protected internal virtual void OnPauseChanged(bool paused) { }
    protected internal virtual void OnFocusChanged(bool focus) { }
    protected internal virtual void OnQuit() { }

    /// <summary>Another collider came in touch with one on this object; one of the two is a trigger.</summary>
    protected internal virtual void OnTriggerEnter(Collider other) { }
    protected internal virtual void OnTriggerExit(Collider other) { }

    /// <summary>The pointer went down on a collider of this object, and no interface element was in the way.</summary>
    protected internal virtual void OnPointerDown() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Runs the routine's first step at once, up to its first wait.</summary>
    public Routine StartRoutine(IEnumerator routine) => Routine.Start(this, routine);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>Stops what this component has started.</summary>
    public void StopAllRoutines() => GameLoop.StopRoutines(this);

    /// <summary>
    /// Calls back after some seconds of game time, and then every <paramref name="every"/> seconds when that is above 0.
    /// Goes on while the object is inactive, ends with its destruction, and stands still at time scale 0.
    /// </summary>
    public void Schedule(string name, Action call, float after, float every = 0) =>
        GameLoop.Schedule(this, name, call, after, every);

    public void CancelSchedule(string name) => GameLoop.CancelSchedule(this, name);

    /// <summary>Takes this component off its object at the end of the frame; the object stays.</summary>
    public void Destroy() => GameLoop.DestroyLater(this);

    internal void DispatchPause(bool paused) => OnPauseChanged(paused);
    internal void DispatchFocus(bool focus) => OnFocusChanged(focus);
    internal void DispatchQuit() => OnQuit();
}

[Flags]
internal enum CallbackKinds { None = 0, PhysicsStep = 1, Frame = 2, LateFrame = 4, Trigger = 8, Pointer = 16 }

/// <summary>Knows which per-frame callbacks a class has written, so that the loop visits no others.</summary>
internal static class CallbackTable
{
    private static readonly ConcurrentDictionary<Type, CallbackKinds> Known = new();

    public static CallbackKinds Of(Type type) => Known.GetOrAdd(type, static t =>
        Written(t, nameof(Component.OnPhysicsStep), CallbackKinds.PhysicsStep)
        | Written(t, nameof(Component.OnFrame), CallbackKinds.Frame)
        | Written(t, nameof(Component.OnLateFrame), CallbackKinds.LateFrame)
        | Written(t, nameof(Component.OnPointerDown), CallbackKinds.Pointer)
        | Written(t, nameof(Component.OnTriggerEnter), CallbackKinds.Trigger, typeof(Collider))
        | Written(t, nameof(Component.OnTriggerExit), CallbackKinds.Trigger, typeof(Collider)));

    private static CallbackKinds Written(Type type, string method, CallbackKinds kind, params Type[] arguments) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, arguments)!
            .DeclaringType == typeof(Component) ? CallbackKinds.None : kind;
}
