using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A drawing's place in a strip, in reference pixels, y down.</summary>
public readonly record struct StripPiece(Art Art, float X, float Y = 0, float Scale = 1, bool Flip = false)
{
    internal SKRect Box
    {
        get
        {
            var left = (Flip ? Art.Origin.X - Art.Size.Width : -Art.Origin.X) * Scale;
            return SKRect.Create(X + left, Y - Art.Origin.Y * Scale, Art.Size.Width * Scale, Art.Size.Height * Scale);
        }
    }
}

/// <summary>A row of drawings that repeats for ever in both directions: hills, houses, clouds, ground.</summary>
public sealed class Strip(float period, params IReadOnlyList<StripPiece> pieces) : Renderer
{
    /// <summary>Reference pixels that the row moves on in a second by itself.</summary>
    public float Drift { get; set; }

    protected internal override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var seen = canvas.LocalClipBounds;
        var drift = (float)(Clock.Time * Drift % period);
        for (var i = 0; i < pieces.Count; i++)
        {
            var piece = pieces[i];
            var box = piece.Box;
            if (box.Top > seen.Bottom || box.Bottom < seen.Top) continue;
            box.Offset(drift, 0);
            var first = MathF.Ceiling((seen.Left - box.Right) / period);
            box.Offset(first * period, 0);
            for (; box.Left < seen.Right; box.Offset(period, 0)) Show(canvas, piece, box, paint);
        }
    }

    private static void Show(SKCanvas canvas, in StripPiece piece, SKRect box, SKPaint? paint)
    {
        if (!piece.Flip)
        {
            piece.Art.Show(canvas, box, paint);
            return;
        }
        canvas.Save();
        canvas.Scale(-1, 1, box.MidX, 0);
        piece.Art.Show(canvas, box, paint);
        canvas.Restore();
    }
}
