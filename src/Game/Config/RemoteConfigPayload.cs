namespace Dunmere;

/// <summary>
/// Every remote value of the game with its built-in default, typed but not yet clamped. Its JSON form is also the
/// snapshot that the next run starts with, so the names of its fields are stored data.
/// </summary>
public sealed class RemoteConfigPayload
{
    public bool ADS_Banner_Active;
    public int ADS_Banner_FirstLevel = 3;
    public bool ADS_Inter_Active = true;
    public int ADS_Inter_FirstLevel = 10;
    public int ADS_Inter_Delay = 60;
    public int ADS_Inter_Count;
    public int ADS_Inter_RewardedBonusDelay = 180;

    // Minutes.
    public int booster_levelUp_cooldown = 30;
    public int booster_getSkill_cooldown = 120;
    public int booster_getChest_cooldown = 240;
    public int booster_doubleDamage_cooldown = 60;
    public int booster_doubleHP_cooldown = 50;
    public int BoosterXP_Timer = 2;
    public int booster_xp_cooldown = 45;
    public int booster_doubleDamage_active_timer = 2;
    public int booster_doubleHP_active_timer = 2;

    // A booster runs for some minutes instead of a number of battles.
    public bool booster_doubleDamage_use_timer;
    public bool booster_doubleHP_use_timer;
    public bool booster_xp_use_timer;

    // Minutes until the next speed-up for an ad.
    public float booster_levelUp_ads_timer = 1;
    public float booster_getSkill_ads_timer = 2;
    public float booster_getChest_ads_timer = 3;
    public float booster_doubleDamage_ads_timer = 1;
    public float booster_doubleHP_ads_timer = 1;
    public float booster_xp_ads_timer = 1;

    // Speed-ups in each interval; 0 sets no cap.
    public int booster_levelUp_ads_cap = 3;
    public int booster_getSkill_ads_cap = 3;
    public int booster_getChest_ads_cap = 3;
    public int booster_doubleDamage_ads_cap = 3;
    public int booster_doubleHP_ads_cap = 3;
    public int booster_xp_ads_cap = 3;
    public int generateMagic_ads_cap = 3;
    public int booster_ads_cap_reset_hours = 24;
    public int booster_crystals_cap_reset_hours = 24;
    public int booster_levelUp_coins_cap;
    public int booster_getSkill_coins_cap;
    public int booster_getChest_coins_cap;
    public int booster_doubleDamage_crystals_cap;
    public int booster_doubleHP_crystals_cap;
    public int booster_xp_crystals_cap;

    public string shop_free_coins_config_json = "";
    public string shop_free_crystals_config_json = "";

    public float resurrect_ads_timer = 10;
    public int resurrect_ads_cap = 1;
    public int resurrect_ads_cap_reset_hours = 24;
    public int resurrect_crystals_cap;
    public int resurrect_crystals_cap_reset_hours = 24;
    public int magic_timer = 15;
    public int magic_firstLevel = 10;

    public bool ShopGemsProfitPercent = true;
    public bool ShopCoinsProfitPercent = true;
    public int RateMenu_GoodRate_CountStars = 4;
    public int RateMenu_Delay = 10;

    /// <summary>Has no remote key: it is on for everybody.</summary>
    public bool EquipHelper = true;
    public bool TextPointHelper = true;
    public bool TextDefenceHelper;

    public float BoosterDoubleAtkMultiplier = 1.3f;
    public float BoosterDoubleHpMultiplier = 1.3f;
    public float BoosterXPMultiplier = 2;
    public float CoinsDropRewardMultiplier = 1.5f;
    public float CoinsDailyRewardMultiplier = 2;
    public float CoinsQuestRewardMultiplier = 2;
    public float CoinsGreedTotemRewardMultiplier = 1.5f;

    /// <summary>Highest rebirth that still makes enemies stronger; negative for no limit.</summary>
    public int PrestigeEnemyScalingMaxRebirthLevel = -1;

    /// <summary>Gates that need at least this many rebirths, and two or more, are open; 0 leaves all closed.</summary>
    public int PrestigeGateDisableFromRebirthLevel;

    public bool SkillRewardAutoOpenOnlyDuringTutorial;
    public bool currencyPriceUseBaseColorOnInsufficient;
    public bool currencyAffordabilityNotesEnabled = true;

    // Whole documents, kept as text. Whoever reads one parses it.
    public string enemy_stat_overrides = "";
    public string enemy_level_stat_overrides = "";
    public string arena_config_json = "";
    public string prestige_enemy_scaling_json = "";
    public string skill_point_kill_config_json = "";
    public string skill_upgrade_price_config_json = "";
    public string forge_config_json = "";
    public string cauldron_config_json = "";
    public string promo_return_config_json = "";
    public string promo_shortage_config_json = "";
    public string ability_config_json = "";
    public string iap_offer_config_json = "";
    public string progression_offer_config_json = "";
    public string direct_gear_offer_config_json = "";
    public string support_loot_config_json = "";
    public string version_update_config_json = "";
}
