/*
 * Checks that a reward earned by kills, but not yet shown, is paid exactly once when the player
 * leaves the hub for a battle or a rebirth. The tests start in the hub, record kills until a
 * reward is pending, and make sure that it stays unshown; then they leave and compare points,
 * coins, crystals and the reward index. SkillPointKillPending says that a reward waits, and
 * SkillPointKillIndex moves on when it is paid. Once every skill point has been given, the same
 * kills pay coins or crystals instead.
 */
using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>A reward for kills that has had no moment to show when the player leaves the hub.</summary>
public sealed class KillRewardTests : RunningBattleTest
{
    public KillRewardTests()
    {
        // Lessons 11 to 29 count as seen and the game as rated, so that neither can take the
        // screen while a reward waits.
        for (var lesson = 11; lesson < 30; lesson++) Logic.SetTutorial(lesson, 1);
        (Logic.Step, Logic.Rated) = (20, true);
        Logic.FoundDungeon = true;
    }

    /// <summary>As after the ending: nothing may come up before the next battle.</summary>
    private static HeadlessHost StartQuietly()
    {
        var game = StartGameInHub();
        Hub.BeginHomecoming();
        return EarnReward(game);
    }

    /// <summary>
    /// Goes by the pending flag and not by a number of kills, so the tests hold whatever a reward
    /// costs.
    /// </summary>
    private static void EarnReward()
    {
        while (!DataManager.IsSkillPointKillPending()) Economy.RecordSkillPointKill();
    }

    private static HeadlessHost EarnReward(HeadlessHost game)
    {
        EarnReward();
        game.Wait(3);
        // Three seconds are enough for a reward to show itself. That it is still pending with no
        // popup open is what the tests build on.
        Assert.Equal((1, false), (Logic.SkillPointKillPending, MenuPresentationGate.IsBlockingSurfaceShowing));
        return game;
    }

    /// <summary>
    /// Leaves no skill to learn and no point to give, so that the next reward has to be money.
    /// </summary>
    private static void LearnEverything()
    {
        Learn(1, [.. Enumerable.Range(0, DataManager.skillCount).Select(skill => $"legacy_skill_{skill}")]);
        Logic.SkillPointsTotal = DataManager.skillCount;
    }

    [Theory]
    [InlineData("Play")]
    [InlineData("PlayArena")]
    public void Who_leaves_for_a_battle_is_paid_once_and_his_next_kill_counts(string way)
    {
        var game = StartQuietly();
        // The second click of the pair must neither pay again nor start another battle. The wait
        // lasts until the shutter has gone too.
        game.DoubleClick(Interface.Find(way)!).Until(() => Menus.gameMenu.onScene && !Menus.shutter.Object.Active, what: "The battle");
        Assert.Equal((1, 1, 0), (Logic.SkillPoints, Logic.SkillPointKillIndex, Logic.SkillPointKillPending));
        Assert.Single(Events["Progression_SkillPoint"]);
        Assert.False(Menus.rewardMenu!.onScene);

        Economy.RecordSkillPointKill();
        // The count has started again from zero, so this kill is the first toward the next reward.
        Assert.Equal(1, Logic.SkillPointKillCount);
    }

    [Fact]
    public void Who_goes_to_battle_before_his_first_lessons_are_done_takes_no_reward_with_it()
    {
        (Logic.Step, Logic.XP) = (1, 8);
        // Starts without BeginHomecoming: at Step 1 the reward stays back by itself, which
        // EarnReward checks.
        var game = EarnReward(StartGameInHub());
        game.Tap("Play").Until(() => Menus.gameMenu.onScene);
        Assert.Equal((1, 0), (Logic.SkillPoints, Logic.SkillPointKillPending));
    }

    [Fact]
    public void A_battle_that_does_not_come_pays_nothing_more_and_shows_no_reward_afterwards()
    {
        var game = StartQuietly();
        Scenes.Fault = _ => SceneFault.Refuse;
        game.Tap("Play").Until(() => Menus.shutter.Object.Active).Until(() => IsInHub, 60);
        // Looks forty times in four seconds, so that a reward menu that only flashes up is caught
        // as well.
        for (var i = 0; i < 40; i++)
        {
            game.Wait(0.1);
            Assert.False(Menus.rewardMenu!.onScene);
        }
        Scenes.Fault = null;
        game.Tap("Play").Until(() => Menus.gameMenu.onScene);
        // Over both attempts, the refused one and the one that arrives, a single point is paid.
        Assert.Equal((1, 1), (Logic.SkillPoints, Logic.SkillPointKillIndex));
    }

