/*
 * Breaks the way into the arena at one point after another and checks that the game recovers.
 * Faults are put in through Assets and Scenes, either by failing a load or by defining a broken
 * asset, and only after the hub has started whole. The big test then repairs the definitions and
 * plays a campaign battle and an arena fight; the others try the waiting limits, the retry and the
 * enemy selection on their own.
 */
namespace Dunmere.Tests;

/// <summary>Whatever goes wrong on the way into the arena: the hub is back at once, and both kinds of battle work.</summary>
public sealed class ArenaFailureTests : ArenaTest
{
    private const string Art = "scene-art-context-Arena";

    /// <summary>
    /// Part of the error that must be reported, the seconds of game time allowed until an answer,
    /// and the step that breaks things. The steps are run by the test, not while the table is
    /// built.
    /// </summary>
    public static TheoryData<string, int, Action> Failures => new()
    {
        { "Failed to load arena-enemies.", 8, () => Missing(address => address == "arena-enemies") },
        { "declares ravo=0 and run=0 enemies", 8, () => Assets.Define("arena-enemies", () => new ArenaEnemyAddressableManifest()) },
        {
            "Failed to load an Arena enemy prefab", 8,
            () => Missing(address => address.StartsWith("arena-enemy-", StringComparison.Ordinal))
        },
        { "Failed to load scene-art prefab arena-wall", 8, () => Missing(address => address == "arena-wall") },
        { "Invalid Arena wall spawn slot.", 3, () => Assets.Define("arena-wall", () => new Template("Wall", () => new SceneObject())) },
        {
            "Arena scene did not become ready", 3,
            () => Assets.Define(Art, () => new SceneArtAddressableManifest { sceneName = "Arena", atlasAddresses = ["icons"] })
        },
        { "Arena content handoff could not be committed.", 8, () => Scenes.SceneLoaded += LoseTheMusic },
        { "broken", 3, () => Scenes.Define("Arena", _ => throw new InvalidDataException("broken")) },
        { "unheard of", 3, () => Scenes.Fault = _ => throw new NotSupportedException("unheard of") },
        { "Arena scene load timed out", 63, () => Scenes.Fault = _ => SceneFault.Hang },
    };

    private static void Missing(Func<string, bool> isMissing) =>
        Assets.Fault = address => isMissing(address) ? AssetFault.Fail : AssetFault.None;

    private static void LoseTheMusic(Scene scene, bool isAdditive)
    {
        // Strikes once: without this the later loads of the same test would lose their music too.
        Scenes.SceneLoaded -= LoseTheMusic;
        MusicAddressableRuntime.RollbackActivatedBattle(scene.Name);
    }

    [Theory, MemberData(nameof(Failures))]
    public void An_arena_that_does_not_come_leads_back_to_the_hub(string reason, int seconds, Action breakIt)
    {
        var game = StartGameInHub();
        game.FrameSeconds = 0.1;
        breakIt();
        // The shutter has to be seen first, since the hub is still there just after the tap and
        // would pass for an answer.
        game.Tap("PlayArena").Until(() => Menus.shutter.Object.Active).Until(() => IsInHub || Shows("GiveUp"), seconds, "An answer");
        if (!IsInHub) game.Step().Tap("GiveUp").Until(() => IsInHub, 3, "The hub");
        Assert.Contains(Errors, e => e.Contains(reason, StringComparison.Ordinal));
        Assert.Null(Scenes.Get("Arena"));
        Assert.False(SceneArtAddressableRuntime.IsCurrentReady || MusicAddressableRuntime.IsBattleReady);

        (Scenes.Fault, Assets.Fault) = (null, null);
        // Clearing the faults does not bring back what a case has redefined, so scene and assets
        // are defined anew.
        ArenaScene.Define();
        GameStart.DefineAssets();
        game.Tap("Play").Until(() => IsFighting, what: "The campaign").Tap("ExitBattle").Until(() => IsInHub);
        Assert.Equal(0, Assets.HandlesOf("arena-enemies"));
        Enter(game);
        Assert.False(EnemyAddressableRuntime.IsLoaded);
    }

    [Fact]
    public void A_generator_whose_art_never_comes_gives_up_after_ten_seconds()
    {
        Open(new SceneObject("Generator") { Components = { new GameRND() } });
        // 19 frames of half a second make 9.5 seconds, still within the limit; three more make 11.
        Frames(19, 0.5);
        Assert.False(GameRND.HasFailed);
        Frames(3, 0.5);
        Assert.Equal((true, false), (GameRND.HasFailed, GameRND.IsReady));
        Assert.StartsWith("[GameRND] Arena scene art was not bound", Assert.Single(Errors));
    }

    [Fact]
    public void Enemies_that_come_late_are_waited_for_as_long_as_the_player_likes()
    {
        var game = StartGameInHub();
        game.FrameSeconds = 0.5;
        Missing(address => address.StartsWith("arena-enemy-", StringComparison.Ordinal));
        game.Tap("PlayArena").Until(() => Shows("Retry")).Wait(200);
        Assets.Fault = null;
        game.FrameSeconds = 0.05;
        game.Tap("Retry").Until(() => IsFighting);
    }

    [Fact]
    public void A_selection_loads_each_template_once_and_nothing_for_an_index_outside_the_catalogue()
    {
        Assets.Define("arena-enemies", () => new ArenaEnemyAddressableManifest
        {
            ravoEnemies = [.. Enumerable.Repeat("only", 23)], runEnemies = [.. Enumerable.Repeat("only", 22)],
        });
        Assets.Define("only", () => new Template("Only", () => new SceneObject()));
        // Index 22 is one past the last of 22 run enemies. The good ravo index 0 is not loaded
        // either, because the whole selection is refused.
        Run(ArenaEnemyAddressableRuntime.PrepareSelection(1, 1, [0], [22]));
        Assert.Equal("Arena run enemy index 22 is outside catalog size 22.", ArenaEnemyAddressableRuntime.LastError);
        Assert.Equal(0, Assets.HandlesOf("only"));

        // Numbers below 1 are taken as 1, so this and the next selection have the same key, as has
        // the activation with 0 and 0. The later one replaces the earlier: run enemy 3 is there,
        // ravo enemy 7 is not.
        Run(ArenaEnemyAddressableRuntime.PrepareSelection(0, -3, [7], []));
        Run(ArenaEnemyAddressableRuntime.PrepareSelection(1, 1, [5, 2, 5], [3]));
        Assert.True(ArenaEnemyAddressableRuntime.ActivatePreparedSelection(0, 0));
        Assert.Equal(1, Assets.HandlesOf("only"));
        Assert.True(ArenaEnemyAddressableRuntime.TryGetRunEnemy(3, out _));
        Assert.False(ArenaEnemyAddressableRuntime.TryGetRavoEnemy(7, out _));
        ArenaEnemyAddressableRuntime.Release();
        Assert.Equal(0, Assets.HandlesOf("only") + Assets.HandlesOf("arena-enemies"));
    }
}
