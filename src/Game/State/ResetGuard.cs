namespace Dunmere;

/// <summary>True while all progress is being deleted: nothing may be saved then.</summary>
public static class ResetGuard
{
    public static bool IsResetting { get; set; }
}
