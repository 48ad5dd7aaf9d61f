using System.Numerics;

namespace Engine;

/// <summary>A weapon that shoots. What has flown is used again.</summary>
public sealed class ProjectileWeapon : Weapon
{
    private readonly List<Projectile> _pool = [];

    /// <summary>Makes one projectile: an object with a <see cref="Projectile"/> and an area that hurts.</summary>
    public required Func<SceneObject> Projectile;

    /// <summary>Damage of a shot; below 0 leaves the projectile its own.</summary>
    public int Damage = -1;

    /// <summary>Where the shot leaves the weapon, seen from its object and to the right.</summary>
    public Vector2 Muzzle;

    /// <summary>Degrees above the horizon.</summary>
    public float Angle;

    /// <summary>Shoots to the left. The owner's facing decides it for enemies.</summary>
    public bool IsFlipped;

    public ProjectileWeapon()
    {
        Motion = "Shoot";
        WindUp = 0.15f;
    }

    protected override void Use()
    {
        if (Owner is { Type: CharacterType.AI }) IsFlipped = Owner.Facing == Facing.Left;
        var projectile = Take();
        var side = IsFlipped ? -1 : 1;
        projectile.Object.WorldPosition = Object.WorldPosition + Muzzle with { X = Muzzle.X * side };
        if (projectile.Area is { } area)
        {
            area.BelongTo(Owner);
            if (Damage >= 0) area.Damage = Damage;
        }
        var (sin, cos) = MathF.SinCos(Angle * MathF.PI / 180);
        projectile.Launch(new Vector2(cos * side, sin));
        projectile.Object.Active = true;
    }

    private Projectile Take()
    {
        foreach (var resting in _pool)
            if (!resting.Object.Active) return resting;
        var o = Projectile();
        o.Active = false;
        var made = o.Get<Projectile>() ?? o.Add(new Projectile());
        _pool.Add(made);
        Object.Scene!.Add(o);
        return made;
    }
}
