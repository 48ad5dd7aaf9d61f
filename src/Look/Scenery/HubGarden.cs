/*
 * Draws the garden and the podium as two separate widgets. HubGarden lays a veil of colour across
 * the view and then a picture of ground, trees and bushes, which it keeps until its size changes.
 * Podium paints its light anew on each draw because the rays turn, then puts a ready stone and a
 * shadow over it. Both place their art from the lower edge of their own rectangle.
 */
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The garden before the village in which the hero rests. It keeps its height above the lower edge of the window.</summary>
public sealed class HubGarden : Widget
{
    /// <summary>Height of the middle of the podium above the lower edge.</summary>
    public const float Podium = 460;

    /// <summary>
    /// Drawn in the coordinates of a picture 1080 high; DrawAll shifts it to the real height.
    /// </summary>
    private static readonly Art Ground = Art.Draw(new SKRect(-260, 170, 2940, 1090), DrawGround);

    private static readonly Shading Veil = Shading.Down(
        (-200, Hex(0x7FC4F0).Fade(0)), (540, Hex(0xD8F0F4).Fade(0.35f)), (1280, Hex(0xE8F6E0).Fade(0.55f)),
        (4000, Hex(0xE8F6E0).Fade(0.55f)));

    /// <summary>
    /// Belongs together with _pictured, the size it was made for. Replace both at once, or OnDraw
    /// will show a picture placed for another height.
    /// </summary>
    private Flattened? _picture;
    private SKSize _pictured;

    protected override bool FillsPlace => true;

    protected override void OnDraw(SKCanvas canvas)
    {
        // DrawAll depends on the height of the rectangle, so a new size needs a new picture. The
        // first draw makes one as well.
        if (_picture is null || _pictured != RectSize) (_picture, _pictured) = (new(DrawAll), RectSize);
        Veil.ShowAcross(canvas);
        _picture.Show(canvas);
    }

    /// <summary>
    /// Keeps the lower edges together: a height of 1200 moves the ground down by 120, a height of
    /// 900 moves it up by 180.
    /// </summary>
    private void DrawAll(SKCanvas canvas) => Ground.Show(canvas, 0, RectSize.Height - 1080);

    private static void DrawGround(SKCanvas canvas)
    {
        var colours = VillageWorld.Tones;
        Air near = colours.Air(0.24f), far = colours.Air(0.28f);
        Put(BackdropPlants.Tree(colours.Foliage, colours.Trunk, near, seed: 11), 20, 628, 1.3f);
        Put(BackdropPlants.Tree(colours.YoungFoliage, colours.Trunk, far, tall: true, seed: 12), 600, 622, 1.15f);
        Put(BackdropPlants.Tree(Hex(0x63C552), colours.Trunk, far, seed: 21), 1560, 616, 1.05f);
        Put(BackdropPlants.Tree(colours.Foliage, colours.Trunk, near, tall: true, seed: 13), 2080, 622, 1.2f);
        Put(BackdropPlants.Bush(Hex(0x63C552), near, colours.Accent), 100, 634, 0.9f);
        Put(BackdropPlants.Bush(Hex(0x74CE4C), near, SKColors.White), 520, 632, 0.9f);
        Put(BackdropPlants.Bush(Hex(0x63C552), near, Hex(0xFFE07A)), 1880, 630, 0.9f);
        // The hill is painted after the plants, so it covers feet that reach below its crest.
        // Plants put after it would stand on top of the grass.
        canvas.Fill(Shape.Ridge(1300, new(-300, 630), new(-20, 626), new(300, 608), new(700, 622), new(1200, 610),
            new(1940, 626), new(2500, 612), new(3000, 624)),
            Fill.Between(608, 1080, (0, Hex(0xB4EC62)), (0.25f, Hex(0x86D645)), (1, Hex(0x4FA844))));

        void Put(Art art, float x, float y, float scale) => canvas.At(x, y, c => art.Show(c), scale);
    }
}

/// <summary>The podium with its carpet, and the light that turns slowly behind whoever stands on it.</summary>
public sealed class Podium : Widget
{
    private const float Radius = 184, Depth = 36, Side = 24;

    private static readonly SKColor Light = Hex(0xFFFBE0);
    private static readonly Shading Glow = Shading.Round(250, (0, Hex(0xFFFDF0).Fade(0.95f)), (1, Hex(0xFFFDF0).Fade(0)));
    private static readonly Shading Rays = Shading.Rays(15, 335, 70, (0, Light.Fade(0.75f)),
        (0.45f, Light.Fade(0.42f)), (1, Light.Fade(0)));

    private static readonly Art Stone = Art.Draw(new SKRect(-220, -50, 220, 90), c =>
    {
        c.Fill(Shape.Ellipse(0, Side + 8, Radius + 26, Depth + 8), Hex(0x2F6A3A), 0.4f);
        // The outline of a drum: the first arc bulges up to -36, the sides go down by 24, and the
        // second arc bulges down to 60. The first plate below covers the upper ellipse exactly.
        c.Form(Shape.Path($"M{-Radius} 0A{Radius} {Depth} 0 0 1 {Radius} 0V{Side}A{Radius} {Depth} 0 0 1 {-Radius} {Side}z"), Hex(0xA99BC9),
            new()
            {
                Line = 8, Shade = default, Rim = 0, ShadowColour = Hex(0x7C6CAE), LightColour = Hex(0x8F80BE), Weight = new(0, 3),
                Details = x =>
                {
                    foreach (var joint in (ReadOnlySpan<float>)[-140, -86, -30, 30, 86, 140])
                        x.Line(Shape.Path($"M{joint} 10v70"), Hex(0x5E4E92), 4, 0.7f);
                },
            });
        Plate(Radius, Depth, Hex(0xD9CFF0), Hex(0xEFE8FF), 7);
        // The carpet takes the stone's ellipse at about three quarters, and the gold ring follows
        // because it lies inside the carpet.
        Plate(Radius * 0.76f, Depth * 0.74f, Hex(0xEC3B5A), Hex(0xF2607A), 5);
        c.Line(Shape.Ellipse(0, 0, Radius * 0.68f, Depth * 0.6f), Hex(0xFFD75A), 4.5f);

        void Plate(float width, float height, SKColor colour, SKColor light, float line) =>
            c.Form(Shape.Ellipse(0, 0, width, height), colour,
                new() { Line = line, Shade = default, Rim = 0, ShadowColour = light, LightColour = light, Weight = default });
    });

    private static readonly Art Shadow = Art.Draw(new SKRect(-120, -20, 120, 20),
        c => c.Fill(Shape.Ellipse(0, 0, 118, 17), Hex(0x6A1B3A), 0.45f));

    protected override void OnDraw(SKCanvas canvas)
    {
        var (x, y) = (RectSize.Width / 2, RectSize.Height);
        // The remainder is taken while the number is still a double, so the turn stays smooth
        // after a long run. At 3 degrees a second a full turn takes 120 seconds.
        Rays.Show(canvas, x, y - 250, degrees: (float)(Clock.RealTime * 3 % 360));
        Glow.Show(canvas, x, y - 250);
        Stone.Show(canvas, x, y);
        Shadow.Show(canvas, x - 4, y + 6);
    }
}
