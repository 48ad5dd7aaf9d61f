using Dunmere;
using SkiaSharp;

namespace AdDirector;

/// <summary>A tap made visible: rings spread from the middle of this widget, and what pressed there draws back and fades.</summary>
internal sealed class AdTapMark(Art? pointer) : Widget("Tap")
{
    private const float Lasts = 0.6f, RingLasts = 0.35f;

    private static readonly Art Cursor = Art.Draw(new SKRect(-8, -8, 68, 96), c =>
        c.Outlined(Shape.Polygon(3, (0, 0), (58, 52), (32, 54), (46, 82), (32, 88), (18, 60), (0, 78)), SKColors.White, Palette.Ink, 6));

    private static readonly Art Fingertip = Art.Draw(new SKRect(-44, -44, 44, 44),
        c => c.Fill(Shape.Ellipse(0, 0, 40), SKColors.White, 0.7f));

    private readonly double _since = Clock.Time;

    /// <summary>One for each style of tap feedback.</summary>
    public static DunmereAdPrefabEntry[] Effects =>
    [
        Entry("tap.hand", PointingHand.Picture),
        Entry("tap.ripple", null),
        Entry("tap.cursor", Cursor),
        Entry("tap.fingerpress", Fingertip),
        Entry("tap.customprefab", FlareArt.Star),
    ];

    private float Age => (float)(Clock.Time - _since);

    protected override void OnRefresh() => Opacity = (Lasts - Age) / 0.2f;

    protected override void OnDraw(SKCanvas canvas)
    {
        using var ring = new SKPaint { IsAntialias = true, IsStroke = true, Color = SKColors.White };
        for (var share = Age / RingLasts; share > 0; share -= 0.4f)
        {
            ring.StrokeWidth = 12 * (1 - share);
            if (share < 1) canvas.DrawCircle(0, 0, 16 + 64 * Ease.Out(share), ring);
        }
        var away = 26 * Ease.Out(Math.Clamp((Age - 0.12f) / 0.3f, 0, 1));
        // At an edge of the picture it comes from the other side.
        canvas.Save();
        canvas.Scale(Middle.X > Interface.Size.Width * 0.87f ? -1 : 1, Middle.Y > Interface.Size.Height * 0.87f ? -1 : 1);
        pointer?.Show(canvas, away * 0.7f, away);
        canvas.Restore();
    }

    private static DunmereAdPrefabEntry Entry(string id, Art? pointer) =>
        new(id, new Template(id, () => new AdTapMark(pointer) { Width = 0, Height = 0 }));
}
