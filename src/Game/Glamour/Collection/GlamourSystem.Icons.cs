namespace Dunmere;

/// <summary>The pictures of the items, as far as they are loaded.</summary>
public static partial class GlamourSystem
{
    /// <summary>By normalised sprite id; filled at the first look-up.</summary>
    private static readonly Dictionary<string, Sprite> IconCaches = new(StringComparer.OrdinalIgnoreCase);

    public static bool LogMissingIcons { get; set; }

    /// <summary>The item's icon, or the one that stands in for all that are missing.</summary>
    public static Sprite? ResolveIcon(GlamourItemDefinition? item)
    {
        if (item is not { icon: null, spriteId.Length: > 0 } || IconCollection.Active is not { } icons) return item?.icon;
        return (item.icon = TryGetIcon(icons, item.spriteId)) ?? icons.DefaultItemIcon;
    }

    /// <summary>Icons have come or gone.</summary>
    public static void InvalidateIconCaches() => IconCaches.Clear();

    private static Sprite? TryGetIcon(IconCollection icons, string spriteId)
    {
        if (IconCaches.Count == 0)
            foreach (var icon in icons.Icons)
                if (icon.Sprite is { } sprite) IconCaches.TryAdd(NormalizeSpriteId(icon.Id), sprite);
        var found = icons.Find(spriteId) ?? IconCaches.GetValueOrDefault(NormalizeSpriteId(spriteId));
        if (found is null && LogMissingIcons) Log.Warning($"[Glamour] Icon not found: {spriteId} (IconCollection {icons.Id})");
        return found;
    }

    private static string NormalizeSpriteId(string id) =>
        string.Join(' ', id.Split(default(char[]), StringSplitOptions.RemoveEmptyEntries));
}
