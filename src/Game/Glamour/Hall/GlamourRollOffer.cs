/*
 * Prices and carries out single and tenfold rolls for coins or crystals. The struct holds no more
 * than the choice of currency; cost, balance and discount are looked up at each access, so an
 * offer kept for a while still gives present values. RollOnce leaves paying to GlamourSystem,
 * while RollTenfold pays by itself, rolls in a loop and gives refunds back at the end. Both report
 * each roll to achievements and analytics.
 */
namespace Dunmere;

/// <summary>The rolls for one currency, with their prices as they are now.</summary>
public readonly record struct GlamourRollOffer(bool UsesCoins)
{
    public const int MultiRollUnlockStage = 7;

    public static GlamourRollOffer Coins => new(UsesCoins: true);
    public static GlamourRollOffer Crystals => new(UsesCoins: false);

    public static bool IsRoll10Offered => GlamourSystem.HasReachedCollectionStage(MultiRollUnlockStage);

    public GlamourChestType ChestType => UsesCoins ? GlamourChestType.Vintage : GlamourChestType.Crystal;
    public int Balance => UsesCoins ? Logic.Coins : Logic.Crystals;
    public int Cost => UsesCoins ? GlamourSystem.GetCoinsRollCost() : GlamourSystem.GetCrystalsRollCost();
    public bool HasDrop => GlamourSystem.HasDrop(UsesCoins ? Config?.coinsDrop : Config?.crystalsDrop);
    public bool CanRoll => UsesCoins ? GlamourSystem.CanRollCoins() : GlamourSystem.CanRollCrystals();
    /// <summary>
    /// Ten rolls need the stage, something to drop, a price above zero and a balance that covers
    /// it. A price of 0 counts as no offer, not as a free one.
    /// </summary>
    public bool CanRoll10 => IsRoll10Offered && HasDrop && Roll10Cost > 0 && Balance >= Roll10Cost;
    public int Roll10Cost => GetRoll10Cost(Cost, UsesCoins ? GetCoinsRoll10Discount(Config) : GetCrystalsRoll10Discount(Config));
    /// <summary>
    /// At a single cost of 100, ten rolls and a factor of 0.9, Roll10Cost is 900 and the benefit
    /// 1000 - 900 = 100.
    /// </summary>
    public int Roll10Benefit => GetRoll10Benefit(Cost, Roll10Cost);

    private static GlamourHallConfig? Config => GlamourSystem.Config;

    /// <summary>
    /// Without a config, or with a count of 0 or less, the count is 10.
    /// </summary>
    public static int GetRoll10Count(GlamourHallConfig? config) => config is { roll10Count: > 0 } ? config.roll10Count : 10;
    public static float GetCoinsRoll10Discount(GlamourHallConfig? config) => Discount(config?.coinsRoll10Discount ?? 0);
    public static float GetCrystalsRoll10Discount(GlamourHallConfig? config) => Discount(config?.crystalsRoll10Discount ?? 0);

    /// <summary>
    /// The discount is the share that is paid, not the share taken off. Halves go to the even
    /// number: 5 × 10 × 0.25 = 12.5 costs 12.
    /// </summary>
    public static int GetRoll10Cost(int singleCost, float discount) =>
        (int)MathF.Round(discount * (Math.Max(singleCost, 0) * GetRoll10Count(Config)));

    /// <summary>What ten at once are cheaper than one by one.</summary>
    public static int GetRoll10Benefit(int singleCost, int tenfoldCost) =>
        tenfoldCost > 0 ? Math.Max(singleCost * GetRoll10Count(Config) - tenfoldCost, 0) : 0;

    /// <summary>Pays and rolls; none when the price can't be paid any more.</summary>
    public GlamourDropResult? RollOnce()
    {
        var cost = Cost;
        var result = UsesCoins ? GlamourSystem.TryRollCoins() : GlamourSystem.TryRollCrystals();
        Report(result, rollCount: 1, cost);
        return result;
    }

    /// <summary>Pays and makes all rolls in one go, so that no save ever holds the price without what it bought.</summary>
    /// <returns>The drops, and the crystals that a perk has given back.</returns>
    public (List<GlamourDropResult> Drops, int Refund) RollTenfold()
    {
        var (totalCost, rollCount) = (Roll10Cost, GetRoll10Count(Config));
        // Whole crystals per roll, the remainder dropped: 905 over 10 rolls gives 90. It is 0 for
        // coins, so the perk isn't asked for them.
        var refundPerRoll = UsesCoins ? 0 : totalCost / rollCount;
        var (drops, refundTotal) = (new List<GlamourDropResult>(), 0);
        // The balance isn't checked here, so CanRoll10 has to hold before the call.
        Pay(totalCost);
        for (var i = 0; i < rollCount; i++)
        {
            var result = UsesCoins ? GlamourSystem.RollCoins() : GlamourSystem.RollCrystals();
            if (result is not null) drops.Add(result);
            Report(result, rollCount, totalCost);
            // The perk is asked once per roll, even for one without a drop: three hits at 90 give
            // back 270.
            if (refundPerRoll > 0 && GlamourSystem.ShouldPreserveCrystals()) refundTotal += refundPerRoll;
        }
        GlamourSystem.RefundCrystals(refundTotal, showReward: false);
        return (drops, refundTotal);
    }

    /// <summary>
    /// 0 or less means no discount, a factor of 1. Other factors are held between 0.01 and 1, so
    /// the price can't rise above the full one.
    /// </summary>
    private static float Discount(float factor) => factor > 0 ? Math.Clamp(factor, 0.01f, 1) : 1;

    private void Pay(int price)
    {
        if (UsesCoins)
        {
            // Tracked before the deduction, so the analytics get the balance from before paying.
            DunmereAnalyticsEvents.TrackCoinsSpend("glamour", price, Logic.Coins);
            Logic.RegisterCoinsSpentGlamour(price);
            Logic.Coins -= price;
            QuestEventBus.Raise("cosmetic_spend_coins", price);
        }
        else
        {
            DunmereAnalyticsEvents.TrackCrystalsSpend("glamour", price, Logic.Crystals, "", "");
            Logic.RegisterCrystalsSpentGlamour(price);
            Logic.Crystals -= price;
            QuestEventBus.Raise("cosmetic_spend_crystal", price);
        }
    }

    private void Report(GlamourDropResult? result, int rollCount, int totalCost)
    {
        AchievementProgressTracker.OnGlamourRollResult(result);
        // In a tenfold roll each event carries the price of the whole batch beside roll_count, so
        // adding up total_cost over the events counts it several times.
        SendGlamourRollResultEvent(result, UsesCoins ? "coins" : "crystals", rollCount, totalCost);
    }

    private static void SendGlamourRollResultEvent(GlamourDropResult? result, string currency, int rollCount, int totalCost)
    {
        if (result?.item is not { } item) return;
        DunmereAnalyticsEvents.SendEvent("glamour_roll_result", new PayloadText
        {
            DunmereAnalyticsEvents.Context,
            { "currency", currency },
            { "roll_count", rollCount },
            { "total_cost", totalCost },
            { "item_id", item.id },
            { "slot", item.slot.ToString() },
            { "rarity", item.rarity.ToString() },
            { "is_new", result.isNew ? 1 : 0 },
            { "collection_catchup", result.collectionCatchupApplied ? 1 : 0 },
            { "level_after", result.levelAfter },
        });
    }
}
