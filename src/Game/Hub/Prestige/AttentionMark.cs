using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>A red mark at an upper right corner that beats like a heart.</summary>
public sealed class AttentionMark : Widget
{
    public AttentionMark(Widget sign)
    {
        (Width, Height, Anchor, IgnoresInput) = (40, 40, Anchor.TopRight, true);
        sign.Anchor = Anchor.Center;
        Children.Add(sign);
    }

    protected override void OnRefresh() => Scale = new Vector2(1 + 0.07f * (float)Math.Sin(Clock.RealTime * 5));

    protected override void OnDraw(SKCanvas canvas) => Kit.Badge(canvas, new SKPoint(Width / 2, Height / 2), Height / 2);
}
