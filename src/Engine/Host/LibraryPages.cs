using System.Globalization;

namespace Engine;

/// <summary>
/// The pages of libraries that lie in memory just as they lie on the disk. Each that was ever touched would stay with the
/// program, though most are run once. Given back, it is only the system's copy of the file, to be kept or dropped as the
/// system likes, and it comes back by itself when it is needed.
/// </summary>
internal static class LibraryPages
{
    private const double Interval = 0.2;

    /// <summary>The compiler with which a driver makes a shader touches tens of megabytes, and then rests.</summary>
    private const string ShaderCompiler = "libLLVM";

    private static Mapping[] _compiler = [];
    private static double _next;

    private readonly record struct Mapping(nuint Start, nuint End, string File);

    /// <summary>Takes some milliseconds, and as many again until what is in use has come back.</summary>
    public static void GiveBackAll()
    {
        try
        {
            // One that is still being loaded may yet be written to.
            var loaded = AppDomain.CurrentDomain.GetAssemblies().Select(assembly => Path.GetFileName(assembly.Location)).ToHashSet();
            var libraries = Unchanged(File.ReadLines("/proc/self/smaps"))
                .Where(mapping => loaded.Contains(mapping.File) || mapping.File.Split('.') is [_, .., "so"] or [_, "so", ..])
                .ToArray();
            GiveBack(libraries);
            _compiler = Array.FindAll(libraries, mapping => mapping.File.StartsWith(ShaderCompiler, StringComparison.Ordinal));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Only Linux has that list, and a sandbox may hide it.
        }
    }

    /// <summary>For every frame.</summary>
    public static void GiveBackCompiler()
    {
        if (Clock.RealTime < _next) return;
        _next = Clock.RealTime + Interval;
        GiveBack(_compiler);
    }

    /// <summary>The driver has gone, and its addresses may be given to somebody else.</summary>
    public static void Forget() => (_compiler, _next) = ([], 0);

    private static void GiveBack(Mapping[] mappings)
    {
        foreach (var (start, end, _) in mappings) NativeHeap.Discard(start, end - start);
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
