namespace Dunmere;

/// <summary>
/// Moves a widget, or its upper edge, down by the banner's height. Its heights count upwards. No screen has one: only the staging
/// tool knows the name, and takes it off what it borrows.
/// </summary>
public sealed class AdsBannerFixer : Component
{
    public float oldY, coef = 1;

    /// <summary>For what stands in the middle: it goes half of the way.</summary>
    public bool center;

    /// <summary>Moves the upper edge only: that of <see cref="rt"/>, or with <see cref="local"/> its own.</summary>
    public bool topX;

    public bool local;
    public Widget? rt;

    protected override void OnFrame()
    {
        if (DunmereAdActions.Instance?.Service is not { } ads) return;
        if (center) coef = 2;
        var height = ads.IsBannerVisible ? ads.BannerHeight : 0;
        if (topX)
        {
            if ((local ? Object as Widget : rt) is { } widget) widget.Margin = widget.Margin with { Top = height - oldY };
        }
        else if (Object is Widget widget) widget.Offset = widget.Offset with { Y = height / coef - oldY };
        else Object.Position = Object.Position with { Y = oldY - height / coef };
    }
}
