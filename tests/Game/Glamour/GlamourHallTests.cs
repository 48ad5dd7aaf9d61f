/*
 * Plays the glamour hall, its item window and the boss chest popup in a headless game, tapping
 * widgets by name and checking texts, purse, saved looks and logged events. A test usually
 * prepares the save first (purse, stage, owned looks, a fixed drop) and then starts the game with
 * OpenHall or StartGameInHub, so that the menus are built from that state. The static properties
 * read the live menus anew at each use. Between taps the game is run for a time or until a
 * condition holds, because chest, rarity and thing appear one after another.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using vendrel.localization;

namespace Dunmere.Tests;

/// <summary>The hall and its popups in the whole game, with the shipped catalogue.</summary>
public sealed class GlamourHallTests : GameTest
{
    /// <summary>
    /// With these three the farm set of four is complete, because the hair that the hero is born
    /// with counts as its fourth look.
    /// </summary>
    private static readonly string[] Farm = ["helmet_straw_02", "cape_sack_03", "beard_milk_04"];

    /// <summary>
    /// The purse pays for one tenfold roll of either kind and leaves a rest: 6000 - 5400 = 600
    /// coins, or 600 - 540 = 60 crystals. Stage 7 is enough for the tenfold crystal button, which
    /// stage 6 does not show yet. Lessons 0 to 18 are marked as done, so that none of them is
    /// pending when the hub opens.
    /// </summary>
    public GlamourHallTests()
    {
        (Logic.FoundComode, Logic.MaxStageReached, Logic.Coins, Logic.Crystals) = (true, 7, 6000, 600);
        foreach (var lesson in Enumerable.Range(0, 19)) Logic.SetTutorial(lesson, 1);
    }

    private static GlamourHallMenu Hall => (GlamourHallMenu)Menus.glamourHallMenu!;
    private static GlamourItemDetailWindow Window => Menus.glamourDetailWindow!;
    private static Scroll List => (Scroll)Interface.Find("GlamourList")!;
    /// <summary>
    /// Collected anew at each read, so Cells[0] is the first cell of that moment and can be another
    /// one after sorting, filtering or claiming.
    /// </summary>
    private static GlamourItemEntry[] Cells => [.. List.AllWidgets<GlamourItemEntry>(includeInactive: false)];
    private static string[] Titles =>
        [.. List.AllWidgets<GlamourCollectionSection>(includeInactive: false).Select(section => section.Title)];

    /// <summary>
    /// Counted from the loaded catalogue, so that a look added there needs no change in the tests.
    /// </summary>
    private static int Looks => GlamourSystem.GetAllItems().Count();

    /// <summary>The titles without the number of looks below each, which must come to all that there are.</summary>
    private static string[] OwnedPerSection
    {
        get
        {
            // From "Fresh from the Farm - 4/4 - Complete" this takes the 4 behind the slash, and
            // the next line leaves "Fresh from the Farm - 4 - Complete". A title without such a
            // number gives an empty match, on which int.Parse throws, so each read of this
            // property also checks the form of the titles.
            Assert.Equal(Looks, Titles.Sum(title => int.Parse(Regex.Match(title, @"(?<=/)\d+").Value, CultureInfo.InvariantCulture)));
            return [.. Titles.Select(title => Regex.Replace(title, @"/\d+", ""))];
        }
    }

    /// <summary>How many drops the saved collection has had, without the hair that the hero was born with.</summary>
    private static int SavedDrops => Logic.GetGlamourData()!.items.Where(state => state.level >= 0).Sum(state =>
        state.copies + Enumerable.Range(0, state.level)
            .Sum(level => GlamourSystem.GetCopiesToNext(GlamourSystem.GetDefinition(state.id), level)));

    /// <summary>
    /// Half a second after the tap the chest is still rattling, and the cloud save arrives in that
    /// gap. The roll must then neither take its price nor leave a copy behind.
    /// </summary>
    [Fact]
    public void A_hero_who_comes_from_the_cloud_while_the_chest_rattles_pays_for_no_look()
    {
        Logic.Coins = 5000;
        var game = OpenHall().Tap("RollCoins").Wait(0.5);
        SocialManager.instance!.NotifyCloudLoadFinished(applied: true);
        // The reset takes some steps, and the purse is compared when it is over. The collection
        // may not have been saved at all by then, which counts as no copies.
        game.Until(() => !ResetGuard.IsResetting);
        Assert.Equal((5000, 0), (Logic.Coins, Logic.GetGlamourData()?.items.Count(item => item.copies > 0) ?? 0));
    }

    /// <summary>
    /// The waits follow the stages of the show: first the chest, then the card with its rarity
    /// colours, then its turn, then the thing itself. A change of those durations moves the moments
    /// at which the checks below look.
    /// </summary>
    [Fact]
    public void A_roll_shows_the_rarity_before_the_thing_which_then_counts_and_can_be_worn()
    {
        AlwaysDrop("helmet_jester_12");
        var game = OpenHall().Picture("glamour-hall-new");
        game.Tap("RollCrystals").Wait(0.7).Picture("glamour-roll-1-chest").Until(() => Window.onScene)
            .Wait(0.5).Picture("glamour-roll-2-rarity");
        // At this moment the card already has the colours of the rarity, but its image is inactive
        // and the hall still shows 0% gold find. The drop must not be given away before the card
        // turns.
        var card = (Card)Interface.Find("GlamourCard")!;
        Assert.Equal((Palette.Legendary, false), (card.Colours, card.Image.Active));
        Assert.EndsWith(">0%", TextOf("goldFindText"));
        game.Wait(0.85).Picture("glamour-roll-3-turn").Wait(1.2).Picture("glamour-roll-4-thing");
        Assert.Same(GlamourSystem.GetDefinition("helmet_jester_12")!.icon, card.Picture);
        Assert.Equal(540, Logic.Crystals);
        Assert.EndsWith($">{Logic.GlamourGoldFindPercent}%", TextOf("goldFindText"));
        // The end of the payload is compared and what precedes it is left open. One roll costs 60
        // crystals (600 - 60 = 540), and a first copy is new and stands at level 0.
        Assert.EndsWith(
            "currency=crystals;roll_count=1;total_cost=60;item_id=helmet_jester_12;slot=Helmet;rarity=Legendary;is_new=1;"
            + "collection_catchup=0;level_after=0;",
            Assert.Single(Events["glamour_roll_result"]));

        game.Tap("GlamourEquip").Until(() => !Window.onScene).Wait(0.4);
        Assert.Equal("helmet_jester_12", Logic.GetGlamourData()!.equippedHelmetId);
        game.Tap("GlamourClose").Wait(0.3).Picture("glamour-hub-worn");
        // With the hall closed, the worn helmet stays ready for the hero, while the icon of a look
        // that is not worn is null again.
        Assert.True(EquipmentArtRuntime.IsGlamourVisualReady("helmet_jester_12"));
        Assert.Null(GlamourSystem.GetDefinition("cape_phoenix_60")!.icon);

        game.Tap("hub_glamour").Wait(1).Tap("UnequipHelmet").Step(2);
        Assert.Equal("", Logic.GetGlamourData()!.equippedHelmetId);
        Assert.None(Errors);
    }

    /// <summary>
    /// Tapping a cell or the close button must not disturb the show of ten rolls.
    /// </summary>
    [Fact]
    public void Ten_rolls_cost_less_and_are_shown_one_by_one_whatever_is_tapped_meanwhile()
    {
        var game = OpenHall().Tap("RollCoins10");
        var counted = new List<string>();
        // The condition also acts: each time it is asked, it presses a cell, tries to close the
        // hall and notes the counter. It ends at "4/10", and the rest of the show then runs
        // without interference.
        game.Until(() =>
        {
            Cells[0].Press();
            Hall.BT_Close();
            if (Shows("RollCounter")) counted.Add(TextOf("RollCounter"));
            return counted.Contains("4/10");
        });
        game.Wait(0.9).Picture("glamour-tenfold").Until(() => TextOf("RollCounter") == "10/10").Until(() => !Window.onScene).Step(2);
        // Distinct keeps the order of first appearance, so this fails when a number is skipped as
        // well as when one comes too early.
        Assert.Equal(["1/10", "2/10", "3/10", "4/10"], counted.Distinct());
        Assert.Equal((600, 5400, 10), (Logic.Coins, Logic.CoinsSpentGlamour, SavedDrops));
        // Each of the ten events carries the price of the whole batch, 5400, and not a tenth of
        // it. Adding up total_cost over the events would therefore count the price ten times.
        Assert.Equal(10, Events["glamour_roll_result"].Count(payload => payload.Contains("roll_count=10;total_cost=5400;")));
        Assert.Contains(Cells, cell => cell.IsMarkedNew);
        game.Tap("GlamourClose");
        Assert.False(Hall.onScene);
    }

    [Fact]
    public void The_new_level_of_the_last_of_ten_rolls_is_seen_as_long_as_those_before()
    {
        // The fourth copy brings the next level, and the tenth the one after it.
        Logic.SaveGlamourData(new() { items = [new GlamourItemState { id = "helmet_straw_02", level = 2 }] });
        // The shown level is one above the saved one: level 2 is seen as "Lv. 3", four copies make
        // it "Lv. 4", and six more make it "Lv. 5".
        AlwaysDrop("helmet_straw_02");
        var game = OpenHall().Tap("RollCoins10").Until(() => Window.onScene);
        // Maps each pair of counter and level, such as "4/10 Lv. 4", to the number of steps for
        // which it was on the screen.
        var seen = new Dictionary<string, int>();
        for (; Window.onScene; game.Step())
        {
            var now = TextOf("RollCounter") + " " + TextOf("GlamourLevel");
            seen[now] = seen.GetValueOrDefault(now) + 1;
        }
        Assert.InRange(seen["4/10 Lv. 4"], 5, 10);
        // If the last level was never seen, GetValueOrDefault gives 0, and the comparison reports
        // that number instead of a missing key.
        Assert.Equal(seen["4/10 Lv. 4"], seen.GetValueOrDefault("10/10 Lv. 5"));
    }

    /// <summary>
    /// Price and drops are settled one step after the tap, long before the show ends, so closing
    /// the hall in the middle loses nothing.
    /// </summary>
    [Fact]
    public void Paid_rolls_are_saved_with_their_price_and_a_hall_that_was_closed_on_them_works_again()
    {
        var game = OpenHall().Tap("RollCrystals10").Step();
        Assert.Equal((60, 10), (Logic.Crystals, SavedDrops));
        game.Until(() => Window.onScene);
        // Hiding the hall takes the item window with it. The single roll afterwards brings the
        // eleventh drop and shows that the interrupted show left nothing that blocks the next one.
        Hall.Hide();
        Assert.False(Window.onScene);
        game.Step().Tap("hub_glamour").Wait(1).Tap("RollCoins").Wait(3).Tap("GlamourOk").Step().Tap("GlamourClose");
        Assert.Equal((11, false), (SavedDrops, Hall.onScene));
        Assert.None(Errors);
    }

    [Fact]
    public void A_picture_that_fails_costs_no_roll_and_leaves_the_hall_usable()
    {
        AlwaysDrop("cape_sack_03");
        var game = StartGameInHub().Wait(1);
        // Set between the start of the hub and the opening of the hall, so that just the pictures
        // of this cape fail. OpenHall would be of no use here, because it opens the hall itself
        // before a test can step in.
        Assets.Fault = address => address.Contains("cape/sack") ? AssetFault.Fail : AssetFault.None;
        game.Tap("hub_glamour").Wait(1).Tap("RollCoins10").Wait(3).Tap("GlamourClose");
        Assert.Contains(Errors, error => error.Contains("menu_prepare_failed"));
        Assert.Equal((10, 10, false), (SavedDrops, Events["glamour_roll_result"].Count(), Hall.onScene));
    }

    /// <summary>
    /// 599 coins do not pay for a single roll: the price is red, and the tap opens the coin shop
    /// without touching the purse.
    /// </summary>
    [Fact]
    public void A_player_who_can_not_pay_is_shown_the_shop_and_ten_rolls_come_later_in_the_game()
    {
        (Logic.Coins, Logic.MaxStageReached) = (599, 6);
        var game = OpenHall().Picture("glamour-hall-poor");
        Assert.False(Shows("RollCrystals10"));
        Assert.Contains("red", TextOf("RollCoins"));
        game.Tap("RollCoins").Wait(2);
        Assert.Equal((599, 0, true), (Logic.Coins, SavedDrops, Menus.coinsShopMenu!.onScene));
    }

    /// <summary>
    /// Sections are ordered with a claimable set in front and a claimed one near the end, just
    /// before the items that belong to no set.
    /// </summary>
    [Fact]
    public void A_set_that_can_be_claimed_comes_first_pays_once_and_goes_to_the_end()
    {
        Own([.. Farm, "cape_rocket_29", "helmet_pot_05", "glasses_egg_06", "hair_wave_45"]);
        var game = OpenHall().Picture("glamour-hall-set");
        Assert.Equal("Fresh from the Farm - 4/4 - Complete", Titles[0]);
        // The end of a range is exclusive, so 1..4 covers the titles 1, 2 and 3, and 7..9 the
        // titles 7 and 8.
        Assert.Equal(["Kitchen Knight - 2", "Mad Inventor - 1", "The Big Top - 0"], OwnedPerSection[1..4]);
        Assert.Equal(["From the Deep - 1", "Star Wizard - 0"], OwnedPerSection[7..9]);
        game.Tap("GlamourSetRewardCard_farm:0").Step(2);
        // The prize is 300 coins on top of the 6000 from the constructor. Its card stays in the
        // list but can no longer be pressed.
        Assert.Equal(6300, Logic.Coins);
        Assert.Equal(["Fresh from the Farm - 4 - Complete", "Other items - 0"], OwnedPerSection[^2..]);
        Assert.False(Interface.Find("GlamourSetRewardCard_farm:0")!.Interactable);
    }

    /// <summary>
    /// Both sets are complete. After the first click the farm moves to the end and the kitchen can
    /// come to lie under the pointer, which DoubleClick keeps on the same pixel. The second click
    /// must not claim that prize as well.
    /// </summary>
    [Fact]
    public void A_double_click_on_a_prize_leaves_that_of_the_next_set()
    {
        Own([.. Farm, "helmet_pot_05", "glasses_egg_06", "cape_tablecloth_07", "beard_noodle_08"]);
        OpenHall().DoubleClick(Interface.Find("GlamourSetRewardCard_farm:0")!);
        Assert.Equal((true, false),
            (GlamourSystem.IsCollectionSetRewardGranted("farm"), GlamourSystem.IsCollectionSetRewardGranted("kitchen")));
    }

    [Fact]
    public void The_list_is_sorted_in_four_ways_and_remembers_which()
    {
        // Starts from a stored choice of 7, from which the first tap must still lead to the order
        // by stage. Further taps lead to rarity and then to slot.
        SlotPrefs.SetInt("Glamour.CollectionSort", 7);
        Own(Farm);
        var game = OpenHall().Tap("GlamourSort").Step(2);
        Assert.Equal(["First looks - 4", "Since stage 4 - 0", "Since stage 7 - 0", "Unlocks after stage 11 - 0"], OwnedPerSection[..4]);
        string[] inOrder = ["hair_clown_09", "hair_tousled_01", "beard_noodle_08"];
        // The filter keeps the order of the list and drops the other cells, so what is compared is
        // how these three lie relative to each other.
        Assert.Equal(inOrder, Cells.Select(cell => cell.Name).Where(inOrder.Contains));
        game.Tap("GlamourSort").Step(2);
        Assert.Equal(("Legendary - 0", "Common - 3"), (OwnedPerSection[0], OwnedPerSection[^1]));
        // Closing and opening the hall again must keep the last order, here the one by slot.
        game.Tap("GlamourSort").Step(2).Tap("GlamourClose").Step().Tap("hub_glamour").Wait(1);
        Assert.Equal(["Hair - 1", "Beards - 1", "Helmets - 1", "Glasses - 0", "Capes - 1"], OwnedPerSection);
        game.Tap("glamour_filter_owned").Step();
        // Three farm looks and the hero's own hair remain under the filter. They lie in four
        // slots, and the empty section for glasses disappears.
        Assert.Equal((4, 4), (Titles.Length, Cells.Length));
    }

    [Fact]
    public void A_new_item_is_seen_when_the_player_scrolls_to_it_and_stays_a_moment()
    {
        Own(["hair_mohawk_47", "helmet_straw_02"], isNew: true);
        var game = OpenHall();
        // The list shows the mohawk for 0.4 seconds, leaves it, and comes back for another 0.4.
        // The item is still new then and loses its mark after 0.4 seconds more. The straw helmet
        // is not scrolled to and stays new.
        foreach (var position in new[] { 0, 0.5f, 0 })
        {
            List.VerticalPosition = position;
            game.Wait(0.4);
        }
        Assert.True(GlamourSystem.GetState("hair_mohawk_47")!.isNew);
        game.Wait(0.4);
        Assert.Equal(["helmet_straw_02"], Logic.GetGlamourData()!.items.Where(state => state.isNew).Select(state => state.id));
    }

    [Fact]
    public void An_item_that_is_missing_tells_where_to_find_it_and_a_copy_raises_one_that_is_owned()
    {
        Own(["helmet_straw_02"]);
        AlwaysDrop("helmet_straw_02");
        var game = OpenHall();
        TapCell(game, "cape_phoenix_60").Picture("glamour-item-locked");
        // A missing look names the stage that unlocks it and offers no button to put it on.
        Assert.Equal(("Can be found after stage 15", false), (TextOf("GlamourNext"), Shows("GlamourEquip")));
        // After 0.6 seconds the window still shows the level from before the roll, and a second
        // later the new one. The saved copy and the dropped one are the two that level 0 needs, so
        // the count starts again at 0 of 3.
        game.Tap("GlamourOk").Step().Tap("RollCoins").Until(() => Window.onScene).Wait(0.6);
        Assert.Equal("Lv. 1", TextOf("GlamourLevel"));
        game.Wait(1);
        Assert.Equal(("Lv. 2", "Copies for the next level: 0/3"), (TextOf("GlamourLevel"), TextOf("GlamourCopies")));
        Assert.Equal($"Bonus: <color=#9BF06A>DEF {Logic.GlamourDEFFlat}</color>", TextOf("GlamourStat"));
    }

    [Fact]
    public void Under_a_wig_is_his_own_hair_which_can_not_be_taken_off()
    {
        Own(["hair_clown_09"]);
        var game = TapCell(OpenHall(), "hair_clown_09").Tap("GlamourEquip").Step();
        // The same button takes off what is worn. With the wig gone, the slot reports the hair
        // that the hero was born with instead of being empty.
        TapCell(game, "hair_clown_09").Tap("GlamourEquip").Step();
        Assert.Equal(("hair_tousled_01", false), (GlamourSystem.GetEquippedId(GlamourSlotType.Hair), Window.onScene));
        TapCell(game, "hair_tousled_01");
        Assert.False(Shows("GlamourEquip") || Interface.Find("UnequipHair")!.Interactable);
        Assert.None(Errors);
    }

    [Theory, InEveryLanguage(1440, 1080)]
    [InlineData("EN", 1280, 720)]
    [InlineData("RU", 1920, 1080)]
    [InlineData("FR", 1920, 1080)]
    [InlineData("ES", 2400, 1080)]
    [InlineData("HI", 1920, 1080)]
    public void A_full_hall_fits_its_texts_also_when_the_language_changes_while_it_is_open(string language, int width, int height)
    {
        // Leaves out each ninth look of the catalogue: indexes 0 to 7 are owned, index 8 is not,
        // and so on. Owned and missing cells are thus both measured.
        Own(GlamourCatalog.Read()!.items.Where((_, i) => i % 9 != 8).Select(item => item.id), level: 8);
        var game = OpenHall(width, height);
        foreach (var id in new[] { "helmet_viking_22", "cape_phoenix_60", "beard_plaited_20" }) GlamourSystem.Equip(id, false, true);
        // The language changes after the hall was built in another one, so texts set at opening
        // must be replaced and must fit again.
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        game.Until(() => Localization.CurrentLanguage == language).Wait(0.5).Picture($"glamour-hall-{language}");
        Assert.All(Cells, cell => Assert.Equal(Localization.Get($"glamour_item_{cell.Name}"), cell.Text));
        TextFit.Check(Hall);
        foreach (var id in new[] { "hair_clown_09", "cape_phoenix_60" })
        {
            TapCell(game, id).Picture($"glamour-item-{language}-{id}");
            TextFit.Check(Window);
            game.Tap("GlamourOk").Step();
        }
    }

    [Fact]
    public void A_boss_chest_is_made_better_wherever_it_lies_by_then_and_opens_into_the_collection()
    {
        Logic.SaveChestItems([BossChest("first", 4), BossChest("second", 9)]);
        var game = StartGameInHub().Wait(1.5).Tap("Loot0").Wait(0.5).Picture("glamour-boss-chest");
        // The popup was opened for the chest "first", which now lies at index 1. The upgrade must
        // follow the chest and not the slot: it costs 4 crystals (600 - 4 = 596), where the other
        // chest would have cost 9.
        Economy.chest.Reverse();
        game.Tap("UpgradeCrystals").Wait(0.5);
        Assert.Equal(596, Logic.Crystals);
        Assert.Equal([GlamourChestType.Vintage, GlamourChestType.Crystal], Economy.chest.Select(item => item.glamourChest!.type));

        // The improved chest opens at once, while the other one shows its offer first and is
        // opened as it is. With the popup from before the swap that makes two offers.
        game.Tap("Loot1").Wait(2).Tap("GlamourOk").Wait(0.5).Tap("Loot0").Wait(0.5).Tap("OpenVintage").Wait(2).Tap("GlamourOk");
        Assert.Empty(Economy.chest);
        Assert.Equal((2, 2), (SavedDrops, Events["glamour_chest_offer_shown"].Count()));
        Assert.None(Errors);
    }

    /// <summary>
    /// Three crystals are less than the price of 4. The ad pays instead, so the purse stays at 3
    /// and the chest notes "ads" as its source.
    /// </summary>
    [Fact]
    public void A_player_short_of_crystals_makes_a_boss_chest_better_with_an_ad()
    {
        Logic.Crystals = 3;
        Logic.SaveChestItems([BossChest("boss", 4)]);
        var game = StartGameInHub().Wait(3).Tap("Loot0").Wait(0.5).Picture("glamour-boss-chest-poor");
        Assert.Contains("red", TextOf("UpgradeCrystals"));
        game.WatchAd("UpgradeAds");
        var chest = Assert.Single(Logic.GetChestItems()).glamourChest!;
        Assert.Equal((GlamourChestType.Crystal, "ads", 3), (chest.type, chest.upgradeSource, Logic.Crystals));
    }

    [Fact]
    public void The_price_of_a_better_boss_chest_is_paid_before_anybody_hears_of_the_upgrade()
    {
        Logic.SaveChestItems([BossChest("boss", 4)]);
        var game = StartGameInHub().Wait(1.5).Tap("Loot0").Wait(0.5);
        bool? wasToldBefore = null;
        // The ??= keeps the answer from the first change of the purse. If the purse never changes,
        // the value stays null, and Assert.False rejects null too.
        Logic.CrystalsChanged += _ => wasToldBefore ??= Events["glamour_chest_upgraded"].Any();
        game.Tap("UpgradeCrystals");
        Assert.False(wasToldBefore);
        Assert.Single(Events["glamour_chest_upgraded"]);
    }

    [Fact]
    public void A_perk_gives_the_crystals_of_ten_rolls_back_even_when_the_show_is_cut_short()
    {
        var game = OpenHall();
        Logic.SetPrestigePerkLevel("perk", 1);
        // An effect value of 100 makes the refund certain. The 540 crystals come back to the
        // purse, yet they still count as spent in the totals.
        Economy.prestigePerkDatabase = new()
        {
            perks = [new() { ID = "perk", EffectKey = PrestigePerkEffectKey.GlamourHallCraftNoCrystalChance, EffectValue = 100 }],
        };
        game.Tap("RollCrystals10").Until(() => Window.onScene);
        Hall.Hide();
        Assert.Equal((600, 540, 10), (Logic.Crystals, Logic.CrystalsSpentGlamour, SavedDrops));
    }

    /// <summary>
    /// The bonus comes from owning a look and not from wearing it, so it outlasts the undressing.
    /// The hair slot is empty as well here, unlike after taking off a wig.
    /// </summary>
    [Fact]
    public void Taking_all_off_bares_the_hero_and_keeps_his_bonus()
    {
        Own(Farm);
        var game = OpenHall();
        foreach (var id in Farm) TapCell(game, id).Tap("GlamourEquip").Step();
        var bonus = Logic.GlamourDEFFlat;
        game.Tap("glamour_unequip_all").Wait(0.5).Picture("glamour-hall-bare");
        Assert.All(Enum.GetValues<GlamourSlotType>(), slot => Assert.Equal("", GlamourSystem.GetEquippedId(slot)));
        Assert.DoesNotContain(Farm, EquipmentArtRuntime.IsGlamourVisualReady);
        Assert.Equal(bonus, Logic.GlamourDEFFlat);
        Assert.None(Errors);
    }

    /// <summary>
    /// The three numbers stop the unseen building of the hall at different points. When the first
    /// cells are seen, the list is complete after 600 frames and still incomplete after 20 or 62.
    /// Half a second later each cell must have its icon in any case.
    /// </summary>
    [Theory]
    [InlineData(20)]
    [InlineData(62)]
    [InlineData(600)]
    public void The_hall_is_made_unseen_in_the_hub_and_opens_whole_however_far_that_has_come(int frames)
    {
        var game = StartGameInHub().Step(frames);
        Assert.DoesNotContain(Lines, line => line.Message.Contains("menu_enable"));
        game.Tap("hub_glamour").Until(() => Cells.Length > 0);
        Assert.Equal(frames == 600, Cells.Length == Looks);
        game.Wait(0.5);
        Assert.Equal(Looks, Cells.Count(cell => cell.Picture is not null && cell.Picture == cell.Item!.icon));
        Assert.None(Errors);
    }

    [Fact]
    public void A_hall_that_is_left_while_its_icons_load_says_so_and_opens_again()
    {
        var game = StartGameInHub().Wait(1);
        // Icon requests hang from here on, so the hall is closed while it waits for them. The log
        // shows that closing raised the version from 1 to 2, by which the waiting request is known
        // to be outdated.
        Assets.Fault = address => address.EndsWith("/icon", StringComparison.Ordinal) ? AssetFault.Hang : AssetFault.None;
        game.Tap("hub_glamour").Wait(0.5).Tap("GlamourClose").Step();
        Assert.Contains(Lines, line => line.Message.EndsWith("after_load requestVersion=1 currentVersion=2", StringComparison.Ordinal));
        GlamourSystem.LogMissingIcons = true;
        Assert.Same(IconCollection.Active!.DefaultItemIcon, GlamourSystem.ResolveIcon(GlamourSystem.GetDefinition("cape_sack_03")));
        Assert.Contains(Lines, line => line.Message.StartsWith("[Glamour] Icon not found: ", StringComparison.Ordinal));
        Assets.Fault = null;
        game.Tap("hub_glamour").Until(() => Cells.Length == Looks);
    }

    /// <summary>
    /// The type is left at its default, which the tests see as Vintage until an upgrade makes it
    /// Crystal.
    /// </summary>
    private static LootItemData BossChest(string id, int price) =>
        new() { kind = LootItemKind.GlamourChest, glamourChest = new() { id = id, upgradeAvailable = true, crystalPrice = price } };

    /// <summary>
    /// Returns when the list holds a cell for each look. A test that needs the hall half built or
    /// its loading disturbed has to open it by itself.
    /// </summary>
    private static HeadlessHost OpenHall(int width = 1920, int height = 1080) =>
        StartGameInHub(width, height).Wait(1).Tap("hub_glamour").Until(() => Cells.Length == Looks).Wait(0.5);

    /// <summary>
    /// The cell is scrolled to the middle first, because the pointer cannot reach one outside the
    /// visible part of the list. The step lets the layout follow before the tap.
    /// </summary>
    private static HeadlessHost TapCell(HeadlessHost game, string id)
    {
        List.Center(Interface.Find(id)!);
        return game.Step().Tap(id).Until(() => Window.onScene).Wait(0.5);
    }

    /// <summary>
    /// Replaces the whole saved collection, so a second call would discard the looks of the first.
    /// One copy at level 0 is what a single drop leaves.
    /// </summary>
    private static void Own(IEnumerable<string> ids, int level = 0, bool isNew = false) => Logic.SaveGlamourData(
        new() { items = [.. ids.Select(id => new GlamourItemState { id = id, level = level, copies = 1, isNew = isNew })] });

    /// <summary>
    /// Both keys are needed, the switch and the id. They stay set, so later rolls of the same test
    /// give this look as well.
    /// </summary>
    private static void AlwaysDrop(string id)
    {
        Prefs.SetInt("glamour.debug.fixedDropEnabled", 1);
        Prefs.SetString("glamour.debug.fixedDropId", id);
    }
}
