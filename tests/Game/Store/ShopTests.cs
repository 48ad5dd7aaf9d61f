/*
 * Checks what the shop, its promos and its notices show and how they lead back to the place they
 * were opened from. The tests set the player's progress and balances first, start the game, open
 * the shop from the hub or from a popup, and then look at the layout, the visible labels and the
 * balances. Remote settings are changed after Start, when their instance exists, but before the
 * shop or promo that reads them opens.
 */
using vendrel.localization;

namespace Dunmere.Tests;

public sealed class ShopTests : StoreTest
{
    /// <summary>
    /// Looks the list up on each use, so it does not hold on to a widget from an earlier start.
    /// </summary>
    private static Scroll List => (Scroll)Interface.Find("ShopList")!;

    /// <summary>
    /// Tries all languages at 4:3, where the width is tightest, and two of them at 16:9 as well.
    /// </summary>
    [Theory, InEveryLanguage(1440, 1080)]
    [InlineData("EN", 1920, 1080)]
    [InlineData("DE", 1280, 720)]
    public void The_shop_and_every_promo_have_room_for_their_words(string language, int width, int height)
    {
        (Logic.Step, Logic.Coins, Logic.Crystals, Logic.CoinsActive, Logic.Iap2) = (20, 1240, 130, 1, true);
        Start(width, height);
        DunmereLanguagePresentation.Instance!.RequestLanguage(language);
        // Text measured before the font of the language is ready would have the wrong size.
        Game.Until(() => LocalizationFontRuntime.IsPreparedForLanguage(language));
        Game.Wait(0.2).Picture($"store/{language}-hub").Tap("CoinsMore").Until(() => Shows("gear_offerBuy"));
        foreach (var part in new[] { "CoinsSection", "CrystalsSection", "DirectGearOfferShopSection", "SpecialsSection" })
        {
            List.Center(Interface.Find(part)!);
            Game.Wait(0.4).Picture($"store/{language}-{part}");
        }
        ((Widget)Shop.Object).AllWidgets<Label>().Single(label => label.Name == "GearWaits").Active = true;
        // The notice for unpaid gear was just switched on by hand, as no order waits here. One
        // step lays it out before it is measured.
        Game.Step();
        TextFit.Check(Shop);
        Shop.Hide();
        foreach (var type in Enum.GetValues<PromoMenu.Type>())
        {
            Assert.True(Promo.TryShowOffer(type));
            Game.Wait(0.5);
            if (type <= PromoMenu.Type.Crystals2) Game.Picture($"store/{language}-promo-{type}");
            // Each promo sells one thing, so exactly one card may be active in it.
            Assert.Single(((Widget)Promo.Object).AllWidgets<ShopCard>(includeInactive: false));
            TextFit.Check(Promo);
        }
        // These are text keys. Saying them directly spares the test from playing through each
        // situation that causes them.
        foreach (var excuse in new[] { "no_ad", "purchase_failed", "order_waits", "shop_no_store", "shop_gear_waits" })
        {
            Excuse.Say(excuse);
            Game.Wait(0.3).Picture($"store/{language}-{excuse}");
            TextFit.Check(Interface.Find(nameof(Excuse))!);
        }
        Assert.None(Errors);
    }

    [Fact]
    public void Gear_that_was_bought_lies_in_sight_when_the_shop_closes()
    {
        // Sixty items make the chest longer than its window, so new gear can land out of sight.
        Logic.SaveChestItems([.. Enumerable.Range(0, 60).Select(_ => new LootItemData { kind = LootItemKind.Coins, amount = 5 })]);
        Logic.Step = 20;
        Start();
        var board = Hub.chestSlots!;
        // Starts from one end of the list, so that the gear is in view later because the board
        // scrolled to it.
        board.Scroll.VerticalPosition = 0;
        Game.Tap("CoinsMore").Until(() => Shows("gear_offerBuy"));
        Press("gear_offer");
        Answer("buy").Until(() => BoughtGear == 1).Wait(1);
        Shop.Hide();
        Game.Wait(0.5).Picture("store/bought-gear");
        // The coins in the chest do not carry this flag, so it finds the bought piece.
        Assert.True(board.Scroll.Shows(board.chest.Find(cell => cell.currentItem is { prestigeCarryEligible: true })!));
    }

