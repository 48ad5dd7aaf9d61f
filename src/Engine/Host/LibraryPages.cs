using System.Globalization;

namespace Engine;

/// <summary>
/// The pages of libraries that lie in memory just as they lie on the disk. Each that was ever touched would stay with the
/// program, though most are run once. Given back, it is only the system's copy of the file, to be kept or dropped as the
/// system likes, and it comes back by itself when it is needed.
/// </summary>
internal static class LibraryPages
{
    private static Task<Mapping[]>? _found;

    private readonly record struct Mapping(nuint Start, nuint End, string File);

    /// <summary>The list of them takes a frame or two to read, so that is done elsewhere.</summary>
    public static void GiveBack() => _found = Task.Run(Find);

    /// <summary>For every frame. Pages go on the window's thread only, since its driver's libraries go with the window.</summary>
    public static void Step()
    {
        if (_found is not { IsCompleted: true, Result: var libraries }) return;
        _found = null;
        foreach (var (start, end, _) in libraries) NativeHeap.Discard(start, end - start);
    }

    /// <summary>The driver has gone, and its addresses may be given to somebody else.</summary>
    public static void Forget() => _found = null;

    private static Mapping[] Find()
    {
        try
        {
            // One that is still being loaded may yet be written to.
            var loaded = AppDomain.CurrentDomain.GetAssemblies().Select(assembly => Path.GetFileName(assembly.Location)).ToHashSet();
            return Unchanged(File.ReadLines("/proc/self/smaps"))
                .Where(mapping => loaded.Contains(mapping.File) || mapping.File.Split('.') is [_, .., "so"] or [_, "so", ..])
                .ToArray();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Only Linux has that list, and a sandbox may hide it.
            return [];
        }
    }

    /// <summary>Those that can't be written to and never were: of any other, what was written would be lost.</summary>
    private static IEnumerable<Mapping> Unchanged(IEnumerable<string> lines)
    {
        Mapping? mapping = null;
        foreach (var line in lines)
        {
            if (line is [>= '0' and <= '9' or >= 'a' and <= 'f', ..]) mapping = ReadOnly(line);
            else if (mapping is null) continue;
            else if (line.StartsWith("Anonymous:", StringComparison.Ordinal) && !IsNone(line)) mapping = null;
            else if (line.StartsWith("Swap:", StringComparison.Ordinal) && IsNone(line)) yield return mapping.Value;
        }
    }

    private static Mapping? ReadOnly(string line) => line.Split(['-', ' '], 3) is [var start, var end, ['r', '-', _, 'p', ..]]
        ? new Mapping(Address(start), Address(end), Path.GetFileName(line))
        : null;

    private static bool IsNone(string line) => line.EndsWith(" 0 kB", StringComparison.Ordinal);

    private static nuint Address(string digits) => nuint.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}
