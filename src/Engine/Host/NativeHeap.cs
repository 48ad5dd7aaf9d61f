using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The memory of the native libraries, in which all pixels lie.</summary>
public static unsafe class NativeHeap
{
    private const int TrimThreshold = -1, MapThreshold = -3, MostHeaps = -8;

    /// <summary>
    /// Has new threads use the heaps that are there. Linux's allocator would else give each its own, and the free end of such a
    /// heap stays with the program. It settles on a number when there are some threads, so this comes before all else.
    /// </summary>
    public static void ShareAmongThreads() => SetOption(MostHeaps, 1);

    /// <summary>
    /// Lets each large block go back to the system when it is freed. Left alone, Linux's allocator learns to keep them, and
    /// the pixels of a whole screen that is gone stay with the program. The small blocks of a frame are kept for the next
    /// one: a driver that draws on the processor would else ask the system for them hundreds of times a second.
    /// </summary>
    internal static void ReturnLargeBlocks()
    {
        SetOption(MapThreshold, 128 << 10);
        SetOption(TrimThreshold, 32 << 20);
    }

    /// <summary>Gives the gaps between the small blocks back to the system.</summary>
    internal static void Trim()
    {
        if (Function("malloc_trim") is not 0 and var trim) ((delegate* unmanaged[Cdecl]<nuint, int>)trim)(0);
    }

    private static void SetOption(int option, int value)
    {
        if (Function("mallopt") is not 0 and var set) ((delegate* unmanaged[Cdecl]<int, int, int>)set)(option, value);
    }

    private static nint Function(string name) =>
        NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, name, out var function) ? function : 0;
}
