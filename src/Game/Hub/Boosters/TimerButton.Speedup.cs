/*
 * Decides which speed-ups a cooling booster offers, prices them and carries them out. ShowOffers
 * runs with each card update and shows the choices on the card or, with useSpeedupPopup, behind
 * one button that opens the SpeedupMenu. An ad is requested from DunmereAdActions, while crystals
 * and the free first speed-up go through UpdateBoosters, which calls the reward handler directly.
 * The state and limits are checked again on a click, because what is on show may be out of date.
 */
namespace Dunmere;

/// <summary>Cutting the cooldown short, for an ad or for crystals.</summary>
public sealed partial class TimerButton
{
    public const string DailyPriceCounterPrefix = "booster_price_daily_";

    private const int PriceOfUnknown = 1000;

    private static SpeedupMenu? Popup => MenuManager.instance.Alive()?.speedupMenu as SpeedupMenu;

    private bool IsLocked => Logic.GetTimer(RewardedSpeedupLimiter.CooldownTimerName(timerName)) > TimeSpan.Zero;

    /// <summary>The handler that ends the cooldown, the same as after an ad.</summary>
    private Action? Grant => timerName switch
    {
        "levelUp" => DunmereRewardActions.LevelUp,
        "getSkill" => DunmereRewardActions.GetSkill,
        "getChest" => DunmereRewardActions.GetChest,
        "doubleDamage" => DunmereRewardActions.DoubleDamage,
        "doubleHP" => DunmereRewardActions.DoubleHP,
        "xpBoost" => DunmereRewardActions.XPBoost,
        _ => null,
    };

    public void GetVisibleSpeedupOptions(out bool showAds, out bool showCoins)
    {
        showAds = RewardedSpeedupLimiter.IsRewardedAvailable(timerName);
        // The crystal offer depends on whether the ad is shown, so showAds must be worked out
        // first. The lock timer after a use blocks crystals too.
        showCoins = AbilityConfigService.ShouldShowCrystals(timerName, showAds,
            !IsLocked && RewardedSpeedupLimiter.IsCrystalsAvailable(timerName));
    }

    /// <summary>The price of the next speed-up. It climbs within a day.</summary>
    public int CrystalsCount()
    {
        if (_booster is null) return PriceOfUnknown;
        var index = Logic.GetDailyCounter(DailyPriceCounterPrefix + timerName);
        // A price from the ability config wins. The ladder below is used only when that has none
        // and the DataManager exists.
        if (AbilityConfigService.TryGetPrice(timerName, index, out var price) || DataManager.instance is not { } rules) return price;
        var ladder = rules.boosterCoinPricesConfig is { } prices && prices.TryGetCrystalTable(timerName, out var table)
            ? table
            : _booster.FallbackPrices(rules);
        // The index is the number of speed-ups granted through UpdateBoosters today: after two of
        // them it is 2, the third step of the ladder.
        return DropRewardSettings.GetCappedCost(ladder, index);
    }

    public bool CanAffordSpeedupCoins() => Logic.Crystals >= CrystalsCount();

    public string BuildCoinPriceText() => PriceText.Crystals(CrystalsCount());

    public string GetSpeedupTimerText() => Logic.GetTimer(timerName) is { Ticks: > 0 } left ? DunmereTextFormat.FormatDuration(left) : "";

    public int GetTimerRemainingSeconds() => _offer.RemainingSeconds;

    public void TrackSpeedupOfferClick(string source)
    {
        GetVisibleSpeedupOptions(out var ads, out var crystals);
        _offer.Clicked(source, ads, crystals);
    }

    /// <summary>An ad for the speed-up; the very first one needs none.</summary>
    public void ShowRewardedGift()
    {
        if (State != BoosterState.Cooling) return;
        // False until the first speed-up of this timer, which is then granted at once. The flag is
        // set before the grant, so the next call asks for an ad.
        if (Logic.GetTimerFirstTime(timerName))
        {
            DunmereAdActions.Instance?.RequestReward(timerName, "MainMenu");
            return;
        }
        Logic.SetTimerFirstTime(timerName);
        UpdateBoosters();
    }

    public void BT_SpeedUp()
    {
        if (State != BoosterState.Cooling || !RewardedSpeedupLimiter.IsRewardedAvailable(timerName)) return;
        TrackSpeedupOfferClick("ads");
        DunmereAdActions.Instance?.RequestReward(timerName, "MainMenu");
    }

    public void BT_SpeedUpCoins()
    {
        DataManager.instance?.Click();
        // The card may be half a second behind: nobody pays for a wait that is over, or for what can't be given.
        if (State != BoosterState.Cooling || Grant is null || DunmereAdActions.Instance is null) return;
        // These are the tests behind the crystal offer, made again before any crystals are taken.
        if (IsLocked || !RewardedSpeedupLimiter.IsCrystalsAvailable(timerName)) return;
        TrackSpeedupOfferClick("crystals");
        if (!CanAffordSpeedupCoins())
        {
            MenuManager.instance.Alive()?.OpenCurrencyShop(CurrencyShopTarget.Crystals);
            return;
        }
        SoundManager.Play(soundCoins);
        // The payment comes before the grant, as UpdateBoosters raises the daily counter and
        // CrystalsCount would then give the next, later price.
        _offer.Pay(CrystalsCount());
        UpdateBoosters();
    }

    /// <summary>Grants a speed-up that was paid with crystals, or was free.</summary>
    public void UpdateBoosters()
    {
        // The free first speed-up counts here as well, so it moves the crystal price one step on.
        Logic.IncrementDailyCounter(DailyPriceCounterPrefix + timerName);
        Grant?.Invoke();
        if (UpgraderMenu.instance.Alive() is { } hub)
        {
            hub.ManualUpdate();
            hub.Object.FindDeep("Crystals")?.Punch();
        }
        // Redraws the card now; otherwise the old wait would stay until the next scheduled update.
        TimeUpdate();
    }

    public void BT_OpenSpeedupPopup()
    {
        DataManager.instance?.Click();
        if (!useSpeedupPopup) return;
        TrackSpeedupOfferClick("entry");
        GetVisibleSpeedupOptions(out var ads, out var crystals);
        Popup?.ShowForBooster(this, boosterIcon, boosterActiveIconMaterial, ResolveBoosterText(), GetSpeedupTimerText(), ads, crystals,
            crystals ? BuildCoinPriceText() : "");
    }

    public void BT_CloseSpeedupPopup() => Popup?.BT_Close();

    private void ShowOffers(bool mayOffer)
    {
        // When nothing may be offered both stay false. Passing that pair on sends no report but
        // replaces the last one, so the next cooldown's offer is reported again.
        var (ads, crystals) = (false, false);
        if (mayOffer) GetVisibleSpeedupOptions(out ads, out crystals);
        _offer.Shown(ads, crystals);
        var price = crystals ? BuildCoinPriceText() : "";
        // With the popup in use, either way is enough to show the single button; without it, each
        // way has its own.
        _card.buttonSpeedup.Active = useSpeedupPopup && (ads || crystals);
        _card.buttonAds.Active = !useSpeedupPopup && ads;
        _card.buttonCoins.Active = !useSpeedupPopup && crystals;
        _card.buttonCoins.Text = price;
        _card.ShowAdAsGift(!Logic.GetTimerFirstTime(timerName));
        Popup?.RefreshIfSource(this, ResolveBoosterText(), GetSpeedupTimerText(), ads, crystals, price);
    }
}
