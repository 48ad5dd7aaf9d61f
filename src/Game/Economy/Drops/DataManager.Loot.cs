namespace Dunmere;

/// <summary>The rolls of new gear. The order of the draws is part of the rules.</summary>
public sealed partial class DataManager
{
    // A roll's slot index: 0 for nothing, else the type plus one.
    private const int BowSlotIndex = (int)LootItemType.Bow + 1;

    /// <summary>The sequential pick of the whole economy. When all weights are 0 the last index comes out.</summary>
    public static int GetRandomWeightedIndex(params ReadOnlySpan<int> weights)
    {
        var remaining = 0;
        foreach (var weight in weights) remaining += weight;
        for (var i = 0; i < weights.Length - 1; i++)
        {
            if (Chance.Range(0, remaining) < weights[i]) return i;
            remaining -= weights[i];
        }
        return Math.Max(weights.Length - 1, 0);
    }

    public DropRewardSettings.RewardSettings? GetDropQualitySettings() => dropRewardSettings?.dropReward;
    public DropRewardSettings.RewardSettings? GetLootboxQualitySettings() => dropRewardSettings?.lootboxReward;

    /// <summary>The slot weights of battle drops, none without settings.</summary>
    public int[] GetDropWeights(bool hasBow) =>
        GetDropQualitySettings() is { } profile ? BuildDropWeights(profile, hasBow, new int[5]).ToArray() : [];

    /// <summary>Rolls one piece of gear onto the board.</summary>
    /// <param name="r">1 to 4 for a fixed slot, 0 to draw one.</param>
    /// <param name="power">Replaces the rolled power when not 0.</param>
    /// <param name="magic">Forces the magic range.</param>
    /// <param name="isFromBattle">Only a battle counts that its stage was played again.</param>
    public void GenerateChest(int r, int power, bool magic, bool isFromBattle = false)
    {
        if (RollDrop(r, power, magic, isFromBattle) is not { } item) return;
        chest.Add(item);
        SaveBoard();
        QuestEventBus.Raise("collect_item", 1);
    }

    /// <summary>Rolls the first bow and puts it on at once.</summary>
    public bool GenerateAndEquipFirstBow(int power)
    {
        if (RollDrop(BowSlotIndex, power, false) is not { } bow) return false;
        AddChest(EquipFromGamblerItem(bow));
        QuestEventBus.Raise("collect_item", 1);
        return true;
    }

    public int CreateChestValue(int r, int power, bool magic, DropRewardSettings.RewardSettings? qualitySettings) =>
        CreateChestValue(r, power, magic, qualitySettings, out _);

    /// <summary>The roll itself: an item value, or 0 for nothing. The draws of the range happen for a fixed power as well.</summary>
    public int CreateChestValue(int r, int power, bool magic, DropRewardSettings.RewardSettings? qualitySettings, out bool magicUsed,
        bool isFromBattle = false)
    {
        magicUsed = false;
        var level = isFromBattle ? GetLootGenerationLevel() : Logic.Level;
        qualitySettings ??= GetDropQualitySettings();
        if (r == 0)
        {
            if (GetDropQualitySettings() is not { } drops) return 0;
            Span<int> weights = stackalloc int[5];
            var kinds = BuildDropWeights(drops, Logic.FoundBow, weights);
            // A fight may leave nothing; a magic thing was promised.
            if (magic) weights[0] = 0;
            r = GetRandomWeightedIndex(kinds);
        }
        return RollGear(r, power, qualitySettings, level, magic ? true : null, out magicUsed);
    }

    /// <summary>The power range of a roll. Draws the magic, unless it is given, and then the quality.</summary>
    public void GetRewardRange(DropRewardSettings.RewardSettings? settings, int lootLevel, LootItemType type, bool? magicOverride,
        out int min, out int max, out bool magicUsed)
    {
        magicUsed = magicOverride ?? (settings is not null && Chance.Value < GetEffectiveForgeMagicChance(settings));
        GetBaseRange(lootLevel, type, out min, out max, magicUsed);
        var quality = PickQualityMultiplier(settings);
        min = Math.Max(SingleMath.Round(quality * min), 1);
        max = Math.Max(SingleMath.Round(quality * max), min);
    }

