/*
 * Runs the whole game headless and checks that progress survives a failing disk, a damaged save
 * and stored values out of range. Store and Logic are shared and outlive a single start, so
 * several tests prepare them, start the game and look at its menus. Some start it twice, the way a
 * player does who closed it before reading the notice. StartWithANotice brings the game to the
 * point where the notice about a damaged save is on screen.
 */
using System.Globalization;

namespace Dunmere.Tests;

/// <summary>The whole game on a disk that fails, and on stored values that make no sense.</summary>
public sealed class NothingIsLostTests : GameTest
{
    [Fact]
    public void A_store_that_can_not_be_written_is_told_once_and_written_as_soon_as_it_can_be()
    {
        var path = Path.Combine(Platform.DataFolder, "preferences");
        Prefs.Store = new FilePreferenceStore(path);
        var game = StartGameInHub();
        // A folder now holds the name with ".new", which makes the store's writes fail until it is
        // deleted.
        var obstacle = Directory.CreateDirectory(path + ".new");
        Logic.Coins = 77;
        game.Until(() => Shows("SaveWarning"), limit: 5);
        Excuse.Say("no_ad");
        game.Wait(1).Picture("save warning");
        var (warning, excuse) = (Interface.Find("SaveWarning")!, Interface.Find("Excuse")!);
        // The distance between the two middles must exceed half the sum of the heights: at 40 and
        // 60 that is more than 50.
        Assert.True(excuse.Middle.Y - warning.Middle.Y > (excuse.RectSize.Height + warning.RectSize.Height) / 2, "They overlap.");
        game.Wait(30);
        // The disk still fails after 30 seconds, yet the warning has gone and a single error was
        // logged, so repeated attempts stay quiet.
        Assert.False(Shows("SaveWarning"));
        Assert.Single(Errors);

        obstacle.Delete();
        game.Wait(5);
        // A second store reads the file afresh, which proves that the 77 reached the disk without
        // another change of the coins.
        Assert.Equal(77, new FilePreferenceStore(path).GetInt("Coins"));
    }

    /// <summary>He reads it before anything else, and again when the game was killed before he had closed it.</summary>
    [Theory]
    [InlineData(FilePreferenceStore.LostKey)]
    [InlineData(FilePreferenceStore.ReplacedKey)]
    public void The_player_of_a_damaged_save_is_told_until_he_has_read_it(string damage)
    {
        MenuManager.GiveFirstValues();
        // Pairs each kind of damage with one value of FirstTime, so that both menus that can
        // follow the notice are covered.
        Logic.FirstTime = damage == FilePreferenceStore.ReplacedKey;
        Prefs.SetString(damage, "/data/preferences.damaged");
        // This start is left without a tap on "ok". The notice must therefore still be stored when
        // the next line starts the game again.
        StartWithANotice();
        Assert.False(Menus.upgradeMenu.onScene || Menus.comicsMenu!.onScene);
        StartWithANotice().Tap("ok").Until(() => MenuManager.IsFirstInteractiveReady);
        // With FirstTime set the upgrade menu opens after the notice, otherwise the comics do.
        Assert.Equal((Logic.FirstTime, !Logic.FirstTime), (Menus.upgradeMenu.onScene, Menus.comicsMenu!.onScene));
        Assert.False(Prefs.Has(damage));
    }

    [Fact]
    public void Whom_the_cloud_gives_back_his_progress_is_not_told_that_he_begins_anew()
    {
        var game = StartGameInHub();
        var isSaved = false;
        Logic.Step = 50;
        SocialManager.instance!.SaveGame(success => isSaved = success);
        // The upload answers later, so the test has to wait for it before it throws the local
        // progress away.
        game.Until(() => isSaved, what: "The copy in the cloud");
        SocialManager.instance.Object.Destroy();
        // Lets a frame pass after the manager was destroyed, before the store is swapped for an
        // empty one.
        game.Step();
        Prefs.Store = new PreferenceStore();
        Prefs.SetString(FilePreferenceStore.LostKey, "/data/preferences.damaged");
        Logic.ResetRuntimeCaches();

        // The second start is that of somebody who has closed the game instead of the notice.
        for (var start = 0; start < 2; start++)
        {
            StartWithANotice();
            // The store says that the save was lost, but the cloud has brought back step 50. The
            // text shown must therefore be the one for a replaced save, on the second start too.
            Assert.Contains(((Widget)Menus.shutter.Object).AllWidgets<Label>(includeInactive: false),
                label => label.Text.StartsWith(vendrel.localization.Localization.Get("save_replaced")));
            Assert.Equal((50, false), (Logic.Step, ResetGuard.IsResetting));
            SocialManager.instance!.Object.Destroy();
            GameLoop.Step(0.02);
        }
    }

