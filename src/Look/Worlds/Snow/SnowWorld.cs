/*
 * Ties the snow world together: World gets the tones and a SnowTerrain, while SnowBackdrop draws
 * the backdrop and the fir that serves as landmark.
 */
using static Engine.Palette;

namespace Dunmere;

/// <summary>The high mountains before dawn.</summary>
public sealed class SnowWorld() : World(Tones, new SnowTerrain())
{
    /// <summary>
    /// SnowBackdrop reads these too, so a change here also recolours its peaks, clouds and firs.
    /// </summary>
    public static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x24308F),
        SkyMiddle = Hex(0x5F84DC),
        Haze = Hex(0xC4CCF8),
        Ground = Hex(0xF0F4FF),
        Accent = Hex(0x6FF5C8),
        SkyFoot = Hex(0xFFE0DC),
        Cloud = Hex(0xFFEEF4),
        Mountain = Hex(0x8590DC),
        Foliage = Hex(0x2A8F8E),
    };

    public override string[] Small => ["snow", "snow", "pebbles"];
    public override string[] Large => ["fir", "icicles", "stone", "fir"];
    protected override Art Landmark => SnowBackdrop.Fir(Colours.Air(0.05f));

    public override Backdrop Backdrop() => SnowBackdrop.Create();
}
