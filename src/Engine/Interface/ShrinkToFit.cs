using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Gives its content a least width. Where the place is narrower, the content is laid out in a larger one and shown smaller,
/// so that everything keeps its room.
/// </summary>
public class ShrinkToFit : Widget
{
    public float LeastWidth { get; init; }

    protected override bool FillsPlace => true;

    protected override void OnArrange()
    {
        var inside = Inside;
        var scale = inside.Width > 0 ? Math.Min(1, inside.Width / LeastWidth) : 1;
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is not Widget { Active: true } child) continue;
            child.Scale = new Vector2(scale);
            child.Place(SKRect.Create(inside.MidX - inside.Width / scale / 2, inside.MidY - inside.Height / scale / 2,
                inside.Width / scale, inside.Height / scale));
        }
    }
}
