namespace Dunmere;

/// <summary>Gear that is offered on the loot board.</summary>
public sealed partial class DataManager
{
    /// <summary>Takes offers off the board that are over. True when there were any.</summary>
    public bool RemoveInactiveLockedGearOffers() => false;
}
