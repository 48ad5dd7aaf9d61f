/*
 * Checks what a victory changes in the stored progress, on the board and on the win screen. Some
 * tests open the screen directly through Win, others fight the battle or jump with SkipToFinish
 * and wait for the screen. Win takes a stage number from 1, while LevelItemAvailable and
 * LevelItemActive count from 0, so winning stage 1 leaves both at 1. Logic keeps its values
 * between the victories of one test, and the tests of repeated wins build on that.
 */
using System.Globalization;

namespace Dunmere.Tests.Battle;

/// <summary>The books of a won stage.</summary>
public sealed class VictoryTests : RunningBattleTest
{
    private static WinMenu Screen => (WinMenu)Menus.winMenu!;

    /// <summary>
    /// Books a victory without a battle: after it, progress, pay and headline can be read at once.
    /// </summary>
    private static void Win(int stage)
    {
        Screen.Show();
        Screen.ManualUpdate(stage);
    }

    [Fact]
    public void A_first_victory_pays_and_opens_the_next_stage_and_a_second_one_does_not()
    {
        StartGameInHub();
        // Emptied first, so that what lies in it later can only come from this victory.
        DataManager.instance!.chest.Clear();
        Win(1);
        Assert.Equal((1, 1, 1), (Logic.LevelItemAvailable, Logic.LevelItemActive, Logic.Step));
        Assert.Equal(("VICTORY!", "The Mill Bridge"), (TextOf("Headline"), TextOf("StageTitle")));
        Assert.NotEmpty(DataManager.instance.chest);
        Assert.False(Menus.goodEvent);

        var loot = DataManager.instance.chest.Count;
        Win(1);
        // Only the step goes on to 2; progress and chest stay as the first victory left them.
        Assert.Equal((1, 1, 2), (Logic.LevelItemAvailable, Logic.LevelItemActive, Logic.Step));
        Assert.Equal("WON AGAIN!", TextOf("Headline"));
        Assert.Equal(loot, DataManager.instance.chest.Count);
    }

    [Fact]
    public void The_last_stage_pays_once_in_a_life_and_its_master_counts_each_time()
    {
        Logic.LevelItemAvailable = StageFiles.Count - 1;
        StartGameInHub();
        var masters = 0;
        // Adds up the amounts of the master event alone and ignores the rest. The three wins below
        // must give 3, although the second one pays nothing.
        QuestEventBus.OnEvent += raised => masters += raised.eventKey == "fight_kill_boss" ? raised.amount : 0;
        var pay = (Economy.GetBossCoinBonus(StageFiles.Count), Economy.GetBossCrystalBonus(StageFiles.Count));
        Assert.Equal(pay, WinLastStage());
        Assert.Equal((0, 0), WinLastStage());
        Logic.ResetForPrestige(incrementPrestigeLevel: true);
        // Opens the last stage again after the reset, so that its first victory in the new life
        // can pay.
        Logic.LevelItemAvailable = StageFiles.Count - 1;
        Assert.Equal(pay, WinLastStage());
        Assert.Equal(3, masters);

        static (int Coins, int Crystals) WinLastStage()
        {
            Economy.chest.Clear();
            Win(StageFiles.Count);
            // The repeated win must read (0, 0), so the board may not carry over the pay of the
            // win before.
            return Universe.OnBoard;
        }
    }

    [Fact]
    public void The_screen_tells_what_the_battle_has_brought()
    {
        (Logic.HP, Logic.ATK, Logic.XP, Logic.Step) = (5000, 500, 3, 20);
        var game = Fight().Until(() => Screen.onScene, 120).Wait(1.2).Picture("victory");
        var rules = DataManager.instance!;
        // The cards are read in the order kills, experience, coins, crystals. Experience began at
        // 3, so that much is taken off.
        Assert.Equal([Logic.Killed, Logic.XP - 3, rules.GetBossCoinBonus(1), rules.GetBossCrystalBonus(1)], Gains());

        game.Tap("WinContinue").Until(() => IsInHub);
        // The first victory moved the selection on to the next stage; this brings back the one
        // already won.
        Logic.LevelItemActive = 0;
        // Killed goes on counting over battles, so the second screen is compared with the
        // difference.
        var kills = Logic.Killed;
        Play(game).Until(() => LevelProgressTracker.Instance!.Progress01 > 0.99f, 120).Picture("finish-again")
            .Until(() => Screen.onScene).Wait(1.2).Picture("victory-again");
        Assert.Equal(Logic.Killed - kills, Gains().First());
        Assert.False(Shows("Gain coins") || Shows("StageIcon"));

        static IEnumerable<int> Gains() =>
            Interface.Find("Gains")!.AllWidgets<Card>()
                .Select(card => int.Parse(card.Text, NumberStyles.AllowThousands, CultureInfo.InvariantCulture));
    }

