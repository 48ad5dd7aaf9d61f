using System.Numerics;

namespace Engine;

public enum PointerButton { Left, Right, Middle }

/// <summary>What the pointer does. One object serves all notices: read it inside the notice, don't keep it.</summary>
public sealed class PointerEvent
{
    public PointerButton Button { get; internal set; }

    /// <summary>Place on the canvas, in units of the interface, y down.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Where the pointer went down.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>Way since the notice before.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Steps of the wheel, positive away from the player.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The pointer's place in a widget's own space.</summary>
    public Vector2 In(Widget widget) =>
        Matrix3x2.Invert(widget.ToCanvas, out var back) ? Vector2.Transform(Position, back) : Position;
}

/// <summary>Is pressed by the pointer. Written by widgets and by components on them; all that hear it on one widget are told.</summary>
public interface IPressListener
{
    void OnPointerDown(PointerEvent e) { }

    /// <summary>The press has ended: by a release anywhere, or because a drag or a vanishing widget took it away.</summary>
    void OnPointerUp(PointerEvent e) { }

    /// <summary>Pressed and released on the same widget.</summary>
    void OnPointerClick(PointerEvent e) { }
}

/// <summary>Is dragged by the pointer. A drag ends the press of whatever was pressed below it.</summary>
public interface IDragListener
{
    void OnDragBegin(PointerEvent e) { }
    void OnDrag(PointerEvent e) { }
    void OnDragEnd(PointerEvent e) { }
}

/// <summary>Hears the pointer come and go.</summary>
public interface IHoverListener
{
    void OnPointerEnter(PointerEvent e) { }
    void OnPointerExit(PointerEvent e) { }
}

/// <summary>Hears the wheel.</summary>
public interface IWheelListener
{
    void OnWheel(PointerEvent e);
}
