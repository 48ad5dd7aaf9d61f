/*
 * Plays purchases through the running game against the test store and checks that goods, revenue
 * report and purchase count come out as one. Most tests order through Order, answer the store's
 * sheet, disturb the run by a kill, a slot change, a cloud copy or a full disk, and end in
 * AssertArrived. Saved preferences, the store's account file and the cloud folder outlive a kill,
 * so crashes and second devices are staged by putting older contents back before the next Start.
 * Step 50 marks the copy in the cloud, and reaching it proves that the copy was taken over.
 */
namespace Dunmere.Tests;

/// <summary>What is paid is granted and counted once, whatever comes between the payment and its confirmation.</summary>
public sealed class ExactlyOnceTests : StoreTest
{
    private const string ShopGear = "gear in the shop", BoardGear = "gear on the board";

    public static TheoryData<string> Goods => ["coins1", "noads2", ShopGear, BoardGear];

    [Theory, MemberData(nameof(Goods))]
    public void The_game_may_be_killed_at_any_step(string goods)
    {
        // The cloud would know in an earlier moment what came later.
        WriteDataFile(FolderCloudSettings.FileName, """{ "offline": true }""");
        Start();
        Order(goods);
        Game.Until(() => Shows("test_store_buy"));
        var moments = new List<(Dictionary<string, Preference> Entries, string Account, int Reports)>();
        // Set before the answer, so that saves in the middle of a frame are caught as well as the
        // state between frames. Nothing is remembered from before the answer, so each moment can
        // be expected to end in arrival.
        Saved.AfterSave = Remember;
        Scenes.Find<TestStoreSheet>()!.Answer(TestStoreChoice.Buy);
        for (var frame = 0; frame < 4; frame++, Game.Step()) Remember();
        Assert.True(moments.Count >= 3, "Paid, granted and confirmed are three moments at least.");

        foreach (var (entries, account, reports) in moments)
        {
            Kill(entries);
            File.WriteAllText(AccountFile, account);
            Start();
            AssertArrived(goods, reports);
        }
        Assert.None(Errors);

        void Remember()
        {
            var now = (Saved.Lasting, File.ReadAllText(AccountFile), Reports);
            // The tuples compare the dictionary by reference, so a moment is skipped only if
            // Lasting gave the same instance again and account and reports are equal too.
            if (!moments.Contains(now)) moments.Add(now);
        }
    }

    [Theory, MemberData(nameof(Goods))]
    public void An_order_that_is_paid_later_arrives_in_another_run(string goods)
    {
        Start();
        Order(goods);
        Answer("later").Step(4);
        Assert.False(Purchases.IsBusy || Shows(nameof(HalfShutter)));

        Kill();
        Start().Time.Advance(TimeSpan.FromHours(5));
        Game.Wait(1.5);
        Assert.Equal(0, Received(goods));
        // A deferred gear order blocks the next gear offer, while an open order for coins1 or
        // noads2 leaves it free.
        Assert.Equal(goods is not (ShopGear or BoardGear), Purchases.CanRequest("gear_offer"));
        Store.CompleteDeferredOrders();
        Game.Step(4);
        AssertArrived(goods);
    }

    [Theory, MemberData(nameof(Goods))]
    public void An_open_order_waits_for_a_slow_cloud_copy(string goods)
    {
        Start();
        Order(goods);
        Answer("later").Step(4);
        // Taken before SaveAheadInCloud sets the step to 50 in this process. After a kill back to
        // these entries, a step of 50 has to come from the cloud.
        var thisDevice = Saved.Lasting;
        SaveAheadInCloud();
        Store.CompleteDeferredOrders();

        Kill(thisDevice);
        WriteDataFile(FolderCloudSettings.FileName, """{ "delaySeconds": 2 }""");
        Start().Until(() => Logic.Step == 50 && IsInHub && !ResetGuard.IsResetting, what: "The cloud copy").Wait(1);
        AssertArrived(goods);
    }

    [Theory, MemberData(nameof(Goods))]
    public void A_payment_while_a_cloud_copy_arrives_is_granted_on_top_of_it(string goods)
    {
        Start();
        Order(goods);
        Game.Until(() => Shows("test_store_buy"));
        SaveAheadInCloud();
        Logic.Step = 20;
        SocialManager.instance!.LoadGame();
        Game.Until(() => ResetGuard.IsResetting);
        // The payment falls into the time in which the state is being replaced. A grant written
        // only to the outgoing state would vanish with it.
        Scenes.Find<TestStoreSheet>()!.Answer(TestStoreChoice.Buy);
        Game.Step(2);
        Assert.False(Purchases.IsBusy);

        Game.Until(() => !ResetGuard.IsResetting && IsInHub).Wait(1);
        Assert.Equal(50, Logic.Step);
        AssertArrived(goods);
    }

