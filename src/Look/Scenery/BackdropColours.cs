using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The colours of a world. Everything that stands in it takes its tones from here.</summary>
public sealed record BackdropColours
{
    public required SKColor SkyTop { get; init; }
    public required SKColor SkyMiddle { get; init; }

    /// <summary>What far things fade into.</summary>
    public required SKColor Haze { get; init; }

    public required SKColor Ground { get; init; }
    public required SKColor Accent { get; init; }

    public SKColor SkyFoot { get; init; } = Hex(0xFFF3D0);
    public SKColor Sun { get; init; } = Hex(0xFFFCEB);
    public SKColor Cloud { get; init; } = SKColors.White;
    public SKColor Mountain { get; init; } = Hex(0x9FC0EE);
    public SKColor Foliage { get; init; } = Hex(0x58BE4C);
    public SKColor YoungFoliage { get; init; } = Hex(0x79CF46);
    public SKColor Trunk { get; init; } = Hex(0x9A6238);
    public SKColor Path { get; init; } = Hex(0xF8DFA6);
    public SKColor Earth { get; init; } = Hex(0xA8643F);
    public SKColor DeepEarth { get; init; } = Hex(0x3D2450);

    public Air Air(float amount) => new(Haze, amount);

    public static readonly BackdropColours Village = new()
    {
        SkyTop = Hex(0x3FA9F0), SkyMiddle = Hex(0x8ED5F7), Haze = Hex(0xCDEBF5), Ground = Hex(0x86D645), Accent = Hex(0xFF7A9A),
    };

    public static readonly BackdropColours Forest = new()
    {
        SkyTop = Hex(0x1F8F9E), SkyMiddle = Hex(0x6FC6BE), Haze = Hex(0xBFE9D6), Ground = Hex(0x4FB85A), Accent = Hex(0xFFF3A0),
        Mountain = Hex(0x5FB2AE), Foliage = Hex(0x2F9E5E), YoungFoliage = Hex(0x5BBE58), Earth = Hex(0x7A5440), Path = Hex(0xD9D08A),
    };

    public static readonly BackdropColours Castle = new()
    {
        SkyTop = Hex(0x5A4FB8), SkyMiddle = Hex(0x9A8BDC), Haze = Hex(0xCFC4F0), Ground = Hex(0xA99BC9), Accent = Hex(0xFFB03A),
        SkyFoot = Hex(0xFFD9C0), Mountain = Hex(0x8577CC), Foliage = Hex(0x7A8FC8), YoungFoliage = Hex(0x96A8D8),
        Path = Hex(0xD8CDEB), Earth = Hex(0x6F5E9E),
    };

    public static readonly BackdropColours Lava = new()
    {
        SkyTop = Hex(0x4A1B4F), SkyMiddle = Hex(0xA8484F), Haze = Hex(0xF0A07A), Ground = Hex(0x5B3A6E), Accent = Hex(0xFF7A1E),
        SkyFoot = Hex(0xFFC66A), Sun = Hex(0xFFE9A0), Cloud = Hex(0xC98A9A), Mountain = Hex(0x8A3F5C), Foliage = Hex(0x7A4A6E),
        YoungFoliage = Hex(0x9A5A6A), Trunk = Hex(0x4A2A48), Path = Hex(0x8C5A7E), Earth = Hex(0x4A2440), DeepEarth = Hex(0x2A1030),
    };

    public static readonly BackdropColours Snow = new()
    {
        SkyTop = Hex(0x24308F), SkyMiddle = Hex(0x5F84DC), Haze = Hex(0xC4CCF8), Ground = Hex(0xF0F4FF), Accent = Hex(0x6FF5C8),
        SkyFoot = Hex(0xFFE0DC), Cloud = Hex(0xFFEEF4), Mountain = Hex(0x8590DC), Foliage = Hex(0x2A8F8E),
    };

    public static readonly BackdropColours Fortress = new()
    {
        SkyTop = Hex(0x171F52), SkyMiddle = Hex(0x1F6678), Haze = Hex(0x6FC0A4), Ground = Hex(0x5C7CA4), Accent = Hex(0x8CF57A),
        SkyFoot = Hex(0xA8E8A0), Sun = Hex(0xF2FAC8), Cloud = Hex(0x3E7C92), Mountain = Hex(0x2A4A74),
    };

    public static readonly BackdropColours Lake = new()
    {
        SkyTop = Hex(0x2FA8D8), SkyMiddle = Hex(0x8FE0E8), Haze = Hex(0xD8F2F0), Ground = Hex(0xFFE3A0), Accent = Hex(0xF2706A),
    };
}
