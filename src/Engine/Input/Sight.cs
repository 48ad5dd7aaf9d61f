using System.Numerics;

namespace Engine;

/// <summary>
/// Tells whether the player can have seen what he presses. The second half of a double click was meant for what lay there at the
/// first: it must not hit what a new popup, a vanished one or a change has put under the pointer.
/// </summary>
internal static class Sight
{
    /// <summary>So long it takes to see something new.</summary>
    public const double Seconds = 0.3;

    /// <summary>A hand that clicks again isn't quite still. Who has moved farther aims at something else.</summary>
    private const float Tremor = 24;

    private static Widget? _met;
    private static bool _isCovered;
    private static double _uncovered = double.NegativeInfinity;
    private static Vector2 _place;

    /// <summary>The pointer has come to this widget, or to none.</summary>
    public static void Meet(Widget? hit) => (_met, _isCovered) = (hit, false);

    /// <summary>Something new may lie over what the pointer has met.</summary>
    public static void Cover() => _isCovered = true;

    /// <summary>Notes when what lay under the resting pointer is gone. What has faded out before had shown what is behind it.</summary>
    public static void Watch(Vector2 pointer)
    {
        if (_met is { ActiveInHierarchy: false } gone)
        {
            if (IsVisible(gone)) (_uncovered, _place) = (Clock.SeenTime, pointer);
        }
        else if (!_isCovered)
        {
            return;
        }
        Meet(Interface.Hit(pointer));
    }

    public static bool HasShown(Widget? hit, Vector2 pointer) =>
        (Clock.SeenTime - _uncovered >= Seconds || Vector2.Distance(pointer, _place) > Tremor) && hit?.IsNew is not true && IsVisible(hit);

    public static void Reset() => (_met, _isCovered, _uncovered) = (null, false, double.NegativeInfinity);

    private static bool IsVisible(Widget? widget)
    {
        for (var w = widget; w is not null; w = w.Parent as Widget)
            if (w.Opacity <= 0) return false;
        return true;
    }
}
