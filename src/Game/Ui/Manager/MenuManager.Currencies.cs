namespace Dunmere;

/// <summary>How the other parts of the game give the player money, and open what the hub has buttons for.</summary>
public sealed partial class MenuManager
{
    public void AddCoins(int count)
    {
        Logic.Coins += count;
        RewardedPlate.instance?.ShowReward(count);
    }

    public void AddCrystals(int count)
    {
        Logic.Crystals += count;
        ShowNewCrystals(count);
    }

    /// <summary>Tells of crystals that are in the purse already.</summary>
    public void ShowNewCrystals(int count)
    {
        RewardedPlate.instance?.ShowCrystalReward(count);
        if (UpgraderMenu.instance.Alive() is not { } hub) return;
        hub.ManualUpdate();
        hub.CrystalsBar.Blink();
    }

    /// <summary>The way to the shop, perhaps past an offer that suits the moment.</summary>
    public void OpenCurrencyShop(CurrencyShopTarget target, CurrencyOfferContext context = CurrencyOfferContext.Generic) =>
        OfferDecisionService.OpenCurrencyShopWithOffer(target, context);

    public void OpenCurrencyShopDirect(CurrencyShopTarget target)
    {
        if (target == CurrencyShopTarget.Crystals) coinsShopMenu?.ShowCrystals();
        else coinsShopMenu?.ShowCoins();
    }

    public void BT_Help() => Open(helpMenu);
    public void BT_Quests() => Open(questsMenu);
    public void BT_DailyReward() => Open(dailyRewardMenu);

    private static void Open(vendrel.Menu screen)
    {
        DataManager.instance?.Click();
        screen.Show();
    }
}
