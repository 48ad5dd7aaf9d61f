/*
 * Ties the castle's colours, terrain, props and backdrop together for the base class.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The castle's court at dusk.</summary>
public sealed class CastleWorld() : World(Tones, new CastleTerrain())
{
    /// <summary>
    /// Static because it is handed to the base constructor, and CastleBackdrop reads it as well, so
    /// a change here recolours the layers behind too.
    /// </summary>
    public static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x5A4FB8),
        SkyMiddle = Hex(0x9A8BDC),
        Haze = Hex(0xCFC4F0),
        Ground = Hex(0xEBD0A4),
        Accent = Hex(0xFFB03A),
        SkyFoot = Hex(0xFFD9C0),
        Mountain = Hex(0x8577CC),
        Foliage = Hex(0x7A8FC8),
        YoungFoliage = Hex(0x96A8D8),
        Path = Hex(0xD8CDEB),
        Earth = Hex(0x6F5E9E),
    };

    /// <summary>
    /// The same colour as the last stop of the wash in CastleBackdrop's sky; keep the two equal.
    /// </summary>
    public override SKColor Horizon => Hex(0xFFE0B0);
    public override string[] Small => ["pebbles", "tuft", "pebbles"];
    public override string[] Large => ["barrel", "lantern", "crate", "banner"];
    protected override Art Landmark => BackdropBuildings.Castle(Colours.Air(0.1f));

    public override Backdrop Backdrop() => CastleBackdrop.Create();
}
