/*
 * Changes a loaded scene as a SceneArtAddressableManifest describes. The constructor maps each
 * object's path, then Bind runs in two stages: Spawns, Sprites, SpriteLists and Activated check
 * the manifest and find their targets, and only then are sprites set and prefabs created. Each
 * change in the second stage pushes its reverse onto a stack, which is emptied from the top when a
 * step throws. Failures come out as SceneArtException, whose message TryBind hands to its caller.
 * An instance serves one binding, since the path map is filled once and the undo stack belongs to
 * that run.
 */
using System.Numerics;
using RuntimeCollection = Dunmere.SceneArtAddressableManifest.RuntimeCollection;

namespace Dunmere;

/// <summary>Says what in the manifest does not fit the scene.</summary>
internal sealed class SceneArtException(string message) : Exception(message);

/// <summary>
/// Puts loaded art into a scene. Everything is looked up before anything changes, and what has changed is undone when a
/// later step fails.
/// </summary>
internal sealed class SceneArtBinder
{
    private readonly SceneArtLease _lease;
    private readonly SceneArtAddressableManifest _manifest;
    private readonly Scene _scene;

    // A path that several objects have leads nowhere.
    private readonly Dictionary<string, SceneObject?> _objects = new(StringComparer.Ordinal);
    /// <summary>
    /// Last in, first out, so that each step is undone in the state that it left behind.
    /// </summary>
    private readonly Stack<Action> _undo = [];

    private SceneArtBinder(SceneArtLease lease, Scene scene)
    {
        (_lease, _manifest, _scene) = (lease, lease.Manifest!, scene);
        foreach (var root in scene.Roots) Map(root, root.Name);
    }

    /// <summary>
    /// Needs a lease with a manifest, which TryBind makes sure of through IsSceneBound.
    /// </summary>
    public static void Bind(SceneArtLease lease, Scene scene)
    {
        // Those of an earlier load of the scene went with it.
        lease.Spawned.RemoveAll(static o => !o.Exists());
        new SceneArtBinder(lease, scene).Bind();
    }

    private void Bind()
    {
        // These four only read the scene, so an exception from them needs no undoing. A new check
        // belongs here, ahead of the try block.
        var spawns = Spawns();
        var sprites = Sprites();
        var lists = SpriteLists();
        var activated = Activated();
        try
        {
            foreach (var (renderer, sprite) in sprites) Show(renderer, sprite);
            foreach (var (controller, list) in lists)
            {
                // Taken before the assignment below, because the undo step needs the old list and
                // not the new one.
                var before = controller.Sprites;
                _undo.Push(() => controller.Sprites = before);
                controller.Sprites = list;
            }
            Create(spawns);
        }
        catch (Exception error)
        {
            while (_undo.TryPop(out var undo)) undo();
            // Wraps whatever was thrown, such as the InvalidOperationException of
            // SceneArtCollections, because TryBind catches no other type than this one.
            throw new SceneArtException($"Failed to instantiate scene-art prefabs. {error.Message}");
        }
        // Comes after the last step that can be undone, so these objects wake up with their
        // sprites and spawned neighbours in place.
        foreach (var target in activated) target.Active = true;
        // Marks this load of the scene as done; from here on TryBind returns early for it.
        _lease.BoundSceneHandle = _scene.Handle;
    }

    private void Map(SceneObject o, string path)
    {
        // A second object with the same path turns the entry to null, and a third finds the key
        // and leaves it null. Two roots "Props" with a child "Tree" each make both "Props" and
        // "Props/Tree" unusable, and Find answers as if they did not exist.
        _objects[path] = _objects.ContainsKey(path) ? null : o;
        foreach (var child in o.Children) Map(child, $"{path}/{child.Name}");
    }

    private SceneObject? Find(string path) => _objects.GetValueOrDefault(path);

    /// <summary>
    /// Keeps the size along with the sprite. The undo step writes the sprite first and the size
    /// second, so the old size holds even if setting a sprite alters it.
    /// </summary>
    private void Show(SpriteRenderer renderer, Sprite sprite)
    {
        var (before, size) = (renderer.Sprite, renderer.Size);
        _undo.Push(() => (renderer.Sprite, renderer.Size) = (before, size));
        renderer.Sprite = sprite;
    }

    /// <summary>
    /// Leaves out null entries and those not meant for runtime, then checks the rest. The index in
    /// the error counts the remaining entries: with null, a good and a bad one, the bad one is
    /// reported as 1, not 2.
    /// </summary>
    private List<SceneArtAddressableManifest.PrefabSpawn> Spawns()
    {
        var spawns = _manifest.prefabSpawns.Where(s => s is { instantiateAtRuntime: true }).Select(s => s!).ToList();
        var taken = new HashSet<(RuntimeCollection, int)>();
        for (var i = 0; i < spawns.Count; i++)
        {
            var spawn = spawns[i];
            if (spawn.instanceName.Length == 0 || spawn.siblingIndex < 0 || spawn.runtimeIndex < 0
                || spawn.runtimeCollection == RuntimeCollection.None || !_lease.Prefabs.ContainsKey(spawn.prefabAddress)
                || !taken.Add((spawn.runtimeCollection, spawn.runtimeIndex)))
                throw new SceneArtException($"Scene-art manifest contains an invalid or duplicate prefab spawn at index {i}.");
            // Paths were mapped before anything was created, so a parent must already be in the
            // scene; one spawn can't be the parent of another.
            if (spawn.parentHierarchyPath.Length > 0 && Find(spawn.parentHierarchyPath) is null)
                throw new SceneArtException($"Cannot find prefab parent {spawn.parentHierarchyPath}.");
        }
        return spawns;
    }

