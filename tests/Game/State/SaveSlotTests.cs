/*
 * Runs the whole game without a screen and checks how save slots, cloud copies and the hub's menus
 * work together. A typical test seeds the preferences with Stored, starts the game in the hub,
 * taps or calls into it and lets frames pass until a condition holds. LeaveCopy puts the present
 * preferences into the cloud folder, so changing them afterwards makes this device differ from the
 * copy. Where a scene should be rebuilt, the test keeps the old Economy and waits until
 * DataManager.instance is another object.
 */
namespace Dunmere.Tests;

/// <summary>The save slots in the whole game.</summary>
public sealed class SaveSlotTests : GameTest
{
    /// <summary>
    /// Only labels that are active in the hierarchy count, so hidden parts of a card are left out
    /// and an unused slot yields just "NEW GAME". A missing "Menus" root or slot name throws
    /// instead of giving an empty list.
    /// </summary>
    private static string[] TextsOf(string slot) =>
        [.. ((Widget)Scenes.Get("Game")!.Roots.First(root => root.Name == "Menus").FindDeep(slot)!).AllWidgets<Label>()
            .Where(label => label.ActiveInHierarchy).Select(label => label.Text)];

    /// <summary>Another device saves what is stored now.</summary>
    private static void LeaveCopy(HeadlessHost game)
    {
        // The bytes are built before the cloud is asked, so the copy holds the preferences as they
        // are at this call. Callers change them only after LeaveCopy has returned.
        var copy = CloudSaveSerializer.BuildSaveBytes(null, CloudSaveExtrasRegistry.CollectEntries(false), false);
        var cloud = new FolderGameServices(Platform.DataFolder);
        var isLeft = false;
        // A second client on the same data folder plays the other device, so the game's own
        // SocialManager takes no part. The commit sits inside the open callback because it needs
        // the saved game that opening hands over.
        cloud.OpenSavedGame("mysavedata", (_, saved) =>
            cloud.CommitSavedGame(saved!, "", TimeSpan.Zero, copy, (_, _) => isLeft = true));
        game.Until(() => isLeft, what: "The copy");
    }

    [Fact]
    public void A_hero_in_another_slot_starts_with_nothing_of_the_first()
    {
        // The three slots cover three cases: the default hero has found a dungeon, "new" has no
        // entries, and "new2" has played but holds broken JSON, which must not end up in Errors. A
        // stored MaxStageReached of 11 is shown as "Stage: 12".
        Stored(("HP", 480), ("ATK", 36), ("DEF", 18), ("Level", 7), ("Coins", 500), ("LevelItemAvailable", 2), ("FoundDungeon", 1),
            ("new2SlotActivated", 1), ("new2Level", 31), ("new2HP", 1200), ("new2ATK", 95), ("new2DEF", 70), ("new2PrestigeLevel", 2),
            ("new2MaxStageReached", 11), ("new2GlamourJson", "{"));
        var game = StartGameInHub();
        Menus.gameSlots!.Show();
        game.Wait(0.5).Picture("slots");
        Assert.Contains("Hero Lv: 7", TextsOf("SaveSlot default"));
        Assert.Contains("Arena: 1", TextsOf("SaveSlot default"));
        Assert.Equal(["NEW GAME"], TextsOf("SaveSlot new"));
        Assert.Contains("Stage: 12", TextsOf("SaveSlot new2"));
        Assert.DoesNotContain(TextsOf("SaveSlot new2"), text => text.StartsWith("Arena"));

        // The first hero gets loot on his board before the switch, so a board that leaked into the
        // other slot would show up as a chest that isn't empty.
        Economy.AddCoinLoot(5);
        var board = Prefs.GetString("ChestJson");
        var economy = Economy;
        game.Tap("Open SaveSlot new").Until(() => DataManager.instance is { } now && now != economy, what: "The other hero");
        // The opened slot is marked as activated and starts with 0 coins, although the first hero
        // has 500.
        Assert.Equal(("new", true, 0), (Logic.progressSlot, Logic.LogSlotActivated("new"), Logic.Coins));
        Assert.Empty(Economy.chest);
        Assert.Equal(board, Prefs.GetString("ChestJson"));
        // New loot must land on the second hero's own board, which then holds this one item and
        // not the first hero's as well.
        Economy.AddCoinLoot(5);
        Assert.Single(Logic.GetChestItems());
        Assert.None(Errors);
    }

    [Fact]
    public void All_runes_of_an_old_text_come_to_a_device_that_has_seen_the_hub()
    {
        // The text is taken while Boosters is 5, and the value is then set to 0. What is unlocked
        // at the end can therefore only come from reading the text back.
        Stored(("Boosters", 5));
        var text = Logic.ConvertToString();
        Logic.Boosters = 0;
        StartGameInHub(640, 360);
        Assert.False(UpgraderMenu.AreAllBoostersUnlocked());
        // A rune already marked as found makes this a device that has seen the hub. The forced
        // sync must still unlock the remaining ones after the text is read.
        Logic.FoundBooster_3 = true;
        Logic.ConvertToData(text);
        Hub.SyncFoundFeaturesFromProgress(force: true);
        Assert.True(UpgraderMenu.AreAllBoostersUnlocked());
    }

