using System.Numerics;

namespace Dunmere;

/// <summary>She who grew the hedge. She keeps away and lets briars run at the hero, until he makes her lose her temper.</summary>
public static class Witch
{
    public static EnemyKind Kind { get; } = new("witch")
    {
        Size = new Vector2(3.6f, 6.2f),
        Voice = 1.27f,
        Speed = 3,
        Medal = new Portrait(0x9657EE, Middle: new(276, 152), Across: 330, "hair", "head", "hat", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Briars", Reach: 10, Seconds: 1.2f),
            new("Staff", Reach: 2.6f, Seconds: 3) { Blows = 7 },
            new("Briars", Reach: 10, Seconds: 2.2f) { HopsBack = 4, Blows = 3 }),
        Arms = () =>
        [
            Arms.Blade(reach: 6, height: 5, new MeleeWeapon { WindUp = 0.15f, UseFeedbacks = new SlamFeedback(4.6f) }, "Staff"),
            Arms.Launcher("Briars", Shots.AlongGround("Briars", ArtLibrary.Get("witch#shot"), windUp: 0.15f)),
        ],
    };
}
