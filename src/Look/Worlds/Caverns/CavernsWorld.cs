/*
 * Describes the cave world to its World base: the base gets a colour table and a CavernsTerrain,
 * and the overrides supply prop names, the liquid, a landmark and the backdrop. Backdrop() fetches
 * each picture through Own, with a larger number for the copies meant to stand farther off, and
 * then stacks them in layers from the sky to the rock overhead. The number after each layer's name
 * climbs from 0.08 to 0.7 in the same order, so the list order and those numbers must be changed
 * together.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The way down: an old mine in a cave of crystals.</summary>
public sealed class CavernsWorld() : World(Tones, new CavernsTerrain())
{
    /// <summary>
    /// No daylight gets down here, so Sun is fully transparent instead of being left unset.
    /// </summary>
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x150F3E),
        SkyMiddle = Hex(0x2E2482),
        Haze = Hex(0x6A5CC8),
        Ground = Hex(0x8A7AD0),
        Accent = Hex(0x6FE8F5),
        Mountain = Hex(0x3A2E8E),
        Sun = SKColors.Transparent,
    };

    public override string[] Small => ["shard", "caps", "pebbles", "shard"];
    public override string[] Large => ["crystals", "minecart", "timber", "crystal"];
    public override Liquid Water => new(Hex(0xE8FFFF), Hex(0x4FE0F0), Hex(0x4A2CB0));
    protected override Art Landmark => Own("giants", 0.1f);

    public override Backdrop Backdrop()
    {
        Art farGiants = Own("giants", 0.74f), giants = Own("giants", 0.36f), farPillar = Own("pillar", 0.6f), pillar = Own("pillar", 0.1f);
        Art farRoof = Own("roof", 0.35f), roof = Own("roof"), timber = Own("timber", 0.55f);
        // Flipped roof pieces sit half a strip along (500 of 1000, 690 of 1380), which keeps the
        // gaps equal where the strip starts again.
        return new Backdrop(
            Sky(),
            new("Depths", 0.08f,
                Skyline.Hills(Hex(0x5446B0), Horizon, top: 400, low: 640, peaks: 9, rounding: 22),
                new Strip(1900, new(farPillar, 300, 790, 0.62f), new(farGiants, 760, 770, 0.6f),
                    new(farPillar, 1250, 790, 0.62f, Flip: true)),
                new Strip(1000, new(farRoof, 0, 30, 0.8f), new(farRoof, 500, 50, 0.8f, Flip: true)))
            { Sinks = 0.08f },
            new("Crystals", 0.26f,
                new Strip(2300, new(giants, 560, 800), new(timber, 1250, 790, 0.8f), new(giants, 1750, 800, 0.75f, Flip: true)))
            { Sinks = 0.25f },
            new("Pillars", 0.55f,
                new Strip(2900, new(pillar, 130, 820), new(pillar, 1790, 820, Flip: true)),
                Wash.Mist(Horizon),
                new Flurry(Skyline.Mote(Colours.Accent, 9), wind: new(6, -10), count: 20)),
            new("Roof", 0.7f, new Strip(1380, new(roof, 0, -20), new(roof, 690, -50, Flip: true))) { Sinks = 0.03f });
    }
}
