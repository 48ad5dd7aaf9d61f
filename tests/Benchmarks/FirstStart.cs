namespace Dunmere.Benchmarks;

/// <summary>A new player, for whom every sound is rendered first: his hub under the guide's veil, and his first battle.</summary>
internal sealed class FirstStart : Measure
{
    /// <summary>Longer than a track takes to be rendered.</summary>
    private const double Rendering = 12;

    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(Journey.Newcomer, isFirstStart: true);
        var most = Memory.Now;
        Wait();
        if (UpgraderMenu.instance!.Guide.Current is not { IsNew: true }) throw new InvalidOperationException("The guide teaches nothing.");
        var hub = game.Watch();
        Journey.IntoBattle(game.Frame, 0);
        Wait();
        return
        [
            .. hub.OfScreen("A new player's hub under the guide's veil"),
            .. most.Figures("Most private memory, to the end of his first battle"),
        ];

        void Wait()
        {
            for (var second = 0; second < Rendering; second++)
            {
                game.Wait(1);
                most = Memory.Most(most, Memory.Now);
            }
        }
    }
}
