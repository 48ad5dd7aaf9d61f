using SkiaSharp;

namespace Engine;

/// <summary>How a text is drawn.</summary>
public sealed record TextLook
{
    public TextSize Size { get; init; } = TextSize.Body;
    public SKColor Colour { get; init; } = SKColors.White;

    /// <summary>Colours from the top of the capitals to their foot, instead of one colour.</summary>
    public SKColor[]? Gradient { get; init; }

    public SKColor OutlineColour { get; init; } = new(0xFF2B1547);

    /// <summary>Colour of the heavy underside when it is not that of the outline.</summary>
    public SKColor? UndersideColour { get; init; }

    /// <summary>Tried before the default font.</summary>
    public Font? Font { get; init; }

    /// <summary>What the numbers in <c>&lt;sprite=3&gt;</c> mean.</summary>
    public IconSheet Icons { get; init; } = IconSheet.Empty;

    /// <summary>Where lines stand that are shorter than the widest.</summary>
    public Align Align { get; init; }

    /// <summary>Width of the outline's stroke. Small letters get a heavier one, which closes the holes of O and 8.</summary>
    internal float Outline => !Size.IsOutlined ? 0 : Size.Pixels * (Size.Pixels <= 60 ? 0.27f : 0.2f);

    internal float Drop => Size.Pixels * 0.06f;

    /// <summary>A hit that counts double.</summary>
    public static TextLook Crit { get; } = new()
    {
        Size = TextSize.Crit,
        Gradient = [new(0xFFFFF6A8), new(0xFFFFD02A), new(0xFFFF8A1E)],
        UndersideColour = new(0xFF8E1F3C),
    };
}
