namespace Engine;

/// <summary>Runs the callbacks of objects that wake, sleep and go. An error in one component never stops the others.</summary>
internal static class Lifecycle
{
    private static readonly List<SceneObject> Moved = [];
    private static int _wakings;

    /// <summary>Creates everything active below the objects that arrive together, then enables it.</summary>
    public static void Activate(params ReadOnlySpan<SceneObject> roots)
    {
        _wakings++;
        foreach (var root in roots) Create(root);
        foreach (var root in roots) Enable(root);
        for (var i = 0; _wakings == 1 && i < Moved.Count; i++)
        {
            Create(Moved[i]);
            Enable(Moved[i]);
        }
        if (--_wakings == 0) Moved.Clear();
    }

    /// <summary>An object that a callback moves while it wakes may slip past the others: it is looked at again in the end.</summary>
    public static void Follow(SceneObject o)
    {
        if (_wakings > 0) Moved.Add(o);
    }

    /// <summary>A component that is added to an object already awake.</summary>
    public static void Wake(Component c)
    {
        if (!Create(c)) return;
        if (c.Object.ActiveInHierarchy) Enable(c);
    }

    private static void Create(SceneObject o)
    {
        // A callback may switch the object off: then neither its later components nor its children are created.
        for (var i = 0; i < o.Components.Count; i++)
        {
            if (!o.ActiveInHierarchy) return;
            Create(o.Components[i]);
        }
        if (o.ActiveInHierarchy) VisitChildren(o, Create);
    }

    private static bool Create(Component c)
    {
        if (c.IsCreated || c.IsDestroyed) return true;
        c.IsCreated = true;
        if (Guard(c, static x => x.OnCreated())) return true;
        // What could not set itself up must not run half made.
        c.Enabled = false;
        return false;
    }

    private static void Enable(SceneObject o)
    {
        for (var i = 0; i < o.Components.Count; i++)
        {
            if (!o.ActiveInHierarchy) return;
            Enable(o.Components[i]);
        }
        if (o.ActiveInHierarchy) VisitChildren(o, Enable);
    }

    public static void Enable(Component c)
    {
        if (!c.IsCreated || c.IsRunning || c.IsDestroyed || !c.Enabled || !c.Object.ActiveInHierarchy) return;
        c.IsRunning = true;
        GameLoop.Register(c);
        Guard(c, static x => x.OnEnabled());
    }

    public static void Disable(Component c)
    {
        if (!c.IsRunning) return;
        c.IsRunning = false;
        GameLoop.Unregister(c);
        Guard(c, static x => x.OnDisabled());
    }

    /// <summary>Runs the disabled callbacks below the object at once and ends all its routines.</summary>
    public static void Deactivate(SceneObject o)
    {
        for (var i = 0; i < o.Components.Count; i++)
        {
            Disable(o.Components[i]);
            GameLoop.StopRoutines(o.Components[i]);
        }
        VisitChildren(o, Deactivate);
    }

    /// <summary>Visits the active children. Callbacks may move them about meanwhile: none is left out.</summary>
    private static void VisitChildren(SceneObject o, Action<SceneObject> visit)
    {
        for (var i = 0; i < o.Children.Count;)
        {
            var child = o.Children[i];
            if (child.Active) visit(child);
            if (i < o.Children.Count && o.Children[i] == child) i++;
        }
    }

    public static void Destroy(SceneObject o)
    {
        if (o.IsDestroyed) return;
        if (o.ActiveInHierarchy) Deactivate(o);
        (o.Parent?.Children ?? o.Scene?.Roots)?.Detach(o);
        Bury(o);
    }

    private static void Bury(SceneObject o)
    {
        while (o.Components.Count > 0) Destroy(o.Components[^1]);
        while (o.Children.Count > 0)
        {
            var child = o.Children[^1];
            o.Children.Detach(child);
            Bury(child);
        }
        o.IsDestroyed = true;
        o.Scene = null;
        o.Parent = null;
    }

    public static void Destroy(Component c)
    {
        if (c.IsDestroyed) return;
        Disable(c);
        GameLoop.Forget(c);
        if (c.IsCreated) Guard(c, static x => x.OnDestroyed());
        c.IsDestroyed = true;
        c.Object.Components.Remove(c);
    }

    public static bool Guard(Component c, Action<Component> callback) => Guard(c, callback, c);

    public static bool Guard<T>(Component c, Action<T> callback, T argument)
    {
        try
        {
            callback(argument);
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"{c.GetType().Name} on '{c.Object}': {error.Message}", error);
            return false;
        }
    }
}
