/*
 * Paints the distant parts of a backdrop from one set of colours. Sky makes a finished layer;
 * Mountains, FarHills and Hills each take a ridge line for a period of 1920, have
 * TerrainParts.Around carry it past the ends, and give Row a drawing of it. Row runs that drawing
 * for each slice and joins the slices to a Strip. The nearer hills have less haze at their ridge
 * than the far ones, 0.26 against 0.42, and both grow paler towards the foot.
 */
using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>
/// Sky, mountains and hills of a world. All heights are those of the 1920x1080 picture; rows repeat after their
/// period, so that a stage may be as long as it likes.
/// </summary>
public sealed class BackdropLand(BackdropColours colours)
{
    private const float SliceWidth = 960;

    /// <summary>The sky with its sun.</summary>
    public BackdropLayer Sky(Strip clouds) => new("Sky", 0,
        new Wash((0, colours.SkyTop), (454, colours.SkyMiddle), (778, colours.Haze.Mix(colours.SkyFoot, 0.3f))),
        new Glare(1370, 300, 620,
            (0, colours.Sun.Fade(0.95f)), (0.2f, colours.Sun.Fade(0.55f)), (0.55f, colours.Sun.Fade(0.2f)), (1, colours.Sun.Fade(0))),
        Skyline.Alone(Sun(), 1370, 300),
        clouds);

    private Art Sun() => Art.Draw(new SKRect(-106, -106, 106, 106), c =>
    {
        c.Fill(Shape.Ellipse(0, 0, 104), colours.Sun, 0.35f);
        c.Fill(Shape.Ellipse(0, 0, 76), colours.Sun);
    });

    /// <summary>
    /// The opacity is laid on the finished cloud, so that overlapping puffs do not show through
    /// each other. The rounded frame cuts them off at 36, which gives a flat underside.
    /// </summary>
    public Art Cloud(float opacity) =>
        Art.Draw(new SKRect(-160, -120, 160, 40), c => c.Faded(opacity, x => x.Within(Shape.Rounded(-160, -160, 320, 196, 34), cloud =>
    {
        var white = Fill.Between(-112, 40, (0, colours.Cloud), (0.62f, colours.Cloud), (1, colours.Cloud.Mix(colours.SkyTop, 0.24f)));
        cloud.Fill(Shape.Rounded(-156, -20, 312, 56, 28), white);
        foreach (var (px, py, r) in new (float, float, float)[]
        {
            (-120, 8, 38), (-70, -16, 54), (-4, -42, 70), (66, -18, 56), (118, 8, 36), (0, 14, 60), (-60, 16, 40), (60, 16, 42),
        })
            cloud.Fill(Shape.Ellipse(px, py, r), white);
    })));

    public Strip Mountains()
    {
        const float period = 1920;
        Vector2[] line = [new(0, 600), new(120, 500), new(210, 560), new(330, 405), new(430, 510),
            new(520, 455), new(660, 590), new(800, 485),
            new(900, 560), new(1040, 425), new(1170, 560), new(1290, 475), new(1400, 560), new(1560, 395), new(1690, 530), new(1780, 465)];
        return Row(period, 380, 760, c =>
        {
            var points = TerrainParts.Around(line, period);
            // Two more corners at 900, well below the foot at 760, close the shape out of sight.
            // The right one comes first, or the outline would cross itself.
            var corners = new Corner[points.Length + 2];
            for (var i = 0; i < points.Length; i++) corners[i] = (points[i].X, points[i].Y);
            corners[^2] = (points[^1].X, 900);
            corners[^1] = (points[0].X, 900);
            var range = Shape.Polygon(26, corners);
            c.Fill(range, Fill.Between(400, 760, (0, colours.Mountain), (1, colours.Haze)));
            c.Within(range, x =>
            {
                // Peaks hold the odd places of the line, so it needs an even number of points to
                // go on alternating across the seam.
                foreach (var (px, py) in points.Where((_, i) => (i + line.Length) % 2 == 1).Select(p => (p.X, p.Y)))
                {
                    x.Fill(Shape.Path($"M{px - 4} {py - 20}L{px + 150} {py + 260}H{px + 10}L{px + 24} {py + 110}L{px - 8} {py + 70}z"),
                        colours.Mountain.Dark(0.5f), 0.3f);
                    x.Fill(Shape.Path($"M{px - 46} {py + 58}L{px - 60} {py - 40}H{px + 60}L{px + 50} {py + 62}L{px + 22} {py + 40}L{px + 2} {py + 66}L{px - 22} {py + 42}z"), colours.Cloud, 0.8f);
                }
            });
        });
    }

