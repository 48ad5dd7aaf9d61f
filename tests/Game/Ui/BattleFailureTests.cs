namespace Dunmere.Tests;

/// <summary>Whatever goes wrong on the way into a battle: the player is back in the hub, and his next battle works.</summary>
public sealed class BattleFailureTests : GameTest
{
    private static MenuManager Menus => MenuManager.instance!;
    private static bool IsCovered => Menus.shutter.Object.Active;
    private static bool IsInHub => Menus.upgradeMenu.onScene && !Menus.gameMenu.onScene && !IsCovered;
    private static bool IsInBattle => Menus.gameMenu.onScene && !Menus.upgradeMenu.onScene && !IsCovered;

    public static TheoryData<string, string, Action> Failures => new()
    {
        { "refused", "Campaign scene failed after 3 attempts: Level 1.", () => Scenes.Fault = Level(SceneFault.Refuse) },
        { "never arrives", "Campaign scene load timed out for Level 1", () => Scenes.Fault = Level(SceneFault.Hang) },
        { "art without a place", "Cannot find SpriteRenderer Nowhere#0 in Level 1.", () => Assets.Define("scene-art-context-Level 1", () => new SceneArtAddressableManifest
            {
                sceneName = "Level 1", atlasAddresses = ["icons"],
                bindings = [new() { hierarchyPath = "Nowhere", atlasAddress = "icons", spriteName = "coin" }],
            }) },
        { "a scene without enemies", "Campaign enemies did not bind before the scene-content deadline.", () => Scenes.Define("Level 1", _ => { }) },
        { "a scene that can't be built", "Campaign enemies did not bind", () => Scenes.Define("Level 1", _ => throw new InvalidDataException("broken")) },
    };

    private static Func<string, SceneFault> Level(SceneFault fault) => name => name == "Level 1" ? fault : SceneFault.None;

    [Theory, MemberData(nameof(Failures))]
    public void A_battle_that_does_not_come_leads_back_to_the_hub(string what, string reason, Action breakIt)
    {
        var game = StartGameInHub();
        game.FrameSeconds = 0.1;
        breakIt();
        game.Tap("Play").Until(() => IsCovered).Until(() => IsInHub, 200, what);
        Assert.Contains(Errors, e => e.Contains(reason, StringComparison.Ordinal));
        Assert.Null(Scenes.Get("Level 1"));
        Assert.False(EnemyAddressableRuntime.IsLoaded);
        Assert.False(MusicAddressableRuntime.IsBattleReady);

        Scenes.Fault = null;
        BattleScenes.Define();
        GameStart.DefineAssets();
        game.Tap("Play").Until(() => IsInBattle, what: "The next battle");
    }

    [Theory]
    [InlineData("enemy-stage-01")]
    [InlineData("music-village")]
    [InlineData("scene-art-context-Level 1")]
    public void Content_that_does_not_load_can_be_asked_for_again(string address)
    {
        var game = StartGameInHub();
        game.FrameSeconds = 0.1;
        Assets.Fault = asked => asked == address ? AssetFault.Fail : AssetFault.None;
        game.Tap("Play").Until(() => Interface.Find("Retry") is not null).Picture("load-failed");
        Assets.Fault = null;
        game.Tap("Retry").Until(() => IsInBattle);
    }

    [Fact]
    public void Enemies_that_fail_in_the_battle_lead_back_once_and_the_next_one_opens()
    {
        var game = StartGameInHub();
        game.Tap("Play").Until(() => IsInBattle);
        Menus.HandleBattleContentLoadFailure("Level 1", "because");
        Menus.HandleBattleContentLoadFailure("Level 1", "because");
        game.Until(() => IsInHub);
        Assert.Single(Errors, "[MenuManager] Battle content failed in Level 1. because");
        game.Tap("Play").Until(() => IsInBattle);
    }

    [Theory]
    [InlineData(SceneFault.Refuse)]
    [InlineData(SceneFault.Hang)]
    public void A_battle_that_does_not_go_leaves_the_player_in_the_hub(SceneFault fault)
    {
        var game = StartGameInHub();
        game.Tap("Play").Until(() => IsInBattle);
        Scenes.Fault = Level(fault);
        game.FrameSeconds = 0.1;
        Menus.shutter.Show(Menus.UnloadActiveBattle);
        game.Until(() => IsCovered).Until(() => IsInHub, 100);
        Scenes.Fault = null;
        game.Tap("Play").Until(() => IsInBattle);
    }

    [Fact]
    public void A_scene_that_comes_too_late_is_thrown_away_before_it_starts()
    {
        var game = StartGameInHub();
        game.FrameSeconds = 0.1;
        var started = false;
        Scenes.Define("Level 1", scene => scene.Add(new SceneObject("Late") { Components = { new Starting(() => started = true) } }));
        Scenes.Fault = Level(SceneFault.Hang);
        game.Tap("Play").Until(() => IsCovered).Until(() => IsInHub, 100);
        Scenes.Fault = null;
        game.Step(3);
        Assert.False(started);
        Assert.Null(Scenes.Get("Level 1"));
    }

    private sealed class Starting(Action started) : Component
    {
        protected override void OnStart() => started();
    }
}
