/*
 * Plays purchases through the running game against a test store and checks what the player ends up
 * with. A typical test starts the game, presses a card or calls Buy, answers the store's sheet
 * with buy, cancel, fail or later, and then reads balances, open orders, events and warnings. What
 * the game must find when it starts, such as cloud settings, a store account or a spoilt asset, is
 * written before Start. Kill followed by Start plays a relaunch, which shows whether an order or
 * an owned product outlives the process.
 */
using vendrel.purchases;

namespace Dunmere.Tests;

public sealed class PurchaseTests : StoreTest
{
    [Fact]
    public void A_pack_is_bought_by_pointer_granted_saved_and_reported()
    {
        Start().Tap("CoinsMore");
        // Forgets the events of the start and of opening the shop, so that those read below belong
        // to this purchase.
        Events.Clear();
        Press("coins3").Wait(0.4).Picture("store/sheet");
        Assert.Equal("$12.99", TextOf("TestStorePrice"));
        // The sheet for coins3 is still open here, and it blocks a request for a different product
        // too.
        Assert.False(Purchases.CanRequest("coins1"));
        Answer("buy").Wait(0.5).Picture("store/bought");

        Assert.Equal(8000, Saved.Lasting["Coins"].Number);
        // Compares the first 13 characters, which are exactly "item=COINS_3;". The range throws on
        // a shorter payload, so a cut-off event fails as well.
        Assert.Equal(["item=COINS_3;"], Events["madePurchase"].Select(payload => payload[..13]));
        Assert.Equal(1, AnalyticsSegmentationService.GetEffectivePurchaseCountTotal());
        Assert.Empty(OpenOrders);
        Assert.True(Shop.onScene && Interface.Find("coins3Buy")!.CanInteract && !Shows(nameof(HalfShutter)));
        var logged = string.Join('\n', EventLog.Lines);
        Assert.Contains("COINS_3", logged);
        Assert.DoesNotContain("TEST.", logged);
    }

    [Fact]
    public void A_purchase_or_an_ad_that_brings_nothing_says_why()
    {
        // Set before Start, because the test waits for the gear card further down.
        Logic.Step = 20;
        Start().UntilAdIsLoaded().Tap("CoinsMore").Until(() => Shows("gear_offerBuy"));
        Press("coins1");
        Answer("cancel").Wait(0.3);
        // A cancelled purchase is the player's own choice and brings no notice, while the failed
        // one below must explain itself.
        Assert.False(Shows(nameof(Excuse)));
        Press("coins1");
        Answer("fail").Wait(0.3);
        Assert.Equal("The purchase didn't go through.", Said());

        const string ordered = "Ordered! It comes as soon as it is paid.";
        Press("coins1");
        Answer("later").Wait(0.3).Picture("store/ordered");
        Assert.Equal(ordered, Said());
        // No sheet is answered this time: the earlier order still waits for payment, so the press
        // leads straight to the same notice.
        Press("coins1").Wait(0.5);
        Assert.Equal(ordered, Said());

        Assert.False(Shows("GearWaits"));
        Press("gear_offer");
        Answer("later").Until(() => Shows("GearWaits"), limit: 3).Wait(0.3).Picture("store/gear-waits");
        // One unpaid gear order also blocks the button of the next gear card, not just its own.
        Assert.False(Interface.Find("gear_offer_2Buy")!.CanInteract);

        // Decides the outcome of the next ad, so it has to come before the press on coins0, the
        // card that is paid for with an ad.
        TestAdNetwork.Current.Next = AdOutcome.NoFill;
        Game.Wait(4);
        Press("coins0").Wait(0.3);
        Assert.Equal("There is no ad right now. Try again later.", Said());

        // Returns the text of the notice, or an empty string if none is up, so that a missing
        // notice fails as a plain text difference. It then waits until the notice has gone, which
        // keeps one message from being read again as the answer to the next press.
        string Said()
        {
            var text = Shows(nameof(Excuse)) ? Interface.Find(nameof(Excuse))!.AllWidgets<Label>().Single().Text : "";
            Game.Wait(4);
            Assert.False(Shows(nameof(Excuse)));
            return text;
        }
    }

