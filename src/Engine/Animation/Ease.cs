namespace Engine;

/// <summary>How a tween gets from 0 to 1.</summary>
public static class Ease
{
    public static float Linear(float t) => t;
    public static float In(float t) => t * t * t;
    public static float Out(float t) => 1 - In(1 - t);
    public static float InOut(float t) => t * t * (3 - 2 * t);

    /// <summary>Goes a tenth too far and comes back.</summary>
    public static float Overshoot(float t)
    {
        const float swing = 1.7f;
        var left = t - 1;
        return 1 + (swing + 1) * left * left * left + swing * left * left;
    }

    /// <summary>There and back again.</summary>
    public static float Bump(float t) => MathF.Sin(t * MathF.PI);
}
