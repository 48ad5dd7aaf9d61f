using System.Numerics;

namespace Dunmere;

/// <summary>The Horned King: a spell from afar, the blade, the horns, and two rages of which the second is the longer.</summary>
public static class King
{
    public static EnemyKind Kind { get; } = new("king")
    {
        Size = new Vector2(4.4f, 6.6f),
        Voice = 0.75f,
        Speed = 2.6f,
        Medal = new Portrait(0xF0475C, Middle: new(352, 220), Across: 520, "head", "face", "crown"),
        Mind = () => Minds.Champion(
            sight: 12,
            new("Spell", Reach: 11, Seconds: 1.2f),
            new("Blade", Reach: 2.6f, Seconds: 2.2f) { Blows = 3 },
            new("Horns", Reach: 3, Seconds: 1.2f),
            new("Spell", Reach: 11, Seconds: 1.2f),
            new("Blade", Reach: 2.6f, Seconds: 2.6f) { Blows = 4 }),
        // Who has come for the princess doesn't look at coins.
        Finish = static king => king.Get<HitFeel>()!.Coins = 0,
        Arms = () =>
        [
            Arms.Blade(reach: 6.6f, height: 5, new MeleeWeapon { WindUp = 0.13f, UseFeedbacks = new SlamFeedback(4.8f) }, "Blade"),
            Arms.Body(new Vector2(5.4f, 4), Gore(), "Horns"),
            Arms.Launcher("Spell", new() { Projectile = Curse, Muzzle = new(2, 2.6f), ReadyMotion = "Conjure", WindUp = 0.14f }),
        ],
    };

    private static BodyAttack Gore() => new() { Move = new Ram(speed: 16, shove: 4), ReadyMotion = "Lower", Motion = "Ram", WindUp = 0 };

    private static SceneObject Curse() => Shots.Create("Curse", ArtLibrary.Get("king#shot"), height: 1, new Projectile
    {
        Speed = 15,
        Seconds = 1.1f,
        HitFeedbacks = Shots.Splinters(FighterArt.Spark, size: 0.5f),
    });
}
