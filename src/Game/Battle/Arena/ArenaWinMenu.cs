/*
 * Books a won arena and handles the choice between the plain and the doubled reward. Show advances
 * the saved progress, works out both amounts and pays the plain one at once, so the buttons only
 * decide what follows. Collecting announces what has been paid and moves on; doubling requests an
 * ad, after which AdsFeeddbackCollectDouble pays the difference or BadGift frees the buttons
 * again. The _pressed flag is shared by both buttons and lets one choice through at a time.
 */
using vendrel;
using vendrel.localization;

namespace Dunmere;

/// <summary>The screen of a won arena. It moves the cycle on, and pays the coins once or, for an ad, twice.</summary>
public sealed partial class ArenaWinMenu : Menu
{
    private const string Placement = "arenaWinMenu";
    private const int CoinsPerKill = 10, KillsWhenNoneCounted = 15;

    /// <summary>
    /// Set by Show and read again when a button or the ad's reward settles the choice.
    /// </summary>
    private int coins, doubleCoins;
    private bool _pressed;

    public override void Show()
    {
        base.Show();
        _pressed = false;
        Haptics.Play(HapticPulse.Success);
        var (rules, menus) = (DataManager.instance, MenuManager.instance.Alive());
        // The arena number is read before its increment, the wins after theirs. With number 7 and
        // 2 earlier wins, won is 7 and wins is 3, while the saved number becomes 8.
        var (won, wins) = (Logic.ArenaNumber++, ++Logic.ArenaGamePlays);
        var limit = rules?.GetArenaPlayCountLimit() ?? DataManager.DefaultArenaPlayCountLimit;
        // Makes the next GameRND.Build measure the hero afresh instead of keeping the stats of the
        // arena just won.
        Logic.NewArena = true;
        // A limit of 0 or less means a cycle without end: the tier keeps rising and no rest is
        // set. With a limit of 3, the third win calls SetTimer instead.
        if (limit <= 0 || wins < limit) Logic.ArenaCycleTier++;
        else SetTimer();
        AchievementProgressTracker.OnArenaWin();
        DunmereAnalyticsEvents.ProgressionEventComplete("Arena", DunmereTextFormat.FormatInteger(Logic.ArenaNumber));
        SocialManager.instance?.ReportScore(Logic.ArenaNumber, "dungeon");
        Logic.Step++;

        // 12 kills give 120 coins before the multiplier; with no menus or no counted kills, 15 are
        // assumed, which gives 150.
        var plain = CoinsPerKill * (menus is { arenaKillsCoins: > 0 } ? menus.arenaKillsCoins : KillsWhenNoneCounted);
        coins = rules?.ApplyArenaCoinsRewardMultiplier(plain) ?? plain;
        doubleCoins = rules?.ApplyArenaCoinsRewardMultiplier(2 * plain) ?? 2 * plain;
        // Cleared only after it has been read above, so these kills are not paid again with the
        // next arena.
        menus?.arenaKillsCoins = 0;
        // The fight counts from now on, so its coins do, too: the game may end while this screen stands.
        Pay(coins, fromAd: 0);
        _banner.Label.Text = Localization.Get("win_0");
        countCoins.Text = "<sprite=4>" + DunmereTextFormat.FormatWholeNumber(coins);
        doubleCountCoins.Text = "<sprite=4>" + DunmereTextFormat.FormatWholeNumber(doubleCoins);
        Celebrate(won, wins, limit);
        StartRoutine(MusicAddressableRuntime.EndSilence());
    }

    public override void Hide()
    {
        base.Hide();
        GameMenu.SetSpeed(1);
    }

    public void BT_Collect()
    {
        if (_pressed) return;
        _pressed = true;
        Payout.Announce(coins, 0);
        DataManager.instance?.Click();
        DunmereAdActions.Instance?.ContinueAfterInterstitial(DunmereAdActions.Transition.Restart, Placement);
        Hide();
    }

    public void BT_CollectDouble()
    {
        // When ads are absent or busy the click is dropped before _pressed is set, so both buttons
        // stay usable.
        if (_pressed || DunmereAdActions.Instance is not { IsBusy: false } ads) return;
        _pressed = true;
        DataManager.instance?.Click();
        if (!ads.RequestReward("arenaDoubleCoins", Placement)) BadGift();
    }

    public void AdsFeeddbackCollectDouble()
    {
        // Show has already paid the plain coins, so only the rest is due: with 120 and 240 that is
        // 120. The floor at 0 keeps a smaller doubled amount from taking coins away.
        var more = Math.Max(0, doubleCoins - coins);
        Logic.RegisterCoinsEarnedAds(more);
        Pay(more, fromAd: more);
        Payout.Announce(doubleCoins, 0);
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

    /// <summary>
    /// Splits the amount for the statistics into an earned share and a share from ads: Show books
    /// 120 as 120 and 0, the ad's extra 120 as 0 and 120.
    /// </summary>
    private static void Pay(int amount, int fromAd)
    {
        Logic.RegisterCoinsEarnedArena(amount, amount - fromAd, fromAd);
        Logic.Coins += amount;
    }
}
