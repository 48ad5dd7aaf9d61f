using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>The shipped perks, fully learnt, at the places where the player meets them.</summary>
public sealed class PerkEffectTests : RunningBattleTest
{
    public PerkEffectTests()
    {
        (Logic.HP, Logic.ATK, Logic.DEF, Logic.Coins, Logic.Step, Logic.Rated) = (1000, 100, 0, 1000, 20, true);
        Logic.FoundBooster_1 = Logic.FoundBooster_2 = Logic.FoundBooster_3 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        Logic.SetTutorial(16, 1);
    }

    private static void Own(params string[] ids)
    {
        foreach (var perk in PrestigePerkDatabaseSO.Authored().perks.Where(perk => ids.Contains(perk.ID)))
            Logic.SetPrestigePerkLevel(perk.ID, perk.MaxLevel);
    }

    [Fact]
    public void A_rune_lasts_more_battles_and_a_stronger_hero_hits_harder_with_it()
    {
        Own("boosters_long", "boosters_strong", "stats");
        var game = StartGameInHub().Until(AbilityConfigService.IsUtilityConfigReady).Wait(1);
        game.Tap("hub_boosters").Wait(1).Tap("doubleDamage use").Wait(0.5).Tap("RewardOk");
        Assert.Equal(3, Logic.DoubleDamageCount);
        Play(game);
        Assert.Equal(1280, HeroHealth.Maximum);
        Assert.Equal(128 * 1.45 * DunmereRemoteTuning.instance!.BoosterDoubleAtkMultiplier, Hero.attack, tolerance: 1);
    }

    [Fact]
    public void A_deadly_hit_is_survived_at_the_better_odds_and_health_grows_back_further()
    {
        Own("second_wind", "second_wind_chance", "regen_cap");
        Logic.Regen = 5;
        var game = Fight();
        foreach (var enemy in Scenes.FindAll<Enemy>().ToArray()) enemy.Object.Active = false;
        Scenes.Find<Finish>()!.Object.Active = false;
        game.Script(0.79, 0.79, 0.79);
        Hurt(5000);
        Assert.Equal(480, HeroHealth.Current);
        game.Wait(9);
        Assert.Equal(730, HeroHealth.Current);
    }

    [Fact]
    public void A_boss_leaves_more_crystals_on_the_board()
    {
        Own("boss_crystals");
        WinAndReturn(Fight());
        Assert.True(Economy.GetBossExtraCrystalAmount() > 0);
        Assert.Equal(Economy.GetBossCrystalBonus(1) + Economy.GetBossExtraCrystalAmount(),
            Economy.chest.Where(item => item.kind == LootItemKind.Crystals).Sum(item => item.amount));
    }

    [Fact]
    public void The_smith_and_the_hall_ask_for_fewer_coins()
    {
        var game = StartGameInHub().Wait(1);
        var usual = RollInTheHall();
        Own("forge_coins", "vintage_chest");
        Menus.anvilGamblerMenu!.Show();
        var before = Logic.Coins;
        game.Wait(0.5).Tap("ForgeCoins").Until(() => Shows("ForgeResult"));
        Assert.Equal(10, before - Logic.Coins);
        Menus.anvilGamblerMenu.Hide();
        Assert.Equal(usual - 45, RollInTheHall());

        long RollInTheHall()
        {
            var purse = Logic.Coins;
            Menus.glamourHallMenu!.Show();
            game.Wait(1).Tap("RollCoins").Wait(3).Tap("GlamourOk").Step(2).Tap("GlamourClose").Step(2);
            return purse - Logic.Coins;
        }
    }
}
