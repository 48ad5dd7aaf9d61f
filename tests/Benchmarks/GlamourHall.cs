using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>The hall of a player who owns every look, in a real window.</summary>
internal sealed class GlamourHall : Measure
{
    public override IEnumerable<Figure> Run()
    {
        MenuManager.GiveFirstValues();
        Logic.FirstTime = Logic.FoundComode = true;
        // Its introduction would open the hall before it is measured.
        Logic.SetTutorial(UpgraderMenu.GetFeatureUnlockTutorialId(FeatureUnlockPresentationId.Glamour), 1);
        Logic.SaveGlamourData(new()
        {
            items = GlamourCatalog.Read().items.ConvertAll(item => new GlamourItemState { id = item.id, level = 2 }),
        });
        using var window = new WindowHost("Benchmark", 1280, 720, waitForScreen: false);
        Phone.StartGame();
        while (!MenuManager.IsFirstInteractiveReady) window.RunFrame();
        // Five seconds in the hub, at the pace of a screen.
        for (var i = 0; i < 300; i++) window.RunFrame();

        var hall = MenuManager.instance!.glamourHallMenu!;
        yield return Open("Glamour hall until its first cells");
        hall.Hide();
        yield return Open("The same, opened again");

        foreach (var figure in Scrolling.Measure(window, Interface.Find("GlamourList")!, "Its list while it scrolls", 100))
            yield return figure;

        Figure Open(string what)
        {
            var opened = Stopwatch.GetTimestamp();
            hall.Show();
            do window.RunFrame();
            while (!((Widget)hall.Object).AllWidgets<GlamourItemEntry>(includeInactive: false).Any());
            var waited = new Figure(what, Stopwatch.GetElapsedTime(opened).TotalMilliseconds, 100, "ms");
            for (var i = 0; i < 60; i++) window.RunFrame();
            return waited;
        }
    }
}
