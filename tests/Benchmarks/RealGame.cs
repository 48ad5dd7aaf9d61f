using System.Diagnostics;
using Dunmere.Desktop;

namespace Dunmere.Benchmarks;

/// <summary>The program as a player has it, with window, sound and a data folder. Only it doesn't wait for the screen.</summary>
internal sealed class RealGame : IDisposable
{
    private const int Frames = 300;

    /// <summary>Kept from run to run, as a player's data folder keeps them.</summary>
    private static readonly string RenderedSounds = Path.Combine(AppContext.BaseDirectory, "rendered-sounds");

    private readonly DirectoryInfo _data = Directory.CreateTempSubdirectory();
    private readonly WindowHost _window;

    /// <param name="save">Fills the save before the first frame.</param>
    /// <param name="isFirstStart">No sound has been rendered yet.</param>
    public RealGame(Action save, bool isFirstStart = false)
    {
        if (!isFirstStart) LendSounds(_data.FullName);
        _window = GameWindow.Open(_data.FullName, waitForScreen: false);
        if (!SoundManager.IsAudible) throw new InvalidOperationException("The game has no sound.");
        save();
        Until(() => MenuManager.IsFirstInteractiveReady);
    }

    public static MenuManager Menus => MenuManager.instance!;

    public static void RenderSounds()
    {
        SoundCache.Folder = RenderedSounds;
        foreach (var recipe in SoundBank.All) SoundCache.Get(recipe);
    }

    /// <summary>For the program itself, which refuses a data folder with links.</summary>
    public static void CopySounds(string data)
    {
        var sounds = Directory.CreateDirectory(Path.Combine(data, "sounds")).FullName;
        foreach (var file in Directory.GetFiles(RenderedSounds)) File.Copy(file, Path.Combine(sounds, Path.GetFileName(file)));
    }

    private static void LendSounds(string data) => Directory.CreateSymbolicLink(Path.Combine(data, "sounds"), RenderedSounds);

    public void Frame() => _window.RunFrame();

    public void Wait(double seconds)
    {
        var end = Clock.RealTime + seconds;
        Until(() => Clock.RealTime >= end);
    }

    public void Until(Func<bool> holds) => Journey.Until(Frame, holds);

    /// <summary>Runs some hundred frames, and <paramref name="act"/> with its number before each.</summary>
    public Pace Watch(Action<int>? act = null)
    {
        var times = new double[Frames];
        var (garbage, work) = (GC.GetAllocatedBytesForCurrentThread(), Environment.CpuUsage.TotalTime);
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            act?.Invoke(i);
            Frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        (garbage, work) = (GC.GetAllocatedBytesForCurrentThread() - garbage, Environment.CpuUsage.TotalTime - work);
        return new(1000 / times.Average(), times.Chunk(100).Average(hundred => hundred.Max()), work.TotalMilliseconds / Frames,
            garbage / 1024.0 / Frames, Memory.Now);
    }

    /// <summary>Wheels a list down and up again, once to meet all its cells and once to be measured.</summary>
    public Pace Scroll(Widget list)
    {
        var at = Interface.ToPixels(list.Middle);
        Watch(Wheel);
        return Watch(Wheel);

        void Wheel(int frame)
        {
            if (frame % 20 == 0) Input.Wheel(at, frame < Frames / 2 ? -4 : 4);
        }
    }

    public void Dispose()
    {
        AppState.Quit();
        _window.Dispose();
        _data.Delete(recursive: true);
    }
}
