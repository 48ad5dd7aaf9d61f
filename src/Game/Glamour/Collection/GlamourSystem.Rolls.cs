/*
 * Takes the price of coin and crystal rolls and turns rolls and chests into drops. TryRollCoins
 * and TryRollCrystals check, charge and then call the unpaid RollCoins and RollCrystals. Those
 * share Roll, which draws an item, lets the catch-up replace it, applies it and only then moves
 * the counters. Chests go from the draw straight to ApplyDrop, so they leave those counters alone.
 */
namespace Dunmere;

/// <summary>Rolls and chests: what they cost and what they give. A drop is part of the collection when it is returned.</summary>
public static partial class GlamourSystem
{
    private static readonly Jackpot CrystalJackpot = new("GlamourCrystalJackpotCount", "GlamourCrystalJackpotTarget");

    public static int GetCoinsRollCost()
    {
        var cost = Config?.coinsDrop.cost ?? 0;
        // Without a DataManager the authored price stands.
        return DataManager.instance?.GetPrestigeGlamourCoinsCost(cost) ?? cost;
    }

    public static int GetCrystalsRollCost() => Config?.crystalsDrop.cost ?? 0;

    /// <summary>A roll would give something, and the player can pay it.</summary>
    public static bool CanRollCoins() => Logic.Coins >= GetCoinsRollCost() && HasDrop(Config?.coinsDrop);

    /// <inheritdoc cref="CanRollCoins"/>
    public static bool CanRollCrystals() => Logic.Crystals >= GetCrystalsRollCost() && HasDrop(Config?.crystalsDrop);

    /// <summary>To be asked before a price is taken.</summary>
    public static bool HasDrop(GlamourDropProfile? profile) => IsInitialized && profile is { rarityWeights.Count: > 0 } && Pool().Count > 0;

    public static GlamourDropResult? TryRollCoins()
    {
        // HasDrop is part of this check, so nothing is charged when there is nothing to give.
        if (!CanRollCoins()) return null;
        var price = GetCoinsRollCost();
        Logic.Coins -= price;
        RaiseQuestEvent("cosmetic_spend_coins", price);
        return RollCoins();
    }

    public static GlamourDropResult? TryRollCrystals()
    {
        if (!CanRollCrystals()) return null;
        var price = GetCrystalsRollCost();
        Logic.Crystals -= price;
        RaiseQuestEvent("cosmetic_spend_crystal", price);
        // The price is taken first and then given back, so the quest event reports it in full even
        // for a free roll.
        if (ShouldPreserveCrystals()) RefundCrystals(price, showReward: true);
        return RollCrystals();
    }

    /// <summary>A roll that somebody else has taken the price for.</summary>
    public static GlamourDropResult? RollCoins() => Roll(Config?.coinsDrop, isCrystal: false);

    /// <inheritdoc cref="RollCoins"/>
    public static GlamourDropResult? RollCrystals() => Roll(Config?.crystalsDrop, isCrystal: true);

    /// <summary>Draws whether a perk makes a crystal roll free.</summary>
    public static bool ShouldPreserveCrystals() =>
        Perk(PrestigePerkEffectKey.GlamourHallCraftNoCrystalChance) is > 0 and var percent && Chance.Range(0, 100) < percent;

    public static void RefundCrystals(int amount, bool showReward)
    {
        // A negative amount must not take crystals away.
        if (amount <= 0) return;
        Logic.Crystals += amount;
        if (showReward) RewardedPlate.instance.Alive()?.ShowCrystalReward(amount);
    }

    /// <summary>Chests know neither catch-up nor jackpot.</summary>
    public static GlamourDropResult? RollBossChest(GlamourChestType type)
    {
        // This picks the odds and also tells GetRandomItem to leave out the perk that makes Common
        // rarer, which is for non-crystal draws.
        var isCrystal = type == GlamourChestType.Crystal;
        var profile = isCrystal ? Config?.crystalsDrop : Config?.coinsDrop;
        return profile is { rarityWeights.Count: > 0 } ? ApplyDrop(GetRandomItem(profile, null, isCrystal)) : null;
    }

    /// <inheritdoc cref="RollBossChest"/>
    public static GlamourDropResult? RollElementalChest(ElementalChestType type)
    {
        // Crystal odds step in when the chest's profile has no weights.
        var profile = GetElementalChestDropProfile(type) is { rarityWeights.Count: > 0 } own ? own : Config?.crystalsDrop;
        // As a non-crystal draw it gets the perk against Common as well as the bonus for Epic and
        // above.
        return ApplyDrop(GetRandomItem(profile, null, isCrystal: false, Perk(PrestigePerkEffectKey.ElementalChestRareChanceBonus)));
    }

    /// <summary>
    /// A type without a profile of its own shares elementalChestDrop.
    /// </summary>
    private static GlamourDropProfile? GetElementalChestDropProfile(ElementalChestType type) =>
        Config?.elementalChestProfiles.Find(entry => entry.type == type && entry.profile is not null)?.profile
            ?? Config?.elementalChestDrop;

    private static GlamourDropResult? Roll(GlamourDropProfile? profile, bool isCrystal)
    {
        if (profile is null || !IsInitialized) return null;
        var jackpot = isCrystal ? Config!.crystalJackpot : null;
        GlamourRarity? forced = CrystalJackpot.IsHit(jackpot) ? GlamourRarity.Legendary : null;
        // Leaves before any counter moves, so a roll without an item doesn't count as a miss.
        if (GetRandomItem(profile, forced, isCrystal) is not { } item) return null;
        // The catch-up sees a forced Legendary as the drawn rarity, so with
        // usePickedRarityOrHigher it can't swap it for a lesser one.
        var isCatchup = TryApplyCollectionCatchup(item.rarity, isCrystal, out var missing);
        item = missing ?? item;

        var result = ApplyDrop(item)!;
        result.collectionCatchupApplied = isCatchup;
        UpdateCollectionCatchupCounters(result, isCrystal);
        // Judged by the item really given: a Legendary from the catch-up counts as one.
        CrystalJackpot.Count(jackpot, item.rarity == GlamourRarity.Legendary);
        return result;
    }

    private static int Perk(PrestigePerkEffectKey effect) => DataManager.instance?.GetPrestigeEffectValue(effect) ?? 0;
}
