using SkiaSharp;

namespace Engine;

/// <summary>A switch that is on or off.</summary>
public class Toggle : Pressable
{
    private bool _isOn;

    public Toggle(string name = "") : base(name) => (Width, Height) = (104, 56);

    public bool IsOn { get => _isOn; set => Set(value); }

    /// <summary>Called after each change, by the player or by code.</summary>
    public Action<bool>? Changed { get; set; }

    /// <summary>Sets the switch without telling anybody.</summary>
    public void SetQuietly(bool isOn) => _isOn = isOn;

    protected override void OnPressed() => Set(!_isOn);

    protected override void OnDraw(SKCanvas canvas)
    {
        var place = SKRect.Create(RectSize);
        Kit.Pill(canvas, place, colour: _isOn && CanInteract ? Palette.Pay.Lip : null);
        var knob = SKRect.Create(_isOn ? place.Right - place.Height : 0, 0, place.Height, place.Height);
        Kit.Button(canvas, knob, _isOn ? Palette.Pay : Palette.Disabled, State, place.Height / 2, shadow: false);
    }

    private void Set(bool isOn)
    {
        if (_isOn == isOn) return;
        _isOn = isOn;
        Changed?.Invoke(isOn);
    }
}

/// <summary>A row of small marks, the first of them lit: the steps of a skill that have been bought.</summary>
public class Pips : Widget
{
    private const float Mark = 18, Gap = 8;

    private int _count = 5;

    public int Count { get => _count; set => SetContent(ref _count, value); }
    public int Lit { get; set; }

    /// <summary>Asked every frame for <see cref="Lit"/>.</summary>
    public Func<int>? Value { get; set; }

    public SKColor Colour { get; set; } = Palette.Progress;

    protected override void OnRefresh()
    {
        if (Value is not null) Lit = Value();
    }

    protected override SKSize OnMeasure(float availableWidth) => new(Math.Max(0, _count * (Mark + Gap) - Gap), Mark + 6);

    protected override void OnDraw(SKCanvas canvas)
    {
        for (var i = 0; i < _count; i++)
            Kit.Bar(canvas, SKRect.Create(i * (Mark + Gap), 3, Mark, Mark), i < Lit ? 1 : 0, Colour, outline: 3);
    }
}
