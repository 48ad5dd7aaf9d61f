using SkiaSharp;

namespace Engine;

/// <summary>How a picture fills its place.</summary>
public enum ImageMode
{
    /// <summary>As large as fits, in its own proportions.</summary>
    Fit,

    /// <summary>Over the whole place, in whatever proportions.</summary>
    Stretch,
}

/// <summary>From where a picture is filled up when <see cref="Image.Filled"/> is below 1.</summary>
public enum FillFrom { Left, Right, Bottom, Top, Clock }

/// <summary>A picture, or a plain coloured rectangle when it has no sprite.</summary>
public class Image : Widget
{
    private static readonly SKPaint Paint = new() { IsAntialias = true };

    private Sprite? _sprite;
    private SKColor _colour = SKColors.White;
    private SKPaint? _tint;

    public Image() { }

    public Image(Sprite? sprite) => _sprite = sprite;

    public Sprite? Sprite { get => _sprite; set => SetContent(ref _sprite, value); }

    /// <summary>The picture's colours are multiplied by this one.</summary>
    public SKColor Colour
    {
        get => _colour;
        set
        {
            if (_colour == value) return;
            _colour = value;
            _tint?.Dispose();
            _tint = value == SKColors.White
                ? null
                : new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(value, SKBlendMode.Modulate) };
        }
    }

    /// <summary>A light that runs over the picture.</summary>
    public Material? Material { get; set; }

    public ImageMode Mode { get; set; }

    /// <summary>How much of the picture is shown, 0 to 1; values beyond count as the nearest of them.</summary>
    public float Filled { get; set; } = 1;

    /// <summary>Asked every frame for <see cref="Filled"/>.</summary>
    public Func<float>? Fill { get; set; }

    public FillFrom FillFrom { get; set; }

    protected override void OnRefresh()
    {
        if (Fill is not null) Filled = Fill();
    }

    protected override SKSize OnMeasure(float availableWidth)
    {
        if (_sprite is null) return SKSize.Empty;
        var size = _sprite.Art.Size;
        if (!float.IsNaN(Width)) return new SKSize(Width, Width * size.Height / size.Width);
        return float.IsNaN(Height) ? size : new SKSize(Height * size.Width / size.Height, Height);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        var place = SKRect.Create(RectSize);
        var filled = float.IsNaN(Filled) ? 0 : Math.Clamp(Filled, 0, 1);
        if (filled <= 0) return;
        if (filled < 1)
        {
            canvas.Save();
            Clip(canvas, place, filled);
        }
        if (_sprite is null)
        {
            Paint.Color = _colour;
            canvas.DrawRect(place, Paint);
        }
        else if (!_sprite.IsDestroyed)
        {
            _sprite.Draw(canvas, Mode == ImageMode.Stretch ? place : place.AspectFit(_sprite.Art.Size), _tint, Material);
        }
        if (filled < 1) canvas.Restore();
    }

    private void Clip(SKCanvas canvas, SKRect place, float filled)
    {
        if (FillFrom == FillFrom.Clock)
        {
            var reach = Math.Max(place.Width, place.Height);
            using var pie = new SKPathBuilder();
            pie.MoveTo(place.MidX, place.MidY);
            pie.ArcTo(SKRect.Create(place.MidX - reach, place.MidY - reach, reach * 2, reach * 2), -90, 360 * filled, false);
            pie.Close();
            using var path = pie.Detach();
            canvas.ClipPath(path, antialias: true);
            return;
        }
        canvas.ClipRect(FillFrom switch
        {
            FillFrom.Left => place with { Right = place.Width * filled },
            FillFrom.Right => place with { Left = place.Width * (1 - filled) },
            FillFrom.Bottom => place with { Top = place.Height * (1 - filled) },
            _ => place with { Bottom = place.Height * filled },
        }, antialias: true);
    }
}
