/*
 * Checks that the schema of the remote values, the payload it fills and the validator of fetched
 * values agree with one another. The schema gives two tables by key, default texts and value
 * types, and reads a payload through a callback that returns the text for a key. The tests feed
 * that callback with made-up texts, so no service is needed. Reading is lenient and falls back to
 * a default, while the validator refuses the same bad text; the theories pin down both sides. A
 * key added to the schema therefore needs a default, a type and a payload field together.
 */
using vendrel.remoteconfig;

namespace Dunmere.Tests;

public sealed class RemoteConfigSchemaTests : GameTest
{
    /// <summary>Services hold values under these names: one that is lost or renamed here would never be read again.</summary>
    private const string Served = """
        ads_banner_active ads_banner_first_level booster_1_timer booster_2_timer booster_3_timer booster_1_ads_timer booster_2_ads_timer
        booster_3_ads_timer booster_1_ads_cap booster_2_ads_cap booster_3_ads_cap booster_1_coins_cap booster_2_coins_cap
        booster_3_coins_cap text_point_helper text_defence_helper ads_inter_active ads_inter_first_level ads_inter_delay ads_inter_count
        ads_inter_rewarded_bonus_delay rateMenu_goodRate_countStars rateMenu_delay magic_timer magic_firstLevel booster_4_timer
        booster_5_timer booster_xp_cooldown booster_xp_timer booster_double_damage_active_timer booster_double_hp_active_timer
        booster_double_damage_use_timer booster_double_hp_use_timer booster_xp_use_timer booster_4_ads_timer booster_5_ads_timer
        booster_xp_ads_timer booster_double_damage_ads_cap booster_double_hp_ads_cap booster_xp_ads_cap generate_magic_ads_cap
        booster_ads_cap_reset_hours booster_crystals_cap_reset_hours booster_double_damage_crystals_cap booster_double_hp_crystals_cap
        booster_xp_crystals_cap shop_free_coins_config_json shop_free_crystals_config_json resurrect_ads_timer resurrect_ads_cap
        resurrect_ads_cap_reset_hours resurrect_crystals_cap resurrect_crystals_cap_reset_hours booster_double_atk_multiplier
        booster_double_hp_multiplier booster_xp_multiplier coins_drop_reward_multiplier coins_daily_reward_multiplier
        coins_quest_reward_multiplier coins_greed_totem_reward_multiplier prestige_enemy_scaling_max_rebirth_level
        prestige_gate_disable_from_rebirth_level skill_reward_auto_open_only_during_tutorial currency_price_use_base_color_on_insufficient
        currency_affordability_notes_enabled enemy_stat_overrides enemy_level_stat_overrides arena_config_json prestige_enemy_scaling_json
        skill_point_kill_config_json skill_upgrade_price_config_json forge_config_json cauldron_config_json promo_return_config_json
        promo_shortage_config_json ability_config_json iap_offer_config_json progression_offer_config_json direct_gear_offer_config_json
        support_loot_config_json version_update_config_json shop_gems_profit_percent shop_coins_profit_percent
        """;

