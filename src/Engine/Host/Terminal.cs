using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Where the program writes to. On Windows it opens no terminal of its own: it writes to the one that it was started from.
/// Where there is none, as after a double click, a complaint comes in a box. A script on a display without a desktop has nobody to
/// close it.
/// </summary>
public static class Terminal
{
    private const int OfStarter = -1, HasOneAlready = 5;

    private static bool _isMissing;

    private static bool IsDesktop => new[] { "XDG_CURRENT_DESKTOP", "DESKTOP_SESSION" }
        .Any(name => Environment.GetEnvironmentVariable(name) is { Length: > 0 });

    /// <summary>Has to come before the first line that is written.</summary>
    public static void Join() => _isMissing = OperatingSystem.IsWindows()
        ? !AttachConsole(OfStarter) && Marshal.GetLastPInvokeError() != HasOneAlready
        : OperatingSystem.IsLinux() && IsDesktop && Console.IsErrorRedirected && !HasReader() && !HasTerminal();

    public static void Complain(string title, string sentence)
    {
        Console.Error.WriteLine(sentence);
        if (_isMissing) ShowBox(title, sentence);
    }

    /// <summary>A desktop lets its programs write to a log that no player knows. At the end of a pipe another program listens.</summary>
    private static bool HasReader() => new FileInfo("/proc/self/fd/2").LinkTarget?.StartsWith("pipe:", StringComparison.Ordinal) == true;

    private static bool HasTerminal()
    {
        try
        {
            File.OpenHandle("/dev/tty").Dispose();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static unsafe void ShowBox(string title, string sentence) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, sentence, null);

    [DllImport("kernel32", SetLastError = true)]
    private static extern bool AttachConsole(int process);
}
