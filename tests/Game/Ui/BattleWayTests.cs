namespace Dunmere.Tests;

/// <summary>From the hub into a battle and back, in the whole game.</summary>
public sealed class BattleWayTests : GameTest
{
    private static MenuManager Menus => MenuManager.instance!;
    private static bool IsCovered => Menus.shutter.Object.Active;

    [Fact]
    public void Play_leads_into_the_battle_and_its_way_out_back_to_the_hub()
    {
        var game = StartGameInHub().Picture("hub");
        for (var round = 0; round < 2; round++)
        {
            game.Tap("Play").Until(() => Menus.gameMenu.onScene && !IsCovered, what: "The battle").Picture("battle");
            Assert.NotNull(Scenes.Get("Level 1"));
            Assert.False(Menus.upgradeMenu.onScene);
            Menus.shutter.Show(Menus.UnloadActiveBattle);
            game.Until(() => Menus.upgradeMenu.onScene && !IsCovered, what: "The way back");
            Assert.Null(Scenes.Get("Level 1"));
        }
        Assert.Empty(Errors);
    }
}
