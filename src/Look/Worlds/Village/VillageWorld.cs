/*
 * Describes the home village to World, but leaves the backdrop to VillageBackdrop and builds its
 * landmark in code, where StormWorld, for one, loads a drawing.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Where the hero is at home.</summary>
public sealed class VillageWorld() : World(Tones, new VillageTerrain())
{
    /// <summary>
    /// Public, as VillageBackdrop reads it without a world at hand. Mountain and Sun are left at
    /// the defaults of BackdropColours.
    /// </summary>
    public static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x3FA9F0),
        SkyMiddle = Hex(0x8ED5F7),
        Haze = Hex(0xCDEBF5),
        Ground = Hex(0x86D645),
        Accent = Hex(0xFF7A9A),
    };

    public override SKColor Horizon => Hex(0xE8F4E4);
    public override string[] Small => ["tuft", "flower", "tuft", "daisy", "mushroom", "marigold", "tuft"];
    public override string[] Large => ["stone", "barrel", "bush", "crate", "lantern"];
    protected override Art Landmark => BackdropBuildings.House(Hex(0xE8603C), Hex(0xFFEBC8), Colours.Air(0.08f));

    public override Backdrop Backdrop() => VillageBackdrop.Create();
}
