/*
 * Pays for a complete glamour set with chests on the loot board or with currency.
 * ClaimGlamourSetRewards asks GlamourSystem whether the set may be claimed, walks through its
 * rewards and marks the set as granted once at least one of them counted. Chests go through
 * AddCollectionSetRewardChests, which builds their ids from the set, the reward and the position,
 * so that one still lying on the board is recognised. The board is saved once, after the loop and
 * before the mark.
 */
namespace Dunmere;

/// <summary>What a complete set of the glamour collection pays.</summary>
public sealed partial class DataManager
{
    public bool ClaimGlamourSetRewards(string? setId)
    {
        if (!Logic.FoundComode || string.IsNullOrEmpty(setId)) return false;
        var set = GlamourSystem.GetCollectionSet(setId);
        if (set is null || !GlamourSystem.CanClaimCollectionSetRewards(set)) return false;

        var (isAnyPaid, isBoardChanged) = (false, false);
        for (var i = 0; i < set.rewards.Count; i++)
        {
            // A missing reward or an amount below 1 is passed over and doesn't count as paid.
            if (set.rewards[i] is not { amount: >= 1 } reward) continue;
            switch (reward.type)
            {
                case GlamourSetRewardType.VintageChest:
                    isBoardChanged |= AddCollectionSetRewardChests(setId, i, reward.amount, GlamourChestType.Vintage);
                    break;
                case GlamourSetRewardType.CrystalChest:
                    isBoardChanged |= AddCollectionSetRewardChests(setId, i, reward.amount, GlamourChestType.Crystal);
                    break;
                // An open menu manager takes the payment; the plain case below adds to the balance
                // directly and is reached only without one.
                case GlamourSetRewardType.Coins when MenuManager.instance is { } menus: menus.AddCoins(reward.amount); break;
                case GlamourSetRewardType.Coins: Logic.Coins += reward.amount; break;
                case GlamourSetRewardType.Crystals when MenuManager.instance is { } menus: menus.AddCrystals(reward.amount); break;
                case GlamourSetRewardType.Crystals: Logic.Crystals += reward.amount; break;
                // This continues the loop, not the switch, so an unknown type is neither counted
                // nor tracked.
                default: continue;
            }
            // Set for chests even when all of them were on the board already, so such a claim
            // still reaches the mark.
            isAnyPaid = true;
            TrackGlamourSetRewardClaimed(setId, i, reward.type, reward.amount);
        }
        // Leaves the set unmarked when nothing could be paid.
        if (!isAnyPaid) return false;
        if (isBoardChanged) SaveBoard();
        GlamourSystem.MarkCollectionSetRewardGranted(setId);
        Prefs.Save();
        Hub?.UpdateSlots();
        Haptics.Play(HapticPulse.Success);
        return true;
    }

    /// <summary>Lays the chests on the board, each only once however often the set is claimed. True when there was a new one.</summary>
    public bool AddCollectionSetRewardChests(string setId, int rewardIndex, int count, GlamourChestType type)
    {
        var isAnyAdded = false;
        // A count below 1 still lays one chest.
        for (var i = 0; i < Math.Max(count, 1); i++)
        {
            var id = BuildGlamourSetRewardChestId(setId, rewardIndex, i, type);
            if (FindGlamourChestIndex(id) >= 0) continue;
            var item = NewGlamourChest(id, type, (glamourConfig ?? GlamourSystem.Config)?.bossChests);
            item.glamourChest!.source = "collection_set";
            // A price of 0 rules out the upgrade for crystals, which needs a price above 0.
            item.glamourChest.crystalPrice = 0;
            // UpgradeGlamourChestAt leaves versions from 3 up as they are.
            item.glamourChest.configVersion = 3;
            chest.Insert(0, item);
            isAnyAdded = true;
        }
        return isAnyAdded;
    }

    /// <summary>
    /// Set "autumn", reward 1, chest 0 and Crystal give "glamour_set_autumn_1_0_crystal". The same
    /// input has to give the same id, or the duplicate check no longer finds the chest.
    /// </summary>
    public static string BuildGlamourSetRewardChestId(string setId, int rewardIndex, int chestIndex, GlamourChestType type) =>
        string.Create(CultureInfo.InvariantCulture,
            $"glamour_set_{setId.Trim()}_{Math.Max(rewardIndex, 0)}_{Math.Max(chestIndex, 0)}_{type.ToString().ToLowerInvariant()}");

    private static void TrackGlamourSetRewardClaimed(string setId, int rewardIndex, GlamourSetRewardType type, int amount) =>
        DunmereAnalyticsEvents.SendEvent("glamour_set_reward_claimed",
            $"set_id={setId};reward_index={rewardIndex};reward_type={type.ToString().ToLowerInvariant()};amount={amount};"
                + $"{DunmereAnalyticsEvents.Context}");
}
