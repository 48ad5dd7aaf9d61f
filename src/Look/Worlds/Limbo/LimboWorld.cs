/*
 * Describes the marble world to World: tones, things on the ground, water, landmark and backdrop.
 * Backdrop loads its pictures through Own, draws two kinds of cloud with Clouds and stacks them in
 * layers from the sky forward. The pieces in a Strip are placed by x within the length that the
 * Strip names first.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Ruins of marble that float above the clouds, in an evening that never ends.</summary>
public sealed class LimboWorld() : World(Tones, new LimboTerrain())
{
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x5A48B0),
        SkyMiddle = Hex(0xD884B8),
        Haze = Hex(0xFFC8B4),
        Ground = Hex(0xF4E4F4),
        Accent = Hex(0xFFD98A),
        Mountain = Hex(0xC890C8),
        Sun = Hex(0xFFF6D8),
    };

    public override string[] Small => ["feather", "pebbles"];
    public override string[] Large => ["column", "urn", "hourglass", "column"];
    public override Liquid Water => new(Hex(0xFFFFFF), Hex(0x7FE0E8), Hex(0x5A60C8));
    protected override Art Landmark => Own("temple", 0.1f);

    public override Backdrop Backdrop()
    {
        // The same picture is taken at different strengths: the far isles get 0.62 against 0.3 for
        // the nearer ones, and the temple 0.36 here but 0.1 as a landmark. Keep the higher number
        // for what stands further off.
        Art temple = Own("temple", 0.36f), isle = Own("isle", 0.3f), farIsle = Own("isle", 0.62f), arcade = Own("arcade", 0.26f);
        Art far = Clouds(Hex(0xF4B0C4)), near = Clouds(Hex(0xFFE4DC));
        return new Backdrop(
            Sky(Skyline.Stars(30, 200), Skyline.Alone(Own("sun"), 620, 500), Skyline.Streaks(Hex(0xFFC8D0).Fade(0.5f), 120, 330, drift: 6)),
            new("Far isles", 0.05f,
                new Strip(1700, new(farIsle, 330, 330, 0.45f), new(farIsle, 960, 430, 0.45f, Flip: true), new(farIsle, 1500, 230, 0.3f)),
                new Strip(1100, new(far, 200, 680), new(far, 560, 710, Flip: true), new(far, 920, 690)) { Drift = -4 })
            { Sinks = 0.2f },
            new("Temples", 0.16f,
                new Strip(2500, new(temple, 1380, 420, 0.8f), new(isle, 2300, 380, 0.8f)),
                new Strip(1300, new(near, 200, 800, 1.2f), new(near, 640, 780, 1.2f, Flip: true), new(near, 1080, 810, 1.2f))
                {
                    Drift = -10,
                })
            { Sinks = 0.3f },
            new("Arcades", 0.55f,
                new Strip(3200, new(arcade, 260, 820), new(arcade, 2050, 820, Flip: true)),
                Wash.Mist(Horizon, 0.4f),
                new Flurry(Own("feather", 0.3f), wind: new(-40, 34), count: 4)));
    }

    /// <summary>
    /// The fill has faded out at 100, before the flat base at 110, so no hard lower edge shows. It
    /// fades towards a clear Horizon to keep that hue on the way. Reading Horizon is also why this
    /// method can't be static.
    /// </summary>
    private Art Clouds(SKColor colour) => Art.Draw(new SKRect(-290, -150, 290, 110), c =>
    {
        var light = Fill.Between(-150, 100, (0, colour.Lite()), (0.5f, colour), (1, Horizon.Fade(0)));
        c.Fill(Shape.Path(
            "M-286 110V0A70 70 0 0 1 -190 -60A90 90 0 0 1 -50 -96A80 80 0 0 1 96 -70A66 66 0 0 1 196 -30A60 60 0 0 1 286 20V110z"),
            light);
    });
}
