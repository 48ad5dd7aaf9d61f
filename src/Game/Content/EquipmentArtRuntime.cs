using System.Diagnostics.CodeAnalysis;

namespace Dunmere;

/// <summary>
/// Loads the art of gear and cosmetics while somebody shows it. What is loaded is written into the collections that all
/// figures and boards draw from, and taken out again when the last holder lets go.
/// </summary>
public static partial class EquipmentArtRuntime
{
    private static readonly Dictionary<string, Sprite> IconsById = new(StringComparer.Ordinal);
    private static readonly Dictionary<EquipmentArtScope, int> ScopeRevisions = [];
    private static EquipmentArtCatalog? _catalog;

    /// <summary>What went wrong last in an operation that tells; empty after one that went well.</summary>
    public static string? LastError { get; set; }

    /// <summary>None when the game has no such catalogue: then everything counts as ready.</summary>
    public static EquipmentArtCatalog? LoadCatalog() => _catalog ??= GearArt.LoadCatalog();

    public static EquipmentArtCatalog.Entry? FindByExactId(string? exactId) =>
        string.IsNullOrEmpty(exactId) ? null : LoadCatalog()?.entries.FirstOrDefault(e => e.exactId == exactId);

    public static EquipmentArtCatalog.Entry? FindForItem(LootItemData? item) =>
        item is { kind: LootItemKind.Gear or LootItemKind.LockedGearOffer } ? Find(item.gearType, item.iconIndex) : null;

    /// <summary>The art id of a gear type's icon, or none.</summary>
    public static string? ResolveExactId(int gearType, int iconIndex) => Find((LootItemType)gearType, iconIndex)?.exactId;

    public static EquipmentArtCatalog.GlamourEntry? FindGlamourByItemId(string? itemId) =>
        string.IsNullOrEmpty(itemId) ? null : LoadCatalog()?.glamourEntries.FirstOrDefault(e => e.itemId == itemId);

    /// <summary>Whether the icon of an art id has to be loaded before it can be shown.</summary>
    public static bool RequiresAddressableIcon(string? exactId) => FindByExactId(exactId) is { iconAtlasAddress.Length: > 0 };

    /// <summary>An icon that is loaded already.</summary>
    public static bool TryGetIcon(string? exactId, [NotNullWhen(true)] out Sprite? icon) => IconsById.TryGetValue(exactId ?? "", out icon);

    /// <summary>A sprite of a loaded look, by its name; without a name the main one.</summary>
    public static bool TryGetVisual(string? exactId, string? spriteName, [NotNullWhen(true)] out Sprite? sprite)
    {
        sprite = null;
        if (FindByExactId(exactId) is not { visualAtlasAddress.Length: > 0 } entry || !IsAddressReady(entry.visualAtlasAddress))
            return false;
        if (GroupOf(entry) is not { } group) return false;
        sprite = string.IsNullOrEmpty(spriteName) ? group.Sprite
            : FindNamedSprite(group.Sprites, spriteName) ?? (group.Sprite?.Name == spriteName ? group.Sprite : null);
        return sprite is not null;
    }

    public static int GetScopeRevision(EquipmentArtScope scope) => ScopeRevisions.GetValueOrDefault(scope);

    /// <summary>Makes everything that still runs for the scope out of date.</summary>
    private static int AdvanceScopeRevision(EquipmentArtScope scope) => ScopeRevisions[scope] = GetScopeRevision(scope) + 1;

    /// <summary>One line about what is loaded, for the log.</summary>
    public static string GetRuntimeDiagnostics() =>
        $"atlases={Loaded.Count} consumers={Loaded.Values.Sum(a => a.Consumers)} waiters={Loaded.Values.Sum(a => a.Waiters)}"
        + $" scopes={ScopeAddresses.Count} invalidBindings={Loaded.Keys.Count(a => !ArePatchedSpritesValid(a))} equipRequest=0";

    public static void LogRuntimeDiagnostics(string checkpoint) { }

    private static EquipmentArtCatalog.Entry? Find(LootItemType type, int iconIndex) =>
        LoadCatalog()?.entries.FirstOrDefault(e => e.type == type && e.iconIndex == iconIndex);

    private static SpriteGroup? GroupOf(EquipmentArtCatalog.Piece piece) =>
        piece.ListIn(SpriteCollection.Active)?.Find(g => g.Id == piece.ArtId);

    private static void Fail(string message, Exception? cause, bool publishes)
    {
        if (cause is not null) message += " " + cause.Message;
        if (publishes) LastError = message;
        Log.Error($"[EquipmentAddressables] {message}");
    }
}
