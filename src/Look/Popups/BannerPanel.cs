using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>A panel with golden corners whose title hangs over its upper edge on a banner. Without a title there is no banner.</summary>
public sealed class BannerPanel : Widget
{
    private const float Radius = 34, TitleSqueeze = 0.7f;

    /// <summary>What stays free on both sides of the banner, for its tails and for a button in the corner.</summary>
    private const float BesideBanner = 128;

    private readonly Banner _banner = new();
    private Art? _ornament;

    public BannerPanel()
    {
        Padding = (44, 84, 44, 48);
        BlocksInput = true;
        Children.Add(_banner);
        _banner.ShowWhen = () => _banner.Label.Text.Length > 0;
    }

    /// <summary>The key of the title.</summary>
    public string? Title { get => _banner.Label.Key; set => _banner.Label.Key = value; }

    /// <summary>A title that no key stands for.</summary>
    public string TitleText { set => _banner.Label.Text = value; }

    public Swatch BannerColours { get => _banner.Colours; set => _banner.Colours = value; }

    /// <summary>Lets the banner spring open.</summary>
    public void Unfurl()
    {
        _banner.Scale = new Vector2(0.55f, 1);
        _banner.ScaleTo(1, 0.3f).With(Ease.Overshoot);
    }

    protected override SKRect? Solid => Kit.SolidOfPanel(RectSize, Radius);

    protected override SKSize OnMeasure(float availableWidth)
    {
        // A long title is written smaller first, and only then makes the panel wider than its content.
        var content = base.OnMeasure(availableWidth);
        return content with
        {
            Width = Math.Max(content.Width, Math.Min(availableWidth, _banner.WantedWidth * TitleSqueeze + 2 * BesideBanner)),
        };
    }

    protected override void OnArrange()
    {
        base.OnArrange();
        var width = Math.Min(RectSize.Width - 2 * BesideBanner, Math.Max(_banner.WantedWidth, 400));
        PlaceFreely(_banner, SKRect.Create((RectSize.Width - width) / 2, -40, width, Banner.BandHeight));
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        Kit.Panel(canvas, SKRect.Create(RectSize), Radius);
        if (_ornament is null || _ornament.Size != RectSize) _ornament = Art.Draw(SKRect.Create(RectSize), 16, DrawOrnament);
        _ornament.Show(canvas);
    }

    private void DrawOrnament(SKCanvas canvas)
    {
        var (width, height) = (RectSize.Width, RectSize.Height);
        canvas.Within(Shape.Rounded(9, 9, width - 18, height - 27, Radius - 8), c =>
        {
            // A quilt that fades before it can disturb the reading.
            const float patch = 64;
            for (var row = 0; row < 4; row++)
                for (var x = width / 2 % patch - patch; x < width + patch; x += patch)
                    c.Fill(Shape.Star(x, row * patch, patch / 2, patch / 2 * MathF.Sqrt(0.5f), points: 4), Edge, 0.26f - row * 0.07f);
        });
        foreach (var (x, y, turn) in new[] { (0, 0, 0), (width, 0, 90), (width, height, 180), (0f, height, 270) })
            canvas.At(x, y, DrawFitting, rotation: turn);
    }

    /// <summary>The golden corner of a book's cover.</summary>
    private static void DrawFitting(SKCanvas canvas)
    {
        var plate =
            Shape.Path("M-4 62V32A36 36 0 0 1 32 -4H62Q68 -4 66 3Q62 19 46 19Q40 19 38 26Q36 36 26 38Q19 40 19 46Q19 62 3 66Q-4 68 -4 62Z");
        canvas.Form(plate, Gold, new FormStyle { Line = 5, Shade = new(3, 4), Rim = 0, Weight = Vector2.Zero, ShadowColour = Go.Lip });
        canvas.Outlined(Shape.Ellipse(19, 19, 6), Bone, Ink, 3.5f);
    }
}