    /// <summary>
    /// The value without a key is EquipHelper, which is taken out of the comparison below by name.
    /// </summary>
    [Fact]
    public void Every_value_but_one_has_a_key_and_survives_the_way_through_text()
    {
        var defaults = DunmereRemoteConfigSchema.BuildDefaults().Values;
        // Except leaves the served names that the defaults lack. A key that is new in the schema
        // but missing from the list does not fail here.
        Assert.None(Served.Split().Except(defaults.Keys).Select(key => $"\"{key}\" is no longer read."));
        Assert.Equal(defaults.Count, DunmereRemoteConfigSchema.BuildValueTypes().Count);
        // Samples of the text form: flags in lower case, a point as decimal sign, a negative
        // number, and an empty text for a document that has no default.
        Assert.Equal(("false", "1", "1.3", "-1", ""), (
            defaults["ads_banner_active"], defaults["booster_1_ads_timer"], defaults["booster_double_atk_multiplier"],
            defaults["prestige_enemy_scaling_max_rebirth_level"], defaults["support_loot_config_json"]));

        // Each key with a value of its own must land in a field of its own.
        var sent = DunmereRemoteConfigSchema.BuildValueTypes()
            .Select((k, i) => (k.Key, Text: k.Value == typeof(bool) ? Flip(defaults[k.Key]) : $"{1000 + i}")).ToDictionary();
        // Flags are sent as the opposite of their default, the others as 1000 plus their position
        // in the table, so the first key, if it is no flag, gets "1000". A field that still equals
        // its default after this read was not filled.
        var payload = DunmereRemoteConfigSchema.Read((key, _) => sent[key]);
        // GetFields returns public fields, so a value turned into a property would drop out of
        // this comparison and upset the count below.
        var values = typeof(RemoteConfigPayload).GetFields().Where(f => f.Name != nameof(RemoteConfigPayload.EquipHelper)).ToArray();
        Assert.None(values.Where(f => Equals(f.GetValue(new RemoteConfigPayload()), f.GetValue(payload)))
            .Select(f => $"RemoteConfigPayload.{f.Name} is filled from no key."));
        // One field for each key: a key that is read but stored nowhere makes the two counts
        // differ.
        Assert.Equal(defaults.Count, values.Length);
        // Flags are left out because they have two possible values and must repeat. Numbers and
        // texts are compared as text, so an int 1003 and a string "1003" would count as the same
        // key read twice.
        var numbersAndTexts = values.Select(f => f.GetValue(payload)).Where(v => v is not bool).Select(v => $"{v}").ToArray();
        Assert.Equal(numbersAndTexts.Distinct(), numbersAndTexts);

        static string Flip(string text) => text == "true" ? "false" : "true";
    }

    /// <summary>
    /// The default handed in is true. "0" and " False " give false, so they were understood in
    /// spite of case and spaces, whereas "yes" and the empty text are no flags and leave the
    /// default.
    /// </summary>
    [Theory]
    [InlineData("TRUE", true)]
    [InlineData("1", true)]
    [InlineData("0", false)]
    [InlineData(" False ", false)]
    [InlineData("yes", true)]
    [InlineData("", true)]
    public void A_flag_that_is_none_keeps_the_default(string text, bool value) =>
        Assert.Equal(value, new DunmereRemoteConfigSchema((_, _) => text).ReadBool("key", true));

    /// <summary>
    /// The default is 7 for both readings. "1.5e0" is no whole number, so the int stays 7 while the
    /// float becomes 1.5. A comma is accepted neither as decimal sign nor between thousands,
    /// whatever the culture of the machine. 99999999999 exceeds the int range and falls back there,
    /// but fits a float.
    /// </summary>
    [Theory]
    [InlineData(" 12 ", 12, 12f)]
    [InlineData("1.5e0", 7, 1.5f)]
    [InlineData("1,5", 7, 7f)]
    [InlineData("1,000", 7, 7f)]
    [InlineData("99999999999", 7, 99999999999f)]
    public void A_number_is_read_the_same_everywhere(string text, int whole, float real)
    {
        var schema = new DunmereRemoteConfigSchema((_, _) => text);
        // The callback ignores the key it is given, so any name will do here.
        Assert.Equal((whole, real), (schema.ReadInt("key", 7), schema.ReadFloat("key", 7)));
    }

