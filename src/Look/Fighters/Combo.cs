using System.Numerics;

namespace Dunmere;

/// <summary>Lets a weapon go through several swings in turn. Played with each use, it shows that swing and sets the next.</summary>
public sealed class Combo : Feedback
{
    private readonly Weapon _weapon;
    private readonly Swing[] _swings;
    private int _next;

    private Combo(Weapon weapon, Swing[] swings) => (_weapon, _swings) = (weapon, swings);

    /// <summary>A cut from above, one from below and a thrust; without a sword two punches and a kick.</summary>
    public static void TeachHero(Weapon weapon, bool hasSword)
    {
        Swing[] swings = hasSword
            ?
            [
                new("Strike", new CrescentFeedback(reach: 0.6f, above: 2)),
                new("Uppercut", new CrescentFeedback(reach: 0.7f, above: 2.2f, rises: true)),
                new("Thrust", new PunchFeedback(reach: 2.2f, above: 1.6f)),
            ]
            :
            [
                new("Punch", new PunchFeedback(reach: 1.5f, above: 1.5f)),
                new("Hook", new CrescentFeedback(reach: 0.9f, above: 2, size: 0.6f, rises: true)),
                new("Kick", new PunchFeedback(reach: 1.6f, above: 1.2f)),
            ];
        (weapon.Motion, weapon.UseFeedbacks) = (swings[0].Motion, new Combo(weapon, swings));
    }

    protected override void Show(Vector2 at, float side)
    {
        _swings[_next].Trail.Play(at, side);
        _next = (_next + 1) % _swings.Length;
        _weapon.Motion = _swings[_next].Motion;
    }

    /// <summary>One blow of a row: the motion of the figure, and what it leaves in the air.</summary>
    private readonly record struct Swing(string Motion, Feedback Trail);
}
