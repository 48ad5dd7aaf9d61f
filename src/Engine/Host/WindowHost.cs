using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Runs the game in a window until it quits.</summary>
public sealed unsafe partial class WindowHost : IDisposable
{
    /// <summary>A longer frame, after a stall or a sleep of the machine, moves the game by this much only.</summary>
    private const double LongestFrame = 0.25;

    /// <summary>A game that is only seen beside another window shows every so many of its frames.</summary>
    private const int FramesAPictureUnfocused = 4;

    private readonly SDL_Window* _window;
    private FrameTarget _target;
    private readonly Action _draw, _drawAndShow;
    private readonly bool _waitsForScreen;
    private FixedPicture? _fixed;
    private long _last;
    private int _width;
    private int _height;

    /// <param name="title">What the window's bar says.</param>
    /// <param name="width">Width in points.</param>
    /// <param name="height">Height in points.</param>
    /// <param name="gpu">False draws on the CPU, as on a machine without OpenGL.</param>
    /// <param name="waitForScreen">False shows as many frames as the machine can draw, for measuring.</param>
    public WindowHost(string title, int width = 1280, int height = 720, bool gpu = true, bool waitForScreen = true)
    {
        NativeHeap.ReturnLargeBlocks();
        // Left to itself, SDL would also settle for a window that nobody can see.
        if (OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, Wayland.GivesTitleBars() ? "wayland,x11" : "x11,wayland");
        SDL_SetHint(SDL_HINT_APP_ID, title);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new HostException($"No window can be opened: {SDL_GetError()}.");
        _waitsForScreen = waitForScreen;
        (_draw, _drawAndShow) = (Draw, DrawAndShow);
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (gpu)
        {
            using var forgiven = X11Errors.Forgive();
            GpuTarget.Prepare();
            _window = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (_window is not null && GpuTarget.Open(_window, waitForScreen) is { } target) _target = target;
            else if (_window is not null) SDL_DestroyWindow(_window);
        }
        if (_target is null)
        {
            Log.Warning("There is no OpenGL 3.3 on this machine. The picture is drawn by the processor, in a smaller size.");
            // Else SDL would try OpenGL once more, to show the finished picture.
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
            _window = SDL_CreateWindow(title, width, height, flags);
            if (_window is null) throw new HostException($"No window can be opened: {SDL_GetError()}.");
            _target = new CpuTarget(_window);
        }
        X11Loss.SaveBeforeTheEnd();
        SDL_SetWindowMinimumSize(_window, 480, 270);
        Screen.Waker = static _ => MindScreenSaver();
        // SDL begins with it off.
        MindScreenSaver();
        Platform.Hardware = (SDL_GetSystemRAM(), 0, SDL_GetNumLogicalCPUCores());
        Clipboard.System = (static () => SDL_GetClipboardText(), static text => SDL_SetClipboardText(text));
        Browser.Show = static address => SDL_OpenURL(address);
        // The start leaves more garbage than any scene, just before the first one needs room for its pixels.
        Housekeeping.Request();
        MeasureWindow();
        _last = Stopwatch.GetTimestamp();
    }

    /// <summary>Steps frames until somebody asks the program to end.</summary>
    public void Run()
    {
        try
        {
            while (!AppState.QuitRequested) RunFrame();
        }
        catch (HostException)
        {
            // The machine has failed the player, but not his progress.
            AppState.Quit();
            throw;
        }
        AppState.Quit();
    }

    /// <summary>Handles what the player did, steps the game and shows the picture. A minimised game waits instead.</summary>
    public void RunFrame()
    {
        TakeEvents();
        if (AppState.StandsStill)
        {
            StandStill();
            return;
        }
        var now = Stopwatch.GetTimestamp();
        var passed = Stopwatch.GetElapsedTime(_last, now).TotalSeconds;
        _last = now;
        if (_isMinimised)
        {
            Clock.Skip(passed);
            SDL_WaitEventTimeout(null, 100);
            return;
        }
        if (passed > LongestFrame) Clock.Skip(passed - LongestFrame);
        GameLoop.Step(Math.Min(passed, LongestFrame), _draw);
        if (_waitsForScreen) Rest(now);
    }

    /// <summary>Nothing moves, but the window may lack the last frame, get another size, or come to light from under another one.</summary>
    private void StandStill()
    {
        if (_isPictureOld && !_isMinimised)
        {
            Interface.Update();
            DrawAndShow();
        }
        _isPictureOld = false;
        SDL_WaitEventTimeout(null, 100);
        _last = Stopwatch.GetTimestamp();
    }

