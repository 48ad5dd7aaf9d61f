/*
 * Plays the ordinary way from the hub into a battle and back: by victory, by defeat, by the exit
 * button, and for each stage with its music. Fight does the first half, and ends only when the
 * battle is in view and the shutter is gone. The tests then bring about an ending, wait for the
 * hub, and look at what must be restored there. Victory and defeat also start a second battle,
 * because leftovers of the first would show up in it.
 */
namespace Dunmere.Tests;

/// <summary>From the hub into a battle and back, in the whole game.</summary>
public sealed class BattleWayTests : GameTest
{
    private static bool IsCovered => Menus.shutter.Object.Active;

    private static HeadlessHost Fight()
    {
        var game = StartGameInHub();
        return game.Tap("Play").Until(() => Menus.gameMenu.onScene && !IsCovered, what: "The battle");
    }

    [Fact]
    public void A_won_battle_leads_to_the_hub_and_opens_the_next_stage()
    {
        // Comes before the high HP and ATK, so that the first values can't replace them. With
        // those the hero wins without help.
        MenuManager.GiveFirstValues();
        (Logic.HP, Logic.ATK) = (5000, 500);
        var game = Fight().Picture("battle").Until(() => Menus.winMenu!.onScene, 200, "The victory").Wait(2).Picture("win");
        game.Tap("WinContinue").Until(() => IsInHub, what: "The way back").Picture("hub-after-win");
        // The value counts from zero: 0 is stage 1, so one victory makes it 1.
        Assert.Equal(1, Logic.LevelItemAvailable);
        Assert.False(Menus.winMenu!.onScene);
        game.Tap("Play").Until(() => Menus.gameMenu.onScene && !IsCovered, what: "The next battle");
        Assert.None(Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lost_battle_leads_to_the_hub(bool mayRise)
    {
        var game = Fight();
        // Decides which way is tested: a hero who may rise gets the defeat popup and leaves it by
        // its button, while the other goes back without a tap.
        Universe.instance!.canResurrect = mayRise;
        Universe.instance.player!.Get<FighterHealth>()!.Kill();
        if (mayRise) game.Until(() => Menus.loseMenu.onScene).Wait(1).Picture("lose").Tap("LeaveDefeat");
        game.Until(() => IsInHub, what: "The way back");
        // A time scale left changed by the defeat would slow down or stop the hub and the next
        // battle.
        Assert.Equal(1, Clock.TimeScale);
        game.Tap("Play").Until(() => Menus.gameMenu.onScene && !IsCovered, what: "The next battle");
        Assert.None(Errors);
    }

    /// <summary>
    /// One case for each stage file, counted from 1, so a new stage is covered without a change
    /// here. Three files would give 1, 2 and 3.
    /// </summary>
    public static TheoryData<int> Stages => [.. Enumerable.Range(1, AssetFiles.List("stages", "*.json").Count)];

    [Theory, MemberData(nameof(Stages))]
    public void A_battle_has_its_music_and_the_hub_gets_its_own_back(int number)
    {
        Logic.LevelItemAvailable = number - 1;
        var game = StartGameInHub();
        Assert.Equal("music-menu", Playing());
        Menus.shutter.Show(() => Menus.LoadLevel(startMenu: false));
        game.Until(() => Menus.gameMenu.onScene && !IsCovered);
        Assert.Equal(MusicAddressableCatalog.GetAddress(StageFiles.Read(number).music), Playing());
        // Other tracks of the scene can start later in the battle, so they have to be loaded by
        // the time it opens.
        Assert.All(Scenes.FindAll<MusicStarter>(),
            later => Assert.True(MusicAddressableRuntime.TryGetTrack(later.track, out _), $"{later.track} is not loaded."));
        Menus.shutter.Show(Menus.UnloadActiveBattle);
        game.Until(() => IsInHub);
        Assert.Equal("music-menu", Playing());

        static string? Playing() => SoundManager.Find(MusicAddressableRuntime.SoundId)?.Clip?.Name;
    }

    [Fact]
    public void Escape_under_the_cover_asks_nothing()
    {
        // After five frames the way into the battle is under way. Escape pressed now must not
        // leave a question waiting when the cover goes.
        var game = StartGameInHub().Tap("Play").Step(5);
        Input.KeyDown(Key.Escape);
        Input.KeyUp(Key.Escape);
        game.Until(() => Menus.gameMenu.onScene && !IsCovered);
        Assert.False(Menus.quitMenu.onScene);
    }

    [Fact]
    public void A_battle_can_be_left_by_its_button()
    {
        Logic.LevelItemAvailable = 1;
        var game = StartGameInHub();
        game.Tap("Play").Until(() => Menus.gameMenu.onScene && !IsCovered).Tap("ExitBattle")
            .Until(() => Menus.upgradeMenu.onScene && !IsCovered);
        Assert.Null(Scenes.Get("Level 1"));
        Assert.None(Errors);
    }
}
