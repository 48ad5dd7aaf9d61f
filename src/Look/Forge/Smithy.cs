/*
 * Draws a forge whose strike is worked out from one value, the real time since the hammer was last
 * set off. Strike stores that moment and starts a delay as long as the hammer's swing, after which
 * sparks, sound and a shake follow. OnDraw takes the elapsed time, capped at Back, and derives the
 * ingot, the flash and the hammer's angle from it. Both sides use Blow, which keeps the effects in
 * step with the picture.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>The furnace, the anvil, and the hammer that works by itself.</summary>
public sealed class Smithy : Widget
{
    /// <summary>Where the anvil stands: as a share of the width, and above the lower edge.</summary>
    public const float AnvilAt = 0.53f, Footing = 160;

    /// <summary>
    /// Face lies 160 + 240 = 400 above the lower edge. The rest are seconds since the strike;
    /// Raised, Blow and Back must rise in that order, as Angle divides by the gaps between them.
    /// </summary>
    private const float Face = Footing + 240, Raised = 0.18f, Blow = 0.28f, Spent = 0.45f, Back = 0.8f;
    private const float AtRest = 32, AtTop = 72;

    private static readonly Art Ingot = Art.Draw(new SKRect(-90, -52, 90, 6), c =>
    {
        var glow = Fill.Down((0, Palette.Cream), (0.4f, Palette.Gold), (1, Palette.Lava));
        c.Outlined(Shape.Polygon(8, (-82, 0), (-62, -44), (62, -44), (82, 0)), glow, Palette.Ink, 7);
        c.Line(Shape.Path("M-48 -30H8M26 -30H36"), SKColors.White, 6);
    });

    private readonly Art _anvil = ArtLibrary.Get("forge/anvil"), _hammer = ArtLibrary.Get("forge/hammer");
    private readonly Art _furnace = ArtLibrary.Get("forge/furnace"), _flame = ArtLibrary.Get("forge/flame");
    private readonly Halo _heat = new(Palette.Lava.Fade(0.6f)), _flash = new(Palette.Gold);

    private readonly Particles _sparks = new()
    {
        Pictures = [ArtLibrary.Get("forge/spark")], Burst = 34, PlaysOnEnable = false, StayInWorld = false, IgnoresTimeScale = true,
        Direction = (10, 170), Speed = (6, 15), Size = (0.5f, 1.1f), Life = (0.5f, 1), Gravity = new(0, -18),
        Spin = (-300, 300), Growth = 0.4f,
    };

    /// <summary>
    /// Endlessly long ago, so the elapsed time is cut to Back and the hammer rests until the first
    /// strike.
    /// </summary>
    private double _struck = double.NegativeInfinity;

    public Smithy() => Children.Add(new Figure(new SceneObject("Sparks") { Components = { _sparks } })
    {
        Width = 0, Height = 0, Anchor = new Anchor(AnvilAt, 1), Margin = (0, 0, 0, Face),
    });

    /// <summary>The hammer swings back and falls.</summary>
    public void Strike()
    {
        _struck = Clock.RealTime;
        // This tween changes nothing; it only waits for the hammer to land.
        Tween.Run(this, Blow, static _ => { }, TweenChannel.Number).Then(() =>
        {
            _sparks.Play();
            SoundManager.Play(Sounds.Anvil);
            Tween.Run(this, 0.2f, t => Offset = new Vector2(0, 10 * (1 - t) * MathF.Cos(t * 20)), TweenChannel.Place);
        });
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        var since = (float)Math.Min(Clock.RealTime - _struck, Back);
        var (x, foot, face) = (RectSize.Width * AnvilAt, RectSize.Height - Footing, RectSize.Height - Face);
        var hearth = foot - 130;
        _heat.Show(canvas, x, hearth - 240, 560);
        _furnace.Show(canvas, SKRect.Create(x - 280, hearth - 640, 560, 700));
        for (var i = -1; i <= 1; i++)
        {
            // The flames sway at speeds 6, 7 and 8, so they flicker out of step, while their feet
            // stay put.
            var height = (i == 0 ? 270 : 190) * (1 + 0.09f * (float)Math.Sin(Clock.RealTime * (7 + i) + i * 2));
            _flame.Show(canvas, SKRect.Create(x + i * 84 - 75, hearth - 70 - height, 150, height));
        }
        _anvil.Show(canvas, SKRect.Create(x - 210, foot - 345, 420, 420));
        if (since < Spent) DrawIngot(canvas, x, face, since);
        // At rest since equals Back, which the strict limit shuts out, so no flash shows.
        if (since is > Blow and < Back) _flash.Show(canvas, x, face, 340 * Ease.Bump((since - Blow) / (Back - Blow)));
        canvas.Save();
        canvas.Translate(x + 270, face - 80);
        canvas.RotateDegrees(Angle(since) + 2 * (float)Math.Sin(Clock.RealTime * 2));
        _hammer.Show(canvas, SKRect.Create(-330, -90, 360, 180));
        canvas.Restore();
    }

    /// <summary>It drops onto the anvil while the hammer swings back, and the blow flattens it.</summary>
    private static void DrawIngot(SKCanvas canvas, float x, float face, float since)
    {
        // It falls 90 pixels within 0.1 s. From the blow on, 180 by 58 pixels become 279 by about
        // 26, on the same lower edge.
        var (landed, flat) = (Math.Min(since / 0.1f, 1), since > Blow ? 0.55f : 0);
        var (width, height) = (Ingot.Size.Width * (1 + flat), Ingot.Size.Height * (1 - flat));
        Ingot.Show(canvas, SKRect.Create(x - width / 2, face + 6 - height - 90 * (1 - Ease.In(landed)), width, height));
    }

    /// <summary>
    /// The hammer reaches left from its pivot, so a larger angle lifts it: 32 degrees grow to 72 at
    /// 0.18 s, drop to 0 at 0.28 and return to 32 at 0.8.
    /// </summary>
    private static float Angle(float since) => since switch
    {
        < Raised => float.Lerp(AtRest, AtTop, Ease.Out(since / Raised)),
        < Blow => float.Lerp(AtTop, 0, Ease.In((since - Raised) / (Blow - Raised))),
        _ => float.Lerp(0, AtRest, Ease.InOut((since - Blow) / (Back - Blow))),
    };
}
