/*
 * Runs the game headless on a private copy of the assets with one file damaged or left out, and
 * checks what is reported and what the player keeps. Spoil makes the copy and turns
 * AssetFiles.Root to it, so it comes before the start of the game or the first reading of a
 * catalogue. The outcome is read from Errors, from AssetFiles.Mistakes and from the MistakeNotice
 * strip on the screen. The later tests also put a save into Logic and check that a start with
 * unreadable settings leaves it alone.
 */
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Dunmere.Tests;

/// <summary>The whole game on a copy of the assets in which somebody has spoilt one file.</summary>
public sealed class BrokenAssetTests : GameTest
{
    /// <summary>
    /// The control for the tests below: nothing is spoilt. The strip is in the scene even now, with
    /// its first child switched off, which is why Single() finds it and the state of the child is
    /// what tells.
    /// </summary>
    [Fact]
    public void The_assets_as_they_are_shipped_have_no_mistake()
    {
        PlayUntilTheBattle();
        Assert.None(AssetFiles.Mistakes);
        Assert.False(Scenes.Active!.Roots.OfType<MistakeNotice>().Single().Children[0].Active);
    }

    /// <summary>
    /// The flag picks the damage: false appends a line that breaks the syntax, true leaves the file
    /// out of the copy. Assert.Single fails on two errors as well as on none, so a file that is
    /// read again must not be reported again.
    /// </summary>
    [Theory]
    [InlineData("settings/drops.json", false)]
    [InlineData("settings/skills.json", false)]
    [InlineData("settings/purchases.json", false)]
    [InlineData("settings/remote_config.json", false)]
    [InlineData("settings/gear.json", true)]
    [InlineData("texts/menu/DE.txt", false)]
    [InlineData("texts/menu/EN.txt", true)]
    [InlineData("rigs/hero.json", false)]
    [InlineData("art/hero.svg", false)]
    [InlineData("art/hero.svg", true)]
    [InlineData("music/instruments/winds.txt", false)]
    public void A_broken_or_missing_file_is_told_in_one_line_and_the_game_runs_on(string file, bool isMissing)
    {
        Spoil(file, isMissing);
        PlayUntilTheBattle();
        Assert.StartsWith($"assets/{file}", Assert.Single(Errors));
        Assert.True(Scenes.Active!.Roots.OfType<MistakeNotice>().Single().Children[0].Active);
    }

