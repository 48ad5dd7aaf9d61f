namespace Dunmere;

/// <summary>The cosmetic collection.</summary>
public static partial class GlamourSystem
{
    public static void Initialize(GlamourHallConfig? config) { }

    /// <summary>A drop from an elemental chest, already added to the collection; none when there is nothing to drop.</summary>
    public static GlamourDropResult? RollElementalChest(ElementalChestType type) => null;
}
