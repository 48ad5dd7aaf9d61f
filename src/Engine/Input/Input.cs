using System.Numerics;

namespace Engine;

public enum PointerButton { Left, Right, Middle }

/// <summary>Keys that the game knows. The host translates the window's key codes.</summary>
public enum Key
{
    None, Escape, Enter, Space, Backspace, Delete, Tab, Left, Right, Up, Down, Home, End,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

/// <summary>Pointer and keys. The host reports them in window pixels, y down, before the frame in which they count.</summary>
public static class Input
{
    public static void PointerDown(Vector2 pixel, PointerButton button = PointerButton.Left) { }
    public static void PointerMove(Vector2 pixel) { }
    public static void PointerUp(Vector2 pixel, PointerButton button = PointerButton.Left) { }

    /// <summary>Positive steps turn the wheel away from the player.</summary>
    public static void Wheel(Vector2 pixel, float steps) { }

    public static void KeyDown(Key key) { }
    public static void KeyUp(Key key) { }
}
