/*
 * Turns the texts under remote keys into a RemoteConfigPayload. ReadPayload is the list that pairs
 * keys with payload fields, and the static methods all walk it, each with its own readRaw: to read
 * from a service or from defaults, to note each fallback as a default, or to collect types. On
 * each line the field's present value goes to Ask as fallback text, and the parsed answer is
 * written back into the same field. An unreadable text thus leaves the field as it was. Bounds
 * aren't checked here; DunmereRemoteTuning.TakeValues applies them.
 */
using vendrel.remoteconfig;

namespace Dunmere;

/// <summary>
/// Knows which remote key fills which value of the payload. <paramref name="readRaw"/> answers a key with its text, or with
/// the given fallback; the types of all keys are noted in <paramref name="valueTypes"/>.
/// </summary>
public sealed class DunmereRemoteConfigSchema(Func<string, string, string> readRaw, IDictionary<string, Type>? valueTypes = null)
{
    private readonly Func<string, string, string> _readRaw = readRaw ?? throw new ArgumentNullException(nameof(readRaw));

    /// <summary>
    /// Begins with a new payload, so a key that gets its fallback ends on the built-in value, not
    /// on that of an earlier read.
    /// </summary>
    public static RemoteConfigPayload Read(Func<string, string, string> readRaw) => new DunmereRemoteConfigSchema(readRaw).ReadPayload();

    public static RemoteConfigPayload Read(IRemoteConfigService service) => Read(service.GetString);

    public static RemoteConfigPayload Read(RemoteConfigDefaults defaults) =>
        Read((key, fallback) => defaults.TryGet(key, out var text) ? text : fallback);

    /// <summary>Every key with its text: that of the given values, or else the built-in one.</summary>
    public static RemoteConfigDefaults BuildDefaults(RemoteConfigPayload? values = null)
    {
        var defaults = new RemoteConfigDefaults();
        // Writes instead of reading: the text that Ask offers as fallback is stored as the
        // default. It is returned unchanged and parsed back, so a payload passed in keeps its
        // values: 1.5 is stored as "1.5" and read as 1.5 again.
        new DunmereRemoteConfigSchema((key, text) =>
        {
            defaults.Set(key, text);
            return text;
        }).ReadPayload(values);
        return defaults;
    }

    /// <summary>The type of every key, in the order in which they are read.</summary>
    public static IReadOnlyDictionary<string, Type> BuildValueTypes()
    {
        // Ordinal comparison makes upper and lower case count, and this dictionary keeps the order
        // of insertion, which a plain Dictionary doesn't promise.
        var types = new OrderedDictionary<string, Type>(StringComparer.Ordinal);
        new DunmereRemoteConfigSchema((_, fallback) => fallback, types).ReadPayload();
        return types;
    }

