using vendrel;
using vendrel.localization;

namespace Dunmere;

/// <summary>The screen of a won arena. It moves the cycle on, and pays the coins once or, for an ad, twice.</summary>
public sealed partial class ArenaWinMenu : Menu
{
    private const string Placement = "arenaWinMenu";
    private const int CoinsPerKill = 10, KillsWhenNoneCounted = 15;

    private int _coins, _doubleCoins;
    private bool _pressed;

    public override void Show()
    {
        base.Show();
        _pressed = false;
        Haptics.Play(HapticPulse.Success);
        var (rules, menus) = (DataManager.instance, MenuManager.instance.Alive());
        var (won, wins) = (Logic.ArenaNumber++, ++Logic.ArenaGamePlays);
        var limit = rules?.GetArenaPlayCountLimit() ?? DataManager.DefaultArenaPlayCountLimit;
        Logic.NewArena = true;
        if (limit <= 0 || wins < limit) Logic.ArenaCycleTier++;
        else SetTimer();
        AchievementProgressTracker.OnArenaWin();
        DunmereAnalyticsEvents.ProgressionEventComplete("Arena", DunmereTextFormat.FormatInteger(Logic.ArenaNumber));
        SocialManager.instance?.ReportScore(Logic.ArenaNumber, "dungeon");

        var plain = CoinsPerKill * (menus is { arenaKillsCoins: > 0 } ? menus.arenaKillsCoins : KillsWhenNoneCounted);
        _coins = rules?.ApplyArenaCoinsRewardMultiplier(plain) ?? plain;
        _doubleCoins = rules?.ApplyArenaCoinsRewardMultiplier(2 * plain) ?? 2 * plain;
        menus?.arenaKillsCoins = 0;
        _banner.Label.Text = Localization.Get("win_0");
        _countCoins.Text = "<sprite=4>" + DunmereTextFormat.FormatInteger(_coins);
        _doubleCountCoins.Text = "<sprite=4>" + DunmereTextFormat.FormatInteger(_doubleCoins);
        Celebrate(won, wins, limit);
    }

    public override void Hide()
    {
        base.Hide();
        Clock.TimeScale = 1;
    }

    public void BT_Collect()
    {
        if (_pressed) return;
        _pressed = true;
        Pay(_coins);
        DataManager.instance?.Click();
        DunmereAdActions.Instance?.ContinueAfterInterstitial(DunmereAdActions.Transition.Restart, Placement);
        Hide();
    }

    public void BT_CollectDouble()
    {
        if (_pressed || DunmereAdActions.Instance is not { IsBusy: false } ads) return;
        _pressed = true;
        DataManager.instance?.Click();
        if (!ads.RequestReward("arenaDoubleCoins", Placement)) BadGift();
    }

    public void AdsFeeddbackCollectDouble()
    {
        Logic.RegisterCoinsEarnedAds(Math.Max(0, _doubleCoins - _coins));
        Pay(_doubleCoins);
        Sh_BT_Restart();
    }

    /// <summary>Nothing came of the ad: the player may choose again.</summary>
    public void BadGift() => _pressed = false;

    public void Sh_BT_Restart()
    {
        MenuManager.instance.Alive()?.UnloadActiveBattle();
        Hide();
    }

    /// <summary>The cycle is complete: the arena rests.</summary>
    private static void SetTimer()
    {
        (Logic.ArenaGamePlays, Logic.ArenaCycleTier) = (0, 1);
        Logic.SetTimer("arena", DataManager.instance?.GetArenaCooldownMinutes() ?? DataManager.DefaultArenaCooldownHours * 60);
        DunmereAnalyticsEvents.SendEvent("ability_action",
            DunmereAnalyticsEvents.AbilityAction("booster", "levelUp", "activate", "arena_win"));
    }

    private void Pay(int amount)
    {
        Logic.RegisterCoinsEarnedArena(amount, _coins, Math.Max(0, amount - _coins));
        Logic.Coins += amount;
        Payout.Announce(amount, 0);
    }
}
