/*
 * Turns pointer reports into notices for widgets, and hands a left press that meets no widget to
 * the world's physics. Down, Move, Up and Wheel first aim one shared event, then hit-test the
 * interface and climb to the nearest widget that listens. Between down and up, the press and the
 * drag may belong to different widgets. Settle runs after a frame's reports and lets go of widgets
 * that are no longer active.
 */
using System.Numerics;

namespace Engine;

/// <summary>Brings what the pointer does to the widget under it, or to the world when there is none.</summary>
internal static class Pointer
{
    /// <summary>A finger is never quite still: a press becomes a drag only after this way.</summary>
    private const float DragThreshold = 14;

    private static readonly PointerEvent Event = new();
    /// <summary>
    /// The dragged widget is only a candidate from the press on; the flag below tells whether its
    /// drag has begun.
    /// </summary>
    private static Widget? _pressed, _dragged, _hovered;
    private static bool _isDragging;

    public static void Down(Vector2 pixel, PointerButton button)
    {
        // Another button may go down during a press. The old one ends without a click, and before
        // aiming, so its listeners still read the old place and button.
        if (_pressed is not null || _dragged is not null) Release();
        Aim(pixel, button);
        Event.Start = Event.Position;
        Event.Delta = Vector2.Zero;
        var hit = Interface.Hit(Event.Position);
        Sight.Meet(hit);
        var isMeant = Sight.HasShown(hit, Event.Position);
        if (hit is null)
        {
            if (isMeant && button == PointerButton.Left && Camera.Main is { } camera) Physics.Press(camera.ToWorld(pixel));
            return;
        }
        // A widget that the player can't have seen yet gets no press, and so no click, but may
        // still be dragged.
        _pressed = isMeant ? Listener<IPressListener>(hit) : null;
        _dragged = Listener<IDragListener>(hit);
        Tell<IPressListener>(_pressed, static (l, e) => l.OnPointerDown(e));
    }

    public static void Move(Vector2 pixel)
    {
        Aim(pixel, Event.Button);
        if (_dragged is not null)
        {
            // Measured straight from the start, not along the way: 10 right and 8 down is 12.8 and
            // stays a press, 10 and 10 is 14.1 and begins a drag.
            if (!_isDragging && Vector2.Distance(Event.Position, Event.Start) >= DragThreshold)
            {
                _isDragging = true;
                // A widget that hears both keeps its press while it is dragged; the flag alone
                // then prevents the click.
                if (_pressed != _dragged) EndPress();
                Tell<IDragListener>(_dragged, static (l, e) => l.OnDragBegin(e));
            }
            if (_isDragging) Tell<IDragListener>(_dragged, static (l, e) => l.OnDrag(e));
        }
        var hit = Interface.Hit(Event.Position);
        Sight.Meet(hit);
        Hover(hit);
    }

    public static void Up(Vector2 pixel, PointerButton button)
    {
        Aim(pixel, button);
        // Release clears the fields that decide about the click, so they are read before it.
        var pressed = _pressed;
        var isClick = pressed is not null && !_isDragging && IsHere(pressed)
            && Listener<IPressListener>(Interface.Hit(Event.Position)) == pressed;
        Release();
        if (isClick) Tell<IPressListener>(pressed, static (l, e) => l.OnPointerClick(e));
    }

    public static void Wheel(Vector2 pixel, float steps)
    {
        Aim(pixel, PointerButton.Middle);
        Event.Wheel = steps;
        Tell<IWheelListener>(Listener<IWheelListener>(Interface.Hit(Event.Position)), static (l, e) => l.OnWheel(e));
        // The event is shared, so later notices of other kinds must not find these steps in it.
        Event.Wheel = 0;
    }

    /// <summary>Lets go of widgets that have been hidden or destroyed since.</summary>
    public static void Settle()
    {
        if (_pressed is not null && !IsHere(_pressed)) EndPress();
        if (_dragged is not null && !IsHere(_dragged)) EndDrag();
        if (_hovered is not null && !IsHere(_hovered)) Hover(null);
        Sight.Watch(Event.Position);
    }

    public static void Reset()
    {
        _pressed = _dragged = _hovered = null;
        _isDragging = false;
        Sight.Reset();
    }

    private static bool IsHere(Widget widget) => widget.ActiveInHierarchy;

    private static void Aim(Vector2 pixel, PointerButton button)
    {
        // Sight needs the place where the pointer rested, so it looks before the position changes.
        Sight.Watch(Event.Position);
        var position = Interface.FromPixels(pixel);
        Event.Delta = position - Event.Position;
        Event.Position = position;
        Event.Button = button;
    }

    private static void Release()
    {
        EndPress();
        EndDrag();
    }

    private static void EndPress()
    {
        var pressed = _pressed;
        // Cleared before the notice, so that a listener whose action leads back here doesn't end
        // the press twice.
        _pressed = null;
        Tell<IPressListener>(pressed, static (l, e) => l.OnPointerUp(e));
    }

    private static void EndDrag()
    {
        // A candidate that never passed the threshold heard no begin, so it hears no end.
        var dragged = _isDragging ? _dragged : null;
        _dragged = null;
        _isDragging = false;
        Tell<IDragListener>(dragged, static (l, e) => l.OnDragEnd(e));
    }

    private static void Hover(Widget? hit)
    {
        var over = Listener<IHoverListener>(hit);
        if (over == _hovered) return;
        var left = _hovered;
        _hovered = over;
        Tell<IHoverListener>(left, static (l, e) => l.OnPointerExit(e));
        Tell<IHoverListener>(over, static (l, e) => l.OnPointerEnter(e));
    }

    /// <summary>The nearest widget from here upwards that hears such notices, itself or by a component.</summary>
    public static Widget? Listener<T>(Widget? from) where T : class
    {
        for (var w = from; w is not null; w = w.Parent as Widget)
            if (w is T || w.Get<T>() is not null) return w;
        return null;
    }

    /// <summary>Of what the real pointer does, unless another event is given.</summary>
    public static void Tell<T>(Widget? widget, Action<T, PointerEvent> notice, PointerEvent? e = null) where T : class
    {
        if (widget is null || widget.IsDestroyed) return;
        if (widget is T own) Guard(widget, own, notice, e ?? Event);
        // The count is read anew each turn, as a notice may change the components.
        for (var i = 0; i < widget.Components.Count; i++)
            if (widget.Components[i] is T listener) Guard(widget, listener, notice, e ?? Event);
    }

    private static void Guard<T>(Widget widget, T listener, Action<T, PointerEvent> notice, PointerEvent e)
    {
        // A listener that throws is logged, and the remaining ones still hear the notice.
        try
        {
            notice(listener, e);
        }
        catch (Exception error)
        {
            Log.Error($"{listener!.GetType().Name} on '{widget}': {error.Message}", error);
        }
    }
}
