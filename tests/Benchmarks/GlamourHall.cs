/*
 * Times how long the hall takes from Show to its first visible entry, once fresh and once after
 * being hidden, and then watches its list scroll. The order matters, since the second opening is
 * compared with the first.
 */
using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>The hall of a player who owns every look.</summary>
internal sealed class GlamourHall : Measure
{
    public override IEnumerable<Figure> Run()
    {
        using var game = new RealGame(Journey.Veteran);
        game.Wait(5);

        var hall = MenuManager.instance!.glamourHallMenu!;
        yield return Open("Glamour hall until its first cells");
        hall.Hide();
        yield return Open("The same, opened again");

        foreach (var figure in game.Scroll(Interface.Find("GlamourList")!).OfScreen("Its list while it scrolls")) yield return figure;

        Figure Open(string what)
        {
            var opened = Stopwatch.GetTimestamp();
            hall.Show();
            do game.Frame();
            while (!((Widget)hall.Object).AllWidgets<GlamourItemEntry>(includeInactive: false).Any());
            // The figure is taken before the wait, so the second of settling isn't counted.
            var waited = new Figure(what, Stopwatch.GetElapsedTime(opened).TotalMilliseconds, 100, "ms");
            game.Wait(1);
            return waited;
        }
    }
}
