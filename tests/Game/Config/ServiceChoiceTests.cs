using System.Text.Json.Nodes;
using Dunmere.StandIns;
using static Dunmere.DunmereRemoteConfigComposition;

namespace Dunmere.Tests;

/// <summary>The game as its owner starts it, with each service that he can choose in its settings or in the player's folder.</summary>
public sealed class ServiceChoiceTests : GameTest
{
    /// <summary>Fits every document, and changes nothing.</summary>
    private const string Nothing =
        """{"enabled":false,"update_prompt_enabled":false,"force_update_enabled":false,"latest_build":0,"min_supported_build":0}""";

    /// <summary>
    /// Looked up at each use, so that after a restart the checks read the component of the current
    /// run.
    /// </summary>
    private static DunmereRemoteTuning Tuning => DunmereRemoteTuning.instance!;

    [Theory]
    [InlineData("firebase")]
    [InlineData("bytebrew")]
    [InlineData("static")]
    public void A_service_that_is_chosen_in_the_settings_is_asked_and_until_it_answers_the_shipped_values_hold(string provider)
    {
        // The row "static" replaces the name with itself and so tests the settings unchanged.
        BrokenAssetTests.Spoil("settings/remote_config.json", text => text.Replace("\"static\"", $"\"{provider}\""));
        StartAndSettle();
        Assert.Empty(Errors);
        // The static provider has its values at hand and applies them. The other two have no
        // answer file here, so they report the fallback, yet the values in force must be the same.
        var outcome = provider == "static" ? "applied" : "fallback ready";
        Assert.Contains(Lines, line => line.Message.StartsWith($"[DM Remote Config] {outcome} provider={provider}"));
        AssertShipped();
    }

    [Theory]
    [InlineData("firebase")]
    [InlineData("bytebrew")]
    [InlineData("static")]
    public void What_the_file_in_the_players_folder_sends_counts(string provider)
    {
        // The settings still name "static": the provider written in the answer file takes its
        // place, as the stored source below shows.
        Answer(provider, Everything());
        StartAndSettle();
        Assert.Equal((77, provider), (Tuning.ADS_Inter_Delay, Prefs.GetString(AppliedSourceKey)));
        Assert.Equal(2, Tuning.BoosterDoubleAtkMultiplier);
        // The complete set of values passes without a warning, so the shipped documents also
        // satisfy the checks made on fetched ones.
        Assert.DoesNotContain(Lines, line => line.Level >= LogLevel.Warning);
    }

    [Theory]
    [InlineData("firebase")]
    [InlineData("bytebrew")]
    public void Offline_an_old_copy_of_shipped_values_hides_no_newer_ones_and_an_answer_stays(string provider)
    {
        // The first run ships 3 instead of 2 and stores it with the source "static". The restart
        // brings back the shipped 2.
        BrokenAssetTests.Spoil("settings/remote_config.json", text => text.Replace("\"value\": \"2\"", "\"value\": \"3\""));
        StartAndSettle();
        Assert.Equal((3, "static"), (Tuning.BoosterDoubleAtkMultiplier, Prefs.GetString(AppliedSourceKey)));

        Restart();
        // The service fails, so the stored 3 competes with the shipped 2. A copy whose source is
        // "static" must yield, or an update of the game could not change its own values offline.
        Answer(provider, [], "Error");
        StartAndSettle();
        AssertShipped();

        Restart();
        Answer(provider, Everything());
        StartAndSettle();
        Restart();
        // The same failure after a real answer: now the copy came from a service, and its 77
        // outlasts the shipped 60.
        Answer(provider, [], "Error");
        StartAndSettle();
        Assert.Equal(77, Tuning.ADS_Inter_Delay);
    }

