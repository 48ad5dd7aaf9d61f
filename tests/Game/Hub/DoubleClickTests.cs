/*
 * Checks quick double clicks in the hub from two sides. The theory over screens builds one save
 * with RichSave, opens it anew for every try, clicks a button once or twice, and compares the
 * entries left in Prefs.Store. The remaining tests lay out a small chest and make sure that quick
 * clicks all count where they should, and stop at the item that must stay. Open is what makes
 * tries comparable: it resets the game, seeds chance alike and reloads the save before it walks to
 * the screen.
 */
using Entries = System.Collections.Generic.List<System.Collections.Generic.KeyValuePair<string, Engine.Preference>>;

namespace Dunmere.Tests;

/// <summary>A hand that clicks twice where one click was meant, on everything that the hub and its popups have.</summary>
public sealed class DoubleClickTests : LootTest
{
    /// <summary>
    /// The first value names the widget whose buttons are tried, the others are the buttons tapped
    /// one after another from the hub to get there.
    /// </summary>
    [Theory]
    [InlineData("Hub")]
    [InlineData("hub_skills_page", "hub_skills")]
    [InlineData("BoosterPage", "hub_boosters")]
    [InlineData("hub_stages_page", "hub_stages")]
    [InlineData(nameof(SkillPopupMenu), "hub_skills", "Skill0")]
    [InlineData(nameof(CoinsShopMenu), "CoinsMore")]
    [InlineData("QuestMenu", "Quests")]
    [InlineData("PerkAction", "Rebirth", "gold")]
    [InlineData(nameof(GamblerMenu), "hub_forge")]
    [InlineData(nameof(GlamourHallMenu), "hub_glamour")]
    [InlineData(nameof(GearOfferMenu), "Loot4")]
    public void Whatever_is_clicked_twice_does_what_one_click_does(string screen, params string[] way)
    {
        var save = RichSave();
        Open(save, way);
        // Buttons are told apart by their index in this list, so each later opening must yield
        // them in the same order.
        var names = Buttons(screen).Select(button => button.Name).ToList();
        Assert.NotEmpty(names);
        for (var i = 0; i < names.Count; i++)
        {
            // Each try starts from the save again, so what button 0 bought is not missing when
            // button 1 is tried.
            var twice = Click(times: 2, i, out var presses);
            // Only what takes both clicks can do more than with one.
            var more = presses < 2 ? [] : twice.Except(Click(times: 1, i, out _)).Select(entry => entry.Key).ToList();
            // Except compares key and value together: a key is listed when the second click
            // created it or gave it another value.
            Assert.True(more.Count == 0, $"The second click on {names[i]} also changed {string.Join(", ", more)}.");
        }

        Entries Click(int times, int button, out int presses)
        {
            var game = Open(save, way);
            var count = 0;
            // The second click may find its button gone, so the presses that arrive are counted
            // instead of the clicks sent.
            Interface.Pressed += _ => count++;
            game.Click(Buttons(screen)[button], times).Wait(0.5);
            presses = count;
            // The order of the looks turns with each click.
            return [.. Prefs.Store.Entries.Where(entry => entry.Key != "Glamour.CollectionSort")];
        }
    }

    [Fact]
    public void Levels_can_be_spent_as_quickly_as_a_hand_clicks()
    {
        Logic.XP = 100;
        var game = Open([]).Tap("LevelUp").Wait(0.5);
        var attack = Interface.Find("ChooseATK")!;
        // Three clicks on the same choice, without a pause for the hub to settle, must all count.
        game.DoubleClick(attack).Click(attack, times: 1);
        Assert.Equal(4, Logic.Level);
    }

    [Fact]
    public void Money_is_collected_as_quickly_as_a_hand_clicks_and_what_follows_it_is_not_touched()
    {
        var game = Open([Coins(1), Coins(20), new() { kind = LootItemKind.Crystals, amount = 3 }, Coins(300), Gear(LootItemType.Sword, 8)]);
        // Six clicks meet four things to collect, 1 + 20 + 300 coins and 3 crystals. The two left
        // over fall on the sword, which must still lie there.
        for (var i = 0; i < 3; i++) game.DoubleClick(Board.chest[0]);
        Assert.Equal((321, 3, 8), (Logic.Coins, Logic.Crystals, Assert.Single(Economy.chest).amount));
    }

