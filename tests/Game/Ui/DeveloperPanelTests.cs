/*
 * Works the developers' panel through its buttons, as a tester would, and checks what each tool
 * does to the game. The panel is hidden behind the settings: Knock opens them, taps the title a
 * number of times and then the cross, and most tests begin with it. Tools that load another state
 * rebuild the menus, so Reloads waits until the old ones are destroyed. Results are read from
 * Logic, Economy and the preferences, or from the panel's own texts such as DebugNews. The last
 * tests also cover screenshots, cameras and the news line of the ordinary settings.
 */
using System.IO.Compression;
using SkiaSharp;

namespace Dunmere.Tests;

public sealed class DeveloperPanelTests : GameTest
{
    private static SettingsMenu Settings => (SettingsMenu)Menus.settingsMenu!;

    /// <summary>
    /// The count has to be exact: a fifth tap spoils it as much as a missing fourth.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void Exactly_four_taps_on_the_title_and_the_cross_open_the_panel_until_the_settings_close(int taps, bool opens)
    {
        var game = Knock(StartGameInHub(), taps);
        // After four taps the cross opens the panel and the settings stay. After any other count
        // it closes them.
        Assert.Equal((opens, opens), (Settings.onScene, Shows("God mode")));
        if (opens)
        {
            Assert.Contains(Interface.Find(nameof(DeveloperPanel))!.AllWidgets<Label>(), label => label.Text == "Dunmere v.3.2.6 (960)");
            game.Tap("ButtonClose");
        }
        // Opens the settings once more without a tap on the title. If the earlier taps still
        // counted, the cross would open the panel again and the settings would stay.
        Knock(game.Wait(0.5), 0);
        Assert.False(Settings.onScene);
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(900, 900)]
    public void Every_tool_has_room_and_can_be_reached(int width, int height)
    {
        Knock(StartGameInHub(width, height)).Picture($"developer-{width}");
        TextFit.Check(Settings);
        // Buttons that are switched off are left out, and the others must be reachable without
        // scrolling, in the square window too.
        Assert.All(Interface.Find(nameof(DeveloperPanel))!.AllWidgets<Button>(includeInactive: false),
            tool => Assert.True(Interface.CanTap(tool)));
    }

    [Fact]
    public void The_tools_give_open_and_clear_and_a_god_is_not_hurt()
    {
        var game = Knock(StartGameInHub());
        // A running timer and a battle count are planted so that "Reset timers" has something to
        // clear.
        Logic.SetTimer("arena", 300);
        SlotPrefs.SetInt("GearOfferBattleCount", 7);
        foreach (var tool in new[]
        {
            "+1000 coins", "+100 crystals", "+1 skill point", "+1 prestige", "Reset timers", "God mode", "Segment",
        })
            game.Tap(tool);
        Assert.Equal((1000, 100, 1, 1), (Logic.Coins, Logic.Crystals, Logic.SkillPoints, Logic.PrestigeCurrency));
        Assert.Equal(("God Mode: ON", "Seg: ColdNP", 0), (TextOf("God mode"), TextOf("Segment"), SlotPrefs.GetInt("GearOfferBattleCount")));
        // The arena timer has run out, while xpBoost still has about ten seconds, give or take
        // one.
        Assert.True(Logic.GetTimer("arena") <= TimeSpan.Zero);
        Assert.Equal(10, Logic.GetTimer("xpBoost").TotalSeconds, 1.0);

        game.Tap("All stages").Tap("Overlay").Tap("Values").Wait(0.5).Picture("developer-values");
        // Counted from zero, so 17 opens stage 18.
        Assert.Equal(17, Logic.LevelItemAvailable);
        Assert.Contains("\nLogic.SkillPoints 1\nLogic.Level 1\n", TextOf("OtherValues"));
        game.Tap("ButtonClose").Step();
        Settings.Hide();
        Hub.BT_Play();
        // Twelve seconds among enemies would normally cost some health, so full health shows that
        // god mode holds in a real battle.
        game.Until(() => Menus.gameMenu.onScene).Wait(12).Picture("developer-overlay");
        Assert.Equal(HeroHealth.Maximum, HeroHealth.Current);
        Assert.StartsWith("FPS 050", TextOf("DebugFigures"));
        Assert.None(Errors);
    }