    [Fact]
    public void An_open_shop_knows_its_buyer_as_soon_as_an_order_is_paid()
    {
        Start();
        // Ordered before the shop opens and left unpaid, so the shop must still treat the player
        // as somebody who has bought nothing.
        Buy("crystals1", "later");
        Game.Tap("CoinsMore").Wait(0.3);
        Assert.Equal((true, false), Packs());
        // The shop stays open from here on: the smallest crystal pack has to give way to the
        // largest without a second opening.
        Store.CompleteDeferredOrders();
        Game.Step(4);
        Assert.Equal((false, true), Packs());

        static (bool, bool) Packs() => (IsOffered("crystals1"), IsOffered("crystals5"));
        // A card that does not exist counts as not offered, because the pattern is false for null
        // too.
        static bool IsOffered(string card) => Interface.Find(card) is { InLayout: true };
    }

    [Fact]
    public void The_only_gear_in_the_shop_says_that_it_is_to_be_paid()
    {
        Logic.Step = 20;
        Start();
        // Leaves a single tier, so no other gear card can carry the notice. It is set after Start,
        // when the instance exists, and before the shop opens and reads its gear.
        DunmereRemoteTuning.instance!.direct_gear_offer_config_json = """{ "tiers": [{ "id": "tier_1", "purchase_name": "gear_offer" }] }""";
        Game.Tap("CoinsMore").Until(() => Shows("gear_offerBuy"));
        Press("gear_offer").Wait(2);
        // The sheet is open but unanswered. The notice belongs to an order that waits for payment,
        // not to one still being decided.
        Assert.False(Shows("GearWaits"));
        Answer("later").Until(() => Shows("GearWaits"), limit: 3);
    }

    [Fact]
    public void The_store_does_not_wait_for_a_slow_cloud()
    {
        WriteDataFile(FolderCloudSettings.FileName, """{ "delaySeconds": 10 }""");
        // The cloud takes 10 seconds to answer while the store gets a limit of 3, so a store that
        // waited for the cloud would miss it.
        StartGameInHub().Until(() => Purchases.Service!.StoreState == PurchaseStoreState.Ready, limit: 3);
        Assert.True(SocialManager.instance!.MayBringProgress);
    }

    [Fact]
    public void Every_product_has_a_button_in_the_shop_and_gives_what_it_says()
    {
        Logic.Step = 20;
        Start().Tap("CoinsMore");
        // Makes ten names, coins1 to coins5 and then crystals1 to crystals5.
        string[] packs = [.. from currency in new[] { "coins", "crystals" } from size in Enumerable.Range(1, 5) select currency + size];
        foreach (var card in packs.Concat(["iap4", "noads2", "iap3_2"])) BuyCard(card);
        // The five packs of each currency add up to 68,000 coins and 6,800 crystals. The 2,500
        // coins and 120 crystals on top come with noads2. The last value is the number of the
        // crystal pack bought last, here 5.
        Assert.Equal((68_000 + 2500, 6800 + 120, 5), (Logic.Coins, Logic.Crystals, Logic.LastCrystalPackBought));
        Assert.True(Logic.Iap1 && Logic.Iap2 && Logic.IapXp && Logic.Iap4 && Logic.IapCombo2 && Logic.Ads);
        Assert.Equal((10, 10, 3), (Logic.DoubleDamageCount, Logic.DoubleHPCount, Logic.ArrowIAP));
        Assert.Equal("Active", TextOf("iap4Buy"));

        foreach (var product in new[] { "gear_offer", "gear_offer_2", "gear_offer_3" })
        {
            // Buying gear closes the shop, as the end of the loop checks, so each round has to
            // open it again.
            Shop.Show();
            Game.Until(() => Shows(product + "Buy"));
            BuyCard(product);
            Assert.False(Shop.onScene);
        }
        Assert.Equal(3, BoughtGear);
        Assert.Equal(3, Events["gear_offer_claimed"].Length);
        Assert.None(Errors.Concat(Warnings));
    }

