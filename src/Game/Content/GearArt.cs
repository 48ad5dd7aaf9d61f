namespace Dunmere;

/// <summary>
/// The gear of settings/gear.json, made known to everybody: to the economy as ids, to the loader as a catalogue with an
/// atlas for each drawing, and to figures and boards as empty places in their collections, which are filled while needed.
/// </summary>
public static class GearArt
{
    private const string File = "settings/gear.json";

    /// <summary>What the hero wears when he has nothing to wear. It is always there.</summary>
    public const string Rags = "vendrel.Basic.Armor.Rags3";
    public const string DefaultHair = "vendrel.Bonus.Hair.A";

    private static readonly string[] ArmorParts =
    [
        "torso", "pauldron", "front-arm", "front-forearm", "back-arm", "front-leg-upper", "front-leg-lower", "back-leg-upper", "back-leg-lower",
    ];

    /// <summary>The art ids of a type's gear, from weak to strong.</summary>
    public static string[] IdsOf(LootItemType type) =>
        [.. EquipmentArtRuntime.LoadCatalog()?.entries.Where(e => e.type == type).OrderBy(e => e.iconIndex).Select(e => e.exactId) ?? []];

    public static EquipmentArtCatalog LoadCatalog()
    {
        var gear = AssetFiles.ReadOrDefault<Lists>(File);
        return new EquipmentArtCatalog
        {
            entries =
            [
                .. gear.swords.Select((piece, i) => Entry(LootItemType.Sword, "MeleeWeapon1H", i, piece, "sword")),
                .. gear.shields.Select((piece, i) => Entry(LootItemType.Shield, "Shield", i, piece, "shield")),
                .. gear.armors.Select((piece, i) => Entry(LootItemType.Armor, "Armor", i, piece, ArmorParts)),
                .. gear.bows.Select((piece, i) => Entry(LootItemType.Bow, "Bow", i, piece, "bow")),
            ],
        };
    }

    /// <summary>Defines the atlases and hands out new collections.</summary>
    public static void Define()
    {
        var looks = SpriteCollection.Active = new SpriteCollection();
        var icons = IconCollection.Active = new IconCollection { DefaultItemIcon = ArtLibrary.Sprite("icons/chest") };
        foreach (var entry in EquipmentArtRuntime.LoadCatalog()?.entries ?? [])
        {
            Assets.Define(entry.visualAtlasAddress, () => new SpriteAtlas(entry.visualAtlasAddress + "#"));
            entry.ListIn(looks)!.Add(new SpriteGroup(entry.exactId));
            icons.Icons.Add(new ItemIcon(entry.exactId));
        }
        looks.Armor.Add(Resident(Rags, "gear/armours/rags", ArmorParts));
        looks.Hair.Add(Resident(DefaultHair, "hero", "hair", "hair-back", "hair-top"));
        looks.Heads.Add(Resident("vendrel.Basic.Head.Human", "hero", "head"));
        // Figures look with the third pair of eyes.
        for (var i = 0; i < 3; i++) looks.Eyes.Add(Resident($"vendrel.Basic.Eyes.{i}", "hero", "eyes", "eyes-shut", "eyes-hurt"));
    }

    private static EquipmentArtCatalog.Entry Entry(LootItemType type, string list, int index, Piece piece, params string[] parts)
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

    private static SpriteGroup Resident(string id, string drawing, params string[] parts)
    {
        var sprites = parts.Select(part => new Sprite(part, ArtLibrary.Get($"{drawing}#{part}"))).ToList();
        return new SpriteGroup(id) { Sprite = sprites[0], Sprites = sprites };
    }

    private sealed class Lists
    {
        public Piece[] swords = [];
        public Piece[] shields = [];
        public Piece[] armors = [];
        public Piece[] bows = [];
    }

    private sealed class Piece
    {
        public string id = "";
        public string drawing = "";

        /// <summary>Parts of the drawing that are shown apart from the hero.</summary>
        public string[] parts = [];
    }
}
