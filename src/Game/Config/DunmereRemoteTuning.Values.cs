/*
 * Holds the tuning values as plain fields, and TakeValues, which overwrites those marked
 * FromPayload. The static table Applied pairs each marked field with the RemoteConfigPayload field
 * of the same name, found once by reflection; TakeValues copies along that table and clamps the
 * numbers. A new remote value needs a marked public field here, a payload field of the same name
 * and type, and a line in DunmereRemoteConfigSchema.ReadPayload. Fields without the mark, such as
 * the stage factors, are left alone by TakeValues.
 */
using System.Reflection;

namespace Dunmere;

/// <summary>Marks a value that every payload sets, held within bounds.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class FromPayloadAttribute(double min = double.MinValue, double max = double.MaxValue) : Attribute
{
    /// <summary>
    /// Bounds are doubles so that one attribute serves int and float fields; TakeValues narrows
    /// them to the field's type. On bool and string fields they have no effect.
    /// </summary>
    public double Min { get; } = min;
    public double Max { get; } = max;
}

// The values as the game reads them. What stands here holds until a payload is applied.
public sealed partial class DunmereRemoteTuning
{
    private const int Day = 86400;

    /// <summary>Writes each applied value and override to the log.</summary>
    public bool isVerbose;

    /// <summary>
    /// An attribute before several names applies to each of them, so the fields of one declaration
    /// share their bounds.
    /// </summary>
    [FromPayload] public bool ADS_Banner_Active, ADS_Inter_Active;
    [FromPayload(0, 10000)] public int ADS_Banner_FirstLevel, ADS_Inter_FirstLevel;
    [FromPayload(0, Day)] public int ADS_Inter_Delay, ADS_Inter_RewardedBonusDelay;
    [FromPayload(0, 1000)] public int ADS_Inter_Count;

    /// <summary>
    /// A number out of range is moved to the nearest bound: 90000 becomes 86400, and -5 becomes 0.
    /// </summary>
    [FromPayload(0, Day)]
    public int
        booster_levelUp_cooldown, booster_getSkill_cooldown, booster_getChest_cooldown,
        booster_doubleDamage_cooldown, booster_doubleHP_cooldown, booster_xp_cooldown,
        BoosterXP_Timer, booster_doubleDamage_active_timer, booster_doubleHP_active_timer;
    [FromPayload] public bool booster_doubleDamage_use_timer, booster_doubleHP_use_timer, booster_xp_use_timer;
    [FromPayload(0, Day)]
    public float
        booster_levelUp_ads_timer, booster_getSkill_ads_timer, booster_getChest_ads_timer,
        booster_doubleDamage_ads_timer, booster_doubleHP_ads_timer, booster_xp_ads_timer;
    [FromPayload(0, 1000)]
    public int
        booster_levelUp_ads_cap, booster_getSkill_ads_cap, booster_getChest_ads_cap,
        booster_doubleDamage_ads_cap, booster_doubleHP_ads_cap, booster_xp_ads_cap,
        booster_levelUp_coins_cap, booster_getSkill_coins_cap, booster_getChest_coins_cap,
        booster_doubleDamage_crystals_cap, booster_doubleHP_crystals_cap, booster_xp_crystals_cap;
    [FromPayload(0, 1000)] public int generateMagic_ads_cap = 1;
    [FromPayload(0, 720)] public int booster_ads_cap_reset_hours = 24, booster_crystals_cap_reset_hours = 24;

    [FromPayload] public string shop_free_coins_config_json = "", shop_free_crystals_config_json = "";

    [FromPayload(0, Day)] public int magic_timer;
    [FromPayload(0, 10000)] public int magic_firstLevel;
    [FromPayload] public bool ShopGemsProfitPercent, ShopCoinsProfitPercent;

    [FromPayload(0, Day)] public float resurrect_ads_timer;
    [FromPayload(0, 1000)] public int resurrect_ads_cap, resurrect_crystals_cap;
    [FromPayload(0, 720)] public int resurrect_ads_cap_reset_hours = 24, resurrect_crystals_cap_reset_hours = 24;

    [FromPayload(0, 100)] public float BoosterDoubleAtkMultiplier = 1.5f, BoosterDoubleHpMultiplier = 1.5f, BoosterXPMultiplier = 1.5f;
    [FromPayload(0, 100)]
    public float
        CoinsDropRewardMultiplier = 1, CoinsDailyRewardMultiplier = 1,
        CoinsQuestRewardMultiplier = 1, CoinsGreedTotemRewardMultiplier = 1;

    /// <summary>
    /// Has no bounds, so that -1 gets through; a minimum of 0 would turn it into 0.
    /// </summary>
    [FromPayload] public int PrestigeEnemyScalingMaxRebirthLevel = -1;
    [FromPayload(0)] public int PrestigeGateDisableFromRebirthLevel;
    [FromPayload] public bool SkillRewardAutoOpenOnlyDuringTutorial, currencyPriceUseBaseColorOnInsufficient;
    [FromPayload] public bool currencyAffordabilityNotesEnabled = true;
    [FromPayload(1, 5)] public int RateMenu_GoodRate_CountStars;
    [FromPayload(0, 100000)] public int RateMenu_Delay;
    [FromPayload] public bool EquipHelper, TextPointHelper, TextDefenceHelper;

