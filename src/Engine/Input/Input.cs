using System.Numerics;

namespace Engine;

/// <summary>
/// Pointer and keys. The host reports them in window pixels, y down; they take effect at the start of the next frame, in
/// order, the same way for a real mouse and for a test.
/// </summary>
public static class Input
{
    private enum Kind { Down, Move, Up, Wheel, KeyDown, KeyUp, Touch }

    private readonly record struct Report(Kind Kind, Vector2 Pixel, PointerButton Button, float Wheel, Key Key);

    private static readonly Queue<Report> Waiting = new();
    private static readonly HashSet<Key> Held = [];
    private static readonly HashSet<Key> Pressed = [];
    private static readonly HashSet<PointerButton> Clicked = [];
    private static readonly List<Vector2> Touches = [];

    /// <summary>A key went down. Also serves where asking <see cref="WentDown"/> each frame would be too much.</summary>
    public static event Action<Key>? KeyPressed;

    /// <summary>Where the pointer is, in window pixels.</summary>
    public static Vector2 PointerPixel { get; private set; }

    /// <summary>The first button or a finger is down.</summary>
    public static bool PointerIsDown { get; private set; }

    /// <summary>The first button or a finger went down in this frame, on whatever there is.</summary>
    public static bool PointerWentDown => WentDown(PointerButton.Left);

    /// <summary>Where fingers went down in this frame. The first one is the pointer as well.</summary>
    public static IReadOnlyList<Vector2> TouchesBegun => Touches;

    /// <summary>The key went down in this frame.</summary>
    public static bool WentDown(Key key) => Pressed.Contains(key);

    /// <summary>The button went down in this frame.</summary>
    public static bool WentDown(PointerButton button) => Clicked.Contains(button);

    public static void TouchDown(Vector2 pixel) => Waiting.Enqueue(new(Kind.Touch, pixel, default, 0, Key.None));

    public static void PointerDown(Vector2 pixel, PointerButton button = PointerButton.Left) =>
        Waiting.Enqueue(new(Kind.Down, pixel, button, 0, Key.None));
    public static void PointerMove(Vector2 pixel) => Waiting.Enqueue(new(Kind.Move, pixel, PointerButton.Left, 0, Key.None));
    public static void PointerUp(Vector2 pixel, PointerButton button = PointerButton.Left) =>
        Waiting.Enqueue(new(Kind.Up, pixel, button, 0, Key.None));

    /// <summary>Positive steps turn the wheel away from the player.</summary>
    public static void Wheel(Vector2 pixel, float steps) => Waiting.Enqueue(new(Kind.Wheel, pixel, PointerButton.Middle, steps, Key.None));

    public static void KeyDown(Key key) => Waiting.Enqueue(new(Kind.KeyDown, default, default, 0, key));
    public static void KeyUp(Key key) => Waiting.Enqueue(new(Kind.KeyUp, default, default, 0, key));

    internal static void Dispatch()
    {
        Clicked.Clear();
        Touches.Clear();
        Pressed.Clear();
        for (var left = Waiting.Count; left > 0; left--)
        {
            // A second click waits for the next frame: it must meet what the first one has opened.
            if (PointerWentDown && Waiting.Peek().Kind == Kind.Down) break;
            Dispatch(Waiting.Dequeue());
        }
        Pointer.Settle();
    }

    private static void Dispatch(Report report)
    {
        switch (report.Kind)
        {
            case Kind.KeyDown:
                // A held key repeats itself; it went down only once.
                if (Held.Add(report.Key) && Pressed.Add(report.Key)) Listeners.Tell(KeyPressed, report.Key);
                return;
            case Kind.KeyUp:
                Held.Remove(report.Key);
                return;
            case Kind.Touch:
                Touches.Add(report.Pixel);
                return;
        }
        PointerPixel = report.Pixel;
        switch (report.Kind)
        {
            case Kind.Down:
                Clicked.Add(report.Button);
                if (report.Button == PointerButton.Left) PointerIsDown = true;
                Pointer.Down(report.Pixel, report.Button);
                break;
            case Kind.Move:
                Pointer.Move(report.Pixel);
                break;
            case Kind.Up:
                if (report.Button == PointerButton.Left) PointerIsDown = false;
                Pointer.Up(report.Pixel, report.Button);
                break;
            case Kind.Wheel:
                Pointer.Wheel(report.Pixel, report.Wheel);
                break;
        }
    }

    internal static void Reset()
    {
        Waiting.Clear();
        Held.Clear();
        Pressed.Clear();
        KeyPressed = null;
        Clicked.Clear();
        Touches.Clear();
        PointerIsDown = false;
        PointerPixel = default;
        Pointer.Reset();
    }
}
