namespace Engine;

/// <summary>
/// The scenes of the game, written in code: a name and a method that puts the objects together. On arrival all active
/// objects are created and enabled, then <see cref="SceneLoaded"/> is raised, then the objects start.
/// </summary>
public static class Scenes
{
    private static readonly Dictionary<string, Action<Scene>> Definitions = [];
    private static readonly List<Scene> LoadedScenes = [];
    private static readonly List<(int Frame, SceneOperation Operation, Action Run)> Pending = [];
    private static Scene? _kept;

    public static event Action<Scene, bool>? SceneLoaded;
    public static event Action<Scene>? SceneUnloaded;

    /// <summary>Lets a test refuse a load or unload of the named scene, or leave it hanging as long as the fault is there.</summary>
    public static Func<string, SceneFault>? Fault { get; set; }

    /// <summary>Holds new objects without a parent. Scenes that are loaded on top don't change it.</summary>
    public static Scene? Active { get; private set; }

    /// <summary>All loaded scenes in order of arrival, the one with the kept objects last.</summary>
    public static IEnumerable<Scene> Loaded => _kept is null ? LoadedScenes : LoadedScenes.Append(_kept);

    /// <summary>The same scenes without garbage, for what asks in each frame.</summary>
    internal static int LoadedCount => LoadedScenes.Count + (_kept is null ? 0 : 1);
    internal static Scene LoadedAt(int index) => index < LoadedScenes.Count ? LoadedScenes[index] : _kept!;

    /// <summary>Tells how a scene is built. <paramref name="build"/> adds the root objects.</summary>
    public static void Define(string name, Action<Scene> build) => Definitions[name] = build;

    public static bool IsDefined(string name) => Definitions.ContainsKey(name);

    /// <summary>Replaces everything but the kept objects at the start of the next frame.</summary>
    public static SceneOperation Load(string name)
    {
        Check(name, "load");
        var operation = new SceneOperation(name);
        AtNextFrame(operation, () =>
        {
            foreach (var scene in LoadedScenes.ToArray()) TakeDown(scene);
            Active = null;
            Arrive(operation, additive: false);
        });
        return operation;
    }

    /// <summary>Loads a scene on top of what is there. Throws when it is refused.</summary>
    public static SceneOperation LoadAdditive(string name)
    {
        Check(name, "load");
        var operation = new SceneOperation(name);
        AtNextFrame(operation, () => Arrive(operation, additive: true));
        return operation;
    }

    /// <summary>Takes a scene down in a later frame. Throws when it is refused, such as for a scene being unloaded.</summary>
    public static SceneOperation Unload(Scene scene)
    {
        if (scene.IsUnloading) throw new InvalidOperationException($"Scene '{scene.Name}' is already being unloaded.");
        if (!scene.IsLoaded) throw new InvalidOperationException($"Scene '{scene.Name}' is not loaded.");
        if (Fault?.Invoke(scene.Name) == SceneFault.Refuse) throw new InvalidOperationException($"Scene '{scene.Name}' refused to unload.");
        scene.IsUnloading = true;
        var operation = new SceneOperation(scene.Name) { Scene = scene };
        AtNextFrame(operation, () =>
        {
            TakeDown(scene);
            operation.Complete();
        });
        return operation;
    }

    /// <summary>The loaded scene of that name, the newest when there are several.</summary>
    public static Scene? Get(string name) => LoadedScenes.FindLast(s => s.Name == name);

    /// <summary>Makes a loaded scene the one that holds new objects.</summary>
    public static void MakeActive(Scene scene) =>
        Active = scene.IsLoaded ? scene : throw new InvalidOperationException($"Scene '{scene.Name}' is not loaded.");

    /// <summary>The loading or unloading of that scene that hasn't ended yet.</summary>
    public static SceneOperation? OperationOn(string name) => Pending.Find(pending => pending.Operation.Name == name).Operation;

