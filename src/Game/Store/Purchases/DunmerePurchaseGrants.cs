using vendrel.purchases;
using static Dunmere.DunmerePurchaseActions;

namespace Dunmere;

/// <summary>What each product gives. Currency and gear write the order's receipt in the same save as themselves.</summary>
public sealed partial class DunmerePurchaseGrants : Component
{
    /// <summary>The products that pay for a piece of gear.</summary>
    public static readonly string[] GearOffers = ["gear_offer", "gear_offer_2", "gear_offer_3"];

    public bool verbose;

    /// <summary>The ledger's key for the order that is being granted; empty for a product that is only reported as owned.</summary>
    private string _receiptKey = "";

    public PurchaseAction[] BuildActionMap() =>
    [
        .. Enumerable.Range(1, ShopSettings.PackCount).Select(pack => new PurchaseAction($"coins{pack}", () => AddCoinsIap(pack))),
        .. Enumerable.Range(1, ShopSettings.PackCount).Select(pack => new PurchaseAction($"crystals{pack}", () => AddCrystalsIap(pack))),
        Lasting("iap1", Buy_IAP1),
        Lasting("iap2", Buy_IAP2),
        Lasting("iapxp", Buy_IAPXP),
        Lasting("iap4", Buy_IAP4),
        Lasting("noads", Buy_Noads),
        Lasting("noads2", Buy_Noads2),
        Lasting("iap3", Buy_IAP3),
        Lasting("iap3_2", Buy_IAP3_2),
        .. GearOffers.Select(name => new PurchaseAction(name, () => ApplyGearOfferPurchase(name))),
    ];

    /// <summary>The slot of the hero who gets it.</summary>
    private string Buyer => DunmerePurchaseLedger.BuyerOf(_receiptKey) ?? Logic.progressSlot;

    public void PrepareReceipt(string key) => _receiptKey = key;

    /// <summary>Lets go of the piece that was held for a purchase, in the shop or on the board.</summary>
    public static void CancelGearOfferPurchase(string name)
    {
        DirectGearOfferShopService.CancelPendingPurchase(name);
        DataManager.instance?.CancelPendingPaidGearOffer(name);
    }

    private void AddCoinsIap(int pack)
    {
        var coins = AmountOf(DataManager.instance?.coinsIap, pack, "Coin");
        Logic.TrySavePurchaseWallet(_receiptKey, coins, 0, -1, Buyer);
        Announce(coins, 0);
    }

    private void AddCrystalsIap(int pack)
    {
        var crystals = AmountOf(DataManager.instance?.crystalsIap, pack, "Crystal");
        Logic.TrySavePurchaseWallet(_receiptKey, 0, crystals, pack, Buyer);
        OfferDecisionService.RecordCrystalPackPurchased();
        Announce(0, crystals);
    }

    /// <summary>Nobody is told of what goes to another hero.</summary>
    private void Announce(int coins, int crystals)
    {
        Logic.NotifyCurrencyChanged();
        if (Buyer == Logic.progressSlot) Payout.Announce(coins, crystals);
        else Payout.Announce(0, 0);
    }

    private void ApplyGearOfferPurchase(string name)
    {
        if (Buyer != Logic.progressSlot) throw new InvalidOperationException("Paid gear waits for the hero who has ordered it.");
        if (DirectGearOfferShopService.ClaimPendingPurchase(name, _receiptKey)) return;
        if (DataManager.instance?.ClaimPendingPaidGearOffer(name, _receiptKey) is true) return;
        throw new InvalidOperationException("Paid gear has no fulfillable captured offer.");
    }

    private static PurchaseAction Lasting(string key, Action grant) => new(key, grant) { Type = PurchaseProductType.NonConsumable };

    private static int AmountOf(int[]? packs, int pack, string currency) =>
        pack < packs?.Length ? packs[pack] : throw new InvalidOperationException($"{currency} pack grant data is unavailable.");
}
