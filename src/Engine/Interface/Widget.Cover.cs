using System.Numerics;
using SkiaSharp;

namespace Engine;

public partial class Widget
{
    private Cover? _cover;

    /// <summary>The part of its own space that the widget paints over, so that what lies below needs no drawing there.</summary>
    protected virtual SKRect? Solid => null;

    /// <summary>Tells the solid parts, the topmost first. What fades, turns or scrolls is not relied on.</summary>
    /// <param name="toView">From the parent's space to the pixels of the view.</param>
    internal void Survey(Matrix3x2 toView)
    {
        if (_opacity < 1 || !IsUpright || Window is not null) return;
        toView = ToParent * toView;
        if (Solid is { } solid)
        {
            _cover = Occlusion.SoFar();
            Occlusion.Add(toView.ToSkia().MapRect(solid));
            return;
        }
        for (var i = Children.Count - 1; i >= 0; i--)
            if (Children[i] is Widget { Active: true } child and not Canvas { StandsAlone: true }) child.Survey(toView);
    }

    /// <summary>From here on, only what was surveyed before this widget lies over what is drawn.</summary>
    private void LeaveCoverBehind()
    {
        if (_cover is not null && Occlusion.Current is not null) Occlusion.Current = _cover;
        _cover = null;
    }
}