    [Theory]
    [InlineData("coins1", "buy"), InlineData("noads2", "buy"), InlineData(ShopGear, "buy"), InlineData(BoardGear, "buy")]
    [InlineData("coins1", "later"), InlineData("noads2", "later"), InlineData(ShopGear, "later"), InlineData(BoardGear, "later")]
    public void What_is_ordered_here_comes_on_top_of_a_copy_that_another_device_has_left(string goods, string choice)
    {
        Start();
        SaveAheadInCloud();
        Logic.Step = 20;
        Order(goods);
        Answer(choice).Step(4);

        // Read before the kill, because Reports covers just the present run. An order bought at
        // once may be reported in the first run and a deferred one in the second; the sum has to
        // be one either way.
        var reports = Reports;
        Kill();
        Start().Until(() => Logic.Step == 50 && IsInHub && !ResetGuard.IsResetting, what: "The cloud copy").Wait(1);
        Store.CompleteDeferredOrders();
        Game.Step(4);
        AssertArrived(goods, reports);
    }

    [Theory, InlineData(ShopGear), InlineData(BoardGear)]
    public void Gear_waits_in_the_slot_in_which_it_was_ordered(string goods)
    {
        Start();
        Order(goods);
        Answer("later").Step(4);
        ChangeSlot("new");
        Store.CompleteDeferredOrders();
        Game.Step(4);
        // Paid, but neither granted nor confirmed: the order stays open while another slot is in
        // play, and meanwhile blocks gear offers but not coins1.
        Assert.Equal((0, 1), (BoughtGear, OpenOrders.Count));
        Assert.Equal((false, true), (Purchases.CanRequest("gear_offer"), Purchases.CanRequest("coins1")));

        ChangeSlot("");
        Assert.Equal((1, 0), (BoughtGear, OpenOrders.Count));
    }

    [Theory]
    [InlineData("coins1", false), InlineData("noads2", false), InlineData("coins1", true), InlineData("noads2", true)]
    public void Currency_that_is_paid_later_goes_to_the_hero_who_has_ordered_it(string goods, bool isKilledAtTheSheet)
    {
        Start();
        Order(goods);
        if (isKilledAtTheSheet)
        {
            // Order has saved the request, but the answer is still to come. Going back to these
            // entries leaves a deferred order in the store of which the preferences know no more
            // than the request.
            var noted = Saved.Lasting;
            Answer("later").Step(4);
            Kill(noted);
            Start();
        }
        else
        {
            Answer("later").Step(4);
        }
        ChangeSlot("new");
        Store.CompleteDeferredOrders();
        Game.Step(4);
        // Unlike gear, currency is confirmed while another hero plays: no order is open, yet he
        // gets nothing. The amount shows up when the slot that ordered it is opened.
        Assert.Equal((0, 0, 0), (Logic.Coins, Logic.Crystals, OpenOrders.Count));

        ChangeSlot("");
        AssertArrived(goods);
    }

    [Theory, InlineData("coins1", "later"), InlineData("noads2", "later"), InlineData("noads2", "buy")]
    public void Another_device_that_hears_of_it_first_knows_whose_order_it_is(string goods, string choice)
    {
        Logic.Step = 1;
        Start();
        Prefs.Save();
        // These entries know neither the new slot nor the order, so a run that starts from them
        // stands for a second device on the same account and cloud.
        var otherDevice = Saved.Lasting;
        ChangeSlot("new");
        Order(goods);
        Answer(choice).Wait(0.5);
        Kill(otherDevice);
        Start();
        Store.CompleteDeferredOrders();
        Game.Step(4);
        Assert.Equal(("", 0, 0), (Logic.progressSlot, Logic.Coins, Logic.Crystals));
        ChangeSlot("new");
        Assert.Equal((1, 0), (Received(goods), OpenOrders.Count));
    }

    [Theory, InlineData("coins1"), InlineData("noads2")]
    public void Another_device_that_runs_already_asks_the_cloud_whose_order_it_is(string goods)
    {
        Logic.Step = 1;
        Start();
        Prefs.Save();
        var (otherDevice, cloud) = (Saved.Lasting, Path.Combine(Platform.DataFolder, "Cloud"));
        ChangeSlot("new");
        Order(goods);
        Answer("later").Wait(0.5);
        Kill(otherDevice);
        // With the folder out of the way, this device starts without the copy that could tell
        // whose the order is. The start has to make a new folder, or Delete would throw, and that
        // one must go because Move does not overwrite.
        Directory.Move(cloud, cloud + " later");
        Start();
        Directory.Delete(cloud, recursive: true);
        Directory.Move(cloud + " later", cloud);
        Store.CompleteDeferredOrders();
        Game.Wait(1);
        Assert.Equal(("", 0, 0), (Logic.progressSlot, Logic.Coins, Logic.Crystals));
        ChangeSlot("new");
        Assert.Equal((1, 0), (Received(goods), OpenOrders.Count));
    }

