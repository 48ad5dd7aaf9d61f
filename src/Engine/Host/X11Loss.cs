using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>When its display goes away, as at a logout, X11 ends the program on the spot. It allows one last call before.</summary>
internal static unsafe class X11Loss
{
    /// <summary>Nothing happens on a machine without X11.</summary>
    public static void SaveBeforeTheEnd()
    {
        if (!NativeLibrary.TryLoad("libX11.so.6", out var library)) return;
        var setHandler = (delegate* unmanaged[Cdecl]<nint, nint>)NativeLibrary.GetExport(library, "XSetIOErrorHandler");
        setHandler((nint)(delegate* unmanaged[Cdecl]<nint, int>)&Lost);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Lost(nint display)
    {
        // The scenes stay: to take them down would give pictures back to a display that is gone.
        AppState.Quit(unloadsScenes: false);
        return 0;
    }
}
