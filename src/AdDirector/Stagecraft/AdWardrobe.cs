/*
 * Fills the collections of looks and icons that the game draws from. Open first sets the language
 * and puts fresh collections in place, then sends gear and glamour looks through Add, which files
 * a look and its icon under one id.
 */
using Dunmere;

namespace AdDirector;

/// <summary>What the tool borrows from the game before its first stage: all gear and looks, and the texts.</summary>
public static class AdWardrobe
{
    /// <summary>The game's catalogue of looks, for <see cref="DunmereAdGlamourConfigReader"/>.</summary>
    public static object? ReadGlamourConfig() => ByName.CallStatic(GameNames.GlamourCatalog, "Read");

    public static void Open()
    {
        ByName.CallStatic(GameNames.Language, "UseSourceLanguage");
        var looks = SpriteCollection.Active = Wardrobe.Bare();
        var icons = (IconCollection.Active = new IconCollection()).Icons;
        icons.Add(new ItemIcon("coin") { Sprite = Icons.Get("coin") });
        icons.Add(new ItemIcon("crystal") { Sprite = Icons.Get("crystal") });
        var gear = Wardrobe.Read();
        Hang(gear.swords, looks.MeleeWeapon1H, "MeleeWeapon1H", "sword");
        Hang(gear.shields, looks.Shields, "Shield", "shield");
        Hang(gear.armors, looks.Armor, "Armor", Wardrobe.ArmorParts);
        Hang(gear.bows, looks.Bows, "Bow", "bow");
        // The slot's number is the index here: 0 is hair, 4 is beards. The order must follow the
        // slot enum, and a number above 4 throws.
        List<SpriteGroup>[] bySlot = [looks.Hair, looks.Helmets, looks.Glasses, looks.Capes, looks.Beards];
        foreach (var look in DunmereAdGlamourConfigReader.ReadDefinitions(ReadGlamourConfig()))
        {
            var (drawing, parts) = Wardrobe.DrawingOf(look.VisualId);
            Add(bySlot[(int)look.slot], look.VisualId, drawing, parts);
        }

        void Hang(Wardrobe.Piece[] pieces, List<SpriteGroup> rack, string kind, params string[] parts)
        {
            // Ids are built from kind and piece: a bow with the id "x" becomes
            // "vendrel.Basic.Bow.x".
            foreach (var piece in pieces) Add(rack, $"vendrel.Basic.{kind}.{piece.id}", $"gear/{piece.drawing}", parts);
        }

        void Add(List<SpriteGroup> rack, string id, string drawing, string[] parts)
        {
            // The default hair gets an icon but no entry in the rack.
            if (id != Wardrobe.DefaultHair) rack.Add(Wardrobe.Look(id, drawing, parts));
            icons.Add(new ItemIcon(id) { Sprite = ArtLibrary.Sprite($"{drawing}#icon") });
        }
    }
}
