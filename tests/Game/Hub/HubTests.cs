/*
 * Checks how the hub turns experience or coins into levels, when it locks a stat, and which loot
 * it puts on the board from gifts, battles, boosters and boxes. The tests set the shared Logic and
 * Economy state directly, open the hub, act through taps or hub methods, and read the same state
 * back. SetRanks and Raise move the upgrade ranks without paying for a level, so many standings
 * can be tried in one open hub. Return hides and shows the hub to set off what waits for a
 * homecoming, and Finds counts what has landed. Tests that depend on luck replace Chance.Source
 * after Open.
 */
namespace Dunmere.Tests;

/// <summary>Level-ups, the way into battle, and what waits for a player who comes back to the hub.</summary>
public sealed class HubTests : LootTest
{
    private static readonly HeroStat[] Stats = [HeroStat.HP, HeroStat.ATK, HeroStat.DEF];

    [Fact]
    public void Each_choice_spends_the_experience_of_one_level_until_it_runs_out()
    {
        // The first three levels cost 8, 14 and 23, which leaves 5 that are too few for a fourth.
        Logic.XP = 8 + 14 + 23 + 5;
        Open([]);
        Assert.Equal(3, UpgraderMenu.GetAvailableLevelUpCount());
        var (attack, health) = (Logic.ATK, Logic.HP);

        Tap("LevelUp");
        // Opening the choice spends nothing yet; the level rises with the choice itself.
        Assert.Equal(1, Logic.Level);
        Tap("ChooseATK");
        Tap("ChooseHP");
        // After two choices 23 + 5 experience is left, enough for one more level, so the popup
        // stays open. After the third it must be gone.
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
        // Counts through all 216 standings with ranks 0 to 5, reading the number as three digits
        // in base 6: 47 gives HP 1, ATK 1, DEF 5.
        for (var ranks = 0; ranks < 6 * 6 * 6; ranks++)
            foreach (var stat in Stats)
            {
                // Set anew for each stat, because the choices below change the ranks.
                SetRanks(ranks / 36, ranks / 6 % 6, ranks % 6);
                // Asked once, before the first choice. The stat must stay open for exactly that
                // many raises and be locked after them; when told 0 the loop is skipped and the
                // lock must be there already.
                var told = UpgraderMenu.StepsToBlock(stat, threshold);
                for (var choices = 0; choices < told; choices++)
                {
                    Assert.False(Hub.IsUpgradeBlockedByCap(stat),
                        $"{stat} is locked too early after {choices} of {told} choices from {ranks}.");
                    Raise(stat);
                }
                Assert.True(Hub.IsUpgradeBlockedByCap(stat), $"{stat} is open after {told} choices from {ranks}.");
            }

        // HP has reached the threshold of 3 ahead of two stats at 0, so its button alone is
        // locked.
        SetRanks(3, 0, 0);
        Tap("LevelUp");
        Assert.Equal((false, true, true), (CanChoose("ChooseHP"), CanChoose("ChooseATK"), CanChoose("ChooseDEF")));

        static bool CanChoose(string name) => Interface.Find(name)!.Interactable;
    }

    /// <summary>From every standing that players can reach.</summary>
    [Fact]
    public void Only_the_choice_that_lifts_a_lock_promises_it_and_a_locked_card_tells_what_it_waits_for()
    {
        Logic.XP = 1000;
        Open([]);
        Tap("LevelUp");
        // Three digits in base 4 give the ranks 0 to 3: 27 is HP 1, ATK 2, DEF 3.
        for (var ranks = 0; ranks < 4 * 4 * 4; ranks++)
            foreach (var stat in Stats)
            {
                Set();
                // Both are read before any raise, since the card has to be right at the moment the
                // player chooses.
                var (locked, card) = (Locked(), Card(stat));
                if (locked.Contains(stat))
                {
                    var others = Stats.Except(locked).ToArray();
                    // "Both others first" is expected only when this stat alone is locked and the
                    // others stand at 0, as with ranks 3, 0, 0 for HP. One raise of each open stat
                    // must then be enough to free it.
                    Assert.Equal(others.Length == 2 && others.All(other => UpgraderMenu.GetRankByStat(other) == 0)
                        ? "Both others first: +1" : "Others first: +1", card);
                    foreach (var other in others) Raise(other);
                    Assert.DoesNotContain(stat, Locked());
                    continue;
                }
                Raise(stat);
                // Holds in both directions: the card promises exactly when something was locked
                // and this raise leaves nothing locked.
                Assert.Equal(locked.Length > 0 && Locked().Length == 0, card == "Lifts the lock");

                void Set() => SetRanks(ranks / 16, ranks / 4 % 4, ranks % 4);
            }

        static HeroStat[] Locked() => [.. Stats.Where(Hub.IsUpgradeBlockedByCap)];

        static string Card(HeroStat stat)
        {
            // The ranks were written straight into Logic, so the cards would still show the
            // standing before unless they are refreshed here.
            Hub.UpdateUpgradeCapUI();
            return Interface.Find($"Choose{stat}")!.AllWidgets<Label>().Single(label => label.Name == "Cap").Text;
        }
    }

