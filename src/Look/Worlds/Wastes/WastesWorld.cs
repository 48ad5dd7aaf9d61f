/*
 * Describes the desert to the World base class: tones, props, water, landmark and a backdrop of
 * five layers. World creates it by reflection, so the constructor must stay public and without
 * parameters, and takes the drawings from worlds/wastes. The layers run from far to near, with
 * factors growing from 0 for the sky to 0.55 for the blades.
 */
using static Engine.Palette;

namespace Dunmere;

/// <summary>A red desert in which giants once fought.</summary>
public sealed class WastesWorld() : World(Tones, new WastesTerrain())
{
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x48184E),
        SkyMiddle = Hex(0xB8384E),
        Haze = Hex(0xF08A5E),
        Ground = Hex(0xF0A060),
        Accent = Hex(0xFFD080),
        Mountain = Hex(0xA8485A),
        Sun = Hex(0xFFD080),
    };

    public override string[] Small => ["scrub", "bone", "pebbles", "scrub"];
    public override string[] Large => ["sword", "cactus", "shield", "cactus"];
    public override Liquid Water => new(Hex(0xB890C8), Hex(0x4A3060), Hex(0x1C1030));
    protected override Art Landmark => Own("blade", 0.1f);

    public override Backdrop Backdrop()
    {
        // One blade drawing serves twice, with haze 0.6 for the far dunes and 0.2 for the nearest
        // layer.
        Art mesa = Own("mesa", 0.34f), farBlade = Own("blade", 0.6f), ribs = Own("ribs", 0.42f), blade = Own("blade", 0.2f);
        // In the dunes and the ribs the hills come after the strip and so hide the feet: the far
        // blades stand at 690 to 700, while the line of their hills lies between 620 and 690.
        return new Backdrop(
            Sky(Skyline.Alone(Own("sun"), 1120, 400), Skyline.Streaks(Hex(0x8A2A58).Fade(0.6f), 170, 350, drift: -7)),
            new("Mesas", 0.05f, new Strip(2100, new(mesa, 330, 690), new(mesa, 1620, 690, 0.75f, Flip: true))),
            new("Dunes", 0.14f,
                new Strip(1700, new(farBlade, 240, 690, 0.4f), new(farBlade, 900, 700, 0.28f, Flip: true), new(farBlade, 1010, 700, 0.4f)),
                Skyline.Hills(Hex(0xE0705A), Horizon, top: 620, low: 690, peaks: 3, rounding: 130)),
            new("Ribs", 0.28f,
                new Strip(3000, new StripPiece(ribs, 1950, 780)),
                Skyline.Hills(Hex(0xF49A62), Horizon, top: 700, low: 760, peaks: 2, rounding: 200)),
            new("Blades", 0.55f,
                new Strip(3300, new(blade, 220, 820, 1.15f), new(blade, 1700, 820, 0.9f, Flip: true)),
                Wash.Mist(Horizon, 0.4f),
                new Flurry(Skyline.Mote(Colours.Accent, 6), wind: new(-260, 18), count: 24)));
    }
}
