namespace Dunmere;

/// <summary>The arithmetic of the balance: single precision, halves to the even neighbour, results within the int range.</summary>
public static class SingleMath
{
    /// <summary>The nearest whole number; 2.5 gives 2, 3.5 gives 4.</summary>
    public static int Round(float value) => (int)MathF.Round(value);

    public static float Clamp01(float value) => Math.Clamp(value, 0, 1);

    /// <summary>Equal but for the noise of single precision.</summary>
    public static bool Approximately(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);
}
