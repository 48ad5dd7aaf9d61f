namespace Dunmere;

/// <summary>The rolls of the forge: gear for nothing, for coins or for crystals.</summary>
public sealed partial class DataManager
{
    /// <summary>One roll of a forge profile, or none when it landed on no item.</summary>
    public LootItemData? CreateGamblerLootItem(DropRewardSettings.RewardSettings? profile, out bool magicUsed)
    {
        magicUsed = false;
        if (profile is null) return null;
        var paidWithCrystals = IsCrystalsReward(profile);
        var jackpot = paidWithCrystals && ShouldTriggerCrystalJackpot(dropRewardSettings?.crystalJackpot);
        if (RollForgeItem(profile, null, jackpot, jackpot, out magicUsed, out var level, out var topRarity) is not { } item) return null;
        if (!paidWithCrystals) return item;

        if (ShouldApplyCrystalIntroBonus())
        {
            var bonus = CreateCrystalIntroBonusItem(profile, topRarity, jackpot, level);
            if (IsCrystalIntroBonusBetter(bonus, item))
            {
                item = bonus!;
                magicUsed = item.rarity > 0;
            }
            IncrementCrystalIntroBonusCount();
        }
        UpdateCrystalJackpotState(dropRewardSettings?.crystalJackpot, item);
        return item;
    }

    public int CreateGamblerChestValue(DropRewardSettings.RewardSettings? profile) => CreateGamblerChestValue(profile, out _);

    /// <summary>The value of one forge roll, 0 for no item.</summary>
    public int CreateGamblerChestValue(DropRewardSettings.RewardSettings? profile, out bool magicUsed, bool forceMagic = false)
    {
        magicUsed = false;
        if (profile is null) return 0;
        var slot = GetRandomWeightedIndex(BuildDropWeights(profile, Logic.FoundBow, stackalloc int[5]));
        return RollGear(slot, 0, profile, Logic.Level, forceMagic ? true : null, out magicUsed);
    }

    public void GetGamblerRange(DropRewardSettings.RewardSettings? profile, int lootLevel, out int min, out int max, LootItemType type,
        bool? magicOverride, out bool magicUsed) =>
        GetRewardRange(profile, lootLevel, type, magicOverride, out min, out max, out magicUsed);

    /// <summary>Adds one rolled value to a list that has room. Gives up after twenty rolls without an item.</summary>
    public bool GrantGamblerRewardsToList(DropRewardSettings.RewardSettings? profile, List<int>? target, int maxSlots)
    {
        if (profile is null || target is null) return false;
        for (var attempt = 0; attempt < 20 && target.Count < maxSlots; attempt++)
        {
            if (CreateGamblerChestValue(profile) is not (var value and not 0)) continue;
            target.Add(value);
            QuestEventBus.Raise("collect_item", 1);
            return true;
        }
        return false;
    }

    public bool IsCrystalsReward(DropRewardSettings.RewardSettings? profile) =>
        dropRewardSettings is not null && profile == dropRewardSettings.crystalsReward;

    /// <summary>Raises the power and the extra of a forge item by the perk for stronger forge stats.</summary>
    public void ApplyPrestigeForgeBonus(LootItemData? item)
    {
        if (item is null || GetPrestigeEffectValue(PrestigePerkEffectKey.ForgeStrongerStats) is not (var effect and > 0)) return;
        var factor = 1 + effect / 100f;
        if (TryGetGearType(item, out var type, out var power))
        {
            item.amount = Math.Max(SingleMath.Round(factor * power), 1);
            item.value = GetGearValue(type, item.amount);
        }
        if (IsExtra(item.extra)) item.extra.value *= factor;
    }

    /// <summary>
    /// Rolls a value and builds its item. With <paramref name="forceTopRarity"/> it gets a secondary extra if its type can have one.
    /// </summary>
    private LootItemData? RollForgeItem(DropRewardSettings.RewardSettings profile, int? lootLevel, bool forceTopRarity, bool forceMagic,
        out bool magicUsed, out int level, out bool topRarity)
    {
        topRarity = false;
        level = 0;
        var value = CreateGamblerChestValue(profile, out magicUsed, forceMagic);
        if (value == 0) return null;
        level = lootLevel ?? Logic.Level;
        LootItemExtra? extra = null;
        if (forceTopRarity && TryGetGearType(value, out var type, out _)
            && (extra = BuildSecondaryCoefExtra(type, profile.extra)) is not null)
            magicUsed = topRarity = true;
        var item = CreateLootItemFromValue(value, level, extra, -1, false, profile, magicUsed);
        ApplyPrestigeForgeBonus(item);
        return item;
    }
}
