using SkiaSharp;

namespace Engine;

/// <summary>A number in a small mark: red to ask for attention, or dark for how many are left. Hidden at 0.</summary>
public class Badge : Widget
{
    private readonly Label _label;
    private int _value;

    public Badge()
    {
        _label = new Label { Size = 27, Anchor = Anchor.Center, Offset = new(0, -1) };
        Children.Add(_label);
    }

    public Badge(Func<int> count) : this() => Count = count;

    /// <summary>Asked every frame.</summary>
    public Func<int>? Count { get; set; }

    public int Value
    {
        get => _value;
        set
        {
            if (_value == value) return;
            _value = value;
            _label.Text = Texts.WriteNumber(value);
        }
    }

    /// <summary>The dark mark with the number of things left.</summary>
    public bool IsQuiet { get; set; }

    private bool IsShown => _value != 0 || IsQuiet;

    protected override void OnRefresh()
    {
        if (Count is not null) Value = Count();
        _label.Opacity = IsShown ? 1 : 0;
    }

    protected override SKSize OnMeasure(float availableWidth)
    {
        var height = IsQuiet ? 34 : 40;
        return new SKSize(Math.Max(IsQuiet ? 42 : height, _label.PreferredSize.Width + 22), height);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (!IsShown) return;
        var place = SKRect.Create(RectSize);
        if (IsQuiet) Kit.Count(canvas, place);
        else if (place.Width <= place.Height + 1) Kit.Badge(canvas, new SKPoint(place.MidX, place.MidY), place.Height / 2);
        else Kit.Count(canvas, place, Palette.Danger.Face);
    }
}