    [Theory]
    [InlineData(LootItemType.Bow, 5, null)]
    [InlineData(LootItemType.Sword, 21, null)]
    [InlineData(LootItemType.Sword, 20, "hp_coef")]
    public void Weak_finds_are_melted_as_quickly_as_a_hand_clicks_and_a_better_one_only_once_it_was_seen(
        LootItemType type, int strength, string? extra)
    {
        // Powers 1 to 10 spread over three kinds, all below the 20 that is worn of each.
        var finds = Enumerable.Range(1, 10).Select(power => Gear((LootItemType)(power % 3), power));
        var game = Open([.. finds, Gear(type, strength, extra: extra, value: 3), Gear(LootItemType.Sword, 5)],
            [Gear(LootItemType.Sword, 20), Gear(LootItemType.Shield, 20), Gear(LootItemType.Armor, 20)]);
        // Fetched once and clicked throughout: the finds move up under the same button.
        var melt = Board.chest[0].SpoilButton;
        // Ten clicks take the chest from 12 items to 2, one item per click.
        for (var left = 11; left >= 2; left--)
        {
            game.Click(melt, times: 1);
            Assert.Equal(left, Economy.chest.Count);
        }
        // The eleventh click lands on the better find, which has just moved up: a kind not worn
        // yet, more power, or equal power with an extra. It must not melt.
        game.Click(melt, times: 1);
        Assert.Equal(2, Economy.chest.Count);
    }

    [Fact]
    public void A_bare_hero_puts_on_what_he_has_as_quickly_as_a_hand_clicks_but_nothing_in_its_place()
    {
        var game = Open(
            [Gear(LootItemType.Sword, 5), Gear(LootItemType.Shield, 5), Gear(LootItemType.Armor, 5), Gear(LootItemType.Sword, 4)]);
        // Four clicks for three empty slots. The last one meets the sword of 4 while the sword of
        // 5 is worn, and must not swap them.
        game.DoubleClick(Board.chest[0]).DoubleClick(Board.chest[0]);
        Assert.Equal(4, Assert.Single(Economy.chest).amount);
    }

    /// <summary>
    /// A name that belongs to a button itself gives that button alone, any other name the tappable
    /// buttons inside that widget.
    /// </summary>
    private static List<Pressable> Buttons(string screen) =>
        Interface.Find(screen) is not Pressable single
            ? [.. Interface.Find(screen)!.AllWidgets<Pressable>(includeInactive: false).Where(Interface.CanTap)]
            : [single];

    /// <summary>Something to buy, to wear, to melt, to brew and to learn everywhere, and the means for more than one of each.</summary>
    private static Entries RichSave()
    {
        // Load puts in a new store, so it has to come before the changes below, which are written
        // into that store and returned with it.
        Load([.. DebugSavePayload.TryRead(DebugSavePresets.Load().Slots[1].payload, out _)!]);
        (Logic.XP, Logic.Coins, Logic.Crystals, Logic.PrestigeCurrency) = (5000, 50000, 5000, 100);
        (Logic.MagicPot, Logic.Magic) = (3, 200);
        (Logic.FoundBooster_2, Logic.Rated) = (true, true);
        for (var lesson = 1; lesson <= 18; lesson++) Logic.SetTutorial(lesson, 1);
        SlotPrefs.SetString("SkillV2State", """{"skills":[{"id":"legacy_skill_0","level":1,"activeInRun":true,"unlockedInRun":true}]}""");
        Logic.SaveMagic([11_000_003, 22_000_003, 33_000_003, 11_000_003]);
        Logic.SaveChestItems(
        [
            Gear(LootItemType.Sword, 900, 3), Gear(LootItemType.Sword, 8), Gear(LootItemType.Shield, 900, 4), Coins(70),
            GearOffer(LootItemType.Armor, 900, "rewarded", price: 30), Gear(LootItemType.Armor, 900, 3),
            new() { kind = LootItemKind.LootContainer, amount = 2 }, Gear(LootItemType.Armor, 910, 3), Coins(80),
            GearOffer(LootItemType.Sword, 900, "rewarded", "another", price: 30), Coins(90), Gear(LootItemType.Bow, 900, 3),
        ]);
        return [.. Prefs.Store.Entries];
    }

    private static HeadlessHost Open(Entries save, string[] way)
    {
        GameLoop.Reset();
        Log.ToConsole = false;
        Phone.Reset();
        // The same seed for every opening, or one click and two clicks could differ by luck alone.
        Chance.Source = new SeededChance(1);
        // The save must be in the store before the game starts.
        Load(save);
        var game = StartGameInHub().Wait(0.4);
        foreach (var button in way) game.Tap(button).Wait(0.4);
        return game;
    }

    private static void Load(Entries save)
    {
        // A new store rather than an overwritten one: keys that the last try added would otherwise
        // stay.
        Prefs.Store = new PreferenceStore();
        foreach (var (key, value) in save) Prefs.Store.Set(key, value);
    }
}
