namespace Dunmere;

/// <summary>The pictures of gear on boards and in slots.</summary>
public sealed partial class DataManager
{
    /// <summary>The picture of a sword.</summary>
    /// <param name="power">Chooses the icon when there is no index.</param>
    /// <param name="rewrite">For the worn piece: without an index its stored look counts, and what is shown becomes it.</param>
    /// <param name="iconIndex">Below 0 for none.</param>
    public Sprite? GetSword(int power, bool rewrite, int iconIndex) => GetGearSprite(LootItemType.Sword, power, rewrite, iconIndex);

    /// <inheritdoc cref="GetSword"/>
    public Sprite? GetShield(int power, bool rewrite, int iconIndex) => GetGearSprite(LootItemType.Shield, power, rewrite, iconIndex);

    /// <inheritdoc cref="GetSword"/>
    public Sprite? GetArmor(int power, bool rewrite, int iconIndex) => GetGearSprite(LootItemType.Armor, power, rewrite, iconIndex);

    /// <inheritdoc cref="GetSword"/>
    public Sprite? GetBow(int power, bool rewrite, int iconIndex) => GetGearSprite(LootItemType.Bow, power, rewrite, iconIndex);

    /// <summary>The loaded picture of an art id, else one that is always there.</summary>
    public static Sprite? ResolveEquipmentIcon(IconCollection? collection, string? exactId, LootItemType type, Sprite? residentFallback)
    {
        if (EquipmentArtRuntime.TryGetIcon(exactId, out var loaded)) return loaded;
        if (residentFallback is not null) return residentFallback;
        if (!string.IsNullOrEmpty(exactId) && collection?.Find(exactId) is { } known) return known;
        if (EquipmentArtRuntime.RequiresAddressableIcon(exactId ?? ""))
            Log.Error($"[EquipmentAddressables] {type} icon requested before preload: {exactId}.");
        return collection?.DefaultItemIcon;
    }

    private Sprite? GetGearSprite(LootItemType type, int power, bool rewrite, int iconIndex)
    {
        if (iconIndex < 0 && rewrite)
            iconIndex = type == LootItemType.Bow ? Logic.BowIconIndex : GetIconIndexFromId(WornArtId(type), IconIdsOf(type));
        var icon = ClampIcon(type, iconIndex < 0 ? GetLegacyIconIndex(type, power) : iconIndex);
        var id = type == LootItemType.Bow ? GetBowId(icon) : IconIdsOf(type) is { Length: > 0 } ids ? ids[icon] : null;
        if (rewrite)
        {
            if (type == LootItemType.Bow) Logic.BowIconIndex = icon;
            if (id is not null || (type == LootItemType.Bow && bowIds is not { Length: 0 })) SetWornArtId(type, id ?? "");
        }
        var resident = type == LootItemType.Bow ? bows?.ElementAtOrDefault(icon) : null;
        return ResolveEquipmentIcon(IconCollection.Active, id, type, resident);
    }

    private static string WornArtId(LootItemType type) => type switch
    {
        LootItemType.Shield => Logic.ShieldID,
        LootItemType.Armor => Logic.ArmorID,
        _ => Logic.SwordID,
    };
}
