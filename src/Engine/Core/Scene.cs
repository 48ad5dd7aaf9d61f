namespace Engine;

/// <summary>A loaded set of root objects. Its handle differs for every load, also of the same scene.</summary>
public sealed class Scene
{
    private static int _lastHandle;

    internal Scene(string name)
    {
        Name = name;
        Roots = new ChildList(this);
    }

    public string Name { get; }
    public int Handle { get; } = ++_lastHandle;
    public ChildList Roots { get; }
    public bool IsLoaded { get; internal set; }

    /// <summary>False while the scene's objects are still being put together.</summary>
    internal bool IsAwake { get; set; }

    internal bool IsUnloading { get; set; }

    public void Add(SceneObject root) => Roots.Add(root);

    /// <summary>The first component of a class or interface in this scene.</summary>
    public T? Find<T>(bool includeInactive = false) where T : class
    {
        for (var i = 0; i < Roots.Count; i++)
            if (Roots[i].GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    public IEnumerable<T> FindAll<T>(bool includeInactive = false) where T : class =>
        Roots.SelectMany(root => root.AllInChildren<T>(includeInactive));

    public override string ToString() => Name;
}

/// <summary>The loading or unloading of a scene.</summary>
public sealed class SceneOperation : IOperation
{
    internal SceneOperation(string name) => Name = name;

    public string Name { get; }
    public Scene? Scene { get; internal set; }
    public bool IsDone { get; private set; }

    /// <summary>Raised once on the frame loop; at once when the operation has ended already.</summary>
    public event Action<SceneOperation>? Completed
    {
        add
        {
            if (IsDone) value?.Invoke(this);
            else _completed += value;
        }
        remove => _completed -= value;
    }

    private Action<SceneOperation>? _completed;

    internal void Complete()
    {
        IsDone = true;
        var listeners = _completed;
        _completed = null;
        Listeners.Tell(listeners, this);
    }
}

/// <summary>What a test lets go wrong with a scene.</summary>
public enum SceneFault { None, Refuse, Hang }
