/*
 * Installs the few subsystems that events and ads need, in a scene of their own, and measures them
 * first idle and then sending. Both Idle and Send run untimed before they are measured. The
 * clean-up stands after the last figure, so it happens only if the caller enumerates to the end.
 */
using System.Diagnostics;

namespace Dunmere.Benchmarks;

/// <summary>An event on its way through both providers into the log, and the ads and analytics while nothing happens.</summary>
internal sealed class EventSpeed : Measure
{
    private const int Events = 4000, Frames = 1000;

    public override IEnumerable<Figure> Run()
    {
        Subsystem[] needed =
        [
            new EventLogStandIn(), new RemoteConfigStandIn(), new AdsStandIn(), new AnalyticsSubsystem(), new AdsSubsystem(),
        ];
        Phone.Reset();
        foreach (var subsystem in needed) subsystem.Install();
        Scenes.Define("Events", scene => Array.ForEach(needed, subsystem => subsystem.AddObjects(scene)));
        Scenes.Load("Events");
        Idle();

        // Counts this thread's allocations alone, over 1000 frames or 20 seconds of game time.
        var memory = GC.GetAllocatedBytesForCurrentThread();
        Idle();
        yield return new("Garbage of ads and analytics in a frame",
            (GC.GetAllocatedBytesForCurrentThread() - memory) / (double)Frames, 0, "B");

        // Five rounds send 20,000 events before the sixth is timed.
        for (var round = 0; round < 5; round++) Send();
        var start = Stopwatch.GetTimestamp();
        Send();
        yield return new("Sending an event", Stopwatch.GetElapsedTime(start).TotalMicroseconds / Events, 50, "µs");
        Phone.Reset();
        Directory.Delete(Platform.DataFolder, recursive: true);
    }

    private static void Idle()
    {
        for (var i = 0; i < Frames; i++) GameLoop.Step(0.02);
    }

    private static void Send()
    {
        // The running number makes each event of a round differ from the one before.
        for (var i = 0; i < Events; i++) DunmereAnalyticsEvents.TrackCrystalsSpend("resurrect", 35, i, "resurrect", "loseMenu");
    }
}
