/*
 * Turns a press or drag into a value between Min and Max. Both pointer events go through Follow,
 * which assigns Value; that setter rounds, clamps and reports, and drawing reads the stored result
 * back as the knob's place.
 */
using SkiaSharp;

namespace Engine;

/// <summary>A value between two ends, set by dragging.</summary>
public class Slider : Widget, IPressListener, IDragListener
{
    private float _value;

    public Slider(string name = "") : base(name)
    {
        (Width, Height) = (360, 56);
        BlocksInput = true;
    }

    public float Min { get; set; }
    public float Max { get; set; } = 1;

    /// <summary>Smallest difference between two values; 0 for none.</summary>
    public float Step { get; set; }

    public float Value
    {
        get => _value;
        set
        {
            // Steps count from Min, and clamping comes last: from 0 to 1 with step 0.6, an input
            // of 1 rounds to 1.2 and ends at 1.
            if (Step > 0) value = Min + MathF.Round((value - Min) / Step) * Step;
            // The inner Max keeps Clamp from throwing when Max lies below Min.
            value = Math.Clamp(value, Min, Math.Max(Min, Max));
            if (_value == value) return;
            _value = value;
            Changed?.Invoke(value);
        }
    }

    /// <summary>Called after each change, by the player or by code.</summary>
    public Action<float>? Changed { get; set; }

    private float Knob => RectSize.Height;

    void IPressListener.OnPointerDown(PointerEvent e) => Follow(e);
    void IDragListener.OnDrag(PointerEvent e) => Follow(e);

    protected override void OnDraw(SKCanvas canvas)
    {
        var size = RectSize;
        var share = Max > Min ? (_value - Min) / (Max - Min) : 0;
        var way = size.Width - Knob;
        Kit.Bar(canvas, SKRect.Create(0, size.Height * 0.3f, size.Width, size.Height * 0.4f),
            (way * share + Knob / 2) / size.Width, Palette.Calm.Face);
        Kit.Button(canvas, SKRect.Create(way * share, 0, Knob, Knob), Palette.Calm,
            CanInteract ? ButtonState.Normal : ButtonState.Disabled, Knob / 2, shadow: false);
    }

    private void Follow(PointerEvent e)
    {
        if (!CanInteract || RectSize.Width <= Knob) return;
        // The knob's centre follows the pointer: at 360 by 56, x = 180 gives (180 - 28) / 304 =
        // 0.5.
        Value = Min + (Max - Min) * Math.Clamp((e.In(this).X - Knob / 2) / (RectSize.Width - Knob), 0, 1);
    }
}
