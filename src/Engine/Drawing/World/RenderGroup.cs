using SkiaSharp;

namespace Engine;

/// <summary>
/// Keeps everything below its object together: no other picture comes between the parts, and they fade and flash as one.
/// </summary>
public sealed class RenderGroup : Component
{
    public int Layer { get; set; }
    public int Order { get; set; }
    public SKColor Colour { get; set; } = SKColors.White;

    /// <summary>Opacity of the whole: parts that cover each other don't shine through.</summary>
    public float Opacity { get; set; } = 1;

    public float Flash { get; set; }
    public SKColor FlashColour { get; set; } = SKColors.White;
}
