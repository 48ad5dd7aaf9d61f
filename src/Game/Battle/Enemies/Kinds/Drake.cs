using System.Numerics;

namespace Dunmere;

/// <summary>The fat young dragon: breathes fire farther than a sword reaches, and flutters away when it gets too close.</summary>
public static class Drake
{
    public static EnemyKind Kind { get; } = new("drake", () => EnemyObject.Create("drake", new Vector2(2.8f, 4.1f), speed: 2.6f,
        Minds.Champion(sight: 12, new("Breath", Reach: 4, Seconds: 3.2f), new("Breath", Reach: 4.5f, Seconds: 1.4f) { HopsBack = 5 }),
        Arms.Blade(reach: 6.6f, height: 3, new MeleeWeapon { UseFeedbacks = new BreathFeedback(new Vector2(2.5f, 2.4f)) }, "Breath")));
}
