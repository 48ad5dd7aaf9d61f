/*
 * Shows a label on a painted cloth band with a tail on either side. The cloth is kept as a picture
 * and painted again only when the size or the colours change, so OnDraw is cheap in between.
 * DrawCloth works from back to front: shadow, tails, then the band that hides the tails' inner
 * ends.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>A headline on a band of cloth. Its swallow tails reach beyond its place.</summary>
public sealed class Banner : Widget
{
    public const float BandHeight = 88;

    private (Art Art, Swatch Colours)? _cloth;

    public Banner()
    {
        Anchor = Anchor.Stretch;
        Padding = (44, 0, 44, 12);
        IgnoresInput = true;
        Children.Add(Label);
    }

    public Label Label { get; } = new()
    {
        Size = new TextSize(50, true, true), Align = Align.Center, MinSize = 28, Anchor = Anchor.Stretch,
    };

    public Swatch Colours { get; set; } = Danger;

    /// <summary>The width in which the headline has its full size.</summary>
    public float WantedWidth => Label.PreferredSize.Width + Padding.Width;

    /// <summary>It asks for no room: it hangs over the edge of what it names.</summary>
    protected override SKSize OnMeasure(float availableWidth) => SKSize.Empty;

    protected override void OnDraw(SKCanvas canvas)
    {
        // Whatever DrawCloth comes to depend on must be compared here too, or the old cloth stays
        // on show.
        if (_cloth is not { } cloth || cloth.Art.Size != RectSize || cloth.Colours != Colours)
            _cloth = cloth = (Art.Draw(SKRect.Create(RectSize), 72, DrawCloth), Colours);
        cloth.Art.Show(canvas);
    }

    private void DrawCloth(SKCanvas canvas)
    {
        var (width, height) = (RectSize.Width, RectSize.Height);
        var (face, lip) = Colours;
        canvas.Fill(Shape.Rounded(-30, 34, width + 60, height - 12, 20), Shadow, 0.4f, blur: 7);
        canvas.At(0, 0, DrawTail);
        canvas.At(width, 0, DrawTail, flip: true);

        // Both long edges bow upwards: at height 88 the upper one goes from 3 at its ends to -5 in
        // the middle, the lower one from 88 to 82.
        var band = Shape.Path($"M0 14Q0 4 10 3Q{width / 2} -13 {width - 10} 3Q{width} 4 {width} 14V{height - 6}Q{width} {height + 1} {width - 10} {height}Q{width / 2} {height - 12} 10 {height}Q0 {height + 1} 0 {height - 6}Z");
        canvas.Within(band, c =>
        {
            c.Fill(band, lip);
            // Moving the face up by 11 inside the clip leaves a strip of the lip colour along the
            // foot.
            c.Fill(band.Moved(0, -11), Fill.Down((0, face.Lite(0.9f)), (0.7f, face)));
            c.Fill(band.Moved(0, -height * 0.58f), SKColors.White, 0.15f);
        });
        canvas.Line(Shape.Path("M12 36V21Q12 14 19 13L30 12"), SKColors.White, 4.5f, 0.85f);
        // Drawn outside the clip, which would cut off the outer half of this line.
        canvas.Line(band, Ink, 6);

        void DrawTail(SKCanvas c)
        {
            // Local x -58 is the tip and -36 the notch; the flipped call mirrors them past the
            // right edge. The inner end at 34 lies under the band.
            var tail = Shape.Polygon(6, (34, 24), (-58, 28), (-36, 24 + height * 0.46f), (-58, height + 22), (34, height + 16));
            c.Outlined(tail, Fill.Down((0, face.Mix(lip, 0.35f)), (1, lip)), Ink, 6);
            c.Outlined(Shape.Polygon(2, (2, height - 4), (34, height + 16), (34, height - 8)), lip.Dark(), Ink, 5);
        }
    }
}
