/*
 * Rolls the gear inside an offer and attaches the terms on which it can be claimed.
 * CreateLockedGearOffer settles the loot level; a rewarded source then tries type after type until
 * one is an upgrade, while others draw a single type by weight. CreateLockedGearOfferForType rolls
 * power, extra stat and rarity, and adds a GearOfferPayload with id, prices and expiry. The source
 * text steers these rolls: "paid" gets the better odds, anything else the rewarded ones. Nothing
 * here puts the item on the board; that is left to the caller.
 */
namespace Dunmere;

/// <summary>The gear of an offer: rolled in the upper part of its range, and always with an extra stat.</summary>
public sealed partial class DataManager
{
    /// <summary>
    /// Seven days: 7 * 24 * 60 minutes.
    /// </summary>
    private const int LongestOfferMinutes = 10_080;

    /// <summary>
    /// An offer of a weighted type. A rewarded one must beat what the hero wears, so that no ad is watched for nothing.
    /// </summary>
    /// <param name="baseLootLevel">The level that the bonus comes on top of; 0 for the hero's.</param>
    public LootItemData? CreateLockedGearOffer(
        string source, GearOfferChannelConfig? channel, string context, int baseLootLevel, PaidGearOfferTierConfig? paidTier)
    {
        if (channel is null) return null;
        // A tier's range replaces the channel's. The + 1 lets the highest bonus itself be rolled,
        // as the upper end is left out.
        var bonus = paidTier is null
            ? Chance.Range(channel.min_level_bonus, channel.max_level_bonus + 1)
            : Chance.Range(paidTier.min_level_bonus, paidTier.max_level_bonus + 1);
        // Hero level 12 with a bonus of 3 gives 15. A negative bonus can't push the level below 1.
        var level = Math.Max(bonus + Math.Max(baseLootLevel > 0 ? baseLootLevel : Logic.Level, 1), 1);
        if (IsSource(source, "rewarded")) return CreateUpgradeOffer(source, channel, level, context, paidTier);
        return PickGearOfferType(channel) is { } type
            ? CreateLockedGearOfferForType(source, channel, type, level, GetDropQualitySettings(), context, paidTier)
            : null;
    }

    /// <summary>The first offer that beats what the hero wears, its types tried in a weighted random order; none when none does.</summary>
    private LootItemData? CreateUpgradeOffer(
        string source, GearOfferChannelConfig channel, int level, string context, PaidGearOfferTierConfig? paidTier)
    {
        var types = BuildGearOfferTypes(channel);
        ShuffleGearOfferTypes(channel, types);
        // The sequence is lazy: a type is rolled only after the ones before it have failed, and
        // rolling stops at the first upgrade.
        return types
            .Select(type => CreateLockedGearOfferForType(source, channel, type, level, GetDropQualitySettings(), context, paidTier))
            .FirstOrDefault(IsLockedGearOfferUpgrade);
    }

