/*
 * Holds the numbers of his blows, projectiles and extra arrows, and derives from them what a fight
 * asks for: reach, damage and the points where things start or land. Damage is worked out at each
 * reading, so a change to attack counts at once. Extra arrows draw on the arrows count only if
 * extraArrowConsumesArrows is set.
 */
namespace AdDirector;

/// <summary>How he attacks: by hand or with a projectile, and with the extra arrows that the viewer's hand shoots.</summary>
public sealed partial class DunmereAdCombatActor
{
    public Vector2 impactLocalOffset = new(0, 0.8f);
    public float attackImpactDelay = 0.22f;
    public float attackInterval = 1;

    /// <summary>The reach of a projectile; a blow lands at <see cref="meleeSurfaceGap"/>.</summary>
    public float attackRange = 1.35f;

    public float delayBeforeAttack;
    public float meleeSurfaceGap = 0.15f;
    public Template? projectilePrefab;
    public Vector2 projectileLocalOffset = new(0, 0.8f);
    public float projectileSpeed = 12;
    public Template? extraArrowProjectilePrefab;
    public Vector2 extraArrowLocalOffset = new(0, 0.85f);
    public float extraArrowProjectileSpeed = 12;
    public float extraArrowRange = 6;

    /// <summary>At 0 an arrow hits as hard as he does.</summary>
    public int extraArrowDamage = 25;

    public bool extraArrowConsumesArrows = true;

    public float AttackImpactDelay => attackImpactDelay;
    public float AttackInterval => attackInterval;
    public float AttackRange => attackRange;
    public float DelayBeforeAttack => delayBeforeAttack;
    public Template? ProjectilePrefab => projectilePrefab;
    public float ProjectileSpeed => projectileSpeed;
    public Template? ExtraArrowProjectilePrefab => extraArrowProjectilePrefab;
    public float ExtraArrowProjectileSpeed => extraArrowProjectileSpeed;
    public float ExtraArrowRange => extraArrowRange;
    public bool ExtraArrowConsumesArrows => extraArrowConsumesArrows;
    public bool HasProjectileAttack => projectilePrefab is not null;
    /// <summary>
    /// The prefab alone decides: with one he attacks from attackRange, 1.35 by default, and without
    /// one from 0.15, whatever attackRange says.
    /// </summary>
    public float AttackSurfaceGap => HasProjectileAttack ? attackRange : meleeSurfaceGap;
    public int AttackDamage => ApplyDamageBoost(attack);
    /// <summary>
    /// The boost comes after the choice, so an arrow that falls back on attack is boosted once.
    /// </summary>
    public int ExtraArrowDamage => ApplyDamageBoost(extraArrowDamage > 0 ? extraArrowDamage : attack);
    public bool CanFireExtraArrow => extraArrowProjectilePrefab is not null && (!extraArrowConsumesArrows || arrows > 0);
    public Vector2 ImpactPoint => ToWorld(impactLocalOffset);
    public Vector2 ProjectileSpawnPoint => ToWorld(projectileLocalOffset);
    public Vector2 ExtraArrowSpawnPoint => ToWorld(extraArrowLocalOffset);

    /// <summary>
    /// Checks and takes the arrow in one call; on false the count is unchanged, so it can't fall
    /// below 0 here.
    /// </summary>
    public bool TryConsumeExtraArrow()
    {
        if (!CanFireExtraArrow) return false;
        if (extraArrowConsumesArrows) arrows--;
        return true;
    }

    /// <summary>
    /// Offsets are local to the first root that is set: the ground alignment, then the visual, then
    /// the actor's own object.
    /// </summary>
    private Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, (groundAlignmentRoot ?? visualRoot ?? Object).WorldMatrix);
}
