using System.Globalization;

namespace Engine;

/// <summary>
/// Large libraries that work for a moment and then rest, above all the compiler with which a driver makes its shaders. Each
/// page of them that was ever touched would stay with the program. Given back, it is only the system's copy of the file, to
/// be kept or dropped as the system likes, and it comes back by itself when it is needed.
/// </summary>
internal sealed class IdleLibraries
{
    private const double Interval = 1;
    private static readonly string[] Names = ["libLLVM", "libz3", "libclrjit", "libcrypto", "libicu"];

    private readonly (nuint Start, nuint End)[] _pages = Find();
    private double _next;

    /// <summary>Only while the window is open: its driver's libraries go with it.</summary>
    public void GiveBackNowAndThen()
    {
        if (Clock.RealTime < _next) return;
        _next = Clock.RealTime + Interval;
        foreach (var (start, end) in _pages) NativeHeap.Forget(start, end - start);
    }

    /// <summary>Their ranges that can't be written to and never were: of any other, what was written would be lost.</summary>
    private static IEnumerable<(nuint Start, nuint End)> Unchanged(IEnumerable<string> mappings)
    {
        string? range = null;
        foreach (var line in mappings)
        {
            if (line is [>= '0' and <= '9' or >= 'a' and <= 'f', ..]) range = IsIdle(line) ? line[..line.IndexOf(' ')] : null;
            else if (range is null) continue;
            else if (line.StartsWith("Anonymous:", StringComparison.Ordinal) && !IsNone(line)) range = null;
            else if (line.StartsWith("Swap:", StringComparison.Ordinal) && IsNone(line) && range.Split('-') is [var start, var end])
                yield return (Address(start), Address(end));
        }
    }

    private static (nuint, nuint)[] Find()
    {
        try
        {
            return [.. Unchanged(File.ReadLines("/proc/self/smaps"))];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Only Linux has that list, and a sandbox may hide it.
            return [];
        }
    }

    private static bool IsIdle(string mapping) =>
        mapping.AsSpan(mapping.IndexOf(' ') + 1, 4) is "r--p" or "r-xp"
        && Names.Any(name => Path.GetFileName(mapping).StartsWith(name, StringComparison.Ordinal));

    private static bool IsNone(string line) => line.EndsWith(" 0 kB", StringComparison.Ordinal);

    private static nuint Address(string digits) => nuint.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}
