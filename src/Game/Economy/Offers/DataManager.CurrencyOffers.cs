/*
 * Carries a currency offer from its appearance on the board to a pile or a dismissal. Spawning
 * puts an offer item at the front of the chest, a request stores its id as pending and starts the
 * ad, and claiming finds the offer by that id and swaps it for a pile. Dismissing removes it
 * instead. Besides the chest, the steps share two saved values: the battle from which the next
 * offer is due and the pending id.
 */
namespace Dunmere;

/// <summary>
/// Coins or crystals on the loot board for watching an ad. They come from the same sequence of rewards as the shop's button
/// for free currency, so that both share one allowance.
/// </summary>
public sealed partial class DataManager
{
    private const string CurrencyOfferNextBattle = "RewardedCurrencyOfferNextBattle";
    private const string PendingCurrencyOffer = "RewardedCurrencyOfferPendingId";
    private const string CurrencyOfferReward = "boardCurrencyOffer";

    /// <summary>Marks a pile that an ad has paid for.</summary>
    public const string RewardedBoardSource = "rewarded_board";

    public bool HasRewardedCurrencyOffer() => chest.Exists(item => item is { kind: LootItemKind.RewardedCurrencyOffer });

    public void TrySpawnRewardedCurrencyOffer(GearOfferRemoteConfig config, int battleCount)
    {
        // Spawn fills these as it goes, so the log shows how far it got: an early refusal leaves
        // them at zero and empty.
        var (next, currency, amount) = (0, "", 0);
        var reason = Spawn();
        if (debugProgressionOfferLogs)
            Log.Info($"[RewardedCurrencyOffer] reason={reason};battle={battleCount};next_battle={next};step={Logic.Step}"
                + $";currency={currency};amount={amount};shared_claim_available={currency.Length > 0};");

        string Spawn()
        {
            if (config.rewarded_currency is not { enabled: true } settings) return "disabled";
            if (Logic.Step < Math.Max(settings.min_step, 0)) return "min_step";
            if (HasRewardedCurrencyOffer()) return "active_currency_offer";
            if (HasActiveLockedGearOffer("")) return "active_gear_offer";
            var distance = Math.Max(settings.battles_per_offer, 1);
            // Without a stored battle the first offer waits one full distance: with 5 battles per
            // offer, nothing comes before battle 5, and that attempt stores 10.
            next = SlotPrefs.GetInt(CurrencyOfferNextBattle, distance);
            if (battleCount < next) return "not_due";

            currency = PickRewardedCurrencyOfferType(settings);
            amount = currency switch
            {
                "coins" => CoinShopAdsHelper.GetCurrentRewardAmount(),
                "crystals" => CrystalShopAdsHelper.GetCurrentRewardAmount(),
                _ => 0,
            };
            // Stored before the checks below, so a due attempt that finds no currency or a zero
            // amount also waits the full distance instead of trying again after the next battle.
            SlotPrefs.SetInt(CurrencyOfferNextBattle, battleCount + distance);
            if (currency.Length == 0) return "no_available_currency";
            if (amount <= 0) return "zero_amount";
            // The amount is fixed here and paid out unchanged later. Inserting at the front moves
            // every other item up by one index.
            chest.Insert(0, new LootItemData
            {
                kind = LootItemKind.RewardedCurrencyOffer,
                rewardedCurrencyOffer = new() { id = Guid.NewGuid().ToString("N"), currency = currency, amount = amount },
            });
            SaveAndShowChest();
            TrackCurrencyOffer("shown", currency, amount);
            return "spawned";
        }
    }

    /// <summary>Starts the ad for the offer in a cell.</summary>
    public void RequestRewardedCurrencyOffer(int index)
    {
        if (GetChest(index) is not { kind: LootItemKind.RewardedCurrencyOffer, rewardedCurrencyOffer: { id.Length: > 0 } offer }
            || DunmereAdActions.Instance.Alive() is not { IsBusy: false } ads || !ads.HasReward(CurrencyOfferReward)) return;
        // The shop may have used up the shared allowance since the offer appeared, so it is asked
        // again before the ad starts.
        if (!ClaimsOf(offer).IsAvailable()) return;
        // The id has to be stored before the ad is requested, because the claim does nothing
        // without it.
        SavePending(PendingCurrencyOffer, offer.id);
        TrackCurrencyOffer("clicked", offer.currency, offer.amount);
        ads.RequestReward(CurrencyOfferReward, "lootBoard");
    }

