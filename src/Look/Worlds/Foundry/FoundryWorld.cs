/*
 * Gives a world its palette, terrain, props and molten liquid, and builds a backdrop of stacks,
 * furnaces and hanging ladles, listed from the sky forward. The drawings come from Own, with a
 * smaller second argument for the nearer layers.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Where the Horned King's arms are forged.</summary>
public sealed class FoundryWorld() : World(Tones, new FoundryTerrain())
{
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x14123A),
        SkyMiddle = Hex(0x5A2C66),
        Haze = Hex(0xD0684E),
        Ground = Hex(0x7A84B8),
        Accent = Hex(0xFF9A2E),
        Mountain = Hex(0x2E2C54),
        Sun = SKColors.Transparent,
    };

    public override string[] Small => ["ember", "ember", "pebbles"];
    public override string[] Large => ["crucible", "ingots", "rack", "barrel"];
    public override Liquid Lava => new(Hex(0xFFF6C0), Hex(0xFFB02E), Hex(0xD0402A), IsMolten: true);
    protected override Art Landmark => Own("furnace", 0.1f);

    public override Backdrop Backdrop()
    {
        // The furnace is fetched here at 0.14 and for the landmark at 0.1, so one drawing serves
        // both places.
        Art far = Own("stacks", 0.24f), furnace = Own("furnace", 0.14f), ladle = Own("ladle", 0.12f);
        // The ladles are placed at a y of -110 because they hang down into view, and the motes
        // have a wind of -110 in y, which is upward on a Skia canvas.
        return new Backdrop(
            Sky(Skyline.Streaks(Hex(0x6A3A70).Fade(0.6f), 90, 260, drift: -18)),
            new("Stacks", 0.07f, new Strip(1560, new(far, 390, 740), new(far, 1170, 770, Flip: true))) { Sinks = 0.25f },
            new("Furnaces", 0.28f, new Strip(2500, new(furnace, 380, 810), new(furnace, 1640, 810, 0.8f, Flip: true))) { Sinks = 0.35f },
            new("Ladles", 0.55f,
                new Strip(3100, new(ladle, 1480, -110), new(ladle, 2900, -110, Flip: true)),
                Wash.Mist(Horizon, 0.62f),
                new Flurry(Skyline.Mote(Colours.Accent, 9), wind: new(30, -110), count: 26))
            { Sinks = 0.1f });
    }
}
