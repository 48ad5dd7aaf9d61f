using System.Diagnostics;
using static SDL.SDL3;

namespace Dunmere.Desktop.Tests;

/// <summary>Gives the process a display: the one that is there, or a virtual one of its own.</summary>
public sealed class VirtualDisplay : IDisposable
{
    private readonly Process? _server;

    public VirtualDisplay()
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }) return;
        _server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1920x1080x24 +extension GLX")
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        Name = ":" + _server.StandardOutput.ReadLine();
        // The window system asks the process itself, which doesn't see what .NET keeps as its environment.
        SDL_setenv_unsafe("DISPLAY", Name, 1);
    }

    public string? Name { get; }

    public void Dispose()
    {
        _server?.Kill();
        _server?.WaitForExit();
        _server?.Dispose();
    }
}
