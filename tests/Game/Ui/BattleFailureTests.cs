/*
 * Breaks the way into a battle, or back out of it, and checks that the player ends in a working
 * hub. The faults are set on the fake Scenes and Assets, usually once the hub is reached, and the
 * game then runs in long frames until it gives up or asks. Some failures lead back by themselves;
 * content that doesn't load brings up a question with Retry and, where there is a hub to return
 * to, GiveUp. Most tests then lift the fault and start another battle, which shows that nothing of
 * the failed one blocks it.
 */
namespace Dunmere.Tests;

/// <summary>Whatever goes wrong on the way into a battle: the player is back in the hub, and his next battle works.</summary>
public sealed class BattleFailureTests : GameTest
{
    /// <summary>
    /// The cover is part of the test because a menu can already be on scene while the shutter still
    /// hides it.
    /// </summary>
    private static bool IsInHub => Menus.upgradeMenu.onScene && !Menus.gameMenu.onScene && !IsCovered;
    private static bool IsCovered => Menus.shutter.Object.Active;
    private static bool IsInBattle => Menus.gameMenu.onScene && !Menus.upgradeMenu.onScene && !IsCovered;
    private static bool IsAsked => Interface.Find("Retry") is not null;
    private static string? Playing => SoundManager.Find(MusicAddressableRuntime.SoundId)?.Clip?.Name;

    /// <summary>
    /// A row has a name for the wait's message, a piece of the expected error, and the action that
    /// does the damage. The action runs when the hub is already open, so it spoils the battle and
    /// not the start.
    /// </summary>
    public static TheoryData<string, string, Action> Failures => new()
    {
        { "refused", "Campaign scene failed after 3 attempts: Level 1.", () => Scenes.Fault = Level(SceneFault.Refuse) },
        { "never arrives", "Campaign scene load timed out for Level 1", () => Scenes.Fault = Level(SceneFault.Hang) },
        {
            "art without a place",
            "Cannot find SpriteRenderer Nowhere#0 in Level 1.",
            () => Assets.Define("scene-art-context-Level 1", () => new SceneArtAddressableManifest
            {
                sceneName = "Level 1", atlasAddresses = ["icons"],
                bindings = [new() { hierarchyPath = "Nowhere", atlasAddress = "icons", spriteName = "coin" }],
            }) },
        {
            "a scene without enemies", "Campaign enemies did not bind before the scene-content deadline.",
            () => Scenes.Define("Level 1", scene => scene.Add(WaysideLight.Place(new Stage())))
        },
        {
            "a scene that can't be built", "Cannot find SpriteRenderer Wayside#0 in Level 1.",
            () => Scenes.Define("Level 1", _ => throw new InvalidDataException("broken"))
        },
        { "content that is gone when the scene has taken it", "Campaign content handoff failed after scene binding for Level 1.",
            () => Scenes.SceneLoaded += Once(() => MusicAddressableRuntime.RollbackActivatedBattle("Level 1")) },
        { "an error that nobody has thought of", "unheard of", () => Scenes.Fault = _ => throw new NotSupportedException("unheard of") },
    };

    /// <summary>
    /// Only "Level 1" is hit; a scene with another name still loads.
    /// </summary>
    private static Func<string, SceneFault> Level(SceneFault fault) => name => name == "Level 1" ? fault : SceneFault.None;

    /// <summary>
    /// The handler stays subscribed for the rest of the test. Without the flag it would roll back
    /// the music of the second battle too, and that one has to work.
    /// </summary>
    private static Action<Scene, bool> Once(Action spoil)
    {
        var isDone = false;
        return (_, _) =>
        {
            if (!isDone) spoil();
            isDone = true;
        };
    }

