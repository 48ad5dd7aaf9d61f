/*
 * Finds the picture of a prop by its name. Find looks in the table of drawn props first and then
 * among the files, so a drawn prop hides a file of the same name. Get goes the same way but leaves
 * an unknown name to ArtLibrary. Scaled makes a resized picture for drawings that are too large
 * for a stage.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>
/// The things that a stage of any world may place beside its way: the files of assets/art/props, and what the backdrops
/// draw in many colours and distances.
/// </summary>
public static class StageProps
{
    private static readonly Air Clear = new(SKColors.White, 0);
    private static readonly SKColor Grass = Hex(0x7FD043), Moss = Hex(0x3FAE5E);

    /// <summary>
    /// A picture is made when its name is first asked for, and later calls get the same Art. Names
    /// must match in case: "tree" is found here, "Tree" is not. If a drawing throws, its Lazy keeps
    /// the exception and throws it again.
    /// </summary>
    private static readonly Dictionary<string, Lazy<Art>> Drawn = new(StringComparer.Ordinal)
    {
        ["fence"] = new(() => BackdropBuildings.Fence(4, Clear)),
        ["bush"] = new(() => BackdropPlants.Bush(Hex(0x63C552), Clear, Hex(0xFF7A9A))),
        ["tree"] = new(() => BackdropPlants.Tree(Hex(0x58BE4C), Hex(0x9A6238), Clear, seed: 11)),
        ["flower"] = new(() => BackdropPlants.Flower(Hex(0xFF6B8E))),
        ["daisy"] = new(() => BackdropPlants.Flower(SKColors.White)),
        ["marigold"] = new(() => BackdropPlants.Flower(Hex(0xFFB03A))),
        ["tuft"] = new(() => BackdropPlants.Tuft(Grass, Grass.Dark().Dark(0.85f))),
        ["moss"] = new(() => BackdropPlants.Tuft(Moss, Moss.Dark().Dark())),
        ["sedge"] = new(() => BackdropPlants.Tuft(Hex(0x8FCF7A), Hex(0x5B3358))),
        ["fern"] = new(() => ForestBackdrop.Fern(Clear)),
        ["toadstool"] = new(() => ForestBackdrop.Mushroom(Clear, Hex(0x5FA8E8))),
        ["knight"] = new(() => CastleBackdrop.Knight(Clear)),
        ["skull"] = new(() => Scaled(LavaBackdrop.Skull(Clear), 0.62f)),
        ["brazier"] = new(() => LavaBackdrop.Brazier(Clear)),
        ["spire"] = new(() => LavaBackdrop.Spire(Clear, 90, 130)),
        ["boat"] = new(() => LakeBackdrop.Boat(Clear)),
        ["nets"] = new(() => LakeBackdrop.Nets(Clear)),
        ["reeds"] = new(() => LakeBackdrop.Reeds(Clear)),
        ["heron"] = new(() => LakeBackdrop.Heron(Clear)),
        ["fir"] = new(() => Scaled(SnowBackdrop.Fir(Clear), 0.55f)),
        ["icicles"] = new(() => Scaled(SnowBackdrop.Icicles(Clear), 0.45f)),
        ["snow"] = new(SnowBackdrop.Heap),
    };

    /// <summary>None for an unknown name.</summary>
    public static Art? Find(string name) =>
        Drawn.TryGetValue(name, out var drawn) ? drawn.Value : ArtLibrary.Has("props/" + name) ? ArtLibrary.Get("props/" + name) : null;

    /// <summary>
    /// The second call is reached only when Find has found neither a drawing nor a file.
    /// </summary>
    public static Art Get(string name) => Find(name) ?? ArtLibrary.Get("props/" + name);

    /// <summary>
    /// Scales the bounds about the origin, so the point 0, 0 stays the foot. An origin of 100, 200
    /// and a size of 200 by 220 at 0.5 give bounds from -50, -100 that are 100 wide and 110 high.
    /// </summary>
    public static Art Scaled(Art art, float scale) => Art.Draw(
        SKRect.Create(-art.Origin.X * scale, -art.Origin.Y * scale, art.Size.Width * scale, art.Size.Height * scale),
        c => c.At(0, 0, x => art.Show(x), scale));
}
