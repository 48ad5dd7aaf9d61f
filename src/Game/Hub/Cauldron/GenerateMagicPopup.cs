/*
 * Sells a batch of strong potions, either for watching an ad or for crystals at a price that
 * depends on the day's earlier purchases. While the popup is open, KeepFresh calls ManualUpdate
 * every half second, which sets the buttons' visibility first and the price after it. The two
 * BT_Activate methods check availability again on a click, report the choice to _offer, then
 * request the ad or take the payment, and close the popup. Too few crystals lead to the shop
 * instead.
 */
using System.Collections;

namespace Dunmere;

/// <summary>Offers four strong potions for an ad or for crystals.</summary>
public sealed class GenerateMagicPopup() : PopupMenu("cauldron_strong_title")
{
    public const string Gift = "generateMagic", GenerateMagicDailyPriceCounterName = "booster_price_daily_generateMagic";

    /// <summary>The remote document about abilities has a name of its own for it.</summary>
    private const string Ability = "generate_magic";

    public readonly Button adsButton = new("speedup_ad")
    {
        Name = "MagicAd", Style = ButtonStyle.Watch, Icon = Icons.Get("ad"), Width = 360,
    };
    public readonly Button crystalsButton = new()
    {
        Name = "MagicCrystals", Style = ButtonStyle.Pay, Width = 300,
        Label = { Icons = Icons.Main },
    };

    private readonly SpeedupOffer _offer = new("magic", Gift, "generateMagicPopup", GetCrystalCost);

    public static bool IsAdsActivationVisible() => RewardedSpeedupLimiter.IsRewardedAvailable(Gift);
    public static bool IsCrystalsActivationVisible() => AbilityConfigService.ShouldShowCrystals(Ability, IsAdsActivationVisible(), true);

    /// <summary>0 without a ladder in the settings, whatever the remote values say.</summary>
    public static int GetCrystalCost()
    {
        if (DataManager.instance?.boosterCoinPricesConfig is not { } prices || !prices.TryGetGenerateMagicCrystalsTable(out var ladder))
            return 0;
        // Counts today's paid batches, so the first costs the price at index 0 and the third that
        // at index 2. A remote price wins over the ladder's.
        var index = Logic.GetDailyCounter(GenerateMagicDailyPriceCounterName);
        return AbilityConfigService.TryGetPrice(Ability, index, out var price) ? price : DropRewardSettings.GetCappedCost(ladder, index);
    }

    public int GetTimerRemainingSeconds() => _offer.RemainingSeconds;

    public void ManualUpdate()
    {
        var isReady = AbilityConfigService.IsUtilityConfigReady();
        // Must come first: UpdatePriceText reads crystalsButton.Active to decide whether the
        // button can be pressed.
        RefreshActivationButtons(isReady);
        UpdatePriceText(isReady);
    }

    public void BT_ActivateAds()
    {
        DataManager.instance?.Click();
        // The buttons may be half a second behind, so the offer is checked anew.
        if (!AbilityConfigService.IsUtilityConfigReady() || !IsAdsActivationVisible()) return;
        _offer.Clicked("ads", true, IsCrystalsActivationVisible());
        DunmereAdActions.Instance?.RequestReward(Gift, "MainMenu");
        Hide();
    }

    public void BT_ActivateCrystals()
    {
        DataManager.instance?.Click();
        // Nothing is taken unless somebody is there to grant it.
        if (!AbilityConfigService.IsUtilityConfigReady() || !IsCrystalsActivationVisible() || DunmereAdActions.Instance is null) return;
        _offer.Clicked("crystals", IsAdsActivationVisible(), true);
        // Read once, before the counter rises: afterwards the same call would look up the next
        // batch's price.
        var price = GetCrystalCost();
        if (Logic.Crystals < price)
        {
            // Leaves before payment, counter and grant: with 40 crystals and a price of 50 the
            // shop opens, and this method does not hide the popup.
            MenuManager.instance.Alive()?.OpenCurrencyShop(CurrencyShopTarget.Crystals);
            ManualUpdate();
            return;
        }
        if (price > 0)
        {
            _offer.Pay(price);
            Logic.IncrementDailyCounter(GenerateMagicDailyPriceCounterName);
        }
        DunmereRewardActions.GenerateMagicCrystals();
        Hide();
    }

    protected override Widget Content()
    {
        (adsButton.Click, crystalsButton.Click) = (BT_ActivateAds, BT_ActivateCrystals);
        var picture = new Showcase(Icons.Get("cauldron"))
        {
            Children =
            {
                Potion("potion-hp", 0.12f, 0.56f, -16),
                Potion("potion-atk", 0.25f, 0.3f, -8),
                Potion("potion-def", 0.75f, 0.3f, 8),
                Potion("potion-xp", 0.88f, 0.56f, 16),
            },
        };
        return new PopupPage(picture, new Label("cauldron_strong_body"), adsButton, crystalsButton);

        static Image Potion(string icon, float across, float down, float tilt) =>
            new(Icons.Get(icon)) { Height = 116, Anchor = new Anchor(across, down), Pivot = new(0.5f), Rotation = tilt };
    }

    protected override void OnEnabled() => StartRoutine(KeepFresh());

    protected override void OnDisabled() => _offer.Forget();

    private void RefreshActivationButtons(bool isReady)
    {
        adsButton.Active = isReady && IsAdsActivationVisible();
        crystalsButton.Active = isReady && IsCrystalsActivationVisible();
        // ManualUpdate is public and may be called while the popup is closed; only what is on an
        // open popup is reported as shown.
        if (IsActiveAndEnabled) _offer.Shown(adsButton.Active, crystalsButton.Active);
    }

    private void UpdatePriceText(bool isReady)
    {
        var price = GetCrystalCost();
        PriceText.Show(crystalsButton, isReady ? PriceText.Crystals(price) : "<color=white><sprite=15>...</color>");
        // At a price of 0, as without a ladder, the button can stay visible but can't be pressed.
        crystalsButton.Interactable = crystalsButton.Active && price > 0;
    }

    private IEnumerator KeepFresh()
    {
        while (true)
        {
            // Comes before the wait, so a newly opened popup doesn't show old buttons and prices
            // for half a second.
            ManualUpdate();
            yield return Wait.RealSeconds(0.5f);
        }
    }
}
