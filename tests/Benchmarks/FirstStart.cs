using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>A new player, for whom every sound is rendered first: his hub under the guide's veil, and his first battle.</summary>
internal sealed class FirstStart : Measure
{
    /// <summary>Longer than a track takes to be rendered.</summary>
    private const double Rendering = 12;

    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(Journey.Newcomer, isFirstStart: true);
        game.Wait(Rendering);
        if (UpgraderMenu.instance!.Guide.Current is not { IsNew: true }) throw new InvalidOperationException("The guide teaches nothing.");
        var hub = game.Watch();
        Journey.IntoBattle(game.Frame, 0);
        game.Wait(Rendering);
        return
        [
            .. hub.OfScreen("A new player's hub under the guide's veil"),
            Memory.PrivateFigure("Private memory in his first battle", Memory.Now.Private),
            Memory.ResidentFigure("  resident", Memory.Now.Resident),
            Memory.ResidentFigure("  at most, since the start", Process.GetCurrentProcess().PeakWorkingSet64 / 1048576.0),
        ];
    }
}
