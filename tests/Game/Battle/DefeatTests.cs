/*
 * Strikes the hero down in a running battle and checks what he is offered, what it costs and when
 * the run is over. The way back needs Universe.canResurrect, so Fall sets it before the deadly
 * blow and then gives the panel a second to appear. Logic.Step tells whether the run has ended: it
 * keeps its value while the panel waits for an answer and goes up by one at the end.
 */
namespace Dunmere.Tests.Battle;

/// <summary>Death, the way back to life and the end of a run.</summary>
public sealed class DefeatTests : RunningBattleTest
{
    /// <summary>All ads of the day have been watched, so crystals are the way back.</summary>
    public DefeatTests()
    {
        // xUnit creates the class anew for each test and each row of data, so the ten uses are on
        // record before any of them begins.
        for (var ad = 0; ad < 10; ad++) RewardedSpeedupLimiter.RecordRewardedUsed("resurrect");
    }

    private static HeadlessHost Fall(HeadlessHost game)
    {
        ClearTheRoad();
        Universe.instance!.canResurrect = true;
        Hurt(100000);
        return game.Wait(1);
    }

    [Fact]
    public void Crystals_bring_the_hero_back_once_and_the_next_death_ends_the_run()
    {
        (Logic.Crystals, Logic.Step) = (8, 7);
        var game = Fall(Fight()).Picture("defeat");
        var place = Hero.Object.WorldPosition.X;
        Assert.Equal((0, 7), (Clock.TimeScale, Logic.Step));
        Assert.False(Shows("ResurrectAds"), "The ad is used up.");

        game.Tap("ResurrectCoins").Wait(0.6).Picture("revived");
        Assert.Equal((Hero.health, Hero.shield, Hero.shield), (HeroHealth.Current, HeroHealth.CurrentShield, HeroHealth.MaximumShield));
        // Eight crystals are just the price: none is left, and all eight are counted as spent.
        Assert.Equal((0, 8), (Logic.Crystals, Logic.CrystalsSpentResurrect));
        game.Wait(0.5);
        Assert.InRange(Hero.Object.WorldPosition.X - place, 1, 6);

        // The way back was used in this run, so the step is counted at once and no panel opens.
        Hurt(100000);
        Assert.Equal((8, false), (Logic.Step, Menus.loseMenu.onScene));
        game.Until(() => IsInHub);
    }

    [Fact]
    public void A_hero_who_has_come_far_enough_is_offered_the_way_back_when_enemies_strike_him_down()
    {
        (Logic.HP, Logic.ATK, Logic.Crystals) = (5000, 500, 8);
        var game = Fight().Until(() => Universe.instance!.canResurrect, 90, "The revive zone");
        (Logic.HP, Logic.DEF, Logic.ATK) = (1, 0, 0);
        // The hero is already fighting, so ManualUpdate follows each change of the stats in Logic
        // to bring them to him.
        Hero.ManualUpdate();
        game.Until(() => Menus.loseMenu.onScene, 60, "His fall");
        (Logic.HP, Logic.ATK) = (5000, 500);
        Hero.ManualUpdate();
        game.Wait(1).Tap("ResurrectCoins").Until(() => Menus.winMenu!.onScene, 90, "The victory");
        Assert.Equal((1, 1), (Logic.Step, Logic.LevelItemAvailable));
        Assert.Single(Events["Start_Midway"]);
    }

    [Fact]
    public void The_price_rises_within_a_day_and_starts_anew_on_the_next()
    {
        (Logic.Crystals, Logic.LevelItemAvailable) = (1000, 1);
        var game = Fight();
        DunmereRemoteTuning.instance!.ability_config_json = """{ "resurrect": { "prices": [20, 40], "non_payer": "show_both" } }""";
        // The second death of the day costs 40 instead of 20, the third stays at the last price of
        // the list, and a day later it is 20 again.
        foreach (var (days, price) in new[] { (0, 20), (0, 40), (0, 40), (1, 20) })
        {
            game.Time.Advance(TimeSpan.FromDays(days));
            var before = Logic.Crystals;
            Fall(game).Tap("ResurrectCoins").Wait(1);
            Assert.Equal(price, before - Logic.Crystals);
            // Only one return is sold in a run, so he leaves and starts another battle before he
            // dies again.
            Play(game.Tap("ExitBattle").Until(() => IsInHub));
        }
    }

    [Fact]
    public void Who_cannot_pay_goes_home_when_the_time_is_over()
    {
        // One crystal less than the price of 8.
        Logic.Crystals = 7;
        var game = Fall(Fight()).Picture("defeat-poor");
        game.Wait(3).Tap("ResurrectCoins").Step(2).Tap("ButtonClose");
        // He may have bought what it costs: all his time is his again.
        game.Wait(4.8);
        // Three seconds before the shop and 4.8 after it are more than the five he has, so the
        // panel is still open only because closing the shop started the count anew.
        Assert.Equal((true, 0), (Menus.loseMenu.onScene, Logic.Step));
        game.Until(() => IsInHub, 5);
        Assert.Equal((1, 1, 7), (Clock.TimeScale, Logic.Step, Logic.Crystals));
    }

    [Fact]
    public void He_has_five_whole_seconds_from_when_he_can_read_of_them()
    {
        var game = Fight();
        Universe.instance!.canResurrect = true;
        Hurt(100000);
        var panel = Menus.loseMenu.Object.Children.OfType<Popup>().Single();
        var ring = panel.AllWidgets<Countdown>().Single();
        var seen = new List<string>();
        // The limit of 500 frames ends the loop even if the panel never closes.
        for (var frame = 0; Menus.loseMenu.onScene && frame < 500; frame++)
        {
            if (panel.Opacity > 0 && !Menus.shutter.Object.Active)
            {
                var count = TextOf("SecondsLeft");
                if (panel.Opacity >= 1) seen.Add(count);
                // While the panel fades in, the ring must stay in step with the full number. After
                // that the number is the time left, rounded up: at half the ring 2.5 seconds
                // remain and 3 is shown, a difference of 0.5.
                Assert.InRange(int.Parse(count) - 5 * ring.Share, -0.01, panel.Opacity < 1 ? 0.01 : 1.01);
            }
            game.Step();
        }
        // The number of frames that show a text, times the length of a frame, is how long it could
        // be read.
        var lengths = seen.CountBy(count => count).ToDictionary(count => count.Key, count => count.Value * game.FrameSeconds);
        Assert.Equal(["5", "4", "3", "2", "1"], lengths.Keys.Take(5));
        Assert.All(lengths.Values.Take(5), seconds => Assert.InRange(seconds, 0.95, 1.1));
    }

    [Fact]
    public void Nothing_is_offered_when_every_way_back_is_used_up()
    {
        var game = Fight();
        DunmereRemoteTuning.instance!.resurrect_crystals_cap = 1;
        // This uses up the only return for crystals that the cap allows, and the constructor has
        // used up the ads.
        RewardedSpeedupLimiter.RecordCrystalUsed("resurrect");
        Universe.instance!.canResurrect = true;
        Hurt(100000);
        Assert.Equal((false, 1), (Menus.loseMenu.onScene, Logic.Step));
        game.Wait(0.9);
        Assert.True(((Widget)Menus.shutter.Object).Opacity == 0, "The cover hides his fall.");
        game.Until(() => IsInHub);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(2, true)]
    public void The_panel_names_the_help_that_he_had_left(int ice, bool isNamed)
    {
        var game = Fight();
        GameMenu.Current!.countFrozen = ice;
        Fall(game);
        Assert.Equal(isNamed, Shows("Unused"));
    }
}
