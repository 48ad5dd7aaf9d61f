namespace Dunmere.Benchmarks;

/// <summary>The shop with all its sections, in a real window.</summary>
internal sealed class ShopList : Measure
{
    public override IEnumerable<Figure> Run()
    {
        MenuManager.GiveFirstValues();
        (Logic.FirstTime, Logic.Step) = (true, 20);
        using var window = new WindowHost("Benchmark", 1280, 720, waitForScreen: false);
        Phone.StartGame();
        while (DunmerePurchaseActions.Instance?.CanRequest("coins1") is not true || !MenuManager.IsFirstInteractiveReady) window.RunFrame();
        MenuManager.instance!.coinsShopMenu!.Show();
        for (var i = 0; i < 120; i++) window.RunFrame();
        return Scrolling.Measure(window, Interface.Find("ShopList")!, "The shop while it scrolls", 60);
    }
}
