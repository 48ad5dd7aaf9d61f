/*
 * Binds the sprites of one atlas to the catalog's pieces. PatchLoadedSprites, driven by
 * AcquireAddress, goes through all pieces and writes looks into their sprite groups and icons into
 * the active IconCollection, and also into the cosmetic's definition or, for gear, IconsById.
 * Looks come from the atlas or from a sprite set beside it. ClearPatchedSprites empties the same
 * places before the atlas is released.
 */
using System.Collections;

namespace Dunmere;

/// <summary>Puts the sprites of an atlas into the collections, and takes them out again.</summary>
public static partial class EquipmentArtRuntime
{
    /// <summary>Calls back only when everything is in place. What was put there before a failure stays.</summary>
    private static IEnumerator PatchLoadedSprites(string address, LoadedAtlas atlas, bool publishes, Action completed)
    {
        if (LoadCatalog() is not { } catalog) yield break;
        // An atlas that wasn't primed has no sprite sets yet. Starting them all here lets them
        // load side by side, although the loop awaits them in turn.
        PrimeSpriteSets(address, atlas);
        var hasGlamourIcon = false;
        foreach (var piece in catalog.Pieces)
        {
            if (piece.visualAtlasAddress == address)
            {
                // Stays null when the look can't be had, because found is then not called. The
                // check below turns that into a failure, as it does for a piece without a group.
                IReadOnlyList<Sprite>? sprites = null;
                if (piece is EquipmentArtCatalog.Entry { visualFromAtlas: true } entry)
                    sprites = GetVisualAtlasSprites(atlas, entry.ExpectedNames, entry.visualLookupSpriteNames);
                else yield return LoadVisualSpriteSet(atlas, piece.visualAssetAddress, piece.ExpectedNames,
                    publishes, found => sprites = found);
                if (GroupOf(piece) is not { } group || sprites is not { Count: > 0 })
                {
                    Fail($"Cannot bind {piece.Label.Kind} visual {piece.Label.Id} from {address}.", null, publishes);
                    yield break;
                }
                // Without a main name, or when no sprite bears it, the first sprite of the look
                // stands in.
                group.Sprite = FindNamedSprite(sprites, piece.visualSpriteName) ?? sprites[0];
                group.Sprites = [.. sprites];
            }
            // Look and icon may lie in different atlases, so each is compared with the address on
            // its own.
            if (piece.iconAtlasAddress != address) continue;
            if (!SetIcon(piece,
                GetAtlasSprite(atlas, piece.iconLookupSpriteName.Length > 0 ? piece.iconLookupSpriteName : piece.iconSpriteName,
                    piece.iconSpriteName)))
            {
                Fail($"Cannot bind {piece.Label.Kind} icon {piece.Label.Id} from {address}.", null, publishes);
                yield break;
            }
            hasGlamourIcon |= piece is EquipmentArtCatalog.GlamourEntry;
        }
        // Once after the loop is enough, however many cosmetic icons were replaced.
        if (hasGlamourIcon) GlamourSystem.InvalidateIconCaches();
        completed();
    }

    private static bool SetIcon(EquipmentArtCatalog.Piece piece, Sprite? sprite)
    {
        var definition = piece is EquipmentArtCatalog.GlamourEntry glamour ? GlamourSystem.GetDefinition(glamour.itemId) : null;
        // All that can be missing is checked before anything is written, so a refusal leaves the
        // old icon untouched in every place.
        if (sprite is null || IconCollection.Active?.Icons.Find(i => i.Id == piece.ArtId) is not { } icon) return false;
        if (piece is EquipmentArtCatalog.GlamourEntry && definition is null) return false;
        icon.Sprite = sprite;
        if (definition is not null) definition.icon = sprite;
        else IconsById[piece.ArtId] = sprite;
        return true;
    }

