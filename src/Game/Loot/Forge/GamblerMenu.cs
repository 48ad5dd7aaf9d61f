/*
 * Runs the forge: it sells rolls, makes the piece and keeps the offers current. A BT_ method
 * checks that a roll is allowed and hands an Order and a payment to Roll, which pays, clears the
 * anvil, makes the new piece and saves. GrantAfterDelay then waits for the hammer, closes the
 * order through FinishOrder and shows the piece once its art is loaded. _busy spans all of this
 * and locks the offers and the ways out. Leaving or quitting goes through Settle, which closes an
 * open order and sends the piece to the board.
 */
using System.Collections;
using vendrel.localization;
using Profile = Dunmere.DropRewardSettings.RewardSettings;

namespace Dunmere;

/// <summary>The forge: one random piece of gear at a time, for coins, for crystals or with one of a few free rolls.</summary>
public sealed partial class GamblerMenu : vendrel.Menu
{
    public const string FreeRollsKey = "gambler_free_rolls";

    /// <summary>The free rolls rest together with the booster that brings loot.</summary>
    private const string FreeTimer = "getChest";

    private const float RewardDelay = 0.4f;

    private static readonly List<GamblerMenu> Instances = [];

    private bool _busy;

    /// <summary>What has been paid for, while the hammer is still in the air.</summary>
    private Order? _order;

    /// <summary>A roll is under way: nothing may lead away from the forge.</summary>
    public static bool IsRolling => Instances.Exists(static forge => forge._busy);

    private static DataManager? Data => DataManager.instance;
    private static UpgraderMenu? Hub => UpgraderMenu.instance.Alive();
    private static MenuManager? Menus => MenuManager.instance.Alive();
    private static DropRewardSettings? Settings => Data?.dropRewardSettings;
    /// <summary>
    /// Needs DataManager and its settings to be present; callers check Settings before they read a
    /// price.
    /// </summary>
    internal static int CoinPrice => Data!.GetPrestigeForgeCoinsCost(Settings!.GetCoinsCost(Logic.PriceGamblerCurrent));
    internal static int CrystalPrice => Settings!.GetCrystalsCost(Logic.PriceGamblerCurrent);
    private static bool IsFreeReady => Logic.GetTimer(FreeTimer) == TimeSpan.Zero;

    public static void RefreshAll()
    {
        // Runs backwards so that a forge which drops out of the list during its own update does
        // not upset the index.
        for (var i = Instances.Count - 1; i >= 0; i--) Instances[i].ManualUpdate();
    }

    /// <summary>
    /// Nothing stored counts as a full set, and a stored number above max, say 5 of 3, reads as 3.
    /// </summary>
    public static int GetFreeUsesRemaining(int max) => max <= 0 ? 0 : Math.Clamp(SlotPrefs.GetInt(FreeRollsKey, max), 0, max);

    public static void SetFreeUsesRemaining(int value, int max)
    {
        if (max > 0) SlotPrefs.SetInt(FreeRollsKey, Math.Clamp(value, 0, max));
    }