    [Fact]
    public void The_crystals_of_an_elite_on_the_way_are_among_the_gains_as_they_are_on_the_board()
    {
        (Logic.HP, Logic.ATK, Logic.LevelItemAvailable) = (5000, 500, 1);
        var game = Fight();
        // Noted after the battle has begun, so the difference holds only what this battle brings:
        // the master's bonus of stage 2 and the elite's first kill.
        var before = Universe.OnBoard.Crystals;
        game.Until(() => Screen.onScene, 120);
        var gained = Economy.GetBossCrystalBonus(2) + Economy.crystalRewardSettings!.eliteFirstKillCrystals;
        Assert.Equal(gained, Universe.OnBoard.Crystals - before);
        Assert.Equal(DunmereTextFormat.FormatWholeNumber(gained), ((Card)Interface.Find("Gain crystal")!).Text);
    }

    [Fact]
    public void The_last_stage_stays_selected_also_after_the_next_start()
    {
        var last = Logic.LevelItemAvailable = StageFiles.Count - 1;
        var game = Fight();
        SkipToFinish();
        game.Until(() => Screen.onScene).Wait(1).Tap("WinContinue").Until(() => IsInHub);
        // The win does not push either index past the last stage, but marks the game as over.
        Assert.Equal((last, last, true), (Logic.LevelItemAvailable, Logic.LevelItemActive, Logic.GameOver));

        game.Tap("hub_stages").Step();
        Assert.DoesNotContain(Scenes.Find<ItemSlots>()!.items, item => item.id > last && item.CanInteract);

        var before = Menus;
        Scenes.Load(GameScene.Name);
        // The menus must be new ones before their readiness counts; otherwise the wait could end
        // on those from before the load.
        game.Until(() => MenuManager.instance != before && MenuManager.IsFirstInteractiveReady);
        Play(game);
        Assert.Equal(last, EnemiesBalancer.instance!.StageToUse);
        Assert.None(Errors);
    }

    [Fact]
    public void A_hero_who_comes_to_the_finish_twice_wins_once_and_stands_still()
    {
        var game = Fight();
        SkipToFinish();
        game.Until(() => Screen.onScene);
        SkipToFinish();
        game.Wait(0.5);
        // Put at the finish once more without further steps; half a second later he must stand at
        // exactly the same X.
        SkipToFinish(steps: 0);
        var place = Hero.Object.WorldPosition.X;
        game.Wait(0.5);
        Assert.Equal((1, "VICTORY!", place), (Logic.Step, TextOf("Headline"), Hero.Object.WorldPosition.X));
        game.Tap("WinContinue").Until(() => IsInHub);
        Assert.Equal((false, 1), (Screen.onScene, Logic.Step));
    }

    [Fact]
    public void The_report_of_a_victory_caps_suspicious_crystals_and_tells_nothing_negative()
    {
        (Logic.Step, Logic.CrystalsEarnedGameplayLoot, Logic.CrystalsEarnedGameplayBattle, Logic.CoinsEarnedAds) = (4, 2500, 7, -3);
        // The report ends with a semicolon, so the last, empty piece is cut off.
        var pairs = WinBossPayload.Build().Split(';')[..^1];
        Assert.Equal(42, pairs.Length);
        Assert.Equal(["stage_id=1", "hero_level=1", "step_total=4"], pairs[..3]);
        // Loot of 2500 is capped at 1000 and flagged; with 7 from battle the sum is 1007. The -3
        // from ads is reported as 0.
        Assert.Subset(pairs.ToHashSet(), new HashSet<string>
        {
            "crystals_earned_gameplay=1007", "crystals_earned_gameplay_loot=1000", "suspicious_player=1", "coins_earned_ads=0",
        });
    }
}
