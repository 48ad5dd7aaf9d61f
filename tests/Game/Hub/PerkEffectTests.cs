/*
 * Checks what the shipped perks do by running headless battles and hub screens and comparing the
 * outcome with percentages read back from Economy. The constructor sets a hero with round numbers,
 * and Own writes perk levels straight into the saved state. WalkInto stages a meeting with a zone
 * of a battle, while Compare measures the same action without and with a perk. The state sits in
 * statics such as Logic, Economy, Scenes and Chance.Source, so order matters: levels are written
 * before they are measured, and a source of chance is set just before the draw that it has to
 * decide.
 */
using System.Numerics;
using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>The shipped perks, fully learnt, at the places where the player meets them.</summary>
public sealed class PerkEffectTests : RunningBattleTest
{
    /// <summary>
    /// With 1000 health and 100 attack, one percent is 10 points of health or 1 of attack; the
    /// factors of 10 in the tests below come from here.
    /// </summary>
    public PerkEffectTests()
    {
        (Logic.HP, Logic.ATK, Logic.DEF, Logic.Coins, Logic.Step, Logic.Rated) = (1000, 100, 0, 1000, 20, true);
        Logic.FoundBooster_1 = Logic.FoundBooster_2 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        Logic.SetTutorial(16, 1);
    }

    /// <summary>
    /// Writes the levels directly, without price or requirements, unlike
    /// PrestigeManager.TryUpgrade. An ID that the database lacks is passed over silently, so a
    /// misspelt one shows up as a missing effect in the test.
    /// </summary>
    private static void Own(params string[] ids)
    {
        foreach (var perk in PrestigePerkDatabaseSO.Authored().perks.Where(perk => ids.Contains(perk.ID)))
            Logic.SetPrestigePerkLevel(perk.ID, perk.MaxLevel);
    }

    /// <summary>How much the perks that the hero owns give, in percent.</summary>
    private static int Percent(PrestigePerkEffectKey effect) => Economy.GetPrestigeEffectValue(effect);

    /// <summary>
    /// Skips hidden and empty labels, so the result depends on the first visible label with words
    /// in the card's widget order.
    /// </summary>
    private static string TextOn(string card) =>
        Interface.Find(card)!.AllWidgets<Label>(includeInactive: false).First(label => label.Text.Length > 0).Text;

    /// <summary>What the board says that the owned levels of a perk come to.</summary>
    private static string Total(string id) => Economy.prestigePerkDatabase!.perks.Single(perk => perk.ID == id).BuildTotalDescriptionLine();

    /// <summary>A battle in which the hero has just walked into the stage's one zone of a kind.</summary>
    private static HeadlessHost WalkInto<T>(int stage, Action before) where T : Component
    {
        (Logic.LevelItemAvailable, Logic.LevelItemActive, Logic.PrestigeUnlockTutorialShown) = (stage - 1, stage - 1, 1);
        // The stage and the flag for the rebirth introduction are set before this, because the
        // battle starts from them. Stages are counted from zero in Logic, so stage 5 is stored as
        // 4.
        var game = Fight();
        var zone = Scenes.Find<T>()!.Object;
        // Clears the way up to 3 units behind the zone, so that no enemy there interferes with the
        // health or shield being measured. ToArray ends the search before the first enemy is
        // switched off.
        foreach (var enemy in Scenes.FindAll<Enemy>().Where(enemy => enemy.Object.WorldPosition.X < zone.WorldPosition.X + 3).ToArray())
            enemy.Object.Active = false;
        Hero.Object.WorldPosition = zone.WorldPosition + new Vector2(-3, 0.5f);
        // Runs when the hero stands in front of the zone but before another frame passes, so a
        // wound dealt here is there when the zone takes effect.
        before();
        // The zone switches itself off once it is used, which is the sign that its effect has been
        // applied.
        return game.Until(() => !zone.Active, limit: 5, typeof(T).Name);
    }