    /// <summary>
    /// Pairs each renderer with its sprite, without showing it yet. Path and index together must be
    /// unique: "Props/Tree#0" and "Props/Tree#1" may both occur, but neither twice.
    /// </summary>
    private List<(SpriteRenderer, Sprite)> Sprites()
    {
        var found = new List<(SpriteRenderer, Sprite)>();
        var taken = new HashSet<string>(StringComparer.Ordinal);
        for (var i = 0; i < _manifest.bindings.Length; i++)
        {
            if (_manifest.bindings[i] is not
                {
                    hierarchyPath.Length: > 0, atlasAddress.Length: > 0,
                    spriteName.Length: > 0, rendererIndex: >= 0
                } binding
                || !taken.Add($"{binding.hierarchyPath}#{binding.rendererIndex}"))
                throw new SceneArtException($"Scene-art manifest contains an invalid or duplicate binding at index {i}.");
            // An index beyond the object's renderers gives null, just like an unknown path, and
            // ends in the same error.
            var renderer = Find(binding.hierarchyPath)?.Components.OfType<SpriteRenderer>().ElementAtOrDefault(binding.rendererIndex)
                ?? throw new SceneArtException(
                    $"Cannot find SpriteRenderer {binding.hierarchyPath}#{binding.rendererIndex} in {_scene.Name}.");
            // Must come before GetSprite, which indexes the lease's atlases directly and would
            // throw a KeyNotFoundException that TryBind does not catch.
            CheckAtlas(binding.atlasAddress);
            found.Add((renderer, _lease.GetSprite(binding.atlasAddress, binding.spriteName)
                ?? throw new SceneArtException($"Cannot resolve {binding.spriteName} from {binding.atlasAddress}.")));
        }
        return found;
    }

    /// <summary>
    /// Allows one list for each path, since a second would replace the first. The sprites keep the
    /// order of spriteNames, and a single name that can't be resolved rejects the whole manifest.
    /// </summary>
    private List<(TextureController, Sprite[])> SpriteLists()
    {
        var found = new List<(TextureController, Sprite[])>();
        var taken = new HashSet<string>(StringComparer.Ordinal);
        for (var i = 0; i < _manifest.spriteArrayBindings.Length; i++)
        {
            if (_manifest.spriteArrayBindings[i] is not
                {
                    hierarchyPath.Length: > 0, atlasAddress.Length: > 0,
                    spriteNames.Length: > 0
                } binding
                || binding.spriteNames.Any(string.IsNullOrEmpty) || !taken.Add(binding.hierarchyPath))
                throw new SceneArtException($"Scene-art manifest contains an invalid or duplicate sprite-array binding at index {i}.");
            var target = Find(binding.hierarchyPath)
                ?? throw new SceneArtException($"Cannot find TextureController {binding.hierarchyPath} in {_scene.Name}.");
            var controller = target.Get<TextureController>()
                ?? throw new SceneArtException($"Cannot find TextureController component at {binding.hierarchyPath}.");
            CheckAtlas(binding.atlasAddress);
            found.Add((controller, Array.ConvertAll(binding.spriteNames, name => _lease.GetSprite(binding.atlasAddress, name)
                ?? throw new SceneArtException($"Cannot resolve a TextureController sprite from {binding.atlasAddress}."))));
        }
        return found;
    }

    private SceneObject[] Activated()
    {
        var paths = _manifest.activationPaths;
        if (paths.Any(string.IsNullOrEmpty) || paths.Distinct(StringComparer.Ordinal).Count() < paths.Length)
            throw new SceneArtException("Scene-art manifest contains an empty or duplicate activation path.");
        return Array.ConvertAll(paths, path => Find(path) ?? throw new SceneArtException($"Cannot find activation target {path}."));
    }

    private void CheckAtlas(string address)
    {
        if (!_lease.Atlases.ContainsKey(address)) throw new SceneArtException($"Atlas {address} is not loaded for {_scene.Name}.");
    }

    /// <summary>
    /// Makes all objects before any is handed over, because SceneArtCollections.Join needs the full
    /// number of walls and doors. They stay inactive until that has succeeded.
    /// </summary>
    private void Create(List<SceneArtAddressableManifest.PrefabSpawn> spawns)
    {
        var made = new List<(SceneArtAddressableManifest.PrefabSpawn Spawn, SceneObject Object)>();
        foreach (var spawn in spawns)
        {
            var o = _lease.Prefabs[spawn.prefabAddress].Create();
            // Registered right after creation, so that the object is destroyed even if naming or
            // placing it fails.
            _undo.Push(() => o.Destroy());
            (o.Active, o.Name) = (false, spawn.instanceName);
            (o.Position, o.Rotation, o.Scale) = (spawn.localPosition, spawn.localRotation, spawn.localScale);
            if (spawn.parentHierarchyPath.Length > 0) Find(spawn.parentHierarchyPath)!.Children.Add(o);
            else _scene.Add(o);
            // Set after the object has joined its parent or the scene, as its place among siblings
            // depends on where it is.
            o.SiblingIndex = spawn.siblingIndex;
            made.Add((spawn, o));
        }
        SceneArtCollections.Join(_scene, made);
        foreach (var (spawn, o) in made)
        {
            o.Active = spawn.activeSelf;
            // Hands ownership to the lease, whose Release destroys the object.
            _lease.Spawned.Add(o);
        }
    }
}
