/*
 * Keeps each atlas once in Loaded and counts who needs it. AcquireAddress registers as a waiter,
 * waits for the load, has the sprites patched into the collections and only then claims the atlas
 * for a holder, which is a set of addresses. ReleaseAddress gives the claim back. Both end in
 * TryReleaseUnclaimed, which unloads an atlas without consumers and waiters. PrimeAtlasHandles
 * starts loads without either, so its caller has to pass the list to ReleaseUnclaimedPrimed in the
 * end.
 */
using System.Collections;

namespace Dunmere;

/// <summary>Single atlases: shared by all who need one, and unloaded when nobody holds or awaits it any more.</summary>
public static partial class EquipmentArtRuntime
{
    /// <summary>
    /// An atlas is listed from the start of its load, so being in here doesn't mean that it is
    /// ready.
    /// </summary>
    private static readonly Dictionary<string, LoadedAtlas> Loaded = new(StringComparer.Ordinal);

    private sealed class LoadedAtlas(string address)
    {
        public readonly AssetHandle<SpriteAtlas> Handle = Assets.Load<SpriteAtlas>(address);

        /// <summary>Looks that lie beside the atlas, by their address.</summary>
        public readonly Dictionary<string, AssetHandle<IReadOnlyList<Sprite>>> SpriteSets = new(StringComparer.Ordinal);

        /// <summary>Sprites that were made for looks, by their name in the atlas.</summary>
        public readonly Dictionary<string, Sprite> VisualClones = new(StringComparer.Ordinal);

        /// <summary>
        /// Consumers rises when a holder's set gains the address and falls when it loses it.
        /// Waiters counts the AcquireAddress routines still at work on the atlas.
        /// </summary>
        public int Consumers, Waiters;

        public bool IsLoaded => Handle is { IsValid: true, Succeeded: true };

        public AssetHandle<IReadOnlyList<Sprite>> SpriteSet(string address) =>
            SpriteSets.TryGetValue(address, out var set) ? set : SpriteSets[address] = Assets.Load<IReadOnlyList<Sprite>>(address);

        public void Release()
        {
            foreach (var sprite in VisualClones.Values) sprite.Destroy();
            VisualClones.Clear();
            foreach (var set in SpriteSets.Values) Assets.Release(set);
            SpriteSets.Clear();
            Assets.Release(Handle);
        }
    }

    /// <summary>Starts all loads before anybody waits for the first.</summary>
    private static List<(string Address, LoadedAtlas Atlas)> PrimeAtlasHandles(IEnumerable<string> addresses)
    {
        var primed = new List<(string, LoadedAtlas)>();
        foreach (var address in addresses)
        {
            // Atlases that are known already are left out of the result, so the caller later
            // cleans up only what it started itself.
            if (string.IsNullOrEmpty(address) || Loaded.ContainsKey(address)) continue;
            var atlas = Loaded[address] = new LoadedAtlas(address);
            PrimeSpriteSets(address, atlas);
            primed.Add((address, atlas));
        }
        return primed;
    }

    private static void PrimeSpriteSets(string address, LoadedAtlas atlas)
    {
        // Looks taken from the atlas itself need no set. SpriteSet hands out a known handle again,
        // so priming twice starts no second load.
        foreach (var piece in LoadCatalog()?.Pieces ?? [])
            if (piece.visualAtlasAddress == address && piece is not EquipmentArtCatalog.Entry { visualFromAtlas: true }
                && piece.visualAssetAddress.Length > 0)
                atlas.SpriteSet(piece.visualAssetAddress);
    }

    private static void ReleaseUnclaimedPrimed(List<(string Address, LoadedAtlas Atlas)> primed)
    {
        // An atlas that has been claimed since, or that somebody still awaits, survives this.
        foreach (var (address, atlas) in primed) TryReleaseUnclaimed(address, atlas);
    }