    [Fact]
    public void Who_has_bought_each_rune_is_not_sold_all_three()
    {
        Start().Tap("CoinsMore");
        foreach (var card in new[] { "iap1", "iap2" }) BuyCard(card);
        // With two of the three runes owned, the bundle still has something to give and must not
        // be marked as owned.
        Assert.NotEqual("Active", TextOf("iap3Buy"));
        BuyCard("iapxp");
        Assert.True(Logic.Iap1 && Logic.Iap2 && Logic.IapXp);
        // Once all three are owned singly, the iap3 card leaves the layout and iap3_2 reads
        // "Active", though neither bundle was bought.
        Assert.Equal((false, "Active"), (Interface.Find("iap3")!.InLayout, TextOf("iap3_2Buy")));
    }

    /// <summary>
    /// The second argument lists the cards that stay in the layout out of noads, noads2, iap3 and
    /// iap3_2. Owning noads, for example, removes noads2 and iap3, which would sell the same thing
    /// again.
    /// </summary>
    [Theory]
    [InlineData("noads", new[] { "noads", "iap3_2" })]
    [InlineData("iap3", new[] { "noads", "iap3" })]
    public void What_is_owned_comes_back_on_a_new_device_and_hides_what_it_overlaps(string product, string[] shown)
    {
        // The cloud would bring the coins, too.
        WriteDataFile(FolderCloudSettings.FileName, """{ "offline": true }""");
        Start().Tap("CoinsMore");
        BuyCard(product);
        BuyCard("coins1");

        // Drops the saved game but not the store's account, so what is there after the next start
        // can come from the store's orders alone.
        Kill([]);
        Start().Tap("CoinsMore").Wait(0.3);
        // The bundle brings back both the runes and the freedom from ads, while noads brings back
        // just the latter. The coins stay at 0 because a used-up pack is not granted a second
        // time.
        Assert.Equal((true, product == "iap3", 0), (Logic.Ads, Logic.Iap1, Logic.Coins));
        Assert.Equal(shown, new[] { "noads", "noads2", "iap3", "iap3_2" }.Where(card => Interface.Find(card) is { InLayout: true }));
    }

    [Fact]
    public void The_catalogue_says_under_which_id_and_at_which_price_a_product_is_sold()
    {
        // Edits the catalogue as text. The replacement for 24.99 closes the number and adds a
        // field after it, so that product gets the price 3600 and the currency JPY.
        BrokenAssetTests.Spoil(StoreSubsystem.Catalogue, text => text.Replace(DunmerePurchaseCatalog.StorePrefix, "org.other.")
            .Replace("12.99", "4.5").Replace("24.99", @"3600, ""currency"": ""JPY"""));
        // Keeps the place of the changed assets, because Kill puts the usual root back and the
        // last start needs the changed one again.
        var changed = AssetFiles.Root;
        Start().Tap("CoinsMore").Step(2);
        // Without a currency the price is shown in dollars with two decimals. With one, the code
        // follows the number.
        Assert.Equal(("$4.50", "3600.00 JPY"), (TextOf("coins3Buy"), TextOf("coins4Buy")));
        Press("coins3").Wait(0.4);
        Assert.Equal("$4.50", TextOf("TestStorePrice"));
        Answer("buy").Step(4);
        BuyCard("noads");
        // The new price and id change nothing about the grant: coins3 still gives 8,000.
        Assert.Equal((8000, true), (Logic.Coins, Logic.Ads));
        Assert.Equal(["item=COINS_3;", "item=NO_ADS;"], Events["madePurchase"]);
        var sent = EventLog.Lines.Where(line => line.Name is "total_revenue" or "purchase").Select(line => line.Parameters).ToArray();
        // Asks for exactly four lines in this order: the revenue line and then the purchase line
        // of coins3, followed by the same pair for noads.
        Assert.Collection(sent,
            line => Assert.Contains(@"amount=4.5 item=""COINS_3"" category=""COINS""", line),
            line => Assert.Contains(@"product_id=""org.other.coins3""", line),
            line => Assert.Contains(@"item=""NO_ADS""", line),
            line => Assert.Contains(@"product_id=""org.other.disableads""", line));

        Kill([]);
        Assert.NotEqual(changed, AssetFiles.Root);
        // The order was made under "org.other." but this start reads the usual catalogue, so
        // ownership has to be recognised across the two prefixes.
        Start();
        Assert.True(Logic.Ads, "It is owned under the old id, too.");
        Kill([]);
        AssetFiles.Root = changed;
        Start();
        Assert.True(Logic.Ads, "And under the new one.");
    }

