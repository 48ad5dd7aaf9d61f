using SkiaSharp;

namespace Dunmere;

public static class Tints
{
    private const float Share = 0.42f;

    /// <summary>Draws all pictures of a group towards a colour; none gives them their own back.</summary>
    public static void Tint(this RenderGroup group, SKColor? colour)
    {
        group.Flash = colour is null ? 0 : Share;
        if (colour is { } c) group.FlashColour = c.Lite(0.5f);
    }
}
