using System.Collections;

namespace Dunmere;

/// <summary>The hero has fallen. For some seconds the player may bring him back, for an ad or for crystals.</summary>
public sealed partial class LoseMenu() : PopupMenu("defeat_title", hasCross: false)
{
    public const string ResurrectDailyPriceCounterName = "booster_price_daily_resurrect";

    private const string Gift = "resurrect";
    private const int Seconds = 5;

    /// <summary>For so long the panel is not seen, so that his fall is.</summary>
    private const float FallSeconds = 0.7f;

    private int _timer;
    private Routine? _counting;
    private bool _pressed;

    public static bool IsRewardedResurrectEnabled() => RewardedSpeedupLimiter.IsRewardedAvailable(Gift);

    public static bool HasAnyResurrectOption() => IsRewardedResurrectEnabled() || RewardedSpeedupLimiter.IsCrystalsAvailable(Gift);

    public static int GetResurrectPriceIndex() => Logic.GetDailyCounter(ResurrectDailyPriceCounterName);
    public static void IncrementResurrectPriceIndex() => Logic.IncrementDailyCounter(ResurrectDailyPriceCounterName);

    public override void Show()
    {
        if (AbilityConfigService.IsUtilityConfigReady() && !HasAnyResurrectOption())
        {
            SoundManager.StopAll(SoundTrack.Music, fade: 1);
            Close(coverAfter: 1);
            return;
        }
        base.Show();
        _pressed = false;
        Schedule("Pause", () => Clock.TimeScale = 0, 0.5f);
    }

    public override void Hide()
    {
        CancelSchedule("Pause");
        SetMusicVolume(1);
        GameMenu.SetSpeed(1);
        base.Hide();
    }

    protected override void OpenFrame() => Frame.Open(after: FallSeconds);

    protected override void OnEnabled()
    {
        if (!onScene) return;
        StartRoutine(Refresh());
        SetMusicVolume(0.2f);
        SoundManager.Play(Sounds.DefeatJingle);
        _counting = StartRoutine(CountDown());
        Advise(GameMenu.Current);
        ManualUpdate();
    }

    /// <summary>The fight's music stands back for the defeat, since the fight may go on.</summary>
    private static void SetMusicVolume(float volume)
    {
        if (SoundManager.Find(MusicAddressableRuntime.SoundId) is { } music) music.Volume = volume;
    }

    private IEnumerator Refresh()
    {
        while (onScene)
        {
            yield return Wait.RealSeconds(0.5f);
            ManualUpdate();
        }
    }

    private IEnumerator CountDown()
    {
        _count.Set(_timer = Seconds, isRunning: false);
        // All of them are his from when he can read of them.
        yield return Wait.Until(() => Frame.Opacity >= 1);
        _count.Set(_timer);
        while (_timer > 0)
        {
            yield return Wait.RealSeconds(1);
            if (_pressed) continue;
            _timer--;
            Haptics.Play(HapticPulse.Selection);
            _count.Set(_timer);
        }
        if (!_pressed) Close();
    }

    /// <summary>Renews prices and buttons.</summary>
    public void ManualUpdate()
    {
        var isReady = AbilityConfigService.IsUtilityConfigReady();
        ShowOffers(isReady && IsRewardedResurrectEnabled(), isReady && OffersCrystals ? FindPrice() : null);
    }

    private static bool OffersCrystals =>
        AbilityConfigService.ShouldShowCrystals(Gift, IsRewardedResurrectEnabled(), RewardedSpeedupLimiter.IsCrystalsAvailable(Gift));

    private static int FindPrice()
    {
        var table = DataManager.instance?.boosterCoinPricesConfig is { } prices && prices.TryGetResurrectCrystalTable(out var own)
            ? own
            : DataManager.priceResurrectCrystals;
        var index = GetResurrectPriceIndex();
        return AbilityConfigService.TryGetPrice(Gift, index, out var price) ? price : table[Math.Clamp(index, 0, table.Length - 1)];
    }

    /// <summary>Back to life for an ad.</summary>
    public void BT_Resurrect()
    {
        if (_pressed || DunmereAdActions.Instance is not { IsBusy: false } ads) return;
        DataManager.instance?.Click();
        if (!AbilityConfigService.IsUtilityConfigReady() || !IsRewardedResurrectEnabled()) return;
        // Without an ad to show, BadGift comes before the request returns.
        _pressed = true;
        if (!ads.RequestReward(Gift, "LoseMenu")) _pressed = false;
    }

    /// <summary>Back to life for crystals.</summary>
    public void BT_ResurrectCoins()
    {
        if (_pressed) return;
        DataManager.instance?.Click();
        if (!AbilityConfigService.IsUtilityConfigReady() || !OffersCrystals) return;
        var price = FindPrice();
        var balance = Logic.Crystals;
        if (balance < price)
        {
            MenuManager.instance.Alive()?.OpenCurrencyShop(CurrencyShopTarget.Crystals, CurrencyOfferContext.Resurrect);
            // While the shop or an offer is open, the time stands still; it sends BadGift when it closes.
            _pressed = MenuManager.instance.Alive() is { } menus
                && (menus.coinsShopMenu is { onScene: true } || menus.promoMenu is { onScene: true });
            if (!_pressed) SoundManager.Play(Sounds.Refusal);
            return;
        }
        _pressed = true;
        SoundManager.Play(Sounds.Revive);
        DunmereAnalyticsEvents.TrackCrystalsSpend("resurrect", price, balance, "resurrect", "loseMenu");
        Logic.RegisterCrystalsSpentResurrect(price);
        Logic.Crystals -= price;
        IncrementResurrectPriceIndex();
        DunmereRewardActions.ResurrectCoins();
    }

    public override void BT_Close()
    {
        if (_pressed) return;
        Close();
        DataManager.instance?.Click();
    }

    /// <summary>Ends the run: back to the hub behind the cover.</summary>
    /// <param name="coverAfter">Seconds in which his fall is still to be seen.</param>
    private void Close(float coverAfter = 0)
    {
        CancelSchedule("Pause");
        _pressed = true;
        Logic.Step++;
        OfferDecisionService.SetPendingEntryContext(OfferDecisionService.ResolveDefeatExitContext());
        GameMenu.SetSpeed(1);
        MenuManager.instance.Alive()?.shutter.Show(Sh_Unload, coverAfter);
    }

    private static void Sh_Unload()
    {
        if (MenuManager.instance.Alive() is not { } menus) return;
        menus.UnloadActiveBattle();
        menus.winMenu?.Hide();
    }

    /// <summary>Nothing came of the player's choice, or he has only bought what it costs: he may choose again, with all his time.</summary>
    public void BadGift()
    {
        _pressed = false;
        StopRoutine(_counting);
        _counting = StartRoutine(CountDown());
        ManualUpdate();
    }

    public void Unpressed() => _pressed = false;
}
