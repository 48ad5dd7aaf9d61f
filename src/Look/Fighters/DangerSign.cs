using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The warning of an attack, at the feet of the one who winds up: red arrows light up along the ground, and the blow comes
/// with the last. Before a grave one he stands in a blaze, with an alarm beside his head.
/// </summary>
public sealed class DangerSign : Renderer
{
    private const float Step = 68;

    private readonly Vector2 _figure;
    private float _way, _share;
    private bool _isGrave;

    /// <param name="figure">Width and height of the attacker, in units.</param>
    public DangerSign(Vector2 figure) => (_figure, Order, Opacity) = (figure * Sprite.PixelsPerUnit, -15, 0);

    /// <summary>The alarm is a snowflake: a tap on him would stop it.</summary>
    public bool InvitesIce { get; set; }

    /// <summary>The middle of the alarm, in units; none while it isn't shown.</summary>
    public Vector2? Alarm => _isGrave && Opacity > 0 ? AlarmPlace / Sprite.PixelsPerUnit : null;

    /// <summary>Behind his head: the numbers rise on the side of the hero.</summary>
    private Vector2 AlarmPlace => new(-MathF.Sign(_way) * (_figure.X * 0.5f + 70), _figure.Y + 50);

    /// <param name="way">How far the attack goes, in units; below 0 to the left.</param>
    /// <param name="share">0 when he begins to wind up, 1 when he strikes.</param>
    public void Show(float way, float share, bool isGrave) => (_way, _share, _isGrave, Opacity) = (way, share, isGrave, 1);

    public void Hide() => Opacity = 0;

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var side = MathF.Sign(_way);
        if (_isGrave) DrawAlarm(canvas);
        var arrows = (int)(MathF.Abs(_way) * Sprite.PixelsPerUnit / Step);
        canvas.Scale(side, 1);
        for (var i = 1; i <= arrows; i++)
            FighterArt.Chevron.Show(canvas, i * Step, 26, Faded(i <= _share * (arrows + 1) ? 1 : 0.3f));
    }

    private void DrawAlarm(SKCanvas canvas)
    {
        var (throb, grown) = (MathF.Sin(_share * 9 * MathF.PI), Ease.Overshoot(MathF.Min(1, _share * 5)));
        canvas.Save();
        canvas.Translate(0, -_figure.Y * 0.5f);
        canvas.Scale(_figure.Y / 300 * grown * (1 + 0.06f * throb));
        canvas.RotateDegrees(_share * 40);
        FighterArt.Blaze.Show(canvas);
        canvas.Restore();

        canvas.Save();
        canvas.Translate(AlarmPlace.X, -AlarmPlace.Y);
        canvas.Scale(grown * (1.2f + 0.12f * throb));
        (InvitesIce ? FighterArt.IceAlarm : FighterArt.RageAlarm).Show(canvas);
        canvas.Restore();
    }
}
