/*
 * Takes the small screens of the menu one by one through the running game. Most tests start in the
 * hub, open a screen by key, tap or Show, answer it by tapping a widget, and then check that the
 * screen is gone and that the game's state has followed. The Wait and Until calls between the
 * steps are needed because screens and scenes come over several frames. The gliding hand needs no
 * game and runs in a bare scene.
 */
namespace Dunmere.Tests;

/// <summary>The small screens of the menu, used as a player uses them.</summary>
public sealed class SmallScreensTests : GameTest
{
    /// <summary>
    /// The battle menu can be on scene while the shutter still covers it, so both have to be
    /// checked before a test goes on.
    /// </summary>
    private static bool IsInBattle => Menus.gameMenu.onScene && !Menus.shutter.Object.Active;

    [Fact]
    public void Escape_asks_before_the_game_ends()
    {
        var game = StartGameInHub();
        Input.KeyDown(Key.Escape);
        Input.KeyUp(Key.Escape);
        game.Wait(0.5).Picture("quit");
        Assert.True(Menus.quitMenu.onScene);
        game.Tap("quit_no");
        Assert.False(Menus.quitMenu.onScene);
        Assert.False(AppState.QuitRequested);
        // The first round was answered with no and must not have asked to quit. The dialog is
        // opened a second time directly for the yes.
        Menus.quitMenu.Show();
        game.Step(2).Tap("quit_yes");
        Assert.True(AppState.QuitRequested);
    }

    [Fact]
    public void A_lesson_stops_the_battle_until_it_is_learnt()
    {
        // Set before the start, so that the battle brings up the lesson by itself; the next test
        // has to call Show.
        Logic.Slot4 = 1;
        var game = StartGameInHub();
        // The battle comes first and the lesson later, so each has its own Until.
        game.Tap("Play").Until(() => IsInBattle).Until(() => Menus.arrowTutorialMenu.onScene).Wait(0.5).Picture("lesson");
        var hero = Universe.instance!.player!.Get<Character>()!;
        Assert.Equal(ConditionState.Frozen, hero.Condition);
        game.Tap("ok").Step();
        Assert.Equal(ConditionState.Normal, hero.Condition);
        Assert.Equal(1, Logic.GetTutorial(5));
    }

    [Fact]
    public void A_lesson_closed_at_once_stops_nobody()
    {
        var game = StartGameInHub();
        game.Tap("Play").Until(() => IsInBattle);
        Menus.arrowTutorialMenu.Show();
        // The lesson is closed after two frames, when its freeze may still be on the way. The wait
        // of a second would reveal a hero who is frozen after the lesson has gone.
        game.Step(2).Tap("ok").Wait(1);
        Assert.Equal(ConditionState.Normal, Universe.instance!.player!.Get<Character>()!.Condition);
    }

    [Fact]
    public void Thanks_come_with_crystals_once()
    {
        var game = StartGameInHub();
        var before = Logic.Crystals;
        Menus.thanksMenu!.Show();
        game.Wait(0.5).Picture("thanks").Tap("thanks_collect");
        Assert.Equal(before + 10, Logic.Crystals);
        Assert.False(Menus.thanksMenu.onScene);
    }

    [Fact]
    public void The_gliding_hand_keeps_its_speed_and_stops_on_its_target()
    {
        var target = new SceneObject("Target") { Position = new(3, 4) };
        var hand = new SceneObject("Hand") { Components = { new TutorialMover { target = target } } };
        Open(target, hand);
        // The target is 5 units away, as (3, 4) has that length. After 24 frames the hand has
        // covered 2.5, so the whole way takes 48. The 40 frames that follow go beyond this and
        // would show an overshoot.
        Frames(24);
        Assert.Equal(2.5, hand.Position.Length(), precision: 3);
        Frames(40);
        Assert.Equal(target.Position, hand.Position);
    }

