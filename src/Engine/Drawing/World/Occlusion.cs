using SkiaSharp;

namespace Engine;

/// <summary>What is shown to this canvas tells what it covers instead of being drawn.</summary>
internal sealed class SurveyCanvas(SKSizeI view) : SKNoDrawCanvas(view.Width, view.Height);

/// <summary>
/// Spares a frame the pixels that panels and nearer scenery hide. Before it is drawn from back to front, it is surveyed from
/// front to back: widgets name their solid part, and the scenery is shown to a <see cref="SurveyCanvas"/>.
/// </summary>
internal static class Occlusion
{
    /// <summary>Used anew in each frame. One that has been given out is no longer added to.</summary>
    private static readonly List<Cover> Covers = [new()];

    private static SurveyCanvas? _canvas;
    private static Cover _soFar = Covers[0];
    private static int _used;
    private static bool _isGivenOut;

    /// <summary>What will lie over whatever is being drawn; none where that isn't known.</summary>
    public static Cover? Current { get; set; }

    public static void Begin(SKSizeI view)
    {
        (_soFar, _used, _isGivenOut) = (Covers[0], 1, false);
        _soFar.Clear(view);
    }

    /// <summary>What has been surveyed so far. It stays as it is for the rest of the frame.</summary>
    public static Cover SoFar()
    {
        _isGivenOut = true;
        return _soFar;
    }

    /// <summary>Nothing shines through this area of the view.</summary>
    public static void Add(SKRect area)
    {
        if (_isGivenOut)
        {
            if (_used == Covers.Count) Covers.Add(new Cover());
            Covers[_used].CopyFrom(_soFar);
            (_soFar, _isGivenOut) = (Covers[_used++], false);
        }
        _soFar.Add(area);
    }

    /// <summary>Goes on below an earlier cover, with what is shown to this canvas.</summary>
    public static SurveyCanvas Below(Cover above)
    {
        if (_canvas?.DeviceClipBounds.Size != above.View)
        {
            _canvas?.Dispose();
            _canvas = new SurveyCanvas(above.View);
        }
        (_soFar, _isGivenOut) = (above, true);
        return _canvas;
    }
}
