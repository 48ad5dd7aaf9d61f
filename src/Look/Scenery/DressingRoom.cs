/*
 * Fills its rectangle with copies of one wall picture, set side by side. DrawBay paints that
 * picture once for the class, from wallpaper down to floor, and DrawSwag adds the cloth at the
 * top. OnDraw only repeats it across the width and fits it to the height.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The room of the hall: striped wallpaper under a velvet valance, and a chequered floor.</summary>
public sealed class DressingRoom : Widget
{
    /// <summary>The pattern repeats after this width.</summary>
    private const float Bay = 480, FloorTop = 520, RoomHeight = 1080;

    private static readonly SKColor Paper = Hex(0xD86FB4), Velvet = Hex(0xC92A62), Tile = Hex(0x8E6AD0);
    /// <summary>
    /// Two pixels wider than the bay on either side, so that neighbours overlap and no gap shows
    /// between them. OnDraw places it with the same margin.
    /// </summary>
    private static readonly Art Wall = Art.Draw(new SKRect(-2, 0, Bay + 2, RoomHeight), DrawBay);

    public DressingRoom() => (Anchor, BlocksInput) = (Anchor.Stretch, true);

    protected override void OnDraw(SKCanvas canvas)
    {
        for (var x = 0f; x < RectSize.Width; x += Bay) Wall.Show(canvas, new SKRect(x - 2, 0, x + Bay + 2, RectSize.Height));
    }

    private static void DrawBay(SKCanvas canvas)
    {
        canvas.Fill(Shape.Rectangle(-8, 0, Bay + 16, FloorTop), Fill.Down((0, Paper.Dark(0.7f)), (0.8f, Paper.Lite())));
        for (var x = 0f; x < Bay; x += Bay / 4)
        {
            canvas.Fill(Shape.Rectangle(x + 30, 0, 60, FloorTop), Cream, 0.13f);
            for (var y = 170; y < FloorTop - 40; y += 96) canvas.Fill(Shape.Star(x + 60, y, 15, 6, points: 4, rounding: 2), Cream, 0.3f);
        }
        canvas.Fill(Shape.Rectangle(-8, FloorTop, Bay + 16, RoomHeight - FloorTop), Fill.Down((0, Tile.Lite()), (1, Tile.Dark())));
        // Even rows start at -80 and odd ones at 0, which staggers the squares. Three steps of 160
        // make one bay of 480, so the pattern meets itself at the seam. Nine rows of 64 give 576,
        // enough for the 560 of floor.
        for (var row = 0; row < 9; row++)
            for (var x = row % 2 * 80f - 80; x <= Bay; x += 160)
                canvas.Fill(Shape.Polygon(2, (x, FloorTop + row * 64), (x + 80, FloorTop + row * 64),
                    (x + 80, FloorTop + row * 64 + 64), (x, FloorTop + row * 64 + 64)), Ink, 0.14f);
        canvas.Outlined(Shape.Rectangle(-20, FloorTop - 26, Bay + 40, 28), Fill.Down((0, Gold.Lite()), (1, Gold.Dark(0.4f))),
            Velvet.Dark(), 5);
        // Swags hang at -240, 0, 240 and 480. The outer two lie beyond the bay and supply the
        // edges that reach into the overlap.
        for (var x = -Bay / 2; x <= Bay; x += Bay / 2) canvas.At(x, 0, DrawSwag);
    }

    private static void DrawSwag(SKCanvas canvas)
    {
        var swag = Shape.Path("M0 -10V52Q120 150 240 52V-10Z");
        canvas.Fill(swag.Moved(0, 14), Ink, 0.25f);
        canvas.Outlined(swag, Fill.Down((0, Velvet.Dark()), (1, Velvet.Lite(0.4f))), Ink.Mix(Velvet, 0.25f), 5);
        canvas.Line(Shape.Path("M22 14Q120 78 218 14"), Velvet.Dark(), 5, 0.8f);
        canvas.Line(Shape.Path("M8 44Q120 132 232 44"), Gold, 6);
    }
}
