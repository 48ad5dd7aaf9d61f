/*
 * Shows one stat change as coloured text on a plate that removes itself. The caller creates it and
 * calls one of the Add overloads, which both end in Write; FxPowerStack reads Age and Growth on
 * each refresh to place and scale it.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>A change of a stat on a dark plate, there for two seconds: green for a gain, red for a loss.</summary>
public sealed class FxPower : Label
{
    public const float PlateHeight = 40;

    private const float Seconds = 2, GrowSeconds = 0.16f, FadeSeconds = 0.3f;

    private readonly double _born = Clock.RealTime;

    public FxPower()
    {
        (Size, Align, Height, Padding) = (32, Align.Center, PlateHeight, (18, 0));
        // Fading starts at 1.7 seconds, so that it ends just at 2.
        this.FadeTo(0, FadeSeconds).After(Seconds - FadeSeconds).Then(() => Destroy());
    }

    public float Age => (float)(Clock.RealTime - _born);

    /// <summary>From 0 to 1 while it appears.</summary>
    public float Growth => Ease.Out(Math.Min(Age / GrowSeconds, 1));

    /// <summary>
    /// Widened to long because Math.Abs throws for int.MinValue. A change of 0 counts as a gain,
    /// "+0".
    /// </summary>
    public void Add(string name, int change) =>
        Write(name, change < 0, DunmereTextFormat.FormatWholeNumber(Math.Abs((long)change)));

    public void Add(string name, float change, bool isPercent)
    {
        var size = Math.Abs(change);
        Write(name, change < 0, isPercent ? DunmereTextFormat.FormatPercent(size, "0.##") : DunmereTextFormat.FormatNumber(size, "0.##"));
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        Kit.Inset(canvas, SKRect.Create(RectSize), PlateHeight / 2, Palette.Ink);
        base.OnDraw(canvas);
    }

    private void Write(string name, bool isLoss, string size) =>
        Text = isLoss ? $"<color=red>{name} -{size}</color>" : $"<color=green>{name} +{size}</color>";
}