    /// <param name="payload">Is filled, and falls back on what it holds; without one, on the built-in values.</param>
    public RemoteConfigPayload ReadPayload(RemoteConfigPayload? payload = null)
    {
        // The payload's members must be fields, because a property can't be passed by ref.
        // TakeValues also looks them up by name, so renaming one calls for the same change in
        // DunmereRemoteTuning.
        payload ??= new();
        // The type of the field picks the Read overload, and with it the parser and the type that
        // BuildValueTypes reports. Changing a field from int to float therefore changes how its
        // remote text is read.
        Read("ads_banner_active", ref payload.ADS_Banner_Active);
        Read("ads_banner_first_level", ref payload.ADS_Banner_FirstLevel);
        // Keys number the boosters that the fields name: 1 is levelUp, 2 getSkill, 3 getChest, 4
        // doubleDamage and 5 doubleHP.
        Read("booster_1_timer", ref payload.booster_levelUp_cooldown);
        Read("booster_2_timer", ref payload.booster_getSkill_cooldown);
        Read("booster_3_timer", ref payload.booster_getChest_cooldown);
        Read("booster_1_ads_timer", ref payload.booster_levelUp_ads_timer);
        Read("booster_2_ads_timer", ref payload.booster_getSkill_ads_timer);
        Read("booster_3_ads_timer", ref payload.booster_getChest_ads_timer);
        Read("booster_1_ads_cap", ref payload.booster_levelUp_ads_cap);
        Read("booster_2_ads_cap", ref payload.booster_getSkill_ads_cap);
        Read("booster_3_ads_cap", ref payload.booster_getChest_ads_cap);
        Read("booster_1_coins_cap", ref payload.booster_levelUp_coins_cap);
        Read("booster_2_coins_cap", ref payload.booster_getSkill_coins_cap);
        Read("booster_3_coins_cap", ref payload.booster_getChest_coins_cap);
        Read("text_point_helper", ref payload.TextPointHelper);
        Read("text_defence_helper", ref payload.TextDefenceHelper);
        Read("ads_inter_active", ref payload.ADS_Inter_Active);
        Read("ads_inter_first_level", ref payload.ADS_Inter_FirstLevel);
        Read("ads_inter_delay", ref payload.ADS_Inter_Delay);
        Read("ads_inter_count", ref payload.ADS_Inter_Count);
        Read("ads_inter_rewarded_bonus_delay", ref payload.ADS_Inter_RewardedBonusDelay);
        Read("rateMenu_goodRate_countStars", ref payload.RateMenu_GoodRate_CountStars);
        Read("rateMenu_delay", ref payload.RateMenu_Delay);
        Read("magic_timer", ref payload.magic_timer);
        Read("magic_firstLevel", ref payload.magic_firstLevel);
        Read("booster_4_timer", ref payload.booster_doubleDamage_cooldown);
        Read("booster_5_timer", ref payload.booster_doubleHP_cooldown);
        Read("booster_xp_cooldown", ref payload.booster_xp_cooldown);
        // The keys booster_1_timer to booster_5_timer fill cooldowns. XP differs: its cooldown has
        // a key of its own, and booster_xp_timer fills BoosterXP_Timer.
        Read("booster_xp_timer", ref payload.BoosterXP_Timer);
        Read("booster_double_damage_active_timer", ref payload.booster_doubleDamage_active_timer);
        Read("booster_double_hp_active_timer", ref payload.booster_doubleHP_active_timer);
        // Despite their name the three use_timer values are switches, not seconds, so they go
        // through ReadBool.
        Read("booster_double_damage_use_timer", ref payload.booster_doubleDamage_use_timer);
        Read("booster_double_hp_use_timer", ref payload.booster_doubleHP_use_timer);
        Read("booster_xp_use_timer", ref payload.booster_xp_use_timer);
        Read("booster_4_ads_timer", ref payload.booster_doubleDamage_ads_timer);
        Read("booster_5_ads_timer", ref payload.booster_doubleHP_ads_timer);
        Read("booster_xp_ads_timer", ref payload.booster_xp_ads_timer);
        Read("booster_double_damage_ads_cap", ref payload.booster_doubleDamage_ads_cap);
        Read("booster_double_hp_ads_cap", ref payload.booster_doubleHP_ads_cap);
        Read("booster_xp_ads_cap", ref payload.booster_xp_ads_cap);
        Read("generate_magic_ads_cap", ref payload.generateMagic_ads_cap);
        Read("booster_ads_cap_reset_hours", ref payload.booster_ads_cap_reset_hours);
        Read("booster_crystals_cap_reset_hours", ref payload.booster_crystals_cap_reset_hours);
        Read("booster_double_damage_crystals_cap", ref payload.booster_doubleDamage_crystals_cap);
        Read("booster_double_hp_crystals_cap", ref payload.booster_doubleHP_crystals_cap);
        Read("booster_xp_crystals_cap", ref payload.booster_xp_crystals_cap);
        // JSON documents are passed on as plain text. Nothing here parses them, so a malformed one
        // isn't replaced by the fallback but reaches the payload as it is.
        Read("shop_free_coins_config_json", ref payload.shop_free_coins_config_json);
        Read("shop_free_crystals_config_json", ref payload.shop_free_crystals_config_json);
        Read("resurrect_ads_timer", ref payload.resurrect_ads_timer);
        Read("resurrect_ads_cap", ref payload.resurrect_ads_cap);
        Read("resurrect_ads_cap_reset_hours", ref payload.resurrect_ads_cap_reset_hours);
        Read("resurrect_crystals_cap", ref payload.resurrect_crystals_cap);
        Read("resurrect_crystals_cap_reset_hours", ref payload.resurrect_crystals_cap_reset_hours);
        Read("booster_double_atk_multiplier", ref payload.BoosterDoubleAtkMultiplier);
        Read("booster_double_hp_multiplier", ref payload.BoosterDoubleHpMultiplier);
        Read("booster_xp_multiplier", ref payload.BoosterXPMultiplier);
        Read("coins_drop_reward_multiplier", ref payload.CoinsDropRewardMultiplier);
        Read("coins_daily_reward_multiplier", ref payload.CoinsDailyRewardMultiplier);
        Read("coins_quest_reward_multiplier", ref payload.CoinsQuestRewardMultiplier);
        Read("coins_greed_totem_reward_multiplier", ref payload.CoinsGreedTotemRewardMultiplier);
        Read("prestige_enemy_scaling_max_rebirth_level", ref payload.PrestigeEnemyScalingMaxRebirthLevel);
        Read("prestige_gate_disable_from_rebirth_level", ref payload.PrestigeGateDisableFromRebirthLevel);
        Read("skill_reward_auto_open_only_during_tutorial", ref payload.SkillRewardAutoOpenOnlyDuringTutorial);
        Read("currency_price_use_base_color_on_insufficient", ref payload.currencyPriceUseBaseColorOnInsufficient);
        Read("currency_affordability_notes_enabled", ref payload.currencyAffordabilityNotesEnabled);
        // These two hold JSON as well, though their keys don't say so. RebuildEnemyStatOverrides
        // and RebuildEnemyLevelStatOverrides parse the copies in DunmereRemoteTuning.
        Read("enemy_stat_overrides", ref payload.enemy_stat_overrides);
        Read("enemy_level_stat_overrides", ref payload.enemy_level_stat_overrides);
        Read("arena_config_json", ref payload.arena_config_json);
        Read("prestige_enemy_scaling_json", ref payload.prestige_enemy_scaling_json);
        Read("skill_point_kill_config_json", ref payload.skill_point_kill_config_json);
        Read("skill_upgrade_price_config_json", ref payload.skill_upgrade_price_config_json);
        Read("forge_config_json", ref payload.forge_config_json);
        Read("cauldron_config_json", ref payload.cauldron_config_json);
        Read("promo_return_config_json", ref payload.promo_return_config_json);
        Read("promo_shortage_config_json", ref payload.promo_shortage_config_json);
        Read("ability_config_json", ref payload.ability_config_json);
        Read("iap_offer_config_json", ref payload.iap_offer_config_json);
        Read("progression_offer_config_json", ref payload.progression_offer_config_json);
        Read("direct_gear_offer_config_json", ref payload.direct_gear_offer_config_json);
        Read("support_loot_config_json", ref payload.support_loot_config_json);
        Read("version_update_config_json", ref payload.version_update_config_json);
        // Switches in spite of the word percent: "1" or "true" turns them on, while "20" leaves
        // the field as it was.
        Read("shop_gems_profit_percent", ref payload.ShopGemsProfitPercent);
        Read("shop_coins_profit_percent", ref payload.ShopCoinsProfitPercent);
        return payload;
    }