    public LootItemData CreateLockedGearOfferForType(string source, GearOfferChannelConfig channel, LootItemType type,
        int targetLootLevel, DropRewardSettings.RewardSettings? rewardSettings, string context, PaidGearOfferTierConfig? paidTier)
    {
        GetRewardRange(rewardSettings, targetLootLevel, type, true, out var min, out var max, out var magicUsed);
        var power = PickGearOfferPower(min, max, source);
        // Supplies the base item and perhaps an extra stat; kind, type, amount and rarity are
        // overwritten below.
        var item = CreateLootItemFromValue(GetGearValue(type, power), targetLootLevel, null, -1, false, rewardSettings, magicUsed);
        if (!IsExtra(item.extra)) item.extra = CreateGearOfferExtra(type, power, rewardSettings?.extra, source);
        // Runs after both ways of getting an extra, so flat health or defence is replaced wherever
        // it came from.
        item.extra = NormalizePaidGearOfferExtra(item.extra, rewardSettings?.extra, source);
        item.kind = LootItemKind.LockedGearOffer;
        item.gearType = type;
        item.amount = power;
        // Comes after the extra is final, because the rarity is computed from it.
        item.rarity = PickGearOfferRarity(ComputeRarity(item.extra, magicUsed), source);

        var minutes = GetGearOfferTtlMinutes(channel);
        // Product and crystal price are stored with the item. A paid offer without a tier gets a
        // crystal price of 0, not the channel's.
        item.gearOffer = new GearOfferPayload
        {
            id = BuildGearOfferId(source),
            source = source,
            context = context,
            tierId = paidTier?.id ?? "",
            adGiftName = (channel as RewardedGearOfferChannelConfig)?.ad_gift_name ?? "",
            purchaseName = paidTier?.purchase_name ?? "",
            crystalPrice = paidTier?.crystal_price ?? (IsSource(source, "paid") ? 0 : channel.crystal_price),
            createdWorld = GetCurrentRebirthCycleStage(),
            createdHeroLevel = Math.Max(Logic.Level, 1),
            targetLootLevel = targetLootLevel,
            prestigeLevel = Math.Max(Logic.PrestigeLevel, 0),
            expiresAtUnix = minutes > 0 ? Clock.UnixSeconds + minutes * 60L : 0,
        };
        LogGearOfferLifetime("created", item.gearOffer);
        return item;
    }

    /// <summary>The types that a channel offers; bows only once the player has found one.</summary>
    public static List<LootItemType> BuildGearOfferTypes(GearOfferChannelConfig channel) =>
        [.. Enum.GetValues<LootItemType>().Where(type => channel.WeightOf(type) > 0 && (type != LootItemType.Bow || Logic.FoundBow))];

    /// <summary>One of the types that the channel may offer, by their weights; none when it may offer nothing.</summary>
    public static LootItemType? PickGearOfferType(GearOfferChannelConfig channel) =>
        BuildGearOfferTypes(channel) is { Count: > 0 } types ? PickWeightedGearOfferType(channel, types) : null;

    public static void CopyGearOfferTypeWeights(GearOfferChannelConfig? source, GearOfferChannelConfig? destination)
    {
        // Only the four weights are copied; the destination's other settings stay. With either
        // side missing nothing happens.
        if (source is null || destination is null) return;
        (destination.sword_weight, destination.shield_weight) = (source.sword_weight, source.shield_weight);
        (destination.armor_weight, destination.bow_weight) = (source.armor_weight, source.bow_weight);
    }

    /// <summary>Puts types into a random order, in which the heavier ones tend to come first.</summary>
    public static void ShuffleGearOfferTypes(GearOfferChannelConfig channel, List<LootItemType> types)
    {
        for (var i = 0; i < types.Count - 1; i++)
        {
            // Draws from the types not yet placed and swaps the result into position i. The search
            // starts at i, so places already settled are never touched.
            var j = types.IndexOf(PickWeightedGearOfferType(channel, types[i..]), i);
            (types[i], types[j]) = (types[j], types[i]);
        }
    }

    public static LootItemType PickWeightedGearOfferType(GearOfferChannelConfig channel, List<LootItemType> types)
    {
        var total = types.Sum(channel.WeightOf);
        // Without any weight the first type is taken, so the list must not be empty.
        if (total <= 0) return types[0];
        var r = Chance.Range(0, total);
        // Each weight is subtracted until r falls below 0. With weights 3 and 1, r runs from 0 to
        // 3: 0 to 2 pick the first type, 3 the second.
        return types.Find(type => (r -= channel.WeightOf(type)) < 0);
    }

    public static int PickGearOfferPower(int min, int max, string source)
    {
        var low = Math.Max(min, 1);
        var high = Math.Max(max, low);
        // Share of the range that is cut off at the bottom. For 10 to 20, paid gear rolls 19 to 20
        // and other gear 16 to 20.
        var share = IsSource(source, "paid") ? 0.82f : 0.55f;
        var floor = Math.Clamp((int)MathF.Ceiling(low + (high - low) * share), low, high);
        return Chance.Range(floor, high + 1);
    }

