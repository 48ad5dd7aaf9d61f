namespace Dunmere;

/// <summary>Shows the rune of life on single pictures.</summary>
public static class HealthRuneOutline
{
    public static void RefreshAll() { }
}

/// <summary>Shows the rune of life round the whole figure.</summary>
public static class HealthRuneOutlineGroup
{
    public static void RefreshAll() { }
}

/// <summary>Switches the sparks of the rune of life.</summary>
public static class HealthRuneFxToggle
{
    public static void RefreshAll() { }
}

/// <summary>Switches the sparks of the rune of wisdom.</summary>
public static class XpRuneFxToggle
{
    public static void RefreshAll() { }
}
