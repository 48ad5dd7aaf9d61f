/*
 * Covers the two ways in which the player hears of a rebirth: the lesson after defeats at a gate,
 * and the introduction or board shown in the hub. The tests set the saved values and runtime flags
 * that a battle or a rebirth would leave, then start the hub or call the prompt directly. The
 * presentation gate and open menus decide whether something may appear now, and what is held back
 * must stay pending and come later.
 */
namespace Dunmere.Tests;

/// <summary>Who tells the player that he may begin a new life, and when.</summary>
public sealed class PrestigePromptTests : GameTest
{
    /// <summary>
    /// Both flags are needed: the gate that was hit and the defeat. They are set right before the
    /// call, so no battle has to be played.
    /// </summary>
    private static void Lose(int attempts)
    {
        Logic.PrestigeGateAttempts = attempts;
        DataManager.RuntimePrestigeGateHit = DataManager.RuntimePlayerLost = true;
        Menus.TryShowPrestigeGateTutorial();
    }

    /// <summary>
    /// The lesson returns once enough attempts have passed since it was last shown. With a
    /// threshold of 2 and a last showing at 4, attempt 5 is one too early and attempt 6 is due.
    /// </summary>
    [Theory]
    [InlineData(3, 5, 1, true)] // A rebirth has set the count back.
    [InlineData(5, 4, 2, false)]
    [InlineData(6, 4, 2, true)]
    [InlineData(1, 0, 0, true)]
    public void A_defeat_at_a_gate_is_explained_now_and_then(int attempts, int lastShown, int threshold, bool shows)
    {
        var game = StartGameInHub();
        PrestigeManager.Instance!.settings!.prestigeGateAttemptsForTutorial = threshold;
        SlotPrefs.SetInt("PrestigeGateTutorialLastShownAttempt", lastShown);
        Lose(attempts);
        Assert.Equal(shows, Menus.rebirthTutorialMenu!.onScene);
        if (shows) game.Step(20).Tap("ok").Step(2);
        Assert.Equal(shows ? 1 : 0, Logic.RebirthTutorialShown);
        // Only a showing moves the stored attempt. If silent defeats moved it too, the distance
        // would start anew each time and might never reach the threshold.
        Assert.Equal(shows ? attempts : lastShown, SlotPrefs.GetInt("PrestigeGateTutorialLastShownAttempt"));
    }

    [Fact]
    public void Who_hears_of_a_rebirth_at_a_gate_and_does_not_want_it_yet_finds_its_button()
    {
        // Another introduction has had this return for itself.
        Logic.LevelItemAvailable = 10;
        // Queued before the hub starts, so this return goes to the arena's lesson and the button
        // for a rebirth is not shown yet.
        DataManager.TryQueueFeatureUnlockPresentation(FeatureUnlockPresentationId.Dungeon);
        var game = StartGameInHub().Until(() => Menus.arenaTutorialMenu!.onScene).Wait(0.5).Tap("ok").Wait(0.5);
        Assert.False(Shows("Rebirth"));
        Lose(1);
        game.Wait(0.5).Tap("ok").Until(() => Menus.rebirthMenu!.onScene).Wait(0.5).Tap("prestige_cancel").Wait(0.5);
        game.Tap("PerksClose").Step(2);
        game.Tap("Rebirth").Wait(0.5);
        Assert.True(Menus.prestigeMenu!.onScene && !Menus.HasPendingPrestigeUnlockTutorial());
    }

    [Fact]
    public void A_defeat_without_a_gate_says_nothing_and_keeps_its_flag()
    {
        StartGameInHub();
        Logic.PrestigeGateAttempts = 9;
        // The gate flag is left out here. The call must then leave the flag of the defeat as it
        // is, even with many attempts counted.
        DataManager.RuntimePlayerLost = true;
        Menus.TryShowPrestigeGateTutorial();
        Assert.False(Menus.rebirthTutorialMenu!.onScene);
        Assert.True(DataManager.RuntimePlayerLost);
    }

    [Fact]
    public void The_first_chance_of_a_rebirth_is_shown_once_when_nothing_is_in_the_way()
    {
        var game = StartGameInHub().Step(2);
        var board = Menus.prestigeMenu = new Board();
        Scenes.Active!.Add(new Canvas("Board") { Active = false, Components = { board } });
        Logic.LevelItemAvailable = DataManager.instance!.GetRebirthUnlockStage();
        // Run takes the coroutine to its end while a reward holds the gate: it has to give up
        // without showing the board and without losing the pending introduction.
        using (MenuPresentationGate.Reserve("reward", MenuPresentationGate.Priority.Reward))
            Run(Menus.CPresentPrestigeUnlockTutorialForCurrentReturn());
        Assert.True(!board.onScene && Menus.HasPendingPrestigeUnlockTutorial());

        // Started rather than run to its end, because it waits for the tap on "ok", and that needs
        // frames to pass.
        Start(Menus.CPresentPrestigeUnlockTutorialForCurrentReturn());
        game.Wait(0.5).Tap("ok").Step(2);
        Assert.True(board.onScene && !Menus.HasPendingPrestigeUnlockTutorial());
        Assert.False(MenuPresentationGate.HasActiveReservations);
    }

    [Fact]
    public void After_a_rebirth_the_board_waits_for_its_turn_and_opens_once()
    {
        (Logic.PrestigeLevel, Logic.OpenPrestigeAfterReload) = (1, 1);
        var game = StartGameInHub();
        var board = Menus.prestigeMenu = new Board();
        Scenes.Active!.Add(new Canvas("Board") { Active = false, Components = { board } });
        Menus.quitMenu.Show();
        game.Wait(3);
        // The saved request is already used up while the quit menu is in the way, so the board
        // that opens later cannot depend on it.
        Assert.Equal((false, 0), (board.onScene, Logic.OpenPrestigeAfterReload));
        game.Tap("quit_no").Until(() => board.onScene);
    }

    [Fact]
    public void Who_plays_at_once_after_a_rebirth_finds_the_board_when_he_is_back()
    {
        (Logic.PrestigeLevel, Logic.OpenPrestigeAfterReload) = (1, 1);
        for (var lesson = 0; lesson <= 18; lesson++) Logic.SetTutorial(lesson, 1);
        // "Play" is tapped as soon as the hub is there, before the board has opened; it must not
        // appear over the battle but wait for the return.
        var game = StartGameInHub().Tap("Play").Until(() => Menus.gameMenu.onScene && !Menus.shutter.Object.Active, what: "The battle");
        game.Wait(2);
        Assert.False(Menus.prestigeMenu!.onScene);
        Menus.UnloadLevel();
        game.Until(() => IsInHub).Until(() => Menus.prestigeMenu!.onScene, limit: 1, "The board");
    }

    [Fact]
    public void A_reload_takes_the_game_back_to_the_hub_with_its_texts()
    {
        var game = StartGameInHub();
        Menus.PlayRebirthAnimationAndReload();
        // Waits first for the readiness to go and then for its return. With the second wait alone,
        // the state from before the reload would satisfy it at once.
        game.Until(() => !MenuManager.IsFirstInteractiveReady).Until(() => MenuManager.IsFirstInteractiveReady);
        Assert.True(Menus.upgradeMenu.onScene);
        Assert.Equal("PLAY", vendrel.localization.Localization.Get("play"));
        Assert.None(Errors);
    }

    /// <summary>
    /// Adds nothing to the base menu, so the tests see only whether it was opened.
    /// </summary>
    private sealed class Board : vendrel.Menu;
}
