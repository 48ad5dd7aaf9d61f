/*
 * Plays the whole game with one Traveller, who reads the story and then lives and is reborn until
 * the game is over or his lives run out. He records the screens and deeds of his way in Seen. Only
 * after the journey is that record compared with what a complete game must show, together with the
 * events sent and the values that have to outlast a rebirth.
 */
namespace Dunmere.Tests;

/// <summary>From an empty data folder to the ending. PICTURES=folder ./test Tests.JourneyTests leaves each screen of the way.</summary>
public sealed class JourneyTests : GameTest
{
    /// <summary>
    /// Keeps a traveller who never wins from playing for ever.
    /// </summary>
    private const int MostLives = 20;

    /// <summary>What introduces a feature, and the screen on which he has made use of it.</summary>
    private static readonly (string Introduction, string Use)[] Features =
    [
        ("tutorial_skill", "skill"),
        ("tutorial_magic", "Drink"),
        ("tutorial_busters1", "booster xpBoost"),
        ("tutorial_busters2", "booster getSkill"),
        ("tutorial_busters3", "forged"),
        ("tutorial_busters4", "booster doubleDamage"),
        ("tutorial_busters5", "booster doubleHP"),
        ("tutorial_arena", "dungeon victory"),
        ("quests", "quest collected"),
        (nameof(RateMenu), nameof(ThanksMenu)),
        (nameof(RebirthTutorialMenu), "perks of life 2"),
        ("tutorial_helmet", "glamour rolled"),
    ];

    [Fact]
    public void One_player_meets_every_feature_on_his_way_through_the_whole_game()
    {
        // A fixed seed makes the journey the same at each run.
        Chance.Source = new SeededChance(18);
        Browser.Show = static _ => true;
        var player = new Traveller(StartGame(1280, 720), Lines);
        player.ReadStory();
        // Live runs once before the first check and again after each rebirth. PrestigeLevel + 1 is
        // the number of the current life, so at level 19 the twentieth life has been lived and the
        // loop ends.
        for (player.Live(); !Logic.GameOver && Logic.PrestigeLevel + 1 < MostLives; player.Live()) player.BeReborn();

        Assert.True(Logic.GameOver, $"After {MostLives} lives he stands before stage {Logic.LevelItemAvailable + 1}.");
        // Seen is reduced to the two names of a feature and must equal that pair. This demands
        // each exactly once and in this order, so an introduction repeated after a rebirth would
        // fail.
        Assert.All(Features, feature => Assert.Equal([feature.Introduction, feature.Use],
            player.Seen.Where(screen => screen == feature.Introduction || screen == feature.Use)));
        Assert.All([nameof(DailyRewardMenu), "stage 18", "ending", "last victory"], screen => Assert.Contains(screen, player.Seen));
        Assert.All(["AdWatch", "madePurchase", "gambler_result", "Complete_Arena", "rate"], name => Assert.Contains(name, Events.Names));
        Assert.True(Logic.Rated && Logic.Iap1 && Economy.GetCurrentPrestigeSpentAmount() > 0, "A rebirth has lost what was to stay.");
        Assert.None(Errors);
    }
}