    /// <summary>The powers that fit a hero of that level: a share of the stat he would have.</summary>
    public static void GetBaseRange(int lootLevel, LootItemType type, out int min, out int max, bool magic)
    {
        var stat = type switch
        {
            LootItemType.Sword => Logic.GetConcreteATK(lootLevel),
            LootItemType.Shield => Logic.GetConcreteDEF(lootLevel),
            LootItemType.Armor => Logic.GetConcreteHP(lootLevel),
            _ => Logic.GetConcreteBOW(lootLevel),
        };
        var (low, high) = (type == LootItemType.Bow, magic) switch
        {
            (false, false) => (0.75f, 1f),
            (false, true) => (1.1f, 1.2f),
            (true, false) => (0.5f, 0.75f),
            (true, true) => (0.75f, 1f),
        };
        min = (int)(stat * low);
        max = (int)(stat * high);
    }

    /// <summary>A weighted multiplier of the profile; those above 1 grow or shrink with the forge's own.</summary>
    public float PickQualityMultiplier(DropRewardSettings.RewardSettings? profile)
    {
        if (profile?.qualities is not { Length: > 0 } qualities) return 1;
        var total = 0;
        foreach (var quality in qualities) total += Math.Max(quality.weight, 0);
        if (total <= 0) return 1;
        var r = Chance.Range(0, total);
        foreach (var quality in qualities)
        {
            var weight = Math.Max(quality.weight, 0);
            if (r < weight) return ApplyForgeQualityMultiplier(quality.multiplier, GetForgeQualityMultiplier(profile));
            r -= weight;
        }
        return 1;
    }

    public static float ApplyForgeQualityMultiplier(float baseMultiplier, float qualityMultiplier) => baseMultiplier switch
    {
        <= 0 => 1,
        <= 1 => baseMultiplier,
        _ => (baseMultiplier - 1) * Math.Clamp(qualityMultiplier, 0.25f, 1.5f) + 1,
    };

    /// <summary>How a bow's power is shown and shot: the power of each arrow, and how many there are.</summary>
    public static (int Power, int Arrows) GetBowPower(int power) => power switch
    {
        < 2000 => (power, 1),
        < 8000 => ((int)(power * 0.6f), 2),
        _ => ((int)(power * 0.5f), 3),
    };

    internal LootItemData? RollDrop(int r, int power, bool magic, bool isFromBattle = false)
    {
        var level = isFromBattle ? GetLootGenerationLevel() : Logic.Level;
        var profile = GetDropQualitySettings();
        var value = CreateChestValue(r, power, magic, profile, out var magicUsed, isFromBattle);
        return value == 0 ? null : CreateLootItemFromValue(value, level, null, -1, false, profile, magicUsed);
    }

    private int RollGear(int slotIndex, int fixedPower, DropRewardSettings.RewardSettings? profile,
        int level, bool? magic, out bool magicUsed)
    {
        magicUsed = false;
        if (slotIndex is < 1 or > BowSlotIndex) return 0;
        var type = (LootItemType)(slotIndex - 1);
        GetRewardRange(profile, level, type, magic, out var min, out var max, out magicUsed);
        var power = Chance.Range(min, max);
        return PrefixOf(type) + (fixedPower != 0 ? fixedPower : power);
    }

    /// <summary>Nothing, sword, shield, armor and, once it is found, the bow.</summary>
    private static ReadOnlySpan<int> BuildDropWeights(DropRewardSettings.RewardSettings profile, bool hasBow, Span<int> weights)
    {
        weights[0] = Math.Max(profile.noneWeight, 0);
        weights[1] = Math.Max(profile.swordWeight, 0);
        weights[2] = Math.Max(profile.shieldWeight, 0);
        weights[3] = Math.Max(profile.armorWeight, 0);
        weights[4] = Math.Max(profile.bowWeight, 0);
        return weights[..(hasBow ? 5 : 4)];
    }
}
