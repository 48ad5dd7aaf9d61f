using SkiaSharp;

namespace Dunmere;

/// <summary>
/// Lies under all popups. Their shadow leaves the screen a little later than they do: often the next one follows at once, and the
/// screen would flash in between.
/// </summary>
public sealed class Dusk() : Canvas("Dusk")
{
    private const double Seconds = 0.25;

    private static bool _falls;

    private double _lifted = 1, _seenTime;

    /// <summary>Something that had darkened the screen by itself makes way for a popup.</summary>
    public static void Fall() => _falls = true;

    /// <summary>The shadow lifts while no popup is there, and waits for one that fades in.</summary>
    protected override void OnRefresh()
    {
        var passed = Clock.SeenTime - _seenTime;
        _seenTime += passed;
        if (_falls || Popup.ShadowOfAll >= 1) _lifted = 0;
        else if (Popup.ShadowOfAll <= 0) _lifted = Math.Min(1, _lifted + passed / Seconds);
        _falls = false;
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        // Together with what a popup casts by now, it is as dark as under an open one.
        var (wanted, cast) = (Popup.Darkness * (1 - (float)Math.Pow(_lifted, 3)), Popup.Darkness * Popup.ShadowOfAll);
        if (wanted > cast) canvas.DrawColor(Palette.Shadow.Fade(1 - (1 - wanted) / (1 - cast)), SKBlendMode.SrcOver);
    }
}
