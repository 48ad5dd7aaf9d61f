using SkiaSharp;

namespace Dunmere;

public static class Tints
{
    /// <summary>As the colour of a hit, it leaves the picture as it is.</summary>
    public static readonly SKColor None = SKColors.White;

    /// <summary>Draws all pictures of a group towards a colour; none gives them their own back.</summary>
    public static void Tint(this RenderGroup group, SKColor? colour, float share = 0.25f)
    {
        group.Flash = colour is null ? 0 : share;
        if (colour is { } c) group.FlashColour = c.Lite(0.5f);
    }
}
