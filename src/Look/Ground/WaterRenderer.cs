/*
 * Draws a clipped pool as one body picture under three rows of a repeating crest. The constructor
 * fixes the box in pixels, with up as negative y, and picks the water or lava pair from static
 * pictures that all instances share. Draw stores nothing between frames: each row's place follows
 * from Clock.Time alone.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>
/// Water that fighters wade through, or lava in a world of fire. It stands before them, on the middle of its foot, and
/// its waves run on by themselves.
/// </summary>
public sealed class WaterRenderer : Renderer
{
    private const float Wave = 320;

    private readonly SKRect _box;
    private readonly Art _crest, _body;

    public WaterRenderer(float width, float depth, bool isLava = false)
    {
        var half = width / 2 * Sprite.PixelsPerUnit;
        _box = new SKRect(-half, -depth * Sprite.PixelsPerUnit, half, Terrain.Lip + 8);
        (_crest, _body) = isLava ? (LavaCrest, LavaBody) : (WaterCrest, WaterBody);
        Order = 900;
    }

    /// <summary>
    /// The far row sits 10 above the box and its picture starts 18 higher, so the crests use 28 of
    /// these 30.
    /// </summary>
    public override SKRect LocalBounds => new(_box.Left, _box.Top - 30, _box.Right, _box.Bottom);

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        canvas.Save();
        canvas.ClipRect(LocalBounds);
        // The front crest is filled from about 4 to 16 below the top, which covers the straight
        // edge of the body at 12.
        _body.Show(canvas, new SKRect(_box.Left, _box.Top + 12, _box.Right, _box.Bottom), paint);
        Row(canvas, _box.Top + 62, -14, 0.5f);
        // The far edge of the surface goes the other way, which makes it look wide.
        Row(canvas, _box.Top - 10, -22, 0.5f);
        Row(canvas, _box.Top + 4, 34, 1);
        canvas.Restore();
    }

    private void Row(SKCanvas canvas, float y, float speed, float opacity)
    {
        var shift = (float)(Clock.Time * speed % Wave);
        var paint = Tinted(opacity);
        // A remainder keeps its sign in C#, so Wave is added to bring a negative shift into 0 to
        // 320. At speed -14 after 10 seconds, -140 becomes 180 and the row starts 140 left of the
        // box, which leaves no gap.
        for (var x = _box.Left - Wave + (shift + Wave) % Wave; x < _box.Right; x += Wave) _crest.Show(canvas, x, y, paint);
    }

    /// <summary>
    /// The alpha is fixed, so any opacity below 1 comes out as this same half.
    /// </summary>
    private static readonly SKPaint Faint = new() { Color = SKColors.White.WithAlpha(128) };
    private static SKPaint? Tinted(float opacity) => opacity < 1 ? Faint : null;

    private static readonly Art WaterCrest = Crest(Hex(0x4CC3F0), Hex(0xE9FCFF), 0.55f);
    private static readonly Art LavaCrest = Crest(Hex(0xFF7A1E), Hex(0xFFE48A), 1);
    private static readonly Art WaterBody = Body(Hex(0x3BB4EE).Fade(0.5f), Hex(0x2456B8).Fade(0.78f));
    private static readonly Art LavaBody = Body(Hex(0xFF8A2B).Fade(0.92f), Hex(0xC22A3C));

    private static Art Crest(SKColor colour, SKColor foam, float opacity) => Art.Draw(new SKRect(-1, -18, Wave + 1, 26), c =>
    {
        var top = $"M-4 0Q40 -16 80 0T160 0T240 0T{324} 0";
        c.Fill(Shape.Path(top + "V12H-4z"), colour, opacity);
        c.Line(Shape.Path(top), foam, 6, 0.9f);
        c.Line(Shape.Path("M60 16h44M196 18h70"), foam, 4, 0.5f);
    });

    private static Art Body(SKColor top, SKColor foot) =>
        Art.Draw(16, 200, c => c.Fill(Shape.Rectangle(0, 0, 16, 200), Fill.Down((0, top), (1, foot))));
}
