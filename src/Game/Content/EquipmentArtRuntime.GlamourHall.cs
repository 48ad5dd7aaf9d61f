/*
 * Acquires the icon atlases of all cosmetics for a scope, logging each phase.
 * AcquireAllGlamourIcons collects the addresses from the catalog, and AcquireGlamourEntries starts
 * the loads together, then claims the atlases one after another through AcquireAddress. LastError
 * is the signal between them: it is cleared at the start, and a message in it ends the loop.
 */
using System.Collections;

namespace Dunmere;

/// <summary>The hall shows the icons of the whole collection at once, and tells the log how their loading goes.</summary>
public static partial class EquipmentArtRuntime
{
    public static IEnumerator AcquireAllGlamourIcons(EquipmentArtScope scope)
    {
        LastError = null;
        if (LoadCatalog() is not { } catalog) yield break;
        Tell("acquire_all_begin", scope, $"entries={catalog.glamourEntries.Length} runtime={{{GetRuntimeDiagnostics()}}}");
        yield return AcquireGlamourEntries(scope, Wanted(catalog.glamourEntries.Select(e => e.iconAtlasAddress)));
        Tell("acquire_all_end", scope, $"lastError={ErrorToTell} runtime={{{GetRuntimeDiagnostics()}}}");
    }

    private static IEnumerator AcquireGlamourEntries(EquipmentArtScope scope, string[] addresses)
    {
        Tell("addresses_resolved", scope, $"count={addresses.Length} addresses=[{string.Join(",", addresses)}]");
        var primed = PrimeAtlasHandles(addresses);
        Tell("handles_primed", scope, $"newHandles={primed.Count} loadedTotal={Loaded.Count}");
        try
        {
            foreach (var address in addresses)
            {
                Tell("address_wait_begin", scope, $"address={address} status={StatusOf(address)}");
                // A release of the scope gives up only the atlas that is awaited.
                var revision = GetScopeRevision(scope);
                // The revision is taken anew for each address, so a release during one wait
                // doesn't stop the addresses after it.
                yield return AcquireAddress(AddressesOf(scope), address, () => revision == GetScopeRevision(scope), publishes: true);
                Tell("address_wait_end", scope, $"address={address} status={StatusOf(address)} lastError={ErrorToTell}");
                if (!string.IsNullOrEmpty(LastError)) yield break;
            }
        }
        finally
        {
            Tell("release_unclaimed_begin", scope, $"primed={primed.Count}");
            // Runs on failure and on early disposal, too. If the second of three atlases fails,
            // the first stays claimed, and the third, loaded but never claimed, is let go here.
            ReleaseUnclaimedPrimed(primed);
            Tell("release_unclaimed_end", scope, $"loadedTotal={Loaded.Count}");
        }
    }

    private static string ErrorToTell => string.IsNullOrEmpty(LastError) ? "<none>" : LastError;

    private static string StatusOf(string address) =>
        Loaded.TryGetValue(address, out var atlas) && atlas.Handle.IsValid ? atlas.Handle.Status.ToString() : "missing_or_invalid";

    private static void Tell(string phase, EquipmentArtScope scope, string what) =>
        Log.Info($"[GlamourArtFlow] phase={phase} scope={scope} {what}");
}
