using vendrel.remoteconfig;

namespace Dunmere;

/// <summary>
/// Knows which remote key fills which value of the payload. <paramref name="readRaw"/> answers a key with its text, or with
/// the given fallback; the types of all keys are noted in <paramref name="valueTypes"/>.
/// </summary>
public sealed class DunmereRemoteConfigSchema(Func<string, string, string> readRaw, IDictionary<string, Type>? valueTypes = null)
{
    private readonly Func<string, string, string> _readRaw = readRaw ?? throw new ArgumentNullException(nameof(readRaw));

    public static RemoteConfigPayload Read(Func<string, string, string> readRaw) => new DunmereRemoteConfigSchema(readRaw).ReadPayload();

    public static RemoteConfigPayload Read(IRemoteConfigService service) => Read(service.GetString);

    /// <summary>The built-in value of every key as text.</summary>
    public static RemoteConfigDefaults BuildDefaults()
    {
        var defaults = new RemoteConfigDefaults();
        Read((key, fallback) =>
        {
            defaults.Set(key, fallback);
            return fallback;
        });
        return defaults;
    }

    /// <summary>The type of every key, in the order in which they are read.</summary>
    public static IReadOnlyDictionary<string, Type> BuildValueTypes()
    {
        var types = new OrderedDictionary<string, Type>(StringComparer.Ordinal);
        new DunmereRemoteConfigSchema((_, fallback) => fallback, types).ReadPayload();
        return types;
    }

