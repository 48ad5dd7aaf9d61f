namespace Dunmere;

/// <summary>The shop for coins, and for gear that is bought directly.</summary>
public partial class CoinsShopMenu : vendrel.Menu
{
    public void ManualUpdate() { }

    /// <summary>Opens the shop at its coins.</summary>
    public void ShowCoins() => Show();

    /// <summary>Opens the shop at its crystals.</summary>
    public void ShowCrystals() => Show();

    /// <summary>Bought gear lies on the board: the shop closes.</summary>
    public void HandleDirectGearOfferPurchaseSucceeded() { }
}
