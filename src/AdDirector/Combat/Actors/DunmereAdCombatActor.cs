/*
 * Keeps a fighter's health, shield, charges and timed protection, and tells listeners through
 * callbacks when something happens to him. Damage goes through one method, which checks
 * protection, rolls the crit, empties the shield and only then touches health. Freezing and
 * protection are end times compared with Clock.Time, so they run out by themselves without a
 * countdown. ConfigureAdBoosters has to come before ResetHealth, which reads doubleHPActive while
 * it sets the maximum.
 */
namespace AdDirector;

/// <summary>A staged fighter, the hero or an enemy: his numbers, and what hits, healing and protection do to them.</summary>
public sealed partial class DunmereAdCombatActor : Component, IAdActor
{
    public const string HeroId = "hero";

    /// <summary>
    /// Floor in seconds for freeze and protection, so that a charge spent with a duration of zero
    /// still has some effect.
    /// </summary>
    private const float LeastDuration = 0.05f;

    public string? actorId;
    public int maximumHealth = 100, currentHealth = 100, maximumShield, currentShield;
    public int attack = 10;
    public float critPercent, leechPercent, burnPercent, regenPercent;
    public int arrows, frozenCharges, invincibleCharges;
    public float frozenDurationSeconds = 2, invincibleDurationSeconds = 2;
    public bool doubleDamageActive, doubleHPActive, doubleXPActive;
    public Action? onHit, onCrit, onLeech, onBurnTick, onDeath, onHeal;

    /// <summary>
    /// End times on Clock.Time. The -1 lies before any time from 0 on, so a new fighter is neither
    /// frozen nor protected.
    /// </summary>
    private double _frozenUntil = -1, _invulnerableUntil = -1;

    public string? ActorId => actorId;
    public SceneObject? Transform => IsDestroyed ? null : Object;
    public bool IsAlive => currentHealth > 0;
    public bool IsControlFrozen => Clock.Time < _frozenUntil;
    public bool IsInvulnerable => Clock.Time < _invulnerableUntil;

    /// <summary>The last tap on him has frozen him: there was ice left.</summary>
    public bool HasTakenTap { get; private set; }

    public DunmereAdDamageResult ApplyDamage(int baseDamage, bool allowCrit) => ApplyDamage(baseDamage, allowCrit, critPercent);

    /// <summary>The shield takes it first. Somebody who is dead already dies again.</summary>
    public DunmereAdDamageResult ApplyDamage(int baseDamage, bool allowCrit, float sourceCritPercent)
    {
        // A protected fighter still blinks and calls onHit, but no crit is rolled and shield and
        // health stay as they are. The result keeps baseDamage and reports 0 taken.
        if (IsInvulnerable)
        {
            ShowHit();
            return new(baseDamage, 0, 0, Crit: false, Killed: false);
        }
        // Negative damage counts as 0, so a hit can never heal or refill the shield.
        var damage = Math.Max(baseDamage, 0);
        var isCrit = allowCrit && DunmereAdCombatRules.RollCrit(sourceCritPercent);
        if (isCrit)
        {
            damage = DunmereAdCombatRules.ApplyCritMultiplier(damage);
            onCrit?.Invoke();
        }
        // With 5 shield, 20 health and 12 damage, the shield takes 5, health takes 7, and 13
        // health is left.
        var shieldDamage = Math.Min(currentShield, damage);
        // Capped at the health he has, so the result tells what was really lost: 10 damage past
        // the shield against 4 health reports 4.
        var healthDamage = Math.Min(Math.Max(currentHealth, 0), damage - shieldDamage);
        currentShield -= shieldDamage;
        currentHealth = Math.Max(currentHealth - healthDamage, 0);
        ShowHit();
        // Judged by the health after the hit and not by the change, so hitting a dead fighter
        // reports 0 health damage and still Killed, and calls onDeath once more.
        if (!IsAlive)
        {
            Thaw();
            PlayAnimation("death");
            onDeath?.Invoke();
        }
        return new(baseDamage, shieldDamage, healthDamage, isCrit, !IsAlive);
    }

    /// <summary>
    /// Called on the attacker, before the damage is dealt; ApplyDamage itself does not look at
    /// doubleDamageActive.
    /// </summary>
    public int ApplyDamageBoost(int damage) => Math.Max(doubleDamageActive ? damage * 2 : damage, 0);

