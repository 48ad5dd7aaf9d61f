namespace Engine;

/// <summary>A small bar over a fighter. It appears with a change and goes after a while, unless it is always visible.</summary>
public sealed class HealthBar : Component
{
    /// <summary>Seconds of game time for which a change keeps the bar visible.</summary>
    public float VisibleSeconds = 4;

    public bool IsAlwaysVisible;

    public int Value { get; private set; } = 1;
    public int Maximum { get; private set; } = 1;

    /// <summary>Game time up to which the bar is shown.</summary>
    public double ShownUntil { get; private set; }

    public bool IsVisible => IsAlwaysVisible || Clock.Time < ShownUntil;

    /// <summary>Renews the values. Only with <paramref name="show"/> does a hidden bar appear.</summary>
    public void Set(int value, int maximum, bool show)
    {
        Value = Math.Clamp(value, 0, maximum);
        Maximum = maximum;
        if (show) ShownUntil = Clock.Time + VisibleSeconds;
    }
}
