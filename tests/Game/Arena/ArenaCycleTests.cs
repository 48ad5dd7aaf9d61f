/*
 * Plays arena fights from the hub and back and checks what they pay, count and change. A test sets
 * Logic first, starts the game, and then goes through Enter and often Win, which skips to the
 * door, before it collects the coins or leaves. Where an ad may come up after a fight, the test
 * waits for the hub or the ad, whichever is first, because the next Enter needs the hub.
 */
using System.Numerics;
using static Dunmere.Tests.AdWatching;

namespace Dunmere.Tests;

/// <summary>Fighting in the arena, and what it pays.</summary>
public sealed class ArenaCycleTests : ArenaTest
{
    [Fact]
    public void The_dungeon_is_locked_until_it_is_introduced_and_then_pays_for_each_kill()
    {
        // Undoes what the base constructor has set, and before the start, so that the hub opens
        // with the arena still locked.
        Logic.FoundDungeon = false;
        Logic.SetTutorial(18, 0);
        var game = StartGameInHub().Tap("ArenaLocked").Wait(0.4).Picture("arena-locked");
        Assert.False(Shows("PlayArena"));
        Logic.LevelItemAvailable = Logic.LevelItemActive = 6;
        WinAndReturn(Play(game)).Until(() => Menus.arenaTutorialMenu!.onScene, what: "The introduction")
            .Wait(0.5).Picture("arena-introduced");
        game.Tap("ok").Wait(0.5).Picture("arena-open");

        var (coins, killed) = (Logic.Coins, Logic.Killed);
        // This fight is played out instead of skipped, because the reward below is reckoned from
        // real kills: 11 to 14 of them at 15 coins make 165 to 210.
        Enter(game).Wait(0.3).Picture("arena-entry").Until(() => HasWon, 120, "The victory").Wait(1.4).Picture("arena-won");
        Assert.Null(SoundManager.Find(MusicAddressableRuntime.SoundId));
        var reward = (Logic.Killed - killed) * 15;
        Assert.InRange(reward, 11 * 15, 14 * 15);
        Assert.Equal($"<sprite=4>{2 * reward}", TextOf("ArenaDoubleCoins"));
        game.Tap("ArenaCollect").Until(() => IsInHub);
        Assert.Equal((coins + reward, reward, 0), (Logic.Coins, Logic.CoinsEarnedArenaBase, Logic.CoinsEarnedArenaAdsBonus));
        Assert.Equal("2", TextOf("ArenaNumber"));
        Assert.None(Errors);
    }

    [Fact]
    public void A_victory_pays_for_no_kill_of_a_fight_that_was_left()
    {
        var game = Enter(StartGameInHub(1280, 720));
        // Stands for coins of the first fight. They must be gone on the next entry, or the new
        // victory would pay for them.
        Menus.arenaKillsCoins = 200;
        Menus.UnloadActiveBattle();
        Enter(game.Until(() => IsInHub).Wait(1));
        Assert.Equal(0, Menus.arenaKillsCoins);
    }

    [Fact]
    public void Each_fight_counts_as_a_battle_however_it_ends()
    {
        (Logic.Step, Logic.BoostXPCount) = (20, 4);
        var game = Win(Enter(StartGameInHub(1280, 720)));
        // The battle counts at the victory, before the coins are collected; leaving and falling
        // add one each below, and the three fights take BoostXPCount from 4 to 1.
        Assert.Equal(21, Logic.Step);
        game.Tap("ArenaCollect").Until(() => IsInHub || ShownAd is not null);
        if (!IsInHub) game.WatchAd().Until(() => IsInHub);
        Enter(game).Wait(0.3).Tap("ExitBattle").Until(() => IsInHub);
        Assert.Equal(22, Logic.Step);
        Enter(game);
        Hurt(100_000);
        game.Until(() => IsInHub || ShownAd is not null);
        Assert.Equal((23, 1), (Logic.Step, Logic.BoostXPCount));
    }

    [Fact]
    public void A_victory_is_paid_as_soon_as_it_counts()
    {
        Logic.Coins = 7;
        Win(Enter(StartGameInHub(1280, 720)));
        Assert.Equal((2, $"<sprite=4>{Logic.Coins - 7}"), (Logic.ArenaNumber, TextOf("ArenaCoins")));
    }

