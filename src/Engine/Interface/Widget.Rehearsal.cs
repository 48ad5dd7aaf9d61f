using SkiaSharp;

namespace Engine;

public partial class Widget
{
    /// <summary>
    /// Lays out and draws a tree that isn't shown yet, as if it filled the window, so that its pixels are there when it is.
    /// It gives out each widget that had to rasterise something: who takes one a frame spreads the work.
    /// </summary>
    public IEnumerable<Widget> Rehearse()
    {
        Place(SKRect.Create(Interface.Size));
        Refresh();
        LayoutTree();
        using var nowhere = new SKNoDrawCanvas(Screen.Width, Screen.Height);
        foreach (var widget in InView().ToList())
        {
            var before = Rasters.Bytes;
            nowhere.ResetMatrix();
            nowhere.Scale(Interface.PixelsPerUnit);
            nowhere.Concat(widget.ToCanvas.ToSkia());
            widget.DrawGuarded(nowhere, over: false);
            widget.DrawGuarded(nowhere, over: true);
            if (Rasters.Bytes != before) yield return widget;
        }
    }

    private IEnumerable<Widget> InView() =>
        Active && ToCanvas.ToSkia().MapRect(SKRect.Create(_rect.Size)).IntersectsWithInclusive(SKRect.Create(Interface.Size))
            ? Children.OfType<Widget>().SelectMany(child => child.InView()).Prepend(this)
            : [];
}
