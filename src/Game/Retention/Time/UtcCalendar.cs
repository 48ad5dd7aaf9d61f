namespace Dunmere;

/// <summary>Days begin at midnight UTC, and weeks on Monday.</summary>
public static class UtcCalendar
{
    public static DateTime WeekStart(DateTime time) => time.Date.AddDays(-(((int)time.DayOfWeek + 6) % 7));

    /// <summary>A stored moment. None for 0, which means never, and for what lies outside the calendar.</summary>
    public static DateTime? FromTicks(long ticks) =>
        ticks > 0 && ticks <= DateTime.MaxValue.Ticks ? new DateTime(ticks, DateTimeKind.Utc) : null;
}
