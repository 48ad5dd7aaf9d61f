/*
 * Paints paved ground in two passes: DrawTop lays two-coloured tiles and strews glints on them,
 * and DrawFront fills the face below with earth and buried rows under a depth shade.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Ivory and malachite, on a wall of strongboxes.</summary>
public sealed class HoardTerrain : Terrain
{
    private static readonly SKColor Ivory = Hex(0xF5E8C0), Jade = Hex(0x1F7A6A), Deep = Hex(0x0A1C30);

    protected override bool IsPaved => true;
    protected override SKColor Edge => Gold;
    protected override SKColor Line => Hex(0x1A1C3C);
    protected override SKColor Wood => Hex(0xA8683E);
    protected override SKColor Stone => Hex(0x9CD0B8);
    protected override SKColor Rubble => Hex(0x2F8A78);

    protected override void DrawTop(SKCanvas c)
    {
        DrawTiles(c, Ivory, Hex(0x3EB894), Gold, width: 80);
        // The glint is drawn round its own origin, so its place comes from Strew.
        Strew(c, 14, glint => glint.Fill(Shape.Star(0, 0, 9, 2.5f, points: 4), SKColors.White));
    }

    protected override void DrawFront(SKCanvas c, float top, float foot)
    {
        DrawEarth(c, top, foot, Jade, Deep);
        DrawRows(c, "hoard/buried", top, foot, apart: 240);
        // The shade comes after the buried rows, so it falls on them as well as on the earth.
        DrawDepth(c, top, foot, Deep);
    }
}
