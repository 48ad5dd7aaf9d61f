/*
 * Makes the rewards of a due rule and delivers them. CreateSupportLootRewards first builds the
 * whole package without touching the chest; then the caller passes each item to
 * AddSupportLootReward, which adds it openly or packed in a loot box, and to
 * TrackSupportLootGranted. TryGetValidSupportLootReward is the other end: it checks the payload of
 * a box and turns it back into an item.
 */
namespace Dunmere;

/// <summary>What support loot gives: piles and gear, on the board or packed in a loot box.</summary>
public sealed partial class DataManager
{
    /// <summary>Marks a pile that came as support.</summary>
    public const string SupportLootSource = "support_loot";

    /// <summary>The reward packed in a support loot box, or why there is none.</summary>
    public static bool TryGetValidSupportLootReward(SupportLootPayload? payload,
        [NotNullWhen(true)] out LootItemData? reward, out string reason)
    {
        // The first failed test names the reason, and an empty reason means valid. Coins and
        // crystals need an amount above 0, gear is taken without a look at its amount, and other
        // kinds are refused.
        reason = payload is null ? "missing_payload"
            : string.IsNullOrWhiteSpace(payload.id) ? "missing_id"
            : payload.reward switch
            {
                null => "missing_reward",
                { kind: LootItemKind.Gear } => "",
                { kind: LootItemKind.Coins } coins => coins.amount > 0 ? "" : "invalid_coin_amount",
                { kind: LootItemKind.Crystals } crystals => crystals.amount > 0 ? "" : "invalid_crystal_amount",
                { kind: var kind } => $"unsupported_reward_kind_{kind}",
            };
        // An empty reason proves that payload and reward are both there, which is what the
        // null-forgiving marks rely on.
        reward = reason.Length == 0 ? payload!.reward!.ToLootItem() : null;
        return reward is not null;
    }

    /// <summary>The whole package of a rule; none when any part of it cannot be made.</summary>
    private List<LootItemData>? CreateSupportLootRewards(SupportLootRuleConfig rule)
    {
        var items = new List<LootItemData>(rule.r.Count);
        foreach (var reward in rule.r)
        {
            // One failure discards the items made so far: if the coins succeed and the gear
            // doesn't, the player gets neither. No reward is skipped, so items[j] belongs to
            // rule.r[j].
            if (CreateSupportLootReward(reward, rule.Id) is not { } item)
            {
                LogSupportLootDebug($"package_creation_failed; rule_id={rule.Id};reward_index={items.Count + 1}");
                return null;
            }
            items.Add(item);
        }
        return items;
    }

    private LootItemData? CreateSupportLootReward(SupportLootRewardConfig reward, string ruleId)
    {
        // Gear uses only the level bonus b, currency only the amount a. Normalize admits three
        // words, so what is neither gear nor coins is crystals.
        if (reward.r == "gear") return CreateSupportGear(reward.b, ruleId);
        // Normalize lets an amount of 0 pass; it fails here, and the whole package with it.
        if (reward.a <= 0) return null;
        var pile = CurrencyItem(reward.r == "coins" ? LootItemKind.Coins : LootItemKind.Crystals, reward.a);
        pile.currencySource = SupportLootSource;
        return pile;
    }

    /// <summary>Gear that beats what the hero wears; none when no type gives any.</summary>
    private LootItemData? CreateSupportGear(int levelBonus, string ruleId)
    {
        // Equal bounds fix the bonus at exactly levelBonus, and the four gear types get the same
        // weight.
        var channel = new GearOfferChannelConfig
        {
            min_level_bonus = levelBonus, max_level_bonus = levelBonus, sword_weight = 1, shield_weight = 1,
            armor_weight = 1, bow_weight = 1,
        };
        var item = CreateUpgradeOffer("support", channel, Math.Max(1, Logic.Level + levelBonus), ruleId, null);
        if (item is null)
        {
            LogSupportLootDebug($"reward_creation_failed; rule_id={ruleId};reason=no_gear_upgrade_candidate");
            return null;
        }
        // The item was made as an offer. It becomes plain gear here, without the offer data,
        // before it reaches the chest or a box.
        item.kind = LootItemKind.Gear;
        item.gearOffer = null;
        return item;
    }

    /// <summary>
    /// The index counts from 0 and must be the item's position in rule.r, since the delivery flag x
    /// is read from there.
    /// </summary>
    private void AddSupportLootReward(SupportLootRuleConfig rule, int index, LootItemData item)
    {
        var isPacked = rule.r[index].x;
        // The box carries the rule's id along with the reward, because a payload without an id is
        // refused when it is checked.
        if (isPacked)
            chest.Add(new LootItemData
            {
                kind = LootItemKind.LootContainer,
                value = LootContainerPrefix,
                iconIndex = 0,
                supportLoot = new SupportLootPayload { id = rule.Id, reward = SupportLootRewardData.FromLootItem(item) },
            });
        else chest.Add(item);
        if (isPacked)
            LogSupportLootContainerDebug("spawn_support", chest.Count - 1, chest[^1], $"rule_id={rule.Id};reward_index={index + 1}");
        LogSupportLootDebug($"reward_added; rule_id={rule.Id};reward_index={index + 1};type={rule.r[index].r}"
            + $";delivery={(isPacked ? "lootbox" : "board")};kind={item.kind};amount={item.amount};chest_count={chest.Count}");
    }

    private static void TrackSupportLootGranted(SupportLootRuleConfig rule, int markerIndex, int reachCount, int index, LootItemData item)
    {
        // One event goes out for each item, not for each rule: a package of three sends
        // reward_index 1, 2 and 3, each with reward_count 3.
        DunmereAnalyticsEvents.SendEvent("support_loot_granted",
            $"rule_id={rule.Id};marker_index={markerIndex};milestone_count={rule.c};reach_count={reachCount}"
            + $";reward_index={index + 1};reward_count={rule.r.Count};{DunmereAnalyticsEvents.Context}"
            + $"delivery={(rule.r[index].x ? "lootbox" : "board")}"
            + $";gear_type={(item.kind == LootItemKind.Gear ? item.gearType : "none")};gear_power={AmountOf(LootItemKind.Gear)}"
            + $";coins={AmountOf(LootItemKind.Coins)};crystals={AmountOf(LootItemKind.Crystals)};");

        // Gives 0 for kinds other than the item's own, so a pile of 500 coins reports
        // gear_power=0, coins=500 and crystals=0.
        int AmountOf(LootItemKind kind) => item.kind == kind ? item.amount : 0;
    }
}