    public RemoteConfigPayload ReadPayload()
    {
        var payload = new RemoteConfigPayload();
        payload.ADS_Banner_Active = ReadBool("ads_banner_active", payload.ADS_Banner_Active);
        payload.ADS_Banner_FirstLevel = ReadInt("ads_banner_first_level", payload.ADS_Banner_FirstLevel);
        payload.booster_levelUp_cooldown = ReadInt("booster_1_timer", payload.booster_levelUp_cooldown);
        payload.booster_getSkill_cooldown = ReadInt("booster_2_timer", payload.booster_getSkill_cooldown);
        payload.booster_getChest_cooldown = ReadInt("booster_3_timer", payload.booster_getChest_cooldown);
        payload.booster_levelUp_ads_timer = ReadFloat("booster_1_ads_timer", payload.booster_levelUp_ads_timer);
        payload.booster_getSkill_ads_timer = ReadFloat("booster_2_ads_timer", payload.booster_getSkill_ads_timer);
        payload.booster_getChest_ads_timer = ReadFloat("booster_3_ads_timer", payload.booster_getChest_ads_timer);
        payload.booster_levelUp_ads_cap = ReadInt("booster_1_ads_cap", payload.booster_levelUp_ads_cap);
        payload.booster_getSkill_ads_cap = ReadInt("booster_2_ads_cap", payload.booster_getSkill_ads_cap);
        payload.booster_getChest_ads_cap = ReadInt("booster_3_ads_cap", payload.booster_getChest_ads_cap);
        payload.booster_levelUp_coins_cap = ReadInt("booster_1_coins_cap", payload.booster_levelUp_coins_cap);
        payload.booster_getSkill_coins_cap = ReadInt("booster_2_coins_cap", payload.booster_getSkill_coins_cap);
        payload.booster_getChest_coins_cap = ReadInt("booster_3_coins_cap", payload.booster_getChest_coins_cap);
        payload.TextPointHelper = ReadBool("text_point_helper", payload.TextPointHelper);
        payload.TextDefenceHelper = ReadBool("text_defence_helper", payload.TextDefenceHelper);
        payload.ADS_Inter_Active = ReadBool("ads_inter_active", payload.ADS_Inter_Active);
        payload.ADS_Inter_FirstLevel = ReadInt("ads_inter_first_level", payload.ADS_Inter_FirstLevel);
        payload.ADS_Inter_Delay = ReadInt("ads_inter_delay", payload.ADS_Inter_Delay);
        payload.ADS_Inter_Count = ReadInt("ads_inter_count", payload.ADS_Inter_Count);
        payload.ADS_Inter_RewardedBonusDelay = ReadInt("ads_inter_rewarded_bonus_delay", payload.ADS_Inter_RewardedBonusDelay);
        payload.RateMenu_GoodRate_CountStars = ReadInt("rateMenu_goodRate_countStars", payload.RateMenu_GoodRate_CountStars);
        payload.RateMenu_Delay = ReadInt("rateMenu_delay", payload.RateMenu_Delay);
        payload.magic_timer = ReadInt("magic_timer", payload.magic_timer);
        payload.magic_firstLevel = ReadInt("magic_firstLevel", payload.magic_firstLevel);
        payload.booster_doubleDamage_cooldown = ReadInt("booster_4_timer", payload.booster_doubleDamage_cooldown);
        payload.booster_doubleHP_cooldown = ReadInt("booster_5_timer", payload.booster_doubleHP_cooldown);
        payload.booster_xp_cooldown = ReadInt("booster_xp_cooldown", payload.booster_xp_cooldown);
        payload.BoosterXP_Timer = ReadInt("booster_xp_timer", payload.BoosterXP_Timer);
        payload.booster_doubleDamage_active_timer = ReadInt("booster_double_damage_active_timer",
            payload.booster_doubleDamage_active_timer);
        payload.booster_doubleHP_active_timer = ReadInt("booster_double_hp_active_timer", payload.booster_doubleHP_active_timer);
        payload.booster_doubleDamage_use_timer = ReadBool("booster_double_damage_use_timer", payload.booster_doubleDamage_use_timer);
        payload.booster_doubleHP_use_timer = ReadBool("booster_double_hp_use_timer", payload.booster_doubleHP_use_timer);
        payload.booster_xp_use_timer = ReadBool("booster_xp_use_timer", payload.booster_xp_use_timer);
        payload.booster_doubleDamage_ads_timer = ReadFloat("booster_4_ads_timer", payload.booster_doubleDamage_ads_timer);
        payload.booster_doubleHP_ads_timer = ReadFloat("booster_5_ads_timer", payload.booster_doubleHP_ads_timer);
        payload.booster_xp_ads_timer = ReadFloat("booster_xp_ads_timer", payload.booster_xp_ads_timer);
        payload.booster_doubleDamage_ads_cap = ReadInt("booster_double_damage_ads_cap", payload.booster_doubleDamage_ads_cap);
        payload.booster_doubleHP_ads_cap = ReadInt("booster_double_hp_ads_cap", payload.booster_doubleHP_ads_cap);
        payload.booster_xp_ads_cap = ReadInt("booster_xp_ads_cap", payload.booster_xp_ads_cap);
        payload.generateMagic_ads_cap = ReadInt("generate_magic_ads_cap", payload.generateMagic_ads_cap);
        payload.booster_ads_cap_reset_hours = ReadInt("booster_ads_cap_reset_hours", payload.booster_ads_cap_reset_hours);
        payload.booster_crystals_cap_reset_hours = ReadInt("booster_crystals_cap_reset_hours", payload.booster_crystals_cap_reset_hours);
        payload.booster_doubleDamage_crystals_cap = ReadInt("booster_double_damage_crystals_cap",
            payload.booster_doubleDamage_crystals_cap);
        payload.booster_doubleHP_crystals_cap = ReadInt("booster_double_hp_crystals_cap", payload.booster_doubleHP_crystals_cap);
        payload.booster_xp_crystals_cap = ReadInt("booster_xp_crystals_cap", payload.booster_xp_crystals_cap);
        payload.shop_free_coins_config_json = ReadString("shop_free_coins_config_json", payload.shop_free_coins_config_json);
        payload.shop_free_crystals_config_json = ReadString("shop_free_crystals_config_json", payload.shop_free_crystals_config_json);
        payload.resurrect_ads_timer = ReadFloat("resurrect_ads_timer", payload.resurrect_ads_timer);
        payload.resurrect_ads_cap = ReadInt("resurrect_ads_cap", payload.resurrect_ads_cap);
        payload.resurrect_ads_cap_reset_hours = ReadInt("resurrect_ads_cap_reset_hours", payload.resurrect_ads_cap_reset_hours);
        payload.resurrect_crystals_cap = ReadInt("resurrect_crystals_cap", payload.resurrect_crystals_cap);
        payload.resurrect_crystals_cap_reset_hours = ReadInt("resurrect_crystals_cap_reset_hours",
            payload.resurrect_crystals_cap_reset_hours);
        payload.BoosterDoubleAtkMultiplier = ReadFloat("booster_double_atk_multiplier", payload.BoosterDoubleAtkMultiplier);
        payload.BoosterDoubleHpMultiplier = ReadFloat("booster_double_hp_multiplier", payload.BoosterDoubleHpMultiplier);
        payload.BoosterXPMultiplier = ReadFloat("booster_xp_multiplier", payload.BoosterXPMultiplier);
        payload.CoinsDropRewardMultiplier = ReadFloat("coins_drop_reward_multiplier", payload.CoinsDropRewardMultiplier);
        payload.CoinsDailyRewardMultiplier = ReadFloat("coins_daily_reward_multiplier", payload.CoinsDailyRewardMultiplier);
        payload.CoinsQuestRewardMultiplier = ReadFloat("coins_quest_reward_multiplier", payload.CoinsQuestRewardMultiplier);
        payload.CoinsGreedTotemRewardMultiplier = ReadFloat("coins_greed_totem_reward_multiplier", payload.CoinsGreedTotemRewardMultiplier);
        payload.PrestigeEnemyScalingMaxRebirthLevel = ReadInt("prestige_enemy_scaling_max_rebirth_level",
            payload.PrestigeEnemyScalingMaxRebirthLevel);
        payload.PrestigeGateDisableFromRebirthLevel = ReadInt("prestige_gate_disable_from_rebirth_level",
            payload.PrestigeGateDisableFromRebirthLevel);
        payload.SkillRewardAutoOpenOnlyDuringTutorial = ReadBool("skill_reward_auto_open_only_during_tutorial",
            payload.SkillRewardAutoOpenOnlyDuringTutorial);
        payload.currencyPriceUseBaseColorOnInsufficient = ReadBool("currency_price_use_base_color_on_insufficient",
            payload.currencyPriceUseBaseColorOnInsufficient);
        payload.currencyAffordabilityNotesEnabled = ReadBool("currency_affordability_notes_enabled",
            payload.currencyAffordabilityNotesEnabled);
        payload.enemy_stat_overrides = ReadString("enemy_stat_overrides", payload.enemy_stat_overrides);
        payload.enemy_level_stat_overrides = ReadString("enemy_level_stat_overrides", payload.enemy_level_stat_overrides);
        payload.arena_config_json = ReadString("arena_config_json", payload.arena_config_json);
        payload.prestige_enemy_scaling_json = ReadString("prestige_enemy_scaling_json", payload.prestige_enemy_scaling_json);
        payload.skill_point_kill_config_json = ReadString("skill_point_kill_config_json", payload.skill_point_kill_config_json);
        payload.skill_upgrade_price_config_json = ReadString("skill_upgrade_price_config_json", payload.skill_upgrade_price_config_json);
        payload.forge_config_json = ReadString("forge_config_json", payload.forge_config_json);
        payload.cauldron_config_json = ReadString("cauldron_config_json", payload.cauldron_config_json);
        payload.promo_return_config_json = ReadString("promo_return_config_json", payload.promo_return_config_json);
        payload.promo_shortage_config_json = ReadString("promo_shortage_config_json", payload.promo_shortage_config_json);
        payload.ability_config_json = ReadString("ability_config_json", payload.ability_config_json);
        payload.iap_offer_config_json = ReadString("iap_offer_config_json", payload.iap_offer_config_json);
        payload.progression_offer_config_json = ReadString("progression_offer_config_json", payload.progression_offer_config_json);
        payload.direct_gear_offer_config_json = ReadString("direct_gear_offer_config_json", payload.direct_gear_offer_config_json);
        payload.support_loot_config_json = ReadString("support_loot_config_json", payload.support_loot_config_json);
        payload.version_update_config_json = ReadString("version_update_config_json", payload.version_update_config_json);
        payload.ShopGemsProfitPercent = ReadBool("shop_gems_profit_percent", payload.ShopGemsProfitPercent);
        payload.ShopCoinsProfitPercent = ReadBool("shop_coins_profit_percent", payload.ShopCoinsProfitPercent);
        return payload;
    }

    public bool ReadBool(string key, bool fallback) => Ask(key, fallback ? "true" : "false", typeof(bool)) switch
    {
        "1" => true,
        "0" => false,
        var text => bool.TryParse(text, out var value) ? value : fallback,
    };

    public int ReadInt(string key, int fallback) =>
        int.TryParse(Ask(key, fallback.ToString(CultureInfo.InvariantCulture), typeof(int)), NumberStyles.Integer,
            CultureInfo.InvariantCulture, out var value)
            ? value
            : fallback;

    public float ReadFloat(string key, float fallback) =>
        float.TryParse(Ask(key, fallback.ToString(CultureInfo.InvariantCulture), typeof(float)), NumberStyles.Float,
            CultureInfo.InvariantCulture, out var value)
            ? value
            : fallback;

    public string ReadString(string key, string fallback) => Ask(key, fallback, typeof(string));

    private string Ask(string key, string fallback, Type type)
    {
        valueTypes?.Add(key, type);
        return _readRaw(key, fallback);
    }
}