    [Theory, MemberData(nameof(Failures))]
    public void A_battle_that_does_not_come_leads_back_to_the_hub(string what, string reason, Action breakIt)
    {
        Logic.DoubleDamageCount = 2;
        var game = StartGameInHub();
        // Long frames bring the loading deadlines closer in fewer steps.
        game.FrameSeconds = 0.1;
        breakIt();
        // The hub is still in view right after the tap, so the cover has to be seen first.
        // Otherwise the second wait would end before anything had failed.
        game.Tap("Play").Until(() => IsCovered).Until(() => IsInHub, 200, what);
        Assert.Contains(Errors, e => e.Contains(reason, StringComparison.Ordinal));
        Assert.Null(Scenes.Get("Level 1"));
        Assert.Equal("music-menu", Playing);
        // Enemies that were handed over before the failure stay, as those of a battle that is over do.
        Assert.Equal(reason.Contains("handoff", StringComparison.Ordinal), EnemyAddressableRuntime.IsLoaded);
        Assert.False(SceneArtAddressableRuntime.IsCurrentReady);
        Assert.False(MusicAddressableRuntime.IsBattleReady);
        // The failed battle has used up none of the two charges. The next one takes a charge,
        // which leaves 1.
        Assert.Equal(2, Logic.DoubleDamageCount);

        // Clearing the fault isn't enough, since some rows have replaced the definition of the
        // scene or of its art. Both sets of definitions are put back before the next battle.
        Scenes.Fault = null;
        BattleScenes.Define();
        GameStart.DefineAssets();
        game.Tap("Play").Until(() => IsInBattle, what: "The next battle");
        Assert.Equal(1, Logic.DoubleDamageCount);
    }

    /// <summary>
    /// A load that hangs must end in the same question and the same error as one that fails, so the
    /// first two rows share their message.
    /// </summary>
    [Theory]
    [InlineData("enemy-stage-01", AssetFault.Fail, "Failed to load enemy-stage-01.")]
    [InlineData("enemy-stage-01", AssetFault.Hang, "Failed to load enemy-stage-01.")]
    [InlineData("music-boss", AssetFault.Fail, "Failed to load music track Boss for Level 1.")]
    [InlineData("scene-art-context-Level 1", AssetFault.Fail, "Failed to load scene-art-context-Level 1.")]
    [InlineData("wayside-atlas", AssetFault.Fail, "Failed to load scene-art atlas wayside-atlas for Level 1.")]
    public void Content_that_does_not_load_can_be_given_up_or_asked_for_again(string address, AssetFault fault, string reason)
    {
        var game = StartGameInHub();
        game.FrameSeconds = 0.2;
        Assets.Fault = asked => asked == address ? fault : AssetFault.None;
        game.Tap("Play").Until(() => IsAsked, 200).Step().Picture("load-failed").Tap("GiveUp").Until(() => IsInHub);
        Assert.Contains(Errors, e => e.Contains(reason, StringComparison.Ordinal));
        // These are checked whichever address failed: giving up also has to release the content
        // that did load.
        Assert.All(["enemy-stage-01", "music-village", "scene-art-context-Level 1"], held => Assert.Equal(0, Assets.HandlesOf(held)));
        Assert.Equal("music-menu", Playing);

        // The fault is still in force, so the question comes again. It is lifted before Retry,
        // which must then get through without another tap on Play.
        game.Tap("Play").Until(() => IsAsked, 200);
        Assets.Fault = null;
        game.Tap("Retry").Until(() => IsInBattle);
    }

    [Fact]
    public void A_start_without_its_music_can_only_be_tried_again()
    {
        // The host is built by hand because this start can't reach the hub that StartGameInHub
        // waits for.
        var game = new HeadlessHost(1920, 1080) { FrameSeconds = 0.1 };
        Assets.Fault = asked => asked == "music-menu" ? AssetFault.Fail : AssetFault.None;
        Phone.StartGame();
        game.Until(() => IsAsked).Step().Picture("start-failed");
        // There is no hub to go back to yet, so giving up isn't offered.
        Assert.Null(Interface.Find("GiveUp"));
        Assets.Fault = null;
        game.Tap("Retry").Until(() => MenuManager.IsFirstInteractiveReady);
        Assert.True(Menus.comicsMenu!.onScene);
    }

