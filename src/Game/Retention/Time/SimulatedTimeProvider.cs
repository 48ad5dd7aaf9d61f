namespace Dunmere;

/// <summary>A clock that testers can move, and that may keep its time from one run to the next.</summary>
public sealed class SimulatedTimeProvider : Component, ITimeProvider
{
    public long initialTicks;
    public bool autoTick = true, persistState, autoSave = true;
    public string preferenceKey = "SimulatedTimeProvider.UtcTicks";

    private DateTime? _simulatedUtc;

    /// <summary>Set at the first question, since a manager that is created before this clock asks at once.</summary>
    public DateTime UtcNow => _simulatedUtc ??= UtcCalendar.FromTicks(FirstTicks()) ?? Clock.UtcNow;

    public void AddDays(int days) => _simulatedUtc = UtcNow.AddDays(days);
    public void AddHours(int hours) => _simulatedUtc = UtcNow.AddHours(hours);
    public void AddMinutes(int minutes) => _simulatedUtc = UtcNow.AddMinutes(minutes);
    public void SetNow(DateTime time) => _simulatedUtc = time.ToUniversalTime();

    public void SaveState()
    {
        if (!persistState) return;
        Prefs.SetString(preferenceKey, UtcNow.Ticks.ToString(CultureInfo.InvariantCulture));
        Prefs.Save();
    }

    protected override void OnCreated() => SetNow(UtcNow);

    protected override void OnFrame()
    {
        if (autoTick) _simulatedUtc = UtcNow.AddMilliseconds(Math.Round(Clock.UnscaledDeltaTime * 1000d, MidpointRounding.AwayFromZero));
    }

    protected override void OnDisabled()
    {
        if (autoSave) SaveState();
    }

    private long FirstTicks()
    {
        if (!persistState || !Prefs.Has(preferenceKey)) return initialTicks;
        return long.TryParse(Prefs.GetString(preferenceKey), CultureInfo.InvariantCulture, out var stored) ? stored : 0;
    }
}
