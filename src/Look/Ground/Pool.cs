using SkiaSharp;

namespace Dunmere;

/// <summary>
/// Water or lava as it is seen: a surface that reaches back behind the fighters, and before them a body between two banks.
/// The object stands on the middle of the pool's floor; the waves run on by themselves.
/// </summary>
public static class Pool
{
    internal const float Tile = 480;
    private const float Near = 16, Bed = Terrain.Lip + 44;

    /// <param name="liquid">What is in it.</param>
    /// <param name="terrain">Gives the stones of its banks.</param>
    /// <param name="width">In units.</param>
    /// <param name="depth">From the floor up to the surface, in units.</param>
    public static SceneObject Create(Liquid liquid, Terrain terrain, float width, float depth)
    {
        var half = width / 2 * Sprite.PixelsPerUnit;
        var box = new SKRect(-half, -depth * Sprite.PixelsPerUnit, half, Bed);
        var body = box.Height - Near;
        return new SceneObject("Pool")
        {
            Components =
            {
                new Flow(Surface(liquid), box, -14) { Layer = Layers.Background, Order = 60 },
                new Flow(Body(liquid, body), box, 26) { Order = 900 },
                new Flow(terrain.Bed, box with { Top = Bed }, 0) { Order = 901 },
                new Strip(1 << 20, Banks(terrain.Bank(box.Height), box)) { Order = 902 },
            },
        };
    }

    private static StripPiece[] Banks(Art bank, SKRect box) => [new(bank, box.Left, Bed), new(bank, box.Right, Bed, Flip: true)];

    private static SKPath Waves(float y, float high, float foot) =>
        Shape.Path($"M-160 {y}q40 {-high} 80 0t80 0t80 0t80 0t80 0t80 0t80 0t80 0t80 0t80 0V{foot}H-160z");

    private static Art Surface(Liquid liquid) => Art.Draw(new SKRect(-6, liquid.IsMolten ? -150 : -52, Tile + 6, Near + 20), c =>
    {
        const float far = -38;
        if (liquid.IsMolten)
            c.Fill(Shape.Rectangle(-6, -150, Tile + 12, 130), Fill.Down((0, liquid.Surface.Fade(0)), (1, liquid.Surface.Fade(0.6f))));
        var sheet = Waves(far, 7, 200);
        c.Outlined(sheet, Fill.Between(far, Near, (0, liquid.Surface.Mix(liquid.Foam, 0.55f)), (1, liquid.Surface)), liquid.Foam, 5);
        c.Line(Shape.Path("M30 -20h70M150 -4h46M250 -24h40M330 -8h96"), liquid.Foam, 4, 0.8f);
        if (!liquid.IsMolten) return;
        foreach (var crust in new[]
        {
            "M112 -18l14 -9h44l16 8l-22 8h-36z", "M236 -2l10 -8h40l12 8l-18 6h-30z", "M396 -24l10 -6h26l8 6l-12 5h-22z",
        })
            c.Outlined(Shape.Path(crust), liquid.Deep.Dark(), liquid.Deep, 4);
    });

    private static Art Body(Liquid liquid, float deep) => Art.Draw(new SKRect(-6, 0, Tile + 6, Near + deep), c =>
    {
        var body = Waves(Near, 14, deep + 100);
        var upper = liquid.Surface.Mix(liquid.Deep, 0.22f).Fade(liquid.IsMolten ? 1 : 0.7f);
        c.Fill(body, Fill.Between(Near, deep, (0, upper), (0.75f, liquid.Surface.Mix(liquid.Deep, 0.8f)), (1, liquid.Deep)));
        c.Fill(Waves(Near + 34, -12, deep + 100), liquid.Deep, 0.2f);
        c.Fill(Waves(Near + 78, 16, deep + 100), liquid.Deep, 0.24f);
        c.Line(body.Moved(0, 7), liquid.Surface.Mix(liquid.Foam, 0.3f), 12);
        c.Line(body, liquid.Foam, 7);
        var random = new Random(3);
        for (var x = 30; x < Tile - 20; x += 52)
        {
            var bubble = Shape.Ellipse(x, Near + 34 + random.NextSingle() * deep * 0.5f, 3 + random.Next(7));
            if (liquid.IsMolten) c.Outlined(bubble, liquid.Surface, liquid.Foam.Fade(0.7f), 3);
            else c.Line(bubble, liquid.Foam, 2.5f, 0.6f);
        }
    });

    /// <summary>A tile that is repeated along the top of a box, and moves on by so many pixels in a second.</summary>
    private sealed class Flow(Art tile, SKRect box, float speed) : Renderer
    {
        public override SKRect LocalBounds =>
            box with { Top = box.Top - tile.Origin.Y, Bottom = box.Top - tile.Origin.Y + tile.Size.Height };

        protected override void Draw(SKCanvas canvas, SKPaint? paint)
        {
            var seen = canvas.LocalClipBounds;
            // Tiles that are seen through must neither overlap nor gape, so each is cut on whole pixels of the screen.
            for (var x = box.Left + (float)(Clock.Time * speed % Tile) - Tile; x < Math.Min(box.Right, seen.Right); x += Tile)
            {
                float from = Math.Max(box.Left, x), to = Math.Min(box.Right, x + Tile);
                if (to <= Math.Max(from, seen.Left)) continue;
                canvas.Save();
                canvas.ClipRect(seen with { Left = from, Right = to });
                tile.Show(canvas, x, box.Top, paint);
                canvas.Restore();
            }
        }
    }
}