    [Fact]
    public void A_speed_up_that_is_too_dear_leads_to_the_shop_and_can_be_paid_afterwards()
    {
        (Logic.Step, Logic.Crystals, Logic.Rated, Logic.FoundBooster_4) = (20, 0, true, true);
        Logic.SetTimer("doubleDamage", 30);
        Start().Until(AbilityConfigService.IsUtilityConfigReady);
        // Uses up the rewarded speed-ups for this booster, which leaves crystals as the way to
        // hurry it.
        for (var ad = 0; ad < 20; ad++) RewardedSpeedupLimiter.RecordRewardedUsed("doubleDamage");
        Game.Tap("hub_boosters").Wait(1).Tap("doubleDamage hurry").Wait(0.6);
        var tooDear = ((Button)Interface.Find("SpeedupCrystals")!).Text;
        Game.Tap("SpeedupCrystals").Until(() => Shop.onScene, what: "The shop");
        Press("crystals1");
        Answer("buy").Until(() => Logic.Crystals > 0, what: "The crystals");
        // The shop is still open over the popup, and the button behind it must already know of the
        // new balance.
        Assert.NotEqual(tooDear, ((Button)Interface.Find("SpeedupCrystals")!).Text);
        Assert.Equal(1, Prefs.GetInt("has_made_purchase"));

        // The same button that led to the shop now takes the crystals and finishes the booster.
        Game.Wait(0.5).Tap("ButtonClose").Wait(0.6).Tap("SpeedupCrystals").Wait(0.6);
        Assert.Equal(BoosterState.Ready, Booster.Named("doubleDamage")!.State);
        Assert.None(Errors);
    }

    [Fact]
    public void Escape_over_the_payment_does_not_ask_behind_it()
    {
        Start();
        Assert.True(Purchases.RequestPurchase("crystals1"));
        Game.Until(() => Shows("test_store_buy"), what: "The sheet");
        // The key goes down while the sheet covers the menus. The check comes after the sheet has
        // closed, when a quit question opened beneath it would show.
        Input.KeyDown(Key.Escape);
        Answer("buy").Wait(1);
        Assert.False(Menus.quitMenu.onScene);
    }

    [Fact]
    public void The_second_no_ads_card_shows_the_bonus_that_it_brings()
    {
        Start();
        DunmereRemoteTuning.instance!.iap_offer_config_json =
            """{"promo":{"promo_noads_variant":"v2"},"grants":{"noads_v2":{"coins":700,"crystals":0}}}""";
        Assert.True(Promo.TryShowOffer(PromoMenu.Type.NoAds));
        Game.Wait(0.5);
        // The grant has 700 coins and 0 crystals, and the single text proves that the zero gets no
        // label of its own.
        Assert.Equal(["700"], TextsOf("NoAdsBonus"));
    }

    [Fact]
    public void Coins_and_crystals_that_come_together_are_told_one_below_the_other()
    {
        Start();
        Buy("noads2");
        Game.Wait(0.5).Picture("store/two-plates");
        var (coins, crystals) = (Interface.Find("reward")!, Interface.Find("rewardCrystalls")!);
        // With the middles at least one plate height apart, two plates of equal height cannot
        // overlap. Comparing the positions alone would let them touch.
        Assert.True(Math.Abs(coins.Middle.Y - crystals.Middle.Y) >= coins.RectSize.Height);
        Game.Wait(1.5);
        Assert.False(Shows("reward") || Shows("rewardCrystalls"));
    }

    [Fact]
    public void The_lessons_of_a_bundle_come_one_after_the_other()
    {
        Start();
        // Marks both lessons as not yet seen, so that the bundle has two to show.
        Logic.SetTutorial(14, 0);
        Logic.SetTutorial(15, 0);
        Buy("iap3");
        Game.Wait(0.5).Picture("store/bundle-lesson");
        // The second lesson must wait for the first to be closed, as two open at once would cover
        // each other.
        Assert.Equal((true, false), (Menus.busters4TutorialMenu!.onScene, Menus.busters5TutorialMenu!.onScene));
        Game.Tap("ok").Wait(0.5);
        Assert.Equal((false, true), (Menus.busters4TutorialMenu.onScene, Menus.busters5TutorialMenu.onScene));
        Game.Tap("ok").Wait(0.5).Tap("Play");
    }

    [Fact]
    public void The_shop_opens_at_the_currency_and_shows_buyers_the_largest_pack()
    {
        Start().Tap("CrystalsMore").Wait(0.3);
        // CrystalsMore has to scroll the list to the crystals, which puts the coins out of view.
        Assert.Equal((true, false), (List.Shows(Interface.Find("crystals1")!), List.Shows(Interface.Find("coins1")!)));
        Assert.False(Shows("crystals5"));
        Buy("crystals1");
        Assert.Equal((false, true), (Shows("crystals1"), Shows("crystals5")));
        // The pack gives 400 instead of 360, and 400 / 360 is about 1.11, hence "+11%". The text
        // of the new amount also holds the tag of its icon.
        Assert.Equal(["Pouch", "+11%", "360", "<sprite=15>400", "$6.99"], TextsOf("crystals2"));
    }

