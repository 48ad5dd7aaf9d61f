using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>Hearts that run from somebody to the one whom he mends. A snowflake over him says that ice would end it.</summary>
public sealed class MendingStream : Renderer
{
    private const int Hearts = 6;
    private const float Pace = 0.9f, Fades = 0.4f, Rises = 150, AboveHead = 80;

    private readonly float _head;
    private Vector2 _way;
    private double _end;

    /// <param name="height">Of the one who mends, in units.</param>
    public MendingStream(float height) => (_head, Order) = (height * Sprite.PixelsPerUnit, 4);

    public bool InvitesIce { get; set; }

    /// <summary>The middle of the snowflake, in units; none while it isn't shown.</summary>
    public Vector2? Snowflake => InvitesIce && _end > Clock.Time ? new Vector2(0, _head + AboveHead) / Sprite.PixelsPerUnit : null;

    /// <param name="way">From his feet to the other's, in units.</param>
    public void Flow(Vector2 way, float seconds) => (_way, _end) = (way * Sprite.PixelsPerUnit, Clock.Time + seconds);

    public void Stop() => _end = 0;

    protected override void Draw(SKCanvas canvas, SKPaint? paint)
    {
        var left = (float)(_end - Clock.Time);
        if (left <= 0) return;
        var shown = MathF.Min(1, left / Fades);
        for (var i = 0; i < Hearts; i++)
        {
            var t = (float)((Clock.Time * Pace + (float)i / Hearts) % 1);
            canvas.Save();
            canvas.Translate(_way.X * t, -_way.Y * t - _head * 0.6f - Rises * 4 * t * (1 - t));
            canvas.Scale(0.5f + 0.6f * t);
            FighterArt.Heart.Show(canvas, paint: Faded(shown * MathF.Min(1, 8 * MathF.Min(t, 1 - t))));
            canvas.Restore();
        }
        if (!InvitesIce) return;
        canvas.Save();
        canvas.Translate(0, -_head - AboveHead);
        canvas.Scale(0.9f + 0.08f * MathF.Sin((float)Clock.Time * 9));
        FighterArt.IceAlarm.Show(canvas, paint: paint);
        canvas.Restore();
    }
}
