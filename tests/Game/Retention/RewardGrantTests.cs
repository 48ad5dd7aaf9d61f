/*
 * Checks how rewards reach the balances, the ledgers of their sources and the quest events. Most
 * tests call the grant service, a quest manager or the currency bridge directly, without the whole
 * game, and compare exact sums. The reward context and the event bus are static, so scopes and the
 * order of calls decide what is booked where.
 */
using System.Reflection;

namespace Dunmere.Tests.Retention;

public sealed class RewardGrantTests : RetentionTest
{
    [Fact]
    public void Each_source_has_its_ledger_and_an_inner_one_gives_way_again()
    {
        var service = new RewardGrantService();
        // Only the 1 counts: null, negative and item entries are passed over, and without a
        // context no ledger grows.
        service.GrantRewards([Pay(1), null, Pay(-5), Pay(9, RewardType.Item)]);
        using (RewardGrantContext.Use("quest"))
        {
            using (RewardGrantContext.Use("daily")) service.GrantRewards([Pay(20), Pay(2, RewardType.HardCurrency)]);
            // The inner scope has ended, so these 300 go to the quests again. Coins: 1 + 20 + 300
            // = 321.
            service.GrantRewards([Pay(300)]);
            service.applyToCoins = false;
            // With coins switched off the 4000 are dropped, but the 7 crystals still arrive: 2 + 7
            // = 9.
            service.GrantRewards([Pay(4000), Pay(7, RewardType.HardCurrency)]);
        }
        Assert.Equal((321, 300, 20), (Logic.Coins, Logic.CoinsEarnedQuests, Logic.CoinsEarnedDaily));
        Assert.Equal((9, 7, 2), (Logic.Crystals, Logic.CrystalsEarnedQuests, Logic.CrystalsEarnedDaily));
    }

    /// <summary>
    /// With 8 points to the next level, 1 percent would be 0.08 and is raised to 1, 50 percent
    /// gives 4, and 250 percent gives 20 without a cap.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(50, 4)]
    [InlineData(250, 20)]
    public void Experience_is_a_share_of_the_next_level_and_never_nothing(int percent, int experience)
    {
        MenuManager.GiveFirstValues();
        Assert.Equal(8, Logic.GetNextXP(false));
        new RewardGrantService().GrantRewards([Pay(percent, RewardType.Exp)]);
        Assert.Equal(experience, Logic.XP);
    }

    [Fact]
    public void A_toast_that_fails_does_not_let_a_reward_be_claimed_twice()
    {
        var quests = new QuestManager { dailySet = Set("day", Task("a")) };
        var toasts = new RewardedPlate();
        Open(new SceneObject("Quests") { Components = { quests } }, new Canvas("Toasts") { Components = { toasts } });
        // Makes the toast throw during the claim. The claim must still succeed, pay once and log
        // one error.
        typeof(RewardedPlate).GetField("_coins", BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(toasts, null);
        QuestEventBus.Raise("kill", 1);
        Assert.Equal((true, false, 10), (quests.ClaimQuest("a"), quests.ClaimQuest("a"), Logic.Coins));
        Assert.Single(Errors);
    }

    [Fact]
    public void Changes_of_the_balances_become_events_once_however_often_the_bridge_is_started()
    {
        (Logic.Coins, Logic.Crystals) = (100, 10);
        QuestEventBus.OnEvent += news => Seen.Add($"{news.eventKey} {news.amount}");
        CurrencyQuestEventBridge.Initialize();
        CurrencyQuestEventBridge.Initialize();
        Logic.Coins = 150;
        Logic.Coins = 120;
        Logic.Crystals = 25;
        Logic.Crystals = 5;
        // An empty key and a change after quitting must both leave no event.
        QuestEventBus.Raise("", 1);
        AppState.Quit();
        Logic.Coins = 0;
        // The rise from 100 to 150 coins raises nothing, the fall to 120 gives 30. A second
        // subscription would double each entry.
        Assert.Equal(["spend_coins 30", "collect_crystals 15", "spend_crystals 20"], Seen);
    }
}
