/*
 * Describes the marsh world to World: tones, things on the ground, water, landmark and backdrop.
 * Backdrop stacks its layers from the sky forward, with the factor after the name rising from 0.05
 * for the hills to 0.55 for the near trees.
 */
using static Engine.Palette;

namespace Dunmere;

/// <summary>The shore of purgatory: a pale marsh in which a church has sunk.</summary>
public sealed class MarshWorld() : World(Tones, new MarshTerrain())
{
    /// <summary>
    /// Tones that aren't named here keep whatever BackdropColours starts them with.
    /// </summary>
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x6A78C0),
        SkyMiddle = Hex(0xA8C8CC),
        Haze = Hex(0xD0E8CC),
        Ground = Hex(0x8FA85A),
        Accent = Hex(0xE8FFB0),
        Mountain = Hex(0x8AA0B0),
        Sun = Hex(0xFFFBE8),
    };

    public override string[] Small => ["rushes", "lily", "rushes", "rushes"];
    public override string[] Large => ["snag", "lamp", "reeds", "snag"];
    public override Liquid Water => new(Hex(0xE4F8D0), Hex(0x6FB8A0), Hex(0x24505E));
    protected override Art Landmark => Own("belfry", 0.1f);

    public override Backdrop Backdrop()
    {
        // One tree picture serves twice, at 0.68 for the far row and 0.24 for the near one, so
        // that the far row looks paler.
        Art tree = Own("tree", 0.24f), farTree = Own("tree", 0.68f), belfry = Own("belfry", 0.42f);
        Art snag = Own("snag", 0.45f), ferry = Own("ferry", 0.5f);
        // The wash in the far trees follows their strip for a reason: it is clear at 660 and solid
        // from 690, so it covers the feet of trees that stand at 690 and 700 and they seem to rise
        // out of the water.
        return new Backdrop(
            Sky(Skyline.Alone(Own("sun"), 1280, 250), Skyline.Streaks(Hex(0xE8ECE4).Fade(0.5f), 130, 310, drift: 5)),
            new("Hills", 0.05f, Skyline.Hills(Hex(0x9AAEBC), Horizon, top: 470, low: 590, peaks: 4, rounding: 160)),
            new("Far trees", 0.12f,
                new Strip(1500, new(farTree, 150, 700, 0.45f), new(farTree, 420, 690, 0.3f), new(farTree, 1010, 700, 0.45f, Flip: true)),
                new Wash((660, Horizon.Fade(0)), (690, Horizon), (696, Hex(0xA4CCBC)), (860, Hex(0x8AB8AC)))),
            new("Church", 0.26f,
                new Strip(2700, new(belfry, 760, 770, 0.9f), new(snag, 1300, 780), new(ferry, 1800, 760, 0.7f),
                    new(snag, 2400, 780, Flip: true)),
                Skyline.Streaks(Hex(0xF0F6E8).Fade(0.55f), 690, 770, drift: -14)),
            new("Trees", 0.55f,
                new Strip(3100, new(tree, 130, 820), new(tree, 1560, 830, 1.15f, Flip: true), new(tree, 2350, 820)),
                Wash.Mist(Horizon, 0.45f),
                new Flurry(Skyline.Mote(Colours.Accent), wind: new(14, -12), count: 16)));
    }
}
