/*
 * Checks the shipped settings and the built-in values where the player meets them: on labels, in
 * the names of boosters and behind links. Two tests start the game in the hub, while the others
 * open a small scene or read one settings file, so they need no running game.
 */
using vendrel.links;
using vendrel.remoteconfig;

namespace Dunmere.Tests;

public sealed class ShippedConfigTests : GameTest
{
    [Fact]
    public void Values_that_arrive_over_the_hub_are_seen_at_once()
    {
        var game = StartGameInHub().Until(() => DunmereRemoteTuning.instance!.RemoteConfigReady, what: "The built-in values");
        // 77 is an unusual number of kills, so a label ending in "0/77" can only come from this
        // document. The short wait lets the open menu redraw.
        DunmereRemoteConfigComposition.Apply(new() { skill_point_kill_config_json = """{"enabled":true,"kills_per_point":[77]}""" });
        game.Wait(0.1);
        Assert.Contains(((Widget)UpgraderMenu.instance!.Object).AllWidgets<Label>(), label => label.Text.EndsWith("0/77"));
    }

    [Fact]
    public void In_the_first_hub_a_rune_multiplies_by_what_its_card_says()
    {
        StartGameInHub();
        var tuning = DunmereRemoteTuning.instance!;
        Assert.EndsWith($" x{tuning.BoosterDoubleAtkMultiplier}", Booster.DoubleDamage.DisplayName);
        Assert.EndsWith($" x{tuning.BoosterDoubleHpMultiplier}", Booster.DoubleHP.DisplayName);
        Assert.EndsWith($" x{tuning.BoosterXPMultiplier}", Booster.XpBoost.DisplayName);
    }

    [Fact]
    public void The_game_starts_with_its_built_in_values()
    {
        var tuning = DunmereRemoteTuning.Authored(new());
        Open(new SceneObject("Tuning") { Components = { tuning } });
        // No payload has been applied, so the component holds its own values and is not ready.
        Assert.Equal((60, 1.3f, false), (tuning.ADS_Inter_Delay, tuning.BoosterDoubleAtkMultiplier, tuning.RemoteConfigReady));
        Assert.True(tuning.HP_Level_11 > 1, "The strength of the stages was not read.");
    }

    [Fact]
    public void Every_link_that_the_game_opens_has_a_safe_address()
    {
        // The replaced browser accepts https addresses alone, and its result comes back through
        // OpenConfiguredLink. A missing link or another scheme therefore fails for that key.
        Browser.Show = address => address.StartsWith("https://");
        Open(new SceneObject("Links") { Components = { new LinksController(AssetFiles.Read<LinksSettingsAsset>("settings/links.json")) } });
        Assert.All(["store", "review", "privacy", "terms", "support", "website"],
            key => Assert.True(LinksController.OpenConfiguredLink(key)));
    }

    [Fact]
    public void The_desktop_needs_no_service() =>
        Assert.Equal("static", AssetFiles.Read<RemoteConfigSettingsAsset>("settings/remote_config.json").ProviderId);
}
