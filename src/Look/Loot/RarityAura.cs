using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// What sets a rare piece apart from a common one with the same drawing: from uncommon on a light in its rarity's colour follows its
/// outline, from rare on it sparkles, more with each step, and from epic on rays turn behind it.
/// </summary>
public static class RarityAura
{
    private const int Uncommon = 1, Epic = 3;

    /// <summary>From uncommon to legendary; brighter than the frames, since they lie on the light window.</summary>
    private static readonly SKColor[] Lights = [Palette.Hex(0x3FD83A), Palette.Hex(0x1EA0FF), Palette.Hex(0xC23CFF), Palette.Hex(0xFF8A00)];

    /// <summary>In shares of the picture's size, from its middle.</summary>
    private static readonly Vector2[] SparkPlaces =
        [new(0.3f, -0.3f), new(-0.3f, 0.2f), new(-0.24f, -0.22f), new(0.34f, 0.16f), new(0.02f, -0.04f), new(0.06f, 0.34f)];

    private static readonly Art Spark = Art.Draw(new SKRect(-22, -22, 22, 22),
        c => c.Outlined(Shape.Star(0, 0, 19, 6.5f, points: 4, rounding: 2), SKColors.White, Palette.Ink, 3));

    private static readonly Shading Rays = Shading.Rays(10, 128, 42, (0.9f, SKColors.White.Fade(0.7f)), (1, SKColors.White.Fade(0)));

    public static void DrawBehind(SKCanvas canvas, Image picture, int rarity, SKRect window)
    {
        if (rarity < Uncommon || picture.Sprite is not { IsDestroyed: false, Art: var art }) return;
        var (middle, size) = PlaceOf(picture);
        if (rarity >= Epic)
        {
            canvas.Save();
            canvas.ClipRect(window);
            Rays.Show(canvas, middle.X, middle.Y, size / 140, degrees: (float)(Clock.RealTime * 12 % 360));
            canvas.Restore();
        }
        var step = Math.Min(rarity, Lights.Length);
        art.Glow(Lights[step - 1], art.Size.Width * (0.04f + 0.008f * step), spread: 0.75f).Show(canvas, Square(middle, size));
    }

    public static void DrawOver(SKCanvas canvas, Image picture, int rarity)
    {
        if (picture.Sprite is null) return;
        var (middle, size) = PlaceOf(picture);
        for (var i = 0; i < Math.Min(2 * (rarity - Uncommon), SparkPlaces.Length); i++)
        {
            var swell = (float)Math.Sin((Clock.RealTime / 1.9 + i * 0.41) * Math.Tau);
            if (swell <= 0) continue;
            var place = middle + SparkPlaces[i] * size;
            canvas.Save();
            canvas.Translate(place.X, place.Y);
            canvas.Scale(swell);
            Spark.Show(canvas, Square(default, size * 0.26f));
            canvas.Restore();
        }
    }

    private static (Vector2 Middle, float Size) PlaceOf(Image picture) =>
        (new Vector2(picture.Rect.MidX, picture.Rect.MidY) + picture.Offset, picture.Rect.Height);

    private static SKRect Square(Vector2 middle, float size) => SKRect.Create(middle.X - size / 2, middle.Y - size / 2, size, size);
}
