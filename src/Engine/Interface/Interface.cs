using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Everything that is drawn over the world: the canvases of the loaded scenes with their widgets.</summary>
public static partial class Interface
{
    /// <summary>All measures of the interface are pixels of a picture this high.</summary>
    public const float ReferenceHeight = 1080;

    /// <summary>A narrower picture, relative to its height, makes the interface smaller instead of squeezing it.</summary>
    private const float LeastRatio = 4f / 3;

    private static readonly List<Canvas> Canvases = [];
    private static SKSize _pixels;
    private static SKRectI _safePixels;

    /// <summary>Pixels of the picture for one unit of the interface.</summary>
    public static float PixelsPerUnit { get; private set; } = 1;

    /// <summary>Size of the picture in units of the interface.</summary>
    public static SKSize Size { get; private set; } = new(1920, ReferenceHeight);

    /// <summary>What notches and rounded corners take away at the edges.</summary>
    internal static Edges SafeArea { get; private set; }

    /// <summary>A strip at the lower edge that something outside the game covers. Canvases keep clear of it as of a notch.</summary>
    public static float ReservedBelow { get; set; }

    public static Vector2 FromPixels(Vector2 pixel) => pixel / PixelsPerUnit;
    public static Vector2 ToPixels(Vector2 point) => point * PixelsPerUnit;

    internal static bool HidesWorld => TopmostOpaque >= 0;

    private static int TopmostOpaque => Canvases.FindLastIndex(static canvas => canvas.HidesAllBelow);

    /// <summary>Draws all canvases. <paramref name="pixels"/> is the size of the picture.</summary>
    public static void Draw(SKCanvas canvas, SKSize pixels)
    {
        Resize(pixels);
        Layout();
        canvas.Save();
        canvas.Scale(PixelsPerUnit);
        for (var i = Math.Max(0, TopmostOpaque); i < Canvases.Count; i++) Canvases[i].DrawAlone(canvas);
        canvas.Restore();
    }

    /// <summary>Tells <see cref="Occlusion"/> what the canvases are about to cover.</summary>
    internal static void Survey(SKSize pixels)
    {
        Resize(pixels);
        Layout();
        for (var i = Canvases.Count - 1; i >= Math.Max(0, TopmostOpaque); i--)
            Canvases[i].SurveyAlone(Matrix3x2.CreateScale(PixelsPerUnit));
    }

    /// <summary>Lays out everything that has changed, now instead of at the end of the frame.</summary>
    public static void Layout()
    {
        Sort();
        for (var i = 0; i < Canvases.Count; i++) Canvases[i].Fit();
    }

    internal static void Resize(SKSize pixels)
    {
        if ((pixels == _pixels && Screen.SafeArea == _safePixels) || pixels.IsEmpty) return;
        (_pixels, _safePixels) = (pixels, Screen.SafeArea);
        PixelsPerUnit = Math.Min(pixels.Height / ReferenceHeight, pixels.Width / (ReferenceHeight * LeastRatio));
        Size = new SKSize(pixels.Width / PixelsPerUnit, pixels.Height / PixelsPerUnit);
        var (safe, whole) = (Screen.SafeArea, new SKSizeI(Screen.Width, Screen.Height));
        SafeArea = new Edges(
            safe.Left * Size.Width / whole.Width, safe.Top * Size.Height / whole.Height,
            (whole.Width - safe.Right) * Size.Width / whole.Width, (whole.Height - safe.Bottom) * Size.Height / whole.Height);
    }

    internal static void Add(Canvas canvas) => Canvases.Add(canvas);
    internal static void Remove(Canvas canvas) => Canvases.Remove(canvas);

    /// <summary>Takes the size from the screen and the new values from all bindings, then lays out. Once a frame.</summary>
    internal static void Update()
    {
        Resize(new SKSize(Screen.Width, Screen.Height));
        for (var i = 0; i < Canvases.Count; i++)
            if (Canvases[i].Parent is not Widget) Canvases[i].Refresh();
        Layout();
    }

    internal static void Reset()
    {
        Canvases.Clear();
        ReservedBelow = 0;
        _pixels = SKSize.Empty;
        Resize(new SKSize(Screen.Width, Screen.Height));
    }

    /// <summary>Puts the canvases in drawing order. They are few and mostly sorted already.</summary>
    private static void Sort()
    {
        for (var i = 1; i < Canvases.Count; i++)
            for (var k = i; k > 0 && Compare(Canvases[k - 1], Canvases[k]) > 0; k--)
                (Canvases[k - 1], Canvases[k]) = (Canvases[k], Canvases[k - 1]);
    }

    private static int Compare(Canvas a, Canvas b)
    {
        if (a.Order != b.Order) return a.Order.CompareTo(b.Order);
        if (a.Scene != b.Scene) return (a.Scene?.Handle ?? 0).CompareTo(b.Scene?.Handle ?? 0);
        var (depthA, depthB) = (Depth(a), Depth(b));
        SceneObject x = a, y = b;
        for (; Depth(x) > depthB; x = x.Parent!) { }
        for (; Depth(y) > depthA; y = y.Parent!) { }
        if (x == y) return depthA.CompareTo(depthB);
        while (x.Parent != y.Parent) (x, y) = (x.Parent!, y.Parent!);
        return x.SiblingIndex.CompareTo(y.SiblingIndex);
    }

    private static int Depth(SceneObject o)
    {
        var depth = 0;
        for (var above = o.Parent; above is not null; above = above.Parent) depth++;
        return depth;
    }
}
