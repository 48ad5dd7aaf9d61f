namespace Dunmere.Tests;

/// <summary>Level-ups, the way into battle, and what waits for a player who comes back to the hub.</summary>
public sealed class HubTests : LootTest
{
    private static readonly HeroStat[] Stats = [HeroStat.HP, HeroStat.ATK, HeroStat.DEF];

    private static UpgraderMenu Hub => UpgraderMenu.instance!;

    [Fact]
    public void Each_choice_spends_the_experience_of_one_level_until_it_runs_out()
    {
        Logic.XP = 8 + 14 + 23 + 5;
        Open([]);
        Assert.Equal(3, UpgraderMenu.GetAvailableLevelUpCount());
        var (attack, health) = (Logic.ATK, Logic.HP);

        Tap("LevelUp");
        Assert.Equal(1, Logic.Level);
        Tap("ChooseATK");
        Tap("ChooseHP");
        Assert.NotNull(Interface.Find("ChooseDEF"));
        Tap("ChooseATK");

        Assert.Equal((4, 5), (Logic.Level, Logic.XP));
        Assert.True(Logic.ATK > attack && Logic.HP > health);
        Assert.False(UpgraderMenu.HasNextLevelUpAvailable);
        Assert.Null(Interface.Find("ChooseDEF"));
    }

    [Fact]
    public void A_stat_is_locked_after_as_many_choices_as_its_button_tells()
    {
        Logic.XP = 100;
        Open([]);
        var threshold = Hub.GetUpgradeRankThreshold();
        Assert.Equal(3, threshold);
        for (var ranks = 0; ranks < 6 * 6 * 6; ranks++)
            foreach (var stat in Stats)
            {
                SetRanks(ranks / 36, ranks / 6 % 6, ranks % 6);
                var told = UpgraderMenu.StepsToBlock(stat, threshold);
                for (var choices = 0; choices < told; choices++)
                {
                    Assert.False(Hub.IsUpgradeBlockedByCap(stat), $"{stat} is locked too early after {choices} of {told} choices from {ranks}.");
                    Raise(stat);
                }
                Assert.True(Hub.IsUpgradeBlockedByCap(stat), $"{stat} is open after {told} choices from {ranks}.");
            }

        SetRanks(3, 0, 0);
        Tap("LevelUp");
        Assert.Equal((false, true, true), (CanChoose("ChooseHP"), CanChoose("ChooseATK"), CanChoose("ChooseDEF")));

        static bool CanChoose(string name) => ((Button)Interface.Find(name)!).Interactable;
    }

    [Fact]
    public void A_feature_whose_screen_is_missing_keeps_its_introduction()
    {
        Open([]);
        DataManager.TryQueueFeatureUnlockPresentation(FeatureUnlockPresentationId.Dungeon);
        Hub.Hide();
        Hub.Show();
        Frames(200);
        Assert.Equal(MenuManager.instance!.arena is null, FeatureUnlockPresentationQueue.IsPending(FeatureUnlockPresentationId.Dungeon));
        Assert.Empty(Errors);
    }

    private static void SetRanks(int health, int attack, int defence) =>
        (Logic.UpgradeRankHP, Logic.UpgradeRankATK, Logic.UpgradeRankDEF) = (health, attack, defence);

    private static void Raise(HeroStat stat)
    {
        if (stat == HeroStat.HP) Logic.UpgradeRankHP++;
        else if (stat == HeroStat.ATK) Logic.UpgradeRankATK++;
        else Logic.UpgradeRankDEF++;
    }
}
