/*
 * Supplies a world's palette, props, water and landmark, and builds a backdrop that runs from a
 * starry sky with a moon through the chapel and crypts to a fence with trees. Most of its drawings
 * come from Own at several strengths, and the layer number grows from 0.05 to 0.55 as the layers
 * come nearer.
 */
using static Engine.Palette;

namespace Dunmere;

/// <summary>A graveyard under the full moon.</summary>
public sealed class GraveyardWorld() : World(Tones, new GraveyardTerrain())
{
    private static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x161A58),
        SkyMiddle = Hex(0x2F4AA0),
        Haze = Hex(0x7492D4),
        Ground = Hex(0x4FA8A8),
        Accent = Hex(0x9FF5E8),
        Mountain = Hex(0x3A54A4),
        Sun = Hex(0xF4F6FF),
    };

    /// <summary>
    /// Weeds fill three of the five places, so an even pick by index would land on them more often
    /// than on candles or pebbles.
    /// </summary>
    public override string[] Small => ["weeds", "weeds", "candles", "weeds", "pebbles"];
    public override string[] Large => ["headstone", "pumpkins", "lamp", "headstone", "grave"];
    public override Liquid Water => new(Hex(0xE8FFFA), Hex(0x5FD8D8), Hex(0x283C90));
    protected override Art Landmark => Own("chapel", 0.1f);

    public override Backdrop Backdrop()
    {
        // One drawing can serve two depths: the cypress is fetched at 0.55 for the crypts and at
        // 0.16 for the fence, and the chapel at 0.3 here but 0.1 for the landmark.
        Art chapel = Own("chapel", 0.3f), farCypress = Own("cypress", 0.55f), crypt = Own("crypt", 0.45f), stone = Own("headstone", 0.5f);
        Art cypress = Own("cypress", 0.16f), oak = Own("oak", 0.14f), fence = Own("fence", 0.3f);
        // The hills share their layer's heights with what stands on them: the chapel's 590 lies
        // between their 570 and 650, so moving one without the other would float or sink it.
        return new Backdrop(
            Sky(Skyline.Stars(60, 380), Skyline.Alone(Own("moon"), 1180, 270),
                Skyline.Streaks(Hex(0x6A7CD0).Fade(0.6f), 150, 370, drift: -8)),
            new("Chapel", 0.05f,
                new Strip(2600, new StripPiece(chapel, 900, 590, 0.75f)),
                Skyline.Hills(Hex(0x4A66B0), Horizon, top: 570, low: 650, peaks: 3, rounding: 240)),
            new("Crypts", 0.24f,
                new Strip(1900,
                    new(farCypress, 120, 760, 0.55f), new(crypt, 380, 760, 0.8f), new(stone, 640, 740, 0.55f), new(stone, 900, 750, 0.55f),
                    new(farCypress, 1180, 760, 0.55f), new(farCypress, 1280, 760, 0.4f), new(crypt, 1520, 760, 0.8f),
                    new(stone, 1780, 746, 0.55f)),
                Skyline.Hills(Hex(0x5478B4), Horizon, top: 716, low: 750, peaks: 5, rounding: 200)),
            new("Fence", 0.55f,
                new Strip(3000,
                    new(fence, 560, 816), new(fence, 1900, 816), new(fence, 2320, 816),
                    new(oak, 190, 820), new(cypress, 1500, 820), new(cypress, 1630, 820, 0.75f), new(cypress, 2680, 820)),
                Wash.Mist(Horizon, 0.55f),
                new Flurry(Skyline.Mote(Colours.Accent, 16), wind: new(-10, -22), count: 12)));
    }
}