    public void ManualUpdate()
    {
        if (Settings is not { } settings) return;
        var (ready, max) = (IsFreeReady, Math.Max(settings.freeRollsBeforeCooldown, 0));
        // The refill happens here, on the first refresh after the timer reaches zero: a stored 0
        // becomes max again. With max at 0 nothing is written and the free offer stays shut.
        if (ready && GetFreeUsesRemaining(max) <= 0) SetFreeUsesRemaining(max, max);
        var left = GetFreeUsesRemaining(max);
        var status = ready
            ? Localization.Get("unlockAds1") + (max > 0 ? $" {DunmereTextFormat.FormatShare(left, max)}" : "")
            : $"{Localization.Get("ready_in")}\n{DunmereTextFormat.FormatDuration(Logic.GetTimer(FreeTimer))}";
        Offer(_free, settings.freeReward, status, isOpen: ready && left > 0, canPay: true);
        // Without prices they would cost nothing.
        Offer(_coins, settings.coinsReward, PriceText.Coins(CoinPrice), settings.coinsCosts.Length > 0, Logic.Coins >= CoinPrice);
        Offer(_crystals, settings.crystalsReward, PriceText.Crystals(CrystalPrice), settings.crystalsCosts.Length > 0,
            Logic.Crystals >= CrystalPrice);
        _free.ShowWait(!ready, canHurry: !_busy && !ready && RewardedSpeedupLimiter.IsRewardedAvailable(FreeTimer));
        _waysOut.Interactable = !_busy;
        // Closes the window when the piece was melted, or worn with none to swap back.
        if (Piece is null) HideResultWindow();

        void Offer(ForgeOffer offer, Profile? profile, string price, bool isOpen, bool canPay)
        {
            var canRoll = isOpen && !_busy && profile is not null;
            offer.Show(price, BuildChanceText(profile), canRoll, isNoted: canRoll && canPay && PriceText.HasNotes);
        }
    }

    public void BT_BuyCoins()
    {
        Data?.Click();
        // CanPay stands last because it opens the currency shop when the balance is short, which
        // must not happen during a roll.
        if (_busy || Settings?.coinsReward is not { } profile || !CanPay(CoinPrice, Logic.Coins, CurrencyShopTarget.Coins)) return;
        // Read once, because pay advances PriceGamblerCurrent and CoinPrice would then give the
        // price of the next roll. Crystal rolls advance the same counter, so either kind of roll
        // moves the step for both prices.
        var price = CoinPrice;
        Roll(new Order(profile, "coins", price), "forge_roll_spend_coins", price, Sounds.CraftCoins, pay: () =>
        {
            DunmereAnalyticsEvents.TrackCoinsSpend("gambler", price, Logic.Coins);
            Logic.RegisterCoinsSpentGambler(price);
            Logic.Coins -= price;
            Logic.PriceGamblerCurrent++;
        });
    }

    public void BT_BuyCrystals()
    {
        Data?.Click();
        if (_busy || Settings?.crystalsReward is not { } profile || !CanPay(CrystalPrice, Logic.Crystals, CurrencyShopTarget.Crystals))
            return;
        var price = CrystalPrice;
        Roll(new Order(profile, "crystals", price), "forge_roll_spend_crystals", price, Sounds.CraftCrystals, pay: () =>
        {
            DunmereAnalyticsEvents.TrackCrystalsSpend("gambler", price, Logic.Crystals, null, null);
            Logic.RegisterCrystalsSpentGambler(price);
            Logic.Crystals -= price;
            Logic.PriceGamblerCurrent++;
        });
    }

    public void BT_Free()
    {
        Data?.Click();
        if (_busy || Settings is not { freeReward: { } profile, freeRollsBeforeCooldown: var max } || !IsFreeReady) return;
        // Refuses at 0 and keeps the count for the payment: with 1 of 3 left, pay stores 0 and
        // starts the rest.
        if (GetFreeUsesRemaining(max) is not (> 0 and var left)) return;
        Roll(new Order(profile, "free", 0), "forge_roll_free", 1, Sounds.CraftFree, pay: () =>
        {
            SetFreeUsesRemaining(left - 1, max);
            // Now and not when the hammer has fallen: a kill in between would bring all of them back at once.
            if (left == 1) Booster.GetChest.Rest();
        });
    }

    public void BT_SpeedupFree()
    {
        Data?.Click();
        if (!_busy && !IsFreeReady && RewardedSpeedupLimiter.IsRewardedAvailable(FreeTimer))
            DunmereAdActions.Instance?.RequestReward(FreeTimer, "gamblerMenu");
    }

    public void BT_Close()
    {
        Data?.Click();
        Hide();
    }

    protected override void OnEnabled()
    {
        (_busy, _waitingForEquipmentArt, _droppedTotal) = (false, false, 0);
        Instances.Add(this);
        SoundManager.Play(Sounds.Door);
        StartRoutine(KeepFresh());
    }

