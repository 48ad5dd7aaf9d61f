using System.Collections;

namespace Dunmere;

/// <summary>
/// What the game asks for, by scope. Whoever runs one of these routines to its end looks at <see cref="LastError"/> then.
/// The newest routine of a scope wins; older ones end without a claim.
/// </summary>
public static partial class EquipmentArtRuntime
{
    private static readonly Dictionary<EquipmentArtScope, HashSet<string>> ScopeAddresses = [];

    /// <summary>Loads what the hub shows before it is shown first.</summary>
    public static IEnumerator? PrepareStartup(DataManager? dataManager) => LoadCatalog() is null ? null : ReconcileCurrent(dataManager);

    /// <summary>Loads what the hub shows now and gives back the rest.</summary>
    public static IEnumerator ReconcileCurrent(DataManager? dataManager)
    {
        LastError = null;
        var menu = dataManager?.EnumerateEquipmentArtItems().Select(FindForItem)
            .SelectMany(e => new[] { e?.iconAtlasAddress, e?.visualAtlasAddress }).ToArray()
            ?? [];
        var equipped = EquippedAddresses();
        yield return ReconcileScope(EquipmentArtScope.Menu, menu);
        if (string.IsNullOrEmpty(LastError)) yield return ReconcileScope(EquipmentArtScope.Equipped, equipped);
        if (string.IsNullOrEmpty(LastError)) yield return ReconcileGlamourEquipped();
    }

    /// <summary>Loads what the hero wears.</summary>
    public static IEnumerator ReconcileEquippedVisuals()
    {
        LastError = null;
        yield return ReconcileScope(EquipmentArtScope.Equipped, EquippedAddresses());
        if (string.IsNullOrEmpty(LastError)) yield return ReconcileGlamourEquipped();
    }

    public static IEnumerator ReconcileGlamourEquipped()
    {
        LastError = null;
        return ReconcileScope(EquipmentArtScope.GlamourEquipped,
            EquippedGlamourItemIds.Select(id => FindGlamourByItemId(id)?.visualAtlasAddress));
    }

    /// <summary>Makes a scope hold exactly these looks.</summary>
    public static IEnumerator ReconcileVisualsByExactIds(IEnumerable<string>? exactIds, EquipmentArtScope scope)
    {
        LastError = null;
        var ids = (exactIds ?? []).Where(id => !string.IsNullOrEmpty(id)).Distinct().ToArray();
        if (ids.FirstOrDefault(id => FindByExactId(id) is not { visualAtlasAddress.Length: > 0 }) is { } missing)
        {
            Fail($"No streamed equipment visual is configured for {missing}.", null, publishes: true);
            return Enumerable.Empty<object>().GetEnumerator();
        }
        return ReconcileScope(scope, ids.Select(id => FindByExactId(id)?.visualAtlasAddress));
    }

    /// <summary>Loads the art of items and holds it for a scope, beside what that holds already.</summary>
    public static IEnumerator AcquireArtForItems(IEnumerable<LootItemData?>? items, EquipmentArtScope scope)
    {
        LastError = null;
        var addresses = (items ?? []).Select(FindForItem).SelectMany(e => new[] { e?.iconAtlasAddress, e?.visualAtlasAddress });
        return Acquire(scope, Wanted(addresses), static () => true);
    }

    /// <summary>Gives back all that a scope holds and stops what still loads for it.</summary>
    public static void ReleaseScope(EquipmentArtScope scope)
    {
        Requests.GetValueOrDefault(scope)?.Dispose();
        AdvanceScopeRevision(scope);
        if (!ScopeAddresses.TryGetValue(scope, out var held)) return;
        foreach (var address in held.ToArray()) ReleaseAddress(held, address);
    }

    public static void ReleaseAll()
    {
        foreach (var request in Requests.Values.ToArray()) request.Dispose();
        foreach (var (address, atlas) in Loaded)
        {
            ClearPatchedSprites(address);
            atlas.Release();
        }
        Loaded.Clear();
        foreach (var held in ScopeAddresses.Values) held.Clear();
        ScopeRevisions.Clear();
        IconsById.Clear();
    }

    public static void ResetStatics()
    {
        ReleaseAll();
        ScopeAddresses.Clear();
        _catalog = null;
        LastError = null;
    }

    private static IEnumerator ReconcileScope(EquipmentArtScope scope, IEnumerable<string?> desired)
    {
        var revision = AdvanceScopeRevision(scope);
        var wanted = Wanted(desired);
        yield return Acquire(scope, wanted, IsCurrent);
        if (!IsCurrent() || !string.IsNullOrEmpty(LastError)) yield break;
        var held = AddressesOf(scope);
        foreach (var address in held.Except(wanted).ToArray()) ReleaseAddress(held, address);

        bool IsCurrent() => revision == GetScopeRevision(scope);
    }

    /// <summary>Adds atlases to a scope one after the other, until one fails or nobody wants them any more.</summary>
    private static IEnumerator Acquire(EquipmentArtScope scope, string[] addresses, Func<bool> isWanted)
    {
        var primed = PrimeAtlasHandles(addresses);
        try
        {
            foreach (var address in addresses)
            {
                yield return AcquireAddress(AddressesOf(scope), address, isWanted, publishes: true);
                if (!string.IsNullOrEmpty(LastError) || !isWanted()) yield break;
            }
        }
        finally
        {
            ReleaseUnclaimedPrimed(primed);
        }
    }

    private static string[] EquippedAddresses() => Wanted(EquippedIds.Select(id => FindByExactId(id)?.visualAtlasAddress));

    private static string[] Wanted(IEnumerable<string?> addresses) =>
        [.. addresses.Where(a => !string.IsNullOrEmpty(a)).Select(a => a!).Distinct().Order(StringComparer.Ordinal)];

    private static HashSet<string> AddressesOf(EquipmentArtScope scope) =>
        ScopeAddresses.TryGetValue(scope, out var held) ? held : ScopeAddresses[scope] = new HashSet<string>(StringComparer.Ordinal);
}
