using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Dunmere.Desktop.Tests;

/// <summary>Gives the process, and those that it starts, a display of its own that nobody else touches.</summary>
public sealed class VirtualDisplay : IDisposable
{
    /// <summary>Without the key in it, no other user of the machine can see the displays or press their keys.</summary>
    private static readonly string KeyFile = WriteKey();

    private readonly Process _server;

    public VirtualDisplay() : this(isDefault: true) { }

    internal VirtualDisplay(bool isDefault)
    {
        // Without -noreset the server begins anew after each last window, and refuses the next one meanwhile.
        _server = Process.Start(new ProcessStartInfo("Xvfb",
            ["-displayfd", "1", "-auth", KeyFile, "-screen", "0", "1920x1080x24", "+extension", "GLX", "-noreset"])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        _server.BeginErrorReadLine();
        Name = ":" + (_server.StandardOutput.ReadLine() ?? throw new InvalidOperationException("Xvfb does not start."));
        if (!isDefault) return;
        SetVariable("DISPLAY", Name);
        // Else a real desktop with Wayland would come first.
        SetVariable("SDL_VIDEO_DRIVER", "x11");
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

    /// <summary>An entry for every display: any family and number, then the kind of the key and its 16 bytes.</summary>
    private static string WriteKey()
    {
        var file = Path.GetTempFileName();
        byte[] entry =
        [
            0xFF, 0xFF, 0, 0, 0, 0, 0, 18, .. "MIT-MAGIC-COOKIE-1"u8, 0, 16,
            .. System.Security.Cryptography.RandomNumberGenerator.GetBytes(16),
        ];
        File.WriteAllBytes(file, entry);
        SetVariable("XAUTHORITY", file);
        return file;
    }

    [DllImport("libc", EntryPoint = "setenv")]
    private static extern int SetNative(string name, string value, int overwrite);
}
