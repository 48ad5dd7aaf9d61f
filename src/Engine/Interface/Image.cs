using SkiaSharp;

namespace Engine;

/// <summary>How a picture fills its place.</summary>
public enum ImageMode
{
    /// <summary>As large as fits, in its own proportions.</summary>
    Fit,

    /// <summary>Over the whole place, in whatever proportions.</summary>
    Stretch,

    /// <summary>Corners in their own size, edges and middle stretched.</summary>
    Sliced,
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
            _tint = value == SKColors.White ? null : new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(value, SKBlendMode.Modulate) };
        }
    }

    public ImageMode Mode { get; set; }

    /// <summary>How much of the picture is shown, 0 to 1; values beyond count as the nearest of them.</summary>
    public float Filled { get; set; } = 1;

    /// <summary>Asked every frame for <see cref="Filled"/>.</summary>
    public Func<float>? Fill { get; set; }

    public FillFrom FillFrom { get; set; }

    /// <summary>Widths of the four edges that keep their size when sliced, in pixels of the picture.</summary>
    public Edges Border { get; set; }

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
            if (Mode == ImageMode.Sliced) DrawSliced(canvas, _sprite, place);
            else _sprite.Draw(canvas, Mode == ImageMode.Stretch ? place : place.AspectFit(_sprite.Art.Size), _tint);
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

    private void DrawSliced(SKCanvas canvas, Sprite sprite, SKRect place)
    {
        var (size, edge) = (sprite.Art.Size, Border);
        Span<float> fromX = [0, edge.Left, size.Width - edge.Right, size.Width], toX = [0, edge.Left, place.Width - edge.Right, place.Width];
        Span<float> fromY = [0, edge.Top, size.Height - edge.Bottom, size.Height], toY = [0, edge.Top, place.Height - edge.Bottom, place.Height];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var part = new SKRect(toX[column], toY[row], toX[column + 1], toY[row + 1]);
                float wide = fromX[column + 1] - fromX[column], high = fromY[row + 1] - fromY[row];
                if (part.Width <= 0 || part.Height <= 0 || wide <= 0 || high <= 0) continue;
                float scaleX = part.Width / wide, scaleY = part.Height / high;
                canvas.Save();
                canvas.ClipRect(part);
                sprite.Draw(canvas, SKRect.Create(part.Left - fromX[column] * scaleX, part.Top - fromY[row] * scaleY, size.Width * scaleX, size.Height * scaleY), _tint);
                canvas.Restore();
            }
    }
}
