using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>
/// How the ground of a world is drawn. Heights are reference pixels below the line of the feet: a road reaches back to
/// <see cref="Back"/>, comes forward to <see cref="Lip"/>, and below that its front is seen.
/// </summary>
public abstract partial class Terrain
{
    public const float Back = -48, Lip = 38;

    /// <summary>Ground repeats after this width. What crosses the end of it is drawn at both ends.</summary>
    protected const float Period = 1920;

    private const float Slice = 960, Highest = -660, Lowest = 1180;
    private readonly Dictionary<GroundMaterial, Art[]> _tops = [];
    private readonly Dictionary<GroundMaterial, Art> _corners = [];
    private Art[]? _front;
    private Art? _side;

    protected virtual SKColor Wood => Hex(0xC98A50);
    protected virtual SKColor Stone => Hex(0xBDB0DC);

    /// <summary>The colour at the edge of natural ground.</summary>
    protected abstract SKColor Edge { get; }

    /// <summary>Outlines of ground: ink that leans to the ground's own colour.</summary>
    protected virtual SKColor Line => Ink;

    /// <summary>Natural ground from the back edge to what hangs over the lip, one period wide.</summary>
    protected abstract void DrawTop(SKCanvas c);

    /// <summary>
    /// What is seen below the lip, one period wide, from <paramref name="top"/> to <paramref name="foot"/>; the road lies at 0.
    /// </summary>
    protected abstract void DrawFront(SKCanvas c, float top, float foot);

    /// <summary>The surface of land, in slices that a graphics card can hold.</summary>
    internal Art[] Top(GroundMaterial material) =>
        _tops.TryGetValue(material, out var known) ? known : _tops[material] = MakeTop(material);

    private Art[] MakeTop(GroundMaterial material) =>
        Slices(Back - 34, Lip + 46, c =>
        {
            switch (material)
            {
                case GroundMaterial.Wood: DrawPlanks(c, 0, Period, isEndless: true); break;
                case GroundMaterial.Stone: DrawSlabs(c, 0, Period, isEndless: true); break;
                default: DrawTop(c); break;
            }
        });

    internal Art[] Front => _front ??= Slices(Highest, Lowest, c => DrawFront(c, Highest, Lowest));

    /// <summary>The left edge of land where it ends, its point 0, 0 on the line of the feet.</summary>
    internal Art Corner(GroundMaterial material) =>
        _corners.TryGetValue(material, out var known) ? known : _corners[material] = MakeCorner(material);

    private Art MakeCorner(GroundMaterial material)
    {
        var colour = material switch { GroundMaterial.Wood => Wood, GroundMaterial.Stone => Stone, _ => Edge };
        return Art.Draw(new SKRect(-20, Back - 8, 24, Lip + 40), c =>
        {
            var edge =
                Shape.Path($"M10 {Back}Q-4 {Back + 2} -7 {Back + 20}L-10 {Lip}Q-9 {Lip + 22} 2 {Lip + 22}Q12 {Lip + 18} 12 {Lip + 2}z");
            c.Fill(edge, Fill.Down((0, colour.Lite(0.5f)), (0.6f, colour.Dark(0.2f)), (1, colour.Dark(0.5f))));
            c.Line(Shape.Path($"M10 {Back}Q-4 {Back + 2} -7 {Back + 20}L-10 {Lip}Q-9 {Lip + 22} 2 {Lip + 22}Q12 {Lip + 18} 12 {Lip + 2}"),
                Line, 6);
        });
    }

    /// <summary>The flank of land that stands higher than what lies beside it, from the lip down.</summary>
    internal Art Side => _side ??= Art.Draw(new SKRect(-6, 0, 60, 700), c =>
    {
        c.Fill(Shape.Rectangle(0, 0, 56, 700),
            Fill.Between(Vector2.Zero, new(56, 0), (0, Ink.Fade(0.42f)), (0.3f, Ink.Fade(0.2f)), (1, Ink.Fade(0))));
        c.Line(Shape.Path("M0 0V720"), Line, 6);
    });

    private static Art[] Slices(float top, float foot, Action<SKCanvas> draw)
    {
        var slices = new Art[(int)(Period / Slice)];
        // Each slice reaches a little under the next one, so that no gap shows between them.
        for (var i = 0; i < slices.Length; i++)
            slices[i] = Art.Draw(new SKRect(i * Slice, top, (i + 1) * Slice + 2, foot), c =>
            {
                for (var copy = -1; copy <= 1; copy++) c.At(copy * Period, 0, draw);
            });
        return slices;
    }

    /// <summary>Shows repeating slices between two places. <paramref name="phase"/> is where the left one lies within the period.</summary>
    internal static void ShowRow(SKCanvas canvas, Art[] slices, float left, float right, float phase, float y, SKPaint? paint)
    {
        var at = phase % Period;
        if (at < 0) at += Period;
        var i = (int)(at / Slice);
        for (var x = left - (at - i * Slice); x < right; x += Slice, i++)
            slices[i % slices.Length].Show(canvas, x - i % slices.Length * Slice, y, paint);
    }
}
