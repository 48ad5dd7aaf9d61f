/*
 * Checks how scene objects become pixels, by opening small scenes on a headless host of 280 by 140
 * and reading single colours back. Square and Eye build the objects, Open loads them, and At turns
 * a point of the world into a pixel through the main camera, so a scene needs an Eye before At can
 * be used. Most squares lie on a white ground, and the colour found tells which one was drawn last
 * or how it was blended.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

public sealed class WorldTests : EngineTest
{
    private readonly HeadlessHost _host;

    /// <summary>
    /// The base constructor has run by now, so the host is made after the engine's reset.
    /// </summary>
    public WorldTests() => _host = new HeadlessHost(280, 140);

    /// <summary>A square of two units in one colour.</summary>
    private static SceneObject Square(SKColor colour, float x, float y, Action<SpriteRenderer>? set = null)
    {
        // Twice PixelsPerUnit gives two units a side, so a square at (3, 2) covers 2 to 4 across
        // and 1 to 3 upwards.
        var size = 2 * Sprite.PixelsPerUnit;
        var renderer = new SpriteRenderer(new Sprite("square", Art.Draw(size, size, c => c.DrawColor(colour))));
        set?.Invoke(renderer);
        return new SceneObject("Square") { Position = new(x, y), Components = { renderer } };
    }

    private static SceneObject Eye(Action<Camera>? set = null)
    {
        var camera = new Camera { ClearColour = SKColors.White };
        set?.Invoke(camera);
        return new SceneObject("Camera") { Components = { camera } };
    }

    /// <summary>The colour at a point of the world.</summary>
    private SKColor At(float x, float y)
    {
        // Takes a new image at each call, so a change of the camera or the scene shows in the next
        // colour read.
        using var image = _host.Look();
        using var bitmap = SKBitmap.FromImage(image);
        var pixel = Camera.Main!.ToScreen(new Vector2(x, y));
        return bitmap.GetPixel((int)pixel.X, (int)pixel.Y);
    }

    [Fact]
    public void The_camera_shows_the_world_around_it_with_y_up()
    {
        Open(Eye(), Square(SKColors.Red, 3, 2));
        Assert.Equal(SKColors.Red, At(3, 2));
        Assert.Equal(SKColors.White, At(3, -2));

        Camera.Main!.Object.Position = new Vector2(30, 0);
        // The camera's own position falls on the middle of the screen, half of 280 by 140.
        Assert.Equal(new Vector2(140, 70), Camera.Main.ToScreen(new Vector2(30, 0)));
        Assert.Equal(SKColors.White, At(31, 2));
        Assert.Equal(2, Camera.Main.ToWorld(Camera.Main.ToScreen(new Vector2(33, 2))).Y, 0.001f);
    }

    [Fact]
    public void Layer_comes_before_order_and_order_before_the_place_in_the_tree()
    {
        // Three pairs overlap, and each has one rule to decide it: layer 1 beats order 9, order 2
        // beats order 1 although it comes earlier in the tree, and with both equal the later one
        // lies on top.
        Open(Eye(),
            Square(SKColors.Red, 0, 0, r => (r.Layer, r.Order) = (1, 0)),
            Square(SKColors.Green, 0, 0, r => (r.Layer, r.Order) = (0, 9)),
            Square(SKColors.Blue, 5, 0, r => r.Order = 2),
            Square(SKColors.Black, 5, 0, r => r.Order = 1),
            Square(SKColors.Black, -5, 0),
            Square(SKColors.Blue, -5, 0));
        Assert.Equal(SKColors.Red, At(0, 0));
        Assert.Equal(SKColors.Blue, At(5, 0));
        Assert.Equal(SKColors.Blue, At(-5, 0));
    }

    [Fact]
    public void No_other_picture_comes_between_the_parts_of_a_group()
    {
        // The child orders contradict the group orders: compared across groups, green with 50
        // would cover red with -5. They count only inside their own group, so 2 against 1 decides.
        var front = new SceneObject("Front")
        {
            Components = { new RenderGroup { Order = 2 } },
            Children = { Square(SKColors.Red, 0, 0, r => r.Order = -5) },
        };
        var back = new SceneObject("Back")
        {
            Components = { new RenderGroup { Order = 1 } },
            Children = { Square(SKColors.Green, 0, 0, r => r.Order = 50) },
        };
        Open(Eye(), front, back);
        Assert.Equal(SKColors.Red, At(0, 0));
    }

    [Fact]
    public void A_group_fades_as_a_whole()
    {
        var group = new SceneObject
        {
            Components = { new RenderGroup { Opacity = 0.5f } },
            Children = { Square(SKColors.Black, 0, 0), Square(SKColors.Red, 0, 0) },
        };
        Open(Eye(), group);
        var colour = At(0, 0);
        // Red covers black first and the result is then halved over white, which gives 255, 127,
        // 127. Fading each square alone would let the black through and bring red down to about
        // 191.
        Assert.Equal(255, colour.Red);
        Assert.InRange(colour.Green, 126, 129);
    }

    [Fact]
    public void Colour_flash_and_opacity_change_the_picture()
    {
        // White takes on the tint, a full flash turns black to white, and black at half opacity
        // over white gives about 127.
        Open(Eye(),
            Square(SKColors.White, 0, 0, r => r.Colour = SKColors.Lime),
            Square(SKColors.Black, 4, 0, r => r.Flash = 1),
            Square(SKColors.Black, -4, 0, r => r.Opacity = 0.5f));
        Assert.Equal(SKColors.Lime, At(0, 0));
        Assert.Equal(SKColors.White, At(4, 0));
        Assert.InRange(At(-4, 0).Red, 126, 129);
    }

    [Fact]
    public void A_far_layer_passes_by_more_slowly()
    {
        var far = new SceneObject
        {
            Components = { new Parallax { Speed = new Vector2(0.25f, 1) } },
            Children = { Square(SKColors.Red, 0, 0) },
        };
        Open(Eye(), far);
        // At a speed of 0.25 the layer follows the camera by the other three quarters: 8 times
        // 0.75 is 6, where the square is now found.
        Camera.Main!.Object.Position = new Vector2(8, 0);
        Assert.Equal(SKColors.Red, At(6, 0));
        Assert.Equal(SKColors.White, At(0, 0));
    }

    [Fact]
    public void A_new_sprite_keeps_the_size_in_all_modes_but_the_simple_one()
    {
        var renderer = new SpriteRenderer { DrawMode = SpriteDrawMode.Tiled, Size = new Vector2(5, 1) };
        // PixelsPerUnit pixels make one unit, the width that the simple mode takes over in place
        // of the 5 set by hand.
        var small = new Sprite("small", Art.Draw(Sprite.PixelsPerUnit, Sprite.PixelsPerUnit, _ => { }));
        renderer.Sprite = small;
        Assert.Equal(new Vector2(5, 1), renderer.Size);
        renderer.DrawMode = SpriteDrawMode.Simple;
        renderer.Sprite = small;
        Assert.Equal(1, renderer.Size.X, 0.001f);
    }

    [Theory]
    [InlineData("Custom/SpriteShineSweep")]
    [InlineData("Custom/SpriteVitalSweep")]
    [InlineData("Custom/SpriteOutline")]
    public void Effects_are_found_by_name_and_draw(string name)
    {
        var material = Material.Create(name)!;
        Open(Eye(), Square(SKColors.Red, 0, 0, r => r.Material = material));
        // All effects get the same list of values, set after the scene is open, so the material is
        // changed while a renderer holds it.
        foreach (var value in new[]
        {
            "_GlowSize", "_GlowOpacity", "_ShineIntensity", "_ShineWidth", "_ShineSpeed", "_VitalIntensity", "_VitalWidth", "_VitalSpeed",
        })
            material.Set(value, 1f);
        material.Set("_ShineColor", SKColors.White);
        _host.Wait(0.5);
        // The colour does not matter here; the call makes the effect draw, and whatever gets
        // logged fails the test.
        At(0, 0);
        Assert.None(Lines);
        Assert.Null(Material.Create("Custom/Nothing"));
    }

    [Fact]
    public void Particles_fly_fade_and_end()
    {
        // Emission ends at 0.5 and the last particle lives 0.2 longer. The waits and the opening
        // frame add up to about 0.82, past the end at 0.7. In that first frame of 0.02 the rate
        // yields only 0.2 of a particle, so the burst of 5 stands alone.
        var dust = new Particles { Burst = 5, Rate = 10, Duration = 0.5f, Life = 0.2f, Pictures = [ArtLibrary.Missing] };
        Open(Eye(), new SceneObject { Components = { dust } });
        Assert.Equal(5, dust.Count);
        _host.Wait(0.2);
        Assert.True(dust.IsAlive);
        At(0, 0);
        _host.Wait(0.6);
        Assert.False(dust.IsAlive);
        Particles.Restart(dust.Object);
        Assert.Equal(5, dust.Count);
    }

    [Fact]
    public void Drawing_a_frame_leaves_no_garbage()
    {
        Open([Eye(), .. Enumerable.Range(0, 50).Select(i => Square(SKColors.Red, i % 10, i / 10, r => r.Opacity = 0.5f))]);
        using var surface = SKSurface.Create(new SKImageInfo(280, 140));
        var canvas = surface.Canvas;
        // Warms up first, so that what is allocated once does not count; after that a frame may
        // take 200 bytes on average, on this thread.
        for (var i = 0; i < 3; i++) WorldPicture.DrawFrame(canvas);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) WorldPicture.DrawFrame(canvas);
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 100, 0, 200);
    }
}
