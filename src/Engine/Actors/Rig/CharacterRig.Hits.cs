using System.Numerics;
using SkiaSharp;

namespace Engine;

public sealed partial class CharacterRig
{
    private const float Whitens = 0.06f, Squashed = 0.06f, Stretched = 0.08f, CatchesUp = 0.06f, Springs = 0.28f, Settles = 0.16f;

    private const float Recovers = 0.34f, Light = 3.6f;

    private double _struckAt = double.MinValue, _heldUntil = double.MinValue, _sprangAt = double.MinValue, _landedAt = double.MinValue;
    private Vector2 _heldAt;
    private float _reels;

    /// <summary>A large figure is heavy: it flashes, reels and is squashed less.</summary>
    private float Give => MathF.Min(1, Light / Size.Y);

    /// <summary>Stops the picture for a moment, as the one who strikes and the one who is struck both do. The game goes on.</summary>
    public void Hold(float seconds)
    {
        if (Clock.Time >= _heldUntil) _heldAt = Object.WorldPosition;
        _heldUntil = Math.Max(_heldUntil, Clock.Time + seconds);
        Animator.Hold(seconds);
    }

    /// <summary>Shows that a blow has landed: a white flash, then squashed, stretched and itself again.</summary>
    /// <param name="reels">Pixels by which the figure is thrown to the right, before it comes back to its object.</param>
    public void ShowBlow(float reels = 0)
    {
        (_struckAt, _reels) = (Clock.Time, reels);
        FlashColour = SKColors.White;
        Flash = 0.6f * Give;
    }

    /// <summary>Grows out of the ground, a little too far and back.</summary>
    public void SpringUp() => _sprangAt = Clock.Time;

    /// <summary>Gives in the knees for a moment.</summary>
    public void ShowLanding() => _landedAt = Clock.Time;

    protected internal override void OnFrame()
    {
        if (Flash > 0 && Clock.Time >= _struckAt + Whitens) Flash = 0;
    }

    private void Shake(SKCanvas canvas)
    {
        var side = Object.WorldMatrix.M11 < 0 ? -1 : 1;
        var since = (float)(Clock.Time - _struckAt);
        var give = Give;
        if (since / Recovers is < 1 and var reeled) canvas.Translate(_reels * give * side * Ease.Bump(MathF.Sqrt(reeled)), 0);
        // A held picture stays where it was and catches up with its object afterwards.
        var late = (float)(Clock.Time - _heldUntil);
        if (late < CatchesUp)
        {
            var back = (_heldAt - Object.WorldPosition) * Sprite.PixelsPerUnit * (late <= 0 ? 1 : 1 - late / CatchesUp);
            canvas.Translate(back.X * side, -back.Y);
        }
        if ((float)(Clock.Time - _sprangAt) / Springs is < 1 and var grown)
            canvas.Scale(0.5f + 0.5f * Ease.Out(grown), 0.05f + 0.95f * Ease.Overshoot(grown));
        if ((float)(Clock.Time - _landedAt) / Settles is < 1 and var settled)
            canvas.Scale(1 + 0.14f * (1 - settled), 1 - 0.16f * (1 - settled));
        give *= give;
        if (since < Squashed) canvas.Scale(1 + 0.18f * give, 1 - 0.16f * give);
        else if (since < Squashed + Stretched) canvas.Scale(1 - 0.06f * give, 1 + 0.08f * give);
        else if (since < Squashed + 2 * Stretched)
        {
            var left = give * (1 - (since - Squashed - Stretched) / Stretched);
            canvas.Scale(1 - 0.06f * left, 1 + 0.08f * left);
        }
    }
}
