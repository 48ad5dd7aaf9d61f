/*
 * Runs the game in the hub and checks how long reward plates stay and what the reward popup says.
 * Timing is tested by looking shortly before and shortly after a plate should go, so the waits in
 * a test belong together. The popup tests show the menu first, then choose its plate, then read
 * its labels.
 */
namespace Dunmere.Tests.Battle;

/// <summary>Plates and popups that tell what was granted, in the running game.</summary>
public sealed class RewardTests : GameTest
{
    [Fact]
    public void A_second_reward_takes_the_place_of_the_first_and_stays_its_full_time()
    {
        var game = StartGameInHub();
        RewardedPlate.instance!.ShowReward(5);
        game.Wait(1);
        RewardedPlate.instance.ShowReward(1200);
        // By now 1.7 seconds have passed since the first reward. The plate must still be there, so
        // the first one's time has not ended the second, which is gone 1.6 seconds after its own
        // start.
        game.Wait(0.7).Picture("reward-toast");
        var toast = (Widget)RewardedPlate.instance.Object.FindDeep("reward")!;
        Assert.True(toast.Active);
        Assert.Equal("+1,200", toast.AllWidgets<Label>().Single().Text);
        game.Wait(0.9);
        Assert.False(toast.Active);
    }

    [Fact]
    public void A_plate_over_which_an_ad_opens_stays_until_it_was_seen()
    {
        var game = StartGameInHub().UntilAdIsLoaded();
        RewardedPlate.instance!.ShowReward(5);
        DunmereAdActions.Instance!.RequestReward("levelUp", "test");
        // The three seconds under the ad do not count: the plate is still there 0.8 seconds after
        // closing and gone after 1.6.
        game.OpenAd().Wait(3).CloseAd().Wait(0.8);
        Assert.True(Shows("reward"));
        game.Wait(0.8);
        Assert.False(Shows("reward"));
    }

    [Theory]
    [InlineData(3, "skill_title_32 skill_title_5", "Two new skills to choose from!")]
    [InlineData(21, "", "You can pick one more skill!")]
    public void A_skill_point_names_the_two_skills_that_it_opens(int points, string opened, string text)
    {
        Logic.SkillPointsTotal = points - 1;
        var game = StartGameInHub();
        Menus.rewardMenu!.Show();
        ((RewardMenu)Menus.rewardMenu).SetPlate(4);
        // The point is granted only after the plate is set, so the popup has to take up the new
        // total while it is open.
        Logic.SkillPointsTotal = points;
        game.Wait(0.5).Picture($"skill-point-{points}");
        Assert.Equal(text, TextOf("RewardText"));
        // The keys are compared in the order of the labels, so the order of the two skills matters
        // too.
        var words = ((Widget)Menus.rewardMenu.Object).AllWidgets<Label>().Select(label => label.Key ?? "");
        Assert.Equal(opened, string.Join(' ', words.Where(key => key.StartsWith("skill_title", StringComparison.Ordinal))));
    }

    [Fact]
    public void The_popup_says_what_a_booster_gives()
    {
        var game = StartGameInHub();
        var popup = (RewardMenu)MenuManager.instance!.rewardMenu!;
        popup.Show();
        popup.SetPlate(5);
        game.Wait(0.5).Picture("reward-popup");
        Assert.Equal("Rune of wisdom", ((Widget)popup.Object).AllWidgets<Banner>().Single().Label.Text);
        game.Tap("RewardOk").Step(2);
        Assert.False(popup.onScene);
    }
}
