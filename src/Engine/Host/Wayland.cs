using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The display of most Linux desktops. It shows a picture at the screen's own resolution, which X11 on top of it doesn't; but not
/// each of them draws title bars, and for the others SDL needs the library libdecor.
/// </summary>
internal static unsafe class Wayland
{
    private static bool _drawsTitleBars;

    /// <summary>Whether there is such a desktop, and a window would have its title bar there.</summary>
    public static bool GivesTitleBars()
    {
        // Without that folder there is none, and the library would write a complaint.
        if (Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is null or "") return false;
        if (!NativeLibrary.TryLoad("libwayland-client.so.0", out var library)) return false;
        var display = ((delegate* unmanaged[Cdecl]<nint, nint>)Export("wl_display_connect"))(0);
        if (display == 0) return false;
        _drawsTitleBars = NativeLibrary.TryLoad("libdecor-0.so.0", out _);
        if (!_drawsTitleBars) AskForExtensions();
        ((delegate* unmanaged[Cdecl]<nint, void>)Export("wl_display_disconnect"))(display);
        return _drawsTitleBars;

        nint Export(string name) => NativeLibrary.GetExport(library, name);

        void AskForExtensions()
        {
            const uint getRegistry = 1;
            nint newObject = 0;
            var registry = ((delegate* unmanaged[Cdecl]<nint, uint, nint*, nint, nint>)Export("wl_proxy_marshal_array_constructor"))(
                display, getRegistry, &newObject, Export("wl_registry_interface"));
            var listener = stackalloc nint[]
            {
                (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, nint, uint, void>)&Added,
                (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, void>)&Removed,
            };
            ((delegate* unmanaged[Cdecl]<nint, nint*, nint, int>)Export("wl_proxy_add_listener"))(registry, listener, 0);
            ((delegate* unmanaged[Cdecl]<nint, int>)Export("wl_display_roundtrip"))(display);
            ((delegate* unmanaged[Cdecl]<nint, void>)Export("wl_proxy_destroy"))(registry);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Added(nint data, nint registry, uint number, nint name, uint version) =>
        _drawsTitleBars |= Marshal.PtrToStringUTF8(name) == "zxdg_decoration_manager_v1";

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Removed(nint data, nint registry, uint number) { }
}
