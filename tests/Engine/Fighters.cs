/*
 * Builds the scene objects that the fight and health tests share, laid out so that the numbers in
 * the tests can be worked out by hand. The ground lies at height 0 and a fighter's position is the
 * middle of his feet. Make puts together a whole fighter and hangs a Weapon with its Blade below
 * him on request.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>Small fights for tests: a floor, a hero and his enemies, each one unit wide and two high.</summary>
internal static class Fighters
{
    /// <summary>
    /// The collider is one unit thick and ends at height 0. From -4 to 6 it gets the middle 1 and
    /// the width 10.
    /// </summary>
    public static SceneObject Floor(float left = -50, float right = 50) =>
        new("floor") { Components = { new Collider { Offset = new((left + right) / 2, -0.5f), Size = new(right - left, 1) } } };

    /// <summary>
    /// Here x is the left side, not the middle: Wall(4) fills 4 to 5 and stands four units high.
    /// </summary>
    public static SceneObject Wall(float x) =>
        new("wall") { Components = { new Collider { Offset = new(x + 0.5f, 2), Size = new(1, 4) } } };

    public static SceneObject Make(string name, float x, CharacterType type, int health, Weapon? weapon = null, Brain? brain = null)
    {
        var o = new SceneObject(name)
        {
            Position = new(x, 0),
            Components =
            {
                new Collider { Offset = new(0, 1), Size = new(1, 2) },
                new Character { Type = type, InitialFacing = type == CharacterType.Player ? Facing.Right : Facing.Left },
                new HorizontalMovement { Speed = 5 },
                new Body(),
                new WeaponHandler(),
                new Health { Initial = health, Maximum = health },
            },
            Children =
            {
                new SceneObject("Model")
                {
                    Components =
                    {
                        new Animator
                        {
                            Motions = [new("Idle", 1) { Loops = true }, new("Death", 0.5f) { Stays = true, Rank = 9 }, new("Strike", 0.4f)],
                        },
                    },
                },
            },
        };
        // The blade is a child of the weapon, not of the fighter. Without a weapon he still has a
        // WeaponHandler.
        if (weapon is not null) o.Children.Add(new SceneObject("Weapon") { Components = { weapon }, Children = { Blade() } });
        if (brain is not null) o.Add(brain);
        return o;
    }

    /// <summary>
    /// Reaches from 0.25 to 1.75 ahead and from 0.5 to 1.5 in height.
    /// </summary>
    public static SceneObject Blade() => new("Blade")
    {
        Components = { new Collider { IsTrigger = true, Offset = new(1, 1), Size = new(1.5f, 1) }, new DamageOnTouch { Damage = 10 } },
    };

    public static SceneObject Arrow() => new("Arrow")
    {
        Components =
        {
            new Collider { IsTrigger = true, IsSwept = true, Size = new(0.5f, 0.1f) },
            new DamageOnTouch { Damage = 7 },
            new Projectile(),
        },
    };

    /// <summary>
    /// Only for objects that have the component; without it the result fails where it is used.
    /// </summary>
    public static Health Health(this SceneObject o) => o.Get<Health>()!;
    public static Character Character(this SceneObject o) => o.Get<Character>()!;
}
