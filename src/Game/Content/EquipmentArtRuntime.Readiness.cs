namespace Dunmere;

/// <summary>Whether art is there. Asking loads nothing.</summary>
public static partial class EquipmentArtRuntime
{
    private static IEnumerable<string> EquippedIds => [Logic.SwordID, Logic.ShieldID, Logic.ArmorID, Logic.BowID];
    private static IEnumerable<string> EquippedGlamourItemIds => Enum.GetValues<GlamourSlotType>().Select(GlamourSystem.GetEquippedId);

    /// <summary>The hero can be shown in everything that he wears.</summary>
    public static bool AreEquippedVisualsReady => EquippedIds.All(IsVisualReady) && EquippedGlamourItemIds.All(IsGlamourVisualReady);

    /// <summary>The item can be shown, and worn when its look counts, too.</summary>
    public static bool IsReady(LootItemData? item, bool includeVisual) =>
        FindForItem(item) is not { } entry
            || (IsAddressReady(entry.iconAtlasAddress) && (!includeVisual || IsAddressReady(entry.visualAtlasAddress)));

    public static bool IsVisualReady(string? exactId) =>
        FindByExactId(exactId) is not { } entry || IsAddressReady(entry.visualAtlasAddress);

    public static bool IsGlamourVisualReady(string? itemId) => IsGlamourItemReady(itemId, includeIcon: false);

    public static bool IsGlamourItemReady(string? itemId, bool includeIcon) =>
        FindGlamourByItemId(itemId) is not { } entry
            || (IsAddressReady(entry.visualAtlasAddress) && (!includeIcon || IsAddressReady(entry.iconAtlasAddress)));

    /// <summary>Every one of the looks is loaded. One that nobody has drawn never is.</summary>
    public static bool AreVisualsReady(IEnumerable<string>? exactIds) =>
        (exactIds
            ?? []).All(id => FindByExactId(id) is { visualAtlasAddress.Length: > 0 } entry && IsAddressReady(entry.visualAtlasAddress));

    private static bool IsAddressReady(string? address) =>
        string.IsNullOrEmpty(address) || (Loaded.TryGetValue(address, out var atlas) && atlas.IsLoaded && ArePatchedSpritesValid(address));

    /// <summary>Everything that comes from an atlas is in its place in the collections.</summary>
    private static bool ArePatchedSpritesValid(string address) =>
        LoadCatalog()?.Pieces.All(piece =>
            (piece.visualAtlasAddress != address || IsVisualPatched(piece))
                && (piece.iconAtlasAddress != address || IsIconPatched(piece))) is true;

    private static bool IsVisualPatched(EquipmentArtCatalog.Piece piece) =>
        piece.ExpectedNames is { Length: > 0 } names && GroupOf(piece) is { Sprite: not null } group
            && names.SequenceEqual(group.Sprites.Select(s => s.Name));

    private static bool IsIconPatched(EquipmentArtCatalog.Piece piece) =>
        IconCollection.Active?.Find(piece.ArtId) is not null
        && (piece is EquipmentArtCatalog.GlamourEntry glamour
            ? GlamourSystem.GetDefinition(glamour.itemId)?.icon is not null
            : IconsById.ContainsKey(piece.ArtId));
}
