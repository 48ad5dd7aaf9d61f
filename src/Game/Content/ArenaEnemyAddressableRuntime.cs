/*
 * Loads the enemy templates that one arena and tier have drawn, by way of a catalogue that turns
 * indices into addresses. PrepareSelection makes sure of the catalogue, checks the indices and
 * fills a lease in Slots, which also holds the last error. A prepared selection must then be
 * activated and after that committed or rolled back, with the same arena and tier. The TryGet
 * methods read only the current lease, so a selection that is merely prepared can't be drawn from
 * yet.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using static Dunmere.ArenaEnemyAddressableManifest;

namespace Dunmere;

/// <summary>The catalogue of the arena's enemies, and those of them that the arena which is played has drawn.</summary>
public static class ArenaEnemyAddressableRuntime
{
    /// <summary>
    /// Both index arrays come sorted and without duplicates from Normalize. The dictionaries are
    /// keyed by catalogue index, and several entries may share one handle.
    /// </summary>
    private sealed class SelectionLease((int Arena, int Tier) key, int[] ravo, int[] run) : ContentLease<(int Arena, int Tier)>(key)
    {
        public int[] RavoIndices => ravo;
        public int[] RunIndices => run;
        public Dictionary<int, AssetHandle<Template>> RavoByIndex { get; } = [];
        public Dictionary<int, AssetHandle<Template>> RunByIndex { get; } = [];
    }

    private static readonly ContentSlots<(int Arena, int Tier), SelectionLease> Slots = new("ArenaEnemyAddressables",
        "A previous Arena selection is still awaiting commit or rollback.",
        key => $"Arena selection {key.Arena}:{key.Tier} was not prepared before activation.");

    private static AssetHandle<ArenaEnemyAddressableManifest>? _manifestHandle;
    /// <summary>
    /// Raised by Release, so that a coroutine that was waiting meanwhile can tell that its work is
    /// void.
    /// </summary>
    private static int _loadGeneration;

    public static string? LastError => Slots.LastError;
    public static bool IsManifestLoaded => Manifest is not null;
    public static int RavoEnemyCount => Manifest?.ravoEnemies.Length ?? 0;
    public static int RunEnemyCount => Manifest?.runEnemies.Length ?? 0;
    public static bool IsLoaded => Slots.Current is { IsReady: true };
    public static bool HasPreparedSelection => Slots.Pending is { IsReady: true };

    /// <summary>
    /// Both lengths are checked on every read. A catalogue of the wrong size counts as not loaded,
    /// and the two counts above are then 0.
    /// </summary>
    private static ArenaEnemyAddressableManifest? Manifest =>
        _manifestHandle is { IsValid: true, Result: { ravoEnemies.Length: ExpectedRavoEnemyCount } manifest }
        && manifest.runEnemies.Length == ExpectedRunEnemyCount ? manifest : null;

    public static bool IsPreparedOrCurrent(int arenaNumber, int cycleTier) => Slots.IsPreparedOrCurrent(Key(arenaNumber, cycleTier));
    public static bool ActivatePreparedSelection(int arenaNumber, int cycleTier) => Slots.Activate(Key(arenaNumber, cycleTier));
    public static bool CommitActivatedSelection(int arenaNumber, int cycleTier) => Slots.Commit(Key(arenaNumber, cycleTier));
    public static void RollbackActivatedSelection(int arenaNumber, int cycleTier) => Slots.Rollback(Key(arenaNumber, cycleTier));
    public static void CancelPreparedSelection() => Slots.Cancel();

    /// <summary>
    /// The index is the one in the catalogue, not the position in the draw; one that was not drawn
    /// gives false.
    /// </summary>
    public static bool TryGetRavoEnemy(int index, [NotNullWhen(true)] out Template? template) =>
        (template = Slots.Current?.RavoByIndex.GetValueOrDefault(index)?.Result) is not null;

    public static bool TryGetRunEnemy(int index, [NotNullWhen(true)] out Template? template) =>
        (template = Slots.Current?.RunByIndex.GetValueOrDefault(index)?.Result) is not null;

    public static IEnumerator PrepareManifest()
    {
        Slots.LastError = null;
        var generation = _loadGeneration;
        // A second caller joins the load that is running instead of starting another.
        if (_manifestHandle is { IsValid: true, IsDone: false } running) yield return ContentLoadPolicy.Wait(running);
        // Without the look at the generation, a waiter would load the catalogue again right after
        // Release had let it go.
        if (generation != _loadGeneration || IsManifestLoaded) yield break;

        // What is left here is no usable catalogue. It goes before the field is overwritten, or
        // its handle would be lost.
        ReleaseManifest();
        var handle = _manifestHandle = Assets.Load<ArenaEnemyAddressableManifest>(Address);
        yield return ContentLoadPolicy.Wait(handle);
        // A handle that was released during the wait is no failure and leaves no error.
        if (!handle.IsValid || IsManifestLoaded) yield break;
        if (handle.Result is { } wrong)
            Slots.Fail($"{Address} declares ravo={wrong.ravoEnemies.Length} and run={wrong.runEnemies.Length} enemies; "
                + $"expected {ExpectedRavoEnemyCount} and {ExpectedRunEnemyCount}.");
        else
            Slots.Fail($"Failed to load {Address}.", handle.Error);
        // With the field empty, the next call tries afresh.
        ReleaseManifest();
    }

    public static IEnumerator PrepareSelection(int arenaNumber, int cycleTier, IEnumerable<int>? ravoIndices, IEnumerable<int>? runIndices)
    {
        yield return PrepareManifest();
        // Failures have already been recorded in Slots, so the coroutine just ends. Callers learn
        // the outcome from HasPreparedSelection or LastError.
        if (Manifest is not { } manifest || Normalize(ravoIndices, RavoEnemyCount, "ravo") is not { } ravo
            || Normalize(runIndices, RunEnemyCount, "run") is not { } run)
            yield break;
        var key = Key(arenaNumber, cycleTier);
        // The key alone doesn't tell which enemies were drawn, so a lease serves again only if its
        // indices match too.
        yield return Slots.Prepare(key, () => new SelectionLease(key, ravo, run), lease => Load(lease, manifest),
            serves: lease => lease.RavoIndices.SequenceEqual(ravo) && lease.RunIndices.SequenceEqual(run));
    }

    /// <summary>Lets go of everything, the catalogue too. Loads that are under way end without a word.</summary>
    public static void Release()
    {
        _loadGeneration++;
        Slots.ReleaseAll();
        ReleaseManifest();
    }

    public static void ResetStatics()
    {
        Release();
        Slots.LastError = null;
    }

    /// <summary>
    /// Values below 1 count as 1: arena 0 with tier 3 shares the key (1, 3) with arena 1.
    /// </summary>
    private static (int, int) Key(int arenaNumber, int cycleTier) => (Math.Max(arenaNumber, 1), Math.Max(cycleTier, 1));

    private static void ReleaseManifest()
    {
        Assets.Release(_manifestHandle);
        _manifestHandle = null;
    }

    /// <summary>
    /// Null or empty input gives an empty array; null is returned only for an index out of range,
    /// which fails the whole draw. Thus 5, 2, 5 becomes 2, 5, and with a count of 23 the index 23
    /// is refused.
    /// </summary>
    private static int[]? Normalize(IEnumerable<int>? indices, int count, string pool)
    {
        var sorted = new SortedSet<int>();
        foreach (var index in indices ?? [])
        {
            if (index < 0 || index >= count)
            {
                Slots.Fail($"Arena {pool} enemy index {index} is outside catalog size {count}.");
                return null;
            }
            sorted.Add(index);
        }
        return [.. sorted];
    }

    private static IEnumerator Load(SelectionLease lease, ArenaEnemyAddressableManifest manifest)
    {
        var handles = new Dictionary<string, AssetHandle<Template>>(StringComparer.Ordinal);
        // All loads are started before the first is awaited, so they run side by side.
        if (!Start("ravo", manifest.ravoEnemies, lease.RavoIndices, lease.RavoByIndex)
            || !Start("run", manifest.runEnemies, lease.RunIndices, lease.RunByIndex))
            yield break;
        foreach (var handle in handles.Values)
        {
            yield return Slots.Await(lease, handle,
                $"Failed to load an Arena enemy prefab for arena={lease.Key.Arena} cycleTier={lease.Key.Tier}.");
            if (!Slots.IsWanted(lease)) yield break;
        }

        bool Start(string pool, string?[] addresses, int[] indices, Dictionary<int, AssetHandle<Template>> byIndex)
        {
            foreach (var index in indices)
            {
                if (addresses[index] is not { Length: > 0 } address)
                {
                    Slots.Fail(lease, $"{Address} contains an invalid {pool} entry at index {index}.");
                    return false;
                }
                // An address that occurs twice, even across both pools, is loaded once and shared.
                if (!handles.TryGetValue(address, out var handle)) handle = handles[address] = lease.Load<Template>(address);
                byIndex[index] = handle;
            }
            return true;
        }
    }
}