    [Fact]
    public void Gear_that_does_not_load_on_the_way_back_is_asked_for_however_long_the_player_takes()
    {
        var game = StartGameInHub();
        game.Tap("Play").Until(() => IsInBattle);
        game.FrameSeconds = 0.2;
        // The sword is changed during the battle and its atlas is made to fail, so the missing art
        // is met on the way back.
        var sword = EquipmentArtRuntime.LoadCatalog()!.entries.Last(e => e.type == LootItemType.Sword);
        Logic.SwordID = sword.exactId;
        Assets.Fault = asked => asked == sword.visualAtlasAddress ? AssetFault.Fail : AssetFault.None;
        Menus.shutter.Show(Menus.UnloadActiveBattle);
        // The question is left open for a long time before Retry. A deadline that went on running
        // behind it would break the way back.
        game.Until(() => IsAsked).Wait(90);
        Assets.Fault = null;
        game.Tap("Retry").Until(() => IsInHub).Tap("Play").Until(() => IsInBattle);
    }

    [Fact]
    public void A_way_back_that_an_ad_has_broken_takes_the_battle_with_it()
    {
        var game = StartGameInHub();
        game.Tap("Play").Until(() => IsInBattle);
        // Calls the recovery directly under the shutter, in place of an ad that fails. It has to
        // unload the battle scene as well as show the hub.
        Menus.shutter.Show(Menus.RecoverFromInterstitialTransitionFailure);
        game.Until(() => IsInHub);
        Assert.Null(Scenes.Get("Level 1"));
        game.Tap("Play").Until(() => IsInBattle);
        Assert.None(Errors);
    }

    [Fact]
    public void A_lesson_waits_for_a_battle_that_comes()
    {
        Logic.Slot4 = 1;
        var game = StartGameInHub();
        game.FrameSeconds = 0.1;
        Scenes.Fault = Level(SceneFault.Refuse);
        // The extra second gives the lesson time to appear in the hub, where it must not.
        game.Tap("Play").Until(() => IsCovered).Until(() => IsInHub).Wait(1);
        Assert.False(Menus.arrowTutorialMenu.onScene);
        Scenes.Fault = null;
        game.Tap("Play").Until(() => Menus.arrowTutorialMenu.onScene);
        Assert.True(IsInBattle);
    }

    [Fact]
    public void The_title_leads_to_the_hub_when_the_battle_behind_it_did_not_come()
    {
        var game = new HeadlessHost(1920, 1080) { FrameSeconds = 0.1 };
        Phone.StartGame();
        // With the story's menu gone, the start ends on the title and its StartPlay button. The
        // battle that should load behind it is refused.
        Scenes.SceneLoaded += (_, _) => Menus.comicsMenu = null;
        Scenes.Fault = Level(SceneFault.Refuse);
        game.Until(() => MenuManager.IsFirstInteractiveReady && !IsCovered).Tap("StartPlay").Until(() => IsInHub);
        Scenes.Fault = null;
        game.Tap("Play").Until(() => IsInBattle);
    }

    [Fact]
    public void Enemies_that_fail_in_the_battle_lead_back_once_and_the_next_one_opens()
    {
        var game = StartGameInHub();
        game.Tap("Play").Until(() => IsInBattle);
        // The second report comes before a frame has passed. It must neither log the error again
        // nor start a second way back.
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
        // Set only when the battle is running, so the fault meets the unloading of the scene and
        // not its loading.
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
        // The scene holds one object that records its start, so the test notices if a late scene
        // comes to life even for a moment.
        Scenes.Define("Level 1", scene => scene.Add(new SceneObject("Late") { Components = { new Starting(() => started = true) } }));
        Scenes.Fault = Level(SceneFault.Hang);
        game.Tap("Play").Until(() => IsCovered).Until(() => IsInHub, 100);
        // Lifting the fault lets the hanging load go on after the game has given it up. Three
        // frames later the object must not have started and the scene must be gone.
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
