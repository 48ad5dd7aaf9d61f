namespace Dunmere;

/// <summary>Lets the lower edge of its widget reach down behind the banner, as a ground does that must not end above it.</summary>
public sealed class AdsBannerField : Component
{
    private const float Overlap = 15;

    /// <summary>The lower margin without a banner.</summary>
    public float oldY;

    protected override void OnFrame()
    {
        if (DunmereAdActions.Instance?.Service is not { } ads || Object is not Widget widget) return;
        widget.Margin = widget.Margin with { Bottom = ads.IsBannerVisible ? -Overlap - ads.BannerHeight : oldY };
    }
}
