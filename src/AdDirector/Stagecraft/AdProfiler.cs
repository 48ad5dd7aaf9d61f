using System.Diagnostics;

namespace AdDirector;

/// <summary>Names the costly stretches of a frame for a tracing tool. Without one listening it costs nothing.</summary>
internal static class AdProfiler
{
    private static readonly ActivitySource Source = new("AdDirector");

    public static IDisposable? Scope(string name) => Source.StartActivity(name);
}
