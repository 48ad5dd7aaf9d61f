using SkiaSharp;

namespace Engine;

/// <summary>
/// A bar filled to a share of its width. What it gains is filled up, what it loses leaves a white rest for a moment. Its
/// children stand in its middle.
/// </summary>
public class Bar : Widget
{
    private const float RestDelay = 0.25f, RestSeconds = 0.2f, GainSeconds = 0.35f;

    private float _value = float.NaN, _shown, _rest, _from;
    private double _changed;

    public Bar() => (Width, Height) = (320, 40);

    /// <summary>Asked every frame for the share, 0 to 1; values beyond count as the nearest of them.</summary>
    public Func<float>? Fill { get; set; }

    public float Value
    {
        get => float.IsNaN(_value) ? 0 : _value;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (_value == value) return;
            var isFirst = float.IsNaN(_value);
            _value = value;
            // The frame of the change counts: a value that rises in every frame would otherwise never be followed.
            _changed = Clock.RealTime - Clock.UnscaledDeltaTime;
            _from = isFirst ? value : _shown;
            if (isFirst) _shown = _rest = value;
        }
    }

    public SKColor Colour { get; set; } = Palette.Experience;

    protected override void OnRefresh()
    {
        if (Fill is not null) Value = Fill();
        if (_shown == _value && _rest == _value) return;
        var since = (float)(Clock.RealTime - _changed);
        if (_value < _from)
        {
            _shown = _value;
            _rest = _value + (_from - _value) * (1 - Math.Clamp((since - RestDelay) / RestSeconds, 0, 1));
        }
        else
        {
            _shown = _from + (_value - _from) * Ease.Out(Math.Clamp(since / GainSeconds, 0, 1));
            _rest = _shown;
        }
    }

    protected override void OnDraw(SKCanvas canvas) =>
        Kit.Bar(canvas, SKRect.Create(RectSize), _shown, Colour, _rest, RectSize.Height >= 30 ? 5 : 4);
}
