using System.Numerics;

namespace Engine;

/// <summary>How a flare looks at one moment: in reference pixels, y up, and degrees, counter-clockwise.</summary>
public readonly record struct FlarePose(float Scale, float Opacity = 1, Vector2 Shift = default, float Angle = 0, float Stretch = 1);

/// <summary>How a flare moves: its length, and its pose after so many seconds. The seed, from 0 to 1, differs for each.</summary>
public sealed class FlareKind(float seconds, Func<float, float, FlarePose> pose)
{
    public float Seconds { get; } = seconds;
    internal Func<float, float, FlarePose> Pose { get; } = pose;

    /// <summary>The star where a blow lands.</summary>
    public static FlareKind Star { get; } = new(0.18f, static (t, seed) =>
        new(t < 0.06f ? 0.4f + 0.6f * t / 0.06f : 1 - 0.8f * Ease.In((t - 0.06f) / 0.12f), Angle: seed * 72));

    /// <summary>The white arc of a blade.</summary>
    public static FlareKind Crescent { get; } = new(0.12f, static (t, _) =>
        new(0.86f + 0.2f * Ease.Out(t / 0.12f), 1 - Ease.In(t / 0.12f), Angle: 34 - 60 * Ease.Out(t / 0.12f)));

    /// <summary>Lines that shoot straight ahead.</summary>
    public static FlareKind Rush
    {
        get;
    } = new(0.12f, static (t, _) => new(1, 1 - Ease.In(t / 0.12f), new Vector2(50 * Ease.Out(t / 0.12f), 0)));

    /// <summary>A number that jumps out, rises and fades.</summary>
    public static FlareKind Number { get; } = new(0.76f, static (t, seed) =>
        new(t < 0.09f ? 1.25f * t / 0.09f : t < 0.16f ? 1.25f - 0.25f * (t - 0.09f) / 0.07f : 1,
            MathF.Min(1, (0.76f - t) / 0.2f),
            new Vector2((seed - 0.5f) * 70, 70 * Ease.Out(MathF.Max(0, t - 0.16f) / 0.6f)), 4 - 8 * seed));

    /// <summary>A coin that jumps out, falls back, bounces once and is drawn away upwards.</summary>
    public static FlareKind Coin { get; } = new(0.83f, static (t, seed) =>
    {
        var wild = seed * 7.31f % 1;
        var side = (seed - 0.5f) * 300;
        var height = 120 + 80 * wild;
        var up = t < 0.34f ? Arc(t / 0.34f) * height : t < 0.45f ? Arc((t - 0.34f) / 0.11f) * height * 0.15f : 0;
        var leaves = Ease.In(MathF.Max(0, (t - 0.45f) / 0.38f));
        return new FlarePose(MathF.Min(1, t / 0.06f) * (1 - 0.4f * leaves), 1 - Ease.In(leaves),
            new Vector2(side * MathF.Min(t, 0.45f) / 0.45f * (1 - leaves), up + 330 * leaves), 0,
            MathF.Abs(MathF.Cos((t * 9 + wild) * MathF.PI)) * 0.75f + 0.25f);
    });

    /// <summary>A round puff of dust that swells, rolls aside and fades.</summary>
    public static FlareKind Dust { get; } = new(0.42f, static (t, seed) =>
        new(0.35f + 0.75f * Ease.Out(t / 0.42f), 1 - Ease.In(t / 0.42f),
            new Vector2((seed - 0.5f) * 130 * Ease.Out(t / 0.42f), 26 * (seed * 5.7f % 1) * t / 0.42f), seed * 90));

    /// <summary>A piece of something that bursts: flies up and aside, tumbles and falls.</summary>
    public static FlareKind Splinter { get; } = new(0.5f, static (t, seed) =>
    {
        var wild = seed * 7.31f % 1;
        return new FlarePose(0.7f + 0.5f * wild, MathF.Min(1, (0.5f - t) / 0.15f),
            new Vector2((seed - 0.5f) * 700 * t, (380 + 420 * wild) * t - 1500 * t * t), (0.5f - seed) * 500 * t);
    });

    /// <summary>A tongue of a jet, drawn upright: shoots ahead lying down, and swells on its way.</summary>
    public static FlareKind Jet { get; } = new(0.34f, static (t, seed) =>
        new(0.5f + 4 * t, MathF.Min(1, (0.34f - t) / 0.1f), new Vector2(330, (seed - 0.75f) * 130) * (t / 0.34f), 80 + 20 * seed));

    private static float Arc(float t) => 4 * t * (1 - t);
}