    private static IEnumerator LoadVisualSpriteSet(LoadedAtlas atlas, string address, string[] names,
        bool publishes, Action<IReadOnlyList<Sprite>> found)
    {
        if (address.Length == 0 || names.Length == 0) yield break;
        var set = atlas.SpriteSet(address);
        if (!set.IsDone) yield return ContentLoadPolicy.Wait(set);
        // The wait also ends at its time limit or when the handle becomes invalid, so the outcome
        // has to be read from the handle.
        if (set is not { IsValid: true, Succeeded: true, Result: { } all })
        {
            Fail($"Failed to load equipment Sprite set {address}.", set.IsValid ? set.Error : null, publishes);
            yield break;
        }
        // All or nothing: for the names a, b and c and a set with only a and c, b is reported and
        // nothing is handed over.
        if (names.FirstOrDefault(name => FindNamedSprite(all, name) is null) is { } missing)
            Fail($"Equipment Sprite set {address} is missing {missing}.", null, publishes);
        else found([.. names.Select(name => FindNamedSprite(all, name)!)]);
    }

    /// <summary>The sprites of a look in the order of their names; none when one of them is missing.</summary>
    private static List<Sprite>? GetVisualAtlasSprites(LoadedAtlas atlas, string[] names, string[] lookupNames)
    {
        // Names and lookup names belong together by position, so the lists must be equally long.
        // Two empty lists give an empty result, which the caller refuses.
        if (names.Length != lookupNames.Length) return null;
        var sprites = new List<Sprite>();
        foreach (var (name, lookup) in names.Zip(lookupNames))
        {
            // A later patch of the same atlas reuses the sprite made before, and
            // LoadedAtlas.Release finds it here to destroy it.
            if (!atlas.VisualClones.TryGetValue(lookup, out var sprite))
            {
                if (GetAtlasSprite(atlas, lookup, name) is not { } made) return null;
                atlas.VisualClones[lookup] = sprite = made;
            }
            // One lookup name can't serve two names. If s1 was first made as Blade, asking for it
            // as Edge finds a sprite named Blade and gives up.
            if (sprite.Name != name) return null;
            sprites.Add(sprite);
        }
        return sprites;
    }

    private static Sprite? GetAtlasSprite(LoadedAtlas atlas, string lookupName, string name)
    {
        if (lookupName.Length == 0 || name.Length == 0 || atlas.Handle.Result?.GetSprite(lookupName) is not { } sprite) return null;
        // The sprite gets the catalog's name in place of the lookup name, since FindNamedSprite
        // compares by that.
        sprite.Name = name;
        return sprite;
    }

    private static Sprite? FindNamedSprite(IReadOnlyList<Sprite> sprites, string name) =>
        name.Length == 0 ? null : sprites.FirstOrDefault(s => s.Name == name);

    /// <summary>
    /// Passes over a missing group, icon or definition instead of failing, so it also works after a
    /// patch that stopped half way.
    /// </summary>
    private static void ClearPatchedSprites(string address)
    {
        var hadGlamourIcon = false;
        foreach (var piece in LoadCatalog()?.Pieces ?? [])
        {
            if (piece.visualAtlasAddress == address && GroupOf(piece) is { } group)
            {
                group.Sprite = null;
                group.Sprites = [];
            }
            if (piece.iconAtlasAddress != address) continue;
            if (IconCollection.Active?.Icons.Find(i => i.Id == piece.ArtId) is { } icon) icon.Sprite = null;
            if (piece is EquipmentArtCatalog.GlamourEntry glamour)
            {
                hadGlamourIcon = true;
                if (GlamourSystem.GetDefinition(glamour.itemId) is { } definition) definition.icon = null;
            }
            else
            {
                // Gear icons are also kept by id, and an entry left here would still hand out the
                // sprite of an unloaded atlas.
                IconsById.Remove(piece.ArtId);
            }
        }
        if (hadGlamourIcon) GlamourSystem.InvalidateIconCaches();
    }
}