    [Theory, InEveryLanguage]
    public void The_place_of_a_damaged_save_can_be_read_however_long_it_is(string language)
    {
        var before = CultureInfo.CurrentUICulture;
        // Language ids are written with an underscore, culture names with a hyphen: "xx_YY"
        // becomes "xx-YY".
        CultureInfo.CurrentUICulture = new CultureInfo(language.Replace('_', '-'));
        // Runs of 60 letters without a blank leave a line break nowhere to go but inside a word,
        // the hardest case for the layout.
        var folder = $"/home/{new string('n', 60)}/Documents and Settings/Dunmere's other player/{new string('m', 60)}";
        Prefs.SetString(FilePreferenceStore.LostKey, $"{folder}/preferences.damaged12");
        StartWithANotice(width: 1440).Wait(0.5).Picture($"damaged save-{language}");
        // The culture is put back before the checks, so that a failed one does not leave it set
        // for the tests that follow.
        CultureInfo.CurrentUICulture = before;
        Assert.Equal(language, vendrel.localization.Localization.CurrentLanguage);
        TextFit.Check((Widget)Menus.shutter.Object);
    }

    private static HeadlessHost StartWithANotice(int width = 1920)
    {
        var game = new HeadlessHost(width, 1080);
        Phone.StartGame();
        // By then nothing of an earlier start is left.
        return game.Step(2).Until(() => Shows("ok"), what: "The notice");
    }

    [Theory]
    [InlineData("""{"version":0.0001}""")]
    [InlineData("null")]
    public void Worn_gear_whose_document_is_damaged_is_rebuilt_from_its_slots(string damaged)
    {
        var sword = Gear(LootItemType.Sword, 40);
        sword.iconIndex = 3;
        Logic.SaveEquippedItems([sword]);
        // Marks the move to the document as done, so the gear has to be rebuilt even in a save
        // that needs no first migration.
        SlotPrefs.SetFlag("migratedEquippedJson", true);
        StartGameInHub(640, 360);
        // Read before the document is spoiled, as the look that the rebuilt sword must still have.
        var look = Logic.SwordID;

        SlotPrefs.SetString("EquippedJson", damaged);
        Economy.LoadEquippedItems();
        Assert.Equal((40, look), (Economy.GetClothes(0)?.amount, Logic.SwordID));
        Assert.Single(Lines, line => line.Level == LogLevel.Warning && line.Message.Contains("EquippedJson"));
    }

    [Theory]
    [InlineData(int.MaxValue)]
    [InlineData(-1000)]
    public void A_stage_number_that_can_not_be_still_leads_into_a_battle(int stage)
    {
        MenuManager.GiveFirstValues();
        // Adding one to int.MaxValue would overflow and -1000 lies below the first stage, yet both
        // must lead into a battle without an error.
        Logic.LevelItemAvailable = stage;
        StartGameInHub(640, 360).Wait(1).Tap("Play").Until(() => Menus.gameMenu.onScene);
        Assert.None(Errors);
    }

    [Fact]
    public void A_second_click_within_one_frame_meets_what_the_first_has_opened()
    {
        var game = StartGameInHub(640, 360).Wait(1);
        Interface.Tap("SideMenu");
        // No frame passes between the taps. The second must already meet the open side menu, or
        // the game would have left the hub for a battle.
        Interface.Tap("Play");
        game.Wait(3);
        Assert.True(IsInHub);
    }
}
