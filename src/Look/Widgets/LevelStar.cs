/*
 * Shows the number that the given function returns, in a label stretched over a star that is drawn
 * once and shared by all instances.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>The hero's level in its star, before the bar of his experience.</summary>
public sealed class LevelStar : Widget
{
    private static readonly Art Star = Art.Draw(new SKRect(-64, -64, 64, 68), c =>
    {
        // The ink star is slightly larger and stands 2 lower than the violet one, so the rim is
        // thicker below; the picture's lower bound of 68 leaves room for that.
        c.Outlined(Shape.Star(0, 2, 58, 37, 8, rounding: 8), Palette.Ink, Palette.Ink, 8);
        c.Fill(Shape.Star(0, 0, 56, 36, 8, rounding: 8),
            Fill.Down((0, Palette.Hex(0xD2ABFF)), (0.6f, Palette.Hex(0x9B62F2)), (1, Palette.Hex(0x6E3ACB))));
    });

    public LevelStar(Func<int> level)
    {
        (Width, Height) = (112, 112);
        Children.Add(new Label(level)
        {
            Size = new TextSize(56, IsOutlined: true), MinSize = 28, Align = Align.Center, Anchor = Anchor.Stretch,
            Margin = (16, 0), CountsUp = true,
        });
    }

    public void Blink() => this.Punch(1.3f, 0.3f);

    protected override void OnDraw(SKCanvas canvas) => Star.Show(canvas, RectSize.Width / 2, RectSize.Height / 2);
}