    /// <summary>
    /// Takes "1", "0" and, through bool.TryParse, "true" and "false" in any case and with spaces
    /// around them. Other texts, such as "yes" or " 1", give the fallback.
    /// </summary>
    public bool ReadBool(string key, bool fallback) => Ask(key, fallback ? "true" : "false", typeof(bool)) switch
    {
        "1" => true,
        "0" => false,
        var text => bool.TryParse(text, out var value) ? value : fallback,
    };

    /// <summary>
    /// Whole numbers only, with an optional sign: "12" gives 12, while "12.5", an empty text or
    /// "3000000000", which is too large for an int, gives the fallback.
    /// </summary>
    public int ReadInt(string key, int fallback) =>
        int.TryParse(Ask(key, fallback.ToString(CultureInfo.InvariantCulture), typeof(int)), NumberStyles.Integer,
            CultureInfo.InvariantCulture, out var value)
            ? value
            : fallback;

    /// <summary>
    /// The invariant culture makes the point the decimal sign on every device, and thousands
    /// separators aren't allowed, so "1,5" gives the fallback and not 15. "NaN" and "Infinity" do
    /// parse; ClampFloat deals with them when the payload is taken over.
    /// </summary>
    public float ReadFloat(string key, float fallback) =>
        float.TryParse(Ask(key, fallback.ToString(CultureInfo.InvariantCulture), typeof(float)), NumberStyles.Float,
            CultureInfo.InvariantCulture, out var value)
            ? value
            : fallback;

    /// <summary>
    /// An empty text counts as a value here and replaces the fallback.
    /// </summary>
    public string ReadString(string key, string fallback) => Ask(key, fallback, typeof(string));

    private void Read(string key, ref bool value) => value = ReadBool(key, value);
    private void Read(string key, ref int value) => value = ReadInt(key, value);
    private void Read(string key, ref float value) => value = ReadFloat(key, value);
    private void Read(string key, ref string value) => value = ReadString(key, value);

    private string Ask(string key, string fallback, Type type)
    {
        // Add, unlike the indexer, refuses a key that is already there, so a key listed twice in
        // ReadPayload makes BuildValueTypes throw an ArgumentException. The walks without a
        // dictionary wouldn't notice it.
        valueTypes?.Add(key, type);
        return _readRaw(key, fallback);
    }
}
