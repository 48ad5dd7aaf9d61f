using System.Collections;
using SkiaSharp;

namespace vendrel.ui;

/// <summary>
/// Fits a widget into the part of the picture that no notch and no rounded corner covers, while what lies beside it may
/// reach the edges. Its parent has to cover the whole picture.
/// </summary>
public sealed class SafeAreaAdjuster : Component, IRectListener
{
    /// <summary>So many pixels may a device be wrong.</summary>
    public const float SafeAreaEpsilon = 2;

    public bool adjustHorizontal = true, adjustVertical = true;

    /// <summary>Looks again a moment later: some devices tell the truth only then.</summary>
    public bool refreshAfterEnable = true;

    public float refreshDelaySeconds = 0.1f;

    private SKRectI _lastSafeArea;
    private SKSizeI _lastScreenSize;
    private Routine? _refreshAfterEnable;
    private bool _isApplying;

    protected override void OnEnabled()
    {
        ApplySafeArea(force: true);
        if (refreshAfterEnable) _refreshAfterEnable = StartRoutine(ApplyLater());
    }

    protected override void OnDisabled() => StopRoutine(_refreshAfterEnable);

    void IRectListener.OnRectChanged() => ApplySafeArea(force: false);

    public void ApplyNow() => ApplySafeArea(force: true);

    /// <summary>Lets all of them look again after some seconds of game time, as after an ad over the whole screen.</summary>
    public static void RefreshAllAfterDelay(Component? runner, float delay)
    {
        if (runner is { IsActiveAndEnabled: true }) runner.StartRoutine(RefreshAll());

        IEnumerator RefreshAll()
        {
            yield return Wait.Seconds(Math.Max(0, delay));
            foreach (var adjuster in Scenes.FindAll<SafeAreaAdjuster>()) adjuster.ApplyNow();
        }
    }

    /// <summary>A device that tells nonsense is not listened to.</summary>
    public static bool IsValidSafeArea(SKRectI area, SKSizeI screen) =>
        screen is { Width: >= 1, Height: >= 1 } && area is { Width: > (int)SafeAreaEpsilon, Height: > (int)SafeAreaEpsilon }
        && area.Left >= -SafeAreaEpsilon && area.Top >= -SafeAreaEpsilon
        && area.Right <= screen.Width + SafeAreaEpsilon && area.Bottom <= screen.Height + SafeAreaEpsilon;

    private IEnumerator ApplyLater()
    {
        yield return Wait.Seconds(Math.Max(0, refreshDelaySeconds));
        ApplyNow();
    }

    private void ApplySafeArea(bool force)
    {
        // The change of the place reports itself here.
        if (_isApplying || Object is not Widget widget) return;
        var (area, screen) = (Screen.SafeArea, new SKSizeI(Screen.Width, Screen.Height));
        if (!force && area == _lastSafeArea && screen == _lastScreenSize) return;
        (_lastSafeArea, _lastScreenSize) = (area, screen);
        if (!IsValidSafeArea(area, screen)) return;
        _isApplying = true;
        try
        {
            widget.Margin = default;
            widget.Anchor = new Anchor(
                adjustHorizontal ? (float)area.Left / screen.Width : 0, adjustVertical ? (float)area.Top / screen.Height : 0,
                adjustHorizontal ? (float)area.Right / screen.Width : 1, adjustVertical ? (float)area.Bottom / screen.Height : 1);
        }
        finally
        {
            _isApplying = false;
        }
    }
}