    /// <summary>
    /// Here a bad text is refused instead of replaced by a default. "1e3" passes for a float, but
    /// 1e40 is beyond its range, and "1.0" is no whole number for ads_inter_delay. Documents must
    /// be a filled object without repeated names, overflowing numbers, unpaired surrogates or
    /// trailing text. Some keys add rules: enabled paid offers need a tier, "c" in a loot rule must
    /// be a whole number other than 0, and a forced update may not demand build 101 when the latest
    /// is 100. With forcing off, even 500 passes.
    /// </summary>
    [Theory]
    [InlineData("ads_inter_active", "TRUE", true)]
    [InlineData("ads_inter_active", "yes", false)]
    [InlineData("booster_1_ads_timer", "1e3", true)]
    [InlineData("booster_1_ads_timer", "NaN", false)]
    [InlineData("booster_1_ads_timer", "1e40", false)]
    [InlineData("ads_inter_delay", "1.0", false)]
    [InlineData("forge_config_json", """{"a":{"b":[1.5,{}]}}""", true)]
    [InlineData("forge_config_json", """{"a":{"b":1,"b":2}}""", false)]
    [InlineData("forge_config_json", """{"a":1e999}""", false)]
    [InlineData("forge_config_json", """{"a":1} x""", false)]
    [InlineData("forge_config_json", """{"\ud800":1,"b":2}""", false)]
    [InlineData("forge_config_json", "{}", false)]
    [InlineData("forge_config_json", "[1]", false)]
    [InlineData("forge_config_json", "", false)]
    [InlineData("direct_gear_offer_config_json", """{"enabled":false}""", true)]
    [InlineData("direct_gear_offer_config_json", """{"enabled":"true"}""", false)]
    [InlineData("progression_offer_config_json", """{"paid":{"enabled":true,"tiers":[{}]}}""", true)]
    [InlineData("progression_offer_config_json", """{"paid":{"enabled":true,"tiers":[]}}""", false)]
    [InlineData("progression_offer_config_json", """{"paid":{"enabled":false}}""", true)]
    [InlineData("progression_offer_config_json", """{"paid":null}""", false)]
    [InlineData("support_loot_config_json", """{"rules":[]}""", true)]
    [InlineData("support_loot_config_json", """{"rules":[{"c":1.0}]}""", false)]
    [InlineData("support_loot_config_json", """{"rules":[{"c":0}]}""", false)]
    [InlineData("support_loot_config_json", """{"x":1}""", false)]
    [InlineData("version_update_config_json",
        """{"update_prompt_enabled":true,"force_update_enabled":true,"latest_build":100,"min_supported_build":100}""", true)]
    [InlineData("version_update_config_json",
        """{"update_prompt_enabled":true,"force_update_enabled":true,"latest_build":100,"min_supported_build":101}""", false)]
    [InlineData("version_update_config_json",
        """{"update_prompt_enabled":true,"force_update_enabled":false,"latest_build":100,"min_supported_build":500}""", true)]
    public void Each_value_is_checked_by_its_type_and_shape(string key, string text, bool valid) =>
        Assert.Equal(valid,
            DunmereRemoteConfigCandidateValidator.ValidateValue(key, text, DunmereRemoteConfigSchema.BuildValueTypes()[key]));

    /// <summary>
    /// The document is well formed and has the shape that forge_config_json accepts, so its length
    /// of just over two million characters is what gets it refused.
    /// </summary>
    [Fact]
    public void A_document_beyond_all_measure_is_refused() =>
        Assert.False(DunmereRemoteConfigCandidateValidator.ValidateValue("forge_config_json",
            $$"""{"a":"{{new string('x', 2_000_000)}}"}""", typeof(string)));

    /// <summary>
    /// TryRead goes by the order of the type table and reports the first key that fails. A service
    /// with defaults but no fetch holds the key without a remote value; one without defaults lacks
    /// the key altogether, hence the two error texts.
    /// </summary>
    [Fact]
    public void Without_a_fetch_the_first_key_is_named_as_not_remote()
    {
        var first = DunmereRemoteConfigSchema.BuildValueTypes().First().Key;
        Assert.False(DunmereRemoteConfigCandidateValidator.TryRead(new RemoteConfigService(null, DunmereRemoteConfigSchema.BuildDefaults()),
            out _, out _, out var error));
        Assert.Equal("not_remote_key=" + first, error);
        Assert.False(DunmereRemoteConfigCandidateValidator.TryRead(new RemoteConfigService(), out _, out _, out error));
        Assert.Equal("missing_key=" + first, error);
    }
}
