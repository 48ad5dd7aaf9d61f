/*
 * Describes the throne hall to the World base class, which creates it by reflection and finds its
 * drawings under worlds/throne. Backdrop builds four layers from far to near: sky, windows,
 * chandeliers and columns. Each strip holds one piece that comes again after the strip's own
 * width, so the windows stand 560 apart and the columns 1400.
 */
using static Engine.Palette;

namespace Dunmere;

/// <summary>The Horned King's hall.</summary>
public sealed class ThroneWorld() : World(Tones, new ThroneTerrain())
{
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x3A0A30),
        SkyMiddle = Hex(0xB8203E),
        Haze = Hex(0x8A3A62),
        Ground = Hex(0x4A2E60),
        Accent = Hex(0xB45AFF),
        Mountain = Hex(0x2A1238),
        Sun = Hex(0xFF7A6A),
    };

    public override string[] Small => ["wax"];
    public override string[] Large => ["candles", "drape"];
    /// <summary>
    /// Replaces the lava, while Water keeps the default of World.
    /// </summary>
    public override Liquid Lava => new(Hex(0xF4E0FF), Hex(0xB45AFF), Hex(0x3A1488), IsMolten: true);
    protected override Art Landmark => Own("throne", 0.1f);

    public override Backdrop Backdrop()
    {
        Art wall = Own("wall", 0.06f), column = Own("column", 0.1f), chandelier = Own("chandelier", 0.08f);
        // Wind with a negative y, here -40, lifts the motes, since y grows downwards in SkiaSharp.
        return new Backdrop(
            Sky(Skyline.Alone(Own("moon"), 1010, 300), Skyline.Streaks(Hex(0x5A0E38).Fade(0.7f), 200, 440, drift: -12)),
            new("Windows", 0.2f, new Strip(560, new StripPiece(wall, 280, 850))) { Sinks = 0.08f },
            new("Chandeliers", 0.45f, new Strip(1300, new StripPiece(chandelier, 740, -30))) { Sinks = 0.1f },
            new("Columns", 0.55f,
                new Strip(1400, new StripPiece(column, 160, 820)),
                // The candles along the floor light the hall, or a hero in dark armour would be lost in it.
                Wash.Mist(Hex(0xB488D0), 0.9f),
                new Flurry(Skyline.Mote(Colours.Accent, 10), wind: new(-8, -40), count: 16))
            { Sinks = 0.1f });
    }
}
