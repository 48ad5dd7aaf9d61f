/*
 * Builds the backdrop of the village in code rather than from the world's own drawings.
 * CreateLayers makes five layers from far to near, and both public methods start from it: Create
 * uses them as they are, CreateStill keeps the sky and merges the rest into one. The other private
 * methods each fill a part of one layer. The class itself keeps no state between calls.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The village: houses and trees by the path, a mill on the hills, a castle far behind.</summary>
public static class VillageBackdrop
{
    /// <summary>
    /// Width after which the street repeats, two screens of 1920.
    /// </summary>
    private const float Period = 3840;

    public static Backdrop Create() => new(CreateLayers());

    /// <summary>For a camera that never moves: the land is one picture, behind which the clouds still pass.</summary>
    public static Backdrop CreateStill()
    {
        // The sky has to be the first layer: it alone stays live, so that its clouds can drift.
        var layers = CreateLayers();
        // Gathers the content of layers 1 to 4 in its own order, far to near, so near things still
        // cover far ones.
        return new(layers[0], new BackdropLayer("Land", 0, new FlattenedRenderer([.. layers[1..].SelectMany(layer => layer.Content)])));
    }

    /// <summary>
    /// Some numbers here work in pairs. The castle at 560 matches the clearing at 560 in the far
    /// hills, and the mill at 1215 the path at 1215, so move them together. Within a layer the
    /// order is from back to front: the hills come after the castle and the mill.
    /// </summary>
    private static BackdropLayer[] CreateLayers()
    {
        var colours = VillageWorld.Tones;
        var land = new BackdropLand(colours);
        return
        [
            land.Sky(Clouds(land)),
            new BackdropLayer("Mountains", 0.06f, land.Mountains()),
            new BackdropLayer("Far hills", 0.12f,
                new Strip(1920, new StripPiece(BackdropBuildings.Castle(colours.Air(0.5f)), 560, 582, 0.8f)), land.FarHills(clearing: 560)),
            new BackdropLayer("Hills", 0.25f, new Strip(1920, new StripPiece(BackdropBuildings.Mill(colours.Air(0.34f)), 1215, 668)),
                land.Hills(path: 1215), Orchard(colours)),
            new BackdropLayer("Street", 0.55f, Houses(colours), Veil()),
        ];
    }

    /// <summary>
    /// The clouds repeat after 2600, not after the 1920 of the hills, and drift even when the
    /// camera stands still.
    /// </summary>
    private static Strip Clouds(BackdropLand land) => new(2600,
        new(land.Cloud(0.95f), 250, 300, 0.95f), new(land.Cloud(0.85f), 800, 215, 0.62f), new(land.Cloud(0.7f), 1150, 360, 0.5f),
        new(land.Cloud(0.95f), 1690, 250), new(land.Cloud(0.6f), 520, 420, 0.45f), new(land.Cloud(0.8f), 2240, 330, 0.7f))
    { Drift = 6 };

    private static Strip Orchard(BackdropColours colours)
    {
        // The same haze as the mill's, since both stand in the "Hills" layer.
        var air = colours.Air(0.34f);
        var green = Hex(0x55B45E);
        Art round = BackdropPlants.Tree(green, colours.Trunk, air, seed: 2),
            tall = BackdropPlants.Tree(green, colours.Trunk, air, tall: true, seed: 3);
        // No tree stands between 1010 and 1440, which leaves the mill at 1215 in view.
        return new Strip(1920,
            new(tall, 90, 700, 0.42f), new(round, 180, 688, 0.34f), new(round, 640, 672, 0.3f), new(tall, 700, 664, 0.4f),
            new(round, 780, 676, 0.34f),
            new(tall, 1010, 712, 0.34f), new(tall, 1440, 700, 0.36f), new(round, 1520, 704, 0.44f));
    }

    /// <summary>Two screens of houses before they come again.</summary>
    private static Strip Houses(BackdropColours colours)
    {
        // Two depths in one street: the violet house and the small tree get more haze and look
        // farther off than the rest.
        Air near = colours.Air(0.15f), far = colours.Air(0.26f);
        var red = BackdropBuildings.House(Hex(0xE8603C), Hex(0xFFEBC8), near);
        var blue = BackdropBuildings.House(Hex(0x4E8FE0), Hex(0xFFE6CF), near, tall: 60);
        var violet = BackdropBuildings.House(Hex(0xB06AD8), Hex(0xFFF0D6), far);
        var green = BackdropBuildings.House(Hex(0x3FAE8E), Hex(0xFFEBC8), near);
        var round = BackdropPlants.Tree(colours.Foliage, colours.Trunk, near, seed: 11);
        var tall = BackdropPlants.Tree(colours.YoungFoliage, colours.Trunk, near, tall: true, seed: 12);
        var small = BackdropPlants.Tree(Hex(0x63C552), colours.Trunk, far, seed: 21);
        var fence = BackdropBuildings.Fence(5, near);
        var pink = BackdropPlants.Bush(Hex(0x63C552), near, colours.Accent);
        var white = BackdropPlants.Bush(Hex(0x74CE4C), near, SKColors.White);
        var yellow = BackdropPlants.Bush(Hex(0x63C552), near, Hex(0xFFE07A));
        var plain = BackdropPlants.Bush(Hex(0x74CE4C), near);
        // Pieces before the blank line fill the first screen, from 70 to 1885, those after it the
        // second, from 2040 to 3760. A new one belongs at an x below 3840.
        return new Strip(Period,
            new(red, 330, 790, 1.12f), new(blue, 1660, 786, 1.16f, Flip: true), new(violet, 1010, 772, 0.72f),
            new(round, 70, 800, 1.35f), new(tall, 560, 792), new(round, 1380, 790, 1.1f),
            new(tall, 1885, 800, 1.3f), new(small, 800, 780, 0.72f),
            new(fence, 640, 802, 0.9f), new(fence, 1120, 800, 0.85f),
            new(pink, 180, 806, 0.9f), new(plain, 500, 808, 0.8f), new(yellow, 905, 806, 0.8f), new(white, 1300, 808, 0.95f),
            new(pink, 1500, 806, 0.8f), new(plain, 1830, 808, 0.9f),

            new(violet, 2180, 778, 0.95f, Flip: true), new(green, 2720, 788, 1.1f, Flip: true),
            new(red, 3240, 774, 0.78f), new(small, 2040, 782, 0.8f),
            new(tall, 2450, 796, 1.15f), new(round, 3010, 796, 1.2f), new(small, 3420, 784, 0.85f), new(tall, 3600, 798, 1.25f),
            new(fence, 2290, 802, 0.9f), new(fence, 3080, 800, 0.85f), new(fence, 3650, 802, 0.9f),
            new(yellow, 2080, 806, 0.9f), new(white, 2560, 808, 0.9f), new(pink, 2890, 806, 0.85f), new(plain, 3330, 806, 0.8f),
            new(white, 3500, 808, 0.95f), new(pink, 3760, 808, 0.85f));
    }

    /// <summary>A thin light before the houses pushes them behind the fighters.</summary>
    private static Wash Veil() => new((420, Hex(0xEAF8F4).Fade(0)), (820, Hex(0xEAF8E0).Fade(0.5f)));
}