    /// <summary>
    /// With everything learned, the reward at index 0 is 250 coins and the one at index 1 is 5
    /// crystals.
    /// </summary>
    [Theory]
    [InlineData(0, 250, 0)]
    [InlineData(1, 0, 5)]
    public void Who_is_reborn_has_what_his_kills_had_earned_and_what_lay_on_his_board(int claimed, int coins, int crystals)
    {
        LearnEverything();
        (Logic.SkillPointKillIndex, Logic.LevelItemAvailable, Logic.PrestigeUnlockTutorialShown) = (claimed, 17, 1);
        Logic.GameOver = true;
        var game = StartQuietly();
        Economy.AddCoinLoot(900);
        Economy.AddCrystalLoot(25);
        // The ledger is read after the piles were added, so it must grow by the kill reward alone,
        // while the purse also takes in what lies on the board.
        var (ledger, lying) = (Earned(), Universe.OnBoard);
        Assert.True(lying is { Coins: >= 900, Crystals: >= 25 });
        var before = (Coins: Logic.Coins + lying.Coins, Crystals: Logic.Crystals + lying.Crystals);
        Menus.rebirthMenu!.Show();
        // The old hub is still open right after the tap, so the wait is first for the game to stop
        // being ready and only then for the new hub.
        game.Wait(0.5).Tap("RebirthConfirm").Until(() => !MenuManager.IsFirstInteractiveReady).Until(() => IsInHub).Wait(3);
        Assert.Equal((before.Coins + coins, before.Crystals + crystals), (Logic.Coins, Logic.Crystals));
        Assert.Equal((ledger.Coins + coins, ledger.Crystals + crystals), Earned());
        Assert.Equal((1, 0, 0), (Logic.PrestigeLevel, Logic.SkillPointKillPending, Logic.SkillPointKillIndex));

        static (int Coins, int Crystals) Earned() => (Logic.CoinsEarnedGameplayBattle, Logic.CrystalsEarnedGameplayBattle);
    }

    [Fact]
    public void The_last_skill_point_takes_its_rune_along_and_further_kills_pay_money_also_while_it_is_unspent()
    {
        // All skills but one are learned, so the next reward is the last skill point.
        var last = DataManager.skillCount - 1;
        Learn(1, [.. Enumerable.Range(0, last).Select(skill => $"legacy_skill_{skill}")]);
        (Logic.SkillPointsTotal, Logic.FoundBooster_2) = (last, true);
        SlotPrefs.SetInt("FreezeActivationCostMigrationVersion", 1);
        var game = StartGameInHub();
        game.Tap("hub_boosters").Step(2);
        Assert.True(Shows("getSkill use"));
        EarnReward();
        game.Until(() => Menus.rewardMenu!.onScene, 5, "The point").Wait(0.5).Tap("RewardOk").Wait(0.5).Tap("hub_boosters").Step(2);
        Assert.False(Shows("getSkill use"));

        var crystals = Logic.Crystals;
        EarnReward();
        game.Until(() => !DataManager.IsSkillPointKillPending(), 5, "The crystals");
        // The last point has been given but not spent, so it still shows on the badge while the
        // second reward, at index 1, already pays 5 crystals.
        Assert.Equal((crystals + 5, 1, 1), (Logic.Crystals, Logic.SkillPoints, BadgeOf("hub_skills")));

        // Nor does it matter how many of them have come from kills.
        Logic.SkillPointKillIndex = DataManager.skillCount;
        Hub.ManualUpdate();
        Assert.True(Shows("KillBar"));
        Menus.OpenSkillPopup(Scenes.FindAll<Skill>(includeInactive: true).Single(skill => skill.id == last));
        game.Wait(0.5).Tap("ToggleSkill").Step(2);
        Assert.True(Shows("KillBar"));

        // An older game has given him one too many.
        Logic.SkillPoints++;
        game.Wait(0.5);
        // With every skill learned there is nothing to spend the extra point on, so the badge must
        // not call for it.
        Assert.Equal(0, BadgeOf("hub_skills"));

        // Includes inactive badges, so that the value can be read also when the badge is hidden.
        static int BadgeOf(string tab) => Interface.Find(tab)!.AllWidgets<Badge>(includeInactive: true).First().Value;
    }
}
