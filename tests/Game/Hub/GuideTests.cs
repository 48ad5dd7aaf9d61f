namespace Dunmere.Tests;

/// <summary>What the hub lights up for a player who doesn't go the straight way.</summary>
public sealed class GuideTests : LootTest
{
    private static HubGuide Guide => UpgraderMenu.instance!.Guide;

    [Fact]
    public void Work_on_another_page_lights_up_its_tab_and_work_on_the_open_page_comes_first()
    {
        Logic.SkillPointsTotal = Logic.SkillPoints = 1;
        Open([Gear(LootItemType.Sword, 20)]);
        Assert.Same(Board.chest[0], Guide.Target);

        Tap("hub_stages");
        Assert.Equal("hub_hero", Guide.Target!.Name);
        Tap("hub_skills");
        Assert.Equal("Skill0", Guide.Target.Name);
    }

    [Fact]
    public void A_player_past_his_lessons_is_only_shown_what_makes_him_stronger()
    {
        Logic.Step = 30;
        Logic.FoundBooster_1 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        Logic.SetTutorial(2, 1);
        Logic.SetTutorialHand(TutorialHand.WearHand, 1);
        var game = Open([Coins(5), Gear(LootItemType.Sword, 10), Gear(LootItemType.Sword, 30)], [Gear(LootItemType.Sword, 20)]);
        Assert.Same(Board.chest[2], Guide.Target);
        Assert.Empty(Guide.AllWidgets<TutorialHand>(includeInactive: false));

        Interface.Tap(Guide.Target!);
        game.Wait(1);
        Assert.Equal(ErrandKind.Play, Guide.Current!.Kind);
    }

    [Fact]
    public void A_skill_point_that_comes_early_waits_until_the_first_gear_is_worn()
    {
        var game = Open([Gear(LootItemType.Sword, 20)]);
        while (!DataManager.IsSkillPointKillPending()) Economy.RecordSkillPointKill();
        game.Wait(5);
        Assert.Equal(0, Logic.SkillPoints);

        Interface.Tap(Board.chest[0]);
        game.Wait(2);
        Assert.Equal(1, Logic.SkillPoints);
    }

    [Theory]
    [InlineData("hub_glamour")]
    [InlineData("hub_forge")]
    public void The_tab_of_what_is_not_found_yet_only_rattles_its_padlock(string tab)
    {
        var game = Open([]);
        var padlock = Interface.Find(tab)!.Find("Padlock")!;
        game.Tap(tab).Until(() => padlock.Scale.X > 1.1f, 1).Wait(1);
        Assert.DoesNotContain(Scenes.FindAll<vendrel.Menu>(), menu => menu is GlamourHallMenu or GamblerMenu && menu.onScene);
    }
}
