/*
 * SpawnProjectile fixes the arrival time from the distance at launch, and UpdateProjectile then
 * places the object by the share of that time gone by. Because the aim is read anew at each
 * update, a moving target bends the path but doesn't change the arrival.
 */
namespace AdDirector;

/// <summary>Projectiles never miss: the time of their arrival is fixed when they leave, and they follow their target until then.</summary>
public sealed partial class DunmereAdCombatWorld
{
    private const int WarmProjectiles = 2;

    private readonly AdPool _projectiles;

    /// <summary>
    /// Once the defender is gone, the aim falls back to the point stored at launch.
    /// </summary>
    private static Vector2 AimOf(PendingImpact pending) => pending.defender.Alive()?.ImpactPoint ?? pending.projectileTarget;

    private static void UpdateProjectile(PendingImpact pending, float elapsed)
    {
        if (!pending.projectile.Exists()) return;
        // Leaving at 2 and arriving at 2.5 gives a share of 0.5 at 2.25. The small minimum
        // prevents a division by zero when start and target coincide.
        var share = (elapsed - pending.projectileStartTime) / Math.Max(pending.impactTime - pending.projectileStartTime, 0.0001f);
        var way = AimOf(pending) - pending.projectileStart;
        pending.projectile.WorldPosition = pending.projectileStart + Math.Clamp(share, 0, 1) * way;
        if (way.LengthSquared() > 0.0001f) pending.projectile.Rotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
    }

    private void SpawnProjectile(PendingImpact pending, float elapsed)
    {
        using var scope = AdProfiler.Scope("AdDirector.CombatWorld.SpawnProjectile");
        (pending.projectileStartTime, pending.projectileTarget) = (elapsed, AimOf(pending));
        var distance = Vector2.Distance(pending.projectileStart, pending.projectileTarget);
        pending.impactTime = elapsed + distance / Math.Max(pending.projectileSpeed, 0.01f);
        var projectile = pending.projectile = _projectiles.Take(pending.projectilePrefab!);
        PlaySound(_settings.projectileShotSoundId);
        projectile.SetParent(Object, keepWorldPlace: false);
        projectile.Rotation = 0;
        // Placed and turned before it is activated, so that it doesn't show up where its last
        // flight ended.
        UpdateProjectile(pending, elapsed);
        projectile.Active = true;
    }

    private void WarmupProjectiles(DunmereAdCombatActor actor)
    {
        _projectiles.Warm(actor.ProjectilePrefab, WarmProjectiles);
        _projectiles.Warm(actor.ExtraArrowProjectilePrefab, WarmProjectiles);
    }
}
