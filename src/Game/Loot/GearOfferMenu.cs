namespace Dunmere;

/// <summary>The popup in which an offer on the loot board is taken or left.</summary>
public partial class GearOfferMenu : vendrel.Menu
{
    /// <summary>The popup is open and shows this offer.</summary>
    public bool IsShowingOffer(LootItemData? item) => false;
}
