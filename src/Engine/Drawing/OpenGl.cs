using System.Runtime.InteropServices;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>The few things for which Skia has no call, done on its context behind its back.</summary>
internal static unsafe class OpenGl
{
    private const uint Texture2D = 0x0DE1, RowLength = 0x0CF2, Rgba = 0x1908, Bytes = 0x1401;
    private const int StripRows = 16;

    private const uint Renderer = 0x1F01, OutOfMemory = 0x0505;

    public const uint Rgba8 = 0x8058;

    /// <summary>With this, a context can be asked whether it <see cref="WasReset"/>.</summary>
    public const int TellsOfReset = 1;

    /// <summary>How the drivers call themselves that draw with the processor.</summary>
    private static readonly string[] Emulators = ["llvmpipe", "softpipe", "software", "swiftshader", "gdi generic", "basic render"];

    private static nint _link;

    /// <summary>There is no graphics card, and the processor does its work.</summary>
    public static bool IsEmulated
    {
        get
        {
            var name = Marshal.PtrToStringUTF8(((delegate* unmanaged<uint, nint>)Find("glGetString"u8))(Renderer)) ?? "";
            return Emulators.Any(emulator => name.Contains(emulator, StringComparison.OrdinalIgnoreCase));
        }
    }

    /// <summary>The driver was restarted, and all that it held is lost.</summary>
    public static bool WasReset => SDL_GL_ExtensionSupported("GL_ARB_robustness")
        && ((delegate* unmanaged<uint>)Find("glGetGraphicsResetStatusARB"u8))() != 0;

    /// <summary>Where Skia finds a function of the driver.</summary>
    public static nint FunctionOf(string name)
    {
        // Skia would ask this one for its extensions even when the window was opened without it.
        if (name.StartsWith("egl", StringComparison.Ordinal)) return 0;
        var function = SDL_GL_GetProcAddress(name);
        if (name != "glLinkProgram" || !IsEmulated) return function;
        _link = function;
        return (nint)(delegate* unmanaged<uint, void>)&Link;
    }

    /// <summary>Lets the driver begin with what it has been given, without waiting for it.</summary>
    public static void Begin(GRContext gpu)
    {
        gpu.Flush();
        ((delegate* unmanaged<void>)Find("glFlush"u8))();
    }

    /// <summary>
    /// An empty square image, and the number under which it can be written to. The texture goes with the image. None when the
    /// driver has no memory left.
    /// </summary>
    public static (SKImage Image, uint Texture)? CreateImage(GRContext gpu, int size)
    {
        uint texture;
        var lastError = (delegate* unmanaged<uint>)Find("glGetError"u8);
        _ = lastError();
        ((delegate* unmanaged<int, uint*, void>)Find("glGenTextures"u8))(1, &texture);
        Aim(gpu, texture, size);
        ((delegate* unmanaged<uint, int, uint, int, int, int, uint, uint, nint, void>)Find("glTexImage2D"u8))(
            Texture2D, 0, Rgba8, size, size, 0, Rgba, Bytes, 0);
        if (lastError() == OutOfMemory)
        {
            ((delegate* unmanaged<int, uint*, void>)Find("glDeleteTextures"u8))(1, &texture);
            return null;
        }
        // A strip at a time: to get fresh memory for all of it would cost a frame.
        using var strip = new SKBitmap(new SKImageInfo(size, StripRows, SKColorType.Rgba8888), SKBitmapAllocFlags.ZeroPixels);
        using var nothing = strip.PeekPixels();
        for (var top = 0; top < size; top += StripRows) Write(gpu, texture, nothing, new SKPointI(0, top));
        using var described = new GRBackendTexture(size, size, mipmapped: false, new GRGlTextureInfo(Texture2D, texture, Rgba8));
        return (SKImage.FromAdoptedTexture(gpu, described, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888, SKAlphaType.Premul), texture);
    }

    public static void Write(GRContext gpu, uint texture, SKPixmap pixels, SKPointI corner)
    {
        Aim(gpu, texture, pixels.RowBytes / pixels.BytesPerPixel);
        ((delegate* unmanaged<uint, int, int, int, int, int, uint, uint, nint, void>)Find("glTexSubImage2D"u8))(
            Texture2D, 0, corner.X, corner.Y, pixels.Width, pixels.Height, Rgba, Bytes, pixels.GetPixels());
    }

    /// <summary>
    /// A software driver keeps several copies of each program, in large blocks of which it fills little. The rest of them takes no
    /// memory if the heap's gaps have just been given back.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void Link(uint program)
    {
        NativeHeap.Trim();
        ((delegate* unmanaged<uint, void>)_link)(program);
    }

    private static void Aim(GRContext gpu, uint texture, int pixelsInRow)
    {
        ((delegate* unmanaged<uint, uint, void>)Find("glBindTexture"u8))(Texture2D, texture);
        ((delegate* unmanaged<uint, int, void>)Find("glPixelStorei"u8))(RowLength, pixelsInRow);
        // Skia looks at this note before its next step, and sets both again.
        gpu.ResetContext(GRGlBackendState.TextureBinding | GRGlBackendState.PixelStore);
    }

    private static nint Find(ReadOnlySpan<byte> name)
    {
        fixed (byte* text = name) return SDL_GL_GetProcAddress(text);
    }
}
