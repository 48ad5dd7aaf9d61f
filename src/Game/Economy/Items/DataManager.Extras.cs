/*
 * Rolls the extra stats of gear, adds them up and reads back what they give. CreateExtraForItem
 * draws by weight between nothing, a coefficient of a base stat, a coefficient of a secondary stat
 * and a flat value, and hands over to the matching Build method. The extra carries its kind as a
 * key such as "def_coef" or "hp_val". AccumulateExtraStats and GetCurrentExtraValue switch on the
 * same keys, so a new one must be added there too, or it counts for nothing.
 */
namespace Dunmere;

/// <summary>The extra stats of gear: their kinds, their values and what they add up to.</summary>
public sealed partial class DataManager
{
    /// <summary>Rolls an extra stat, or none.</summary>
    public static LootItemExtra? CreateExtraForItem(LootItemType type, int power, DropRewardSettings.ExtraSettings? settings)
    {
        if (settings is null) return null;
        // Negative weights count as 0, here and for the secondary stats, so they can't eat into
        // another outcome's share.
        var none = Math.Max(settings.noneWeight, 0);
        var coefficient = Math.Max(settings.baseCoefWeight, 0);
        var secondary = Math.Max(settings.secondaryCoefWeight, 0);
        var total = none + coefficient + secondary + Math.Max(settings.baseValueWeight, 0);
        if (total <= 0) return null;
        // With weights 50, 30, 15 and 5 for none, base, secondary and flat value, a roll of 60
        // leaves 10 after the first step and gives a base coefficient. A roll of 85 leaves 35,
        // then 5, and gives a secondary one; 97 leaves 17 and gives a flat value.
        var r = Chance.Range(0, total);
        if (r < none) return null;
        // Takes the first share off r inside the condition, and the next line relies on that.
        if ((r -= none) < coefficient) return BuildBaseCoefExtra(type, settings);
        // The secondary branch may still give null when the type has no weight for any of its
        // stats.
        return r - coefficient < secondary ? BuildSecondaryCoefExtra(type, settings) : BuildBaseValueExtra(type, power, settings);
    }

    public static LootItemExtra BuildBaseCoefExtra(LootItemType type, DropRewardSettings.ExtraSettings settings) =>
        new() { key = PickBaseCoefKey(type), value = RollTenths(settings.baseCoefMin, settings.baseCoefMax) };

    /// <summary>A percentage of a secondary stat that suits the type; none when the type has no weight for any.</summary>
    public static LootItemExtra? BuildSecondaryCoefExtra(LootItemType type, DropRewardSettings.ExtraSettings? settings)
    {
        if (settings is null) return null;
        // Shields and armor can only get healing. Other types share crit and burn, and a sword has
        // leech besides.
        var healing = type is LootItemType.Shield or LootItemType.Armor;
        var crit = healing ? 0 : Math.Max(settings.critWeight, 0);
        var leech = type == LootItemType.Sword ? Math.Max(settings.leechWeight, 0) : 0;
        var burn = healing ? 0 : Math.Max(settings.burnWeight, 0);
        var total = crit + leech + burn + (healing ? Math.Max(settings.healWeight, 0) : 0);
        if (total <= 0) return null;
        var r = Chance.Range(0, total);
        // Walks through the shares in order: with crit 10, leech 5 and burn 5, a roll of 12 is
        // leech. A weight of 0 leaves an empty share that no roll hits, so shields and armor fall
        // through to healing.
        var key = r < crit ? "crit_coef" : r < crit + leech ? "leech_coef" : r < crit + leech + burn ? "burn_coef" : "heal_coef";
        return new LootItemExtra { key = key, value = RollTenths(settings.secondaryCoefMin, settings.secondaryCoefMax) };
    }

    public static LootItemExtra BuildBaseValueExtra(LootItemType type, int power, DropRewardSettings.ExtraSettings settings)
    {
        var key = PickBaseValueKey(type);
        // The two percentages may come in either order. Power 40 with 0.05 and 0.12 gives 2 and 5,
        // so the call below is Chance.Range(2, 6).
        var low = Math.Max(SingleMath.Round(Math.Min(settings.baseValueMinPct, settings.baseValueMaxPct) * power), 1);
        var high = SingleMath.Round(Math.Max(settings.baseValueMinPct, settings.baseValueMaxPct) * power);
        // At low power high may round to 0 while low is held at 1; taking the larger keeps the
        // range from turning round.
        return new LootItemExtra { key = key, value = Chance.Range(low, Math.Max(high, low) + 1) };
    }