    [Fact]
    public void An_order_outlasts_a_mistake_in_the_catalogue()
    {
        // One order is paid but not yet granted, the other is already settled. The first must not
        // be lost and the second must still count.
        WriteAccount(Order("coins1", TestOrderState.Paid), Order("disableads", TestOrderState.Confirmed));
        BrokenAssetTests.Spoil(StoreSubsystem.Catalogue, text => text + "?");
        var spoilt = AssetFiles.Root;
        // Five starts are more than the four after which an order that cannot be granted is given
        // up, so starts with an unreadable catalogue must not count towards that. Kill stands in
        // the loop header and runs after each round; it also resets the root, which is why the
        // body sets it again.
        for (var start = 0; start < 5; start++, Kill())
        {
            AssetFiles.Root = spoilt;
            StartGameInHub(640, 360).Wait(1);
        }
        Start();
        Assert.Equal((1000, true, 0), (Logic.Coins, Logic.Ads, OpenOrders.Count));
    }

    [Fact]
    public void A_mistake_in_what_the_packs_hold_takes_neither_an_order_nor_an_ad()
    {
        WriteAccount(Order("coins1", TestOrderState.Paid));
        BrokenAssetTests.Spoil("settings/shop.json", text => text + "?");
        Start().UntilAdIsLoaded().Tap("CoinsMore").Step(2);
        // The paid order stays open instead of being closed with nothing granted, and the ad card
        // is locked so that nobody watches an ad for no reward.
        Assert.Equal((0, 1, false), (Logic.Coins, OpenOrders.Count, Interface.Find("coins0Buy")!.CanInteract));
        // Kill also brings the intact assets back, so the next start can grant the waiting order.
        Kill();
        Start().UntilAdIsLoaded().Tap("CoinsMore").Step(2);
        Assert.Equal((1000, 0, true), (Logic.Coins, OpenOrders.Count, Interface.Find("coins0Buy")!.CanInteract));
    }

    [Fact]
    public void Restoring_brings_what_another_device_has_bought_meanwhile()
    {
        WriteDataFile(TestStoreSettings.FileName, """{ "account": "shared/account.json" }""");
        Start();
        // Written after Start, so the running game has not seen this order and has to learn of it
        // through the restore.
        WriteAccount(Order("extra", TestOrderState.Confirmed));
        StandInPanel.Open();
        Game.Wait(0.3).Picture("store/panel").Tap("test_store_restore").Step(3);
        Assert.True(Logic.Iap4 && !Purchases.IsBusy);
    }

    [Theory, InlineData("cancel"), InlineData("fail")]
    public void A_purchase_that_comes_to_nothing_frees_the_shop_and_its_gear(string answer)
    {
        Start();
        // Orders the gear from the shop rather than from the board, and leaves the sheet open for
        // the answer.
        OrderGear(fromBoard: false);
        Answer(answer).Step(3);
        Assert.False(Purchases.IsBusy || Shows(nameof(HalfShutter)) || DirectGearOfferShopService.HasPendingPurchase);
        Assert.Equal((0, 0), (BoughtGear, Events["madePurchase"].Length));
    }