    /// <summary>The rarity of what comes out of a chest that the perk is for.</summary>
    private static GlamourRarity OpenChest(string perk) => (perk == "glamour_common"
        ? GlamourSystem.RollBossChest(GlamourChestType.Vintage)
        : GlamourSystem.RollElementalChest(ElementalChestType.Elven))!.item!.rarity;

    /// <summary>What the same luck brings without the perk, and with it.</summary>
    private static (double Usual, double Better) Compare(string perk, Func<double> measure)
    {
        // Both runs start from the same seed, so the perk is the difference between them. The run
        // without it has to come first, since Own is not undone, and the measure must bear being
        // run twice on the same game.
        Chance.Source = new SeededChance(7);
        var usual = measure();
        Own(perk);
        Chance.Source = new SeededChance(7);
        return (usual, measure());
    }

    [Fact]
    public void An_anvil_by_the_road_mends_the_shield()
    {
        Own("anvil");
        Logic.DEF = 200;
        // The hit leaves 200 - 150 = 50 of the shield, and each percent of 200 is worth 2 points.
        // A perk of 20 percent would end at 50 + 40 = 90.
        WalkInto<AnvilTrigger>(stage: 5, () => Hurt(150)).Picture("perk-anvil");
        Assert.Equal(50 + 2 * Percent(PrestigePerkEffectKey.UnlockAnvilsRestoreDef), HeroHealth.CurrentShield);
    }

    [Fact]
    public void The_totem_takes_health_and_pays_for_the_kills_after_it()
    {
        Own("greed");
        (Logic.HP, Logic.ATK) = (500_000, 50_000);
        // The totem leaves a fifth of the 500,000 health. The large values let the hero go on
        // fighting with what remains.
        var game = WalkInto<GreedTotemTrigger>(stage: 6, () => { }).Picture("perk-totem");
        Assert.Equal(100_000, HeroHealth.Current);
        // Taken after the totem, so that earlier kills stay out of the sums below. Logic.Killed is
        // read again at the end, because more enemies may fall before the battle is won.
        var before = Logic.Killed;
        WinAndReturn(game.Until(() => Logic.Killed >= before + 2));
        // A kill is worth 20 coins before the multiplier, so three kills pass 60 into it.
        Assert.Equal(DataManager.ApplyGreedTotemCoinsRewardMultiplier(20 * (Logic.Killed - before)), Logic.GreedLootCoins);
        // The board shows the mean per kill. The cast keeps the fraction until the format rounds
        // it to a whole number.
        Assert.Equal($"In total: {(double)Logic.GreedLootCoins / (Logic.Killed - before):0} <sprite=4>", Total("greed"));
    }

    [Fact]
    public void The_loot_of_a_battle_holds_twice_the_coins()
    {
        StartGameInHub();
        var (usual, better) = Compare("gold", () =>
        {
            // Without clearing, the second measurement would also count the ten drops of the
            // first.
            Economy.chest.Clear();
            for (var drop = 0; drop < 10; drop++) Economy.AddCoinLoot(Economy.GetCoinLootAmountForCurrentStage(false));
            return Economy.chest.Sum(item => item.amount);
        });
        Assert.InRange(better / usual, 1.9, 2.1);
    }

    [Fact]
    public void A_master_may_leave_an_elemental_chest()
    {
        Own("elemental");
        var game = Fight();
        // Set once the battle is running and before its end, so that the draws for the final loot
        // succeed.
        Chance.Source = new BestLuck();
        SkipToFinish();
        game.Until(() => Menus.winMenu!.onScene);
        // For a loot container, the amount holds the type of the chest and not a quantity.
        Assert.Single(Economy.chest, item => item is { kind: LootItemKind.LootContainer, amount: (int)ElementalChestType.Elven });
    }

