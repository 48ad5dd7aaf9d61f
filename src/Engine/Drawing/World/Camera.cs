using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Looks at the world from its object's place. Several cameras draw in the order of their depth.</summary>
public sealed class Camera : Component
{
    /// <summary>How far the view's middle rises with what a narrow picture adds to half its height.</summary>
    private const float Rise = 0.567f;

    private float _shakeStrength;
    private float _shakeLength;
    private double _shakeStart = double.MinValue;

    private static Camera? _main;

    /// <summary>The first active camera that <see cref="IsMain"/>, else the first active one.</summary>
    public static Camera? Main => _main is { IsActiveAndEnabled: true, IsMain: true } ? _main : _main = FindMain();

    /// <summary>False for a camera that only fills the background.</summary>
    public bool IsMain { get; set; } = true;

    /// <summary>Half the height of the view in units.</summary>
    public float Zoom { get; set; } = 7;

    /// <summary>
    /// Width of the view to its height, at least. A narrower picture shows more height instead of less width, most of it above.
    /// </summary>
    public float LeastRatio { get; set; }

    /// <summary>The zoom changes again and again: what is seen keeps its pixels, and is not rasterised for each size.</summary>
    public bool IsZooming { get; set; }

    public int Depth { get; set; }

    /// <summary>Fills the picture before the world is drawn; nothing keeps what lower cameras have drawn.</summary>
    public SKColor? ClearColour { get; set; } = Palette.Ink;

    /// <summary>Only layers from here on are drawn.</summary>
    public int FirstLayer { get; set; } = int.MinValue;
    public int LastLayer { get; set; } = int.MaxValue;

    /// <summary>Width and height of the view in units.</summary>
    public Vector2 ViewSize => new Vector2(Screen.Width, Screen.Height) / PixelsPerUnit;

    /// <summary>Window pixels in a unit.</summary>
    public float PixelsPerUnit => Math.Min(Screen.Height, LeastRatio > 0 ? Screen.Width / LeastRatio : int.MaxValue) / (Zoom * 2);

    /// <summary>Where the view's middle is, without the shaking.</summary>
    public Vector2 Position => Object.WorldPosition;

    /// <summary>Lets the picture tremble by so many reference pixels, fading over the time. Goes on while the game stands still.</summary>
    public void Shake(float pixels, float seconds)
    {
        if (pixels < ShakeNow) return;
        (_shakeStrength, _shakeLength, _shakeStart) = (pixels, seconds, Clock.RealTime);
    }

    /// <summary>The window pixel, y down, that shows a point of the world.</summary>
    public Vector2 ToScreen(Vector2 world) => Vector2.Transform(world, Matrix);

    /// <summary>The point of the world that a window pixel shows.</summary>
    public Vector2 ToWorld(Vector2 pixel) => Matrix3x2.Invert(Matrix, out var back) ? Vector2.Transform(pixel, back) : default;

    /// <summary>From units of the world to window pixels.</summary>
    public Matrix3x2 Matrix => MatrixFrom(Position);

    internal Matrix3x2 ShakenMatrix
    {
        get
        {
            var strength = ShakeNow;
            if (strength <= 0) return Matrix;
            var time = (float)(Clock.RealTime - _shakeStart);
            var shift = new Vector2(MathF.Sin(time * 71), MathF.Cos(time * 93)) * strength / Sprite.PixelsPerUnit;
            return MatrixFrom(Position + shift);
        }
    }

    /// <summary>The player hears from where he looks.</summary>
    protected internal override void OnLateFrame()
    {
        if (IsMain && Main == this) SoundManager.Listener = Position;
    }

    private static Camera? FindMain()
    {
        var first = Scenes.Find<Camera>();
        return first is { IsMain: false } ? Scenes.FindAll<Camera>().FirstOrDefault(camera => camera.IsMain) ?? first : first;
    }

    private float ShakeNow =>
        _shakeLength <= 0 ? 0 : _shakeStrength * (1 - Math.Clamp((float)(Clock.RealTime - _shakeStart) / _shakeLength, 0, 1));

    private Matrix3x2 MatrixFrom(Vector2 middle)
    {
        var scale = PixelsPerUnit;
        var height = middle.Y + (ViewSize.Y / 2 - Zoom) * Rise;
        return new Matrix3x2(scale, 0, 0, -scale, Screen.Width / 2f - middle.X * scale, Screen.Height / 2f + height * scale);
    }
}
