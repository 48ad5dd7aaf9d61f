/*
 * Runs the game and checks which promo or shop comes up after a battle, at a shortage and from the
 * hub's button, and what holds a promo back. A return to the menu takes two steps in order:
 * SetPendingEntryContext notes how the battle ended, and TryShowReturnToMenuOffer uses that note.
 * Seeing wraps an action, reads off what it opened and closes it again, so one test can go through
 * several offers.
 */
using vendrel.purchases;
using static Dunmere.OfferDecisionService;

namespace Dunmere.Tests;

public sealed class PromoTests : StoreTest
{
    /// <summary>
    /// Runs before each test, as xUnit makes a new instance for each. Step 11 is enough for promos;
    /// at step 10 none comes.
    /// </summary>
    public PromoTests() => (Logic.Step, Logic.Coins, Logic.FoundBooster_3) = (11, 10, true);

    private static DunmereRemoteTuning Tuning => DunmereRemoteTuning.instance!;

    [Fact]
    public void A_promo_comes_after_a_battle_and_not_at_the_start()
    {
        Start().Wait(2);
        Assert.False(Promo.onScene);
        // Where an introduction has the screen first, the promo waits for the next return.
        for (var battle = 0; battle < 6 && !Promo.onScene; battle++) LoseABattle().Tap("LeaveDefeat").Until(() => IsInHub).Wait(1);
        Assert.Equal(Promo, Assert.Single(Scenes.FindAll<PopupMenu>()));
        Assert.Equal(["NO_ADS"], Events["View_Promo"]);
        Game.Tap("promo-noadsBuy");
        Answer("buy").Step(4);
        Assert.True(Logic.Ads);
    }

    [Fact]
    public void Close_scores_take_turns_and_an_interstitial_puts_its_remedy_first_once()
    {
        Logic.FoundBooster_1 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        Start().Wait(1);
        // A max_per_day of 0 lifts the limit and forbids nothing, or the four returns in a row
        // below would stay empty.
        Tuning.promo_return_config_json = """{"return":{"max_per_day":0,"cooldown_minutes":0}}""";
        // Plain returns alternate. After an interstitial NO_ADS comes first although it was just
        // shown, but a second interstitial doesn't repeat that, and COMBO has its turn.
        Assert.Equal(["COMBO", "NO_ADS", "NO_ADS", "COMBO"], new[] { false, false, true, true }.Select(Return));
        Logic.Step = 10;
        Assert.Equal("", Return(false));

        string Return(bool afterInterstitial) => Seeing(() =>
        {
            if (afterInterstitial) MarkPendingInterstitialShown();
            SetPendingEntryContext(OfferEntryContext.AfterWin);
            TryShowReturnToMenuOffer();
        });
    }

    /// <summary>
    /// The bundle iap3 still counts as cheaper with noads or iap1 owned, but not with iap1 and one
    /// more of its parts. For iap3_2, noads leaves the saving and iapxp ends it.
    /// </summary>
    [Theory]
    [InlineData("iap3", "", true), InlineData("iap3", "noads", true), InlineData("iap3", "iap1", true)]
    [InlineData("iap3", "iap1 iap2", false), InlineData("iap3", "iap1 noads", false)]
    [InlineData("iap3_2", "noads", true), InlineData("iap3_2", "iapxp", false)]
    public void A_bundle_calls_itself_cheaper_only_to_those_who_save_by_it(string bundle, string owned, bool isCheaper)
    {
        (Logic.Iap1, Logic.Iap2, Logic.IapXp) = (owned.Contains("iap1"), owned.Contains("iap2"), owned.Contains("iapxp"));
        Logic.Ads = owned.Contains("noads");
        Start();
        Tuning.iap_offer_config_json =
            $$"""{ "promo": { "promo_combo_variant": "{{(bundle == "iap3" ? "v1" : "v2")}}" } }""";
        Assert.True(Promo.TryShowOffer(PromoMenu.Type.Combo));
        Game.Wait(0.5);
        Assert.True(Shows("promo-" + bundle));
        Assert.Equal(isCheaper ? "Runes that never go out, and cheaper together." : "Runes that never go out.", TextOf("PromoPitch"));
    }

    [Fact]
    public void A_promo_never_lies_on_another_popup_and_keeps_its_moment()
    {
        Logic.FoundBooster_1 = Logic.FoundBooster_4 = Logic.FoundBooster_5 = true;
        Start().Wait(1);
        Shop.Show();
        SetPendingEntryContext(OfferEntryContext.AfterWin);
        Assert.False(TryShowReturnToMenuOffer());
        Shop.Hide();
        SetPendingEntryContext(OfferEntryContext.AfterDefeat);
        Assert.Equal("COMBO", Seeing(() => TryShowReturnToMenuOffer()));
        // The offer before this one used up the context, so a second call without a new one shows
        // nothing.
        Assert.Equal("", Seeing(() => TryShowReturnToMenuOffer()));
        Assert.False(MenuPresentationGate.IsBlocked);
    }

