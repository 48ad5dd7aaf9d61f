/*
 * Counts campaign battles and puts rewarded and paid gear offers on the board when they are due.
 * RecordCampaignBattleCompleted sets up the schedule if needed, raises the count and tries to
 * spawn. SlotPrefs holds the battle number at which each channel is next due and, for paid offers,
 * the prestige level they belong to and how many were shown. The rewarded channel goes first, and
 * its success ends the turn. After a rebirth the paid schedule must be started again once
 * PrestigeLevel has changed, since a stored level that differs blocks paid offers.
 */
namespace Dunmere;

/// <summary>When gear is offered: counted in battles of the campaign, one new offer at most after each.</summary>
public sealed partial class DataManager
{
    private const string RewardedNextBattle = "GearOfferRewardedNextBattle";
    private const string PaidNextBattle = "GearOfferPaidNextBattle";
    private const string PaidPrestige = "GearOfferPaidPrestige";
    private const string PaidShownThisPrestige = "GearOfferPaidShownThisPrestige";

    /// <summary>Battles of the campaign since offers began.</summary>
    public static int GearOfferBattleCount
    {
        get => Math.Max(SlotPrefs.GetInt("GearOfferBattleCount"), 0);
        private set => SlotPrefs.SetInt("GearOfferBattleCount", value);
    }

    /// <summary>Called when the hub is back after a battle, won or lost.</summary>
    public void RecordCampaignBattleCompleted()
    {
        LogSupportLootDebugCheckpoint("campaign_battle_completed_before_gate_check");
        if (GetResolvedGearOfferConfig() is { enabled: true } config)
        {
            // Goes before the count is raised, so this battle already counts towards the first
            // offer: from 0 battles with an interval of 1, the offer is due at 1 and comes now.
            EnsureGearOfferSchedule(config);
            var battleCount = ++GearOfferBattleCount;
            TrySpawnRewardedCurrencyOffer(config, battleCount);
            TrySpawnScheduledGearOffer(config, battleCount);
        }
        RecordSupportLootGateReached();
    }

    /// <summary>Each rebirth starts the paid offers anew.</summary>
    public void BeginPaidGearOfferScheduleForPrestige()
    {
        if (GetResolvedGearOfferConfig() is not { enabled: true, paid: { } paid } config) return;
        // Sets the flag as well; otherwise a later first setup would restart the paid schedule and
        // lose its progress.
        EnsureGearOfferSchedule(config);
        StartPaidSchedule(paid);
    }

    public static void EnsureGearOfferSchedule(GearOfferRemoteConfig config)
    {
        if (SlotPrefs.GetFlag("GearOfferScheduleInitialized")) return;
        SlotPrefs.SetInt(RewardedNextBattle, GearOfferBattleCount + Math.Max(config.rewarded?.battles_per_offer ?? 1, 1));
        StartPaidSchedule(config.paid);
        SlotPrefs.SetFlag("GearOfferScheduleInitialized", true);
    }

    public void TrySpawnScheduledGearOffer(GearOfferRemoteConfig config, int battleCount)
    {
        // The due numbers stay as they are, so an overdue offer is tried again after the next
        // battle.
        if (HasActiveLockedGearOffer("")) return;
        if (config.rewarded is { enabled: true } rewarded
            && Logic.Step >= Math.Max(rewarded.min_step, 0)
            && battleCount >= SlotPrefs.GetInt(RewardedNextBattle, 1))
        {
            var isSpawned = TrySpawnScheduledGearOffer("rewarded", rewarded);
            // Moves on even when nothing was spawned: due at 12 with an interval of 5, the next
            // try is at 17. After a failure the paid channel still gets its turn below.
            SlotPrefs.SetInt(RewardedNextBattle, battleCount + Math.Max(rewarded.battles_per_offer, 1));
            if (isSpawned) return;
        }
        var shown = SlotPrefs.GetInt(PaidShownThisPrestige);
        // The defaults -1 and int.MaxValue keep paid offers back while no schedule is stored.
        if (config.paid is { enabled: true } paid
            && Logic.PrestigeLevel >= Math.Max(paid.min_prestige, 0)
            && Logic.PrestigeLevel == SlotPrefs.GetInt(PaidPrestige, -1)
            && shown < Math.Max(paid.max_per_prestige, 0)
            && battleCount >= SlotPrefs.GetInt(PaidNextBattle, int.MaxValue))
        {
            // Only offers that reached the board count towards max_per_prestige, but the wait for
            // the next starts either way.
            if (TrySpawnScheduledGearOffer("paid", paid)) SlotPrefs.SetInt(PaidShownThisPrestige, shown + 1);
            SlotPrefs.SetInt(PaidNextBattle, battleCount + Math.Max(paid.battles_per_offer, 1));
        }
    }

    /// <summary>Puts an offer on the board, if the player could claim it in any way.</summary>
    public bool TrySpawnScheduledGearOffer(string source, GearOfferChannelConfig channel)
    {
        PaidGearOfferTierConfig? tier = null;
        if (channel is PaidGearOfferChannelConfig paid)
        {
            var world = GetCurrentRebirthCycleStage();
            // A last_offer_world of 0 or less sets no limit.
            if (paid.last_offer_world > 0 && world > paid.last_offer_world) return false;
            // Without clamping, a world in a gap between tiers gets no paid offer.
            tier = ResolvePaidGearOfferTier(paid, world, false);
            if (tier is null) return false;
        }
        if (!IsGearOfferAdClaimAvailable(channel, source)
            && !IsGearOfferPurchaseClaimAvailable(channel, source, tier?.purchase_name)
            && !IsGearOfferCrystalClaimAvailable(channel, source, tier?.crystal_price ?? 0)) return false;
        // Empty when the channel has no type to offer, or when no rewarded roll beats the worn
        // gear.
        if (CreateLockedGearOffer(source, channel, "", 0, tier) is not { } item) return false;
        Append(item);
        return true;
    }

    /// <summary>What is sold in a world.</summary>
    /// <param name="clampOutsideRanges">Where no range holds the world, take the nearest below it, or else the first.</param>
    public static PaidGearOfferTierConfig? ResolvePaidGearOfferTier(PaidGearOfferChannelConfig paid, int world, bool clampOutsideRanges)
    {
        world = Math.Max(world, 1);
        // With tiers for worlds 1 to 5 and 10 to 20, world 7 finds none, or the first of them when
        // clamped.
        return paid.tiers.Find(tier => tier.min_world <= world && world <= tier.max_world)
            ?? (clampOutsideRanges
                ? paid.tiers.Where(tier => tier.max_world < world).MaxBy(tier => tier.max_world) ?? paid.tiers.MinBy(tier => tier.min_world)
                : null);
    }

    /// <summary>The number of the highest stage open in this run, counted from 1.</summary>
    public static int GetCurrentRebirthCycleStage() => Math.Max(Logic.LevelItemAvailable + 1, 1);

    private static void StartPaidSchedule(PaidGearOfferChannelConfig? paid)
    {
        // At 40 battles and an interval of 10, the next paid offer is due at 50. A missing channel
        // counts as an interval of 1.
        SlotPrefs.SetInt(PaidNextBattle, GearOfferBattleCount + Math.Max(paid?.battles_per_offer ?? 1, 1));
        SlotPrefs.SetInt(PaidPrestige, Logic.PrestigeLevel);
        SlotPrefs.SetInt(PaidShownThisPrestige, 0);
    }
}
