using SkiaSharp;

namespace Engine;

/// <summary>The paint that brings a renderer's opacity, colour and flash. Filters are made once for each colour.</summary>
internal static class Paints
{
    private static readonly Dictionary<(uint Colour, uint Flash), SKColorFilter> Filters = [];
    private static readonly SKPaint Shared = new();

    /// <summary>None when the picture is shown as it is. Holds until the next call.</summary>
    public static SKPaint? For(Renderer renderer, RenderGroup? group)
    {
        var (colour, flash, flashColour) = (renderer.Colour, renderer.Flash, renderer.FlashColour);
        if (group is not null)
        {
            if (group.Flash > flash) (flash, flashColour) = (group.Flash, group.FlashColour);
            if (group.Colour != SKColors.White) colour = Multiply(colour, group.Colour);
        }
        return For(colour, renderer.Opacity, flash, flashColour);
    }

    public static SKPaint? For(SKColor colour, float opacity = 1, float flash = 0, SKColor flashColour = default)
    {
        if (colour == SKColors.White && opacity >= 1 && flash <= 0) return null;
        Shared.Color = SKColors.White.WithAlpha((byte)Math.Clamp(colour.Alpha * opacity + 0.5f, 0, 255));
        Shared.ColorFilter = Filter(colour.WithAlpha(255), flashColour.WithAlpha((byte)Math.Clamp(flash * 255, 0, 255)));
        return Shared;
    }

    /// <summary>The colours times one colour, then so far towards another as its alpha says.</summary>
    private static SKColorFilter? Filter(SKColor colour, SKColor flash)
    {
        if (colour == SKColors.White && flash.Alpha == 0) return null;
        // A flash that fades takes a filter for each of its steps: sixteen of them look smooth.
        var share = MathF.Ceiling(flash.Alpha / 16f) / 16;
        var key = ((uint)colour, share == 0 ? 0 : (uint)flash.WithAlpha((byte)(share * 255)));
        if (Filters.TryGetValue(key, out var filter)) return filter;
        if (Filters.Count > 500)
        {
            foreach (var old in Filters.Values) old.Dispose();
            Filters.Clear();
        }
        if (colour == SKColors.White && flash.WithAlpha(255) == SKColors.White) return Filters[key] = Whiten(share);
        var keep = (1 - share) / 255;
        return Filters[key] = SKColorFilter.CreateColorMatrix([
            colour.Red * keep, 0, 0, 0, flash.Red / 255f * share,
            0, colour.Green * keep, 0, 0, flash.Green / 255f * share,
            0, 0, colour.Blue * keep, 0, flash.Blue / 255f * share,
            0, 0, 0, 1, 0,
        ]);
    }

    /// <summary>Adds as much light as a colour has more than ink: with a pale outline a figure would look like a ghost.</summary>
    private static SKColorFilter Whiten(float share)
    {
        const float ink = 0.13f;
        var gain = 1.5f * share;
        // Only a nearly full flash takes the ink as well.
        var lift = float.Lerp(-ink * gain, 1, MathF.Pow(share, 5));
        float red = 0.3f * gain, green = 0.59f * gain, blue = 0.11f * gain;
        return SKColorFilter.CreateColorMatrix([
            1 + red, green, blue, 0, lift,
            red, 1 + green, blue, 0, lift,
            red, green, 1 + blue, 0, lift,
            0, 0, 0, 1, 0,
        ]);
    }

    private static SKColor Multiply(SKColor a, SKColor b) => new(
        (byte)(a.Red * b.Red / 255), (byte)(a.Green * b.Green / 255), (byte)(a.Blue * b.Blue / 255), (byte)(a.Alpha * b.Alpha / 255));
}
