using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A layer of the interface that fills the window. Canvases lie over each other in the order of the scenes and their
/// objects, unless an <see cref="Order"/> says otherwise.
/// </summary>
public class Canvas : Widget
{
    public Canvas(string name = "Canvas") : base(name) => Components.Add(new Presence(this));

    /// <summary>
    /// Forced place among the canvases, 0 for none; higher ones lie on top. A canvas inside another one leaves its place
    /// among the siblings with it.
    /// </summary>
    public int Order { get; set; }

    /// <summary>Keeps the content clear of notches and rounded corners.</summary>
    public bool KeepsSafeArea { get; set; } = true;

    /// <summary>The content paints every pixel of its place, so that the canvases below it and the world need no drawing.</summary>
    public bool IsOpaque { get; set; }

    internal bool HidesAllBelow => IsOpaque && Opacity >= 1 && Parent is not Widget && Padding == default;

    internal bool StandsAlone => Order != 0 || Parent is not Widget;

    private bool IsDrawnAlone
    {
        get
        {
            for (var above = Parent as Widget; above is not null; above = above.Parent as Widget)
                if (above.Opacity <= 0) return false;
            return StandsAlone;
        }
    }

    protected override bool FillsPlace => true;

    /// <summary>Fits the canvas to the window and lays out what has changed.</summary>
    internal void Fit()
    {
        if (Parent is Widget) return;
        var safe = Interface.SafeArea;
        Padding = KeepsSafeArea ? safe with { Bottom = Math.Max(safe.Bottom, Interface.ReservedBelow) } : default;
        Place(SKRect.Create(Interface.Size));
        LayoutTree();
    }

    internal void SurveyAlone(Matrix3x2 toView)
    {
        if (!IsDrawnAlone) return;
        if (Parent is Widget parent) toView = parent.ToCanvas * toView;
        if (toView is { M12: 0, M21: 0 }) Survey(toView);
    }

    internal void DrawAlone(SKCanvas canvas)
    {
        if (!IsDrawnAlone) return;
        var saved = canvas.Save();
        if (Parent is Widget parent) canvas.Concat(parent.ToCanvas.ToSkia());
        Draw(canvas, canvas.LocalClipBounds);
        canvas.RestoreToCount(saved);
    }

    /// <summary>Lists the canvas while it is active.</summary>
    private sealed class Presence(Canvas canvas) : Component
    {
        protected internal override void OnEnabled() => Interface.Add(canvas);
        protected internal override void OnDisabled() => Interface.Remove(canvas);
    }
}
