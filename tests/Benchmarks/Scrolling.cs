/*
 * Wheels a list in a window for 300 frames and turns the time and the allocations into two
 * figures, each with its target.
 */
using System.Diagnostics;

namespace Dunmere.Benchmarks;

internal static class Scrolling
{
    private const int Frames = 300;

    /// <summary>Wheels a list down and up again: its frame rate, and its garbage.</summary>
    public static Figure[] Measure(WindowHost window, Widget list, string what, double leastRate)
    {
        var at = Interface.ToPixels(list.Middle);
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < Frames; i++)
        {
            // Frames 0, 20 to 140 wheel down, eight times, and 160 to 280 up, seven times.
            if (i % 20 == 0) Input.Wheel(at, i < Frames / 2 ? -4 : 4);
            window.RunFrame();
        }
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        // Only this thread's allocations are counted, the one that runs the frames.
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        return
        [
            new(what, Frames / seconds, leastRate, "fps", IsLeast: true),
            new("Its garbage", garbage / 1024.0 / Frames, 2, "KB/frame"),
        ];
    }
}
