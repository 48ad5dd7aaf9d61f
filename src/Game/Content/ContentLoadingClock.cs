namespace Dunmere;

/// <summary>The clock of all loading deadlines. It stands still while the player is away.</summary>
public static class ContentLoadingClock
{
    public static double Now => Clock.ForegroundTime;
}
