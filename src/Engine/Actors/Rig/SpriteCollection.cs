namespace Engine;

/// <summary>A look for one layer of a figure, such as a certain sword. An empty one shows nothing.</summary>
public sealed class SpriteGroup(string id)
{
    public string Id { get; } = id;

    public Sprite? Sprite;

    /// <summary>One for each part that the look covers, with the part's name.</summary>
    public List<Sprite> Sprites = [];
}

/// <summary>All looks that figures can wear. Every figure draws from the same one: what is written here shows at once.</summary>
public sealed class SpriteCollection
{
    /// <summary>The collection that everybody draws from now.</summary>
    public static SpriteCollection? Active { get; set; }

    public List<SpriteGroup> Heads = [], Hair = [], Eyes = [], Beards = [];
    public List<SpriteGroup> Helmets = [], Glasses = [], Capes = [];
    public List<SpriteGroup> Armor = [], MeleeWeapon1H = [], Shields = [], Bows = [];
}

/// <summary>The picture of an item on a board or in a slot.</summary>
public sealed class ItemIcon(string id)
{
    public string Id { get; } = id;
    public Sprite? Sprite;
}

/// <summary>The pictures of all items, shared by everybody who shows one.</summary>
public sealed class IconCollection
{
    /// <summary>The collection that everybody draws from now.</summary>
    public static IconCollection? Active { get; set; }

    /// <summary>What the log calls it.</summary>
    public string Id = "Default";

    public List<ItemIcon> Icons = [];

    /// <summary>Stands in where an item has no picture.</summary>
    public Sprite? DefaultItemIcon;

    /// <summary>The picture of an item, or the default one.</summary>
    public Sprite? Get(string id) => Find(id) ?? DefaultItemIcon;

    /// <summary>The picture of an item, or none.</summary>
    public Sprite? Find(string id)
    {
        foreach (var icon in Icons)
            if (icon.Id == id) return icon.Sprite;
        return null;
    }
}