    [Fact]
    public void A_potion_from_the_cauldron_does_more_good()
    {
        // The amount is added to the code of the potion, so this one is worth 20 health before the
        // perk.
        const int twentyHealth = 11_000_000 + 20;
        Own("potions");
        Logic.SaveMagic([twentyHealth]);
        StartGameInHub().Wait(1).Picture("perk-potion").Tap("Potion0");
        // Whole-number arithmetic: 20 * 50 / 100 would add 10, and a fraction would be cut off.
        Assert.Equal(20 + 20 * Percent(PrestigePerkEffectKey.CauldronPotionsMoreStats) / 100, Logic.HPMagic);
    }

    /// <summary>In the cauldron and on the board, also after something else has made the hero stronger meanwhile.</summary>
    [Theory]
    [InlineData("Potion0"), InlineData("Loot0")]
    public void A_potion_says_by_how_much_the_hero_grows(string potion)
    {
        // The cauldron and the loot both hold an attack potion of 206, so one set of expectations
        // serves both rows.
        Own("potions", "stats");
        Logic.SaveMagic([22_000_000 + 206]);
        Logic.SaveChestItems([DataManager.CreatePotionLootItem("atk", 206)]);
        var game = StartGameInHub().Wait(1);
        (Logic.GlamourATKPercent, Logic.ATKExtraCoef) = (37, 12);
        // The hero's bonuses have just changed behind the hub's back, so it must update before the
        // card is read.
        Hub.ManualUpdate();
        // Text and strength are read before the tap, because drinking the potion changes both.
        var (said, before) = (TextOn(potion), DataManager.ComputeFinalStats().ATK);
        game.Tap(potion).Step(3);
        var grown = DataManager.ComputeFinalStats().ATK - before;
        // Growth of more than 1030 from a potion of 206 proves that the perk and the hero's
        // multipliers are in it; the bare amount would fail here.
        Assert.True(grown > 5 * 206);
        var written = DunmereTextFormat.FormatWholeNumber(grown);
        Assert.Equal($"ATK {written}", said);
        // The closing "<" begins the markup after the number, so a longer number with the same
        // first digits does not match.
        Assert.Contains(((Widget)Hub.Object).AllWidgets<FxPower>(), change => change.Text.Contains($"ATK +{written}<"));
    }

    [Fact]
    public void A_potion_that_waits_says_what_it_gives_as_soon_as_the_perk_is_learnt()
    {
        // The perk is bought through PrestigeManager further down, so the hero needs an earlier
        // perk and a feather to pay with.
        Own("forge_coins");
        Logic.PrestigeCurrency = 1;
        Logic.SaveMagic([11_000_000 + 20]);
        Logic.SaveChestItems([DataManager.CreatePotionLootItem("hp", 30)]);
        var game = StartGameInHub().Wait(1);
        PrestigeManager.Instance!.TryUpgrade("potions");
        game.Step();
        // One frame after the purchase both cards show double: 20 becomes 40 in the cauldron, and
        // 30 becomes 60 in the loot.
        Assert.Equal(("HP 40", "HP 60"), (TextOn("Potion0"), TextOn("Loot0")));
    }

    [Fact]
    public void The_smith_makes_stronger_pieces()
    {
        Logic.Level = 30;
        var game = StartGameInHub().Wait(1).Tap("hub_forge").Step(2);
        var (usual, better) = Compare("forge_power", () =>
        {
            game.Tap("ForgeFree");
            // Takes over from the seeded source after the tap. Compare seeds again before the
            // second run, so both runs change sources at the same point.
            Chance.Source = new BestLuck();
            game.Until(() => Shows("ForgeResult")).Wait(1);
            return ((Chest)Interface.Find("ForgePiece")!).currentItem!.amount;
        });
        // Math.Round takes halves to the even number: 10 raised by 25 percent is 12.5 and becomes
        // 12.
        Assert.Equal(Math.Round(usual * (1 + Percent(PrestigePerkEffectKey.ForgeStrongerStats) / 100.0)), better);
    }