    /// <summary>
    /// Loads or shares an atlas, puts its sprites in place and counts the holder. Ends without a claim when it is no longer
    /// wanted. For a holder that has the atlas already it only sees to it that everything is in place.
    /// </summary>
    private static IEnumerator AcquireAddress(HashSet<string> holder, string address, Func<bool> isWanted, bool publishes)
    {
        var isHeld = holder.Contains(address);
        if (!Loaded.TryGetValue(address, out var atlas))
        {
            // The holder's atlas is no longer listed, so there is nothing to put back in place.
            if (isHeld) yield break;
            Loaded[address] = atlas = new LoadedAtlas(address);
        }
        // Counted before the first wait. Otherwise another holder's release could unload the atlas
        // while this routine is waiting for it.
        atlas.Waiters++;
        try
        {
            if (!isHeld)
            {
                yield return ContentLoadPolicy.Wait(atlas.Handle);
                // Much can happen during the wait: the request may have lapsed, another routine
                // may have claimed the atlas for this holder, or a different atlas may be listed
                // under the address.
                if (!isWanted() || holder.Contains(address) || Loaded.GetValueOrDefault(address) != atlas) yield break;
                if (!atlas.IsLoaded)
                {
                    Fail($"Failed to load equipment atlas {address}.", atlas.Handle.IsValid ? atlas.Handle.Error : null, publishes);
                    yield break;
                }
            }
            if (!isWanted()) yield break;
            // Another holder may have had the sprites put in place already, and then patching is
            // skipped. After a failed patch isPatched stays false, so no claim is made.
            var isPatched = atlas.IsLoaded && ArePatchedSpritesValid(address);
            if (!isPatched && atlas.IsLoaded) yield return PatchLoadedSprites(address, atlas, publishes, () => isPatched = true);
            if (!isWanted()) yield break;
            if (!isHeld && isPatched)
            {
                // Add says no if the holder got the address during patching, which keeps one
                // holder from being counted twice.
                if (holder.Add(address)) atlas.Consumers++;
                if (publishes) LastError = null;
            }
            else if (isHeld && !isPatched && holder.Contains(address) && !(publishes && !string.IsNullOrEmpty(LastError)))
            {
                Fail($"Failed to restore equipment bindings for {address}.", null, publishes);
            }
        }
        finally
        {
            // The count has to fall first, since TryReleaseUnclaimed spares an atlas with waiters.
            // Without a claim or another waiter, a failed or abandoned load is unloaded here.
            atlas.Waiters = Math.Max(0, atlas.Waiters - 1);
            TryReleaseUnclaimed(address, atlas);
        }
    }

    private static bool TryRetainPreparedAddress(EquipmentArtScope scope, string? address)
    {
        // No address means that there is nothing to hold, which counts as success.
        if (string.IsNullOrEmpty(address)) return true;
        if (!IsAddressReady(address)) return false;
        if (AddressesOf(scope).Add(address)) Loaded[address].Consumers++;
        return true;
    }

    /// <summary>Lets a scope hold the look of an item, too, when it is loaded already.</summary>
    public static bool TryRetainPreparedItemVisual(LootItemData? item, EquipmentArtScope scope) =>
        TryRetainPreparedAddress(scope, FindForItem(item)?.visualAtlasAddress);

    /// <inheritdoc cref="TryRetainPreparedItemVisual"/>
    public static bool TryRetainPreparedItemIcon(LootItemData? item, EquipmentArtScope scope) =>
        TryRetainPreparedAddress(scope, FindForItem(item)?.iconAtlasAddress);

    /// <inheritdoc cref="TryRetainPreparedItemVisual"/>
    public static bool TryRetainPreparedGlamourVisual(string? itemId, EquipmentArtScope scope) =>
        TryRetainPreparedAddress(scope, FindGlamourByItemId(itemId)?.visualAtlasAddress);

    /// <summary>All of them or none.</summary>
    public static bool TryRetainPreparedVisualsByExactIds(IEnumerable<string>? exactIds, EquipmentArtScope scope)
    {
        var addresses = Wanted((exactIds ?? []).Select(id => FindByExactId(id)?.visualAtlasAddress));
        // The first pass only checks. If A is ready and B is not, it ends with false before A is
        // claimed.
        return addresses.All(IsAddressReady) && addresses.All(address => TryRetainPreparedAddress(scope, address));
    }

    private static void ReleaseAddress(HashSet<string> holder, string address)
    {
        // A second release by the same holder does nothing. With two holders the count goes from 2
        // to 1 and the atlas stays; the next release brings it to 0.
        if (!holder.Remove(address) || !Loaded.TryGetValue(address, out var atlas)) return;
        atlas.Consumers = Math.Max(0, atlas.Consumers - 1);
        TryReleaseUnclaimed(address, atlas);
    }

    private static void TryReleaseUnclaimed(string address, LoadedAtlas atlas)
    {
        // The comparison keeps a late caller with an old atlas from removing a newer one under the
        // same address.
        if (atlas.Consumers > 0 || atlas.Waiters > 0 || Loaded.GetValueOrDefault(address) != atlas) return;
        // The collections must let go of the sprites before Release destroys the clones and gives
        // back the handles.
        ClearPatchedSprites(address);
        atlas.Release();
        Loaded.Remove(address);
    }
}
