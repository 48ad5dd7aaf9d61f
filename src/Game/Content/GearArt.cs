namespace Dunmere;

/// <summary>
/// The gear of settings/gear.json and the looks of settings/glamour.json, made known to everybody: to the economy as ids, to the loader
/// as a catalogue with an atlas for each drawing, and to figures and boards as empty places in their collections, filled while needed.
/// </summary>
public static class GearArt
{
    /// <summary>The art ids of a type's gear, from weak to strong.</summary>
    public static string[] IdsOf(LootItemType type) =>
        [.. EquipmentArtRuntime.LoadCatalog()?.entries.Where(e => e.type == type).OrderBy(e => e.iconIndex).Select(e => e.exactId) ?? []];

    public static EquipmentArtCatalog LoadCatalog()
    {
        var gear = Wardrobe.Read();
        return new EquipmentArtCatalog
        {
            entries =
            [
                .. gear.swords.Select((piece, i) => Entry(LootItemType.Sword, "MeleeWeapon1H", i, piece, "sword")),
                .. gear.shields.Select((piece, i) => Entry(LootItemType.Shield, "Shield", i, piece, "shield")),
                .. gear.armors.Select((piece, i) => Entry(LootItemType.Armor, "Armor", i, piece, Wardrobe.ArmorParts)),
                .. gear.bows.Select((piece, i) => Entry(LootItemType.Bow, "Bow", i, piece, "bow")),
            ],
            glamourEntries = [.. (GlamourCatalog.Read()?.items ?? []).Select(Entry)],
        };
    }

    /// <summary>Defines the atlases and hands out new collections.</summary>
    public static void Define()
    {
        var looks = SpriteCollection.Active = Wardrobe.Bare();
        var icons = IconCollection.Active = new IconCollection { DefaultItemIcon = ArtLibrary.Sprite("icons/chest") };
        foreach (var entry in EquipmentArtRuntime.LoadCatalog()?.entries ?? [])
        {
            Assets.Define(entry.visualAtlasAddress, () => new SpriteAtlas(entry.visualAtlasAddress + "#"));
            entry.ListIn(looks)!.Add(new SpriteGroup(entry.exactId));
            icons.Icons.Add(new ItemIcon(entry.exactId));
        }
        foreach (var entry in EquipmentArtRuntime.LoadCatalog()?.glamourEntries ?? [])
        {
            var drawing = Wardrobe.DrawingOf(entry.spriteId).Drawing;
            Assets.Define(entry.iconAtlasAddress, () => new SpriteAtlas(drawing + "#"));
            icons.Icons.Add(new ItemIcon(entry.spriteId));
            if (entry.visualAtlasAddress.Length == 0) continue;
            Assets.Define(entry.visualAtlasAddress, () => new SpriteAtlas(drawing + "#"));
            Assets.Define(entry.visualAssetAddress, () => Wardrobe.Cosmetic(entry.spriteId).Sprites);
            entry.ListIn(looks)!.Add(new SpriteGroup(entry.spriteId));
        }
    }

    /// <summary>The icon has an address of its own, so that the hall doesn't load what is worn. The default hair is always there.</summary>
    private static EquipmentArtCatalog.GlamourEntry Entry(GlamourItemDefinition item)
    {
        var (drawing, parts) = Wardrobe.DrawingOf(item.spriteId);
        return new EquipmentArtCatalog.GlamourEntry
        {
            itemId = item.id,
            slot = item.slot,
            tier = item.tier,
            spriteId = item.spriteId,
            visualSourceList = item.slot.ToString(),
            visualAtlasAddress = item.spriteId == Wardrobe.DefaultHair ? "" : drawing,
            visualAssetAddress = $"{drawing}/parts",
            visualSpriteName = parts[0],
            visualSpriteNames = parts,
            iconAtlasAddress = $"{drawing}/icon",
            iconSpriteName = item.id,
            iconLookupSpriteName = "icon",
        };
    }

    private static EquipmentArtCatalog.Entry Entry(LootItemType type, string list, int index, Wardrobe.Piece piece, params string[] parts)
    {
        string[] names = [.. parts.Length == 1 ? [piece.id] : parts, .. piece.parts];
        var address = "gear/" + piece.drawing;
        return new EquipmentArtCatalog.Entry
        {
            type = type,
            iconIndex = index,
            exactId = $"vendrel.Basic.{list}.{piece.id}",
            visualAtlasAddress = address,
            visualFromAtlas = true,
            visualSpriteName = names[0],
            visualSpriteNames = names,
            visualLookupSpriteNames = [.. parts, .. piece.parts],
            iconAtlasAddress = address,
            iconSpriteName = piece.id,
            iconLookupSpriteName = "icon",
        };
    }
}