    protected override void OnDisabled()
    {
        // Out of the list first, so that IsRolling no longer counts this forge, whose _busy may
        // still be set.
        Instances.Remove(this);
        Settle();
        _art?.Dispose();
        EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.GamblerResult);
    }

    protected override void OnQuit() => Settle();

    private static bool CanPay(int price, long balance, CurrencyShopTarget currency)
    {
        if (balance < price) Menus?.OpenCurrencyShop(currency, CurrencyOfferContext.Gambler);
        return balance >= price;
    }

    private IEnumerator KeepFresh()
    {
        // Refreshes at once and then each second, which keeps the countdown moving.
        while (true)
        {
            ManualUpdate();
            yield return Wait.RealSeconds(1);
        }
    }

    /// <summary>However the forge is left, what was paid for lies on the board. Only a save that is being replaced gets nothing.</summary>
    private void Settle()
    {
        // Without an order FinishOrder returns at once, so no result is reported for a save that
        // is being replaced.
        if (ResetGuard.IsResetting) _order = null;
        FinishOrder();
        if (!ResetGuard.IsResetting) FlushToInventory();
    }

    /// <summary>The piece is made and saved together with its payment; only the showing waits for the hammer.</summary>
    private void Roll(Order order, string questEvent, int amount, SoundClip sound, Action pay)
    {
        (_busy, _order) = (true, order);
        pay();
        QuestEventBus.Raise("forge_roll", 1);
        QuestEventBus.Raise(questEvent, amount);
        // The anvil holds one piece, so an earlier one must go to the board before Piece is
        // overwritten.
        FlushToInventory();
        // A piece with value 0 counts as none, which leaves the anvil empty.
        Piece = Data?.CreateGamblerLootItem(order.Profile, out _) is { value: not 0 } made ? made : null;
        Prefs.Save();
        ManualUpdate();
        SoundManager.Play(sound);
        _smithy.Strike();
        StartRoutine(GrantAfterDelay());
    }

    private IEnumerator GrantAfterDelay()
    {
        yield return Wait.RealSeconds(RewardDelay);
        FinishOrder();
        Hub?.ManualUpdate();
        if (Piece is { } item)
        {
            // Asks for the art of the worn piece too, as the result shows both. OnDisabled
            // disposes the request through _art.
            var art = _art = EquipmentArtRuntime.BeginGamblerResult([item, Data?.GetEquippedItemFor(item)]);
            yield return art;
            // The piece may have changed or the request lapsed during loading. Then, or if loading
            // failed, no window opens and the piece waits on the anvil until the next roll or the
            // closing of the forge flushes it.
            if (art is { IsCurrent: true, Succeeded: true } && Piece == item)
            {
                ShowResultWindow(item);
                SoundManager.Play(item.rarity >= 2 ? Sounds.Reward : Sounds.ItemPop);
                Haptics.Play(HapticPulse.Medium);
            }
        }
        // Released whether or not a piece was shown, or the forge would stay locked.
        _busy = false;
        ManualUpdate();
    }

    /// <summary>What happens when the hammer has fallen, or the forge is left before that.</summary>
    private void FinishOrder()
    {
        // Both the delay and Settle end up here; clearing _order lets only the first of them
        // report the roll.
        if (_order is not { } order) return;
        _order = null;
        // A roll that gave nothing is reported as -1.
        AchievementProgressTracker.OnGamblerRollResult(Piece?.rarity ?? -1);
        if (Piece is not { } item) return;
        DunmereAnalyticsEvents.SendEvent("gambler_result", new PayloadText
        {
            DunmereAnalyticsEvents.Context,
            { "currency", order.Currency },
            { "cost", order.Cost },
            { "item_type", item.kind == LootItemKind.Gear ? item.gearType.ToString().ToLowerInvariant() : "unknown" },
            { "rarity", item.rarity },
            { "item_value", item.value },
        });
    }

    private sealed record Order(Profile Profile, string Currency, int Cost);
}