    public int PickGearOfferRarity(int baseRarity, string source)
    {
        var isPaid = IsSource(source, "paid");
        var r = Chance.Value;
        // Paid chances are 15% for +3, 30% for +2, 40% for +1 and 15% for none; otherwise 10% for
        // +2, 30% for +1 and 60% for none.
        var bonus = isPaid
            ? r < 0.15f ? 3 : r < 0.45f ? 2 : r < 0.85f ? 1 : 0
            : r < 0.10f ? 2 : r < 0.40f ? 1 : 0;
        // The last index of colorSlot, so that a rarity never exceeds the frames there are; 5 when
        // none are set.
        var top = colorSlot is { Length: > 0 } frames ? frames.Length - 1 : 5;
        return Math.Clamp(bonus + Math.Max(baseRarity, isPaid ? 2 : 1), 0, top);
    }

    public static LootItemExtra? CreateGearOfferExtra(LootItemType type, int power,
        DropRewardSettings.ExtraSettings? settings, string source)
    {
        if (settings is null) return null;
        var isPaid = IsSource(source, "paid");
        var coefficient = Math.Max(settings.baseCoefWeight, isPaid ? 0 : 1);
        var secondary = Math.Max(settings.secondaryCoefWeight, 0) * (isPaid ? 2 : 1);
        // At least 1, which keeps the total above 0 even when all weights are 0.
        var value = Math.Max(settings.baseValueWeight, 1);
        var r = Chance.Range(0, coefficient + secondary + value);
        if (r < coefficient) return BuildBaseCoefExtra(type, settings);
        // Paid weights of 2, 1 and 3 for coefficient, secondary and value become 2, 2 and 3: r of
        // 0 to 1 gives a base percent, 2 to 4 a flat value, 5 to 6 a secondary stat. A secondary
        // stat that can't be built falls back to the flat value.
        return (r < coefficient + value ? null : BuildSecondaryCoefExtra(type, settings)) ?? BuildBaseValueExtra(type, power, settings);
    }

    /// <summary>Points of health and defence lose their worth as the hero grows: paid gear gives percents instead.</summary>
    public static LootItemExtra? NormalizePaidGearOfferExtra(LootItemExtra? extra,
        DropRewardSettings.ExtraSettings? settings, string source)
    {
        if (settings is null || !IsSource(source, "paid") || extra?.key is not ("hp_val" or "def_val")) return extra;
        // The percent is rolled afresh; the old points have no influence on it.
        return new LootItemExtra
        {
            key = extra.key == "hp_val" ? "hp_coef" : "def_coef",
            value = RollTenths(settings.baseCoefMin, settings.baseCoefMax),
        };
    }

    /// <summary>The offer beats what the hero wears in its slot.</summary>
    public bool IsLockedGearOfferUpgrade(LootItemData? item) =>
        item is not null
        && (!TryGetGearType(equippedItems.ElementAtOrDefault(SlotOf(item.gearType)), out var type, out var power)
            || type != item.gearType || item.amount > power);

    /// <summary>
    /// 0 means that the offer does not expire; longer times are cut to LongestOfferMinutes.
    /// </summary>
    private static int GetGearOfferTtlMinutes(GearOfferChannelConfig channel) => Math.Clamp(channel switch
    {
        RewardedGearOfferChannelConfig rewarded => rewarded.ttl_minutes,
        PaidGearOfferChannelConfig paid => paid.ttl_minutes,
        _ => 0,
    }, 0, LongestOfferMinutes);

    private static string BuildGearOfferId(string source) =>
        string.Create(CultureInfo.InvariantCulture, $"{source}_{Clock.UtcNow.Ticks}_{Chance.Range(1000, 9999)}");

    private static bool IsSource(string? source, string name) => string.Equals(source, name, StringComparison.OrdinalIgnoreCase);
}
