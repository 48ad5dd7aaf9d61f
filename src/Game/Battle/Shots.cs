using System.Numerics;

namespace Dunmere;

/// <summary>What all that is shot and thrown has in common. Who shoots a thing says what it is.</summary>
public static class Shots
{
    private const float WaveHeight = 0.9f;

    /// <param name="picture">Drawn round its middle, on its way to the right.</param>
    /// <param name="height">Of what hurts, in units.</param>
    public static SceneObject Create(string name, Art picture, float height, Projectile flight, bool isHeros = false) => new(name)
    {
        Components =
        {
            new Collider { IsTrigger = true, IsSwept = true, Size = new Vector2(1, height) },
            new DamageOnTouch(),
            flight,
            new DetectSide { isPlayer = isHeros },
        },
        Children = { new SceneObject("Picture") { Components = { new SpriteRenderer { Sprite = new Sprite(name, picture) } } } },
    };

    /// <summary>A blow on the ground that sends something running along it.</summary>
    /// <param name="picture">Drawn round the middle of its foot.</param>
    public static ProjectileWeapon AlongGround(string name, Art picture, float windUp) => new()
    {
        Projectile = () =>
        {
            var wave = Create(name, picture, height: 1.4f, new Projectile { Speed = 10, Seconds = 1.15f });
            wave.Children[0].Position = new Vector2(0, -WaveHeight);
            return wave;
        },
        Muzzle = new Vector2(2, WaveHeight),
        Motion = "Strike",
        WindUp = windUp,
        UseFeedbacks = new SlamFeedback(reach: 2.5f),
    };

    /// <summary>The pieces into which a shot bursts.</summary>
    public static Feedback Splinters(Art piece, float size) => new FlareFeedback(piece, FlareKind.Splinter, count: 6, size: size);
}