    [Fact]
    public void Five_wins_make_the_arena_rest_for_six_hours()
    {
        var game = StartGameInHub(1280, 720);
        for (var fight = 1; fight <= 5; fight++)
        {
            Assert.Equal((fight, fight), (Logic.ArenaNumber, Logic.ArenaCycleTier));
            Win(Enter(game)).Tap("ArenaCollect");
            game.Until(() => IsInHub || ShownAd is not null);
            if (!IsInHub) game.WatchAd().Until(() => IsInHub);
        }
        // The fifth win closes the cycle: the number goes on to 6, while the tier starts again at
        // 1 and the plays at 0.
        Assert.Equal((6, 1, 0), (Logic.ArenaNumber, Logic.ArenaCycleTier, Logic.ArenaGamePlays));
        Assert.Single(Events["ability_action"], payload => payload.Contains("source=arena_win;", StringComparison.Ordinal));
        game.Wait(0.6).Picture("arena-resting");
        Assert.StartsWith("05:59:", TextOf("ArenaRest"));
        Assert.False(Interface.Find("PlayArena")!.Interactable);

        Logic.SetTimer("arena", 0);
        Enter(game.Wait(0.6));
    }

    [Fact]
    public void A_cycle_without_a_limit_never_rests()
    {
        (Logic.ArenaGamePlays, Logic.ArenaCycleTier) = (4, 5);
        var game = Enter(StartGameInHub().Wait(2));
        // Changed during the fight, so the win has to read the new limit. With 4 plays behind it
        // this would be the fifth win, but a count of 0 lets the tier go on to 6 and sets no
        // timer.
        DunmereRemoteTuning.instance!.arena_config_json = """{ "cycle": { "count": 0, "cooldown_hours": 6 } }""";
        Win(game);
        Assert.Equal((6, TimeSpan.Zero), (Logic.ArenaCycleTier, Logic.GetTimer("arena")));
    }

    [Fact]
    public void The_finish_can_leave_for_a_new_hub_from_which_the_arena_works_again()
    {
        var game = Enter(StartGameInHub());
        // Kept because Menus will name the new hub later. Waiting for the old one to be destroyed
        // keeps the old hub from answering in its place.
        var old = Menus;
        Arena.currentDoor!.Get<FinishArena>()!.Restart();
        Enter(game.Until(() => old.IsDestroyed && MenuManager.IsFirstInteractiveReady && IsInHub).Wait(1));
        Assert.None(Errors);
    }

    [Fact]
    public void An_ad_that_fails_leaves_the_choice_open_and_one_that_is_watched_pays_twice()
    {
        var game = StartGameInHub(1440, 1080);
        DunmereLanguagePresentation.Instance!.RequestLanguage("RU");
        Win(Enter(game.Wait(1).Picture("arena-hub-narrow")).Wait(0.5).Picture("arena-narrow")).Picture("arena-won-narrow");
        TextFit.Check(Menus.arenaWinMenu!);
        // Taken after the win, so the base 225 is already in it. The watched ad adds 225 more, and
        // the label's +450 shows both together.
        var coins = Logic.Coins;
        game.OpenAd("ArenaCollectDouble").CloseAd().Wait(0.5);
        Assert.Equal(coins, Logic.Coins);

        game.OpenAd("ArenaCollectDouble").Until(() => ShownAd!.IsOver).Wait(3);
        Assert.Equal(0, Clock.TimeScale);
        game.CloseAd().Wait(0.5).Picture("arena-double-coins");
        Assert.Equal("+450", Interface.Find("reward")!.AllWidgets<Label>(includeInactive: false).Single().Text);
        game.Until(() => IsInHub);
        Assert.Equal((coins + 225, 225, 225), (Logic.Coins, Logic.CoinsEarnedArenaBase, Logic.CoinsEarnedArenaAdsBonus));
        Assert.False(HasWon);
    }

