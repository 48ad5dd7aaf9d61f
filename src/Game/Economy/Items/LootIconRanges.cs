namespace Dunmere;

/// <summary>Which icons new gear may show, by the level it was rolled at.</summary>
public sealed class LootIconRanges
{
    public ItemRanges sword = new();
    public ItemRanges shield = new();
    public ItemRanges armor = new();
    public ItemRanges bow = new();

    public List<LevelRange>? GetRanges(LootItemType type) => (type switch
    {
        LootItemType.Sword => sword,
        LootItemType.Shield => shield,
        LootItemType.Armor => armor,
        _ => bow,
    })?.ranges;

    /// <summary>A random icon of the level's range; levels outside all ranges take the last or the first one.</summary>
    public bool TryPickIndex(LootItemType type, int level, int maxIconIndex, out int index)
    {
        index = -1;
        if (GetRanges(type) is not { Count: > 0 } ranges) return false;
        var range = ranges[^1].maxLevel < level ? ranges[^1] : ranges[0];
        foreach (var candidate in ranges)
        {
            if (candidate.minLevel > level || level > candidate.maxLevel) continue;
            range = candidate;
            break;
        }
        var max = Math.Max(maxIconIndex, 0);
        var low = Math.Clamp(range.minIcon, 0, max);
        index = Chance.Range(low, Math.Max(Math.Clamp(range.maxIcon, 0, max), low) + 1);
        return true;
    }

    public sealed class ItemRanges
    {
        public List<LevelRange> ranges = [];
    }

    public sealed class LevelRange
    {
        public int minLevel;
        public int maxLevel;
        public int minIcon;
        public int maxIcon;
    }
}
