using System.Diagnostics;
using Dunmere.Benchmarks;
using Dunmere.Desktop.Tests;

using var display = new VirtualDisplay();
GameLoop.Reset();
BattleBench.Define();
using var window = new WindowHost("Benchmark", waitForScreen: false);
Scenes.Load("Battle");
for (var i = 0; i < 60; i++) window.RunFrame();

var times = new double[300];
var garbage = GC.GetAllocatedBytesForCurrentThread();
for (var i = 0; i < times.Length; i++)
{
    var start = Stopwatch.GetTimestamp();
    window.RunFrame();
    times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
}
garbage = (GC.GetAllocatedBytesForCurrentThread() - garbage) / times.Length;
Console.WriteLine($"{1000 / times.Average():0} fps, slowest {times.Max():0.0} ms, median {times.Order().ElementAt(150):0.0}, garbage {garbage} B, memory {Process.GetCurrentProcess().WorkingSet64 >> 20} MB");
using var picture = window.Snapshot();
using (var data = picture.Encode(SkiaSharp.SKEncodedImageFormat.Png, 90)) File.WriteAllBytes("/tmp/dscratch/b.png", data.ToArray());
