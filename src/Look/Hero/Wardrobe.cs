namespace Dunmere;

/// <summary>What the hero can wear: the drawings that settings/gear.json lists from weak to strong, and what he is born with.</summary>
public sealed class Wardrobe
{
    /// <summary>What the hero wears when he has nothing to wear. It is always there.</summary>
    public const string Rags = "vendrel.Basic.Armor.Rags3";
    public const string DefaultHair = "vendrel.Bonus.Hair.A";

    public static readonly string[] ArmorParts =
    [
        "torso", "pauldron", "front-arm", "front-forearm", "back-arm",
        "front-leg-upper", "front-leg-lower", "back-leg-upper", "back-leg-lower",
    ];

    public Piece[] swords = [];
    public Piece[] shields = [];
    public Piece[] armors = [];
    public Piece[] bows = [];

    public static Wardrobe Read() => AssetFiles.ReadOrDefault<Wardrobe>("settings/gear.json");

    /// <summary>A new collection with the looks that never have to be loaded: head, eyes, hair and rags.</summary>
    public static SpriteCollection Bare()
    {
        var looks = new SpriteCollection();
        looks.Armor.Add(Look(Rags, "gear/armours/rags", ArmorParts));
        looks.Hair.Add(Cosmetic(DefaultHair));
        looks.Heads.Add(Look("vendrel.Basic.Head.Human", "hero", "head"));
        // Figures look with the third pair of eyes.
        for (var i = 0; i < 3; i++) looks.Eyes.Add(Look($"vendrel.Basic.Eyes.{i}", "hero", "eyes", "eyes-shut", "eyes-hurt"));
        return looks;
    }

    /// <summary>Where a cosmetic look is drawn: "vendrel.Bonus.Helmet.Straw" is the part "helmet" of looks/helmet/straw.</summary>
    public static (string Drawing, string[] Parts) DrawingOf(string spriteId)
    {
        var words = spriteId.ToLowerInvariant().Split('.');
        var (slot, name) = (words.ElementAtOrDefault(words.Length - 2) ?? "", spriteId == DefaultHair ? "tousled" : words[^1]);
        return ($"looks/{slot}/{name}", slot == "hair" ? ["hair", "hair-back", "hair-top"] : [slot]);
    }

    /// <summary>A cosmetic look, ready to be put on a figure.</summary>
    public static SpriteGroup Cosmetic(string spriteId)
    {
        var (drawing, parts) = DrawingOf(spriteId);
        return Look(spriteId, drawing, parts);
    }

    /// <summary>Parts of a drawing in assets/art, ready to be put on a figure.</summary>
    public static SpriteGroup Look(string id, string drawing, params string[] parts)
    {
        var sprites = parts.Select(part => new Sprite(part, ArtLibrary.Get($"{drawing}#{part}"))).ToList();
        return new SpriteGroup(id) { Sprite = sprites[0], Sprites = sprites };
    }

    public sealed class Piece
    {
        public string id = "";

        /// <summary>Its file in assets/art/gear.</summary>
        [Drawing("gear/")]
        public string drawing = "";

        /// <summary>Parts of the drawing that are shown apart from the hero.</summary>
        public string[] parts = [];
    }
}
