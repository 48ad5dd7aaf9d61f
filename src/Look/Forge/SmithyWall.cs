/*
 * Paints the wall and floor once into a picture, which OnDraw shows each frame and has painted
 * anew only when the widget's size changes.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The room of the forge: bricks that grow warm towards the floor, and flagstones.</summary>
public sealed class SmithyWall : Widget
{
    private const float Floor = 270, BrickWidth = 190, BrickHeight = 90;

    private Art? _art;

    protected override void OnDraw(SKCanvas canvas)
    {
        if (_art is null || _art.Size != RectSize) _art = Art.Draw(RectSize.Width, RectSize.Height, Draw);
        _art.Show(canvas);
    }

    private void Draw(SKCanvas canvas)
    {
        var (width, floor) = (RectSize.Width, RectSize.Height - Floor);
        canvas.Fill(Shape.Rectangle(0, 0, width, floor), Fill.Down((0, Hex(0x2F1C58)), (1, Hex(0x6B3566))));
        // Rows count up from the floor, so a cut one falls at the top; odd ones start 95 pixels
        // further left.
        for (var row = 0; row * BrickHeight < floor; row++)
            for (var x = row % 2 * -BrickWidth / 2; x < width; x += BrickWidth)
            {
                var brick = Shape.Rounded(x + 5, floor - (row + 1) * BrickHeight + 5, BrickWidth - 10, BrickHeight - 10, 14);
                // The shade depends on the place alone, so repaints agree: x 0 in row 0 gives
                // 24.72, of which 0.72 stays, an opacity of about 0.15.
                canvas.Fill(brick, Hex(0xC98AB0), 0.08f + 0.1f * ((x + 400 + row * 37) * 0.0618f % 1));
            }
        canvas.Fill(Shape.Rectangle(0, floor, width, Floor), Fill.Down((0, Hex(0x8A5A86)), (1, Hex(0x3F2B6B))));
        // Joints lean away from a third of the width: at 900 pixels, one from 580 ends at 678.
        for (var x = -200f; x < width + 200; x += 260)
            canvas.Line(Shape.Path($"M{x} {floor}L{x + (x - width / 3) * 0.35f} {floor + Floor}"), Ink, 5, 0.3f);
        canvas.Line(Shape.Path($"M0 {floor + 70}H{width}M0 {floor + 170}H{width}"), Ink, 5, 0.3f);
        canvas.Line(Shape.Path($"M0 {floor}H{width}"), Ink, 8);
    }
}
