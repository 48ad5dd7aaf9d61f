/*
 * Sells a pack of coins either for money or in exchange for crystals, as the constructor's flag
 * decides. ShowPrice and BuyPack both branch on that flag and must agree: money goes on to the
 * base class, while crystals use the cost from DataManager and are settled at once in Exchange.
 */
namespace Dunmere;

/// <summary>Coins, for money, for crystals or for an ad.</summary>
public sealed class InAppCoins(int id, bool useMoneyPurchase) : CurrencyCard(id)
{
    protected override string Currency => "coins";
    protected override string SpriteTag => "<sprite=4>";
    protected override FreeClaims Claims => CoinShopAdsHelper.Claims;
    protected override int[]? Amounts => DataManager.instance?.coinsIap;
    protected override int[]? Extras => DataManager.instance?.coinsIapExtra;
    protected override bool ShowsProfitPercent => DunmereRemoteTuning.instance is { ShopCoinsProfitPercent: true };

    private int CrystalCost => Of(DataManager.instance?.coinsIapCrystalCost);

    public static void RefreshAll() => RefreshCards<InAppCoins>();

    public static bool IsCoinAdAvailable() => CoinShopAdsHelper.IsAvailable();

    public static ShopCard Create(int id, string place = "") =>
        new($"{place}coins{id}") { Components = { new InAppCoins(id, useMoneyPurchase: true) } };

    public static ShopCard CreateExchange(int id) =>
        new($"exchange{id}", isSlim: true) { Components = { new InAppCoins(id, useMoneyPurchase: false) } };

    protected override void ShowPrice()
    {
        if (useMoneyPurchase)
        {
            base.ShowPrice();
            return;
        }
        // The colour only tells whether the crystals suffice. The button is not locked here, since
        // a click without enough of them leads to the crystal shop.
        var colour = MenuManager.GetPriceColorTag(Logic.Crystals >= CrystalCost, "white");
        Card.Button.Style = ButtonStyle.Calm;
        Card.Button.Text = $"<color={colour}>{InAppGems.CrystalTag}{DunmereTextFormat.FormatWholeNumber(CrystalCost)}</color>";
    }

    protected override void BuyPack()
    {
        if (useMoneyPurchase) base.BuyPack();
        else Exchange(CrystalCost, Of(Amounts));
    }

    private void Exchange(int crystals, int coins)
    {
        // A pack without a cost or an amount stops here, so nothing is given away or paid for
        // nothing.
        if (crystals <= 0 || coins <= 0) return;
        // With 50 crystals and a cost of 80 nothing is spent; exactly 80 is enough.
        if (Logic.Crystals < crystals)
        {
            MenuManager.instance.Alive()?.OpenCurrencyShop(CurrencyShopTarget.Crystals);
            return;
        }
        Card.Button.Renew();
        // Runs before the deduction, so the balance passed on is the one before the payment.
        DunmereAnalyticsEvents.TrackCrystalsSpend("exchange", crystals, Logic.Crystals, "", "");
        Logic.RegisterCrystalsSpentExchange(crystals);
        Logic.Crystals -= crystals;
        Logic.RegisterCoinsEarnedExchange(coins);
        Logic.Coins += coins;
        Payout.Announce(coins, 0);
        CrystalsTopBar.instance?.Blink();
    }
}
