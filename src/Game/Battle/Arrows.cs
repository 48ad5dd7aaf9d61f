/*
 * Builds projectiles as scene objects that share one layout from Make: a trigger collider, damage
 * on touch, a Projectile that flies, a DetectSide, and a child with the picture. Each factory call
 * makes a new object and sets only speed, lifetime, size, art and hit effect. DetectSide then
 * works during the first physics steps, flipping the object to match its flight.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>What is shot and thrown.</summary>
public static class Arrows
{
    public static SceneObject OfHero() => Make("Arrow", new DetectSide { isPlayer = true }, new Projectile { Speed = 26, Seconds = 1.4f });

    public static SceneObject OfEnemy() => Make("EnemyArrow", new DetectSide(), new Projectile { Speed = 15, Seconds = 1.8f });

    /// <summary>The ball of a gun. Shot steeply, it comes down where a swordsman stands.</summary>
    public static SceneObject Ball() =>
        Make("Ball", new DetectSide(), new Projectile
        {
            Speed = 13, Gravity = 26, Seconds = 3, HitFeedbacks = new FlareFeedback(FlareArt.Dust, FlareKind.Dust, count: 4, size: 1.3f),
        },
            FighterArt.Ball, 0.8f);

    /// <summary>Runs along the ground, so its muzzle must be <see cref="WaveHeight"/> above it.</summary>
    public static SceneObject Wave()
    {
        var o = Make("Wave", new DetectSide(), new Projectile { Speed = 10, Seconds = 1.15f }, FighterArt.Wave, 1.4f);
        // Lowers the picture alone by 0.9, so that it touches the ground while the object and its
        // collider fly at muzzle height. A muzzle at another height would leave the picture
        // floating or sunk.
        o.Children[0].Position = new Vector2(0, -WaveHeight);
        return o;
    }

    public const float WaveHeight = 0.9f, EmberSpeed = 14;

    public static SceneObject Ember() =>
        Make("Ember", new DetectSide(),
            new Projectile { Speed = EmberSpeed, Seconds = 1.1f, PassesGround = true, HitFeedbacks = Splinters(FighterArt.Flame, 0.5f) },
            FighterArt.Ember, 0.6f);

    public static SceneObject Bubble() =>
        Make("Bubble", new DetectSide(), new Projectile { Speed = 8, Seconds = 1.6f, HitFeedbacks = Splinters(FighterArt.Drop, 1) },
            FighterArt.Foam, 1);

    public static SceneObject Snow() =>
        Make("Snow", new DetectSide(), new Projectile { Speed = 17, Seconds = 1.2f, HitFeedbacks = Splinters(FighterArt.Snow, 0.35f) },
            FighterArt.Snow, 1.1f);

    private static FlareFeedback Splinters(Art art, float size) => new(art, FlareKind.Splinter, count: 6, size: size);

    /// <summary>
    /// Without a picture the art is the plain arrow, and the default height of 0.3 suits it. The
    /// height sizes only the collider, which is 1 wide in each case, so bigger art needs its own
    /// value.
    /// </summary>
    private static SceneObject Make(string name, DetectSide side, Projectile flight, Art? picture = null, float height = 0.3f) => new(name)
    {
        Components =
        {
            new Collider { IsTrigger = true, IsSwept = true, Size = new Vector2(1, height) },
            new DamageOnTouch(),
            flight,
            side,
        },
        Children =
        {
            new SceneObject("Picture") { Components = { new SpriteRenderer { Sprite = new Sprite(name, picture ?? FighterArt.Arrow) } } },
        },
    };
}

/// <summary>Turns an arrow the way it flies, and gives the hero's arrows the power of his bow.</summary>
public sealed class DetectSide : Component
{
    private int _steps;
    private float _startX;

    /// <summary>An arrow of the hero.</summary>
    public bool isPlayer;

    /// <summary>
    /// Starts the measuring anew at each enabling. The bow's power is read here too, so a change of
    /// bow reaches the arrow only when it is enabled again.
    /// </summary>
    protected override void OnEnabled()
    {
        _steps = 5;
        _startX = 0;
        if (isPlayer && Get<DamageOnTouch>() is { } area) area.Damage = DataManager.GetBowPower(Logic.Bow).Power;
    }

    protected override void OnPhysicsStep()
    {
        if (_steps == 0) return;
        // The start is taken in the first physics step, so being placed after enabling does not
        // count as flight.
        if (_steps == 5) _startX = Object.WorldPosition.X;
        // Shot left from x = 10, it faces right in the first step, where both values are equal,
        // and is mirrored once x is below 10. After five steps the side stays fixed.
        Object.Scale = new Vector2(_startX > Object.WorldPosition.X ? -1 : 1, 1);
        _steps--;
    }
}
