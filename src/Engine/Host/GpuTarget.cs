using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Draws with OpenGL, straight into the window. Where the processor stands in for a graphics card, a very large window gets a
/// picture of half its size, and shows each pixel of it as four.
/// </summary>
internal sealed unsafe class GpuTarget : FrameTarget
{
    /// <summary>What the processor fills in good time. To enlarge a picture takes it longer than to draw as many pixels as these.</summary>
    private const int MostPixels = 2560 * 1440;

    private const int FramesBetweenChecks = 30;

    /// <summary>Room for the letters on the screen. Four times as much is usual, and is taken with the first of them.</summary>
    private static readonly GRContextOptions Options = new() { GlyphCacheTextureMaximumBytes = 2 << 20 };

    private readonly SDL_Window* _window;
    private SDL_GLContextState* _gl;
    private readonly GRGlInterface _interface;
    private readonly GRContext _context;
    private readonly bool _isSlow = OpenGl.IsEmulated;
    private GRBackendRenderTarget? _target;
    private SKSurface? _surface, _smaller;
    private int _shown;

    private GpuTarget(SDL_Window* window, SDL_GLContextState* gl, GRGlInterface functions, GRContext context)
    {
        _window = window;
        _gl = gl;
        _interface = functions;
        _context = context;
    }

    /// <summary>Has to be called before the window is made.</summary>
    public static void Prepare()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
    }

    /// <summary>None when the machine can't draw with OpenGL.</summary>
    public static GpuTarget? Open(SDL_Window* window, bool waitForScreen)
    {
        // Some drivers can't tell that they were restarted, and refuse to be asked for it.
        var gl = CreateContext(window, OpenGl.TellsOfReset);
        if (gl is null) gl = CreateContext(window, 0);
        if (gl is null) return null;
        // Skia finds OpenGL by itself only through the system's first way to it, which on Linux is X11. What it finds there
        // takes more memory with a software driver than what we give it.
        var found = OperatingSystem.IsLinux() && OpenGl.IsEmulated ? null : GRGlInterface.Create();
        if ((found ?? GRGlInterface.Create(OpenGl.FunctionOf)) is { } functions)
        {
            if (GRContext.CreateGl(functions, Options) is { } context)
            {
                SDL_GL_SetSwapInterval(waitForScreen ? 1 : 0);
                return new GpuTarget(window, gl, functions, context);
            }
            functions.Dispose();
        }
        SDL_GL_DestroyContext(gl);
        return null;
    }

    public override SKCanvas Canvas => (_smaller ?? _surface)!.Canvas;

    public override void Resize(int width, int height)
    {
        Forget();
        _context.ResetContext();
        _target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, OpenGl.Rgba8));
        _surface = SKSurface.Create(_context, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw NoRoomFor(new SKSizeI(width, height));
        Scale = _isSlow && width * height > MostPixels ? 0.5f : 1;
        if (Scale < 1) _smaller = CreateSurface(new SKSizeI((int)MathF.Round(width * Scale), (int)MathF.Round(height * Scale)));
        Rasters.Clear(_context);
    }

    public override SKSurface CreateSurface(SKSizeI size) =>
        SKSurface.Create(_context, budgeted: false, new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888))
        ?? throw NoRoomFor(size);

    public override void Show()
    {
        if (_smaller is not null)
        {
            using var picture = _smaller.Snapshot();
            _surface!.Canvas.DrawImage(picture, SKRect.Create(_target!.Width, _target.Height), SKSamplingOptions.Default);
        }
        _surface!.Canvas.Flush();
        _context.Flush();
        SDL_GL_SwapWindow(_window);
        Rasters.Settle();
        if (++_shown % FramesBetweenChecks == 0 && OpenGl.WasReset) TellOfReset();
    }

    public override SKImage Snapshot()
    {
        using var image = (_smaller ?? _surface)!.Snapshot();
        return image.ToRasterImage(true);
    }

    public override void Dispose()
    {
        Forget();
        _context.Dispose();
        _interface.Dispose();
        // The window lets go of it once more when the driver has given it no other.
        if (_gl is not null) SDL_GL_DestroyContext(_gl);
        _gl = null;
    }

    private static SDL_GLContextState* CreateContext(SDL_Window* window, int onReset)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION, onReset);
        return SDL_GL_CreateContext(window);
    }

    private static HostException NoRoomFor(SKSizeI size) =>
        new($"The graphics driver has no room for a picture of {size.Width} x {size.Height} pixels.");

    private static void TellOfReset()
    {
        var reset = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_RENDER_DEVICE_RESET };
        SDL_PushEvent(&reset);
    }

    private void Forget()
    {
        Rasters.Clear(null);
        _smaller?.Dispose();
        _surface?.Dispose();
        _target?.Dispose();
        _smaller = null;
    }
}
