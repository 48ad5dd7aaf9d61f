namespace Dunmere;

public enum CurrencyShopTarget { Coins, Crystals }

/// <summary>What brought the player to the currency shop.</summary>
public enum CurrencyOfferContext { Generic, Resurrect, BoosterSpeedup, SkillUpgrade, Gambler, Glamour, TopBar }

/// <summary>Decides which offer the player sees, and when.</summary>
public static partial class OfferDecisionService
{
    /// <summary>Opens the shop at a currency, perhaps behind an offer that suits the moment.</summary>
    public static void OpenCurrencyShopWithOffer(CurrencyShopTarget target, CurrencyOfferContext context) =>
        MenuManager.instance.Alive()?.OpenCurrencyShopDirect(target);

    /// <summary>Forgets how the hero was brought back in the last battle.</summary>
    public static void ClearRunStateForNewBattle() { }

    /// <summary>Shows the offer that waits for a return to the hub, if it may be shown now.</summary>
    public static void TryShowReturnToMenuOffer() { }

    /// <summary>Something else is shown on this return: the offer waits for the next one.</summary>
    public static void DeferReturnToMenuOffer() { }
}
