using System.Numerics;
using SkiaSharp;

namespace Engine;

public static partial class Interface
{
    private const string Unseen = "the player can't have seen it yet";

    /// <summary>Raised when something has been pressed, before its handlers run: the place for sound and haptics.</summary>
    public static event Action<Pressable>? Pressed;

    /// <summary>The first widget of that name that is shown, the topmost canvas first.</summary>
    public static Widget? Find(string name) => Find(name, includeInactive: false);

    /// <summary>
    /// Taps a widget by its name: a real press and release of the pointer on its middle, which counts in the next frame.
    /// Throws when a player could not do that, and says why.
    /// </summary>
    public static void Tap(string name)
    {
        Layout();
        if (Find(name) is not { } widget)
            throw new InvalidOperationException(Find(name, includeInactive: true) is { } hidden
                ? $"'{name}' can't be tapped: {WhyHidden(hidden)}."
                : $"'{name}' can't be tapped: there is no such widget.");
        Tap(widget);
    }

    /// <inheritdoc cref="Tap(string)"/>
    public static void Tap(Widget widget)
    {
        Layout();
        if (WhyOutOfReach(widget) is { } obstacle) throw new InvalidOperationException($"'{widget}' can't be tapped: {obstacle}.");
        var pixel = ToPixels(widget.Middle);
        Input.PointerMove(pixel);
        Input.PointerDown(pixel);
        Input.PointerUp(pixel);
    }

    /// <summary>A player could tap the widget now: it is shown, enabled, in the window and not covered.</summary>
    public static bool CanTap(Widget widget)
    {
        Layout();
        return WhyOutOfReach(widget) is null;
    }

    /// <summary>A player who wants to tap the widget has to look first: it has just come, or now stands for something else.</summary>
    internal static bool NeedsALook(string name)
    {
        Layout();
        return Find(name) is { } widget && WhyOutOfReach(widget) == Unseen;
    }

    /// <summary>The topmost widget that takes the pointer at a point of the interface.</summary>
    public static Widget? Hit(Vector2 point)
    {
        Sort();
        for (var i = Canvases.Count - 1; i >= 0; i--)
        {
            var canvas = Canvases[i];
            if (!canvas.StandsAlone) continue;
            var local = canvas.Parent is Widget above && Matrix3x2.Invert(above.ToCanvas, out var back)
                ? Vector2.Transform(point, back)
                : point;
            if (canvas.Hit(local) is { } hit) return hit;
        }
        return null;
    }

    internal static void RaisePressed(Pressable pressed) => Listeners.Tell(Pressed, pressed);

    private static Widget? Find(string name, bool includeInactive)
    {
        Sort();
        for (var i = Canvases.Count - 1; i >= 0; i--)
        {
            if (Canvases[i].Name == name) return Canvases[i];
            foreach (var widget in Canvases[i].AllWidgets<Widget>(includeInactive))
                if (widget.Name == name) return widget;
        }
        return null;
    }

    private static string? WhyOutOfReach(Widget widget)
    {
        if (!widget.ActiveInHierarchy) return WhyHidden(widget);
        if (!widget.CanInteract) return "it is disabled";
        if (widget.IsNew) return Unseen;
        for (var w = widget; w is not null; w = w.Parent as Widget)
            if (w.Opacity <= 0) return w == widget ? "it is transparent" : $"'{w}' around it is transparent";
        var middle = widget.Middle;
        if (middle.X < 0 || middle.Y < 0 || middle.X >= Size.Width || middle.Y >= Size.Height) return "it lies outside the window";
        var hit = Hit(middle);
        if (hit is not null && !IsWithin(hit, widget) && !IsWithin(widget, hit)) return $"'{hit}' covers it";
        if (Pointer.Listener<IPressListener>(hit) is null) return "nothing there can be pressed";
        return Sight.HasShown(hit, middle) ? null : Unseen;
    }

    private static string WhyHidden(Widget widget)
    {
        for (SceneObject? o = widget; o is not null; o = o.Parent)
            if (!o.Active) return o == widget ? "it is hidden" : $"'{o}' around it is hidden";
        return "it is not in a loaded scene";
    }

    private static bool IsWithin(Widget inner, Widget outer)
    {
        for (var w = inner; w is not null; w = w.Parent as Widget)
            if (w == outer) return true;
        return false;
    }
}