    [Fact]
    public void The_quests_clock_brings_the_next_day()
    {
        var game = Knock(StartGameInHub());
        var quests = Scenes.Find<QuestManager>()!;
        // Read before the clock is moved. One day moves the next reset by exactly one day; the
        // further hour crosses no reset and is seen only in the news.
        var reset = quests.GetNextDailyResetTimeUtc();
        game.Tap("Quests +1 day").Tap("Quests +1 hour");
        Assert.Equal(reset.AddDays(1), quests.GetNextDailyResetTimeUtc());
        Assert.Contains("Tue 2026-01-06 13:00", TextOf("DebugNews"));
    }

    /// <summary>
    /// The turn says which arrow is pressed: 0 keeps the first preset, 1 goes one to the right, and
    /// -1 goes left, round to the far end. Stages count from zero, so "Stage 9" is 8.
    /// </summary>
    [Theory]
    [InlineData(0, "Stage 1 · P0", 0, 0, 0)]
    [InlineData(1, "Stage 9 · P1", 8, 1, 3)]
    [InlineData(-1, "Stage 18 · P5", 17, 5, 12)]
    public void A_preset_puts_a_tester_at_its_place_in_the_game(int turn, string preset, int stage, int rebirths, int skillPoints)
    {
        // No preset is meant to hold this entry. It has to be gone afterwards, which shows that
        // loading replaces the old state and doesn't mix with it.
        Prefs.SetInt("newCoins", 5);
        var game = Knock(StartGameInHub());
        if (turn != 0) game.Tap(turn > 0 ? "presets-right" : "presets-left");
        Reloads(game, preset);
        Assert.Equal((stage, rebirths, skillPoints, false),
            (Logic.LevelItemAvailable, Logic.PrestigeLevel, Logic.SkillPoints, Prefs.Has("newCoins")));
        // Reads the stages up to and including the preset's own; for index 8 these are 1 to 9. No
        // foe there may ask for more rebirths than the preset has, or the tester would be stuck. A
        // foe without a gate passes.
        var foesSoFar = Enumerable.Range(1, stage + 1).SelectMany(number => StageFiles.Read(number).enemies);
        Assert.DoesNotContain(foesSoFar, foe => foe.gate?.requiredPrestigeLevel > Logic.PrestigeLevel);
        Assert.None(Errors);
    }

    [Theory]
    [InlineData(0, "Stage 1 · P0")]
    [InlineData(1, "Stage 9 · P1")]
    [InlineData(-1, "Stage 18 · P5")]
    public void The_hero_of_a_preset_fights_his_way_to_the_master_of_his_stage_by_himself(int turn, string preset)
    {
        var game = Knock(StartGameInHub());
        if (turn != 0) game.Tap(turn > 0 ? "presets-right" : "presets-left");
        Reloads(game, preset);
        Hub.BT_Play();
        // The wait also ends when the hero dies or is gone. A lost fight then fails at once on his
        // health, and not after the whole limit.
        game.Until(() => Menus.gameMenu.onScene && !Menus.shutter.Object.Active, what: "The battle")
            .Until(() => Master.Current is not null || Universe.instance?.player is null || HeroHealth.Current <= 0, 150, "The master")
            .Picture($"preset-{turn}");
        Assert.True(HeroHealth.Current > HeroHealth.Maximum / 4, $"He has {HeroHealth.Current} of {HeroHealth.Maximum} left.");
    }

    [Fact]
    public void A_mistake_in_the_presets_is_told_with_its_place_and_costs_the_panel_nothing_else()
    {
        // The file is spoiled before the start, because the presets are read from it. The error
        // has to name the file, the place counted from zero, and the wrong word.
        BrokenAssetTests.Spoil("settings/debug_saves.json", text => text.Replace("hair_moon_37", "hair_mon_37"));
        var game = Knock(StartGameInHub());
        Assert.Equal("assets/settings/debug_saves.json: saves[2] has 'hair_mon_37', which is no look.", Assert.Single(Errors));
        game.Tap("+1000 coins").Tap("Keep as preset");
        Assert.Equal(1000, Logic.Coins);
        // With the file's presets dropped, the first one kept gets number 0. With a sound file it
        // gets 3.
        Reloads(game, "Slot 0");
    }

