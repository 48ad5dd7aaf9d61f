namespace Dunmere;

/// <summary>The cells of the loot board.</summary>
public partial class ChestSlots : Component
{
    /// <summary>Plays the sound of an opened chest; false when no cell has one.</summary>
    public bool PlayLootChestOpenSound() => false;
}
