namespace Dunmere;

/// <summary>
/// The gear of settings/gear.json, made known to everybody: to the economy as ids, to the loader as a catalogue with an
/// atlas for each drawing, and to figures and boards as empty places in their collections, which are filled while needed.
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
