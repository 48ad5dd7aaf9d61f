/*
 * Paints a scene in layers: the sky first, then the turning light if something is there to be lit,
 * then the meadow, whose hills cover the light's lower part. Sky and meadow are pictures made at
 * the first OnDraw and kept until the size changes, while the light is painted anew in each frame.
 * OnRefresh sways the thing with the same Wave that times the twinkles. The With methods add
 * children and return the showcase, so that calls can be chained.
 */
using System.Numerics;
using SkiaSharp;
using static Engine.Palette;

namespace Dunmere;

/// <summary>The picture of a popup: a window on a world, where a thing floats in turning light and figures stand by.</summary>
public sealed class Showcase : Widget
{
    private const float Radius = 24, Frame = 5;

    /// <summary>How far above the lower edge the figures have their feet.</summary>
    private const float Footing = 26;

    private static readonly Shading Rays = Shading.Rays(12, 396, 104, (0, Cream.Fade(0.8f)), (1, Cream.Fade(0)));
    private static readonly Shading Glow = Shading.Round(150, (0, SKColors.White),
        (0.55f, Hex(0xFFF3A0).Fade(0.8f)), (1, Hex(0xFFF3A0).Fade(0)));

    private static readonly Art Twinkle = Art.Draw(new SKRect(-20, -20, 20, 20),
        c => c.Fill(Shape.Star(0, 0, 19, 5.5f, points: 4, rounding: 2), SKColors.White));

    private static readonly Vector2[] Twinkles = [new(-128, -66), new(124, -88), new(142, 14), new(-112, 44)];

    private readonly Image _thing = new() { Height = 190, Anchor = Anchor.Center, Margin = (0, 0, 0, 44) };
    private Art? _sky, _meadow;
    private bool _isLit;

    /// <summary>
    /// An initializer sets Tones after this body has run, so nothing here may draw with its
    /// colours.
    /// </summary>
    public Showcase(Sprite? thing = null)
    {
        (Width, Height) = (760, 320);
        Thing = thing;
        Children.Add(_thing);
    }

    /// <summary>The colours of sky and ground.</summary>
    public BackdropColours Tones { get; init; } = VillageWorld.Tones;

    private SKColor Haze => Tones.Haze;
    private SKColor Grass => Tones.Ground;
    private SKColor GrassLine => Grass.Dark().Mix(Ink, 0.6f);

    /// <summary>What floats in the middle.</summary>
    public Sprite? Thing { get => _thing.Sprite; set => _thing.Sprite = value; }

    public Material? ThingMaterial { get => _thing.Material; set => _thing.Material = value; }

    /// <summary>Puts a widget into the light, in place of a picture.</summary>
    public Showcase WithCentrepiece(Widget piece)
    {
        _isLit = true;
        Children.Add(piece);
        return this;
    }

    /// <summary>Puts a monster on the grass, by its name in assets/rigs.</summary>
    public Showcase WithMonster(string rig, float across = 0.84f) => With(new CharacterRig(rig), across);

    protected override void OnRefresh()
    {
        // Bobbing takes 2.6 seconds and tilting 3.7; they fall into step again after 96.2, so the
        // sway hardly looks like a loop.
        _thing.Offset = new Vector2(0, 7 * Wave(2.6));
        _thing.Rotation = 3 * Wave(3.7);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        // Both pictures are replaced together, so the size of the sky speaks for the meadow too.
        if (_sky is null || _meadow is null || _sky.Size != RectSize)
            (_sky, _meadow) = (Art.Draw(SKRect.Create(RectSize), DrawSky), Art.Draw(SKRect.Create(RectSize), Frame, DrawMeadow));
        _sky.Show(canvas);
        if (Thing is not null || _isLit) DrawLight(canvas);
        _meadow.Show(canvas);
    }

