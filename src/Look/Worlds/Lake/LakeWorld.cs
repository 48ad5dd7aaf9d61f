/*
 * Supplies a world's palette, terrain and props, and leaves its scenery to LakeBackdrop, which
 * provides both the backdrop and the hut used as landmark.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The shore of the great lake.</summary>
public sealed class LakeWorld() : World(Tones, new LakeTerrain())
{
    /// <summary>
    /// Public because LakeBackdrop reads it for its own colours, which keeps both in step.
    /// </summary>
    public static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x2FA8D8),
        SkyMiddle = Hex(0x8FE0E8),
        Haze = Hex(0xD8F2F0),
        Ground = Hex(0xFFE3A0),
        Accent = Hex(0xF2706A),
    };

    public override SKColor Horizon => Hex(0xFFDDB0);
    public override string[] Small => ["sedge", "pebbles", "sedge"];
    public override string[] Large => ["reeds", "crate", "stone", "barrel", "reeds"];
    protected override Art Landmark => LakeBackdrop.Hut(Colours.Air(0.05f), Colours.Accent);

    public override Backdrop Backdrop() => LakeBackdrop.Create();
}
