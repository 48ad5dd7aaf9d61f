namespace Dunmere;

/// <summary>Remembers what the game did last, to be told after a crash.</summary>
public static partial class StabilityDiagnostics
{
    public static void Mark(string area, string action, string details) { }
    public static void SetMenu(string menu) { }
}
