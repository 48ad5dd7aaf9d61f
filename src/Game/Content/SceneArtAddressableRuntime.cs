/*
 * Keeps the art of battle scenes in a pending and a current slot, each filled by a SceneArtLease.
 * PrepareBattle returns a routine that loads the manifest, then the atlases, then the prefabs into
 * a lease. After that the scene is activated by name and the change is committed or rolled back.
 * TryBind needs a loaded scene whose lease is current, and leaves the changes in the scene to
 * SceneArtBinder. The slots and LastError are static, so all callers share them.
 */
using System.Collections;

namespace Dunmere;

/// <summary>Loads the art of the next battle scene and puts it into the scene once that has arrived.</summary>
public static class SceneArtAddressableRuntime
{
    private static readonly ContentSlots<string, SceneArtLease> Slots = new("SceneArtAddressables",
        "Previous scene art is still awaiting commit or rollback.",
        scene => $"Scene art for {scene} was not prepared before activation.");

    public static string? LastError { get => Slots.LastError; set => Slots.LastError = value; }
    public static bool IsCurrentReady => Slots.Current is { IsReady: true };
    public static bool HasPrepared => Slots.Pending is { IsReady: true };

    public static bool IsPreparedOrCurrent(string sceneName) => Slots.IsPreparedOrCurrent(sceneName);
    public static bool ActivatePreparedBattle(string sceneName) => Slots.Activate(sceneName);
    public static bool CommitActivatedBattle(string sceneName) => Slots.Commit(sceneName);
    public static void RollbackActivatedBattle(string sceneName) => Slots.Rollback(sceneName);
    public static void CancelPreparedBattle() => Slots.Cancel();
    public static void ReleaseAll() => Slots.ReleaseAll();

    /// <summary>
    /// Not an iterator itself, so a missing name is reported at the call and not at the first step.
    /// The caller then gets a routine that ends at once.
    /// </summary>
    public static IEnumerator PrepareBattle(string? sceneName)
    {
        if (!string.IsNullOrEmpty(sceneName)) return Slots.Prepare(sceneName, () => new SceneArtLease(sceneName), Load);
        Slots.Fail("Cannot prepare scene art without a scene name.");
        return Enumerable.Empty<object>().GetEnumerator();
    }

    /// <summary>Puts the current art into a loaded scene, all of it or nothing. Once that is done, it changes nothing more.</summary>
    public static bool TryBind(Scene? scene, out string error)
    {
        error = scene is not { IsLoaded: true } ? "Scene is not loaded."
            : !Slots.IsCurrent(scene.Name) ? $"Scene art for {scene.Name} is not active."
            : "";
        if (error.Length > 0) return false;
        // Stops a repeated call for the same load of a scene, and also a lease without a manifest.
        // The binder can therefore count on having a manifest.
        if (IsSceneBound(scene)) return true;
        try
        {
            SceneArtBinder.Bind(Slots.Current!, scene!);
            return true;
        }
        catch (SceneArtException mistake)
        {
            error = mistake.Message;
            return false;
        }
    }

    /// <summary>
    /// Without a manifest there is nothing to put in, so the scene counts as bound. Otherwise the
    /// handle decides and not the name: a scene that is loaded anew needs its art again.
    /// </summary>
    public static bool IsSceneBound(Scene? scene) =>
        scene is { IsLoaded: true } && Slots.IsCurrent(scene.Name)
        && (Slots.Current!.Manifest is null || Slots.Current.BoundSceneHandle == scene.Handle);

    public static void ResetStatics()
    {
        Slots.ReleaseAll();
        LastError = null;
    }

    /// <summary>
    /// Asks IsWanted again after each wait, because the answer may have changed meanwhile, and the
    /// result is read only if the lease is still wanted.
    /// </summary>
    private static IEnumerator Load(SceneArtLease lease)
    {
        var address = SceneArtAddressableCatalog.GetManifestAddress(lease.Key);
        // A scene without art of its own ends here, with Manifest still null.
        if (address.Length == 0) yield break;
        var handle = lease.Load<SceneArtAddressableManifest>(address);
        yield return Slots.Await(lease, handle, $"Failed to load {address}.");
        if (!Slots.IsWanted(lease)) yield break;
        var manifest = handle.Result!;
        if (manifest.sceneName != lease.Key)
            Slots.Fail(lease, $"{address} declares scene {manifest.sceneName} instead of {lease.Key}.");
        else if (manifest.atlasAddresses.Length == 0 || !AreProper(manifest.atlasAddresses))
            Slots.Fail(lease, $"{address} contains an empty or duplicate atlas address.");
        if (lease.HasFailed) yield break;
        yield return LoadAll(lease, manifest.atlasAddresses, lease.Atlases, "atlas");
        if (!Slots.IsWanted(lease)) yield break;

        // Unlike the atlases, the prefabs may be an empty list: a manifest need not spawn
        // anything.
        if (!AreProper(manifest.prefabAddresses))
        {
            Slots.Fail(lease, $"{address} contains an empty or duplicate prefab address.");
            yield break;
        }
        yield return LoadAll(lease, manifest.prefabAddresses, lease.Prefabs, "prefab");
        lease.Manifest = manifest;
    }

    /// <summary>Starts all loads before it waits for the first.</summary>
    private static IEnumerator LoadAll<T>(SceneArtLease lease, string[] addresses, Dictionary<string, T> into, string kind) where T : class
    {
        foreach (var handle in Array.ConvertAll(addresses, lease.Load<T>))
        {
            yield return Slots.Await(lease, handle, $"Failed to load scene-art {kind} {handle.Address} for {lease.Key}.");
            if (!Slots.IsWanted(lease)) yield break;
            into[handle.Address] = handle.Result!;
        }
    }

    /// <summary>
    /// Compares by exact characters: "a" and "A" may stand together, "a" twice may not. An empty
    /// array passes, so the atlas check asks for the length itself.
    /// </summary>
    private static bool AreProper(string[] addresses) =>
        !addresses.Any(string.IsNullOrEmpty) && addresses.Distinct(StringComparer.Ordinal).Count() == addresses.Length;
}
