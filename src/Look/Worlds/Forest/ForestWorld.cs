/*
 * Describes the forest world to its World base: colours and a ForestTerrain go to the constructor,
 * and the overrides name the props and set the horizon. The backdrop itself is left to
 * ForestBackdrop, which reads its colours back from Tones.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The old forest, in which much can hide.</summary>
public sealed class ForestWorld() : World(Tones, new ForestTerrain())
{
    /// <summary>
    /// Public and static because ForestBackdrop needs it without having a world at hand.
    /// </summary>
    public static readonly BackdropColours Tones = new()
    {
        SkyTop = Hex(0x1F8F9E),
        SkyMiddle = Hex(0x6FC6BE),
        Haze = Hex(0xBFE9D6),
        Ground = Hex(0x4FB85A),
        Accent = Hex(0xFFF3A0),
        Mountain = Hex(0x5FB2AE),
        Foliage = Hex(0x2F9E5E),
        YoungFoliage = Hex(0x5BBE58),
        Earth = Hex(0x7A5440),
        Path = Hex(0xD9D08A),
    };

    public override SKColor Horizon => Hex(0xE4F7D0);
    public override string[] Small => ["moss", "moss", "mushroom", "moss", "pebbles"];
    public override string[] Large => ["stump", "fern", "toadstool", "stone", "fern"];
    protected override Art Landmark => BackdropPlants.Tree(Colours.Foliage, Colours.Trunk, Colours.Air(0.05f), tall: true);

    public override Backdrop Backdrop() => ForestBackdrop.Create();
}