    [Fact]
    public void A_rebirth_from_the_panel_asks_no_condition_and_ends_on_the_board()
    {
        var game = Knock(StartGameInHub());
        // Gives the hero a sword and a higher level, so that the rebirth has something to take
        // away.
        Economy.EquipFromGamblerItem(Gear(LootItemType.Sword, 50));
        Logic.Level = 4;
        var old = Menus;
        game.Tap("Rebirth").Wait(1).Picture("developer-rebirth");
        // The rebirth replaces the menus. Waiting for the old ones to be destroyed makes sure that
        // the board belongs to the new life.
        game.Until(() => old.IsDestroyed && Menus.prestigeMenu!.onScene).Wait(1).Picture("developer-reborn");
        Assert.Equal((1, 3, 1), (Logic.PrestigeLevel, PrestigeManager.Instance!.prestigeCurrency, Logic.Level));
        Assert.Null(Economy.GetClothes((int)LootItemType.Sword));
        Assert.None(Errors);
    }

    [Fact]
    public void An_export_asks_for_a_snapshot_first_and_then_names_a_file_that_holds_it()
    {
        var game = Knock(StartGameInHub()).Tap("Export latest").Step();
        Assert.Contains("Create a snapshot", TextOf("DebugNews"));
        game.Tap("Create");
        var snapshot = Exported("Export latest");
        using var archive = ZipFile.OpenRead(Exported("Export all"));
        // Single also proves that the archive holds nothing but the one snapshot. Name and length
        // have to agree with the file exported alone.
        Assert.Equal((Path.GetFileName(snapshot), new FileInfo(snapshot).Length), archive.Entries.Select(e => (e.Name, e.Length)).Single());

        string Exported(string tool)
        {
            game.Tap(tool).Step();
            // The path follows "Export ready: " in the news. If the export failed, there is no
            // second part and the test fails here.
            return TextOf("DebugNews").Split("Export ready: ")[1];
        }
    }

    [Theory]
    [InlineData("Create", "Load latest")]
    [InlineData("Copy", "Paste")]
    [InlineData("Keep as preset", "Slot 3")]
    public void A_state_that_was_put_aside_comes_back(string keep, string load)
    {
        // 100 crystals are put aside and another 100 are added. Loading has to bring the 200 back
        // to 100, whichever of the three ways was used.
        var game = Knock(StartGameInHub()).Tap("+100 crystals").Tap(keep).Tap("+100 crystals");
        Reloads(game, load);
        Assert.Equal(100, Logic.Crystals);
    }

    [Fact]
    public void Every_preset_that_was_kept_has_its_button()
    {
        var game = Knock(StartGameInHub());
        // Three slots come with the game, so seven more are numbered 3 to 9. They don't all fit,
        // and the first and the last are never in view together.
        for (var i = 0; i < 7; i++) game.Tap("Keep as preset");
        var first = Interface.Find("Slot 3")!;
        Scroll(1);
        Assert.True(Interface.CanTap(first));
        Scroll(0);
        Assert.True(Interface.CanTap(Interface.Find("Slot 9")!));
        Assert.False(Interface.CanTap(first));
        game.Picture("developer-presets");

        void Scroll(float position)
        {
            game.Wait(0.3);
            ((Scroll)Interface.Find("Presets")!.Parent!).VerticalPosition = position;
            game.Step();
        }
    }

    [Fact]
    public void A_tester_reads_completes_and_collects_quests()
    {
        var game = Knock(StartGameInHub()).Tap("Quests").Wait(0.5);
        Assert.Matches(@"^daily_\w+ \| progress \[\w+: 0/\d+\]\n", TextOf("DailyQuestsText"));
        var quests = Scenes.Find<QuestManager>()!;
        // One tap finishes one quest, so it takes as many taps as there are daily quests.
        foreach (var _ in quests.DailyQuests) game.Tap("Finish next daily");
        game.Tap("Finish next weekly").Tap("Claim completed").Tap("Claim daily set").Step().Picture("developer-quests");
        Assert.EndsWith("[All complete]", TextOf("DailyQuestsText"));
        Assert.Contains(" | done (claimed) [", TextOf("WeeklyQuestsText"));
        Assert.True(quests.IsSetRewardClaimed(QuestType.Daily));
        game.Tap("ButtonClose").Wait(0.5);
        // Closing the quests leads back to the panel and not out to the settings.
        Assert.True(Shows("God mode"));
        Assert.None(Errors);
    }

