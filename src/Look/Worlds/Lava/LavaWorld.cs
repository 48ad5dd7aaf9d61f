/*
 * Ties the lava world together: it hands its tones and a LavaTerrain to World, names the small and
 * large things for the ground, and leaves both landmark and backdrop to LavaBackdrop.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The burning pits.</summary>
public sealed class LavaWorld() : World(Tones, new LavaTerrain())
{
    /// <summary>
    /// Static, since the base constructor's arguments are worked out before there is an instance to
    /// read from.
    /// </summary>
    public static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x4A1B4F),
        SkyMiddle = Hex(0xA8484F),
        Haze = Hex(0xF0A07A),
        Ground = Hex(0x5B3A6E),
        Accent = Hex(0xFF7A1E),
        SkyFoot = Hex(0xFFC66A),
        Sun = Hex(0xFFE9A0),
        Cloud = Hex(0xC98A9A),
        Mountain = Hex(0x8A3F5C),
        Foliage = Hex(0x7A4A6E),
        YoungFoliage = Hex(0x9A5A6A),
        Trunk = Hex(0x4A2A48),
        Path = Hex(0x8C5A7E),
        Earth = Hex(0x4A2440),
        DeepEarth = Hex(0x2A1030),
    };

    public override SKColor Horizon => Colours.SkyFoot;
    public override string[] Small => ["ember", "pebbles", "ember"];
    public override string[] Large => ["spire", "brazier", "stone", "grave"];
    protected override Art Landmark => LavaBackdrop.Spire(Colours.Air(0.05f), 120, 300);

    public override Backdrop Backdrop() => LavaBackdrop.Create();
}
