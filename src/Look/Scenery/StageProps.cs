using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The things that a stage may place beside its way, by the names that stage files use.</summary>
public static class StageProps
{
    private static readonly Air Clear = new(SKColors.White, 0);
    private static readonly SKColor Grass = Hex(0x7FD043), Moss = Hex(0x3FAE5E), Wood = Hex(0xC07A42);

    private static readonly Dictionary<string, Lazy<Art>> All = new(StringComparer.Ordinal)
    {
        ["barrel"] = new(BackdropProps.Barrel),
        ["sign"] = new(BackdropProps.Sign),
        ["stone"] = new(() => BackdropProps.Stone(Hex(0xA99BC9))),
        ["crate"] = new(Crate),
        ["cart"] = new(Cart),
        ["lantern"] = new(Lantern),
        ["campfire"] = new(Campfire),
        ["stump"] = new(Stump),
        ["crystal"] = new(Crystal),
        ["grave"] = new(Grave),
        ["gate"] = new(Gate),
        ["fence"] = new(() => BackdropBuildings.Fence(4, Clear)),
        ["bush"] = new(() => BackdropPlants.Bush(Hex(0x63C552), Clear, Hex(0xFF7A9A))),
        ["tree"] = new(() => BackdropPlants.Tree(Hex(0x58BE4C), Hex(0x9A6238), Clear, seed: 11)),
        ["mushroom"] = new(BackdropPlants.Mushroom),
        ["flower"] = new(() => BackdropPlants.Flower(Hex(0xFF6B8E))),
        ["daisy"] = new(() => BackdropPlants.Flower(SKColors.White)),
        ["marigold"] = new(() => BackdropPlants.Flower(Hex(0xFFB03A))),
        ["tuft"] = new(() => BackdropPlants.Tuft(Grass, Grass.Dark().Dark(0.85f))),
        ["moss"] = new(() => BackdropPlants.Tuft(Moss, Moss.Dark().Dark())),
        ["sedge"] = new(() => BackdropPlants.Tuft(Hex(0x8FCF7A), Hex(0x5B3358))),
        ["fern"] = new(() => ForestBackdrop.Fern(Clear)),
        ["toadstool"] = new(() => ForestBackdrop.Mushroom(Clear, Hex(0x5FA8E8))),
        ["knight"] = new(() => CastleBackdrop.Knight(Clear)),
        ["banner"] = new(Standard),
        ["skull"] = new(() => Scaled(LavaBackdrop.Skull(Clear), 0.62f)),
        ["brazier"] = new(() => LavaBackdrop.Brazier(Clear)),
        ["spire"] = new(() => LavaBackdrop.Spire(Clear, 90, 130)),
        ["ember"] = new(Ember),
        ["boat"] = new(() => LakeBackdrop.Boat(Clear)),
        ["nets"] = new(() => LakeBackdrop.Nets(Clear)),
        ["reeds"] = new(() => LakeBackdrop.Reeds(Clear)),
        ["heron"] = new(() => LakeBackdrop.Heron(Clear)),
        ["fir"] = new(() => Scaled(SnowBackdrop.Fir(Clear), 0.55f)),
        ["icicles"] = new(() => Scaled(SnowBackdrop.Icicles(Clear), 0.45f)),
        ["snow"] = new(SnowBackdrop.Heap),
        ["pebbles"] = new(Pebbles),
    };

    public static bool Exists(string name) => All.ContainsKey(name);
    public static string Names => string.Join(", ", All.Keys);
    public static Art Get(string name) => All[name].Value;

    /// <summary>What grows by itself at the front edge of natural ground.</summary>
    public static string[] Small(StageWorld world) => world switch
    {
        StageWorld.Forest => ["moss", "moss", "mushroom", "moss", "pebbles"],
        StageWorld.Castle => ["pebbles", "tuft", "pebbles"],
        StageWorld.Lake => ["sedge", "pebbles", "sedge"],
        StageWorld.Lava => ["ember", "pebbles", "ember"],
        StageWorld.Snow => ["snow", "snow", "pebbles"],
        StageWorld.Fortress => ["pebbles", "ember"],
        _ => ["tuft", "flower", "tuft", "daisy", "mushroom", "marigold", "tuft"],
    };

    /// <summary>What stands behind the way now and then.</summary>
    public static string[] Large(StageWorld world) => world switch
    {
        StageWorld.Forest => ["stump", "fern", "toadstool", "stone", "fern"],
        StageWorld.Castle => ["barrel", "lantern", "crate", "banner"],
        StageWorld.Lake => ["reeds", "crate", "stone", "barrel", "reeds"],
        StageWorld.Lava => ["spire", "skull", "stone", "grave"],
        StageWorld.Snow => ["fir", "icicles", "stone", "fir"],
        StageWorld.Fortress => ["barrel", "skull", "crate"],
        _ => ["stone", "barrel", "bush", "crate", "lantern"],
    };