    /// <summary>The ad was watched: the offer becomes a pile, which the player collects with a tap.</summary>
    public void ClaimPendingRewardedCurrencyOffer()
    {
        var pending = SlotPrefs.GetString(PendingCurrencyOffer);
        if (pending.Length == 0) return;
        // Searched by id and not by cell, since the offer's index can change between the request
        // and the claim.
        var index = chest.FindIndex(item => item is { kind: LootItemKind.RewardedCurrencyOffer, rewardedCurrencyOffer: { } offer }
            && offer.id == pending);
        // The offer has left the board, so the pending id is dropped and no claim is consumed.
        if (index < 0)
        {
            CancelPendingRewardedCurrencyOffer();
            return;
        }
        // Kept in a local because its cell is overwritten below, while the tracking still needs
        // its currency and amount.
        var watched = chest[index].rewardedCurrencyOffer!;
        ClaimsOf(watched).ConsumeClaim();
        chest[index] = CurrencyItem(IsCrystals(watched) ? LootItemKind.Crystals : LootItemKind.Coins, watched.amount);
        chest[index].currencySource = RewardedBoardSource;
        SaveBoard();
        SavePending(PendingCurrencyOffer, null);
        Hub?.UpdateSlots();
        DunmereAnalyticsEvents.RegisterRewardedAdAction();
        TrackCurrencyOffer("unlocked", watched.currency, watched.amount);
        Haptics.Play(HapticPulse.Success);
    }

    public static void CancelPendingRewardedCurrencyOffer() => SavePending(PendingCurrencyOffer, null);

    /// <summary>Sends an offer away; the next one takes some battles more.</summary>
    public bool DismissRewardedCurrencyOffer(int index)
    {
        if (GetChest(index) is not { kind: LootItemKind.RewardedCurrencyOffer, rewardedCurrencyOffer: { } offer }) return false;
        var wait = GetResolvedGearOfferConfig().rewarded_currency?.dismiss_battles ?? 3;
        // Replaces the battle stored at spawning, whether that was sooner or later. With the
        // default wait of 3, a dismissal at battle 12 makes the next offer due at 15.
        SlotPrefs.SetInt(CurrencyOfferNextBattle, GearOfferBattleCount + Math.Max(wait, 1));
        RemoveChest(index);
        TrackCurrencyOffer("dismissed", offer.currency, offer.amount);
        return true;
    }

    public static void TrackRewardedBoardCurrencyCollected(string currency, int amount) =>
        TrackCurrencyOffer("collected", currency, amount);

    /// <summary>The allowance that an offer shares with the shop.</summary>
    public static FreeClaims ClaimsOf(RewardedCurrencyOfferPayload offer) =>
        IsCrystals(offer) ? CrystalShopAdsHelper.Claims : CoinShopAdsHelper.Claims;

    /// <summary>
    /// Picks by weight among the currencies that are available now; one that is unavailable or has
    /// no positive weight drops out, and an empty string means that none is left. Weights of 3 for
    /// coins and 1 for crystals roll 0 to 3, and 0, 1 and 2 give coins.
    /// </summary>
    private static string PickRewardedCurrencyOfferType(RewardedCurrencyOfferConfig settings)
    {
        var coins = CoinShopAdsHelper.IsAvailable() ? Math.Max(settings.coins_weight, 0) : 0;
        var crystals = CrystalShopAdsHelper.IsAvailable() ? Math.Max(settings.crystals_weight, 0) : 0;
        return coins + crystals == 0 ? ""
            : crystals == 0 || (coins > 0 && Chance.Range(0, coins + crystals) < coins) ? "coins"
            : "crystals";
    }

    /// <summary>
    /// Any other text counts as coins, both for the allowance and for the pile.
    /// </summary>
    private static bool IsCrystals(RewardedCurrencyOfferPayload offer) =>
        string.Equals(offer.currency, "crystals", StringComparison.OrdinalIgnoreCase);

    private static void TrackCurrencyOffer(string what, string currency, int amount) =>
        DunmereAnalyticsEvents.SendEvent("rewarded_currency_offer_" + what,
            $"{DunmereAnalyticsEvents.Context}currency={currency};amount={Math.Max(amount, 0)};entry=loot_board;");
}
