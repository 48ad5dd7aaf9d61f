namespace Dunmere;

/// <summary>The pictures of closed boxes.</summary>
public static class LootBoxes
{
    /// <summary>A box of the battles, by its level.</summary>
    public static Sprite PictureOf(int level) => Icons.Get("chest");

    /// <summary>A box with something for the glamour collection.</summary>
    public static Sprite PictureOf(GlamourChestType type) => Icons.Get("chest");
}
