using System.Numerics;

namespace Dunmere;

/// <summary>The fat young dragon: breathes fire farther than a sword reaches, and flutters away when it gets too close.</summary>
public static class Drake
{
    public static EnemyKind Kind { get; } = new("drake")
    {
        Size = new Vector2(5.6f, 6),
        Voice = 0.78f,
        Speed = 2.6f,
        Medal = new Portrait(0xFF8A2B, Middle: new(176, 128), Across: 278, "jaw", "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Breath", Reach: 4, Seconds: 3.1f),
            new("Breath", Reach: 4, Seconds: 2.4f) { Blows = 3 },
            new("Breath", Reach: 4.5f, Seconds: 1.4f) { HopsBack = 4 }),
        Arms = () => [Arms.Blade(reach: 8.3f, height: 4, new MeleeWeapon { UseFeedbacks = new BreathFeedback(new(3.6f, 3.4f)) }, "Breath")],
    };
}
