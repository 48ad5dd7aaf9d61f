/*
 * Opens the popup from a slot of the loot board and then changes something behind its back: the
 * board shifts, the offer disappears, its time runs out or the store doesn't sell. The tests check
 * that crystals, board and popup still agree afterwards. Open puts the given loot on the board,
 * taps on LootN pick a slot by index, and the popup's buttons do the rest.
 */
namespace Dunmere.Tests;

/// <summary>The popup of an offer or a boss chest on the loot board.</summary>
public class GearOfferMenuTests : LootTest
{
    private static Widget Popup => (Widget)MenuManager.instance!.gearOfferMenu!.Object;

    [Fact]
    public void An_offer_is_paid_with_crystals_wherever_it_lies_by_then()
    {
        Logic.Crystals = 45;
        var game = Open(
        [
            Coins(1), GearOffer(LootItemType.Armor, 260, "rewarded", "cheap"), GearOffer(LootItemType.Armor, 900, "rewarded", "other"),
        ]);
        Interface.Tap("Loot1");
        game.Wait(0.4).Picture("loot-offer");
        // The offer moves from slot 1 to slot 0 while its popup is open, and slot 1 now holds the
        // other one. Paying by the remembered index would unlock the wrong offer.
        Economy.chest.RemoveAt(0);
        Tap("ButtonCrystals");
        Assert.Equal([LootItemKind.Gear, LootItemKind.LockedGearOffer], Economy.chest.Select(item => item.kind));
        // The offer took 40 of the 45 crystals, though its own price was left at 0.
        Assert.Equal((5, false), (Logic.Crystals, MenuManager.instance!.gearOfferMenu!.onScene));

        // The other offer costs more than the 5 crystals left. Nothing is taken, the shop opens,
        // and the popup waits beneath it so that the player can return to it.
        Tap("Loot1");
        Tap("ButtonCrystals");
        Assert.Equal((5, true), (Logic.Crystals, MenuManager.instance.gearOfferMenu.onScene));
        Assert.True(Menus.coinsShopMenu!.onScene);
        Menus.coinsShopMenu.BT_Close();
        Tap("ButtonClose");
        Assert.False(MenuManager.instance.gearOfferMenu.onScene);
    }

    [Fact]
    public void A_boss_chest_is_made_better_for_crystals()
    {
        Logic.Crystals = 10;
        var chest = new GlamourChestPayload { id = "boss", upgradeAvailable = true, crystalPrice = 4 };
        var game = Open([Coins(1), new() { kind = LootItemKind.GlamourChest, glamourChest = chest }]);
        // Without a menu of its own for boss chests, the tap opens the shared popup, which is the
        // one tested here.
        Menus.bossGlamourChestOfferMenu = null;
        Interface.Tap("Loot1");
        game.Wait(0.4).Picture("loot-boss-chest");
        Economy.chest.RemoveAt(0);
        Tap("ButtonCrystals");
        var better = Assert.Single(Economy.chest).glamourChest!;
        // The upgrade costs 4 of 10 crystals, turns the chest on the board into a crystal one and
        // can't be had twice.
        Assert.Equal((GlamourChestType.Crystal, false, 6), (better.type, better.upgradeAvailable, Logic.Crystals));
        Assert.False(MenuManager.instance!.gearOfferMenu!.onScene);
    }

    [Fact]
    public void Nothing_is_paid_for_an_offer_that_has_left_the_board()
    {
        Logic.Crystals = 35;
        Open([GearOffer(LootItemType.Armor, 260, "rewarded", "shown"), GearOffer(LootItemType.Armor, 900, "rewarded", "other")]);
        Tap("Loot0");
        // Slot 0 now holds the other offer. The popup must notice that its own is gone, close, and
        // leave this one locked and the crystals untouched.
        Economy.chest.RemoveAt(0);
        Tap("ButtonCrystals");
        Assert.Equal((35, LootItemKind.LockedGearOffer), (Logic.Crystals, Economy.chest[0].kind));
        Assert.False(Menus.gearOfferMenu!.onScene);
    }

    [Fact]
    public void An_offer_whose_hour_ends_closes_and_leaves_the_board()
    {
        var offer = GearOffer(LootItemType.Armor, 260, "rewarded");
        var game = Open([offer]);
        // Read back from the board, so that the end of the hour is set on the entry the game looks
        // at.
        offer = Economy.chest[0];
        offer.gearOffer!.expiresAtUnix = Clock.UnixSeconds + 3600;
        Tap("Loot0");
        // The offer ends after 3600 seconds. At 59 minutes and about a second it is still open;
        // one more minute carries the clock past the end. The short waits give the menu frames in
        // which to notice.
        game.Time.Advance(TimeSpan.FromMinutes(59));
        game.Wait(1.1);
        Assert.True(Menus.gearOfferMenu!.onScene);
        game.Time.Advance(TimeSpan.FromMinutes(1));
        game.Wait(1.1);
        Assert.Equal((false, 0), (Menus.gearOfferMenu.onScene, Economy.chest.Count));
    }

    /// <summary>
    /// A paid offer shows the crystal button when it has a crystal price. At 0 it leaves the
    /// purchase and the close button, in this order.
    /// </summary>
    [Theory]
    [InlineData("paid", 40, new[] { "ButtonPurchase", "ButtonCrystals", "ButtonClose" })]
    [InlineData("paid", 0, new[] { "ButtonPurchase", "ButtonClose" })]
    public void An_offer_that_the_store_does_not_sell_stays_as_it_is_when_it_is_asked_for(string source, int price, string[] buttons)
    {
        var offer = GearOffer(LootItemType.Bow, 8000, source, price: price);
        (offer.gearOffer!.purchaseName, offer.extra) = ("gear", new LootItemExtra { key = "burn_coef", value = 12.25f });
        var game = Open([offer], [Gear(LootItemType.Bow, 5000, extra: "def_coef", value: 3.5f)], width: 1440);
        Tap("Loot0");
        Assert.Equal(buttons,
            Popup.AllWidgets<Button>(includeInactive: false).Where(shown => shown.CanInteract).Select(shown => shown.Name));

        Tap("ButtonPurchase");
        // Asking for it must change nothing: the offer stays locked, and no purchase is left
        // pending.
        Assert.Equal((LootItemKind.LockedGearOffer, null), (Economy.chest[0].kind, Economy.GetPendingPaidGearOfferForPrestigeReset()));
        DunmereLanguagePresentation.Instance!.RequestLanguage("DE");
        game.Wait(2);
        // Opened anew after the change of language, so that the labels measured below are the
        // German ones.
        Tap("Loot0");
        game.Picture($"loot-offer-{source}-{price}");
        Assert.None(Popup.AllWidgets<Label>(includeInactive: false).Where(label => !label.Fits).Select(label => label.Text));
    }
}