    [Fact]
    public void The_hall_may_give_the_crystals_of_a_roll_back()
    {
        Own("glamour_refund");
        Logic.Crystals = 500;
        var game = StartGameInHub().Wait(1);
        Menus.glamourHallMenu!.Show();
        // Set before the roll, so that the draw for the refund succeeds and the purse is back at
        // 500 when the result is shown.
        Chance.Source = new BestLuck();
        game.Wait(1).Tap("RollCrystals").Until(() => Shows("GlamourOk"));
        Assert.Equal(500, Logic.Crystals);
    }

    [Theory]
    [InlineData("glamour_common")]
    [InlineData("elemental_rare")]
    public void Chests_hold_finer_things(string perk)
    {
        Logic.MaxStageReached = 18;
        // The chests are rolled directly and not through a screen, so the test itself has to wait
        // until their system is ready.
        StartGameInHub().Until(() => GlamourSystem.IsInitialized);
        var (usual, better) = Compare(perk, () => Enumerable.Range(0, 300).Average(_ => (int)OpenChest(perk)));
        // Rarities are averaged as numbers, higher being finer. A margin of 0.05 over 300 chests
        // means more than 15 steps of rarity in all.
        Assert.True(better > usual + 0.05, $"The mean rarity went from {usual} to {better}.");
    }

    [Theory]
    [InlineData("glamour_common", GlamourRarity.Common, GlamourRarity.Common)]
    [InlineData("elemental_rare", GlamourRarity.Epic, GlamourRarity.Legendary)]
    public void The_board_tells_how_much_the_odds_of_a_chest_really_change(string perk, GlamourRarity from, GlamourRarity to)
    {
        Logic.MaxStageReached = 18;
        StartGameInHub().Until(() => GlamourSystem.IsInitialized);
        // Counts the chests whose rarity lies in the range that the perk's line speaks of, both
        // ends included.
        var (usual, better) = Compare(perk,
            () => Enumerable.Range(0, 4000).Select(_ => OpenChest(perk)).Count(rarity => rarity >= from && rarity <= to));
        // The prefix and the last character are cut from the line to leave its number. Abs lets a
        // perk that makes a rarity scarcer pass as well: 2000 finds falling to 1500 is a change of
        // 25 percent. The tolerance of 8 points allows for the scatter of a sample.
        Assert.Equal(double.Parse(Total(perk)["In total: ".Length..^1]), 100 * Math.Abs(better / usual - 1), tolerance: 8);
    }

    [Fact]
    public void A_rune_that_runs_by_the_clock_runs_twice_as_long()
    {
        Own("boosters_long");
        var game = StartGameInHub().Until(AbilityConfigService.IsUtilityConfigReady).Wait(1).Tap("hub_boosters").Step(2);
        // Chooses the clock instead of a number of battles, and has to be set before the rune is
        // used.
        Economy.useTimerDoubleHP = true;
        game.Tap("doubleHP use");
        // The tolerance of 0.05 minutes is 3 seconds, for the time that passes between the tap and
        // the reading.
        Assert.Equal(4, Logic.GetTimer("doubleHP_active").TotalMinutes, tolerance: 0.05);
    }

    [Fact]
    public void A_rune_lasts_more_battles_and_a_stronger_hero_hits_harder_with_it()
    {
        Own("boosters_long", "boosters_strong", "stats");
        var game = StartGameInHub().Until(AbilityConfigService.IsUtilityConfigReady).Wait(1);
        game.Tap("hub_boosters").Wait(1).Tap("doubleDamage use").Wait(0.5).Tap("RewardOk");
        Assert.Equal(3, Logic.DoubleDamageCount);
        Play(game);
        // The hero's 100 attack plus the percentage gives his attack directly, and ten times as
        // much gives his health.
        var born = 100 + Percent(PrestigePerkEffectKey.AllStatsIncreased);
        Assert.Equal(10.0 * born, HeroHealth.Maximum, tolerance: 1);
        // The perk strengthens the multiplier itself: a rune of 2 with a perk of 50 percent
        // becomes 2 * 150 / 100 = 3.
        var rune = DunmereRemoteTuning.instance!.BoosterDoubleAtkMultiplier * (100 + Percent(PrestigePerkEffectKey.BoostersStronger)) / 100;
        // What is cut off to a whole number before is multiplied, too.
        Assert.Equal(born * rune, Hero.attack, tolerance: 1 + rune);
    }

