/*
 * Plays the whole way of a loot board offer on the real screens: battles fill Economy.chest, the
 * slots show it, taps open a popup, and the test store or an ad pays for it. AfterBattlesUntil
 * brings the wanted offer to the first slot, which the tests tap as Loot0. Answer settles what the
 * store was asked, and chest, Logic and Events then show what the player got. Gear sold directly
 * in the shop and the shop's ad claims are tested alongside, because the board shares their
 * limits.
 */
namespace Dunmere.Tests;

/// <summary>The offers on the loot board, from the battle that brings them to what they give.</summary>
public sealed class BoardOfferTests : StoreTest
{
    [Fact]
    public void Gear_for_money_comes_after_some_battles_and_is_bought_by_pointer()
    {
        Start();
        var (offer, battles) = AfterBattlesUntil(item => item.gearOffer is { IsPaid: true });
        // Pins the pace of the offers: a change to when paid gear appears shows up here.
        Assert.Equal(11, battles);
        Game.Picture("store/board").Tap("Loot0").Wait(0.4).Picture("store/board-offer");
        Assert.Equal("$0.99", TextOf("ButtonPurchase"));

        Store.SetOnline(false);
        Game.Step().Tap("ButtonPurchase").Wait(0.3);
        Assert.Equal("The store can't be reached right now.", TextOf(nameof(Excuse)));
        Store.SetOnline(true);
        // After the failed try, the product must be open to requests again before the offer is
        // tapped anew.
        Game.Until(() => Purchases.CanRequest("gear_offer")).Tap("Loot0").Wait(0.4).Tap("ButtonPurchase");
        Answer("buy").Step(4);

        // Ending the game and starting it again proves that the bought gear was stored and wasn't
        // merely in memory.
        Kill();
        Start();
        Assert.Equal((LootItemKind.Gear, offer.amount), (Economy.chest[0].kind, Economy.chest[0].amount));
        Assert.Contains("iap", Assert.Single(Events["gear_offer_claimed"]));
    }

    [Theory, InlineData("board"), InlineData("promo")]
    public void A_store_that_is_back_says_its_prices_without_a_visit_to_the_shop(string place)
    {
        // Offline from the very start, so no price has ever been fetched and the button can show
        // nothing but a dash.
        WriteDataFile(TestStoreSettings.FileName, """{ "offline": true }""");
        Logic.CoinsActive = 1;
        Start();
        if (place == "board") AfterBattlesUntil(item => item.gearOffer is { IsPaid: true });
        var (opener, button) = place == "board" ? ("Loot0", "ButtonPurchase") : ("Promo", "promo-iap4Buy");
        Game.Tap(opener).Wait(0.5).Picture("store/gone-" + place);
        Assert.Equal("—", TextOf(button));
        Game.Tap("ButtonClose").Wait(0.5);

        WriteDataFile(TestStoreSettings.FileName, "{}");
        // The popup is opened again and has to fetch the price itself. For the promo the button's
        // name is looked up afresh, as the card shown may no longer be the one tapped before.
        Game.Tap(place == "board" ? "Loot0" : "Promo").Until(() => TextOf(place == "board" ? button : Shown()).StartsWith('$'), 1, "The price");
        Game.Tap(place == "board" ? button : Shown());
        Answer("buy");

        // Expects exactly one visible card and throws otherwise.
        string Shown() => ((Widget)Promo.Object).AllWidgets<ShopCard>(includeInactive: false).Single().Button.Name;
    }

    [Fact]
    public void An_offer_waits_for_gear_that_the_shop_sells_under_the_same_name()
    {
        Start();
        AfterBattlesUntil(item => item.gearOffer is { IsPaid: true });
        // This order comes from the shop and is left unpaid by "later". While it is open, the
        // offer on the board can't be bought and the popup says why.
        OrderGear(fromBoard: false);
        Answer("later").Wait(4).Tap("Loot0").Wait(0.4).Tap("ButtonPurchase").Wait(0.3);
        Assert.Equal("Your gear comes as soon as it is paid. Until then, the rest has to wait.", TextOf(nameof(Excuse)));
    }

    [Fact]
    public void The_popup_of_an_offer_closes_when_the_money_for_it_comes()
    {
        Start();
        OrderGear(fromBoard: true);
        Answer("later").Wait(4).Tap("Loot0").Wait(0.4);
        Assert.True(Menus.gearOfferMenu!.onScene);
        // The money arrives while the popup is open, so the popup must close by itself and the
        // gear be given once.
        Store.CompleteDeferredOrders();
        Game.Step(4);
        Assert.Equal((false, 1), (Menus.gearOfferMenu.onScene, BoughtGear));
    }

