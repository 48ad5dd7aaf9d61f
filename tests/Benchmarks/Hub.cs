namespace Dunmere.Benchmarks;

/// <summary>The hub of a hero with all his runes, by itself and under a popup.</summary>
internal sealed class Hub : Measure
{
    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(Journey.Veteran);
        game.Wait(6);
        if (RealGame.Menus.Screens.CoversGround) throw new InvalidOperationException("Something lies over the hub.");
        var plain = game.Watch();
        RealGame.Menus.settingsMenu!.Show();
        game.Wait(2);
        return [.. plain.OfScreen("Hub"), .. game.Watch().OfScreen("Hub under a popup")];
    }
}