    /// <summary>Lets a root object survive the loading of other scenes.</summary>
    public static void Keep(SceneObject o)
    {
        _kept ??= new Scene("Kept") { IsLoaded = true, IsAwake = true };
        if (o.Scene != _kept) _kept.Add(o);
    }

    /// <summary>The first active component of a class or interface in the loaded scenes.</summary>
    public static T? Find<T>(bool includeInactive = false) where T : class
    {
        foreach (var scene in Loaded)
            if (scene.Find<T>(includeInactive) is { } found) return found;
        return null;
    }

    public static IEnumerable<T> FindAll<T>(bool includeInactive = false) where T : class =>
        Loaded.ToArray().SelectMany(scene => scene.FindAll<T>(includeInactive));

    /// <summary>The first active object of exactly that name.</summary>
    public static SceneObject? FindObject(string name)
    {
        foreach (var scene in Loaded)
            foreach (var root in scene.Roots)
                if (FindObject(root, name) is { } found) return found;
        return null;
    }

    private static SceneObject? FindObject(SceneObject o, string name)
    {
        if (!o.Active) return null;
        if (o.Name == name) return o;
        foreach (var child in o.Children)
            if (FindObject(child, name) is { } found) return found;
        return null;
    }

    private static void Check(string name, string action)
    {
        if (!Definitions.ContainsKey(name)) throw new InvalidOperationException($"There is no scene '{name}' to {action}.");
        if (Fault?.Invoke(name) == SceneFault.Refuse) throw new InvalidOperationException($"Scene '{name}' refused to {action}.");
    }

    private static void AtNextFrame(SceneOperation operation, Action run) => Pending.Add((Clock.Frame, operation, run));

    private static void Arrive(SceneOperation operation, bool additive)
    {
        var scene = new Scene(operation.Name);
        try
        {
            Definitions[operation.Name](scene);
        }
        catch (Exception error)
        {
            // A scene that can't be put together arrives with what there is, so that a routine waiting for it goes on.
            Log.Error($"Scene '{operation.Name}': {error.Message}", error);
        }
        LoadedScenes.Add(scene);
        if (!additive || Active is null) Active = scene;
        scene.IsAwake = true;
        Lifecycle.Activate([.. scene.Roots]);
        scene.IsLoaded = true;
        operation.Scene = scene;
        foreach (var listener in Delegate.EnumerateInvocationList(SceneLoaded))
            Listeners.Tell(() => listener(scene, additive));
        operation.Complete();
    }

    private static void TakeDown(Scene scene)
    {
        // It may be gone already: unloaded on its own while another scene took the place of all.
        if (!scene.IsLoaded) return;
        while (scene.Roots.Count > 0) Lifecycle.Destroy(scene.Roots[^1]);
        LoadedScenes.Remove(scene);
        scene.IsLoaded = false;
        scene.IsAwake = false;
        if (Active == scene) Active = LoadedScenes.FirstOrDefault();
        Listeners.Tell(SceneUnloaded, scene);
    }

    /// <summary>Runs the operations that were asked for in earlier frames.</summary>
    internal static void RunPending()
    {
        for (var i = 0; i < Pending.Count;)
        {
            if (Pending[i].Frame >= Clock.Frame || Fault?.Invoke(Pending[i].Operation.Name) == SceneFault.Hang)
            {
                i++;
                continue;
            }
            var run = Pending[i].Run;
            Pending.RemoveAt(i);
            run();
        }
    }

    internal static void UnloadEverything()
    {
        foreach (var scene in LoadedScenes.ToArray()) TakeDown(scene);
        if (_kept is not null)
            while (_kept.Roots.Count > 0) Lifecycle.Destroy(_kept.Roots[^1]);
        _kept = null;
    }

    internal static void Reset()
    {
        UnloadEverything();
        Pending.Clear();
        Definitions.Clear();
        Active = null;
        Fault = null;
        SceneLoaded = null;
        SceneUnloaded = null;
    }
}
