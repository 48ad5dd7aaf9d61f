/*
 * Describes the storm world to the World base class: its tones, props, water, landmark and the
 * layers of its backdrop. World finds the class by reflection and makes it with its parameterless
 * constructor. The class name also sets the drawings' folder, so StormWorld reads worlds/storm,
 * and renaming it changes both that folder and the name that stage files use.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The cliffs before the Horned King's citadel, in the rain.</summary>
public sealed class StormWorld() : World(Tones, new StormTerrain())
{
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x1A1E48),
        SkyMiddle = Hex(0x4A6498),
        Haze = Hex(0x7CA4C4),
        Ground = Hex(0x6A7AA8),
        Accent = Hex(0xBFF4FF),
        Mountain = Hex(0x2A3458),
        Sun = SKColors.Transparent,
    };

    public override string[] Small => ["grass", "pebbles", "grass"];
    public override string[] Large => ["pine", "obelisk", "pennant", "stone"];
    public override Liquid Water => new(Hex(0xD8F0F8), Hex(0x3E7A9E), Hex(0x141E48));
    protected override Art Landmark => Own("citadel", 0.1f);

    public override Backdrop Backdrop()
    {
        Art crag = Own("crag", 0.45f), tower = Own("tower", 0.2f), pine = Own("pine", 0.3f), bolt = Own("bolt");
        Art high = Own("cloud"), low = Own("cloud", 0.22f);
        // The stroke leans as the rain falls: it goes 24 left over 58 down, a ratio of 0.41, like
        // the wind's 480 over 1160. Change the two together.
        var drop = Art.Draw(new SKRect(-32, -32, 32, 32), c => c.Line(Shape.Path("M12 -29L-12 29"), Colours.Accent, 3, 0.4f));
        // With three bolts the strikes repeat after 3 times 4.3 = 12.9 seconds; at 4.4 seconds the
        // second bolt, at 1620, shows.
        return new Backdrop(
            Sky(new Lightning(new(bolt, 560, 130), new(bolt, 1620, 110, Flip: true), new(bolt, 880, 90, Flip: true)),
                new Strip(1300, new(low, 200, 70), new(low, 640, 20, Flip: true), new(low, 1080, 50)) { Drift = -22 },
                new Strip(1500, new(high, 240, -30), new(high, 740, -60, Flip: true), new(high, 1240, -20)) { Drift = -44 }),
            new("Citadel", 0.02f,
                Skyline.Alone(Own("citadel", 0.08f), 1330, 560),
                Skyline.Hills(Hex(0x4A5C88), Horizon, top: 560, low: 690, peaks: 8, rounding: 6))
            { Sinks = 0.1f },
            new("Crags", 0.25f,
                new Strip(2100, new(crag, 240, 810, 0.8f), new(crag, 420, 810, 0.5f), new(crag, 1750, 810, 0.5f, Flip: true)))
            { Sinks = 0.35f },
            new("Towers", 0.55f,
                new Strip(3400, new(tower, 140, 820), new(pine, 2000, 820, 1.5f), new(pine, 2900, 820, 1.5f)),
                Wash.Mist(Horizon, 0.5f),
                new Flurry(drop, wind: new(-480, 1160), count: 70)));
    }
}