    [Fact]
    public void What_is_bought_during_a_battle_brings_no_copy_that_would_end_it()
    {
        FallWhileTheCloudIsAhead();
        Buy("noads2");
        Game.Wait(1);
        // The crystals are granted at once, but the step is still 20 and the defeat menu still
        // stands, so the copy with step 50 has been held back.
        Assert.Equal((20, 120, true), (Logic.Step, Logic.Crystals, Menus.loseMenu!.onScene));
        GoHome();
        AssertArrived("noads2");
    }

    [Fact]
    public void What_another_device_has_ordered_waits_for_the_end_of_a_battle()
    {
        FallWhileTheCloudIsAhead();
        var product = DunmerePurchaseCatalog.StorePrefix + "coins1";
        // Written to the account file alone: no request for it was saved here, so the preferences
        // can't tell whose it is.
        var order = new TestOrder { id = "from another device", product = product, state = TestOrderState.Deferred };
        new TestStoreAccount { orders = [order] }.Write(AccountFile);
        Store.CompleteDeferredOrders();
        Game.Wait(1);
        Assert.Equal((20, 0, true), (Logic.Step, Logic.Coins, Menus.loseMenu!.onScene));
        GoHome();
        AssertArrived("coins1");
    }

    [Fact]
    public void The_cloud_learns_whose_an_order_is_that_was_made_before_it_answered()
    {
        Logic.Step = 1;
        Start();
        Prefs.Save();
        var otherDevice = Saved.Lasting;
        ChangeSlot("new");
        Kill();
        WriteDataFile(FolderCloudSettings.FileName, """{ "delaySeconds": 5 }""");
        Start();
        WriteDataFile(FolderCloudSettings.FileName, "{}");
        // Ordered while the cloud is still silent. The wait of 10 seconds outlasts its delay of 5,
        // so the owner can be noted there before the kill.
        Order("coins1");
        Answer("later").Wait(10);
        Kill(otherDevice);
        Start();
        Store.CompleteDeferredOrders();
        Game.Wait(1);
        Assert.Equal(("", 0), (Logic.progressSlot, Logic.Coins));
        ChangeSlot("new");
        AssertArrived("coins1");
    }

    [Fact]
    public void A_request_that_came_to_nothing_has_no_say_in_whose_the_next_order_is()
    {
        Start();
        Order("coins1");
        // The sheet is never answered, so the saved request has no order behind it. Were it still
        // believed later, the coins would go to the first slot and not to the one that is open.
        Kill();
        Start();
        ChangeSlot("new");
        var order = new TestOrder { id = "from another device", product = DunmerePurchaseCatalog.StorePrefix + "coins1" };
        new TestStoreAccount { orders = [order] }.Write(AccountFile);
        Purchases.RequestRestore();
        Game.Wait(1);
        AssertArrived("coins1");
    }

    [Theory, InlineData(ShopGear), InlineData(BoardGear)]
    public void Gear_that_one_hero_never_paid_does_not_take_the_payment_of_another(string goods)
    {
        Start();
        Order(goods);
        Answer("later").Step(4);
        ChangeSlot("new");
        // The first hero's order ends unpaid while his slot is closed, and then the second orders
        // the same goods. The payment that follows is the second's, though both slots have asked
        // for one.
        Store.LapseDeferredOrders();
        Game.Step(4);
        Logic.FirstTime = true;
        Order(goods);
        Answer("later").Step(4);

        ChangeSlot("");
        Assert.False(DirectGearOfferShopService.HasPendingPurchase || Economy.chest.Exists(DataManager.IsHeldForPurchase));
        Store.CompleteDeferredOrders();
        Game.Step(4);
        Assert.Equal((0, 1), (BoughtGear, OpenOrders.Count));
        ChangeSlot("new");
        Assert.Equal((1, 0), (BoughtGear, OpenOrders.Count));
    }

    [Fact]
    public void An_order_that_was_granted_in_one_slot_is_not_granted_in_the_next()
    {
        Start();
        Purchases.RequestPurchase("coins1");
        Game.Until(() => Shows("test_store_buy"));
        Scenes.Find<TestStoreSheet>()!.Answer(TestStoreChoice.Buy);
        // Read before another frame runs, while the order is still unconfirmed. Put back later, it
        // makes the store offer a granted order again with another slot open, so the record of the
        // grant has to be found from there too.
        var unconfirmed = File.ReadAllText(AccountFile);
        ChangeSlot("new");
        Prefs.Save();

        Kill();
        File.WriteAllText(AccountFile, unconfirmed);
        Start();
        Assert.Equal((0, 0), (Received("coins1"), OpenOrders.Count));
        ChangeSlot("");
        Assert.Equal(1, Received("coins1"));
    }