    public static Art Scaled(Art art, float scale) =>
        Art.Draw(SKRect.Create(-art.Origin.X * scale, -art.Origin.Y * scale, art.Size.Width * scale, art.Size.Height * scale),
            c => c.At(0, 0, x => art.Show(x), scale));

    private static FormStyle Soft(float line = 6, Action<SKCanvas>? details = null) =>
        new() { Line = line, Shade = new(8, 7), Rim = 3, Details = details };

    private static Art Crate() => Art.Draw(new SKRect(-58, -112, 62, 12), c =>
        c.Form(Shape.Rounded(-50, -102, 100, 102, 8), Wood, Soft(details: x =>
        {
            x.Line(Shape.Path("M-50 -78H50M-50 -26H50"), Wood.Dark(), 5);
            x.Line(Shape.Path("M-40 -20L40 -84"), Wood.Dark(), 22);
            x.Line(Shape.Path("M-40 -22L40 -86"), Wood.Lite(0.8f), 13);
            foreach (var (px, py) in new[] { (-40, -92), (40, -92), (-40, -11), (40, -11) }) x.Fill(Shape.Ellipse(px, py, 5), Steel);
        })));

    private static Art Cart() => Art.Draw(new SKRect(-170, -190, 150, 14), c =>
    {
        c.Form(Shape.Path("M-100 -58Q-104 -150 -30 -172Q60 -186 96 -124L104 -58z"), Hex(0xF2D08A),
            Soft(details: x => x.Line(Shape.Path("M-50 -62Q-52 -130 -20 -172M30 -60Q34 -130 12 -176"), Hex(0xF2D08A).Dark(), 5)));
        c.Form(Shape.Path("M-122 -74H118L104 -26H-106z"), Wood, Soft(details: x => x.Line(Shape.Path("M-120 -50H120"), Wood.Dark(), 5)));
        c.Line(Shape.Path("M-112 -40L-164 -18"), Ink, 15);
        c.Line(Shape.Path("M-112 -40L-164 -18"), Wood, 6);
        foreach (var x in new[] { -62, 58 })
        {
            c.Line(Shape.Ellipse(x, -30, 32), Ink, 21);
            c.Line(Shape.Ellipse(x, -30, 32), Wood.Lite(0.4f), 10);
            c.Line(Shape.Path($"M{x - 28} -30H{x + 28}M{x} -58V-2"), Ink, 8);
            c.Outlined(Shape.Ellipse(x, -30, 9), Gold, Ink, 5);
        }
    });

    private static Art Lantern() => Art.Draw(new SKRect(-90, -240, 110, 10), c =>
    {
        c.Fill(Shape.Ellipse(36, -140, 78), Fill.Round(0.5f, (0.1f, Hex(0xFFE48A).Fade(0.6f)), (1, Hex(0xFFE48A).Fade(0))));
        c.Form(Shape.Rounded(-24, -216, 18, 220, 6), Wood, Soft());
        c.Line(Shape.Path("M-16 -206H38V-178"), Ink, 15);
        c.Line(Shape.Path("M-16 -206H38V-178"), Wood.Lite(0.3f), 6);
        c.Form(Shape.Rounded(14, -170, 46, 56, 9), Hex(0xFFE48A), new() { Line = 6, Shade = new(5, 5), Rim = 0 });
        c.Form(Shape.Path("M6 -166Q36 -196 68 -166z"), Hex(0x8E98D4), Soft(5));
        c.Line(Shape.Path("M37 -166V-118"), Ink, 4);
    });

    private static Art Campfire() => Art.Draw(new SKRect(-110, -170, 110, 16), c =>
    {
        c.Fill(Shape.Ellipse(0, -50, 108, 100), Fill.Round(0.5f, (0.1f, Hex(0xFFC25E).Fade(0.55f)), (1, Hex(0xFFC25E).Fade(0))));
        c.Outlined(Shape.Path("M-38 -12Q-56 -70 -18 -98Q-16 -126 4 -146Q12 -110 30 -92Q58 -62 38 -12z"), Fire.Face, Fire.Lip, 6);
        c.Fill(Shape.Path("M-20 -12Q-26 -48 0 -72Q8 -52 18 -42Q28 -26 18 -12z"), Hex(0xFFE48A));
        foreach (var angle in new[] { 16, -16 })
            c.At(0, -6, x => x.Form(Shape.Rounded(-62, -11, 124, 22, 10), Wood, Soft(5)), rotation: angle);
    });

    private static Art Stump() => Art.Draw(new SKRect(-86, -96, 88, 14), c =>
    {
        c.Form(Shape.Path("M-76 4Q-50 -12 -48 -66H48Q50 -12 78 4Q40 10 24 -2Q0 14 -24 0Q-46 12 -76 4z"), Hex(0x9A6A4E),
            Soft(details: x => x.Line(Shape.Path("M-22 -60V-16M14 -58V-20"), Hex(0x9A6A4E).Dark(), 5)));
        c.Form(Shape.Ellipse(0, -68, 49, 17), Hex(0xE8C08A), new()
        {
            Line = 6, Shade = new(0, 4), Rim = 0, Weight = default, Details = x => x.Line(Shape.Ellipse(2, -68, 27, 8), Hex(0xC08A5A), 4),
        });
        c.Outlined(Shape.Path("M30 -22Q66 -36 74 -20Q60 -10 34 -10z"), Hex(0xF2B45E), Ink, 5);
    });

