using System.Numerics;

namespace Engine;

/// <summary>
/// A press on one widget that no hand makes. The widget and its components hear the same as of the real pointer, which may be
/// anywhere meanwhile: enter and down at once; up, click and exit at the end.
/// </summary>
public sealed class SimulatedPress : IDisposable
{
    private readonly PointerEvent _event;
    private Widget? _held;

    public SimulatedPress(Widget widget, Vector2 pixel)
    {
        var position = Interface.FromPixels(pixel);
        (_held, _event) = (widget, new PointerEvent { Position = position, Start = position });
        Pointer.Tell<IHoverListener>(widget, static (l, e) => l.OnPointerEnter(e), _event);
        Pointer.Tell<IPressListener>(widget, static (l, e) => l.OnPointerDown(e), _event);
    }

    /// <summary>Lets go, and that counts as a click.</summary>
    public void Click() => End(isClick: true);

    /// <summary>Lets go without a click.</summary>
    public void Dispose() => End(isClick: false);

    private void End(bool isClick)
    {
        var widget = _held;
        _held = null;
        Pointer.Tell<IPressListener>(widget, static (l, e) => l.OnPointerUp(e), _event);
        if (isClick) Pointer.Tell<IPressListener>(widget, static (l, e) => l.OnPointerClick(e), _event);
        Pointer.Tell<IHoverListener>(widget, static (l, e) => l.OnPointerExit(e), _event);
    }
}
