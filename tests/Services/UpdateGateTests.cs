/*
 * Checks when the update gate asks for an update, how long a prompt stays put off, and how its
 * config is read from JSON. The test class plays every partner of the gate but the config
 * provider: it gives the build number and the time, and writes shown prompts and opened store
 * links into Seen. The tests change _config, _build and NowSeconds between calls, and the gate's
 * next Evaluate goes by the new values.
 */
using vendrel.appupdate;
using vendrel.appupdate.remoteconfig;

namespace Services.Tests;

public sealed class UpdateGateTests : EngineTest, IAppVersionProvider, IUpdateClock, IUpdatePromptPresenter, IUpdateStoreLinkOpener
{
    private readonly UpdateGateConfig _config = new() { LatestBuild = 970, SoftPromptSnoozeSeconds = 3600, WebStoreUrl = "https://web" };
    private readonly UpdateGateService _gate;
    private int _build = 960;

    public UpdateGateTests()
    {
        _gate = new(this, new StaticUpdateConfigProvider(_config), this, this, clock: this);
        _gate.Initialize();
    }

    public double NowSeconds { get; private set; } = 1000;

    /// <summary>
    /// A negative build stands for one that can't be told. Zero is passed on as a success, and the
    /// gate itself treats it as missing.
    /// </summary>
    public bool TryGetCurrentBuildNumber(out int build) => (build = _build) >= 0;

    public bool Show(UpdatePromptRequest request)
    {
        Seen.Add(request.IsForceUpdate ? "forced" : "soft");
        return true;
    }

    public bool OpenStore(UpdatePlatform platform, string storeUrl)
    {
        Seen.Add(storeUrl);
        return true;
    }

    /// <summary>
    /// The minimum is looked at before the latest build, so 960 is forced when 965 is required even
    /// though 970 is out. A build equal to both needs nothing.
    /// </summary>
    [Theory]
    [InlineData(960, 970, 0, "below_latest_build", UpdateDecisionType.SoftUpdate)]
    [InlineData(960, 970, 965, "below_min_supported_build", UpdateDecisionType.ForceUpdate)]
    [InlineData(960, 960, 960, "up_to_date_or_disabled", UpdateDecisionType.None)]
    [InlineData(960, 0, 0, "missing_config", UpdateDecisionType.None)]
    [InlineData(0, 970, 0, "missing_current_build", UpdateDecisionType.None)]
    public void Builds_decide(int build, int latest, int minimum, string reason, UpdateDecisionType type)
    {
        (_build, _config.LatestBuild, _config.MinSupportedBuild) = (build, latest, minimum);
        var decision = _gate.Evaluate(UpdatePlatform.Android);
        Assert.Equal((reason, type), (decision.Reason, decision.Type));
        Assert.Equal(decision.ShouldShowPrompt, _gate.TryShowPrompt(UpdatePlatform.Android));
        Assert.Equal(decision.ShouldShowPrompt, _gate.OpenStore(UpdatePlatform.Android));
        // Prompt and store go together: without a decision to show, both calls return false and
        // Seen stays empty. The config sets no Android link, so the web link is opened.
        Assert.Equal(decision.ShouldShowPrompt ? [type == UpdateDecisionType.ForceUpdate ? "forced" : "soft", "https://web"] : [], Seen);
    }

    [Fact]
    public void A_soft_prompt_can_be_put_off_and_a_forced_one_cannot()
    {
        _gate.Evaluate(UpdatePlatform.Android);
        _gate.SnoozeSoftPrompt();
        // Put off at 1000 for 3600 seconds, the prompt is due at 4600. It is now 4599, one second
        // short.
        NowSeconds += 3599;
        Assert.Equal("soft_prompt_snoozed", _gate.Evaluate(UpdatePlatform.Android).Reason);

        (_config.MinSupportedBuild, _config.UpdatePromptEnabled) = (965, false);
        // A forced update overrules both the running delay and the switch that turns prompts off.
        Assert.Equal(UpdateDecisionType.ForceUpdate, _gate.Evaluate(UpdatePlatform.Android).Type);
        // Must have no effect while the update is forced. If it began a new delay at 4599, the
        // soft prompt expected at 4600 would stay away until 8199.
        _gate.SnoozeSoftPrompt();
        Assert.True(_gate.TryShowPrompt(UpdatePlatform.Android));

        (_config.MinSupportedBuild, _config.UpdatePromptEnabled) = (0, true);
        NowSeconds++;
        Assert.Equal(UpdateDecisionType.SoftUpdate, _gate.Evaluate(UpdatePlatform.Android).Type);
    }

    [Fact]
    public void A_prompt_that_was_put_off_while_the_clock_ran_fast_comes_back()
    {
        NowSeconds += 100_000;
        _gate.Evaluate(UpdatePlatform.Android);
        _gate.SnoozeSoftPrompt();
        // The delay was to end at 104600 and the clock is back at 1000. Going by the end alone,
        // the prompt would be gone for 103600 seconds instead of 3600 at most.
        NowSeconds -= 100_000;
        Assert.Equal(UpdateDecisionType.SoftUpdate, _gate.Evaluate(UpdatePlatform.Android).Type);
    }

    /// <summary>
    /// Rows without a prompt value must be refused. Names count with their case, unknown ones are
    /// skipped with all they hold, and update_prompt_enabled wins over enabled. A known name given
    /// twice, a number that isn't a whole int (2147483648 is one too many) or anything behind the
    /// closing brace spoils the document. A store link that is an object is passed over and stays
    /// empty, but null is refused.
    /// </summary>
    [Theory]
    [InlineData("""{}""", 0, false)]
    [InlineData("""{"enabled": true, "latest_build": 970}""", 970, true)]
    [InlineData("""{"update_prompt_enabled": false, "enabled": true, "LatestBuild": 971, "latest_build" : 970 } """, 970, false)]
    [InlineData("""{"extra": {"a": [1, 2, "]\""], "a": {}}, "latest_build": -0970}""", -970, false)]
    [InlineData("""{"android_store_url": {}, "web_store_url": "\u0041\n", "latest_build": 1}""", 1, false)]
    [InlineData("""{"latest_build": "970"}""")]
    [InlineData("""{"latest_build": 970.0}""")]
    [InlineData("""{"latest_build": 2147483648}""")]
    [InlineData("""{"latest_build": 970, "latest_build": 971}""")]
    [InlineData("""{"latest_build": 970,}""")]
    [InlineData("""{"latest_build": 970} x""")]
    [InlineData("""{"latest_build": +970}""")]
    [InlineData("""{"enabled": truely}""")]
    [InlineData("""{"android_store_url": null}""")]
    [InlineData("""{"extra": [1, 2""")]
    [InlineData("""{"extra": "\u00"}""")]
    [InlineData("""{"extra": "open""")]
    [InlineData("""["latest_build"]""")]
    [InlineData(" ")]
    public void A_document_is_read_whole_or_not_at_all(string json, int latest = 0, bool? prompt = null)
    {
        Assert.Equal(prompt is not null, RemoteConfigUpdateJson.TryParse(json, out var config));
        if (prompt is not null) Assert.Equal((latest, prompt), (config.LatestBuild, config.UpdatePromptEnabled));
        // In a raw string the escapes reach the parser as written, so it is the parser that makes
        // "A" and a line break of them.
        if (json.Contains("0041")) Assert.Equal(("A\n", ""), (config.WebStoreUrl, config.AndroidStoreUrl));
    }
}