    [Fact]
    public void Too_few_crystals_for_an_offer_lead_to_the_shop_and_back_to_the_offer()
    {
        Start();
        AfterBattlesUntil(item => item.gearOffer is { IsPaid: true });
        Game.Tap("Loot0").Wait(0.4).Tap("ButtonCrystals");
        Press("crystals1");
        // Closing the shop leads back to the offer, whose price is no longer red. The second tap
        // buys it and leaves 75 crystals.
        Answer("buy").Step(4).Tap("ButtonClose").Step(2);
        Assert.DoesNotContain("red", TextOf("ButtonCrystals"));
        Game.Tap("ButtonCrystals");
        Assert.Equal((75, 1), (Logic.Crystals, BoughtGear));
    }

    [Fact]
    public void Currency_for_an_ad_shares_its_allowance_with_the_shop()
    {
        (Logic.Step, Logic.FoundBooster_3) = (10, true);
        Start();
        // With the claim for crystals used up, the offer that comes is for coins.
        CrystalShopAdsHelper.ConsumeClaim();
        AfterBattlesUntil(item => item.kind == LootItemKind.RewardedCurrencyOffer);
        // Two taps are needed: the first watches the ad and unlocks the coins, the second collects
        // them. The shop's own claim for coins is then used up too.
        Game.WatchAd("Loot0").Wait(0.5).Tap("Loot0").Wait(0.5);
        Assert.Equal((100, false), (Logic.Coins, CoinShopAdsHelper.IsAvailable()));
        var told = Events.All.Where(sent => sent.Name.StartsWith("rewarded_currency_offer_", StringComparison.Ordinal)).ToList();
        // Keeps the last word of each event name, so both the set of events and their order are
        // checked.
        Assert.Equal(["shown", "clicked", "unlocked", "collected"], told.Select(sent => sent.Name.Split('_')[^1]));
        Assert.All(told, sent => Assert.Contains("currency=coins;amount=100;entry=loot_board;", sent.Payload));
    }

    [Fact]
    public void Currency_on_the_board_shows_the_wait_that_the_shop_has_begun()
    {
        (Logic.Step, Logic.FoundBooster_3) = (10, true);
        Start();
        AfterBattlesUntil(item => item.kind == LootItemKind.RewardedCurrencyOffer);
        Assert.EndsWith("Free", Board.chest[0].BadgeText);
        // Uses up the claim on the shop's side for whichever currency this offer has. The board
        // must pick up the wait without being told.
        DataManager.ClaimsOf(Economy.chest[0].rewardedCurrencyOffer!).ConsumeClaim();
        Game.Wait(1.1).Picture("store/board-waiting");
        // The wait is one hour. The last digit is left open because a few seconds may have passed.
        Assert.StartsWith("00:59:5", Board.chest[0].BadgeText);
        Game.Time.Advance(TimeSpan.FromHours(1));
        Game.Wait(1.1);
        Assert.EndsWith("Free", Board.chest[0].BadgeText);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Paid_gear_is_not_delivered_onto_a_board_that_is_about_to_be_replaced(bool fromBoard)
    {
        Start();
        OrderGear(fromBoard);
        // During a reset both ways refuse, the board with false and the shop with an exception.
        // Neither may note the receipt, or the paid gear would count as delivered.
        ResetGuard.IsResetting = true;
        if (fromBoard) Assert.False(Economy.ClaimPendingPaidGearOffer("gear_offer", "receipt"));
        else Assert.Throws<InvalidOperationException>(() => DirectGearOfferShopService.ClaimPendingPurchase("gear_offer", "receipt"));
        Assert.False(Prefs.Has("receipt"));
    }

    [Fact]
    public void An_empty_place_of_an_old_save_fills_again()
    {
        Logic.Step = 20;
        // The space between the last two braces is needed: in this kind of string, two together
        // would be read as the end of an inserted value.
        var slots = Enumerable.Range(1, 3).Select(tier => $$"""{"tierId":"tier_{{tier}}","offer":{"kind":0,"value":0} }""");
        // Written before Start, so the game meets these empty offers as it would in an old save,
        // and must fill all three places.
        SlotPrefs.SetString("DirectGearOfferShopState", $$"""{"slots":[{{string.Join(',', slots)}}]}""");
        Start();
        Assert.Equal(3, DirectGearOfferShopService.GetVisibleOffers().Count);
    }

    /// <summary>Other offers are thrown away, so that the wanted one lies first.</summary>
    private (LootItemData Offer, int Battles) AfterBattlesUntil(Predicate<LootItemData> isWanted)
    {
        var battles = 0;
        // Looks before it fights, so an offer already on the board counts as 0 battles. Clearing
        // ahead of each battle leaves just what the last one brought.
        for (; !Economy.chest.Exists(isWanted); battles++)
        {
            Assert.True(battles < 20, "The offer never came.");
            Economy.chest.Clear();
            Economy.RecordCampaignBattleCompleted();
        }
        // The chest was changed behind the screen's back, so the slots must be refreshed and given
        // time before a tap can meet them.
        Hub.UpdateSlots();
        Game.Wait(0.6);
        return (Economy.chest[0], battles);
    }
}
