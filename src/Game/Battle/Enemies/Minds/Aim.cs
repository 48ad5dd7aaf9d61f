namespace Dunmere;

/// <summary>Points the weapon in hand at the place where the hero will be when a shot of that speed arrives.</summary>
public sealed class Aim(float speed) : BrainAction
{
    public override void Act(Brain brain)
    {
        if (brain.Weapons?.Current is not ProjectileWeapon weapon || Targets.Player is not { } hero) return;
        var side = brain.Character.Side;
        var way = hero.Box.Middle - brain.Object.WorldPosition - weapon.Muzzle with { X = weapon.Muzzle.X * side };
        var comes = MathF.Max(0, -side * (hero.Get<Body>()?.Velocity.X ?? 0));
        var ahead = MathF.Max(1, way.X * side * speed / (speed + comes));
        weapon.Angle = float.RadiansToDegrees(MathF.Atan2(way.Y, ahead));
    }
}