    private static Art Crystal() => Art.Draw(new SKRect(-90, -170, 90, 12), c =>
    {
        var blue = Hex(0x6FD8F0);
        c.Fill(Shape.Ellipse(0, -60, 88), Fill.Round(0.5f, (0, blue.Fade(0.5f)), (1, blue.Fade(0))));
        foreach (var (x, height, tilt) in new (float, float, float)[] { (-34, 84, -18), (36, 96, 16), (0, 146, 0) })
            c.At(x, 2, s => s.Form(Shape.Path($"M-22 0L-26 {-height * 0.7f}L0 {-height}L26 {-height * 0.7f}L20 0z"), blue, Soft(details: d => d.Line(Shape.Path($"M-4 {-height * 0.9f}V-8"), SKColors.White, 5, 0.7f))), rotation: tilt);
    });

    private static Art Grave() => Art.Draw(new SKRect(-62, -126, 66, 12), c =>
    {
        c.Form(Shape.Path("M-44 0V-70Q-42 -112 0 -114Q42 -112 44 -70V0z"), Hex(0xA99BC9),
            Soft(details: x => x.Line(Shape.Path("M0 -88V-44M-18 -72H18M26 -20L14 -34L24 -50"), Hex(0xA99BC9).Dark(), 7)));
        c.Form(Shape.Ellipse(0, 0, 56, 9), Hex(0x7A5C92), Soft(5));
    });

    private static Art Standard() => Art.Draw(new SKRect(-30, -290, 130, 10), c =>
    {
        c.Form(Shape.Rounded(-8, -270, 15, 274, 6), Wood, Soft(5));
        c.Form(Shape.Path("M6 -256Q50 -272 112 -250L92 -214L112 -176Q56 -196 6 -178z"), Cape,
            Soft(6, x => x.Fill(Shape.Star(48, -218, 21, 9), Gold)));
        c.Outlined(Shape.Ellipse(0, -274, 11), Gold, Ink, 5);
    });

    private static Art Ember() => Art.Draw(new SKRect(-46, -34, 46, 8), c =>
    {
        c.Fill(Shape.Ellipse(0, -6, 44, 22), Fill.Round(0.5f, (0, Lava.Fade(0.6f)), (1, Lava.Fade(0))));
        foreach (var (x, r) in new[] { (-16, 12f), (12, 15f) })
            c.Outlined(TerrainParts.Lump(new Random((int)r), x, -8, r), Hex(0x5B3A6E), Ink, 4.5f);
        c.Line(Shape.Path("M-18 -10l6 6M8 -16l4 8l8 2"), Hex(0xFFB04A), 4);
    });

    private static Art Pebbles() => Art.Draw(new SKRect(-40, -26, 40, 8), c =>
    {
        foreach (var (x, r) in new[] { (-18, 11f), (16, 9f), (0, 14f) })
            c.Form(TerrainParts.Lump(new Random((int)r + 4), x, -7, r), Hex(0xBDB0DC),
                new() { Line = 4, Shade = new(3, 4), Rim = 0, Weight = new(0, 2) });
    });

    /// <summary>The arch at the end of a stage.</summary>
    private static Art Gate() => Art.Draw(new SKRect(-260, -520, 260, 14), c =>
    {
        foreach (var x in new[] { -196, 196 })
        {
            c.Form(Shape.Rounded(x - 26, -380, 52, 384, 10), Hex(0xC4B6E4), new()
            {
                Line = 8, Shade = new(14, 6), Rim = 4,
                Details = d =>
                {
                    for (var y = -330; y < 0; y += 56) d.Line(Shape.Path($"M{x - 30} {y}H{x + 30}"), Hex(0xC4B6E4).Dark(), 5);
                },
            });
            c.Form(Shape.Rounded(x - 38, -24, 76, 30, 8), Hex(0xA99BC9), Soft(7));
            c.Form(Shape.Path($"M{x - 40} -376L{x} -452L{x + 40} -376z"), Cloth, Soft(7));
            c.Outlined(Shape.Ellipse(x, -456, 11), Gold, Ink, 5);
        }
        c.Form(Shape.Path("M-200 -372Q0 -470 200 -372V-296Q0 -392 -200 -296z"), Cape, new()
        {
            Line = 8, Shade = new(6, 16), Rim = 0,
            Details = x =>
            {
                for (var i = -4; i <= 4; i += 2) x.Fill(Shape.Star(i * 42, -366 + i * i * 2.6f, 22, 10), Gold);
            },
        });
    });
}