    [Theory]
    [InlineData(0, "Stage 1 · P0", 0, 0)]
    [InlineData(1, "Stage 9 · P1", 275, 150)]
    [InlineData(2, "Stage 18 · P5", 2075, 2393)]
    public void A_save_for_testers_brings_a_hero_who_is_ready_to_play(int index, string label, int armour, int bow)
    {
        // Leftovers of an earlier hero, Crit 9 and a worn item with amount 7, are there before the
        // preset is applied. Crit must be 0 afterwards, so the preset has to replace what it finds
        // and not merely add to it.
        Stored(("Crit", 9), ("EquippedJson", """{"items":[{},{},{"kind":1,"gearType":2,"amount":7,"value":33000007},{}]}"""));
        var save = DebugSavePresets.Load().GetSlot(index)!;
        // The payload is a "CLOUD:" prefix followed by Base64 of ordinary save bytes, so a preset
        // goes through the same TryApply as a cloud copy.
        Assert.Equal(label, save.label);
        Assert.True(CloudSaveSerializer.TryApply(Convert.FromBase64String(save.payload["CLOUD:".Length..]),
            false, out var isApplied, out _));
        Assert.True(isApplied);
        StartGameInHub().Wait(1);
        Assert.Equal((armour, bow), (Worn(LootItemType.Armor), Worn(LootItemType.Bow)));
        Assert.Equal((0, 25), (Logic.Crit, Logic.GetNextMagic(false)));
        Assert.None(Errors);

        // An empty equipment place counts as 0, which is what the first preset expects for both
        // armour and bow.
        static int Worn(LootItemType type) => Economy.equippedItems[(int)type]?.amount ?? 0;
    }

    [Fact]
    public void The_cloud_brings_a_hero_to_a_new_device()
    {
        (Logic.Step, Logic.Coins, Logic.LevelItemAvailable) = (5, 77, 2);
        // Both tutorial steps are stored as done before the game starts, and the test then taps
        // "Play" to get a copy written to the cloud folder.
        Logic.SetTutorial(1, 1);
        Logic.SetTutorial(2, 1);
        var files = Platform.DataFolder;
        StartGameInHub().Tap("Play").Until(() => Directory.GetFiles(Path.Combine(files, "Cloud")).Length > 0, what: "The copy");

        // From here on it is another device: statics, preferences and caches are dropped, while
        // the data folder is kept because the cloud copy lies in it. Step 5, 77 coins and
        // LevelItemAvailable 2 can then come only from that copy.
        GameLoop.Reset();
        GameStart.ResetStatics();
        Platform.DataFolder = files;
        Prefs.Store = new PreferenceStore();
        Logic.ResetRuntimeCaches();
        Assert.False(Logic.FirstTime);
        StartGame().Until(() => Menus.upgradeMenu.onScene, what: "The hub");
        Assert.Equal((5, 77, 2), (Logic.Step, Logic.Coins, Logic.LevelItemAvailable));
        Assert.False(ResetGuard.IsResetting);
    }

    /// <summary>Else he would not be given what he has got on another device meanwhile.</summary>
    [Fact]
    public void What_comes_and_goes_by_itself_is_no_deed_of_a_hero()
    {
        (Logic.Step, Logic.FoundBooster_3) = (10, false);
        // The digest of the default slot is taken before and after a day of looking around. In
        // between, a rune is found, the prestige flag is cleared, the price level drops from 5 to
        // 4 and a gear offer vanishes. The test asserts these changes as well, since an equal
        // digest would prove nothing if nothing had happened.
        var game = StartGameInHub(640, 360);
        (Logic.OpenPrestigeAfterReload, Logic.PriceLevelCurrent) = (1, 5);
        GlamourSystem.UnequipAll();
        Assert.True(Economy.TrySpawnScheduledGearOffer("paid", Economy.GetResolvedGearOfferConfig().paid!));
        var digest = SaveState.SlotState.FromPreferences("").Digest();
        LookAround();
        game.Time.Advance(TimeSpan.FromDays(1));
        Menus.Reload();
        LookAround();
        Assert.Equal((true, 0, 4), (Logic.FoundBooster_3, Logic.OpenPrestigeAfterReload, Logic.PriceLevelCurrent));
        Assert.DoesNotContain(Economy.chest, item => item.kind == LootItemKind.LockedGearOffer);
        Assert.Equal(digest, SaveState.SlotState.FromPreferences("").Digest());

        void LookAround()
        {
            // Twenty rounds of one second each give the hub time to do things by itself. Menus of
            // the three listed kinds are hidden so that they don't stay in the way, and ToList
            // fixes the selection before Hide changes what is on scene.
            for (var second = 0; second < 20; second++, game.Wait(1))
                foreach (var menu in Scenes.FindAll<vendrel.Menu>().Where(menu => menu.onScene).ToList())
                    if (menu is PopupMenu or PrestigeMenu or GlamourHallMenu) menu.Hide();
        }
    }

