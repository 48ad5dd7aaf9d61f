namespace Dunmere;

/// <summary>Gear in the shop for real money: who sees it, and what is rolled. The document "direct_gear_offer_config_json".</summary>
public sealed class DirectGearOfferShopConfig
{
    public bool enabled = true;
    public bool require_first_start_complete = true;
    public int min_step = 8;
    public int min_prestige;

    /// <summary>-1 for no limit.</summary>
    public int max_prestige = -1;

    // A place that was sold fills again after so many minutes or so many battles, whichever comes first.
    public int refresh_minutes = 60;
    public int refresh_battles = 5;

    /// <summary>0 for no limit.</summary>
    public int max_purchases_per_day = 3;

    /// <summary>The groups of players, by what they have bought, that see the gear; everybody when there is none.</summary>
    public List<string> allowed_segments = [];

    public List<DirectGearOfferShopTierConfig> tiers = [];

    internal static DirectGearOfferShopConfig BuildDefault() => new()
    {
        tiers =
        [
            new(),
            new() { id = "tier_2", purchase_name = "gear_offer_2", min_level_bonus = 20, max_level_bonus = 30 },
            new() { id = "tier_3", purchase_name = "gear_offer_3", min_level_bonus = 35, max_level_bonus = 45 },
        ],
    };

    internal static bool TryNormalize(DirectGearOfferShopConfig? config, out string error)
    {
        error = config is null ? "config is missing" : config.enabled ? config.Normalize() : "";
        return error.Length == 0;
    }

    /// <summary>Brings the values into their bounds. Returns what is wrong beyond that.</summary>
    private string Normalize()
    {
        if (tiers.Count == 0) return "tiers are missing";
        min_step = Math.Clamp(min_step, 0, 100_000_000);
        min_prestige = Math.Clamp(min_prestige, 0, 10_000);
        max_prestige = Math.Clamp(max_prestige, -1, 10_000);
        refresh_minutes = Math.Clamp(refresh_minutes, 0, 10_080);
        refresh_battles = Math.Clamp(refresh_battles, 0, 100_000);
        max_purchases_per_day = Math.Clamp(max_purchases_per_day, 0, 1000);
        var (ids, purchases) = (new HashSet<string>(), new HashSet<string>());
        foreach (var tier in tiers)
        {
            if (string.IsNullOrWhiteSpace(tier?.id) || string.IsNullOrWhiteSpace(tier.purchase_name))
                return "tier id or purchase_name is missing";
            tier.Normalize();
            if (!ids.Add(tier.id) || !purchases.Add(tier.purchase_name)) return "tier ids and purchase names must be unique";
            if (tier is { sword_weight: 0, shield_weight: 0, armor_weight: 0, bow_weight: 0 })
                return "each enabled tier needs at least one gear type";
        }
        return "";
    }
}

/// <summary>One place of the shop.</summary>
public sealed class DirectGearOfferShopTierConfig
{
    public string id = "tier_1";
    public bool enabled = true;
    public string purchase_name = "gear_offer";
    public int min_level_bonus = 10;
    public int max_level_bonus = 15;
    public int sword_weight = 60;
    public int shield_weight;
    public int armor_weight;
    public int bow_weight = 10;

    internal void Normalize()
    {
        id = id.Trim();
        purchase_name = purchase_name.Trim();
        min_level_bonus = Math.Clamp(min_level_bonus, 1, 500);
        max_level_bonus = Math.Clamp(max_level_bonus, min_level_bonus, 500);
        sword_weight = Math.Clamp(sword_weight, 0, 1000);
        shield_weight = Math.Clamp(shield_weight, 0, 1000);
        armor_weight = Math.Clamp(armor_weight, 0, 1000);
        bow_weight = Math.Clamp(bow_weight, 0, 1000);
    }
}
