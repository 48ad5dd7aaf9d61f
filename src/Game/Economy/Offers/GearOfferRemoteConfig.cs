namespace Dunmere;

/// <summary>
/// What is offered to the player as he goes on, and when: gear and currency on the loot board, and new features of the hub.
/// Written by designers as the document "progression_offer_config_json".
/// </summary>
public sealed class GearOfferRemoteConfig
{
    public bool enabled = true;

    // Features that unlock at a progress step. 0 leaves a feature to its stage, below 0 does so for the glamour hall.
    public int forge_unlock_step = 2;
    public int booster_double_damage_unlock_step = 4;
    public int booster_double_hp_unlock_step = 6;
    public int booster_xp_unlock_step = 8;
    public int glamour_unlock_step;
    public int glamour_min_prestige = 1;

    public FeatureUnlockConfig? feature_unlocks = new();
    public RewardedGearOfferChannelConfig? rewarded = new();
    public RecoveryGearOfferChannelConfig? recovery;
    public PaidGearOfferChannelConfig? paid = new();
    public RewardedCurrencyOfferConfig? rewarded_currency = new();
}

/// <summary>How the gear of one kind of offer is rolled.</summary>
public class GearOfferChannelConfig
{
    public bool enabled;

    /// <summary>Levels of loot on top of the hero's.</summary>
    public int min_level_bonus = 3;
    public int max_level_bonus = 3;

    public int crystal_price;
    public int sword_weight = 1;
    public int shield_weight;
    public int armor_weight = 1;
    public int bow_weight;

    /// <summary>Ads a day (UTC); 0 for none. Only counts where gear is given for ads.</summary>
    public int rewarded_claim_daily_cap;

    /// <summary>Purchases for crystals a day (UTC); 0 for none. Only counts where gear is sold.</summary>
    public int crystal_claim_daily_cap;

    // Documents may set these, and nothing heeds them.
    public float spawn_chance;
    public int legacy_ttl_minutes;
    public int cooldown_minutes;
    public int daily_cap;
    public int legacy_min_prestige;
    public bool one_per_prestige;

    public int WeightOf(LootItemType type) => type switch
    {
        LootItemType.Sword => sword_weight,
        LootItemType.Shield => shield_weight,
        LootItemType.Armor => armor_weight,
        LootItemType.Bow => bow_weight,
        _ => 0,
    };
}

/// <summary>Gear for watching an ad.</summary>
public sealed class RewardedGearOfferChannelConfig : GearOfferChannelConfig
{
    public string ad_gift_name = "gearOffer";
    public int min_step;
    public int battles_per_offer = 5;

    /// <summary>0 for offers that stay.</summary>
    public int ttl_minutes = 60;

    /// <summary>Documents may set it, and nothing heeds it.</summary>
    public int min_world;

    public RewardedGearOfferChannelConfig() => rewarded_claim_daily_cap = 3;
}

/// <summary>Gear for a player who was stuck. No longer made; boards of old saves may hold some.</summary>
public sealed class RecoveryGearOfferChannelConfig : GearOfferChannelConfig
{
    // Documents may set these, and nothing heeds them.
    public int min_world;
    public int death_streak_threshold;
    public int progress_bucket_tolerance;
}

/// <summary>Gear for real money, or for crystals.</summary>
public sealed class PaidGearOfferChannelConfig : GearOfferChannelConfig
{
    public int min_prestige;

    /// <summary>The last world with such offers; 0 for no end.</summary>
    public int last_offer_world = 7;

    public int max_per_prestige = 1;
    public int battles_per_offer = 3;

    public int ttl_minutes = 60;

    public List<PaidGearOfferTierConfig> tiers =
    [
        new(),
        new()
        {
            id = "tier_2", min_world = 3, max_world = 5, purchase_name = "gear_offer_2", crystal_price = 90,
            min_level_bonus = 35, max_level_bonus = 45,
        },
        new()
        {
            id = "tier_3", min_world = 6, max_world = 7, purchase_name = "gear_offer_3", crystal_price = 120,
            min_level_bonus = 50, max_level_bonus = 60,
        },
    ];

    public PaidGearOfferChannelConfig() => crystal_claim_daily_cap = 3;
}

/// <summary>What is sold in a range of worlds.</summary>
public sealed class PaidGearOfferTierConfig
{
    public string id = "tier_1";
    public int min_world = 1;
    public int max_world = 2;
    public string purchase_name = "gear_offer";
    public int crystal_price = 60;
    public int min_level_bonus = 20;
    public int max_level_bonus = 30;
}

/// <summary>Coins or crystals on the loot board for watching an ad.</summary>
public sealed class RewardedCurrencyOfferConfig
{
    public bool enabled;
    public int min_step = 10;
    public int battles_per_offer = 5;
    public int coins_weight = 1;
    public int crystals_weight;

    /// <summary>Battles until the next offer after one was sent away.</summary>
    public int dismiss_battles = 3;
}
