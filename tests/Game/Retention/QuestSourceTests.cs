/*
 * Plays the forge, the boosters, the hurry button and a battle through the interface and compares
 * the events raised on QuestEventBus with an exact list. Listen starts the game, opens a tab and
 * then subscribes, so events raised before that are not in Seen. The constructor gives the player
 * enough progress and money for these screens to be usable without lessons in the way.
 */
using Dunmere.Tests.Battle;

namespace Dunmere.Tests.Retention;

/// <summary>What the quests hear while the player forges, boosts and fights.</summary>
public sealed class QuestSourceTests : RunningBattleTest
{
    public QuestSourceTests()
    {
        (Logic.HP, Logic.ATK, Logic.Coins, Logic.Crystals, Logic.Step, Logic.Rated) = (5000, 500, 1000, 50, 20, true);
        Logic.FoundBooster_1 = Logic.FoundBooster_2 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        Logic.SetTutorial(16, 1);
    }

    private HeadlessHost Listen(string tab)
    {
        var game = StartGameInHub().Until(AbilityConfigService.IsUtilityConfigReady).Wait(1).Tap(tab).Step(2);
        // The remark added to an unknown key makes the comparison in the test fail, so an event
        // that no quest can name does not slip through.
        QuestEventBus.OnEvent += news =>
            Seen.Add($"{news.eventKey} {news.amount}{(QuestEventBus.Keys.Contains(news.eventKey) ? "" : ", for which no quest can ask")}");
        return game;
    }

    /// <summary>
    /// A paid roll raises four events, with the price under a general key and under one for rolls.
    /// A free roll spends nothing and has a key of its own instead.
    /// </summary>
    [Theory]
    [InlineData("ForgeCoins", "forge_wear", "spend_coins 20, forge_roll 1, forge_roll_spend_coins 20, forge_equip 1")]
    [InlineData("ForgeCrystals", "forge_wear", "spend_crystals 5, forge_roll 1, forge_roll_spend_crystals 5, forge_equip 1")]
    [InlineData("ForgeFree", "forge_melt", "forge_roll 1, forge_roll_free 1, magic_spoil_item 1")]
    public void The_forge_tells_of_a_roll_its_price_and_what_became_of_the_piece(string roll, string choice, string heard)
    {
        var game = Listen("hub_forge").Tap(roll).Until(() => Shows("ForgeResult")).Wait(0.5).Tap(choice).Wait(0.5);
        if (Menus.spoilConfirmMenu!.onScene) game.Tap("spoil_confirm_spoil");
        Assert.Equal(heard, string.Join(", ", Seen));
    }

    /// <summary>
    /// Two boosters have no key of their own: getSkill counts only as any booster, and levelUp adds
    /// the event of the attribute chosen afterwards.
    /// </summary>
    [Theory]
    [InlineData("doubleDamage", "booster_use_any 1, booster_use_atk 1")]
    [InlineData("doubleHP", "booster_use_any 1, booster_use_hp 1")]
    [InlineData("xpBoost", "booster_use_any 1, booster_use_xp 1")]
    [InlineData("getSkill", "booster_use_any 1")]
    [InlineData("levelUp", "booster_use_any 1, level_up_atk 1")]
    public void A_booster_counts_once_and_a_rune_also_by_its_kind(string booster, string heard)
    {
        Logic.XP = Logic.GetNextXP(false);
        var game = Listen("hub_boosters").Tap($"{booster} use").Wait(0.5);
        if (booster == "levelUp") game.Wait(0.5).Tap("ChooseATK").Wait(0.5);
        Assert.Equal(heard, string.Join(", ", Seen));
    }

    [Fact]
    public void An_ad_that_ends_a_wait_counts_as_an_ad_and_as_a_speed_up()
    {
        var game = Listen("hub_boosters");
        Logic.SetTimer("doubleHP", 10);
        game.Wait(0.6).Tap("doubleHP hurry").Wait(0.6).WatchAd("speedup_ad").Wait(0.6);
        Assert.Equal(["ads_watch_rewarded 1", "ads_watch_rewarded_speedup 1"], Seen);
    }

    [Fact]
    public void A_level_of_defence_the_dome_and_a_critical_hit_are_heard()
    {
        Learn(1, GoldenDome);
        (Logic.XP, Logic.Crit) = (Logic.GetNextXP(false), 100);
        var game = Listen("hub_boosters");
        game.Tap("LevelUp");
        Play(game.Wait(1).Tap("ChooseDEF").Wait(1)).Tap("Invincible");
        Assert.Equal(["level_up_def 1", "fight_battle 1", "fight_use_invincible 1", "fight_use_active_skill_in_battle 1"], Seen);
        // The hit comes by itself as the battle runs on, so it is awaited only after the exact
        // list has been checked.
        game.Until(() => Seen.Contains("fight_use_crit 1"), what: "A critical hit");
    }
}