    /// <summary>Adds a figure, from 0 at the left edge to 1 at the right, and perhaps what puts its clothes on.</summary>
    public Showcase With(CharacterRig figure, float across, Component? dresser = null)
    {
        // A popup may stop the game's clock.
        figure.Animator.IsUnscaled = true;
        // Without width and height the figure hangs on a point: 0.84 across a width of 760 is
        // 638.4 from the left, and Footing lifts it 26 above the lower edge.
        Children.Add(new Figure(new SceneObject("Figure") { Components = { figure, dresser } })
        {
            Zoom = 0.72f, Width = 0, Height = 0, Anchor = new Anchor(across, 1), Margin = (0, 0, 0, Footing),
        });
        return this;
    }

    /// <summary>
    /// A sine from -1 to 1 that takes the given seconds for a cycle. The delay is a share of that
    /// cycle: 0.37 of 1.8 seconds holds a twinkle back by about 0.67.
    /// </summary>
    private static float Wave(double seconds, double late = 0) => (float)Math.Sin((Clock.RealTime / seconds - late) * Math.Tau);

    private void DrawLight(SKCanvas canvas)
    {
        canvas.Save();
        canvas.ClipRect(SKRect.Create(Frame, 0, RectSize.Width - 2 * Frame, RectSize.Height - Footing));
        // The image stays a child even without a sprite, as its place is the middle of the light
        // for a centrepiece too.
        canvas.Translate(_thing.Rect.MidX, _thing.Rect.MidY);
        for (var i = 0; i < Twinkles.Length; i++)
        {
            var size = 13 + 7 * Wave(1.8, i * 0.37);
            Twinkle.Show(canvas, SKRect.Create(Twinkles[i].X - size, Twinkles[i].Y - size, 2 * size, 2 * size));
        }
        Rays.Show(canvas, degrees: (float)(Clock.RealTime * 7 % 360));
        Glow.Show(canvas);
        canvas.Restore();
    }

    private void DrawSky(SKCanvas canvas)
    {
        var window = Shape.Rounded(SKRect.Create(RectSize), Radius);
        canvas.Fill(window, Fill.Down((0, Tones.SkyTop), (0.85f, Haze)));
        canvas.Within(window, c =>
        {
            c.At(RectSize.Width * 0.06f, 72, DrawCloud);
            c.At(RectSize.Width * 0.88f, 56, DrawCloud, scale: 0.8f, flip: true);
        });

        void DrawCloud(SKCanvas c) =>
            c.Fill(Shape.Path("M-64 16A17 17 0 0 1 -58 -18A33 33 0 0 1 4 -30A25 25 0 0 1 44 -14A15 15 0 0 1 50 16Z"),
                Fill.Down((0.5f, Tones.Cloud), (1, Haze)), 0.92f);
    }

    private void DrawMeadow(SKCanvas canvas)
    {
        var (width, height) = (RectSize.Width, RectSize.Height);
        var window = Shape.Rounded(0, 0, width, height, Radius);
        canvas.Within(window, c =>
        {
            c.Fill(Hills(118, 84, 70, 96, 132), Grass.Mix(Haze, 0.55f));
            c.Outlined(Hills(72, 92, 66, 62, 88), Grass.Mix(Haze, 0.25f), GrassLine.Mix(Haze, 0.6f), 4);
            c.Outlined(Hills(42, 50, 54, 50, 42), Fill.Down((0, Grass.Lite()), (0.7f, Grass), (1, Grass.Dark(0.4f))), GrassLine, 5);
            // The remainder scatters the feet between 14 and 26 above the edge: 0.36 gives 18 % 12
            // = 6, so at a height of 320 this tuft stands at 300.
            foreach (var across in new[] { 0.05f, 0.36f, 0.5f, 0.66f, 0.95f })
                c.Line(Shape.Path($"M{width * across} {height - 14 - across * 50 % 12}l-7 -11m7 11v-15m0 15l8 -10"), Grass.Dark(), 4);
        });
        canvas.Line(window, Ink, Frame);

        // Spreads the heights evenly from Frame left of the window to Frame right of it, which
        // keeps the outline's ends out of sight. It takes at least two, or the division is by 0.
        SKPath Hills(params float[] heights) =>
            Shape.Ridge(height + Frame,
                [.. heights.Select((above, i) => new Vector2((width + 2 * Frame) * i / (heights.Length - 1) - Frame, height - above))]);
    }
}
