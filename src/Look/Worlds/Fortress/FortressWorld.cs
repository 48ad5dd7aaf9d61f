/*
 * Sets up one world's look by handing its palette and terrain to the World base class and
 * overriding what it leaves open. Landmark and backdrop both come from FortressBackdrop, while the
 * horizon takes the colour at the foot of the sky.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The warlord's fortress by night.</summary>
public sealed class FortressWorld() : World(Tones, new FortressTerrain())
{
    public static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x171F52),
        SkyMiddle = Hex(0x1F6678),
        Haze = Hex(0x6FC0A4),
        Ground = Hex(0x5C7CA4),
        Accent = Hex(0x8CF57A),
        SkyFoot = Hex(0xA8E8A0),
        Sun = Hex(0xF2FAC8),
        Cloud = Hex(0x3E7C92),
        Mountain = Hex(0x2A4A74),
    };

    public override SKColor Horizon => Colours.SkyFoot;
    public override string[] Small => ["pebbles", "ember"];
    public override string[] Large => ["barrel", "stone", "crate"];
    protected override Art Landmark => FortressBackdrop.Tower(Colours.Air(0.1f), 170, 200);

    public override Backdrop Backdrop() => FortressBackdrop.Create();
}
