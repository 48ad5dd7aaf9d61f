/*
 * Sets up the clockwork world: the World base gets its colours and a ClockworksTerrain, and the
 * overrides supply props, liquid, landmark and backdrop. The backdrop sets still wheels far behind
 * and moving ones nearer, with frames, mist and drifting motes in front. Motion comes from the
 * functions given to Swing, which turn a time into an angle and keep no state between calls.
 */
using static Engine.Palette;

namespace Dunmere;

/// <summary>Inside the clock that counts the time of purgatory.</summary>
public sealed class ClockworksWorld() : World(Tones, new ClockworksTerrain())
{
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x14304A),
        SkyMiddle = Hex(0x23607A),
        Haze = Hex(0x6AA4A0),
        Ground = Hex(0xD89A4A),
        Accent = Hex(0xFFD98A),
        Mountain = Hex(0x2F6A7E),
        Sun = Hex(0xFFE8B0),
    };

    public override string[] Small => ["nut"];
    public override string[] Large => ["cog", "lamp", "bell", "crate"];
    public override Liquid Water => new(Hex(0xC8B8F0), Hex(0x5A4A94), Hex(0x1C1640));
    protected override Art Landmark => Own("bell", 0.1f);

    public override Backdrop Backdrop()
    {
        Art wheel = Own("wheel", 0.36f), pinion = Own("pinion", 0.36f), farWheel = Own("wheel", 0.8f);
        Art frame = Own("frame", 0.2f), farFrame = Own("frame", 0.72f);
        // The wheel turns by 10 per unit of time and the pinion by 16 the other way, starting from
        // 8: at time 1 they stand at 10 and -8. Change one rate and the other must follow to keep
        // the ratio of 1.6. The pendulum swings 13 to either side and needs about 4.5 units for a
        // full swing.
        return new Backdrop(
            Sky(Skyline.Alone(Own("dial", 0.14f), 960, 340)),
            new("Far works", 0.1f,
                new Strip(2100,
                    new(farWheel, 160, 620, 1.3f), new(farWheel, 1640, 660, 1.3f), new(farFrame, 380, 800, 0.65f),
                    new(farFrame, 1850, 800, 0.65f)))
            { Sinks = 0.1f },
            new("Wheels", 0.28f,
                new Swing(new(wheel, 330, 250), 2300, time => time * 10),
                new Swing(new(pinion, 568, 146), 2300, time => 8 - time * 16),
                new Swing(new(Own("pendulum", 0.36f), 1560, -220), 2300, time => 13 * Math.Sin(time * 1.4)))
            { Sinks = 0.12f },
            new("Frames", 0.55f,
                new Strip(2400, new(frame, 120, 820), new(frame, 1500, 820, Flip: true)),
                Wash.Mist(Horizon),
                new Flurry(Skyline.Mote(Colours.Accent, 8), wind: new(8, 14), count: 16)));
    }
}