    [Fact]
    public void Crystals_are_changed_for_coins_and_too_few_lead_to_more()
    {
        Logic.Crystals = 130;
        Start().Tap("CoinsMore");
        // What the plates promise on top of the smallest pack is true.
        for (var pack = 1; pack <= ShopSettings.PackCount; pack++)
            Assert.Equal(10 * Economy.coinsIapCrystalCost[pack], Economy.coinsIap[pack] - Economy.coinsIapExtra[pack]);
        // The first pack costs 100 crystals and gives 1,000 coins, ten for each, so 130 crystals
        // become 30.
        Press("exchange1");
        Assert.Equal((1000, 30), (Logic.Coins, Logic.Crystals));
        // The crystals come to where the hand still clicks.
        List.Center(Interface.Find("CoinsSection")!);
        // Taken once, before the clicks. The first click finds too few crystals and scrolls the
        // list, so the later ones hit whatever has moved to this spot.
        var place = Interface.ToPixels(Interface.Find("exchange1Buy")!.Middle);
        for (var click = 0; click < 8; click++)
        {
            Game.Wait(0.07);
            // Sends the raw pointer instead of Press, which would look for the card at its new
            // place and miss the point of the test.
            Input.PointerMove(place);
            Input.PointerDown(place);
            Input.PointerUp(place);
        }
        Game.Wait(0.5).Picture("store/too dear");
        // No sheet may have opened: a hurried click must not start a purchase with real money.
        Assert.Equal((1000, 30, false), (Logic.Coins, Logic.Crystals, Shows("test_store_buy")));
        Assert.True(List.Shows(Interface.Find("crystals1Buy")!));

        (Logic.Crystals, Economy.shop.coinsIap) = (500, [100, 1000]);
        // The list of amounts now ends at entry 1, so the second pack has nothing to give. The 500
        // crystals would pay for it but must stay untouched.
        Press("exchange2");
        Assert.Equal(500, Logic.Crystals);
    }

    [Theory, InlineData("Coins", 100, 0), InlineData("Crystals", 0, 5)]
    public void An_ad_pays_a_little_and_then_the_card_waits_an_hour(string bar, int coins, int crystals)
    {
        (Logic.CoinsActive, Logic.PrestigeLevel) = (1, 1);
        // "Coins" leads to the card coins0 and the plate reward, "Crystals" to crystals0 and
        // rewardCrystalls.
        var (card, plate) = (bar.ToLowerInvariant() + "0", coins > 0 ? "reward" : "rewardCrystalls");
        Start().Wait(4);
        Assert.True(Shows(bar + "AdsNote"));
        Game.UntilAdIsLoaded().Tap(bar + "More");
        Press(card);
        Game.OpenAd().Until(() => AdWatching.ShownAd!.IsOver).Wait(1);
        // The ad has run to its end but is still open. The reward is announced after it closes,
        // where the player can see it.
        Assert.False(Shows(plate));
        Game.CloseAd().Wait(0.3);
        Assert.True(Shows(plate));
        Game.Wait(1.1).Picture("store/waiting-" + bar);
        Assert.Equal((coins, crystals), (Logic.Coins, Logic.Crystals));
        Assert.False(Interface.Find(card + "Buy")!.CanInteract || Shows(bar + "AdsNote"));
        // Each currency has its own wait: after the coin ad the expected pair is (false, true), so
        // the gem ad is still to be had.
        Assert.Equal((coins == 0, crystals == 0), (InAppCoins.IsCoinAdAvailable(), InAppGems.IsGemAdAvailable()));
        // Moves the game's clock on instead of waiting. The short wait after it lets the open shop
        // notice the change.
        Game.Time.Advance(TimeSpan.FromHours(1));
        Game.Wait(1.1);
        Assert.True(Interface.Find(card + "Buy")!.CanInteract);
    }

    [Fact]
    public void Gear_that_joins_the_list_puts_no_other_price_under_the_pointer()
    {
        Logic.Step = 20;
        Start().Tap("CoinsMore");
        var gear = Interface.Find("CrystalsSection")!.Parent!.Children.OfType<DirectGearOfferShopSectionView>().Single();
        Assert.False(gear.Active);
        // Holds back the loading of assets, so the shop stands open with its gear still on the
        // way.
        Assets.Fault = static _ => AssetFault.Hang;
        Game.Wait(1);
        Assert.False(gear.Active || Interface.Find("SpecialsSection")!.IsNew);
        Assets.Fault = null;
        Game.Until(() => gear.Active);
        // The arriving gear and the section it pushes down both count as new, while the crystals
        // above keep their place and do not.
        Assert.True(gear.IsNew && Interface.Find("SpecialsSection")!.IsNew && !Interface.Find("CrystalsSection")!.IsNew);
    }