    [Fact]
    public void A_choice_gives_what_its_card_promises()
    {
        Logic.XP = 8 + 14 + 23;
        Open([], [Gear(LootItemType.Sword, 50, 4, "atk_coef", 60)]);
        Tap("LevelUp");
        for (var choice = 0; choice < 3; choice++)
        {
            // Read again in each round, as every choice moves the next promise. It is compared
            // with the final stats, which count the worn sword, and not with the bare Logic.ATK.
            var promised = Interface.Find("ChooseATK")!.AllWidgets<Label>().Single(label => label.Name == "Raised").Text;
            Tap("ChooseATK");
            Assert.Equal(promised, $"{DataManager.ComputeFinalStats().ATK}");
        }
    }

    [Fact]
    public void A_level_that_costs_coins_is_paid_once_and_its_choice_cannot_be_left()
    {
        (Logic.XP, Logic.Coins) = (8 + 14, 99);
        Open([]);
        Hub.levelUpUpgradeSettings = new LevelUpUpgradeSettings { mode = LevelUpMode.Coins, basePrice = 100 };
        Tap("LevelUp");
        // With 99 coins for a price of 100 the tap leads to the coin shop instead of the choice,
        // although the experience would do for two levels.
        Assert.Null(Interface.Find("ChooseHP"));
        Assert.True(Hub.IsEnemyXpCapped && Menus.coinsShopMenu!.onScene);
        Tap("ButtonClose");

        Logic.Coins = 130;
        Tap("LevelUp");
        // The coins are taken before the choice, so there must be no way out of it.
        Assert.Null(Interface.Find("ButtonClose"));
        Tap("ChooseHP");
        Tap("ChooseHP");
        // Two choices lift the hero from level 1 to 3, yet only one price is taken: 130 - 100 =
        // 30.
        Assert.Equal((3, 30), (Logic.Level, Logic.Coins));
    }

    [Fact]
    public void Gifts_are_given_once_and_a_battles_loot_comes_four_at_a_time()
    {
        Logic.Step = 4;
        Logic.SetTutorial(2, 1);
        Open([]);
        Return();
        // The hub has been shown twice by now, by Open and by Return; the gifts of 19 and 21 must
        // still lie there only once.
        Assert.Equal([19, 21], Economy.chest.Select(item => item.amount).Order());

        (Logic.Step, DataManager.RuntimeLootBuffer) = (8, 6);
        // The elements are evaluated from left to right, so three homecomings in a row empty the
        // buffer of 6 as 4, 2 and 0.
        Assert.Equal([4, 2, 0], [NewFinds(), NewFinds(), NewFinds()]);

        static int NewFinds()
        {
            var before = Finds();
            Return();
            return Finds() - before;
        }
    }

    [Fact]
    public void The_loot_booster_always_brings_the_four_things_that_it_promises()
    {
        Open([]);
        // Repeated thirty times because the loot is drawn by chance. Finds leaves out coins, so a
        // pile in place of gear or a box would show as a missing find.
        for (var use = 1; use <= 30; use++)
        {
            Hub.BT_NewChest();
            Assert.Equal(4 * use, Finds());
        }
    }

    [Fact]
    public void One_find_that_fails_does_not_cost_the_others()
    {
        Open([]);
        // The first find lands while the chest is still empty. The next draw after that throws,
        // which costs one find of four and leaves 3.
        Chance.Source = new FailingOnce(when: static () => Economy.chest.Count > 0);
        // Without this a draw could bring nothing by chance, and the count would no longer tell
        // what the failure had cost.
        Economy.GetDropQualitySettings()!.noneWeight = 0;
        Hub.GenerateLootBatch(4);
        Assert.Single(Errors);
        Assert.Equal(3, Finds());
    }

