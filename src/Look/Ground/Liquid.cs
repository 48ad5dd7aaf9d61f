using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>What a pool is filled with. What is molten glows, and nothing can be seen through it.</summary>
public sealed record Liquid(SKColor Foam, SKColor Surface, SKColor Deep, bool IsMolten = false)
{
    public static readonly Liquid Water = new(Hex(0xE9FCFF), Hex(0x4CC3F0), Hex(0x2456B8));
    public static readonly Liquid Lava = new(Hex(0xFFE48A), Hex(0xFF8A1E), Hex(0xB81E3C), IsMolten: true);
}
