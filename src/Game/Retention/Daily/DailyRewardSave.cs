namespace Dunmere;

public sealed class DailyRewardDayState
{
    public int dayIndex;
    public bool freeClaimed, premiumClaimed;
}

/// <summary>Where the player stands on the daily track. One for all save slots.</summary>
public sealed class DailyRewardSave
{
    public string trackId = "";
    public int currentDayIndex;

    /// <summary>The last claim, new day or first look at the track; 0 before that.</summary>
    public long lastClaimDateTicks;

    public bool premiumUnlocked;
    public List<DailyRewardDayState> dayStates = [];

    /// <summary>For each day of the cycle: its place in a pool, and whether that is the initial one.</summary>
    public List<int> activePoolIndices = [];
    public List<bool> activeFromInitial = [];

    public int initialCursor;
    public List<int> loopPoolOrder = [];
    public int loopPoolCursor;

    /// <summary>Whether the first of two stored tracks is of a later day, or has paid more of the same one.</summary>
    internal static bool IsFurther(string? text, string? other)
    {
        return Rank(text).CompareTo(Rank(other)) > 0;

        static (long Day, bool IsPaid, int Index) Rank(string? text) => Json.TryRead<DailyRewardSave>(text, static _ => { }) is { } save
            ? (save.lastClaimDateTicks / TimeSpan.TicksPerDay,
                save.dayStates.Exists(day => day?.dayIndex == save.currentDayIndex && day.freeClaimed), save.currentDayIndex)
            : default;
    }
}
