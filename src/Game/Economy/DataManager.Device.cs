namespace Dunmere;

/// <summary>The form of the screen: tablets get a layout of their own.</summary>
public sealed partial class DataManager
{
    private int _lastScreenWidth;
    private int _lastScreenHeight;

    /// <summary>The screen took or lost the shape of a tablet.</summary>
    public static event Action<bool>? TabletModeChanged;

    public bool isTablet;

    private bool ScreenHasChanged => Screen.Width != _lastScreenWidth || Screen.Height != _lastScreenHeight;

    public void DetectDevice()
    {
        (_lastScreenWidth, _lastScreenHeight) = (Screen.Width, Screen.Height);
        float shorter = Math.Min(Screen.Width, Screen.Height);
        var ratio = shorter > 0 ? Math.Max(Screen.Width, Screen.Height) / shorter : 0;
        var tablet = ratio is > 0 and < 1.7f;
        if (tablet == isTablet) return;
        isTablet = tablet;
        TabletModeChanged?.Invoke(tablet);
    }

    public static float DeviceDiagonalSizeInInches()
    {
        var (width, height) = (Screen.Width / Screen.Dpi, Screen.Height / Screen.Dpi);
        return MathF.Sqrt(width * width + height * height);
    }
}
