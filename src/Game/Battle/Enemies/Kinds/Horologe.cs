using System.Numerics;

namespace Dunmere;

/// <summary>The clock that keeps the last door. It strikes three, then six, and rolls a cog at the hero in between.</summary>
public static class Horologe
{
    public static EnemyKind Kind { get; } = new("horologe")
    {
        Size = new Vector2(3.8f, 6.4f),
        Voice = 1.21f,
        Body = BodySound.Metal,
        Speed = 2.2f,
        Medal = new Portrait(0x3FB8B0, Middle: new(274, 154), Across: 320, "bells", "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Cog", Reach: 10, Seconds: 1.2f),
            new("Hand", Reach: 2.8f, Seconds: 1.6f) { Blows = 2 },
            new("Cog", Reach: 10, Seconds: 1.2f) { HopsBack = 3 },
            new("Hand", Reach: 2.8f, Seconds: 2.4f) { Blows = 3 }),
        Arms = () =>
        [
            Arms.Blade(reach: 6.2f, height: 5, new MeleeWeapon { WindUp = 0.15f, UseFeedbacks = new PunchFeedback(4.8f, 2.2f) }, "Hand"),
            Arms.Launcher("Cog", Shots.AlongGround("Cog", ArtLibrary.Get("horologe#shot"), windUp: 0.15f)),
        ],
    };
}
