using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// X11 ends a program at the first request that fails, and asking a display for OpenGL without a driver is such a request.
/// While one of these lives, a failure is only an answer.
/// </summary>
internal sealed unsafe class X11Errors : IDisposable
{
    private readonly delegate* unmanaged[Cdecl]<nint, nint> _setHandler;
    private readonly nint _before;

    private X11Errors(nint setHandler)
    {
        _setHandler = (delegate* unmanaged[Cdecl]<nint, nint>)setHandler;
        _before = _setHandler((nint)(delegate* unmanaged[Cdecl]<nint, nint, int>)&Ignore);
    }

    /// <summary>None on a machine without X11.</summary>
    public static X11Errors? Forgive() =>
        NativeLibrary.TryLoad("libX11.so.6", out var library) ? new(NativeLibrary.GetExport(library, "XSetErrorHandler")) : null;

    public void Dispose() => _setHandler(_before);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(nint display, nint error) => 0;
}
