using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>The hall of a player who owns every look, in a real window.</summary>
internal sealed class GlamourHall : Measure
{
    private const int Frames = 300;

    public override IEnumerable<Figure> Run()
    {
        MenuManager.GiveFirstValues();
        Logic.FirstTime = true;
        Logic.SaveGlamourData(new()
        {
            items = GlamourCatalog.Read().items.ConvertAll(item => new GlamourItemState { id = item.id, level = 2 }),
        });
        using var window = new WindowHost("Benchmark", 1280, 720, waitForScreen: false);
        Phone.StartGame();
        while (!MenuManager.IsFirstInteractiveReady) window.RunFrame();
        for (var i = 0; i < 120; i++) window.RunFrame();

        var hall = MenuManager.instance!.glamourHallMenu!;
        yield return Open("Glamour hall until its first cells");
        hall.Hide();
        yield return Open("The same, opened again");

        var at = Interface.ToPixels(Interface.Find("GlamourList")!.Middle);
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < Frames; i++)
        {
            if (i % 20 == 0) Input.Wheel(at, i < Frames / 2 ? -4 : 4);
            window.RunFrame();
        }
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        yield return new("Its list while it scrolls", Frames / seconds, 100, "fps", IsLeast: true);
        yield return new("Its garbage", garbage / 1024.0 / Frames, 2, "KB/frame");

        Figure Open(string what)
        {
            var opened = Stopwatch.GetTimestamp();
            hall.Show();
            do window.RunFrame();
            while (!((Widget)hall.Object).AllWidgets<GlamourItemEntry>(includeInactive: false).Any());
            var figure = new Figure(what, Stopwatch.GetElapsedTime(opened).TotalMilliseconds, 100, "ms");
            for (var i = 0; i < 60; i++) window.RunFrame();
            return figure;
        }
    }
}