    [Fact]
    public void A_revive_is_offered_from_the_middle_on_also_to_a_hero_who_was_driven_back()
    {
        var game = Enter(StartGameInHub());
        Hurt(100_000);
        game.Until(() => IsInHub, what: "The hub, without a question");

        Enter(game);
        // Just past the middle. The two frames let the progress be noted before he is put back
        // near the start, where a death alone would bring no offer.
        Hero.Object.WorldPosition = Arena.currentDoor!.WorldPosition * 0.52f + new Vector2(0, 0.1f);
        game.Step(2);
        Hero.Object.WorldPosition = new Vector2(5, 0.1f);
        game.Step(2);
        Hurt(100_000);
        game.Until(() => Shows("ResurrectAds"), what: "The offer").Wait(1.5).WatchAd("ResurrectAds").Until(() => HeroHealth.Current > 0);
    }

    [Fact]
    public void A_hero_who_has_grown_meets_the_same_enemies_until_he_wins()
    {
        var game = StartGameInHub().Until(AbilityConfigService.IsUtilityConfigReady);
        DunmereRemoteTuning.instance!.arena_config_json = "";
        Enter(game);
        var (first, attack) = (Enemies(), Logic.atkArena);
        var pack = Scenes.Get("Arena")!.FindAll<ArenaHiddenEnemy>().First();
        // Both products are cut to whole numbers: an attack of 110 gives 49.5, so 49 health;
        // hpArena and defArena of 1000 together give 52.5, so 52 damage.
        Assert.Equal(((int)(0.45f * attack), (int)(0.35f * ((Logic.hpArena + Logic.defArena) * 0.15f))), (pack.health, pack.damage));
        game.Wait(0.3).Tap("ExitBattle").Until(() => IsInHub);

        // Raises ATK, not atkArena, from which the enemies are made; that one is higher only in
        // the fight after a win.
        Logic.ATK *= 2;
        Enter(game);
        Assert.Equal(first, Enemies());
        Enter(Win(game).WatchAd("ArenaCollectDouble").Until(() => IsInHub));
        Assert.True(Logic.atkArena > attack);

        static string[] Enemies() =>
            [.. Scenes.Get("Arena")!.FindAll<Enemy>(includeInactive: true).Select(e => $"{e.Object} {e.health} {e.damage}")];
    }

    [Fact]
    public void The_first_ten_arenas_are_ten_places()
    {
        var game = StartGameInHub(1280, 720);
        // The tier runs from 1 to 5 twice: number 6 gives 5 % 5 + 1 = 1, number 10 gives 5.
        for (var number = 1; number <= 10; number++)
        {
            (Logic.ArenaNumber, Logic.ArenaCycleTier) = (number, (number - 1) % 5 + 1);
            Enter(game).Wait(1.7).Picture($"arena-{number:00}");
            Seen.Add(Arena.currentGround!.Name);
            Assert.Equal(11, Arena.wallRNDs.Select(wall => wall.walls.Single(build => build.Active).Name).Distinct().Count());
            game.Tap("ExitBattle").Until(() => IsInHub);
        }
        Assert.Distinct(Seen);
        Assert.None(Errors);
    }

    [Theory]
    [InlineData(4, "ArenaDoor_0", 14)]
    [InlineData(6, "ArenaDoor_1", 18)]
    [InlineData(10, "ArenaDoor_2", 22)]
    [InlineData(20, "ArenaDoor_3", 27)]
    public void Later_arenas_reach_farther_and_can_be_fought_to_their_door(int number, string door, int enemies)
    {
        (Logic.ArenaNumber, Logic.atkArena, Logic.hpArena) = (number, 100, 100);
        var game = Enter(StartGameInHub(1280, 720));
        Assert.Equal((door, enemies), (Arena.currentDoor!.Name, Scenes.Get("Arena")!.FindAll<Enemy>(includeInactive: true).Count()));
        game.Until(() => LevelProgressTracker.Instance!.Progress01 > 0.96f, 120).Picture($"arena-door-{number:00}").Until(() => HasWon);
    }

    [Fact]
    public void The_draws_are_the_same_in_every_version_of_the_game()
    {
        (Logic.ArenaNumber, Logic.ArenaCycleTier) = (7, 2);
        // Pinned for number 7 and tier 2: another way of drawing would change this value, and with
        // it the arenas that players meet.
        Assert.Equal(449_622, GameRND.GetRandom("x", 0, 1_000_000));
    }
}
