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
        if (Function("mallopt") is not 0 and var setOption) ((delegate* unmanaged[Cdecl]<int, int, int>)setOption)(MapThreshold, 128 << 10);
    }

    /// <summary>Gives the gaps between the small blocks back to the system.</summary>
    public static void Trim()
    {
        if (Function("malloc_trim") is not 0 and var trim) ((delegate* unmanaged[Cdecl]<nuint, int>)trim)(0);
    }

    private static nint Function(string name) =>
        NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, name, out var function) ? function : 0;
}
