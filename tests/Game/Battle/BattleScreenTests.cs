namespace Dunmere.Tests.Battle;

/// <summary>The battle screen, used through its buttons in the running game.</summary>
public sealed class BattleScreenTests : GameTest
{
    private static HeadlessHost Fight(int stage = 0)
    {
        var game = StartGameInHub();
        (Logic.HP, Logic.DEF, Logic.ATK) = (5000, 0, 5);
        (Logic.LevelItemActive, Logic.LevelItemAvailable) = (stage, stage);
        MenuManager.instance!.upgradeMenu.BT_Play();
        return game.Until(() => GameMenu.Current is { onScene: true } && Universe.instance is not null).Wait(1.5);
    }

    private static Widget Find(string name) => GameMenu.Current!.Object.FindDeep(name) as Widget ?? throw new InvalidOperationException($"There is no '{name}'.");

    private static void Press(string name) => ((Pressable)Find(name)).Press();

    [Fact]
    public void Arrows_fly_to_the_pressed_side_until_there_are_none()
    {
        (Logic.Slot4, Logic.Bow, Logic.Arrow) = (1, 6, 2);
        // The lesson about the bow would stop the battle.
        Logic.SetTutorial(5, 1);
        var game = Fight();
        Assert.Equal(2, GameMenu.Current!.countArrow);
        Press("ArrowLeft");
        game.Wait(0.4);
        var arrow = Scenes.FindAll<DetectSide>().Single().Object;
        Assert.True(arrow.WorldPosition.X < Universe.instance!.player!.Object.WorldPosition.X);
        Assert.Equal(-1, arrow.Scale.X);
        Press("ArrowRight");
        game.Wait(0.4);
        Assert.False(Find("ArrowRight").Active);
        Press("ArrowRight");
        Assert.Equal(0, GameMenu.Current!.countArrow);
    }

    [Fact]
    public void The_first_battle_has_no_way_out_and_later_ones_lead_to_the_hub()
    {
        var game = Fight();
        Assert.False(Find("ExitBattle").ActiveInHierarchy);
        Logic.LevelItemAvailable = 1;
        GameMenu.Current!.Hide();
        GameMenu.Current!.Show();
        game.Step(2);
        var step = Logic.Step;
        Press("ExitBattle");
        game.Until(() => MenuManager.instance!.upgradeMenu.onScene && Universe.instance is null);
        Assert.Equal(step, Logic.Step);
    }
}
