namespace Dunmere;

/// <summary>Worked-out stat values as whole numbers, kept between a minimum and the largest integer.</summary>
public static class CombatStatMath
{
    public static int RoundClamped(double value, int minimum) => ClampInteger(Math.Round(value), minimum);
    public static int TruncateClamped(double value, int minimum) => ClampInteger(Math.Truncate(value), minimum);
    public static int CeilClamped(double value, int minimum) => ClampInteger(Math.Ceiling(value), minimum);

    public static int ClampInteger(double value, int minimum) =>
        double.IsNaN(value) || value <= minimum ? minimum
        : value >= int.MaxValue ? int.MaxValue
        : (int)value;
}
