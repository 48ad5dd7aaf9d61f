using System.Numerics;

namespace Dunmere;

/// <summary>The weapons that fighters carry, as objects of their own.</summary>
public static class Arms
{
    /// <summary>A weapon for the hand, which hurts up to a distance before its owner.</summary>
    public static SceneObject Blade(float reach, float height, MeleeWeapon weapon, string name = "Weapon") => new(name)
    {
        Components = { weapon },
        Children =
        {
            new SceneObject("Blade")
            {
                Components =
                {
                    new Collider { IsTrigger = true, Offset = new Vector2(reach / 2, height / 2), Size = new Vector2(reach, height) },
                    new DamageOnTouch(),
                },
            },
        },
    };

    /// <summary>Anything that shoots, spits or throws.</summary>
    public static SceneObject Launcher(string name, ProjectileWeapon weapon) => new(name) { Components = { weapon } };

    /// <summary>An attack with the whole body, which hurts in a box of that size.</summary>
    public static SceneObject Body(Vector2 size, BodyAttack attack, string name = "Weapon") => new(name)
    {
        Components = { attack },
        Children =
        {
            new SceneObject("Body")
            {
                Components = { new Collider { IsTrigger = true, Offset = new Vector2(0, size.Y / 2), Size = size }, new DamageOnTouch() },
            },
        },
    };
}
