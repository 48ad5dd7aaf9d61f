using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The memory of the native libraries, in which all pixels lie.</summary>
internal static unsafe class NativeHeap
{
    private const int MapThreshold = -3;

    /// <summary>
    /// Lets each large block go back to the system when it is freed. Left alone, Linux's allocator learns to keep them, and
    /// the pixels of a whole screen that is gone stay with the program.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "mallopt", out var setOption))
            ((delegate* unmanaged[Cdecl]<int, int, int>)setOption)(MapThreshold, 128 << 10);
    }
}
