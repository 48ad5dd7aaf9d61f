/*
 * Sorts freshly spawned objects by their runtimeCollection and connects them to the scene: walls
 * and doors go to the GameRND as arrays, a princess's Animator to the PrincessState that lacks
 * one. SceneArtBinder calls Join while the objects are still inactive, and destroys them again if
 * it throws.
 */
using RuntimeCollection = Dunmere.SceneArtAddressableManifest.RuntimeCollection;

namespace Dunmere;

/// <summary>Gives the objects that came with a scene's art to those in the scene that wait for them.</summary>
internal static class SceneArtCollections
{
    public static void Join(Scene scene, List<(SceneArtAddressableManifest.PrefabSpawn Spawn, SceneObject Object)> made)
    {
        if (made.Exists(m => !Enum.IsDefined(m.Spawn.runtimeCollection)))
            throw new InvalidOperationException("Unsupported scene-art runtime collection.");
        var walls = Collect(made, RuntimeCollection.ArenaWall, o => o.Get<WallRND>(), "wall");
        var doors = Collect(made, RuntimeCollection.ArenaDoor, o => o, "door");
        // The list is built at once so that the checks in Dress run before the arena is touched. A
        // lazy query would throw only after the walls had been replaced.
        var princesses = made.Where(m => m.Spawn.runtimeCollection == RuntimeCollection.Princess)
            .Select(m => Dress(scene, m.Spawn, m.Object)).ToList();
        if (walls.Length > 0 || doors.Length > 0)
        {
            var arena = scene.Find<GameRND>(includeInactive: true) ?? throw new InvalidOperationException("Arena GameRND is missing.");
            arena.wallRNDs = walls;
            // Without spawned doors the arena keeps those it has, whereas the walls are replaced
            // even by an empty array.
            if (doors.Length > 0) arena.doors = doors;
        }
        foreach (var (state, animator) in princesses)
            if (state is not null) state.princess = animator;
    }

    /// <summary>
    /// Puts each member at its runtimeIndex, which the binder has checked to be unique and not
    /// negative. Three walls with 0, 1 and 2 fill the array; with 0, 1 and 3 the last lies outside
    /// and throws, as does a member without the wanted part.
    /// </summary>
    private static T[] Collect<T>(List<(SceneArtAddressableManifest.PrefabSpawn Spawn, SceneObject Object)> made,
        RuntimeCollection collection,
        Func<SceneObject, T?> part, string what) where T : class
    {
        var members = made.FindAll(m => m.Spawn.runtimeCollection == collection);
        var slots = new T[members.Count];
        // No index comes twice, so when all lie within the slots, none stays empty.
        foreach (var (spawn, o) in members)
            slots[spawn.runtimeIndex < slots.Length ? spawn.runtimeIndex : throw Invalid()] = part(o) ?? throw Invalid();
        return slots;

        InvalidOperationException Invalid() => new($"Invalid Arena {what} spawn slot.");
    }

    /// <summary>
    /// Sets the motions and finds who waits for the Animator, but leaves the assignment to Join. No
    /// waiting PrincessState is accepted and gives null; more than one is an error, as the choice
    /// would be arbitrary.
    /// </summary>
    private static (PrincessState?, Animator) Dress(Scene scene, SceneArtAddressableManifest.PrefabSpawn spawn, SceneObject o)
    {
        var animator = o.Get<Animator>() ?? throw new InvalidOperationException("Addressable Princess prefab has no Animator.");
        if (spawn.animatorControllerOverride.Length == 0)
            throw new InvalidOperationException("Addressable Princess spawn has no scene Animator Controller override.");
        animator.Controller = spawn.animatorControllerOverride;
        var waiting = scene.FindAll<PrincessState>(includeInactive: true).Where(s => s.princess is null).ToList();
        if (waiting.Count > 1) throw new InvalidOperationException("Multiple PrincessState components await a Princess Animator.");
        return (waiting.FirstOrDefault(), animator);
    }
}
