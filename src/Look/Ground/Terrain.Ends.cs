using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>Where ground ends: the corners and flanks of ledges, and the stones round a pool.</summary>
public abstract partial class Terrain
{
    private readonly Dictionary<GroundMaterial, Art> _corners = [], _sides = [];
    private Art? _bed;

    /// <summary>The colour of the stones that hold a flank or a bank.</summary>
    protected virtual SKColor Rubble => Stone.Dark(0.6f);

    /// <summary>The world's own ground was laid by hands, so its ends are cut straight.</summary>
    protected virtual bool IsPaved => false;

    /// <summary>The left edge of land where it ends, its point 0, 0 on the line of the feet.</summary>
    internal Art Corner(GroundMaterial material) =>
        _corners.TryGetValue(material, out var known) ? known : _corners[material] = MakeCorner(material);

    /// <summary>The left flank of land that stands higher than what lies beside it, from the lip down.</summary>
    internal Art Side(GroundMaterial material) =>
        _sides.TryGetValue(material, out var known) ? known : _sides[material] = MakeSide(material);

    /// <summary>A row of stones along the bottom of a pool, which lies at 0.</summary>
    internal Art Bed => _bed ??= Art.Draw(new SKRect(-6, -34, Pool.Tile + 6, 36), canvas =>
    {
        for (var copy = -1; copy <= 1; copy++)
        {
            var random = new Random(5);
            for (var x = 0f; x < Pool.Tile; x += 48)
                canvas.Form(TerrainParts.Lump(random, copy * Pool.Tile + x, random.Next(8), 30 + random.Next(8)), Rubble.Dark(0.5f), Rough);
        }
    });

    /// <summary>The slope of stones at the left end of a pool, its foot at 0, 0.</summary>
    internal Art Bank(float height) => Art.Draw(new SKRect(-50, -height - 40, 130, 40), c =>
    {
        var random = new Random((int)height);
        for (var y = 8 - height; y < 12; y += 32)
        {
            var down = 1 + y / height;
            for (var x = down * down * 76; x > -20; x -= 46)
                c.Form(TerrainParts.Lump(random, x, y, 30 + random.Next(8)), Rubble.Dark(down * 0.5f), Rough);
        }
    });

    private FormStyle Rough => new() { Line = 5, Ink = Line, Shade = new(5, 7), Rim = 0, Weight = new(0, 2) };

    private bool IsCut(GroundMaterial material) => IsPaved || material != GroundMaterial.Grass;

    private Art MakeCorner(GroundMaterial material) => Art.Draw(new SKRect(-34, Back - 12, 40, Lip + 56), c =>
    {
        var colour = material switch { GroundMaterial.Wood => Wood, GroundMaterial.Stone => Stone, _ => Edge };
        if (IsCut(material))
        {
            c.Form(Shape.Polygon(7, (-8, Back - 4), (26, Back - 4), (26, Lip), (-20, Lip)), colour.Lite(0.3f), Rough);
            c.Form(Shape.Rounded(-22, Lip - 8, 52, 34, 7), colour.Dark(0.25f), Rough);
            return;
        }
        var outline = Shape.Path($"M16 {Back}Q-12 {Back - 2} -18 {Back + 30}Q-30 {Lip} -22 {Lip + 30}q8 22 20 2q12 10 18 -12");
        c.Fill(outline, Fill.Down((0, colour.Lite(0.7f)), (0.35f, colour), (0.65f, colour.Dark(0.25f)), (1, colour.Dark(0.55f))));
        c.Line(outline, Line, 6);
    });

    private Art MakeSide(GroundMaterial material) => Art.Draw(new SKRect(-34, 0, 80, 720), c =>
    {
        c.Fill(Shape.Rectangle(0, 0, 80, 720), Fill.Between(Vector2.Zero, new(80, 0), (0, Ink.Fade(0.5f)), (1, Ink.Fade(0))));
        c.Line(Shape.Path("M0 0V720"), Line, 6);
        var random = new Random(6);
        if (material == GroundMaterial.Wood) c.Form(Shape.Rectangle(-10, -10, 34, 740), Wood.Dark(0.5f), Rough);
        else if (IsCut(material))
            for (var row = 14; row >= 0; row--) c.Form(Shape.Rounded(-8, row * 48 + 10, row % 2 == 0 ? 66 : 42, 48, 7), Rubble, Rough);
        else
            for (var y = 700; y > 0; y -= 30 + random.Next(14))
                c.Form(TerrainParts.Lump(random, 6 + random.Next(12), y, 28 + random.Next(10)),
                    Rubble.Dark(random.NextSingle() * 0.4f), Rough);
    });
}
