/*
 * Draws the banner that TestAdNetwork creates inactive, then shows and hides through Active. The
 * network also sets Placement, which appears as the last item of the strip, after the icon and the
 * title.
 */
using SkiaSharp;

namespace Dunmere.StandIns;

/// <summary>A strip at the middle of the lower edge.</summary>
internal sealed class TestBanner : Canvas
{
    public const float StripHeight = 50;

    /// <summary>Over the screens, under the cover.</summary>
    private const int OverScreens = 960;

    private readonly Label _placement = new() { Size = 24, Colour = Palette.TextOnCream };

    public TestBanner() : base(nameof(TestBanner))
    {
        (Order, KeepsSafeArea) = (OverScreens, false);
        Children.Add(new Strip
        {
            Name = "BannerStrip", Anchor = Anchor.BottomCenter, Width = 760, Height = StripHeight, BlocksInput = true,
            Gap = 16, Pack = Align.Center, Padding = (24, 4, 24, 0),
            Children =
            {
                new Image(Icons.Get("ad")) { Height = 38 },
                new Label("test_ad_title") { Size = 28, Colour = Palette.Watch.Lip },
                _placement,
            },
        });
    }

    public string Placement { set => _placement.Text = value; }

    private sealed class Strip : Row
    {
        /// <summary>
        /// Drawn at the first OnDraw and reused from then on, so a later change of the strip's size
        /// would not reach the picture.
        /// </summary>
        private Art? _art;

        /// <summary>
        /// The shape is 100 high in a strip of 50, which pushes its lower edge and round corners
        /// below the strip.
        /// </summary>
        protected override void OnDraw(SKCanvas canvas)
        {
            // Its lower corners lie outside the window.
            _art ??= Art.Draw(SKRect.Create(RectSize), c =>
                c.Outlined(Shape.Rounded(3, 3, RectSize.Width - 6, 2 * StripHeight, 18), Palette.Cream, Palette.Ink, 5));
            _art.Show(canvas);
        }
    }
}
