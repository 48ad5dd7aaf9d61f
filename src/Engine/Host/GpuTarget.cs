using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Draws with OpenGL, straight into the window.</summary>
internal sealed unsafe class GpuTarget : FrameTarget
{
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _gl;
    private readonly GRGlInterface _interface;
    private readonly GRContext _context;
    private GRBackendRenderTarget? _target;
    private SKSurface? _surface;
    private SKCanvas? _canvas;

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
        var gl = SDL_GL_CreateContext(window);
        if (gl is null) return null;
        // Skia finds OpenGL by itself only through the system's first way to it, which on Linux is X11.
        if ((GRGlInterface.Create() ?? GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name))) is { } functions)
        {
            if (GRContext.CreateGl(functions) is { } context)
            {
                SDL_GL_SetSwapInterval(waitForScreen ? 1 : 0);
                return new GpuTarget(window, gl, functions, context);
            }
            functions.Dispose();
        }
        SDL_GL_DestroyContext(gl);
        return null;
    }

    public override SKCanvas Canvas => _canvas!;

    public override void Resize(int width, int height)
    {
        Rasters.Clear(null);
        _surface?.Dispose();
        _target?.Dispose();
        _context.ResetContext();
        _target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, OpenGl.Rgba8));
        _surface = SKSurface.Create(_context, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException($"OpenGL gave no surface of {width} x {height}.");
        _canvas = _surface.Canvas;
        Rasters.Clear(_context);
    }

    public override SKSurface CreateSurface(SKSizeI size) =>
        SKSurface.Create(_context, budgeted: false, new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888));

    public override void Show()
    {
        _canvas!.Flush();
        _context.Flush();
        SDL_GL_SwapWindow(_window);
        Rasters.Settle();
    }

    public override SKImage Snapshot()
    {
        using var image = _surface!.Snapshot();
        return image.ToRasterImage(true);
    }

    public override void Dispose()
    {
        Rasters.Clear(null);
        _surface?.Dispose();
        _target?.Dispose();
        _context.Dispose();
        _interface.Dispose();
        SDL_GL_DestroyContext(_gl);
    }
}
