/*
 * Supplies a world's palette, props, molten liquid and landmark, and builds a backdrop of vaults,
 * dunes, hanging censers and columns. The sky holds a strip of faint dunes where an outdoor world
 * would have clouds, and the palette's sun is transparent.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The vault in which the Horned King keeps what he has taken.</summary>
public sealed class HoardWorld() : World(Tones, new HoardTerrain())
{
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x0A2430),
        SkyMiddle = Hex(0x145860),
        Haze = Hex(0xC89450),
        Ground = Hex(0x2FA88A),
        Accent = Hex(0xFFE48A),
        Mountain = Hex(0xC8A03A),
        Sun = SKColors.Transparent,
    };

    public override string[] Small => ["jewel"];
    public override string[] Large => ["heap", "goblet", "vase"];
    public override Liquid Lava => new(Hex(0xFFFBD0), Hex(0xFFD03A), Hex(0xC8701A), IsMolten: true);
    protected override Art Landmark => Own("dune", 0.1f);

    public override Backdrop Backdrop()
    {
        // One dune drawing serves three depths: 0.72 in the sky, 0.3 in its own layer and 0.1 as
        // the landmark.
        Art vault = Own("vault"), farDune = Own("dune", 0.72f), dune = Own("dune", 0.3f);
        Art column = Own("column"), censer = Own("censer", 0.08f);
        // The censer is placed at a y of -20 because it hangs from above, whereas vaults, dunes
        // and columns stand at 740 to 830. The motes drift downward, as their wind has a positive
        // y of 16.
        return new Backdrop(
            Sky(new Strip(1300, new(farDune, 300, 740, 1.1f), new(farDune, 900, 740, 0.8f, Flip: true))),
            new("Vaults", 0.12f, new Strip(640, new StripPiece(vault, 320, 830))) { Sinks = 0.06f },
            new("Dunes", 0.28f, new Strip(2300, new(dune, 420, 800, 1.3f), new(dune, 1560, 800, Flip: true))) { Sinks = 0.3f },
            new("Lamps", 0.5f, new Strip(1250, new StripPiece(censer, 720, -20))) { Sinks = 0.1f },
            new("Columns", 0.55f,
                new Strip(1500, new StripPiece(column, 110, 820)),
                Wash.Mist(Horizon, 0.7f),
                new Flurry(Skyline.Mote(Colours.Accent, 9), wind: new(4, 16), count: 20)));
    }
}
