namespace AdDirector.Core;

/// <summary>Points of the recorded picture: pixels from its lower left corner, y up. The engine counts from the upper one.</summary>
public static class AdScreen
{
    public static Vector2 FromEnginePixel(Vector2 pixel) => new(pixel.X, Screen.Height - pixel.Y);
    public static Vector2 ToEnginePixel(Vector2 point) => FromEnginePixel(point);

    /// <summary>The same point in units of the interface, y down.</summary>
    public static Vector2 ToInterface(Vector2 point) => Interface.FromPixels(ToEnginePixel(point));

    public static Vector2 ToWorld(Camera camera, Vector2 point) => camera.ToWorld(ToEnginePixel(point));

    /// <summary>Where the middle of a widget or an object of the world is seen. None for the latter while there is no camera.</summary>
    public static Vector2? PointOf(SceneObject target) =>
        target is Widget widget ? FromEnginePixel(Interface.ToPixels(widget.Middle))
        : Camera.Main is { } camera ? FromEnginePixel(camera.ToScreen(target.WorldPosition))
        : null;

    public static (int Width, int Height) SizeOf(AdLayoutFormat format) => format switch
    {
        AdLayoutFormat.Landscape16x9 => (1920, 1080),
        AdLayoutFormat.Square1x1 => (1080, 1080),
        _ => (1080, 1920),
    };
}
