using System.Numerics;

namespace Dunmere;

/// <summary>The snail with the gun on its back: its balls go high up and fall on whoever has come close.</summary>
public static class Mortar
{
    public static EnemyKind Kind { get; } = new("mortar")
    {
        Size = new Vector2(2.6f, 2.3f),
        Body = BodySound.Metal,
        Speed = 0.8f,
        Medal = new Portrait(0x2E97F2, Middle: new(150, 334), Across: 330, "head", "face"),
        Mind = () => Minds.Fighter(sight: 15, reach: 10),
        Arms = () => [Arms.Launcher("Gun", Gun())],
    };

    /// <summary>Shot this steeply, the ball comes down where a swordsman stands.</summary>
    private static ProjectileWeapon Gun() => new()
    {
        Projectile = Ball,
        Muzzle = new Vector2(0.4f, 2.9f),
        Angle = 76,
        WindUp = 0.05f,
        UseFeedbacks = new SoundFeedback(Sounds.Thud),
    };

    private static SceneObject Ball() => Shots.Create("Ball", ArtLibrary.Get("mortar#shot"), height: 0.8f, new Projectile
    {
        Speed = 13,
        Gravity = 26,
        Seconds = 3,
        HitFeedbacks = new FlareFeedback(FlareArt.Dust, FlareKind.Dust, count: 4, size: 1.3f),
    });
}
