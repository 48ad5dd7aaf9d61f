/*
 * Draws each world over one sample stage and judges the pixels. Sampler lays out the ground,
 * liquids and gate, Show opens it with a card and a few fighters, and the camera object it returns
 * is what the tests move and recolour. A HeadlessHost must exist before Show, and its steps come
 * after it. The tests look for missing drawings, for gaps through which the clear colour is seen,
 * and for parts of a tall window left bare.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere.Tests.Look;

public sealed class WorldTests : GameTest
{
    /// <summary>The height of the camera above the hero's feet.</summary>
    private const float Eye = (Backdrop.Feet - 540) / Sprite.PixelsPerUnit;

    /// <summary>
    /// Taken from World.All, so a world added there is tested under its own name without a change
    /// here.
    /// </summary>
    public static TheoryData<string> Worlds => [.. World.All.Select(world => world.Name)];

    [Theory]
    [MemberData(nameof(Worlds))]
    public void A_world_has_a_drawing_for_all_that_a_stage_can_hold(string name)
    {
        // The same world is needed twice: here to ask which drawings it names, and through Sampler
        // to see them in use.
        var world = World.Named(name);
        using var host = new HeadlessHost();
        var camera = Show(Sampler(name));

        (string Name, Vector2 Feet)[] views = [("road", new(8, 0)), ("pools", new(43, 0)), ("heights", new(76, 6)), ("gate", new(110, 0))];
        foreach (var view in views)
        {
            // The feet of each view rest on ground of Sampler: x = 43 lies on the strip from 42 to
            // 45 between water and lava, x = 76 on the height of 6, and x = 110 shortly before the
            // finish at 114. Moving a stretch there means moving the view too.
            camera.Position = view.Feet + new Vector2(0, Eye);
            host.Step().Picture($"world-{name}-{view.Name}");
        }
        // Small and large props are looked up by name, and the gate is added by hand because it is
        // in neither list. The failure names the drawings that are missing, where a picture would
        // merely lack them.
        Assert.None(world.Small.Concat(world.Large).Append("gate").Where(drawing => world.Prop(drawing) is null)
            .Select(drawing => $"The world {name} has no drawing '{drawing}'."));
        Assert.None(Errors);
    }

    [Theory]
    [InlineData("Village", 2531, 697)]
    [InlineData("Village", 1280, 720)]
    [InlineData("Castle", 2531, 697)]
    public void Nothing_shines_through_where_two_pieces_of_sky_or_ground_meet(string world, int width, int height)
    {
        using var host = new HeadlessHost(width, height);
        var camera = Show(Sampler(world));
        // Set before the frames below, so that the drawings settle for the place that is measured.
        camera.Position = new Vector2(6.37f, Eye);
        // Drawings settle on their final pixels in the first frames.
        for (var frame = 0; frame < 6; frame++) host.Step().Look().Dispose();

        // The same view is read before black and before white. A closed pixel has the same green
        // both times, while one that lets a share of the background through differs by that share
        // of 255. The limit of 4 lets about 1.5% pass as rounding.
        var (onBlack, onWhite) = (RowsBefore(SKColors.Black), RowsBefore(SKColors.White));
        // The three rows lie one after another in the array, so the remainder gives back the
        // column: at width 2531, index 2541 is column 10 of the second row. A failure thus lists
        // where on the x axis the seams are.
        Assert.Empty(Enumerable.Range(0, onBlack.Length).Where(i => Math.Abs(onBlack[i] - onWhite[i]) > 4).Select(i => i % width));

        // One row of the sky, one of the road and one of the earth, as they look before a colour.
        int[] RowsBefore(SKColor behind)
        {
            // The colour is the one thing that changes between the two readings. No step is taken
            // in between, since moving scenery would differ by itself.
            camera.Get<Camera>()!.ClearColour = behind;
            using var image = host.Look();
            using var pixels = SKBitmap.FromImage(image);
            // At height 697 these are the rows 139, 543 and 627.
            int[] rows = [height / 5, height * 78 / 100, height * 9 / 10];
            return [.. rows.SelectMany(y => Enumerable.Range(0, width).Select(x => (int)pixels.GetPixel(x, y).Green))];
        }
    }

    [Theory]
    [MemberData(nameof(Worlds))]
    public void A_world_fills_a_window_that_is_taller_than_wide(string name)
    {
        using var host = new HeadlessHost(540, 960);
        var camera = Show(Sampler(name));
        // Magenta marks what nothing was drawn on, so this must come after Show, which gives the
        // camera the horizon's colour.
        var view = camera.Get<Camera>()!;
        (view.LeastRatio, view.ClearColour) = (4f / 3, SKColors.Magenta);
        camera.Position = new Vector2(8, Eye);
        host.Step().Picture($"world-{name}-tall");

        using var image = host.Look();
        using var pixels = SKBitmap.FromImage(image);
        // Counts pure magenta, thus pixels left wholly bare. Half-covered seams are the matter of
        // the test before.
        Assert.Equal(0, pixels.Pixels.Count(pixel => pixel == SKColors.Magenta));
    }

    /// <summary>Every form of ground, both liquids, a gate, and fighters to judge the backdrop by.</summary>
    private static Stage Sampler(string world) => new()
    {
        world = world,
        finish = new(114, 0),
        ground =
        [
            new() { left = -20, right = 33, top = 0 },
            new() { left = 33, right = 42, top = -2.6f },
            new() { left = 42, right = 45, top = -0.4f },
            new() { left = 45, right = 54, top = -2.8f, material = GroundMaterial.Stone },
            new() { left = 47, right = 51.5f, top = 0.6f, form = GroundForm.Platform, material = GroundMaterial.Stone, vanishes = true },
            new() { left = 54, right = 66, top = 0, material = GroundMaterial.Wood },
            new() { left = 66, right = 79, top = 6 },
            new() { left = 79, right = 102, top = 3.6f, material = GroundMaterial.Stone },
            new() { left = 80, right = 84, top = 8, form = GroundForm.Platform },
            new() { left = 85, right = 92, top = 6.6f, thick = 3, form = GroundForm.Tower, material = GroundMaterial.Stone },
            new() { left = 102, right = 140, top = 0 },
        ],
        zones =
        [
            new() { kind = StageZoneKind.Water, at = new(37.5f, -2.6f), size = new(9, 1.5f) },
            new() { kind = StageZoneKind.Lava, at = new(49.5f, -2.8f), size = new(9, 1.5f) },
        ],
    };

    /// <summary>
    /// Opens the stage as a scene and hands back its camera, still at its default place, for the
    /// caller to position before stepping. The fighters are set by hand on the heights of Sampler:
    /// the second hero stands on the bed of the water at -2.6, the third on the height of 6. A
    /// change of the ground there must be followed here.
    /// </summary>
    private static SceneObject Show(Stage stage)
    {
        (string Rig, Vector2 At)[] cast =
            [("hero", new(4, 0)), ("grunt", new(9, 0)), ("knight", new(14, 0)), ("hero", new(38, -2.6f)), ("hero", new(74, 6))];
        var card = new Sprite("card", stage.World.Picture);
        var camera = new SceneObject("Camera") { Components = { new Camera { ClearColour = stage.World.Horizon } } };
        Open(
        [
            camera,
            new SceneObject("Card") { Position = new(100, 9), Components = { new SpriteRenderer { Sprite = card } } },
            StageScenery.Create(stage),
            StageGroundObjects.Create(stage),
            .. cast.Select(figure => new SceneObject(figure.Rig) { Position = figure.At, Components = { new CharacterRig(figure.Rig) } }),
        ]);
        return camera;
    }
}
