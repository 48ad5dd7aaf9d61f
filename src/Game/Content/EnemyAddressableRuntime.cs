/*
 * Keeps the enemy templates of one stage in ContentSlots and looks them up by id. PrepareStage
 * creates a lease and has Load fill it from the stage's manifest while the current stage stays in
 * use. ActivatePreparedStage then makes that lease current, and a commit or a rollback has to
 * follow before another stage can be activated. TryGetPrefab reads the current lease, so a stage
 * that is merely prepared can't be asked yet.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Dunmere;

/// <summary>The enemies of the campaign stage that is played: prepared behind the cover, asked for by id in the battle.</summary>
public static class EnemyAddressableRuntime
{
    private sealed class StageLease(int zeroBasedStage) : ContentLease<int>(zeroBasedStage)
    {
        /// <summary>
        /// Filled in the last step of Load, once every template has arrived, so a lease that fails
        /// earlier leaves it empty.
        /// </summary>
        public Dictionary<string, Template> PrefabsById { get; } = new(StringComparer.Ordinal);
    }

    private static readonly ContentSlots<int, StageLease> Slots = new("EnemyAddressables",
        "A previous enemy stage is still awaiting commit or rollback.",
        stage => $"Stage {stage + 1} was not prepared before scene activation.");

    public static string? LastError => Slots.LastError;
    public static bool IsLoaded => Slots.Current is { IsReady: true };
    public static bool HasPreparedStage => Slots.Pending is { IsReady: true };
    public static int LoadedZeroBasedStage => Slots.Current is { IsReady: true } lease ? lease.Key : -1;

    /// <summary>Where the manifest of a stage is found.</summary>
    public static string GetManifestAddress(int zeroBasedStage) => $"enemy-stage-{Number(zeroBasedStage):00}";

    public static bool IsPreparedOrCurrent(int zeroBasedStage) => Slots.IsPreparedOrCurrent(zeroBasedStage);
    public static IEnumerator PrepareStage(int zeroBasedStage) => Slots.Prepare(zeroBasedStage, () => new StageLease(zeroBasedStage), Load);
    public static bool ActivatePreparedStage(int zeroBasedStage) => Slots.Activate(zeroBasedStage);
    public static bool CommitActivatedStage(int zeroBasedStage) => Slots.Commit(zeroBasedStage);
    public static void RollbackActivatedStage(int zeroBasedStage) => Slots.Rollback(zeroBasedStage);
    public static void CancelPreparedStage() => Slots.Cancel();
    public static void ReleaseCurrentStage() => Slots.ReleaseAll();

    /// <summary>The template of an enemy of the current stage. Ids are exact.</summary>
    public static bool TryGetPrefab(string? id, [NotNullWhen(true)] out Template? prefab)
    {
        prefab = null;
        // The check of IsLoaded comes first because Current may be null. A null or empty id gives
        // false and no exception.
        return IsLoaded && !string.IsNullOrEmpty(id) && Slots.Current!.PrefabsById.TryGetValue(id, out prefab);
    }

    public static void ResetStatics()
    {
        Slots.ReleaseAll();
        // Releasing the slots leaves the last message standing, so it is cleared separately.
        Slots.LastError = null;
    }

    /// <summary>
    /// Negative stages count as the first: -2 and 0 both give 1, and 4 gives 5. The lease still
    /// keeps the key as it was passed.
    /// </summary>
    private static int Number(int zeroBasedStage) => Math.Max(zeroBasedStage, 0) + 1;

    private static IEnumerator Load(StageLease lease)
    {
        var number = Number(lease.Key);
        var address = GetManifestAddress(lease.Key);
        var manifest = lease.Load<EnemyAddressableStageManifest>(address);
        yield return Slots.Await(lease, manifest, $"Failed to load {address}.");
        // Await doesn't say how it ended. This check covers both a failed load and a lease that
        // was cancelled or replaced meanwhile, and must come before Result is read.
        if (!Slots.IsWanted(lease)) yield break;
        if (manifest.Result!.playerFacingStage != number)
        {
            Slots.Fail(lease, $"{address} declares stage {manifest.Result.playerFacingStage} instead of {number}.");
            yield break;
        }

        var entries = manifest.Result.entries;
        var handles = new Dictionary<string, AssetHandle<Template>>(StringComparer.Ordinal);
        var ids = new HashSet<string>(StringComparer.Ordinal);
        // Checks the entries and starts their loads without waiting, so that the templates load
        // side by side. Handles are kept by address: two ids with the same prefab share one load,
        // while the same id twice fails the lease.
        for (var i = 0; i < entries.Length; i++)
        {
            // The pattern turns down a null entry as well as an empty id or prefab. The last loop
            // relies on that when it reads each entry without a check.
            if (entries[i] is not { id.Length: > 0, prefab.Length: > 0 } entry)
                Slots.Fail(lease, $"{address} contains an invalid entry at index {i}.");
            else if (!ids.Add(entry.id))
                Slots.Fail(lease, $"{address} contains duplicate enemy id {entry.id}.");
            else if (!handles.ContainsKey(entry.prefab))
                handles[entry.prefab] = lease.Load<Template>(entry.prefab);
            if (lease.HasFailed) yield break;
        }
        foreach (var handle in handles.Values)
        {
            yield return Slots.Await(lease, handle, $"Failed to load an enemy prefab for stage {number}.");
            if (!Slots.IsWanted(lease)) yield break;
        }
        // Reached only when each handle has succeeded, so Result is there, and ids that share a
        // prefab get the same template.
        foreach (var entry in entries) lease.PrefabsById[entry!.id] = handles[entry.prefab].Result!;
    }
}
