/*
 * Checks when the update prompt appears, what it offers and when it goes away. The constructor
 * sets a manual clock and a recording browser and loads a hub with the prompt, a second menu and
 * the presenter. Tests send a version document through the tuning component, let frames pass and
 * look at the prompt. Time moves only when a test advances the clock, so the delay after "Later"
 * can be measured to the second.
 */
using System.Globalization;
using vendrel.links;

namespace Dunmere.Tests;

public sealed class UpdatePresentationTests : GameTest
{
    private const string Soft =
        """{"update_prompt_enabled":true,"force_update_enabled":false,"latest_build":970,"min_supported_build":0}""";
    /// <summary>
    /// Forces the update because the running build is below min_supported_build.
    /// </summary>
    private const string Forced =
        """{"update_prompt_enabled":true,"force_update_enabled":true,"latest_build":970,"min_supported_build":965}""";

    /// <summary>
    /// Outlives a second Load, which keeps the values that were sent before it.
    /// </summary>
    private readonly DunmereRemoteTuning _tuning = new();
    private readonly ManualClock _clock = new(new DateTime(2026, 5, 1));
    /// <summary>
    /// Load replaces both menus, so a reference taken before a reload would point to the old
    /// prompt.
    /// </summary>
    private UpdateMenu _prompt = null!;
    private OtherMenu _other = null!;

    public UpdatePresentationTests()
    {
        Clock.Wall = _clock;
        Browser.Show = address => { Seen.Add(address); return true; };
        Load(new SceneObject("Tuning") { Components = { _tuning } });
    }

    [Fact]
    public void A_soft_prompt_waits_for_a_quiet_hub_and_can_be_put_off()
    {
        Frames(3);
        Assert.False(_prompt.onScene);
        Send(Soft);
        // Shown before any frame passes, so the prompt has no chance to open between the document
        // and this menu.
        _other.Show();
        Frames(3);
        Assert.False(_prompt.onScene);

        _other.Hide();
        // The prompt takes two frames: the first reserves its turn at the gate, the second opens
        // it and gives the reservation back.
        Frames(1);
        Assert.False(_prompt.onScene);
        Assert.True(MenuPresentationGate.HasActiveReservations);
        Frames(1);
        Assert.Equal((true, "updateHeadline_soft", true), (_prompt.onScene, _prompt.TitleKey, _prompt.ShowsLater));
        Assert.False(MenuPresentationGate.HasActiveReservations);

        // Putting it off stores the build and the time, which together decide when the prompt may
        // return.
        _prompt.BT_Later();
        Assert.Equal((970, Clock.UnixSeconds.ToString(CultureInfo.InvariantCulture)),
            (Prefs.GetInt("version_update.dismissed_latest_build"), Prefs.GetString("version_update.dismissed_unix")));
        // After 1799 seconds it stays away; one more makes 1800, half an hour, and it returns.
        _clock.Advance(TimeSpan.FromSeconds(1799));
        Frames(3);
        Assert.False(_prompt.onScene);
        _clock.Advance(TimeSpan.FromSeconds(1));
        Frames(2);
        Assert.True(_prompt.onScene);

        _prompt.BT_Later();
        // The stored dismissal is for build 970, so 980 shows at once without the half hour.
        Send(Soft.Replace("970", "980"));
        Frames(2);
        Assert.True(_prompt.onScene);
    }

    [Fact]
    public void A_forced_prompt_opens_the_store_and_stays_but_comes_once_in_a_run()
    {
        Send(Forced);
        Frames(2);
        Assert.Equal((true, "updateHeadline_hard", false), (_prompt.onScene, _prompt.TitleKey, _prompt.ShowsLater));
        _prompt.BT_Update();
        Assert.True(_prompt.onScene);
        Assert.Equal(["https://example.com/store"], Seen);

        // Loads the hub again while the values still force the update. The prompt has had its turn
        // in this run and stays closed.
        Load();
        Frames(5);
        Assert.False(_prompt.onScene);
    }

    [Theory]
    [InlineData("", false)]
    [InlineData(Soft, true)]
    public void A_forced_prompt_stands_only_as_long_as_the_newest_values_ask_for_it(string next, bool isAsked)
    {
        Send(Forced);
        Frames(2);
        // An empty document closes the open prompt, while a soft one leaves it open but adds the
        // button for later.
        Send(next);
        Frames(1);
        Assert.Equal((isAsked, isAsked), (_prompt.onScene, _prompt.ShowsLater));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{broken")]
    [InlineData("""{"latest_build":960,"enabled":true}""")]
    public void Nothing_shows_without_a_newer_build(string document)
    {
        Send(document);
        Frames(5);
        // A reservation left behind counts as a failure too, since it would show that the prompt
        // had begun to claim its turn.
        Assert.False(_prompt.onScene || MenuPresentationGate.HasActiveReservations);
    }

    private void Send(string document) => _tuning.ApplyConfig(new() { version_update_config_json = document });

    /// <summary>The hub with what the prompt touches.</summary>
    private void Load(params SceneObject[] first)
    {
        var links = new LinksSettingsAsset();
        links.ConfigureRuntime([new() { Key = "store", WebUrl = "https://example.com/store" }]);
        (_prompt, _other) = (new(), new());
        // Both menus start inactive and so hidden. The second one takes the slot of the daily
        // reward menu, where the manager knows of it and can tell that the hub is not quiet.
        Open(
        [
            .. first,
            new("Menus") { Components = { new MenuManager { updateMenu = _prompt, dailyRewardMenu = _other } } },
            new("Prompt") { Active = false, Components = { _prompt } },
            new("Other") { Active = false, Components = { _other } },
            new("Links") { Components = { new LinksController(links) } },
            new("Update") { Components = { new DunmereUpdatePresentation { tuning = _tuning } } },
        ]);
    }

    private sealed class OtherMenu : vendrel.Menu;
}