    /// <summary>Gives the window its picture for the task bar.</summary>
    public void SetIcon(Art icon)
    {
        const int size = 128;
        using var pixels = new SKBitmap(size, size, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        icon.Show(surface.Canvas, SKRect.Create(12, 12, size - 24, size - 24));
        surface.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        var picture = SDL_CreateSurfaceFrom(size, size, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(_window, picture);
        SDL_DestroySurface(picture);
    }

    /// <summary>Asks for another size in points; the system may take a moment or refuse.</summary>
    public void Resize(int width, int height) => SDL_SetWindowSize(_window, width, height);

    /// <summary>From now on the picture has so many pixels, and is scaled into the window.</summary>
    public void FixPicture(int width, int height)
    {
        _fixed?.Dispose();
        _fixed = new FixedPicture(new SKSizeI(width, height));
        MeasureWindow();
    }

    /// <summary>A copy of the picture on the screen.</summary>
    public SKImage Snapshot() => _target.Snapshot();

    public bool IsFullScreen
    {
        get => SDL_GetWindowFlags(_window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set => SDL_SetWindowFullscreen(_window, value);
    }

    public void Dispose()
    {
        _fixed?.Dispose();
        _target.Dispose();
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private void Draw()
    {
        // A film goes on in full: another program may be recording it.
        var interval = AppState.HasFocus || _fixed is not null ? 1 : FramesAPictureUnfocused;
        _isPictureOld = Clock.Frame % (interval * Quality.RenderFrameInterval) != 0;
        if (_isPictureOld) return;
        Housekeeping.Around(_drawAndShow);
    }

    private void DrawAndShow()
    {
        if (_fixed is null) WorldPicture.DrawFrame(_target.Canvas);
        else _fixed.Draw(_target.Canvas);
        _target.Show();
    }

    /// <summary>The device stays awake for a player who watches, not for a battle that he has left standing.</summary>
    private static void MindScreenSaver() =>
        _ = Screen.StaysAwake && AppState.HasFocus ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();

    /// <summary>Where the driver doesn't wait for the screen, the rest of its frame is slept.</summary>
    private void Rest(long start)
    {
        var frame = Quality.FrameSeconds(_refreshRate);
        var left = frame * 0.97 - Stopwatch.GetElapsedTime(start).TotalSeconds;
        if (left > 0.001) SDL_DelayPrecise((ulong)(left * 1e9));
    }

    /// <summary>The driver was restarted: the window stays, and everything in it is drawn anew.</summary>
    private void RenewPicture()
    {
        if (_target is not GpuTarget) return;
        using var forgiven = X11Errors.Forgive();
        _fixed?.Dispose();
        _target.Dispose();
        _target = GpuTarget.Open(_window, _waitsForScreen)
            ?? throw new HostException("The graphics driver has stopped. The game is saved: please start it again.");
        (_width, _height) = (0, 0);
        if (_fixed is { Size: var size }) FixPicture(size.Width, size.Height);
        else MeasureWindow();
    }

    private void MeasureWindow()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        if (width <= 0 || height <= 0) return;
        if ((width, height) != (_width, _height))
        {
            (_width, _height) = (width, height);
            _target.Resize(width, height);
        }
        _density = SDL_GetWindowPixelDensity(_window) * _target.Scale;
        SDL_Rect safe;
        var isKnown = SDL_GetWindowSafeArea(_window, &safe) && safe is { w: > 0, h: > 0 };
        var scale = _target.Scale;
        Screen.Report((int)MathF.Round(width * scale), (int)MathF.Round(height * scale), 96 * SDL_GetWindowDisplayScale(_window) * scale,
            isKnown ? new SKRectI(Pixel(safe.x), Pixel(safe.y), Pixel(safe.x + safe.w), Pixel(safe.y + safe.h)) : null);
        if (_fixed is { } picture)
        {
            picture.Fit(_target, new SKSize(Screen.Width, Screen.Height));
            Screen.Report(picture.Size.Width, picture.Size.Height);
        }
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
        _refreshRate = mode is not null && mode->refresh_rate > 20 ? mode->refresh_rate : 60;

        int Pixel(int point) => (int)MathF.Round(point * _density);
    }
}

/// <summary>The machine lacks something that the game can't do without. The message is a sentence for the player.</summary>
public sealed class HostException(string message) : Exception(message);