    [Fact]
    public void Who_drinks_a_potion_and_brews_another_has_done_something()
    {
        Logic.Step = 10;
        StartGameInHub(640, 360);
        // One potion is brewed and the pot set to 1 again before the digest is taken, so neither
        // counts as a difference. Drinking and brewing afterwards puts a potion back, yet the
        // digest must change.
        Logic.MagicPot = 1;
        Hub.BT_GenerateMagic();
        Logic.MagicPot = 1;
        var digest = SaveState.SlotState.FromPreferences("").Digest();
        Hub.BT_UseMagic(0);
        Hub.BT_GenerateMagic();
        Assert.NotEqual(digest, SaveState.SlotState.FromPreferences("").Digest());
    }

    [Fact]
    public void A_copy_that_comes_while_the_shutter_is_asked_for_something_else_still_rebuilds_the_scene()
    {
        var game = StartGameInHub();
        Logic.Step = 5;
        var isSaved = false;
        // The cloud gets a copy with Step 5, then the local Step goes back to 0. Seeing 5 again is
        // the sign that the load has been applied.
        SocialManager.instance!.SaveGame(saved => isSaved = saved);
        game.Until(() => isSaved, what: "The copy");
        Logic.Step = 0;
        var economy = Economy;

        SocialManager.instance.LoadGame();
        game.Until(() => Logic.Step == 5, what: "The load");
        // The shutter is asked for with an empty callback right after the copy is applied, when
        // the rebuild may still be waiting for it. The scene must be replaced all the same, and
        // the reset guard must be released.
        Menus.shutter.Show(() => { });
        game.Until(() => DataManager.instance is { } now && now != economy, what: "The new scene");
        Assert.False(ResetGuard.IsResetting);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_loot_of_one_heros_battle_is_not_laid_out_for_another(bool isFromCloud)
    {
        Stored(("Step", 50), ("newStep", 60), ("newFirstTime", 1), ("newLevel", 30));
        var game = StartGameInHub().Wait(1);
        var economy = Economy;
        // Runtime loot is static and so could outlive the scene in which it was won. Both ways of
        // rebuilding, an applied cloud load and an opened slot, must leave the buffer at 0.
        DataManager.AddRuntimeLoot(1000);
        if (isFromCloud) SocialManager.instance!.NotifyCloudLoadFinished(applied: true);
        else new SaveSlot("new").BT_Open();
        game.Until(() => DataManager.instance is { } now && now != economy && IsInHub, what: "The new scene").Wait(1);
        Assert.Equal(0, DataManager.RuntimeLootBuffer);
    }

    [Fact]
    public void A_battle_goes_on_while_the_cloud_brings_another_hero()
    {
        var game = StartGameInHub().Wait(1);
        Logic.Step = 50;
        // The copy holds newStep 60, and the local value is then lowered to 9. Only the slot that
        // is not at play is behind the cloud, so its entries are updated while the Economy object,
        // the battle and the active slot stay as they were.
        Prefs.SetInt("newStep", 60);
        LeaveCopy(game);
        Prefs.SetInt("newStep", 9);
        var economy = Economy;
        game.Tap("Play").Until(() => Prefs.GetInt("newStep") == 60, what: "The copy").Wait(5);
        Assert.Equal((economy, true, ""), (Economy, Menus.gameMenu.onScene, Logic.progressSlot));
    }

    [Fact]
    public void A_hero_whom_the_cloud_brings_is_seen_on_his_open_card()
    {
        Stored(("Step", 50), ("newStep", 60), ("newSlotActivated", 1), ("newLevel", 30));
        var game = StartGameInHub().Wait(1);
        LeaveCopy(game);
        (Prefs.Store, var here) = (new PreferenceStore(), Prefs.Store);
        foreach (var (key, entry) in here.Entries.Where(entry => !entry.Key.StartsWith("new"))) Prefs.Store.Set(key, entry);
        Menus.gameSlots!.Show();
        game.Wait(0.5);
        Assert.Equal(["NEW GAME"], TextsOf("SaveSlot new"));
        // The menu is not shown again after the import, so the open card itself has to turn from
        // "NEW GAME" into level 30.
        game.Tap("slots_import").Until(() => Prefs.GetInt("newStep") == 60, what: "The copy").Wait(0.5).Picture("slots-cloud");
        Assert.Contains("Hero Lv: 30", TextsOf("SaveSlot new"));
        Assert.Contains(((Widget)Menus.gameSlots.Object).AllWidgets<Label>(),
            label => label.Text == "The cloud keeps a copy of all three slots.");
    }

    [Theory, InlineData(0), InlineData(3)]
    public void Play_brings_the_hub_of_a_device_that_has_played_on_meanwhile(int delay)
    {
        var game = StartGameInHub().Wait(1);
        Logic.Step = 50;
        LeaveCopy(game);
        Logic.Step = 5;
        // The delay is written only after LeaveCopy, so it affects the game's own requests and not
        // the making of the copy. With 0 the answer comes without added delay, with 3 it comes
        // seconds after the tap on "Play".
        File.WriteAllText(Path.Combine(Platform.DataFolder, FolderCloudSettings.FileName), $$"""{ "delaySeconds": {{delay}} }""");
        var economy = Economy;
        // The extra five seconds after the hub appears would reveal a battle that still starts
        // late. Step must be 50 from the copy and not the local 5.
        game.Tap("Play").Until(() => DataManager.instance is { } now && now != economy, what: "The new scene").Until(() => IsInHub).Wait(5);
        Assert.True(IsInHub);
        Assert.Equal(50, Logic.Step);
        Assert.None(Errors);
    }

    [Theory, InEveryLanguage]
    public void The_slots_of_a_mighty_hero_fit_a_narrow_screen(string language)
    {
        // Long numbers and a found dungeon fill the card of "new", and each language is tried on a
        // 4:3 screen. The label's text is the assertion message, so a failure names the one that
        // doesn't fit.
        Stored(("newSlotActivated", 1), ("newHP", 1_234_567), ("newATK", 234_567), ("newDEF", 123_456),
            ("newLevel", 120), ("newFoundDungeon", 1));
        var game = StartGameInHub(1440, 1080);
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        game.Wait(1);
        Menus.gameSlots!.Show();
        game.Wait(0.5).Picture("slots-" + language);
        Assert.All(((Widget)Menus.gameSlots.Object).AllWidgets<Label>(includeInactive: false),
            label => Assert.True(label.Fits, label.Text));
    }

    [Fact]
    public void The_slots_tell_how_a_request_to_the_cloud_went()
    {
        var game = StartGameInHub();
        Menus.gameSlots!.Show();
        game.Wait(0.5).Tap("slots_export").Wait(0.2);
        Assert.Contains("Your progress is safe in the cloud.", TextsOf(nameof(MenuSaveSlots)));

        // With a delay of one second and the cloud offline, the menu is read twice: after 0.2
        // seconds the request is still running, after 1.2 seconds it has failed.
        File.WriteAllText(Path.Combine(Platform.DataFolder, FolderCloudSettings.FileName), """{"delaySeconds":1,"offline":true}""");
        game.Tap("slots_export").Wait(0.2);
        Assert.Contains("Talking to the cloud...", TextsOf(nameof(MenuSaveSlots)));
        game.Wait(1);
        Assert.Contains("The cloud can't be reached.", TextsOf(nameof(MenuSaveSlots)));
    }

    [Fact]
    public void Awards_are_shown_with_what_was_reached_first()
    {
        var game = StartGameInHub();
        SocialManager.instance!.ReportAchievement("killed500");
        SocialManager.instance.ReportScore(1234, "kills");
        game.Wait(4).Tap("Awards").Wait(0.5).Picture("awards");
        var view = Scenes.Active!.Roots.First(root => root.Name == "GameServicesView");
        var texts = ((Widget)view).AllWidgets<Label>().Select(label => label.Text).ToList();
        // Find returns the first text with a colon, so this checks the order as well: the reached
        // award stands before the others. A text starting with "award_" would be a key shown in
        // place of a name.
        Assert.Equal("Monsters beaten: 500", texts.Find(text => text.Contains(':')));
        Assert.Contains("1/44", texts);
        Assert.DoesNotContain(texts, text => text.StartsWith("award_"));
        game.Tap("ButtonClose").Tap("Score").Wait(0.5).Picture("scores").Tap("ButtonClose");
        Assert.DoesNotContain(Scenes.Active.Roots, root => root.Name == "GameServicesView");
        Assert.None(Errors);
    }

    /// <summary>
    /// Ints are stored as ints and anything else is cast to string, so a value of another type
    /// throws. The caches are dropped last because Logic remembers some values it has read and
    /// would otherwise miss what was stored here.
    /// </summary>
    private static void Stored(params (string Key, object Value)[] entries)
    {
        foreach (var (key, value) in entries)
            if (value is int number) Prefs.SetInt(key, number);
            else Prefs.SetString(key, (string)value);
        Logic.ResetRuntimeCaches();
    }
}
