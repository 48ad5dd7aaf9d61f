/*
 * Binds real shop offers to the section's cards and checks what a player sees and what a purchase
 * asks for. The purchase actions are destroyed first, so the buttons stay locked, and the callback
 * given to BindOffers records the id in their stead. The art is loaded before binding, and a
 * picture is taken before the checks.
 */
namespace Dunmere.Tests;

/// <summary>The gear in the shop, on its cards.</summary>
public sealed class GearShopViewTests : GameTest
{
    [Fact]
    public void A_card_shows_its_gear_and_asks_the_store_for_it()
    {
        (Logic.Step, Logic.Level) = (8, 10);
        var game = StartGameInHub();
        DunmerePurchaseActions.Instance!.Object.Destroy();
        game.Step();
        var view = new DirectGearOfferShopSectionView { Anchor = Anchor.Center };
        Scenes.Active!.Add(new Canvas { Children = { view } });
        var offers = DirectGearOfferShopService.GetVisibleOffers();
        Run(EquipmentArtRuntime.BeginDirectGearShop(offers));
        var asked = "";
        view.SetTitle(DirectGearOfferShopService.GetTierDisplayName(null));
        // Only two offers go to three cards, so the last card has to switch itself off.
        view.BindOffers([.. offers.Take(2)], false, id => asked = id);
        game.Wait(0.5).Picture("gear-shop");

        var cards = view.AllWidgets<DirectGearOfferShopCard>().ToArray();
        Assert.Equal([true, true, false], cards.Select(card => card.Active));
        Assert.Contains(cards[1].AllWidgets<Label>(), label => label.Text == "Instant Power Boost I");
        Assert.DoesNotContain(cards[1].AllWidgets<Label>(includeInactive: false), label => label.Key == "shop_gear_weaker");
        // Without a store nothing can be bought.
        Assert.False(Assert.Single(cards[1].AllWidgets<Button>(includeInactive: false)).Interactable);
        // Called directly, since the locked button would not take a click.
        cards[1].BT_Purchase();
        Assert.Equal(offers[1].gearOffer!.id, asked);
        Assert.None(Errors);
    }
}
