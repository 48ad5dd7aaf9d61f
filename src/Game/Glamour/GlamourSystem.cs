namespace Dunmere;

/// <summary>The cosmetic collection.</summary>
public static partial class GlamourSystem
{
    public static bool IsInitialized => false;

    /// <summary>The authored collection that is in use.</summary>
    public static GlamourHallConfig? config => null;

    public static IEnumerable<GlamourItemDefinition> GetAllItems() => [];

    /// <summary>The saved state of an item; none for one that the player never had.</summary>
    public static GlamourItemState? GetState(string? id) => null;

    /// <summary>A roll for coins or for crystals is there, and the player can pay it.</summary>
    public static bool CanRollCoins() => false;
    public static bool CanRollCrystals() => false;

    /// <summary>The id of what is worn in a slot, empty for nothing.</summary>
    public static string GetEquippedId(GlamourSlotType slot) => "";

    public static string GetDefinitionBySpriteId(string spriteId, GlamourSlotType slot) => "";
    public static GlamourItemDefinition? GetDefinition(string? id) => null;

    /// <summary>Icons have come or gone.</summary>
    public static void InvalidateIconCaches() { }

    public static bool IsOwned(string? id) => GetState(id) is { level: >= 0 };

    /// <summary>The hero has put on or taken off something.</summary>
    public static event Action? EquipmentChanged { add { } remove { } }

    /// <summary>Turns looks of an older version into pieces of the collection, once.</summary>
    public static void TryMigrateLegacyItems(bool refreshPresentation) { }

    public static void Initialize(GlamourHallConfig? config) { }

    /// <summary>A drop from an elemental chest, already added to the collection; none when there is nothing to drop.</summary>
    public static GlamourDropResult? RollElementalChest(ElementalChestType type) => null;

    /// <summary>A drop from a boss chest, already added to the collection; none when there is nothing to drop.</summary>
    public static GlamourDropResult? RollBossChest(GlamourChestType type) => null;

    public static GlamourCollectionSetDefinition? GetCollectionSet(string? setId) => null;

    /// <summary>The set is complete and its rewards wait to be claimed.</summary>
    public static bool CanClaimCollectionSetRewards(GlamourCollectionSetDefinition? set) => false;

    public static void MarkCollectionSetRewardGranted(string setId) { }
}
