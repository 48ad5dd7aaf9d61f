using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Something to press: knows its state and its click handlers, and reacts to the pointer.</summary>
public abstract class Pressable : Widget, IPressListener, IHoverListener
{
    /// <summary>Nothing to press is smaller; the pointer may miss a smaller picture by this much.</summary>
    protected const float LeastTarget = 48;

    private const double SwellSeconds = 0.11;

    private Action? _click;
    private double _released = double.NegativeInfinity;
    private int _lastFrame = -1;

    protected Pressable(string name = "") : base(name) => BlocksInput = true;

    /// <summary>What a press does. A handler that is added twice runs once; an error in one does not stop the others.</summary>
    public Action? Click
    {
        get => _click;
        set =>
            _click = value is null || value.HasSingleTarget ? value : Delegate.Combine([.. value.GetInvocationList().Distinct()]) as Action;
    }

    /// <summary>The sound of the press, for <see cref="Interface.Pressed"/>; empty for the usual one.</summary>
    public string Sound { get; set; } = "";

    public ButtonState State => !CanInteract ? ButtonState.Disabled
        : IsHeld ? ButtonState.Pressed
        : IsHovered ? ButtonState.Hover
        : ButtonState.Normal;

    protected bool IsHeld { get; private set; }
    protected bool IsHovered { get; private set; }

    /// <summary>Presses the widget as the pointer does, once in a frame. Does nothing while it is hidden or not interactable.</summary>
    public void Press()
    {
        if (!ActiveInHierarchy || !CanInteract || _lastFrame == Clock.Frame) return;
        _lastFrame = Clock.Frame;
        Interface.RaisePressed(this);
        OnPressed();
        Listeners.Tell(_click);
    }

    protected virtual void OnPressed() { }

    /// <summary>Springs up a little too far when it is let go.</summary>
    protected override float Swell =>
        Clock.RealTime - _released is var since and < SwellSeconds ? 1 + 0.04f * Ease.Bump((float)(since / SwellSeconds)) : 1;

    protected internal override bool Contains(Vector2 point)
    {
        var (missX, missY) = (Math.Max(0, LeastTarget - RectSize.Width) / 2, Math.Max(0, LeastTarget - RectSize.Height) / 2);
        return point.X >= -missX && point.Y >= -missY && point.X < RectSize.Width + missX && point.Y < RectSize.Height + missY;
    }

    void IPressListener.OnPointerDown(PointerEvent e) => IsHeld = e.Button == PointerButton.Left;

    void IPressListener.OnPointerUp(PointerEvent e)
    {
        if (IsHeld && CanInteract) _released = Clock.RealTime;
        IsHeld = false;
    }

    void IPressListener.OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left) Press();
    }

    void IHoverListener.OnPointerEnter(PointerEvent e) => IsHovered = true;
    void IHoverListener.OnPointerExit(PointerEvent e) => IsHovered = false;
}
