namespace Dunmere;

/// <summary>The pictures of closed boxes.</summary>
public static class LootBoxes
{
    /// <summary>By the level of the box: four plain ones, then the magic ones.</summary>
    private static readonly Sprite[] OfLevel = [.. Enumerable.Range(0, 10).Select(level => Icons.Get($"loot-{level}"))];

    /// <summary>A box of the battles, by its level.</summary>
    public static Sprite PictureOf(int level) => OfLevel[Math.Clamp(level, 0, OfLevel.Length - 1)];

    /// <summary>A box with something for the glamour collection.</summary>
    public static Sprite PictureOf(GlamourChestType type) => type == GlamourChestType.Crystal
        ? GlamourSystem.Config?.bossChests.crystalIcon ?? Icons.Get("glamour-crystal")
        : GlamourSystem.Config?.bossChests.vintageIcon ?? Icons.Get("glamour-vintage");
}
