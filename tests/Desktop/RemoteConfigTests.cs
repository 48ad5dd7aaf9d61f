/*
 * Runs the remote configuration from a template file to the values that the game reads. A test
 * edits the template, calls Start, which writes it to a temporary folder and opens a scene with
 * the tuning and the composition, and lets Frames carry the work forward. What came of it is read
 * from Tuning, the preferences and the logged lines. Edits to the template must come before Start,
 * because it is turned into text there; a second Start plays the next launch of the program.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using vendrel.firebase;
using vendrel.remoteconfig;

namespace Dunmere.Desktop.Tests;

/// <summary>The whole way of a remote value: from the template in the player's folder into the running game, and the next start.</summary>
public sealed class RemoteConfigTests : EngineTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("remote").FullName;
    /// <summary>
    /// xUnit makes a new instance for each test case, so edits to the template do not leak from one
    /// case into another.
    /// </summary>
    private readonly JsonObject _template = new() { ["values"] = Values() };

    private static DunmereRemoteTuning Tuning => DunmereRemoteTuning.instance!;
    /// <summary>
    /// Looked up at each use, so it follows when a test puts another object under "values".
    /// </summary>
    private JsonObject Sent => (JsonObject)_template["values"]!;

    [Fact]
    public void A_changed_file_is_seen_at_the_next_start_and_kept_for_the_one_after()
    {
        Sent["ads_inter_delay"] = "77";
        Start();
        // No frame has run yet, so the file has had no effect: the delay is still 0 and nothing is
        // ready.
        Assert.Equal((0, false), (Tuning.ADS_Inter_Delay, Tuning.RemoteConfigReady));
        Frames(300);
        Assert.Equal((77, true), (Tuning.ADS_Inter_Delay, Tuning.RemoteConfigReady));
        Assert.Equal("firebase", Prefs.GetString(DunmereRemoteConfigComposition.AppliedSourceKey));

        _template["answer"] = "Error";
        Start();
        // No frames pass after this second Start, and its provider answers with an error, so the
        // 77 can only come from what the first run stored.
        Assert.Equal((77, true), (Tuning.ADS_Inter_Delay, Tuning.RemoteConfigReady));
    }

    [Fact]
    public void A_misspelt_provider_is_one_warning_and_the_shipped_values()
    {
        _template["provider"] = "firebse";
        Start();
        Frames(300);
        // Single fails on a second warning as well as on none, so the misspelling must be reported
        // exactly once.
        Assert.Contains("provider: 'firebse'", Assert.Single(Lines, line => line.Level >= LogLevel.Warning).Message);
        Assert.True(Tuning.RemoteConfigReady);
    }

    [Fact]
    public void The_shipped_template_is_accepted_and_changes_nothing()
    {
        var shipped = Applied("", "static");
        // The template spells out what the game else takes from elsewhere.
        shipped["skill_point_kill_config_json"] =
            AssetFiles.Read<SkillPointKillSettings>("settings/skill_points.json").BuildRemoteJson(prettyPrint: false);
        var build = BuildVersion.GetBuildNumber();
        shipped["version_update_config_json"] =
            $$"""{"update_prompt_enabled":true,"force_update_enabled":false,"latest_build":{{build}},"min_supported_build":0}""";
        var sent = Applied(AssetFiles.ReadText("settings/remote_template.json"), "bytebrew");
        // Both sequences are compared in order, so the two payloads must have the same keys in the
        // same order as well as equal values.
        Assert.Equal(shipped.Select(Tell), sent.Select(Tell));
        Assert.DoesNotContain(Lines, line => line.Level >= LogLevel.Warning);

        JsonObject Applied(string template, string source)
        {
            // Each run gets an empty store, so that the second cannot pass on the payload cached
            // by the first.
            Start(template, new());
            Frames(300);
            Assert.Equal(source, Prefs.GetString(DunmereRemoteConfigComposition.AppliedSourceKey));
            return (JsonObject)JsonNode.Parse(Prefs.GetString(DunmereRemoteConfigComposition.CachedPayloadKey))!;
        }

        // A value that begins with a brace is parsed and written anew, so spacing inside a
        // document makes no difference; the order of its properties still does.
        static string Tell(KeyValuePair<string, JsonNode?> value) =>
            $"{value.Key}: {(value.Value!.ToString() is ['{', ..] document ? JsonNode.Parse(document) : value.Value)!.ToJsonString()}";
    }

    /// <summary>
    /// A null text takes the key out of the template; any other text replaces its value. The third
    /// row is a document that names one property twice.
    /// </summary>
    [Theory]
    [InlineData("not_remote_key=ads_inter_delay", "ads_inter_delay", null)]
    [InlineData("invalid_key=ads_inter_delay", "ads_inter_delay", "soon")]
    [InlineData("invalid_key=forge_config_json", "forge_config_json", """{"a":1,"a":2}""")]
    [InlineData("missing_or_invalid_revision", "dm_rc_revision", "1")]
    public void One_bad_value_refuses_all_and_is_named(string reason, string key, string? text)
    {
        Sent["magic_timer"] = "99";
        if (text is null) Sent.Remove(key);
        else Sent[key] = text;
        Start();
        Frames(300);
        // The 99 was a good value, yet the timer stays 0: one bad key holds back its neighbours
        // too. The configuration still becomes ready.
        Assert.Equal((0, true), (Tuning.magic_timer, Tuning.RemoteConfigReady));
        Assert.Contains(Lines, l => l.Message == $"[DM Remote Config] Candidate rejected: {reason}");
        Assert.False(Prefs.Has(DunmereRemoteConfigComposition.CachedPayloadKey));
    }

    /// <summary>
    /// The second row is a document cut short and the third repeats a property. Both must leave the
    /// 2 of the first Send in force, while the sound document of the first row replaces it with 3.
    /// </summary>
    [Theory]
    [InlineData("""{"entries":[{"k":"grunt","h":3}]}""", 3)]
    [InlineData("""{"entries":[{"k":"grunt","h":3""", 2)]
    [InlineData("""{"entries":[],"entries":[]}""", 2)]
    public void A_provider_that_may_send_only_some_keys_cannot_replace_a_document_by_a_damaged_one(string next, float health)
    {
        Send("""{"entries":[{"k":"grunt","h":2}]}""");
        Send(next);
        Assert.True(Tuning.TryGetEnemyStatOverrideByKey("grunt", out var factors));
        Assert.Equal(health, factors.healthMultiplier);
        Assert.Equal(health == 2, Lines.Exists(l => l.Message.Contains("Left out: enemy_stat_overrides: ")));

        void Send(string document)
        {
            _template["provider"] = "bytebrew";
            // Only one key is sent, without even a revision, and that is accepted from this
            // provider.
            _template["values"] = new JsonObject { ["enemy_stat_overrides"] = document };
            Start();
            Frames(300);
        }
    }

    /// <summary>
    /// The seconds are turned into frames of 0.02: 4 gives 200 frames and 6 gives 300. The slow
    /// fetch and the last row are given the longer time. An empty trace means that no closing line
    /// is looked for.
    /// </summary>
    [Theory]
    [InlineData("""{"answer":"Throttled"}""", 4, "fetch_status=Throttled")]
    [InlineData("""{"answer":"Error"}""", 4, "fetch_status=Failed")]
    [InlineData("""{"available":false}""", 4, "")]
    [InlineData("""{"fetchSeconds":60}""", 6, "fetch_status=NotStarted")]
    [InlineData("""{"values":7}""", 4, "fetch_status=Failed")]
    [InlineData("""{"provider":"bytebrew","answer":"Error"}""", 6, "fetch_status=NotStarted")]
    public void Every_failure_ends_in_a_configuration_that_is_ready(string template, double seconds, string trace)
    {
        Start(template);
        Frames((int)(seconds / 0.02));
        Assert.True(Tuning.RemoteConfigReady);
        Assert.Equal(0, Tuning.magic_timer);
        if (trace != "") Assert.Contains(Lines, l => l.Message.EndsWith(trace));
    }

    [Fact]
    public void A_slow_vendor_keeps_nobody_waiting_and_its_values_still_arrive()
    {
        Sent["magic_timer"] = "99";
        Start();
        var vendor = new SlowApp();
        FirebaseSdk.App = vendor;
        // At 340 frames, or 6.8 seconds, the game still waits; 20 more bring it to 7.2 and it is
        // ready without the vendor. The limit must lie between the two.
        Frames(340);
        Assert.False(Tuning.RemoteConfigReady);
        Frames(20);
        Assert.Equal((true, 0), (Tuning.RemoteConfigReady, Tuning.magic_timer));

        vendor.Check.SetResult(FirebaseDependencyStatus.Available);
        Frames(50);
        // The answer comes after the game was declared ready, and 50 frames later its value has
        // replaced the 0.
        Assert.Equal(99, Tuning.magic_timer);
    }

    private sealed class SlowApp : IFirebaseApp
    {
        public bool HasDefaultApp => true;
        public void SetLogLevel(LogLevel level) { }

        /// <summary>
        /// The check stays open until the test sets its result, so the test alone decides when the
        /// vendor answers.
        /// </summary>
        public TaskCompletionSource<FirebaseDependencyStatus> Check { get; } = new();
        public Task<FirebaseDependencyStatus> CheckAndFixDependenciesAsync() => Check.Task;
    }

    /// <summary>
    /// With an interval of 3600 and the clock left at the present, the second run keeps the 15. An
    /// interval of 0 lets the 99 through, and so does a first run whose frames pass with the clock
    /// 365 days ahead, even at one fetch an hour.
    /// </summary>
    [Theory]
    [InlineData(3600, 0, 15)]
    [InlineData(0, 0, 99)]
    [InlineData(3600, 365, 99)]
    public void A_young_answer_is_used_again(int minimumInterval, int daysAhead, int value)
    {
        Sent["magic_timer"] = "15";
        _template["minimumFetchIntervalSeconds"] = minimumInterval;
        _template["mostFetchesAnHour"] = daysAhead > 0 ? 1 : 5;
        Start();
        Clock.Wall = new ManualClock(Clock.UtcNow.AddDays(daysAhead));
        Frames(300);
        Sent["magic_timer"] = "99";
        Start();
        Frames(300);
        Assert.Equal(value, Tuning.magic_timer);
    }

    [Fact]
    public void Without_a_template_the_built_in_values_are_applied()
    {
        Start("");
        Frames(130);
        Assert.Equal((60, true), (Tuning.ADS_Inter_Delay, Tuning.RemoteConfigReady));
        Assert.Equal("static", Prefs.GetString(DunmereRemoteConfigComposition.AppliedSourceKey));
    }

    [Fact]
    public void A_damaged_snapshot_is_thrown_away()
    {
        Prefs.SetString(DunmereRemoteConfigComposition.CachedPayloadKey, "{\"magic_timer\":");
        Start("", keep: Prefs.Store);
        // Checked before any frame runs: the broken snapshot must be gone as soon as the scene is
        // open.
        Assert.False(Prefs.Has(DunmereRemoteConfigComposition.CachedPayloadKey));
        Frames(130);
        Assert.True(Tuning.RemoteConfigReady);
    }

    /// <summary>
    /// The store is read here, before the other Start resets the loop, so the preferences of the
    /// last run are carried over the reset.
    /// </summary>
    private void Start() => Start(_template.ToJsonString(), Prefs.Store);

    /// <summary>A fresh run of the program over the same preferences and the same folder.</summary>
    private void Start(string template, PreferenceStore? keep = null)
    {
        GameLoop.Reset();
        // Listening begins before the scene opens, so that messages written while it opens are
        // caught too.
        Log.Written += Lines.Add;
        Prefs.Store = keep ?? Prefs.Store;
        var path = Path.Combine(_folder, RemoteConfigStandIn.TemplateFile);
        // An empty template means no file at all; Delete does not mind if there is none.
        if (template == "") File.Delete(path);
        else File.WriteAllText(path, template);
        GameStart.ResetStatics();
        new ConfigSubsystem().DefineAssets();
        // A player may name his folder from where he stands.
        var settings = RemoteConfigStandIn.Provide(Path.GetRelativePath(".", _folder));
        Open(
            new SceneObject("Tuning") { Components = { new DunmereRemoteTuning() } },
            new SceneObject("Remote config") { Components = { new DunmereRemoteConfigComposition { settings = settings } } });
    }

    private static JsonObject Values()
    {
        // The revision must pass the validator, which refuses "1"; 64 letters are accepted.
        var values = new JsonObject { [DunmereRemoteConfigCandidateValidator.RevisionKey] = new string('a', 64) };
        // A default without text gets an object with the fields of several documents at once. It
        // is parsed anew for each key, because a JsonNode can have only one parent.
        foreach (var (key, text) in DunmereRemoteConfigSchema.BuildDefaults().Values)
            values[key] = text != "" ? text : JsonNode.Parse("""{"enabled":false,"rules":[],"update_prompt_enabled":false,"force_update_enabled":false,"latest_build":0,"min_supported_build":0}""");
        return values;
    }
}