    [Fact]
    public void A_grant_that_fails_locks_only_its_product_until_the_order_comes_back()
    {
        Start();
        var amounts = Economy.crystalsIap;
        // Keeps the entries 0 to 4. Amounts are looked up by pack number, so crystals5 finds none
        // while crystals1 still works.
        Economy.shop.crystalsIap = amounts[..5];
        Buy("crystals5");
        Assert.Contains("Crystal pack grant data is unavailable.", Assert.Single(Warnings));
        // The failed grant adds nothing and locks its own product, so the player cannot pay again
        // for what is still owed.
        Assert.Equal((false, true, 0), (Purchases.CanRequest("crystals5"), Purchases.CanRequest("crystals1"), Logic.Crystals));

        // With the amounts back in place, the restore delivers the open order again; it is granted
        // once, for 3,800 crystals, and the lock goes.
        Economy.shop.crystalsIap = amounts;
        Purchases.RequestRestore();
        Game.Step(4);
        Assert.Equal((true, 3800, 0), (Purchases.CanRequest("crystals5"), Logic.Crystals, OpenOrders.Count));
    }

    [Fact]
    public void An_error_on_the_screen_after_the_grant_does_not_keep_the_order_open()
    {
        Start();
        // Throws when the coins change, which is after the grant. The order must close all the
        // same, or the next start would deliver it again.
        Logic.CoinsChanged += _ => throw new FormatException();
        Buy("coins1");
        Assert.Equal(["Purchase UI failed after durable fulfillment: FormatException"], Warnings);
        Assert.Equal((1000, 0), (Logic.Coins, OpenOrders.Count));
    }

    [Fact]
    public void Orders_that_cannot_be_granted_are_told_and_refunded_in_the_end()
    {
        // Whose they are is not asked of it.
        WriteDataFile(FolderCloudSettings.FileName, """{ "offline": true }""");
        // The same order is listed twice below and has one id, which is how the second is known as
        // a duplicate.
        var twice = Order("coins1", TestOrderState.Paid);
        var nameless = Order("coins2", TestOrderState.Paid);
        nameless.id = "";
        WriteAccount(twice, twice, nameless, Order("dragon", TestOrderState.Paid));
        Start();
        // The warnings come in the order of the account: the second coins1, the order without an
        // id, and the unknown product.
        Assert.Collection(Warnings,
            line => Assert.Contains("duplicate pending purchase ignored", line),
            line => Assert.Contains("Purchase transaction identity is required.", line),
            line => Assert.Contains("order contains unconfigured products", line));
        // The coins came once. The two orders still open are the nameless one and the dragon.
        Assert.Equal((1000, 2), (Logic.Coins, OpenOrders.Count));

        // Start above was the first. Both orders are still open after the first, second and third
        // start and gone after the fourth, without any coins for them.
        for (var start = 2; start <= 4; start++)
        {
            Assert.Equal(2, OpenOrders.Count);
            Kill();
            Start();
        }
        Assert.Equal((1000, 0, true), (Logic.Coins, OpenOrders.Count, Purchases.CanRequest("coins2")));
    }

    [Fact]
    public void What_is_owned_for_good_needs_no_order_id_and_does_not_count_without_one()
    {
        var nameless = Order("disableads_2", TestOrderState.Paid);
        nameless.id = "";
        WriteAccount(nameless);
        // The second start meets the same account again. The coins must stay at 2,500 and not
        // become 5,000, although there is no id to recognise the order by.
        for (var start = 1; start <= 2; start++, Kill())
        {
            Start();
            Assert.Equal((true, 2500, 0, 0), (Logic.IapNoAds2, Logic.Coins, OpenOrders.Count, Events["madePurchase"].Length));
            Assert.None(Warnings);
        }
    }

