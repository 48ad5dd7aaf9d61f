namespace Dunmere;

/// <summary>Where the art of every piece of gear and of every cosmetic item is found, and what it is called there.</summary>
public sealed class EquipmentArtCatalog
{
    public Entry[] entries = [];
    public GlamourEntry[] glamourEntries = [];

    /// <summary>Gear first, then cosmetics, each in its own order.</summary>
    internal IEnumerable<Piece> Pieces => entries.Cast<Piece>().Concat(glamourEntries);

    /// <summary>What gear and cosmetics have in common.</summary>
    public abstract class Piece
    {
        /// <summary>The atlas with the look that is worn; empty for none.</summary>
        public string visualAtlasAddress = "";

        /// <summary>The sprites of the look, where they aren't in the atlas itself.</summary>
        public string visualAssetAddress = "";

        public string visualSpriteName = "";

        /// <summary>The names that the sprites of the look have, in their order.</summary>
        public string[] visualSpriteNames = [];

        /// <summary>The atlas with the icon; empty for none.</summary>
        public string iconAtlasAddress = "";

        public string iconSpriteName = "";

        /// <summary>The icon's name in the atlas, where it is another one.</summary>
        public string iconLookupSpriteName = "";

        /// <summary>The id of the look and of the icon in the collections that everybody draws from.</summary>
        internal abstract string ArtId { get; }

        /// <summary>As messages name it.</summary>
        internal abstract (string Kind, string Id) Label { get; }

        internal abstract List<SpriteGroup>? ListIn(SpriteCollection? collection);

        internal string[] ExpectedNames =>
            visualSpriteNames.Where(name => !string.IsNullOrEmpty(name)).ToArray() is { Length: > 0 } names ? names
            : visualSpriteName.Length > 0 ? [visualSpriteName]
            : [];
    }

    public sealed class Entry : Piece
    {
        public LootItemType type;

        /// <summary>With the type, the key by which items find their art.</summary>
        public int iconIndex = -1;

        /// <summary>The id under which the player's gear is saved.</summary>
        public string exactId = "";

        public bool visualFromAtlas;

        /// <summary>The names in the atlas, one for each of <see cref="Piece.visualSpriteNames"/>.</summary>
        public string[] visualLookupSpriteNames = [];

        internal override string ArtId => exactId;
        internal override (string, string) Label => ("equipment", exactId);

        internal override List<SpriteGroup>? ListIn(SpriteCollection? collection) => type switch
        {
            LootItemType.Sword => collection?.MeleeWeapon1H,
            LootItemType.Shield => collection?.Shields,
            LootItemType.Armor => collection?.Armor,
            _ => collection?.Bows,
        };
    }

    public sealed class GlamourEntry : Piece
    {
        public string itemId = "";
        public GlamourSlotType slot;
        public int tier = 1;
        public string spriteId = "";

        /// <summary>Hair, Beard, Helmet, Glasses or Cape.</summary>
        public string visualSourceList = "";

        internal override string ArtId => spriteId;
        internal override (string, string) Label => ("Glamour", itemId);

        internal override List<SpriteGroup>? ListIn(SpriteCollection? collection) => visualSourceList switch
        {
            "Hair" => collection?.Hair,
            "Beard" => collection?.Beards,
            "Helmet" => collection?.Helmets,
            "Glasses" => collection?.Glasses,
            "Cape" => collection?.Capes,
            _ => null,
        };
    }
}
