namespace Dunmere;

/// <summary>The small drawings of assets/art/icons, and the sheets by which texts name them.</summary>
public static class Icons
{
    private static readonly Dictionary<string, Sprite> Known = new(StringComparer.Ordinal);

    /// <summary>What the numbers mean in the texts of the hub, the loot board, the skills and the popups.</summary>
    public static readonly IconSheet Main = new(
        Get("ad"), Get("hp"), Get("atk"), Get("def"), Get("coin"), null, Get("xp"), Get("crit"), Get("regen"), Get("leech"), Get("burn"),
        Get("spoil"), Get("up"), Get("down"), Get("arrow"), Get("crystal"));

    /// <summary>The same sprite each time, so that a widget sees when its picture stays.</summary>
    public static Sprite Get(string name)
    {
        if (!Known.TryGetValue(name, out var icon)) Known[name] = icon = ArtLibrary.Sprite($"icons/{name}");
        return icon;
    }
}