    /// <summary>
    /// An empty reason accepts whatever explanation is given. In the last row the text itself is
    /// valid but the value inside it is broken, so the values have to be checked before anything is
    /// stored.
    /// </summary>
    [Theory]
    [InlineData("", "no save")]
    [InlineData("my shopping list", "")]
    [InlineData("  cloud: e30=", "no cloud copy")]
    [InlineData("""{"slots":[{"ints":7}]}""", "ints")]
    [InlineData("""{"slots":[{"strings":[{"key":"ChestJson","value":"{"}]}]}""", "'ChestJson' is damaged")]
    public void A_damaged_text_changes_nothing_and_says_why(string text, string why)
    {
        var game = Knock(StartGameInHub());
        Clipboard.Text = text;
        // A copy, because the entries themselves would change along with a faulty load and the
        // comparison would prove nothing.
        var before = Prefs.Store.Entries.ToDictionary();
        Settings.BT_DebugLoadFromClipboard();
        Assert.Equal(before, Prefs.Store.Entries);
        game.Step();
        Assert.Matches($"Nothing was loaded from the clipboard: .*{why}", TextOf("DebugNews"));
        // A refused load must not leave the game in its resetting state.
        Assert.False(ResetGuard.IsResetting);
    }

    /// <summary>
    /// Both kinds clear the progress on the device. Loading from the cloud afterwards tells them
    /// apart: the saved 100 crystals return only if the cloud was left alone.
    /// </summary>
    [Theory]
    [InlineData("Progress", true)]
    [InlineData("Progress + cloud", false)]
    public void A_reset_begins_anew_and_only_the_second_kind_takes_the_cloud_along(string reset, bool comesBack)
    {
        Logic.Step = 1;
        var game = Knock(StartGameInHub()).Tap("+100 crystals");
        SocialManager.instance!.SaveGame();
        // The wait gives the cloud save time to finish before the reset.
        Reloads(game.Wait(2), reset);
        Assert.Equal((0, 0), (Logic.Crystals, Logic.Step));
        SocialManager.instance.LoadGame();
        game.Wait(3);
        Assert.Equal(comesBack ? 100 : 0, Logic.Crystals);
    }

    [Fact]
    public void Screenshots_show_the_game_without_the_panel_in_each_size_and_it_goes_on()
    {
        var game = Knock(StartGameInHub(640, 360)).Tap("Screenshots");
        // The game stands still while the pictures are taken, so that the sizes show the same
        // moment.
        Assert.Equal(0, Clock.TimeScale);
        game.Until(() => !ScreenshotCaptureManager.IsCapturing);
        var files = Directory.GetFiles(Path.Combine(Platform.DataFolder, "PromoShots"),
            "screenshot_20260105_*.png", SearchOption.AllDirectories);
        // One picture for each size, told apart by its width. They are all larger than the 640 of
        // the window, which has to be back at its own size in the end.
        Assert.Equal([1920, 2048, 2400], files.Select(file => SKBitmap.DecodeBounds(file).Width).Order());
        using var desktop = SKBitmap.Decode(files.Single(file => file.Contains("desktop")));
        // Play is yellow, where the panel's shade would have made it dark.
        Assert.True(desktop.GetPixel(1330, 1000).Red > 240);
        Assert.Equal((1f, 640, true), (Clock.TimeScale, Screen.Width, Shows("Screenshots")));
    }