    [Fact]
    public void A_promo_that_has_no_price_yet_waits_for_the_next_return()
    {
        WriteDataFile(TestStoreSettings.FileName, """{ "offline": true }""");
        Start();
        Assert.Equal("", Seeing(Return));
        Game.Until(() => Purchases.Service!.StoreState == PurchaseStoreState.Failed, what: "The store's silence");

        // The game isn't started again: once the file has changed, the store has to come back
        // within the same run.
        WriteDataFile(TestStoreSettings.FileName, "{}");
        SetPendingEntryContext(OfferEntryContext.AfterWin);
        Game.Until(() => DunmerePurchaseActions.HasPrices, what: "The store");
        Assert.Equal("NO_ADS", Seeing(() => TryShowReturnToMenuOffer()));

        void Return()
        {
            SetPendingEntryContext(OfferEntryContext.AfterWin);
            TryShowReturnToMenuOffer();
        }
    }

    [Fact]
    public void A_new_battle_forgets_how_the_hero_was_revived()
    {
        // A mark left over from an earlier run would give the next defeat the wrong context, so it
        // has to be gone once a new battle stands.
        MarkRunResurrectUsed("crystals");
        Assert.Equal(OfferEntryContext.AfterDefeatAfterCrystalResurrect, ResolveDefeatExitContext());
        Start().Tap("Play").Until(() => Universe.instance is not null);
        Assert.Equal(OfferEntryContext.AfterDefeat, ResolveDefeatExitContext());
    }

    [Fact]
    public void A_shortage_brings_a_pack_to_payers_twice_and_not_right_after_one()
    {
        Start();
        Logic.LevelItemAvailable = 4;
        Assert.Equal("shop", Shortage());
        Buy("crystals2");
        Logic.Crystals = 40;
        Assert.Equal("shop", Shortage());
        // The end of a battle lifts the pause after the purchase. Then two packs come, and the
        // third time the shop opens.
        SetPendingEntryContext(OfferEntryContext.AfterDefeat);
        Assert.Equal(["CRYSTALS_3", "CRYSTALS_3", "shop"], new[] { Shortage(), Shortage(), Shortage() });

        // Forgets the packs already shown. Otherwise the shop would open because of the used-up
        // limit, and the two documents below would prove nothing.
        ResetDebugState();
        Tuning.promo_shortage_config_json = """{"crystal_shortage":{"packs":[]}}""";
        Assert.Equal("shop", Shortage());
        Tuning.promo_shortage_config_json = """{"crystal_shortage":{"min_progress":6}}""";
        Assert.Equal("shop", Shortage());

        string Shortage() => Seeing(() => Menus.OpenCurrencyShop(CurrencyShopTarget.Crystals, CurrencyOfferContext.Resurrect));
    }

    [Fact]
    public void The_button_in_the_hub_goes_through_what_is_not_owned_and_then_goes_away()
    {
        Logic.CoinsActive = 1;
        Start();
        Tuning.iap_offer_config_json = """{"promo":{"promo_noads_variant":"both"}}""";
        // With "both", the variants take turns from round to round: NO_ADS in the first, NO_ADS_V2
        // in the second.
        Assert.Equal(["EXTRA", "COMBO", "NO_ADS", "EXTRA", "COMBO", "NO_ADS_V2"],
            Enumerable.Range(0, 6).Select(_ => Seeing(() => Game.Step(2).Tap("Promo"))));
        foreach (var product in new[] { "iap4", "iap3" })
        {
            Game.Step(2).Tap("Promo").Wait(0.5).Tap($"promo-{product}Buy");
            Answer("buy").Step(4);
            Assert.False(Promo.onScene);
        }
        // No noads product was bought by itself, but iap3 covers it, so with iap4 owned too
        // nothing is left to offer.
        Assert.False(Shows("Promo"));
    }

    /// <summary>An offer is a strong step for the hero of its stage, at a price that his bosses and an ad or two have paid.</summary>
    [Theory, InlineData(4, 5), InlineData(5, 7), InlineData(7, 14), InlineData(9, 21)]
    public void The_offer_on_the_board_is_in_proportion(int stage, int level)
    {
        Start();
        (Logic.LevelItemAvailable, Logic.Level) = (stage - 1, level);
        var config = Economy.GetResolvedGearOfferConfig();
        Assert.True(config.rewarded_currency!.enabled);
        // An offer is rolled, so thirty are tried. The chest is emptied each time to make the new
        // one the first.
        for (var roll = 0; roll < 30; roll++)
        {
            Economy.chest.Clear();
            Assert.True(Economy.TrySpawnScheduledGearOffer("paid", config.paid!));
            var offer = Economy.chest[0];
            DataManager.GetBaseRange(level, offer.gearType, out _, out var bestFind, magic: false);
            Assert.InRange(offer.amount / (double)bestFind, 1.4, 6);
            // The cap grows by 5 crystals a stage: 25 at stage 4 and 50 at stage 9.
            Assert.InRange(offer.gearOffer!.crystalPrice, 1, 5 * (stage - 1) + 10);
        }
    }

    /// <summary>Which promo or shop something opens. It is closed again.</summary>
    private string Seeing(Action act)
    {
        act();
        // The event log grows over a test, so the last entry is the promo now open. It is read
        // before Hide, and both menus are hidden because an open popup would hold back the next
        // promo.
        var seen = Promo.onScene ? Events["View_Promo"][^1] : Shop.onScene ? "shop" : "";
        Promo.Hide();
        Shop.Hide();
        return seen;
    }
}
