using System.Numerics;

namespace Dunmere;

/// <summary>The biggest of the boar-men, who holds the mill bridge. Every blow of his can be seen coming.</summary>
public static class Chief
{
    public static EnemyKind Kind { get; } = new("chief")
    {
        Size = new Vector2(3.4f, 6),
        Voice = 1,
        Speed = 2.6f,
        Medal = Brute.Kind.Medal,
        Mind = () => Minds.Champion(sight: 12, new("Ball", Reach: 2, Seconds: 3.3f), new("Ball", Reach: 2, Seconds: 2.6f) { Blows = 3 }),
        Arms = () => [Arms.Blade(reach: 5, height: 5, new MeleeWeapon { WindUp = 0.12f, UseFeedbacks = new SlamFeedback(3.6f) }, "Ball")],
    };
}
