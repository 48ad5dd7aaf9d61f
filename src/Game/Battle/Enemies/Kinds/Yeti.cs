using System.Numerics;

namespace Dunmere;

/// <summary>
/// The master of the summit. He greets the hero with a snowball, pounds him with both fists, and bumps him off with his
/// belly to have room for the next one.
/// </summary>
public static class Yeti
{
    public static EnemyKind Kind { get; } = new("yeti")
    {
        Size = new Vector2(4.2f, 6.4f),
        Voice = 0.9f,
        Speed = 3,
        Medal = new Portrait(0x2E97F2, Middle: new(214, 146), Across: 290, "head", "face"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Throw", Reach: 12, Seconds: 1),
            new("Fists", Reach: 2.1f, Seconds: 1.5f),
            new("Fists", Reach: 2.1f, Seconds: 3) { Blows = 7 },
            new("Belly", Reach: 3, Seconds: 1)),
        Arms = () =>
        [
            Arms.Blade(reach: 5.4f, height: 5, new MeleeWeapon { WindUp = 0.17f, UseFeedbacks = new SlamFeedback(3.8f) }, "Fists"),
            Arms.Body(new Vector2(4.8f, 4), new BodyAttack { Move = new Ram(speed: 14, shove: 7), Motion = "Ram", WindUp = 0 }, "Belly"),
            Arms.Launcher("Throw", new() { Projectile = Snow, Muzzle = new(2, 4.6f), Angle = -18, WindUp = 0.55f }),
        ],
    };

    private static SceneObject Snow() => Shots.Create("Snow", FighterArt.Snow, height: 1.1f, new Projectile
    {
        Speed = 17,
        Seconds = 1.2f,
        HitFeedbacks = Shots.Splinters(FighterArt.Snow, size: 0.35f),
    });
}
