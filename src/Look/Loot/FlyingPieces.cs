using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>Some pictures on their way over the screen. They follow the player's time, also while the game is slow.</summary>
public sealed class FlyingPieces : Widget
{
    public const float FlightSeconds = 0.38f;

    private const float JumpSeconds = 0.45f, Stagger = 0.035f, PieceSize = 54, PictureSize = 128;

    private static readonly SKPaint Paint = new();

    private Sprite? _picture;
    private int _count;
    private bool _jumps;
    private Vector2 _from;
    private Widget? _goal;
    private double _start;
    private int _arrived;

    public FlyingPieces() : base("Flying") => Anchor = Anchor.TopLeft;

    /// <summary>The cell that sent them out.</summary>
    public Widget? Owner { get; internal set; }

    /// <summary>Pieces jump out, and then fly to the goal or fade.</summary>
    public void Burst(Sprite picture, int count, Vector2 from, Widget? goal) => Begin(picture, count, true, from, goal);

    /// <summary>One picture goes straight to the goal.</summary>
    public void Fly(Sprite picture, Vector2 from, Widget goal) => Begin(picture, 1, false, from, goal);

    private float Jump => _jumps ? JumpSeconds : 0;

    private void Begin(Sprite picture, int count, bool jumps, Vector2 from, Widget? goal)
    {
        (_picture, _count, _jumps, _from, _goal) = (picture, count, jumps, from, goal);
        (_start, _arrived) = (Clock.RealTime, 0);
    }

    protected override void OnRefresh()
    {
        var since = (float)(Clock.RealTime - _start);
        while (_arrived < _count && since >= Jump + FlightSeconds + _arrived * Stagger)
        {
            _arrived++;
            if (_goal.Exists() && _goal.ActiveInHierarchy) _goal.Punch(_jumps ? 1.1f : 1.08f);
        }
        if (_arrived == _count) LootFx.Return(this);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        var since = (float)(Clock.RealTime - _start);
        for (var i = _arrived; i < _count; i++)
        {
            var way = Math.Clamp((since - Jump - i * Stagger) / FlightSeconds, 0, 1);
            var place = _from + (_jumps ? Jumped(i, Math.Min(since / JumpSeconds, 1)) : Vector2.Zero);
            var size = _jumps ? PieceSize : PictureSize;
            var opacity = 1f;
            if (_goal.Exists())
            {
                // A little detour upwards makes the way a throw.
                var t = way * way * (3 - 2 * way);
                place = Vector2.Lerp(place, _goal.Middle, t) - new Vector2(0, 70 * Ease.Bump(way));
                size *= 1 - 0.3f * t + (_jumps ? 0 : 0.4f * Ease.Bump(way));
            }
            else
            {
                place += new Vector2(0, 60 * way * way);
                opacity = 1 - way;
            }
            Paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity));
            _picture!.Draw(canvas, SKRect.Create(place.X - size / 2, place.Y - size / 2, size, size), Paint);
        }
    }

    /// <summary>Up in a fan, down, and one small bounce. Each lands at a depth of its own, so that they form no row.</summary>
    private Vector2 Jumped(int piece, float t)
    {
        var side = _count > 1 ? piece * 2f / (_count - 1) - 1 : 0;
        var height = 120 + piece * 47 % 80;
        var lift = t < 0.75f ? Ease.Bump(t / 0.75f) * height : Ease.Bump((t - 0.75f) * 4) * height * 0.18f;
        return new Vector2(side * (80 + piece * 29 % 60) * Ease.Out(t), (piece * 67 % 110 - 30) * t - lift);
    }
}
