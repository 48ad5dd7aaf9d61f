/*
 * Plays the forge as a player does: tap an offer, wait for the result, then wear it, melt it or
 * leave it. The constructor sets up a player with enough coins and crystals, Open leads from the
 * hub into the forge, and Roll makes one roll and returns the piece shown. Other tests go past the
 * pointer and ask the menu and the economy directly, to compare the chances shown with those
 * rolled, or to hide the menu in the middle of a roll.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Dunmere.Tests.Battle;

namespace Dunmere.Tests;

/// <summary>The forge, by pointer.</summary>
public sealed class ForgeScreenTests : RunningBattleTest
{
    public ForgeScreenTests()
    {
        (Logic.HP, Logic.ATK, Logic.Coins, Logic.Crystals, Logic.Step, Logic.Rated) = (5000, 500, 1000, 50, 20, true);
        Logic.FoundBooster_1 = Logic.FoundBooster_2 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        Logic.SetTutorial(16, 1);
    }

    private static GamblerMenu Forge => (GamblerMenu)Menus.anvilGamblerMenu!;
    /// <summary>
    /// Valid while a result is shown; before a roll there may be no piece to read, which is why
    /// Roll waits for ForgeResult first.
    /// </summary>
    private static LootItemData Piece => ((Chest)Interface.Find("ForgePiece")!).currentItem!;

    [Fact]
    public void The_forge_opens_after_its_introduction_and_its_pieces_are_worn_melted_or_kept()
    {
        var game = Fight();
        // Queued while the battle still runs, so that the introduction comes up once the level is
        // unloaded.
        DataManager.TryQueueFeatureUnlockPresentation(FeatureUnlockPresentationId.Forge);
        Menus.UnloadLevel();
        game.Until(() => Menus.busters3TutorialMenu!.onScene).Wait(0.5).Tap("ok").Wait(0.5).Picture("forge-0").Tap("ForgeCoins");
        game.Wait(0.16).Picture("forge-1").Wait(0.2).Picture("forge-2").Until(() => Shows("ForgeResult")).Wait(0.5);
        var first = Piece;
        // The first coin roll costs 20 of the 1000 coins and moves the price counter from 0 to 1.
        Assert.Equal((980, 1), (Logic.Coins, Logic.PriceGamblerCurrent));
        Assert.Contains("currency=coins;cost=20;", Events["gambler_result"].Single());
        game.Tap("forge_wear").Wait(0.5);
        Assert.Equal(first.amount, Economy.GetEquippedItemFor(first)!.amount);

        // A piece that is left stays with the forge: its result is gone from the screen, yet it
        // isn't on the board. The next roll sends it there. It is looked for by value, not by
        // reference.
        var kept = Roll(game, "ForgeCrystals");
        game.Tap("ForgeLeave").Wait(1.1);
        Assert.False(Shows("ForgeResult"));
        Assert.DoesNotContain(Economy.chest, item => item.value == kept.value);
        Roll(game, "ForgeFree");
        Assert.Contains(Economy.chest, item => item.value == kept.value);
        game.Tap("forge_melt").Wait(0.4);
        // The question comes up for some pieces only, and the roll is random, so both ways have to
        // lead to the melted piece.
        if (Menus.spoilConfirmMenu!.onScene) game.Tap("spoil_confirm_spoil");
        // Of 50 crystals 44 are left after the one crystal roll, and the melted piece has given 5
        // magic.
        Assert.Equal((44, 5), (Logic.Crystals, Logic.Magic));
        Assert.False(Shows("ForgeResult"));
    }

    [Theory]
    [InlineData("EN", 1920)]
    [InEveryLanguage(1440)]
    public void Four_free_rolls_are_followed_by_a_wait_that_an_ad_ends(string language, int width)
    {
        var game = Open(width);
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        foreach (var type in new[] { LootItemType.Sword, LootItemType.Shield, LootItemType.Armor })
            Economy.EquipFromGamblerItem(Gear(type, 12));
        // Texts are measured with the font of the language, so the check has to wait until it is
        // prepared.
        game.Until(() => LocalizationFontRuntime.IsPreparedForLanguage(language)).Wait(1);
        TextFit.Check(Forge);
        for (var i = 0; i < 4; i++) Roll(game, "ForgeFree");
        game.Picture($"forge-{language}-{width}");
        TextFit.Check(Forge);
        Assert.False(Shows("ForgeFree"));
        // Each new roll sends the piece before it to the board. After four rolls three have gone
        // and the fourth still lies in the forge.
        Assert.Equal("3", TextOf("ForgeDropped"));
        // The ad ends the wait at once and gives back the full set of four, not a single roll.
        game.WatchAd("ForgeFreeHurry").Wait(1.1);
        Assert.EndsWith("4/4", TextOf("ForgeFree"));
    }

    [Theory]
    [InlineData("hide")]
    [InlineData("quit")]
    public void No_way_out_loses_a_paid_roll(string way)
    {
        var game = Open();
        // Holds the list itself, so the last check counts on the board that was there when the
        // roll began, whatever Economy refers to after leaving.
        var (board, before) = (Economy.chest, Economy.chest.Count);
        game.Tap("ForgeCoins");
        // While the roll runs, Escape must not bring up the quit menu and the close button is
        // locked. What remains is to hide the menu or quit from outside, and both must put the
        // piece on the board.
        Input.KeyDown(Key.Escape);
        game.Step();
        Assert.False(Menus.quitMenu.onScene);
        Assert.False(Interface.Find("ButtonClose")!.CanInteract);
        if (way == "hide") Forge.Hide();
        else AppState.Quit();
        Assert.Equal(before + 1, board.Count);
    }

    [Theory]
    [InlineData("free")]
    [InlineData("coins")]
    [InlineData("crystals")]
    public void The_chances_shown_are_the_chances_rolled(string currency)
    {
        // With this many rolls a chance of 50% strays by about 0.65 points as a rule, so the
        // margin of 3 points below hardly ever fails by luck, even with the shown numbers rounded
        // to whole percents.
        const int rolls = 6000;
        Open();
        var settings = Economy.dropRewardSettings!;
        // It comes on top of the chances, at the player's gain.
        settings.crystalJackpot.enabled = false;
        var profile = currency == "free" ? settings.freeReward : currency == "coins" ? settings.coinsReward : settings.crystalsReward;
        // Reads the percents out of the marked-up text in the order they are written, which must
        // run from rarity 0 upwards. A rarity past the end of the list counts as 0%.
        var shown = Regex.Matches(GamblerMenu.BuildChanceText(profile), @">(\d+)%")
            .Select(m => int.Parse(m.Groups[1].Value, CultureInfo.InvariantCulture)).ToList();
        var rolled = new double[5];
        // Each roll adds its share of 100, so the array holds percents in the end, indexed by
        // rarity.
        for (var i = 0; i < rolls; i++) rolled[Economy.CreateGamblerLootItem(profile, out _)!.rarity] += 100.0 / rolls;
        Assert.All(Enumerable.Range(0, 5), rarity => Assert.InRange(rolled[rarity] - shown.ElementAtOrDefault(rarity), -3, 3));
    }

    [Fact]
    public void Without_its_prices_the_forge_sells_nothing_and_what_is_earned_is_gear_all_the_same()
    {
        // Done before the game opens, so that it meets settings it can't read. The free roll must
        // still work then, while those that need a price are locked.
        BrokenAssetTests.Spoil("settings/drops.json", text => text + "<<?");
        Open().Picture("forge-no-prices");
        Assert.Equal((true, false, false), (CanRoll("ForgeFree"), CanRoll("ForgeCoins"), CanRoll("ForgeCrystals")));
        var before = Economy.chest.Count;
        Booster.GetChest.Use(Hub, Economy);
        Hub.GenerateLootBatch(1);
        // Booster and batch together bring five pieces. A pile of coins among them would leave the
        // count of gear short.
        Assert.Equal(before + 5, Economy.chest.Count(item => item.kind == LootItemKind.Gear));

        static bool CanRoll(string offer) => Interface.Find(offer)!.CanInteract;
    }

    [Fact]
    public void A_row_of_cells_shows_forged_values_and_hands_its_taps_to_the_forge()
    {
        var game = Open();
        var piece = Roll(game, "ForgeCoins");
        Chest[] cells = [new(), new(), new()];
        new GamblerChestSlots(cells).Bind(Forge, [piece.value], 3, 2);
        // One value for three cells gives one filled, one shown empty and one hidden.
        Assert.Equal([(true, false), (true, true), (false, true)], cells.Select(cell => (cell.Active, cell.IsEmpty)));
        // The cell has no piece of its own making: the tap has to reach the forge, which wears the
        // piece it rolled.
        cells[0].BT_Equip();
        Assert.Equal(piece.amount, Economy.GetEquippedItemFor(piece)!.amount);
    }

    private static HeadlessHost Open(int width = 1920)
    {
        // Set before the start, so the hub already has the forge's button to tap.
        Logic.FoundBooster_3 = true;
        return StartGameInHub(width).Until(AbilityConfigService.IsUtilityConfigReady).Wait(1).Tap("hub_forge").Step(2);
    }

    private static LootItemData Roll(HeadlessHost game, string button)
    {
        // The result appears before it can be used; the half second lets it settle, so a caller
        // may tap wear or melt right away.
        game.Tap(button).Until(() => Shows("ForgeResult")).Wait(0.5);
        return Piece;
    }
}