    [Fact]
    public void Without_a_story_the_title_leads_from_the_first_battle_to_the_hub()
    {
        var game = new HeadlessHost(1920, 1080);
        Phone.StartGame();
        // Removes the story menu as soon as the game scene has loaded, so that the title finds no
        // story to tell.
        Scenes.SceneLoaded += (scene, _) =>
        {
            // The first frame of the manager has not come yet.
            if (scene.Name == GameScene.Name) Menus.comicsMenu = null;
        };
        game.Until(() => MenuManager.IsFirstInteractiveReady).Wait(1).Picture("title").Tap("StartPlay");
        game.Until(() => Menus.upgradeMenu.onScene && !Menus.shutter.Object.Active);
        Assert.True(Logic.FirstTime);
        Assert.Null(Scenes.Get("Level 1"));
    }

    [Fact]
    public void A_break_stops_the_clock()
    {
        var game = StartGameInHub();
        Menus.informMenu!.Show();
        game.Wait(0.5).Picture("inform");
        Assert.Equal(0, Clock.TimeScale);
        // The tap has to work although the clock stands at 0. Closing sets it running again and
        // also releases the presentation gate.
        game.Tap("inform_continue");
        Assert.Equal(1, Clock.TimeScale);
        Assert.False(MenuPresentationGate.IsBlockingSurfaceShowing);
    }

    [Fact]
    public void The_side_menu_tells_the_story_again()
    {
        var game = StartGameInHub();
        Menus.rightSideMenu!.Show();
        game.Wait(0.5).Picture("side").Tap("side_comics").Until(() => Interface.Find("BT_Skip") is not null).Tap("BT_Skip").Step();
        Assert.True(Menus.upgradeMenu.onScene);
        Assert.False(Menus.comicsMenu!.onScene);
    }

    [Fact]
    public void Everything_in_the_side_menu_leads_somewhere()
    {
        Logic.LevelItemAvailable = 1;
        var game = StartGameInHub();
        Menus.rightSideMenu!.Show();
        game.Wait(0.5);
        // Only the buttons visible now are taken, and their names are copied into a list because
        // the menu is left and shown again in the loop. SideClose is left out, as it leads to no
        // screen.
        var entries = ((Widget)Menus.rightSideMenu.Object).AllWidgets<Button>(includeInactive: false)
            .Select(b => b.Name).Except(["SideClose"]).ToList();
        Assert.NotEmpty(entries);
        foreach (var entry in entries)
        {
            Menus.rightSideMenu.Show();
            // An entry leads either to a screen with ButtonClose or to the story, which has
            // BT_Skip instead. Whichever appears counts as arrival.
            game.Wait(0.5).Tap(entry)
                .Until(() => Interface.Find("ButtonClose") is not null || Interface.Find("BT_Skip") is not null, what: entry).Wait(0.5);
            // Leaves by the button that fits the screen, so that the next round can open the side
            // menu again.
            game.Tap(Menus.comicsMenu!.onScene ? "BT_Skip" : "ButtonClose").Step(4);
        }
    }

    [Fact]
    public void A_soft_update_can_wait()
    {
        var game = StartGameInHub();
        var update = (UpdateMenu)Menus.updateMenu!;
        // The last two arguments are the actions for updating and for waiting. A soft update
        // passes only the second, the hard one below only the first.
        update.Configure("updateHeadline_soft", "updateBody_soft", showLater: true, null, () => Seen.Add("later"));
        update.Show();
        game.Wait(0.5).Picture("update").Tap("updateLater");
        Assert.Equal(["later"], Seen);
        update.Configure("updateHeadline_hard", "updateBody_hard", showLater: false, () => Seen.Add("update"), null);
        update.Show();
        game.Wait(0.5);
        Assert.Null(Interface.Find("updateLater"));
        game.Tap("updateOk");
        // A hard update stays on screen even after its button is pressed, so the player cannot get
        // past it.
        Assert.True(update.onScene);
    }
}
