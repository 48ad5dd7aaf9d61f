/*
 * Opens the shop in a newcomer's game and reports its pace while it scrolls.
 */
namespace Dunmere.Benchmarks;

/// <summary>The shop with all its sections.</summary>
internal sealed class ShopList : Measure
{
    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(() =>
        {
            Journey.Newcomer();
            Logic.Step = 20;
        });
        // The shop is shown only once coins can be bought, so the list is measured with its offers
        // ready.
        game.Until(() => DunmerePurchaseActions.Instance?.CanRequest("coins1") is true);
        RealGame.Menus.coinsShopMenu!.Show();
        game.Wait(2);
        return game.Scroll(Interface.Find("ShopList")!).OfScreen("The shop while it scrolls");
    }
}