    [Theory, InlineData("while it is full"), InlineData("with the first save after that"), InlineData("never")]
    public void An_order_is_not_confirmed_while_a_full_disk_keeps_its_grant_from_being_saved(string killed)
    {
        Start();
        Prefs.Save();
        Saved.IsFull = true;
        Buy("coins1");
        Game.Wait(PreferenceStore.AutoSaveSeconds + 1);
        Assert.Equal((1, false, false), (OpenOrders.Count, Purchases.IsBusy, Purchases.CanRequest("coins1")));
        Assert.Equal(0, Reports);

        if (killed != "while it is full")
        {
            Saved.IsFull = false;
            Game.Until(() => !Saved.IsFailing);
            // The first save that succeeds carries the grant, but report and confirmation are
            // still to come. A kill right here leaves both to the next run, which must not add the
            // coins again.
            Assert.Equal((0, 1), (Reports, OpenOrders.Count));
        }
        if (killed == "never")
        {
            Game.Wait(1);
        }
        else
        {
            Kill();
            Start();
        }
        AssertArrived("coins1");
        Assert.True(Purchases.CanRequest("coins1"));
    }

    [Theory, InlineData(ShopGear, true), InlineData(ShopGear, false), InlineData(BoardGear, true), InlineData(BoardGear, false)]
    public void Gear_that_is_never_paid_can_be_ordered_again(string goods, bool isKilledAtTheSheet)
    {
        Start();
        Order(goods);
        if (isKilledAtTheSheet)
        {
            Kill();
            Start();
        }
        else
        {
            Answer("later").Step(4);
            Assert.DoesNotContain(Economy.chest, Economy.CanClaimGearOfferWithCrystals);
            Store.LapseDeferredOrders();
            Game.Step(3);
        }
        // A kill at the open sheet and a lapse after deferral both have to release the gear that
        // was held.
        Assert.False(DirectGearOfferShopService.HasPendingPurchase || Economy.chest.Exists(DataManager.IsHeldForPurchase));
        Assert.Equal((0, true), (BoughtGear, Purchases.CanRequest("gear_offer")));
    }

    private static void Order(string goods)
    {
        if (goods is ShopGear or BoardGear) OrderGear(goods == BoardGear);
        else Assert.True(Purchases.RequestPurchase(goods));
        // Saved at once, so that a kill right after this, or a test that reads Saved.Lasting,
        // finds the request.
        Prefs.Save();
    }

    /// <param name="reports">Those of earlier runs.</param>
    private static void AssertArrived(string goods, int reports = 0)
    {
        // Goods, open orders, revenue report and purchase count are compared apart, since each
        // could be doubled or lost without the others.
        Assert.Equal((1, 0), (Received(goods), OpenOrders.Count));
        Assert.Equal((1, 1), (reports + Reports, AnalyticsSegmentationService.GetEffectivePurchaseCountTotal()));
    }

    /// <summary>Of revenue, in this run.</summary>
    private static int Reports => EventLog.Lines.Count(line => line is { Channel: "bytebrew", Name: "purchase" });

    /// <summary>
    /// Counts deliveries and not amounts: 1000 coins give 1 and a double grant gives 2. Crystals
    /// without the Ads flag count as 0, so half of noads2 doesn't pass as arrived.
    /// </summary>
    private static double Received(string goods) => goods switch
    {
        "coins1" => Logic.Coins / 1000.0,
        "noads2" => Logic.Ads ? Logic.Crystals / 120.0 : 0,
        _ => BoughtGear,
    };

    private void FallWhileTheCloudIsAhead()
    {
        Logic.Step = 20;
        Start();
        LoseABattle();
        SaveAheadInCloud();
        Logic.Step = 20;
    }

    /// <summary>Where the copy is taken over.</summary>
    private void GoHome()
    {
        Menus.UnloadActiveBattle();
        Game.Until(() => Logic.Step == 50 && IsInHub).Wait(1);
    }

    /// <summary>As another device does: this one hasn't seen that copy.</summary>
    private void SaveAheadInCloud()
    {
        // The write answers through a callback, so frames are run until it has succeeded. The step
        // stays at 50 afterwards; callers put it back or kill the run.
        var isSaved = false;
        Logic.Step = 50;
        new CloudRequests(new FolderGameServices(Platform.DataFolder), false).Overwrite(success => isSaved = success);
        Game.Until(() => isSaved);
    }

    private void ChangeSlot(string slot)
    {
        Game.Step(4);
        // Opening a slot brings a new DataManager. Without the old one to compare with, the wait
        // would end at once on the instance that is still there.
        var old = Economy;
        new SaveSlot(slot).BT_Open();
        Game.Until(() => DataManager.instance is { } economy && economy != old).Wait(1.5);
    }
}
