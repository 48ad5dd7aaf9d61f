using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The moment of a reward: a ring and stars in its colour burst from where it lies, and perhaps the thing itself rises in
/// turning light above a word. It takes no click, and is gone when it is over.
/// </summary>
public sealed class Fanfare : Widget
{
    private const float BurstSeconds = 0.7f, RiseSeconds = 0.3f, SinkSeconds = 0.25f;
    private const int Stars = 12;

    private static readonly SKPaint Stroke = new() { IsAntialias = true, IsStroke = true };
    private static readonly Dictionary<SKColor, (Halo Light, Art Star)> Looks = [];

    private readonly (Halo Light, Art Star) _look;
    private Art? _word;
    private Vector2 _from;
    private float _age;

    public Fanfare(Widget source, SKColor colour) : base("Fanfare")
    {
        (Source, Colour, Anchor, IgnoresInput) = (source, colour, Anchor.Stretch, true);
        if (!Looks.TryGetValue(colour, out _look))
        {
            var star = Art.Draw(new SKRect(-30, -30, 30, 30),
                c => c.Outlined(Shape.Star(0, 0, 25, 12, rounding: 3), colour.Lite(), Palette.Ink, 4));
            Looks[colour] = _look = (new Halo(colour), star);
        }
    }

    /// <summary>Where the thing lies, which may move on.</summary>
    public Widget Source { get; set; }

    public SKColor Colour { get; }
    public Sprite? Picture { get; init; }
    public string Caption { get; init; } = "";
    public SoundClip? Sound { get; init; }

    /// <summary>How high the picture grows. The light and the burst keep in step with it.</summary>
    public float Size { get; init; } = 170;

    public float Seconds { get; init; } = 1.2f;

    /// <summary>Where the picture rises to; without it, it stays over its source.</summary>
    public Widget? Stage { get; init; }

    /// <summary>Something lies over the source: the show waits for it to go, or ends if it has begun.</summary>
    public Func<bool>? IsCovered { get; init; }

    /// <summary>What the source lies in. Once that is scrolled on without it, the show is over, also one that still waits.</summary>
    public Scroll? List { get; init; }

    public bool HasBegun => _age > 0;

    protected override void OnRefresh()
    {
        var isCovered = IsCovered?.Invoke() is true;
        if (!Source.Exists() || !Source.ActiveInHierarchy || _age >= Seconds || (isCovered && HasBegun) || List?.Shows(Source) is false)
        {
            Destroy();
            return;
        }
        if (isCovered) return;
        if (!HasBegun && Sound is not null) SoundManager.Play(Sound);
        _from = Source.Middle;
        _age += Math.Max(Clock.UnscaledDeltaTime, 0.001f);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (!HasBegun) return;
        var risen = Math.Min(_age / RiseSeconds, 1);
        var left = Ease.InOut(Math.Clamp((Seconds - _age) / SinkSeconds, 0, 1));
        var size = Size * Ease.Overshoot(risen) * left;
        var place = Vector2.Lerp(_from, Stage?.Middle ?? _from - new Vector2(0, Picture is null ? 0 : 30), Ease.Out(risen) * left);
        if (Picture is not null || Caption.Length > 0) _look.Light.Show(canvas, place.X, place.Y, 1.15f * size);
        if (_age < BurstSeconds) DrawBurst(canvas, place, _age / BurstSeconds);
        Picture?.Draw(canvas, SKRect.Create(place.X - size / 2, place.Y - size / 2, size, size));
        if (Caption.Length > 0) DrawCaption(canvas, place + new Vector2(0, Picture is null ? 0 : 0.62f * size), size / Size);
    }

    private void DrawBurst(SKCanvas canvas, Vector2 place, float t)
    {
        var reach = Size * Ease.Out(t);
        (Stroke.Color, Stroke.StrokeWidth) = (Colour.Fade(1 - t), 26 * (1 - t));
        canvas.DrawCircle(place.X, place.Y, reach, Stroke);
        for (var i = 0; i < Stars; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Stars);
            var way = reach * (0.8f + 0.6f * (i * 0.618f % 1));
            canvas.Save();
            canvas.Translate(place.X + cos * way, place.Y + sin * way + 70 * t * t);
            canvas.RotateDegrees(i * 47 + 200 * t);
            canvas.Scale(1 - Ease.In(t));
            _look.Star.Show(canvas);
            canvas.Restore();
        }
    }

    private void DrawCaption(SKCanvas canvas, Vector2 place, float scale)
    {
        _word ??= NumberArt.Draw(Caption, new TextLook { Size = new TextSize(22 + Size / 8, true, true), Colour = Colour.Lite(1.6f) });
        var (width, height) = (_word.Size.Width * scale, _word.Size.Height * scale);
        var x = Math.Max(0, Math.Min(place.X - width / 2, RectSize.Width - width));
        _word.Show(canvas, SKRect.Create(x, place.Y - height / 2, width, height));
    }
}
