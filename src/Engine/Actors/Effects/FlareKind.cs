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

    /// <summary>The same arc from below.</summary>
    public static FlareKind RisingCrescent { get; } = new(0.12f, static (t, _) =>
        new(0.86f + 0.2f * Ease.Out(t / 0.12f), 1 - Ease.In(t / 0.12f), Angle: 150 + 60 * Ease.Out(t / 0.12f), Stretch: -1));

    /// <summary>A coin that flies out on an arc of its own, bounces once and is drawn away upwards.</summary>
    public static FlareKind Coin { get; } = new(1.15f, static (t, seed) =>
    {
        const float bounces = 0.16f;
        var wild = Wild(seed);
        var (height, flies, falls) = (170 + 230 * wild, 0.46f + 0.2f * wild, 70 + 80 * Wild(wild));
        var up = t < flies ? Arc(t / flies) * height - falls * t / flies : Arc(MathF.Min(1, (t - flies) / bounces)) * 36 - falls;
        var leaves = Ease.In(MathF.Max(0, (t - flies - bounces) / (1.15f - flies - bounces)));
        var aside = (seed - 0.35f) * 620 * MathF.Min(t, flies + bounces) / (flies + bounces);
        return new FlarePose(MathF.Min(1, t / 0.06f) * (1 - 0.5f * leaves), 1 - Ease.In(leaves),
            new Vector2(aside - 260 * leaves, up + 700 * leaves), 0, MathF.Abs(MathF.Cos((t * 5 + wild) * MathF.PI)) * 0.65f + 0.35f);
    });

    /// <summary>A ring that races outwards and thins away.</summary>
    public static FlareKind Ring { get; } = new(0.3f, static (t, _) => new(0.3f + 1.2f * Ease.Out(t / 0.3f), 1 - t / 0.3f));

    /// <summary>A streak that is struck off ahead, drawn lying to the right.</summary>
    public static FlareKind Spark { get; } = new(0.2f, static (t, seed) =>
    {
        var (angle, way) = ((seed - 0.4f) * 150, 50 + (90 + 90 * Wild(seed)) * Ease.Out(t / 0.2f));
        return new FlarePose(1 - Ease.In(t / 0.2f), 1, Towards(angle) * way, angle);
    });

    /// <summary>The cloud in which somebody vanishes: there at once, and then it shrinks away.</summary>
    public static FlareKind Cloud { get; } = new(0.34f, static (t, seed) =>
        new(t < 0.08f ? 0.6f + 6 * t : 1.08f * (1 - Ease.In((t - 0.08f) / 0.26f)), 1, new Vector2(0, 60 * t), seed * 40 + 50 * t));

    /// <summary>One of the small clouds that fly off it in all directions.</summary>
    public static FlareKind Puff { get; } = new(0.4f, static (t, seed) =>
        new(1 - Ease.In(t / 0.4f), 1, Towards(seed * 360) * (60 + 110 * Ease.Out(t / 0.4f)), seed * 90));

    /// <summary>A round puff of dust that swells, rolls aside and fades.</summary>
    public static FlareKind Dust { get; } = new(0.42f, static (t, seed) =>
        new(0.35f + 0.75f * Ease.Out(t / 0.42f), 1 - Ease.In(t / 0.42f),
            new Vector2((seed - 0.5f) * 130 * Ease.Out(t / 0.42f), 26 * (seed * 5.7f % 1) * t / 0.42f), seed * 90));

    /// <summary>A piece of something that bursts: flies up and aside, tumbles and falls.</summary>
    public static FlareKind Splinter { get; } = new(0.5f, static (t, seed) =>
    {
        var wild = Wild(seed);
        return new FlarePose(0.7f + 0.5f * wild, MathF.Min(1, (0.5f - t) / 0.15f),
            new Vector2((seed - 0.5f) * 700 * t, (380 + 420 * wild) * t - 1500 * t * t), (0.5f - seed) * 500 * t);
    });

    /// <summary>A tongue of a jet, drawn upright: shoots ahead lying down, and swells on its way.</summary>
    public static FlareKind Jet { get; } = new(0.34f, static (t, seed) =>
        new(0.5f + 4 * t, MathF.Min(1, (0.34f - t) / 0.1f), new Vector2(330, (seed - 0.75f) * 130) * (t / 0.34f), 80 + 20 * seed));

    /// <summary>A second number from 0 to 1 that has nothing to do with the seed: with one that has, many flares form a row.</summary>
    private static float Wild(float seed) => seed * seed * 977.13f % 1;

    private static Vector2 Towards(float degrees) =>
        new(MathF.Cos(float.DegreesToRadians(degrees)), MathF.Sin(float.DegreesToRadians(degrees)));

    private static float Arc(float t) => 4 * t * (1 - t);
}
