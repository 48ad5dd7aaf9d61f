namespace Dunmere.Tests.Battle;

/// <summary>The books of a won stage.</summary>
public sealed class VictoryTests : GameTest
{
    private static WinMenu Screen => (WinMenu)MenuManager.instance!.winMenu!;
    private static string TextOf(string name) => ((Label)Screen.Object.FindDeep(name)!).Text;

    private static void Win(int stage)
    {
        Screen.Show();
        Screen.ManualUpdate(stage);
    }

    [Fact]
    public void A_first_victory_pays_and_opens_the_next_stage_and_a_second_one_does_not()
    {
        var game = StartGameInHub();
        DataManager.instance!.chest.Clear();
        Win(1);
        Assert.Equal((1, 1, 1), (Logic.LevelItemAvailable, Logic.LevelItemActive, Logic.Step));
        Assert.Equal(("VICTORY!", "The Village Meadow"), (TextOf("Headline"), TextOf("StageTitle")));
        Assert.NotEmpty(DataManager.instance.chest);
        Assert.False(MenuManager.instance!.goodEvent);
        game.Wait(1.5).Picture("victory");

        var loot = DataManager.instance.chest.Count;
        Win(1);
        Assert.Equal((1, 1, 2), (Logic.LevelItemAvailable, Logic.LevelItemActive, Logic.Step));
        Assert.Equal("WON AGAIN!", TextOf("Headline"));
        Assert.Equal(loot, DataManager.instance.chest.Count);
    }

    [Fact]
    public void The_last_stage_that_exists_stays_selected()
    {
        StartGameInHub();
        var last = 1;
        while (StageFiles.Exists(last + 1)) last++;
        (Logic.LevelItemAvailable, Logic.LevelItemActive) = (last - 1, last - 1);
        Win(last);
        Assert.Equal((last, last - 1), (Logic.LevelItemAvailable, Logic.LevelItemActive));
    }

    [Fact]
    public void The_continue_button_leads_to_the_hub_once()
    {
        var game = StartGameInHub();
        game.Tap("Play").Until(() => Universe.instance is not null && GameMenu.Current is { onScene: true }).Wait(1);
        var hero = Universe.instance!.player!;
        hero.Get<FighterHealth>()!.IsImmune = true;
        hero.Object.WorldPosition = Scenes.Find<Finish>()!.Object.WorldPosition - new System.Numerics.Vector2(4, 0);
        game.Until(() => Screen.onScene).Wait(1.6).Tap("WinContinue").Until(() => MenuManager.instance!.upgradeMenu.onScene && Universe.instance is null);
        Assert.False(Screen.onScene);
        Assert.Equal(1, Logic.Step);
    }
}
