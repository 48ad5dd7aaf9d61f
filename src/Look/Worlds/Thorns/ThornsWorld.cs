/*
 * Sets out the look of the thorns world: tones, props, water, landmark and a backdrop of four
 * layers from the sky to the coils. The World base class creates it by reflection and reads its
 * drawings from worlds/thorns, a path made from the class name. Backdrop lists the layers from far
 * to near, and their factor grows from 0 for the sky to 0.55 for the coils.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The hedge round the Horned King's land.</summary>
public sealed class ThornsWorld() : World(Tones, new ThornsTerrain())
{
    /// <summary>
    /// Static, because it is handed to the base constructor, where instance members can't be
    /// reached yet.
    /// </summary>
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x200E38),
        SkyMiddle = Hex(0x5E1E5E),
        Haze = Hex(0xB45A8C),
        Ground = Hex(0x7A4A9A),
        Accent = Hex(0xF0386A),
        Mountain = Hex(0x4A1E56),
        Sun = Hex(0xFFE0E0),
    };

    public override string[] Small => ["spikes", "bud", "spikes"];
    public override string[] Large => ["briar", "rose", "pod", "briar"];
    public override Liquid Water => new(Hex(0xF0FFC0), Hex(0x9CE04A), Hex(0x1E5A58));
    protected override Art Landmark => Own("coil", 0.1f);

    public override Backdrop Backdrop()
    {
        // The same two drawings serve near and far: more haze, 0.78 against 0.5 and 0.12, sets the
        // far copies back.
        Art far = Own("bow", 0.78f), farCoil = Own("coil", 0.78f), bow = Own("bow", 0.5f), coil = Own("coil", 0.12f);
        var petal = Art.Draw(new SKRect(-14, -12, 14, 12), c => c.Fill(Shape.Path("M-12 6Q-8 -14 12 -8Q10 14 -12 6z"), Colours.Accent));
        return new Backdrop(
            Sky(Skyline.Stars(36, 300), Skyline.Alone(Own("moon"), 1150, 220)),
            new("Thicket", 0.07f,
                Skyline.Hills(Hex(0x8A3A78), Horizon, top: 520, low: 640, peaks: 16, rounding: 4),
                new Strip(1400, new(far, 260, 780, 0.6f), new(farCoil, 700, 780, 0.6f), new(far, 1080, 790, 0.6f, Flip: true)))
            { Sinks = 0.25f },
            new("Bows", 0.26f, new Strip(2200, new(bow, 760, 810), new(bow, 1900, 810, Flip: true))) { Sinks = 0.4f },
            new("Coils", 0.55f,
                new Strip(3000, new(coil, 200, 820), new(coil, 1720, 820, Flip: true)),
                Wash.Mist(Horizon, 0.65f),
                new Flurry(petal, wind: new(-50, 46), count: 14)));
    }
}