    [Fact]
    public void A_camera_alone_is_taken_by_its_name_or_by_a_key_and_notes_are_read_by_level()
    {
        var notes = new ReadJson();
        // The object's name has characters that don't suit a file name. The space, the slash and
        // the second space each become an underscore, which gives Near___far.
        Open(new SceneObject("Near / far")
        {
            Components = { new Camera(), new Screener { pause = true, targetTexture = new(0, 8) }, notes },
        });
        var profile = new ScreenshotCaptureProfile { appendTimestamp = false, multiCameraOutputMode = MultiCameraOutputMode.SeparateFiles };
        ScreenshotCaptureManager.CaptureSingleSize(profile, new() { id = "small", width = 8, height = 8 });
        Input.KeyDown(Key.F9);
        Frames(3);
        Assert.True(File.Exists(Path.Combine(Platform.DataFolder, "PromoShots/small/screenshot_Near___far.png")));
        // The texture was asked for with a width of 0 and comes out 1 wide. The Screener has pause
        // set, so time stands still after the key.
        Assert.Equal((1, 0f),
            (SKBitmap.DecodeBounds(Path.Combine(Platform.DataFolder, "Textures/Rendered/image.png")).Width, Clock.TimeScale));

        // Without data the answer is null and no error. Once there is data, the level's number is
        // looked up as text.
        Assert.Null(notes.GetValue(2, "foes"));
        notes.itemData = System.Text.Json.Nodes.JsonNode.Parse("""{"Levels":{"2":{"foes":7}}}""");
        Assert.Equal("7", notes.GetValue(2, "foes")!.GetValue<string>());
    }

    [Fact]
    public void Testers_get_levels_gear_offers_and_chests_and_may_forget_that_ads_were_bought_off()
    {
        var game = Knock(StartGameInHub());
        foreach (var tool in new[] { "level-right", "level-right", "level-left", "All gear types", "Gear for an ad", "Gear for money" })
            game.Tap(tool);
        game.Tap("Glamour chest").Picture("developer-board");
        // Two steps up and one down from level 1 end at 2.
        Assert.Equal((2, "Level 2"), (Logic.Level, TextOf("levelLabel")));
        Assert.Equal(["rewarded", "paid"], Economy.chest.Select(item => item.gearOffer?.source).OfType<string>());
        // Four kinds of gear, two offers and the glamour chest make seven. Clearing the offers
        // also takes the chest away and leaves the four.
        Assert.Equal(7, Economy.chest.Count);
        game.Tap("Clear offers");
        Assert.Equal(Enum.GetValues<LootItemType>().Take(4), Economy.chest.Select(item => item.gearType));

        Logic.Ads = Logic.IapNoAds2 = true;
        // Tapped twice, so that a repeat is covered too: both marks of the purchase are off, while
        // the bonus still counts as given.
        for (var i = 0; i < 2; i++) game.Tap("Restore gap");
        Assert.Equal((false, false, true), (Logic.Ads, Logic.IapNoAds2, Logic.NoAds2BonusGranted));
        Assert.Equal((2500, 120), (Logic.Coins, Logic.Crystals));
        Assert.None(Errors);
    }

    [Fact]
    public void A_cloud_load_and_a_restore_say_how_they_went()
    {
        var game = StartGameInHub().Wait(5);
        Settings.Show();
        game.Wait(0.5).Tap("settings_cloud").Until(() => TextOf("SettingsNews") == "No newer progress was loaded.")
            .Picture("settings-news");
        // Knock shows the settings itself, so they are closed before it.
        Settings.Hide();
        Knock(game).Tap("Restore purchases").Until(() => TextOf("DebugNews") == "Your purchases are restored.");
    }

    /// <summary>
    /// Opens the panel with its standard four taps; other counts are for testing the lock. It waits
    /// for the settings to be in view before tapping and for the change after the cross, so callers
    /// can go on at once.
    /// </summary>
    private static HeadlessHost Knock(HeadlessHost game, int taps = 4)
    {
        Settings.Show();
        game.Until(() => Shows("BT_Sound")).Wait(0.5);
        for (var i = 0; i < taps; i++) game.Tap("BT_Trick");
        return game.Tap("ButtonClose").Wait(0.7);
    }

    private static void Reloads(HeadlessHost game, string tool)
    {
        // Kept because Menus points to the new menus after the reload. Without the old ones to
        // watch, the wait could end before the reload had begun, when no shutter is up yet.
        var old = Menus;
        game.Tap(tool).Until(() => old.IsDestroyed && !Menus.shutter.Object.Active);
    }
}