    [Fact]
    public void Each_opening_reports_the_gear_once()
    {
        Logic.Step = 20;
        Start().Tap("CoinsMore").Wait(2.5);
        // Buying refreshes the shop while it is open, which must not count as another showing.
        Buy("coins1");
        Game.Wait(1.5);
        Assert.Equal(3, Events["gear_offer_shop_impression"].Length);
        Game.Tap("ButtonClose").Step(2).Tap("CoinsMore").Wait(1.5);
        // Three gear cards in each of two openings make six.
        Assert.Equal(6, Events["gear_offer_shop_impression"].Length);
    }

    [Fact]
    public void Gear_that_would_make_the_hero_weaker_says_so_on_its_card()
    {
        Logic.Step = 20;
        Start().Tap("CoinsMore").Wait(2.5);
        // Collects the labels while they are still hidden, so the same ones can be checked again
        // after the shop is reopened.
        var warnings = ((Widget)Shop.Object).AllWidgets<Label>().Where(label => label.Key == "shop_gear_weaker").ToList();
        Assert.DoesNotContain(warnings, label => label.ActiveInHierarchy);

        Game.Tap("ButtonClose");
        // Puts very strong gear into the four slots, so that whatever the shop offers is a step
        // down.
        for (var slot = 0; slot < 4; slot++) Economy.equippedItems[slot] = Gear((LootItemType)slot, 90_000);
        Game.Tap("CoinsMore").Wait(2.5);
        List.Center(Interface.Find("gear_offerBuy")!);
        foreach (var language in AssetFiles.Read<LocalizationConfig>("settings/LocalizationConfig.json").GetActiveLanguagesCopy())
        {
            DunmereLanguagePresentation.Instance!.RequestLanguage(language);
            Game.Wait(0.5).Picture($"store/weaker-{language}");
            // All three cards must warn, and the words must fit in each language the game offers.
            Assert.Equal((3, 3), (warnings.Count(label => label.ActiveInHierarchy), warnings.Count(label => label.Fits)));
        }
    }

    /// <summary>
    /// "close" leaves by the button, "gear" buys gear, which closes the shop, and "promo" is sent
    /// to a promo instead of the shop.
    /// </summary>
    [Theory, InlineData("close"), InlineData("gear"), InlineData("promo")]
    public void The_defeat_popup_waits_for_the_shop_and_works_again_after_it(string way)
    {
        Logic.Step = 20;
        Start();
        DunmereRemoteTuning.instance!.promo_shortage_config_json = way == "promo"
            ? """{"crystal_shortage":{"min_progress":1,"context_weights":{"resurrect":50}}}"""
            : "";
        while (LoseMenu.IsRewardedResurrectEnabled()) RewardedSpeedupLimiter.RecordRewardedUsed("resurrect");
        LoseABattle().Tap("ResurrectCoins").Wait(7).Picture("store/defeat-" + way);
        // The popup stays open beneath, and exactly one of promo and shop lies over it, depending
        // on the case.
        Assert.True(Menus.loseMenu!.onScene && Promo.onScene == (way == "promo") && Shop.onScene != Promo.onScene);

        if (way == "promo") Game.Tap("promo-crystals1Buy");
        else Press("crystals1");
        Answer("buy").Wait(0.3).Picture("store/defeat-paid-" + way);
        // The plate with the crystals must lie within the width of the screen, even with the popup
        // behind it.
        Assert.InRange(Interface.Find("rewardCrystalls")!.Middle.X, 0, Interface.Size.Width);
        if (way == "gear")
        {
            Press("gear_offer");
            Answer("buy");
        }
        else Game.Tap("ButtonClose");
        Game.Wait(0.2).Tap("ResurrectCoins").Until(() => !Menus.loseMenu.onScene, limit: 2, "The revival");
        // Crystals are counted after the revival was paid for. The minimum accepts a battle that
        // runs faster than normal but fails one left slowed or standing still.
        Assert.Equal((92, 1f), (Logic.Crystals, Math.Min(Clock.TimeScale, 1)));
    }

    /// <summary>
    /// Reads the active labels alone, so a hidden badge does not turn up in the expected texts.
    /// </summary>
    private static IEnumerable<string> TextsOf(string card) =>
        Interface.Find(card)!.AllWidgets<Label>(includeInactive: false).Select(label => label.Text);
}