    /// <summary>
    /// A row holds the file, a pattern, its replacement and a piece of the expected complaint. In
    /// the replacement $0 is the whole match: "bows": [ becomes "bows": [ null, and the complaint
    /// must name $.bows[0]. A pattern that is just a lookbehind inserts without removing, so "-"
    /// before a price makes it negative. The weight 2147483647 is the largest int, so any further
    /// positive weight takes the sum out of range. In a lookbehind, .* stays on the line of the
    /// product, while [\s\S]* reaches across lines.
    /// </summary>
    [Theory]
    [InlineData("settings/gear.json", @"""bows"": \[", "$0 null,", "$.bows[0]: It is null")]
    [InlineData("settings/achievements.json", @""": \[", "$0 null,", "[0]: It is null")]
    [InlineData("settings/remote_config.json", @"""defaults"": \[", "$0 null,", "$.defaults[0]: It is null")]
    [InlineData("settings/remote_config.json", @"""static"",", @"""sttic"",", "providerId: There is no provider 'sttic'")]
    [InlineData("settings/drops.json", @"""swordWeight"": \d+", @"""swordWeight"": 2147483647", "dropReward has weights that add up")]
    [InlineData("settings/drops.json", @"(?<=lootbox[\s\S]*)""weight"": \d+", @"""weight"": 2147483647",
        "lootboxReward.qualities has weights")]
    [InlineData("settings/purchases.json", @"(?<=""productId"": )""\w+""", @"""coins9""", "products[0] is 'coins9'")]
    [InlineData("settings/purchases.json", @".*""coins2"".*", "", "no row for 'coins2'")]
    [InlineData("settings/purchases.json", @"(?<=""coins1"".*)""Consumable""", @"""NonConsumable""",
        "productType is 'NonConsumable', but 'coins1' must be")]
    [InlineData("settings/purchases.json", @"(?<=""noads"".*)""NonConsumable""", @"""Consumable""",
        "productType is 'Consumable', but 'noads' must be")]
    [InlineData("settings/purchases.json", @"\.coins2""", @".coins1""", "storeProductId is 'com.")]
    [InlineData("settings/purchases.json", @"(?<=""price"": )", "-", "products[0].price is -")]
    [InlineData("settings/LocalizationFontConfig.json", "Rubik_800ExtraBold", "", "scriptGroups[1].primaryFont")]
    [InlineData("settings/LocalizationFontConfig.json", @"(""DE"", ""groupId"": "")latin", "$1", "languageBindings[1].groupId")]
    [InlineData("settings/quests.json", @"(?<=""eventKey"": "")\w+", "fight_batle", "quests[0].goals[0].eventKey is 'fight_batle'")]
    [InlineData("settings/quest_icons.json", @"""magic""", @"""magick""", "has a picture for 'magick', which nothing is called")]
    [InlineData("settings/quests.json", @"(?<=""category"": "")", "x", "quests[0].category is 'x")]
    [InlineData("settings/quests.json", @"(?<=""quests"": \[)",
        @"{ ""questId"": ""new"", ""goals"": [{ ""eventKey"": ""collect_item"" }] },", "quests[0] is in no set")]
    [InlineData("settings/perks.json", @"(?<=""perks"": \[)[^}]*\},", "$0$0", "perks[1] needs an ID of its own")]
    [InlineData("settings/perk_board.json", @".*""greed"".*", "", "entries has no place for 'greed'")]
    [InlineData("settings/perk_board.json", @", ""anchoredPosition"": [^}]*", "", "entries[0].anchoredPosition is not on the tree")]
    [InlineData("settings/perk_board.json", @"(\[\d+, \d+\])([^[]*)\[\d+, \d+\]", "$1$2$1",
        "entries[1].anchoredPosition lies over another perk")]
    [InlineData("settings/perk_board.json", @"(?<=""id"": "")\w+", "stat", "entries[0].id is 'stat'")]
    [InlineData("settings/boosters.json", @"""getSkill""", @"""getSkil""", "entries[1].timerName is 'getSkil'")]
    [InlineData("settings/boosters.json", "booster-get-skill", "booster-get-skil", "entries[1].icon is 'icons/booster-get-skil'")]
    [InlineData("settings/notifications.json", "notify_day_title", "notify_day_titel", "notifications[0].title_ID_localised is")]
    [InlineData("settings/achievements.json", @"""rebirth_5""", @"""rebirth_55""", "achievements[1].name is 'rebirth_55'")]
    [InlineData("settings/debug_saves.json", "XParrN", "XParrM", "saves[0] has 'XParrM'")]
    [InlineData("settings/arena.json", "Clockworks", "Clockwork", "halls: 'Clockwork' is none of")]
    [InlineData("rigs/hero.json", @"""Run""", @"""Rnu""", "motions has no 'Run'")]
    [InlineData("rigs/hero.json", @"(?<=""late"": \{)", @" ""trso"": 50,", "late: The drawing has no part 'trso'")]
    [InlineData("rigs/hero.json", @"(?<=""hides"": \["")eyes", "eyse", "The drawing has no part 'eyse'")]
    [InlineData("rigs/hero.json", @"""torso"": (\{[^}]*\}|\[[^]]*\]|-?[\d.]+)", @"""torso"": null", "torso")]
    [InlineData("art/hero.svg", "</svg>", "<g id='a'><use href='#a'/></g>$0", "It uses itself")]
    [InlineData("art/icons/hero.svg", "</svg>", "<g id='a'><use href='../icons/hero.svg#a'/></g>$0", "It uses itself")]
    public void A_gap_or_a_circle_in_a_file_names_its_field(string file, string pattern, string replacement, string complaint)
    {
        // The 1 limits the change to the first match, which keeps indices such as quests[0]
        // predictable and the errors down to one. Where a pattern matches nothing the text stays
        // as it was, no error comes, and Assert.Single fails: a row that has gone stale after an
        // edit of the assets shows itself.
        Spoil(file, text => new Regex(pattern).Replace(text, replacement, 1));
        PlayUntilTheBattle();
        Assert.StartsWith($"assets/{file}", Assert.Single(Errors));
        Assert.Contains(complaint, Errors[0]);
    }

    /// <summary>They are no assets: a rule that rests while one is broken must not rest because of them.</summary>
    [Theory]
    [InlineData(FolderCloudSettings.FileName, """{ "folder": "C:\Games\cloud" }""")]
    [InlineData(TestStoreSettings.FileName, """{ "acount": "" }""")]
    [InlineData(RemoteConfigStandIn.TemplateFile, """{ "provider": "static", """)]
    [InlineData(RemoteConfigStandIn.TemplateFile, """{ "provider": "sttic" }""")]
    [InlineData(RemoteConfigStandIn.TemplateFile, """{ "provider": "static", "values": { "kills_per_point": "many" } }""")]
    public void A_slip_in_a_file_that_plays_a_service_is_told_on_the_screen_and_changes_no_rule(string file, string text)
    {
        // These files lie directly in the data folder, beside the copied assets and not among
        // them. The rows cover broken syntax (\G is no escape in JSON, and one text stops half
        // way), a misspelt key, an unknown provider and a word where a number belongs.
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Platform.DataFolder).FullName, file), text);
        StartGameInHub(640, 360).Wait(1);
        var strip = Scenes.Active!.Roots.OfType<MistakeNotice>().Single();
        // Inactive labels are left out, so a strip that holds the text but stays hidden fails
        // here.
        Assert.Contains(file, Assert.Single(strip.AllWidgets<Label>(includeInactive: false)).Text);
        Assert.None(AssetFiles.Mistakes);
    }

    /// <summary>
    /// The counterpart to the complaints above: values that look like slips but are allowed, so the
    /// checks must not grow strict enough to refuse them.
    /// </summary>
    [Theory]
    [InlineData("settings/daily_rewards.json", @"""amount"": 50", @"""amount"": 0")]
    [InlineData("settings/quests.json", "HardCurrency", "Custom")]
    [InlineData("settings/notifications.json", @"""time"": 1", @"""time"": 0")]
    public void A_reward_may_pay_nothing_and_a_notification_come_at_once(string file, string value, string replacement)
    {
        Spoil(file, text => new Regex(value).Replace(text, replacement, 1));
        // No game is started here; asking for the catalogues is what has the files read. The
        // counts above zero prove that they were accepted with their content, for an empty list of
        // mistakes would mean little if nothing had been read.
        var rewards = DailyRewardTrack.Authored()!.initialPool.Count + QuestCatalog.Authored()!.quests.Count;
        Assert.True(rewards > 0 && TimerMap.Authored().notifications.Count > 0);
        Assert.None(AssetFiles.Mistakes);
    }

    /// <summary>
    /// The pattern \z matches the very end of the text, so the first row appends its damage. The
    /// other two leave valid JSON in which an enemy of the first stage, numbered 0, has no row.
    /// </summary>
    [Theory]
    [InlineData(@"\z", "<<?", "'<' is invalid")]
    [InlineData(@"""chief""", @"""chieff""", "no row for chief on the stage 0")]
    [InlineData(@".*""hopper"".*", "", "no row for hopper on the stage 0")]
    public void A_stage_whose_enemies_would_be_missing_is_not_played(string pattern, string replacement, string complaint)
    {
        Spoil("settings/enemies.json", text => new Regex(pattern).Replace(text, replacement, 1));
        // The ten seconds after the complaint give a battle the time to begin by error; the checks
        // below would otherwise pass just because they came too early.
        StartGameInHub(640, 360).Wait(1).Tap("Play").Until(() => AssetFiles.Mistakes.Count > 0).Wait(10).Picture("enemies-missing");
        Assert.Contains(complaint, Assert.Single(AssetFiles.Mistakes));
        Assert.Null(Universe.instance);
        Assert.Equal(0, Logic.LevelItemAvailable);
    }

    /// <summary>
    /// With LevelItemAvailable at its first value, winning this stage would be a first win, whose
    /// pay stands in the spoilt file. Play and Retry must both refuse until the save says that a
    /// first win is no longer at stake.
    /// </summary>
    [Theory]
    [InlineData("settings/crystals.json")]
    [InlineData("settings/stage_loot.json")]
    public void A_stage_is_not_won_for_the_first_time_while_nobody_knows_what_that_pays(string file)
    {
        Spoil(file, isMissing: false);
        var game = StartGameInHub(640, 360).Wait(1).Tap("Play").Wait(10);
        Assert.Null(Universe.instance);

        // What is mended counts from the next start on.
        File.WriteAllText(AssetFiles.PathOf(file), AssetFiles.ReadText(file).Replace("<<?", ""));
        // The file on the disk is whole by now, yet this run still refuses: the mistake found at
        // the start stays in force.
        game.Tap("Retry").Wait(10);
        Assert.Null(Universe.instance);

        // One stage further on, the same Retry leads into the battle although the mistake is still
        // listed, as the last line checks.
        Logic.LevelItemAvailable = 1;
        game.Tap("Retry").Until(() => MenuManager.instance!.gameMenu.onScene);
        Assert.StartsWith($"assets/{file}", Assert.Single(AssetFiles.Mistakes));
    }

    [Fact]
    public void Beside_a_damaged_stage_the_others_can_be_chosen()
    {
        // The save is set to 4 available stages, so that stages on both sides of the damaged one
        // can be chosen.
        Spoil("stages/02.json", isMissing: false);
        (Logic.LevelItemAvailable, Logic.PrestigeUnlockTutorialShown) = (4, 1);
        StartGameInHub().Wait(1).Tap("hub_stages").Wait(0.5).Picture("stages-damaged").Tap("Stage1");
        // The buttons count from 1 and the stored index from 0, so Stage1 gives 0.
        Assert.Equal(0, Logic.LevelItemActive);
        Assert.StartsWith("assets/stages/02.json", Assert.Single(Errors));
    }

    [Fact]
    public void A_drawing_of_endless_depth_does_not_end_the_program()
    {
        // Each opened group is closed again, so the XML is well formed and its depth is the one
        // thing wrong. Reading it by plain recursion could overflow the stack, which .NET can't
        // catch: the whole test run would end instead of one test failing.
        var groups = string.Concat(Enumerable.Repeat("<g>", 20_000)) + string.Concat(Enumerable.Repeat("</g>", 20_000));
        Spoil("art/hero.svg", text => text.Replace("</svg>", groups + "</svg>"));
        PlayUntilTheBattle();
        Assert.Contains("levels deep", Assert.Single(Errors));
    }

    [Fact]
    public void A_start_without_the_list_of_gear_keeps_the_looks_of_what_is_worn()
    {
        // The save is complete before the gear list disappears. The look of the bow is stored
        // twice, in the item at index 3 of the equipped ones and in BowIconIndex, and both must
        // survive the start.
        MenuManager.GiveFirstValues();
        var bow = Gear(LootItemType.Bow, 130);
        bow.iconIndex = 5;
        Logic.SaveEquippedItems([new(), new(), new(), bow]);
        (Logic.BowID, Logic.BowIconIndex) = ("the bow", 5);
        Spoil("settings/gear.json", isMissing: true);
        StartGameInHub(640, 360);
        Assert.Equal(("the bow", 5, 5), (Logic.BowID, Logic.BowIconIndex, Logic.GetEquippedItems()[3].iconIndex));
    }

    [Fact]
    public void A_mark_stands_where_a_broken_figure_would()
    {
        Spoil("rigs/hero.json", isMissing: false);
        // No hub and no menu: a camera and the rig are enough to show that the mark is drawn by
        // the figure's own rendering.
        using var game = new HeadlessHost(640, 360);
        Open(new SceneObject("Camera") { Components = { new Camera() } },
            new SceneObject("Hero") { Components = { new CharacterRig("hero") } });
        using var picture = SKBitmap.FromImage(game.Look());
        // Compares exact colours, so at least one pixel of the mark must come out unblended.
        Assert.Contains(new SKColor(0xFFFF3FD0), picture.Pixels);
    }

    [Fact]
    public void Perks_without_their_prices_are_not_paid_out_a_second_time()
    {
        Spoil("settings/perks.json", isMissing: true);
        Logic.PrestigeLevel = 2;
        // Two levels of a perk are owned and no currency is left. Were a missing price taken for
        // zero, the start could count the currency as unspent and hand it out again.
        Logic.SetPrestigePerkLevels(new Dictionary<string, int> { ["atk"] = 2 });
        StartGameInHub();
        Assert.Equal(0, Logic.PrestigeCurrency);
    }

    [Fact]
    public void Kills_wait_for_the_number_that_earns_a_reward()
    {
        Spoil("settings/skill_points.json", isMissing: false);
        Logic.SkillPointKillCount = 20;
        StartGameInHub(640, 360);
        // The kill is neither counted, which would give 21, nor turned into a pending reward, as
        // the number to compare with can't be read.
        Economy.RecordSkillPointKill();
        Assert.Equal((20, 0), (Logic.SkillPointKillCount, Logic.SkillPointKillPending));
    }

    [Fact]
    public void A_rune_runs_on_while_nobody_knows_for_how_long()
    {
        Spoil("settings/perks.json", isMissing: false);
        Logic.SetTimer(Booster.DoubleDamage.ActiveTimer, 500);
        StartGameInHub(640, 360);
        // The range leaves a minute for the time that passes during the start; a timer cut down or
        // cleared would fall far below it.
        Assert.InRange(Logic.GetTimer(Booster.DoubleDamage.ActiveTimer).TotalMinutes, 499, 500);
    }

    /// <summary>
    /// Look draws a whole picture, so art that fails when it is painted is caught too. The picture
    /// itself is not needed and is disposed of.
    /// </summary>
    private static void PlayUntilTheBattle() =>
        StartGameInHub(640, 360).Wait(1).Tap("Play").Until(() => MenuManager.instance!.gameMenu.onScene).Wait(1).Look().Dispose();

    /// <summary>
    /// The appended marks are valid neither after a JSON value nor after the end of an SVG. A null
    /// from the change stands for a missing file.
    /// </summary>
    private static void Spoil(string file, bool isMissing) => Spoil(file, text => isMissing ? null : text + "\n  <<?\n");

    /// <summary>
    /// The file must be named just as AssetFiles.List gives it; any other spelling matches nothing
    /// and leaves the copy whole. Call it once a test: File.Copy refuses to overwrite, so a second
    /// call on the same copy throws.
    /// </summary>
    internal static void Spoil(string file, Func<string, string?> change)
    {
        var copy = Path.Combine(Platform.DataFolder, "assets");
        foreach (var name in AssetFiles.List(""))
        {
            var path = Path.Combine(copy, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            if (name != file) File.Copy(AssetFiles.PathOf(name), path);
            else if (change(AssetFiles.ReadText(name)) is { } text) File.WriteAllText(path, text);
        }
        // Comes last because the loop still lists and reads through the old root; turned earlier,
        // it would look for its sources in the unfinished copy.
        AssetFiles.Root = copy;
    }
}
