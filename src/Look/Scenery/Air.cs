using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The air between the eye and a thing: the further away, the closer its colours come to the haze, its line included.
/// </summary>
public readonly record struct Air(SKColor Haze, float Amount)
{
    public SKColor this[SKColor colour] => colour.Mix(Haze, Amount);

    /// <summary>The colour of outlines at this distance.</summary>
    public SKColor Ink => Palette.Ink.Mix(Haze, Amount == 0 ? 0 : Math.Min(0.75f, Amount + 0.1f));

    /// <summary>A finished drawing as it looks from this distance.</summary>
    public Art Over(Art art)
    {
        if (Amount == 0) return art;
        using var veil = SKColorFilter.CreateBlendMode(Haze.Fade(Amount), SKBlendMode.SrcATop);
        using var paint = new SKPaint { ColorFilter = veil };
        return Art.Draw(art.Box, c => art.Show(c, paint: paint));
    }
}
