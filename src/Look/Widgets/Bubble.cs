using SkiaSharp;

namespace Dunmere;

/// <summary>A few words on a cream plate, laid over whatever they are about.</summary>
public sealed class Bubble : Row
{
    private const float Edge = 24;

    public Bubble()
    {
        (Anchor, Padding, Gap) = (Anchor.TopLeft, (26, 12, 26, 14), 14);
        IgnoresInput = true;
    }

    /// <summary>Hangs the plate's middle at a point of its parent, or as near to it as the parent's edges allow.</summary>
    public void HangAt(float x, float y)
    {
        if (Parent is not Widget { RectSize: var room }) return;
        var size = PreferredSize;
        Offset = new(
            Math.Max(Edge, Math.Min(x - size.Width / 2, room.Width - Edge - size.Width)),
            Math.Max(Edge, Math.Min(y - size.Height / 2, room.Height - Edge - size.Height)));
    }

    protected override void OnDraw(SKCanvas canvas) => Kit.Pill(canvas, SKRect.Create(RectSize), 26, Palette.Cream);
}