    /// <summary>Of a hero of level 40 who has played the first stage once more.</summary>
    [Theory]
    [InlineData("forge", true)]
    [InlineData("rune", true)]
    [InlineData("boxes", true)]
    [InlineData("battle", false)]
    public void An_old_stage_that_stays_selected_counts_only_for_what_its_battle_has_left(string source, bool isOfHisLevel)
    {
        Open([]);
        (Logic.Level, Logic.LevelItemAvailable, Logic.LevelItemActive) = (40, 13, 0);
        // A fixed seed makes the twenty rounds the same in every run.
        Chance.Source = new SeededChance(1);
        for (var time = 0; time < 20; time++)
        {
            if (source == "forge") Economy.AddChest(Economy.CreateGamblerLootItem(Economy.dropRewardSettings!.coinsReward, out _));
            else if (source == "rune") Hub.BT_NewChest();
            else if (source == "boxes") Economy.AddLootContainer(-1, isMagic: false);
            else Hub.GenerateLootBatch(4);
            // The board starts empty and gets one box per round, so the round's number is the
            // index of the newest box as long as an opened one leaves a single thing in its place.
            if (source == "boxes") Economy.OpenLootContainerAt(time, isMagic: false);
        }
        var gear = Economy.chest.FindAll(item => item.kind == LootItemKind.Gear);
        // Assert.All passes on an empty list, so there has to be gear for the next check to mean
        // anything.
        Assert.NotEmpty(gear);
        // An amount of 400 separates the two cases: gear for level 40 lies above it, gear from the
        // selected first stage does not.
        Assert.All(gear, item => Assert.Equal(isOfHisLevel, item.amount > 400));
        // Old stages pay no more than 12 coins.
        Assert.All(Economy.chest.Where(item => item.kind == LootItemKind.Coins), pile => Assert.Equal(isOfHisLevel, pile.amount > 60));
    }

    [Fact]
    public void Gear_for_money_is_made_for_the_farthest_stage_whichever_one_is_selected()
    {
        Open([]);
        (Logic.Level, Logic.LevelItemAvailable, Logic.LevelItemActive) = (10, 13, 0);
        var offer = Economy.CreateDirectPaidGearOffer(
            new() { id = "1", purchase_name = "gear_offer", min_level_bonus = 0, max_level_bonus = 0 }, forceBow: false);
        // Both bonuses are 0 and the hero is only level 10, so neither accounts for a target of 37
        // to 41; the farthest stage, index 13, has to.
        Assert.InRange(offer!.gearOffer!.targetLootLevel, 37, 41);
    }

    private static int Finds() => Economy.chest.Count(item => item.kind is LootItemKind.Gear or LootItemKind.LootContainer);

    /// <summary>
    /// Showing the hub sets off the homecoming, and the 200 frames give it time to put its finds on
    /// the board.
    /// </summary>
    private static void Return()
    {
        Hub.Hide();
        Hub.Show();
        Frames(200);
    }

    private static void SetRanks(int health, int attack, int defence) =>
        (Logic.UpgradeRankHP, Logic.UpgradeRankATK, Logic.UpgradeRankDEF) = (health, attack, defence);

    /// <summary>
    /// Moves the rank alone; experience, level and the stat itself stay as they are.
    /// </summary>
    private static void Raise(HeroStat stat)
    {
        if (stat == HeroStat.HP) Logic.UpgradeRankHP++;
        else if (stat == HeroStat.ATK) Logic.UpgradeRankATK++;
        else Logic.UpgradeRankDEF++;
    }

    /// <summary>
    /// Draws from a seeded source, except for the first draw at which the condition holds: that one
    /// throws. Whole and fractional numbers both pass through Source, so either kind can be the one
    /// that fails.
    /// </summary>
    private sealed class FailingOnce(Func<bool> when) : IChanceSource
    {
        private readonly SeededChance _chance = new(1);
        private bool _hasFailed;

        public int Next(int low, int high) => Source.Next(low, high);
        public float NextFloat() => Source.NextFloat();

        private SeededChance Source
        {
            get
            {
                if (_hasFailed || !when()) return _chance;
                // Set before the throw, so that the very next draw works again and the condition
                // is not asked any more.
                _hasFailed = true;
                throw new InvalidOperationException("The dice have rolled under the table.");
            }
        }
    }
}