    /// <summary>Never kills, and raises the dead.</summary>
    public void Heal(int amount)
    {
        if (amount == 0) return;
        // First held to maximumHealth, then raised to 1. With a maximum of 100, 95 plus 10 gives
        // 100, and 10 minus 30 gives 1. Any amount but 0 calls onHeal, even when health is full
        // already.
        currentHealth = Math.Max(Math.Min(currentHealth + amount, maximumHealth), 1);
        onHeal?.Invoke();
    }

    /// <summary>
    /// Fills both bars to their new maximum. The doubling is worked into the numbers here, so 50 hp
    /// become 100 with doubleHPActive, and switching the flag later changes nothing until the next
    /// call. The shield is not doubled.
    /// </summary>
    public void ResetHealth(int hp, int shield)
    {
        maximumShield = currentShield = Math.Max(shield, 0);
        maximumHealth = currentHealth = Math.Max(doubleHPActive ? hp * 2 : hp, 1);
        ResetLook();
    }

    public bool TryUseInvincible()
    {
        if (invincibleCharges <= 0 || !IsAlive) return false;
        invincibleCharges--;
        // Counted from now and not added to what is left: with 2 seconds, uses at 10 and at 11 end
        // at 13, and each costs a charge.
        _invulnerableUntil = Clock.Time + Math.Max(invincibleDurationSeconds, LeastDuration);
        ShowInvincibleField(true);
        return true;
    }

    /// <summary>Only pays for a freeze; the target's <see cref="FreezeFor"/> does the rest.</summary>
    public bool TryConsumeFreeze()
    {
        if (frozenCharges <= 0 || !IsAlive) return false;
        frozenCharges--;
        return true;
    }

    public void ConfigureId(string? id) => actorId = id;

    /// <summary>
    /// Negative charges become 0. Only the flags are set for the doublings; health follows at the
    /// next ResetHealth.
    /// </summary>
    public void ConfigureAdBoosters(
        int freezes, int protections, float freezeSeconds, float protectionSeconds, bool doubleDamage, bool doubleHP, bool doubleXP)
    {
        (doubleDamageActive, doubleHPActive, doubleXPActive) = (doubleDamage, doubleHP, doubleXP);
        (frozenCharges, invincibleCharges) = (Math.Max(freezes, 0), Math.Max(protections, 0));
        frozenDurationSeconds = Math.Max(freezeSeconds, LeastDuration);
        invincibleDurationSeconds = Math.Max(protectionSeconds, LeastDuration);
    }

    /// <summary>A tap on an enemy, live or replayed, freezes him.</summary>
    public void ReplayRecordedAdAction() => HasTakenTap = Scenes.Find<DunmereAdCombatWorld>()?.TryFreezeTarget(this) ?? false;

    protected override void OnPointerDown() => ReplayRecordedAdAction();

    protected override void OnCreated()
    {
        // Parts that were assigned beforehand are kept; the search by name only fills the empty
        // ones.
        visualRoot ??= Object.Find("Visual");
        groundAlignmentRoot ??= Object.Find("GroundAlignment");
        invincibleFieldRoot ??= Object.Find("InvincibleField");
        animator ??= Object.GetInChildren<AdAnimator>();
        _baseAnimatorSpeed = animator?.Speed ?? 1;
        // Needs visualRoot from above, because the combat box is measured from the renderers below
        // it.
        CreateColliders();
        CaptureSprites();
        ShowInvincibleField(false);
    }

    protected override void OnFrame()
    {
        EndHeldAnimations();
        // Only the picture is taken away here. The protection itself has already ended by the
        // clock, so the field may outlast it by up to a frame.
        if (invincibleFieldRoot is { Active: true } && !IsInvulnerable) ShowInvincibleField(false);
    }

    private void ShowHit()
    {
        onHit?.Invoke();
        PlayHitBlink();
    }
}

/// <summary>
/// Works on null too, which counts as not fighting, and a true answer lets the caller use the
/// fighter without a null check of his own.
/// </summary>
internal static class AdFighters
{
    /// <summary>He is there, and alive.</summary>
    public static bool IsFighting([NotNullWhen(true)] this DunmereAdCombatActor? actor) => actor is { IsDestroyed: false, IsAlive: true };
}
