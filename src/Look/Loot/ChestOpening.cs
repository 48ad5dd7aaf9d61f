/*
 * Darkens the screen and shakes a chest in a swelling glow. Rattle shows the widget and starts a
 * tween that feeds Pose a progress from 0 to 1; Pose moves the chest and stores the progress, from
 * which OnDraw derives darkness and glow.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>The hall goes dark, and a chest rattles ever harder in a growing light.</summary>
public sealed class ChestOpening : Widget
{
    private static readonly Art Glow = Art.Draw(new SKRect(-200, -200, 200, 200), c =>
        c.Fill(Shape.Ellipse(0, 0, 200),
            Fill.Round(0.5f, (0.2f, Palette.Cream), (0.5f, Palette.Gold.Fade(0.6f)), (1, Palette.Gold.Fade(0)))));

    private readonly Image _chest = new() { Height = 380 };
    private float _way;

    public ChestOpening()
    {
        (Anchor, BlocksInput, Active) = (Anchor.Stretch, true, false);
        Children.Add(_chest);
    }

    public void Rattle(Sprite chest, float seconds)
    {
        (_chest.Sprite, Active) = (chest, true);
        // Sets the starting pose at once, so that no pose from an earlier run remains.
        Pose(0);
        Tween.Run(this, seconds, Pose, TweenChannel.Number).With(Ease.Linear);
        SoundManager.Play(Sounds.ChestRattle);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        canvas.DrawColor(Palette.Shadow.Fade(0.7f * Math.Min(1, _way * 6)), SKBlendMode.SrcOver);
        var reach = 120 + 460 * _way * _way;
        Glow.Show(canvas, SKRect.Create(RectSize.Width / 2 - reach, RectSize.Height / 2 - reach, 2 * reach, 2 * reach));
    }

    private void Pose(float way)
    {
        _way = way;
        var size = Ease.Overshoot(Math.Min(1, way * 4));
        var strain = 0.16f * Ease.In(way);
        _chest.Scale = size * new Vector2(1 + strain, 1 - strain);
        // The swing widens from 3 to 14 degrees and quickens: three full swings by half way, eight
        // at the end, where the sine is back at zero and the chest stands straight.
        _chest.Rotation = (3 + 11 * way) * MathF.Sin(way * (1 + way) * 8 * MathF.PI);
    }
}