    [Theory]
    [InlineData("static", false)]
    [InlineData("static", true)]
    [InlineData("bytebrew", true)]
    public void One_document_that_cannot_be_read_is_left_out_alone_and_the_copy_from_before_stays(string provider, bool hasPlayed)
    {
        // An earlier run stores a good cauldron document, which is what the damaged one must then
        // not displace.
        if (hasPlayed)
        {
            StartAndSettle();
            Restart();
        }
        // Both branches remove a comma inside the cauldron document. The file around it stays
        // valid JSON, since the document is an escaped string there, so the damage is limited to
        // one value.
        if (provider == "static")
            BrokenAssetTests.Spoil("settings/remote_config.json", text => text.Replace("true,\\\"charge", "true\\\"charge"));
        else Answer(provider, new() { ["cauldron_config_json"] = "{\"enabled\":true\"x\":1}", ["ads_inter_delay"] = 77 });
        StartAndSettle();
        // After an earlier run the multiplier 2 is still there; without one it is the neutral 1.
        Assert.Equal(hasPlayed ? 2 : 1, DataManager.instance!.GetCauldronPotionPowerMultiplier());
        // The neighbours of the damaged value must arrive: the delay is the shipped 60 with the
        // static provider and the 77 sent along with the other.
        Assert.Equal((2, provider == "static" ? 60 : 77), (Tuning.BoosterDoubleAtkMultiplier, Tuning.ADS_Inter_Delay));
        Assert.Contains("gear_offer", Tuning.progression_offer_config_json);
        Assert.Contains(Lines, line => line.Message.StartsWith(provider == "static"
            ? "assets/settings/remote_config.json: staticValues[3]: cauldron_config_json: '\"' is invalid after a value"
            : "[DM Remote Config] Left out: cauldron_config_json: '\"' is invalid after a value"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_slip_in_the_file_of_the_dungeon_leaves_its_rest_as_it_is(bool hasPlayed)
    {
        if (hasPlayed)
        {
            StartAndSettle();
            Restart();
        }
        // The misspelt name makes one setting of the dungeon unreadable.
        BrokenAssetTests.Spoil("settings/dungeon.json", text => text.Replace("\"count\": 5", "\"conut\": 5"));
        StartAndSettle();
        Assert.Equal((5, 360), (DataManager.instance!.GetArenaPlayCountLimit(), DataManager.instance.GetArenaCooldownMinutes()));
        // The limits above hold either way. The damage multiplier depends on history: 1.7 times
        // 0.78, about 1.326, from the copy of the earlier run, or 1 without such a copy. The last
        // argument compares to three decimals.
        Assert.Equal(hasPlayed ? 1.7f * 0.78f : 1, DataManager.instance.GetArenaRunEnemyDamageMultiplier(), 3);
    }

    [Theory]
    [InlineData("defaults", "defalts")]
    [InlineData("booster_2_timer", "boster_2_timer")]
    [InlineData("cauldron_config_json", "cauldron_config")]
    public void Without_the_file_of_the_settings_or_a_name_in_it_the_values_of_the_last_run_hold(string name, string slip)
    {
        // The good run has to come first, since it stores the values that the spoilt settings then
        // fall back on.
        StartAndSettle();
        Restart();
        BrokenAssetTests.Spoil("settings/remote_config.json", text => text.Replace(name, slip));
        StartAndSettle();
        AssertShipped();
    }

    [Theory]
    [InlineData("\"defaults\"", "\"defalts\"")]
    [InlineData("\"static\"", "\"bytebrwe\"")]
    public void A_slip_in_the_settings_loses_nothing_that_a_service_has_answered(string text, string slip)
    {
        Answer("bytebrew", new() { ["ads_inter_delay"] = 77 });
        StartAndSettle();
        // Without the answer file no service replies in the runs that follow, so the 77 can only
        // come from the stored copy.
        File.Delete(Path.Combine(Platform.DataFolder, RemoteConfigStandIn.TemplateFile));
        // The first pass starts with the slip, the second with the right provider but no reply.
        // The second shows that the first did not overwrite the stored copy or its source.
        foreach (var (old, change) in new[] { (text, slip), ("\"static\"", "\"bytebrew\"") })
        {
            Restart();
            BrokenAssetTests.Spoil("settings/remote_config.json", all => all.Replace(old, change));
            StartAndSettle();
            Assert.Equal((77, "bytebrew"), (Tuning.ADS_Inter_Delay, Prefs.GetString(AppliedSourceKey)));
        }
    }

    /// <summary>
    /// Each row makes one mistake and names the start of the complaint, including the path inside
    /// the document. Examples: a max_world of 8 runs into the range of the next tier, a loot rule
    /// without "c" never applies, and changing its "c" from 4 to 2 makes two rules share one
    /// occasion.
    /// </summary>
    [Theory]
    [InlineData("remote_config", "booster_2_timer", "boster_2_timer", "staticValues[0]: boster_2_timer: There is no remote value")]
    [InlineData("remote_config", "\"value\": \"2\"", "\"value\": \"2.5\"", "staticValues[0]: booster_2_timer: '2.5' is no whole number")]
    [InlineData("shop_gear", "gear_offer_2", "gear_offer", "tiers: tier ids and purchase names must be unique")]
    [InlineData("shop_gear", "gear_offer_2", "gear_ofer", "tiers[0].purchase_name: 'gear_ofer' is none of gear_offer,")]
    [InlineData("board_offers", "\"max_world\": 7", "\"max_world\": 8", "paid.tiers: paid tier world ranges overlap: tier_1 and tier_2")]
    [InlineData("dungeon", "\"arena_number\": 1,", "\"arena_number\": 0,", "arena_overrides[0].arena_number must be > 0")]
    [InlineData("support_loot", "\"l\": 2, \"c\": 2,", "\"l\": 2,", "rules[0]: It never gives anything")]
    [InlineData("support_loot", "\"l\": 2, \"c\": 4,", "\"l\": 2, \"c\": 2,", "rules[0]: A later rule is for the same occasion")]
    [InlineData("support_loot", "\"gear\"", "\"gaer\"", "rules[0].r[0].r: 'gaer' is none of gear, coins and crystals")]
    [InlineData("support_loot", "\"gear\"", "\"coins\"", "rules[0].r[0].a: There is no amount")]
    public void What_is_served_is_checked_at_the_start_and_told_once_with_its_place(string file, string text, string slip, string complaint)
    {
        // Replaces the first occurrence alone, where Replace would change them all. A text that is
        // not in the file gives the index -1, and Remove then throws, so an outdated row fails
        // loudly.
        BrokenAssetTests.Spoil($"settings/{file}.json", all => all.Remove(all.IndexOf(text), text.Length).Insert(all.IndexOf(text), slip));
        // The assets must be defined before they can be read. The two calls after it read the
        // remote settings and the other settings files, which report their mistakes as logged
        // errors.
        new ConfigSubsystem().DefineAssets();
        ConfigSubsystem.ReadShippedSettings();
        DataManager.Authored();
        // Single also fails on a second error, so a mistake that is reported twice is caught.
        Assert.StartsWith($"assets/settings/{file}.json: {complaint}", Assert.Single(Errors));
    }

    [Fact]
    public void Offers_may_set_what_nothing_heeds()
    {
        // The caps of 1 are written in the section where they have no effect: the rewarded cap
        // under "paid" and the crystal cap under "rewarded". The caps that count must still be 3
        // afterwards, and the extra names must raise no error.
        BrokenAssetTests.Spoil("settings/board_offers.json", text => text
            .Replace("\"paid\": {", """
                "recovery": { "min_world": 3, "death_streak_threshold": 2, "progress_bucket_tolerance": 1 },
                "paid": { "rewarded_claim_daily_cap": 1, "spawn_chance": 0.5, "cooldown_minutes": 5, "one_per_prestige": true,
                """)
            .Replace("\"rewarded\": {", "\"rewarded\": { \"min_world\": -1, \"crystal_claim_daily_cap\": 1, \"daily_cap\": 3, "));
        var offers = DataManager.Authored().progressionOfferSettings!.defaults!;
        Assert.Empty(Errors);
        Assert.Equal((3, 3), (offers.rewarded!.rewarded_claim_daily_cap, offers.paid!.crystal_claim_daily_cap));
    }

    /// <summary>Until the service has answered, or has had its time to.</summary>
    private static void StartAndSettle()
    {
        var game = StartGameInHub(640, 360);
        // The component can be ready with shipped values before a service replies, so waiting for
        // readiness alone would be too short.
        game.Until(() => Tuning.RemoteConfigReady).Wait(8);
    }

    private void Restart()
    {
        // The reset would replace the player's store and folder. They are put back after it,
        // because they carry what one run leaves to the next.
        var (player, folder) = (Prefs.Store, Platform.DataFolder);
        GameLoop.Reset();
        (Prefs.Store, Platform.DataFolder) = (player, folder);
        // Removes the changed assets, so a test has to spoil a file again after each restart if
        // the change is to last.
        if (Directory.Exists(Path.Combine(folder, "assets"))) Directory.Delete(Path.Combine(folder, "assets"), recursive: true);
        // Lines must be attached again after the reset, or the checks would miss what the new run
        // logs.
        Log.Written += Lines.Add;
        Phone.Reset();
    }

    private static void AssertShipped()
    {
        // The shipped 2 differs from the 1.3 built into the schema, so this also tells shipped
        // values from mere defaults.
        Assert.Equal(2, Tuning.BoosterDoubleAtkMultiplier);
        Assert.Equal(2, Tuning.booster_getSkill_cooldown);
        Assert.Equal(2, DataManager.instance!.GetCauldronPotionPowerMultiplier());
        Assert.NotEmpty(DataManager.instance.GetResolvedSupportLootConfig().rules);
        Assert.Equal(8, DataManager.instance.GetResolvedGearOfferConfig().feature_unlocks!.arena_unlock_stage);
    }

    /// <summary>
    /// Creates the folder if need be and overwrites an earlier answer. An answer of "Error" makes
    /// the service fail, whatever the values are.
    /// </summary>
    private static void Answer(string provider, JsonObject values, string answer = "Values") => File.WriteAllText(
        Path.Combine(Directory.CreateDirectory(Platform.DataFolder).FullName, RemoteConfigStandIn.TemplateFile),
        new JsonObject { ["provider"] = provider, ["answer"] = answer, ["values"] = values }.ToJsonString());

    /// <summary>Each value as it is shipped but for one, so that any service may send it.</summary>
    private static JsonObject Everything()
    {
        new ConfigSubsystem().DefineAssets();
        var values = new JsonObject { [DunmereRemoteConfigCandidateValidator.RevisionKey] = new string('a', 64) };
        // Lays the shipped settings over the schema's defaults, which gives a complete set with a
        // text for each key.
        var shipped = DunmereRemoteConfigSchema.Read(ConfigSubsystem.ReadShippedSettings().BuildDefaults());
        // An empty document would be refused by the validator, so a harmless filled one takes its
        // place.
        foreach (var (key, text) in DunmereRemoteConfigSchema.BuildDefaults(shipped).Values) values[key] = text != "" ? text : Nothing;
        // Set after the loop, which would otherwise put the shipped 60 back.
        values["ads_inter_delay"] = "77";
        return values;
    }
}
