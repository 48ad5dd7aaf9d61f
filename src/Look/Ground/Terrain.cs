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

    private static readonly DrawingCache<(Terrain Terrain, GroundMaterial Material), Art[]> Tops =
        new(top => top.Terrain.MakeTop(top.Material));

    private static readonly DrawingCache<Terrain, Art[]> Fronts =
        new(terrain => Slices(Highest, Lowest, c => terrain.DrawFront(c, Highest, Lowest)));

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

    /// <summary>Draws natural land now, where else its first frame would.</summary>
    public void Prepare() => _ = (Front, Top(GroundMaterial.Grass));

    /// <summary>The surface of land, in slices that a graphics card can hold.</summary>
    internal Art[] Top(GroundMaterial material) => Tops[(this, material)];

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

    internal Art[] Front => Fronts[this];

    private static Art[] Slices(float top, float foot, Action<SKCanvas> draw)
    {
        var period = Art.Draw(new SKRect(0, top, Period, foot), draw);
        var slices = new Art[(int)(Period / Slice)];
        // Each slice reaches a little beyond its share, so that the cut between two has full pixels on both sides.
        for (var i = 0; i < slices.Length; i++)
            slices[i] = Art.Draw(new SKRect(i * Slice - 4, top, (i + 1) * Slice + 4, foot), c =>
            {
                for (var copy = -1; copy <= 1; copy++) period.Show(c, copy * Period);
            });
        return slices;
    }

    /// <summary>Shows repeating slices between two places. <paramref name="phase"/> is where the left one lies within the period.</summary>
    internal static void ShowRow(SKCanvas canvas, Art[] slices, float left, float right, float phase, float y, SKPaint? paint)
    {
        var at = phase % Period;
        if (at < 0) at += Period;
        var i = (int)(at / Slice);
        var seen = canvas.LocalClipBounds;
        for (var x = left - (at - i * Slice); x < right; x += Slice, i++)
        {
            canvas.Save();
            canvas.ClipRect(seen with { Left = x, Right = x + Slice });
            slices[i % slices.Length].Show(canvas, x - i % slices.Length * Slice, y, paint);
            canvas.Restore();
        }
    }
}