    /// <summary>The far hills with a wood of little firs. <paramref name="clearing"/> stays free for a castle.</summary>
    public Strip FarHills(float clearing)
    {
        const float period = 1920;
        Vector2[] line =
        [
            new(0, 636), new(160, 585), new(360, 620), new(560, 570), new(780, 630), new(1000, 575),
            new(1240, 615), new(1480, 560), new(1720, 610),
        ];
        var green = colours.Ground.Mix(colours.SkyTop, 0.4f);
        var air = colours.Air(0.42f);
        return Row(period, 530, 800, c =>
        {
            c.Fill(Shape.Ridge(900, TerrainParts.Around(line, period)),
                Fill.Between(560, 760, (0, air[green]), (1, colours.Air(0.6f)[green.Lite(0.6f)])));
            // Made anew with the same seed whenever the drawing runs, so that the firs match where
            // two slices meet.
            var random = new Random(5);
            for (var x = 0; x < period; x += 64)
            {
                // Drawn before the clearing is checked, so that leaving out a fir does not change
                // the sizes of those after it.
                var size = 0.8f + random.NextSingle() * 0.45f;
                if (Math.Abs(x - clearing) < 96) continue;
                var y = 602 + 20 * MathF.Sin(x / 150f);
                // A fir at one end spills over it, and the copy a period away fills in the other
                // end.
                for (var copy = -1; copy <= 1; copy++)
                    c.At(x + copy * period, y + 30,
                        fir => fir.Fill(Shape.Path("M0 0L-20 0Q-8 -36 0 -72Q8 -36 20 0z"), air[green.Dark(0.45f)]), size);
            }
        });
    }

    /// <summary>The nearer hills, with a path that winds down from <paramref name="path"/>.</summary>
    public Strip Hills(float path)
    {
        const float period = 1920;
        Vector2[] line =
        [
            new(0, 694), new(200, 655), new(430, 690), new(700, 640), new(960, 700), new(1230, 650), new(1500, 690), new(1740, 640),
        ];
        var green = colours.Ground.Mix(colours.SkyTop, 0.12f);
        return Row(period, 620, 830, c =>
        {
            c.Fill(Shape.Ridge(920, TerrainParts.Around(line, period)),
                Fill.Between(640, 820, (0, colours.Air(0.26f)[green]), (1, colours.Air(0.42f)[green.Lite(0.6f)])));
            // Drawn a single time, so it has to keep clear of the period's ends: it reaches about
            // 100 to the left and 115 to the right. It starts at 662 and needs a ridge at least
            // that high, as at 700, where the line is at 640.
            c.At(path, 0,
                x => x.Fill(Shape.Path("M0 662Q-35 690 15 706T-55 760T25 840L115 840Q5 770 47 742T39 690Q1 684 21 662z"),
                    colours.Air(0.3f)[colours.Path]));
        });
    }

    /// <summary>A drawing of a whole period, cut into pieces that a graphics card can hold.</summary>
    internal static Strip Row(float period, float top, float foot, Action<SKCanvas> draw)
    {
        // For 1920 the boxes are 0 to 965 and 960 to 1925, and the drawing gets the coordinates of
        // the whole period each time. It must therefore paint the same at each run and go on a
        // little past the period.
        var slices = new List<StripPiece>();
        // Each slice reaches a little under the next one, so that no gap shows between them.
        for (var x = 0f; x < period; x += SliceWidth)
            slices.Add(new StripPiece(Art.Draw(new SKRect(x, top, x + SliceWidth + 5, foot), draw), 0));
        return new Strip(period, slices);
    }
}