    /// <summary>
    /// Copying a text doesn't parse it. The two enemy override texts take effect only once
    /// RebuildEnemyStatOverrides and RebuildEnemyLevelStatOverrides have turned them into
    /// dictionaries.
    /// </summary>
    [FromPayload]
    public string
        enemy_stat_overrides = "", enemy_level_stat_overrides = "", arena_config_json = "", prestige_enemy_scaling_json = "",
        skill_point_kill_config_json = "", skill_upgrade_price_config_json = "", forge_config_json = "", cauldron_config_json = "",
        promo_return_config_json = "", promo_shortage_config_json = "", ability_config_json = "", iap_offer_config_json = "",
        progression_offer_config_json = "", direct_gear_offer_config_json = "", support_loot_config_json = "",
        version_update_config_json = "";

    /// <summary>The remote values have arrived, or nothing more will come. Never false again after that.</summary>
    public bool RemoteConfigReady;

    // Factors on the enemies of a stage, used where no remote override names the stage.
    public float
        ATK_Level_1 = 1, ATK_Level_2 = 1, ATK_Level_3 = 1, ATK_Level_4 = 1, ATK_Level_5 = 1,
        ATK_Level_6 = 1.1f, ATK_Level_7 = 1.1f, ATK_Level_8 = 1.1f, ATK_Level_9 = 1.2f, ATK_Level_10 = 1.4f,
        ATK_Level_11 = 1.45f, ATK_Level_12 = 1.2f, ATK_Level_13 = 1.4f, ATK_Level_14 = 1.3f, ATK_Level_15 = 1.5f,
        ATK_Level_16 = 1.5f, ATK_Level_17 = 1.5f, ATK_Level_18 = 1.5f, ATK_Level_19 = 1, ATK_Level_20 = 1;
    /// <summary>
    /// LevelFactor finds the HP and ATK factors by name, so they must stay public floats with the
    /// stage number, counted from 1, at the end. Stage index 5 gives HP_Level_6 and thus 1.1; an
    /// index without a field gives 1.
    /// </summary>
    public float
        HP_Level_1 = 1, HP_Level_2 = 1, HP_Level_3 = 1, HP_Level_4 = 1, HP_Level_5 = 1,
        HP_Level_6 = 1.1f, HP_Level_7 = 1.1f, HP_Level_8 = 1.1f, HP_Level_9 = 1.2f, HP_Level_10 = 1.4f,
        HP_Level_11 = 1.45f, HP_Level_12 = 1.3f, HP_Level_13 = 1.4f, HP_Level_14 = 1.3f, HP_Level_15 = 1.7f,
        HP_Level_16 = 1.7f, HP_Level_17 = 1.5f, HP_Level_18 = 1.7f, HP_Level_19 = 1, HP_Level_20 = 1;

    /// <summary>Coins lie about in the stage.</summary>
    public bool
        coins_Level_1, coins_Level_2, coins_Level_3, coins_Level_4, coins_Level_5, coins_Level_6,
        coins_Level_7, coins_Level_8, coins_Level_9, coins_Level_10, coins_Level_11, coins_Level_12,
        coins_Level_13, coins_Level_14, coins_Level_15, coins_Level_16, coins_Level_17, coins_Level_18;

    /// <summary>
    /// GetFields returns public fields only, so a marked private one would be passed over. A
    /// missing payload field is kept as null here, since an exception in a static initializer would
    /// make the whole type unusable; TakeValues reports it by name instead.
    /// </summary>
    private static readonly (FieldInfo To, FieldInfo? From, FromPayloadAttribute Bounds)[] Applied =
    [
        .. from to in typeof(DunmereRemoteTuning).GetFields()
           let bounds = to.GetCustomAttribute<FromPayloadAttribute>()
           where bounds is not null
           select (to, typeof(RemoteConfigPayload).GetField(to.Name), bounds),
    ];

    /// <summary>Takes every value of the payload over, within its bounds, and does nothing else.</summary>
    public void TakeValues(RemoteConfigPayload payload)
    {
        foreach (var (to, from, bounds) in Applied)
        {
            if (from is null) throw new MissingFieldException(nameof(RemoteConfigPayload), to.Name);
            // An int field without bounds carries double.MinValue and double.MaxValue. They are
            // cut to the int range before the cast, because casting a double that doesn't fit
            // gives an unspecified result. A null text becomes "".
            to.SetValue(this, from.GetValue(payload) switch
            {
                int number => ClampInt(number, (int)Math.Max(bounds.Min, int.MinValue), (int)Math.Min(bounds.Max, int.MaxValue)),
                float number => ClampFloat(number, (float)bounds.Min, (float)bounds.Max),
                null => "",
                var other => other,
            });
        }
    }

    public static int ClampInt(int value, int min, int max) => Math.Clamp(value, min, max);

    /// <summary>
    /// Math.Clamp would hand NaN back, so numbers that aren't finite are caught first. They go to
    /// the minimum, even positive infinity: with bounds of 0 and 100, 250 becomes 100 but infinity
    /// becomes 0. A marked float field therefore needs a finite minimum.
    /// </summary>
    public static float ClampFloat(float value, float min, float max) => float.IsFinite(value) ? Math.Clamp(value, min, max) : min;
}
