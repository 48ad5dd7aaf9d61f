using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Dunmere.Desktop.Tests;

/// <summary>Gives the process, and those that it starts, a display of its own that nobody else touches.</summary>
public sealed class VirtualDisplay : IDisposable
{
    private readonly Process _server;

    public VirtualDisplay() : this(isDefault: true) { }

    internal VirtualDisplay(bool isDefault)
    {
        // Without -noreset the server begins anew after each last window, and refuses the next one meanwhile.
        _server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1920x1080x24 +extension GLX -noreset")
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        _server.BeginErrorReadLine();
        Name = ":" + (_server.StandardOutput.ReadLine() ?? throw new InvalidOperationException("Xvfb does not start."));
        if (isDefault) SetVariable("DISPLAY", Name);
    }

    public string Name { get; }

    /// <summary>Sets a variable of the environment for .NET, which keeps a copy of its own, and for all other libraries.</summary>
    public static void SetVariable(string name, string value)
    {
        Environment.SetEnvironmentVariable(name, value);
        _ = SetNative(name, value, overwrite: 1);
    }

    public void Dispose()
    {
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
    }

    [DllImport("libc", EntryPoint = "setenv")]
    private static extern int SetNative(string name, string value, int overwrite);
}