    /// <summary>A stat other than the item's own.</summary>
    public static string PickBaseCoefKey(LootItemType type) => type switch
    {
        LootItemType.Sword or LootItemType.Bow => Chance.Value < 0.5f ? "def_coef" : "hp_coef",
        LootItemType.Shield => Chance.Value < 0.5f ? "atk_coef" : "hp_coef",
        LootItemType.Armor => Chance.Value < 0.5f ? "atk_coef" : "def_coef",
        _ => "atk_coef",
    };

    /// <summary>A stat other than the item's own.</summary>
    public static string PickBaseValueKey(LootItemType type) => type switch
    {
        LootItemType.Sword or LootItemType.Bow => Chance.Value < 0.5f ? "def_val" : "hp_val",
        LootItemType.Shield => Chance.Value < 0.5f ? "atk_val" : "hp_val",
        LootItemType.Armor => Chance.Value < 0.5f ? "atk_val" : "def_val",
        _ => "atk_val",
    };

    /// <summary>
    /// Halves go to the even digit, as MathF.Round does by default: 0.25 becomes 0.2.
    /// </summary>
    public static float RoundToTenths(float value) => MathF.Round(value * 10) / 10;

    /// <summary>Adds one extra stat to running totals.</summary>
    public static void AccumulateExtraStats(LootItemExtra? extra, ref int atk, ref int def, ref int hp, ref float atkCoef,
        ref float defCoef, ref float hpCoef, ref float critCoef, ref float regenCoef, ref float leechCoef, ref float burnCoef)
    {
        // A value of about 0 adds nothing. Below, flat values are rounded to whole numbers,
        // coefficients are added as they are, and an unknown key changes no total.
        if (!IsExtra(extra) || SingleMath.Approximately(extra.value, 0)) return;
        switch (extra.key)
        {
            case "atk_val": atk += SingleMath.Round(extra.value); break;
            case "def_val": def += SingleMath.Round(extra.value); break;
            case "hp_val": hp += SingleMath.Round(extra.value); break;
            case "atk_coef": atkCoef += extra.value; break;
            case "def_coef": defCoef += extra.value; break;
            case "hp_coef": hpCoef += extra.value; break;
            case "crit_coef": critCoef += extra.value; break;
            case "heal_coef": regenCoef += extra.value; break;
            case "leech_coef": leechCoef += extra.value; break;
            case "burn_coef": burnCoef += extra.value; break;
        }
    }

    /// <summary>What all sources of one extra kind give the hero now.</summary>
    public static float GetCurrentExtraValue(string? key) => key switch
    {
        "atk_val" => Logic.ATKExtra,
        "def_val" => Logic.DEFExtra,
        "hp_val" => Logic.HPExtra,
        "atk_coef" => Logic.ATKExtraCoef,
        "def_coef" => Logic.DEFExtraCoef,
        "hp_coef" => Logic.HPExtraCoef,
        "crit_coef" => Logic.CritExtraCoef,
        "heal_coef" => Logic.RegenExtraCoef,
        "leech_coef" => Logic.LeechExtraCoef,
        "burn_coef" => Logic.BurnExtraCoef,
        _ => 0,
    };

    /// <summary>What the worn piece of a type gives of one extra kind.</summary>
    public float GetEquippedExtraValue(string? key, LootItemType type) =>
        !string.IsNullOrEmpty(key) && equippedItems[SlotOf(type)]?.extra is { } extra
        && string.Equals(extra.key, key, StringComparison.OrdinalIgnoreCase) ? extra.value : 0;

    /// <summary>
    /// The bounds are put in order and rounded before the roll, and the result once more after it:
    /// 3.14 and 1.26 roll between 1.3 and 3.1, and 2.47 becomes 2.5.
    /// </summary>
    private static float RollTenths(float a, float b) =>
        RoundToTenths(Chance.Range(RoundToTenths(Math.Min(a, b)), RoundToTenths(Math.Max(a, b))));
}