    [Fact]
    public void A_deadly_hit_is_survived_at_the_better_odds_and_health_grows_back_further()
    {
        Own("second_wind", "second_wind_chance", "regen_cap");
        Logic.Regen = 5;
        var game = Fight();
        // With enemies and finish gone, nothing else wounds the hero or ends the battle during the
        // nine seconds of regeneration.
        foreach (var enemy in Scenes.FindAll<Enemy>().ToArray()) enemy.Object.Active = false;
        Scenes.Find<Finish>()!.Object.Active = false;
        var rules = PrestigeManager.Instance!.settings!;
        var odds = rules.secondWindBaseChancePercent + Percent(PrestigePerkEffectKey.SecondWindChanceBonus);
        // The draws lie one point below the odds: at 60 percent they are 0.59, which succeeds with
        // the perk's bonus but would fail at odds two points lower.
        game.Script(Enumerable.Repeat((odds - 1) / 100.0, 3).ToArray());
        Hurt(5000);
        // The hit of 5000 is far beyond 1000 health, so what remains comes from the perk, at 10
        // points per percent.
        Assert.Equal(10 * Percent(PrestigePerkEffectKey.SurviveFatalHitRestoreHp), HeroHealth.Current);
        game.Wait(9);
        // A hit of regeneration that begins below the cap may end above it.
        var cap = 10 * (rules.regenBaseCapPercent + Percent(PrestigePerkEffectKey.RegenCapPercent));
        Assert.InRange(HeroHealth.Current, cap, cap + 50);
    }

    [Fact]
    public void A_boss_leaves_more_crystals_on_the_board()
    {
        Own("boss_crystals");
        WinAndReturn(Fight());
        // Without this, a perk that gives nothing would pass the comparison below.
        Assert.True(Economy.GetBossExtraCrystalAmount() > 0);
        Assert.Equal(Economy.GetBossCrystalBonus(1) + Economy.GetBossExtraCrystalAmount(),
            Economy.chest.Where(item => item.kind == LootItemKind.Crystals).Sum(item => item.amount));
    }

    [Fact]
    public void The_smith_and_the_hall_ask_for_fewer_coins()
    {
        Logic.Coins = 5000;
        var game = StartGameInHub().Wait(1);
        // The price without the perks must be taken first, since they stay owned afterwards.
        var usual = RollInTheHall();
        Own("forge_coins", "vintage_chest");
        Menus.anvilGamblerMenu!.Show();
        var before = Logic.Coins;
        game.Wait(0.5).Tap("ForgeCoins").Until(() => Shows("ForgeResult"));
        Assert.Equal(10, before - Logic.Coins);
        // The smith's menu is closed so that it does not lie over the hall when the second roll is
        // tapped.
        Menus.anvilGamblerMenu.Hide();
        Assert.Equal(usual - 45, RollInTheHall());

        // Measures the price as what leaves the purse. It closes both the result and the hall, so
        // that the next call finds the hub as the first one did.
        long RollInTheHall()
        {
            var purse = Logic.Coins;
            Menus.glamourHallMenu!.Show();
            game.Wait(1).Tap("RollCoins").Wait(3).Tap("GlamourOk").Step(2).Tap("GlamourClose").Step(2);
            return purse - Logic.Coins;
        }
    }

    /// <summary>Whatever has a chance happens.</summary>
    private sealed class BestLuck : IChanceSource
    {
        /// <summary>
        /// The lowest draw passes a chance above zero, but it also picks the first value wherever a
        /// range is drawn from, so choices become fixed too.
        /// </summary>
        public int Next(int low, int high) => low;
        public float NextFloat() => 0;
    }
}