    /// <summary>
    /// The first case is a store that reports itself offline, the second an account file that
    /// breaks off in the middle of its JSON.
    /// </summary>
    [Theory]
    [InlineData(TestStoreSettings.FileName, """{ "offline": true }""")]
    [InlineData("test_store_account.json", """{ "orders": [{ """)]
    public void A_store_that_does_not_connect_is_tried_again_when_the_shop_opens(string file, string text)
    {
        WriteDataFile(file, text);
        Start();
        Assert.Contains("initialization failed", Assert.Single(Warnings));
        Game.Tap("CoinsMore").Wait(0.4).Picture("store/offline");
        Assert.True(Shows("NoStore") && !Interface.Find("coins1Buy")!.CanInteract);
        Assert.Equal("—", TextOf("coins1Buy"));

        // An empty object mends either file. The game is not restarted: closing the shop and
        // opening it again must be enough to connect.
        WriteDataFile(file, "{}");
        Game.Tap("ButtonClose").Step(2).Tap("CoinsMore");
        BuyCard("coins1");
        Assert.Equal(1000, Logic.Coins);
    }

    [Fact]
    public void A_store_that_drops_out_ends_the_purchase_and_sells_again_when_it_is_back()
    {
        Start().Tap("CoinsMore");
        Press("coins1").Until(() => Shows("test_store_buy"));
        Store.SetOnline(false);
        // The sheet was never answered. Losing the store has to end the purchase by itself, or the
        // shop would stay busy for good.
        Game.Step(3);
        Assert.Equal((false, PurchaseStoreState.Unavailable), (Purchases.IsBusy, Purchases.Service!.StoreState));
        Assert.Contains("store disconnected", Assert.Single(Warnings));
        Store.SetOnline(true);
        // The shop has stayed open since the break, so its cards must work again without a new
        // opening.
        BuyCard("coins1");
        Assert.Equal(1000, Logic.Coins);
    }

    /// <summary>
    /// Two products are configured, coins1 and noads. The first two cases have the right number of
    /// actions but not the right keys; the third is one short, and its message names the product
    /// left out.
    /// </summary>
    [Theory]
    [InlineData("coins1 coins1", "Purchase action map is incomplete or duplicated.")]
    [InlineData("coins1 dragon", "Purchase action map is incomplete or duplicated.")]
    [InlineData("coins1", "Configured SKU has no DM grant: noads")]
    public void Nothing_is_sold_while_a_product_has_no_grant_of_its_own(string granted, string mistake)
    {
        var actions = new DunmerePurchaseActions
        {
            service = new(),
            grants = new(),
            settings = new() { products = [new() { productId = "coins1" }, new() { productId = "noads" }] },
            actions = [.. granted.Split(' ').Select(key => new DunmerePurchaseActions.PurchaseAction(key, () => { }))],
        };
        Open(new SceneObject("Purchases") { Components = { actions } });
        Assert.EndsWith(mistake, Assert.Single(Errors));
        // A faulty set of actions must not become the instance that the rest of the game would buy
        // through.
        Assert.Null(DunmerePurchaseActions.Instance);
    }

    /// <summary>
    /// Takes the name used in the store, not that of the card: "disableads" is sold as noads and
    /// "extra" as iap4. The id follows from the product, so two orders of one product share it
    /// unless a test changes it.
    /// </summary>
    private static TestOrder Order(string product, TestOrderState state) =>
        new() { id = "order-of-" + product, product = DunmerePurchaseCatalog.StorePrefix + product, state = state };

    /// <summary>
    /// Replaces the whole account, so all orders a test needs go into one call.
    /// </summary>
    private static void WriteAccount(params List<TestOrder> orders) => new TestStoreAccount { orders = orders }.Write(AccountFile);

    /// <summary>
    /// Needs the shop open with the card in it. The four steps after the answer give the order time
    /// to be granted and closed before the caller checks.
    /// </summary>
    private void BuyCard(string card)
    {
        Press(card);
        Answer("buy").Step(4);
    }
}
