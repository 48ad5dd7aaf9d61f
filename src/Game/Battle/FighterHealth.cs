using System.Numerics;

namespace Dunmere;

/// <summary>Lets a fighter live on who has just lost his last health.</summary>
public interface ISecondWind
{
    bool TrySecondWind(FighterHealth health);
}

/// <summary>
/// The health of a fighter by the rules of this game: a shield takes damage first, the hero strikes critical blows, and
/// the last blow is remembered for whoever wants to answer it.
/// </summary>
public sealed class FighterHealth : Health
{
    private const float CritFactor = 1.3f;

    public int CurrentShield, InitialShield, MaximumShield;

    public Feedback? HighDamageFeedbacks, LeechDamageFeedbacks, CritFeedbacks;

    /// <summary>Damage of the last hit, critical or not.</summary>
    public int LastDamage { get; private set; }
    public int LastHealthBeforeDamage { get; private set; }

    /// <summary>What of it the shield did not take.</summary>
    public int LastHealthDamage { get; private set; }
    public bool LastDamageCanLeech { get; private set; }
    public Vector2 LastDamageDirection { get; private set; }

    /// <summary>The hero's own: no blow against it is critical.</summary>
    public bool isPlayer;

    public HealthBar? ShieldBar;
    public Vector2 ShieldBarOffset = new(0, -0.25f);

    /// <summary>Somebody is about to die by the hand of this object, if it is known.</summary>
    public event Action<SceneObject?>? OnLethalDamage;

    public void DamageByFire(int damage, SceneObject? instigator, float flicker, float invulnerability, Vector2 direction) =>
        Take(new Hit(damage, instigator, flicker, invulnerability, direction) { IsTick = true, Feedback = HighDamageFeedbacks });

    public void DamageByLeech(int damage, SceneObject? instigator, float flicker, float invulnerability, Vector2 direction) =>
        Take(new Hit(damage, instigator, flicker, invulnerability, direction) { IsTick = true, Feedback = LeechDamageFeedbacks });

    /// <summary>Rolls the hero's chance of a critical blow.</summary>
    public static bool IsCrit()
    {
        var chance = Logic.SkillV2CritPercent + Logic.Crit + Logic.CritHelmet + Logic.CritExtraCoef + Logic.GlamourCritPercent;
        return Chance.Range(0, 100) < Math.Clamp(SingleMath.Round(chance), 0, 100);
    }

    /// <summary>Takes damage off the shield and then off the health; gives what reached the health.</summary>
    public int ApplyShieldedDamage(int damage)
    {
        if (damage >= 1 && CurrentShield >= 1)
        {
            var absorbed = Math.Min(CurrentShield, damage);
            CurrentShield -= absorbed;
            damage -= absorbed;
        }
        if (damage >= 1) Current -= damage;
        return damage;
    }

    protected override void Strengthen(ref Hit hit)
    {
        // The dice fall for every blow, also where they change nothing: the order of draws stays the same.
        if (hit.IsTick || !IsCrit() || isPlayer) return;
        hit.Damage = (int)(hit.Damage * CritFactor);
        hit.IsStrong = true;
        CritFeedbacks?.Play(Object.WorldPosition);
    }

    protected override void Absorb(in Hit hit) => ApplyShieldedDamage(hit.Damage);

    protected override void Record(in Hit hit, int before)
    {
        LastDamage = hit.Damage;
        LastHealthBeforeDamage = before;
        LastDamageDirection = hit.Direction;
        LastDamageCanLeech = !hit.IsTick;
        LastHealthDamage = Math.Max(0, before - Math.Max(Current, 0));
    }

    protected override bool Survives(in Hit hit)
    {
        if (Object.Get<Player>() is not null)
            for (var o = Object; o is not null; o = o.Parent)
                if (o.Get<ISecondWind>()?.TrySecondWind(this) == true) return true;
        OnLethalDamage?.Invoke(hit.Instigator.Exists() ? hit.Instigator : null);
        return false;
    }

    protected override void Initialise()
    {
        base.Initialise();
        CurrentShield = InitialShield;
    }

    public override void ResetHealthToMaxHealth()
    {
        if (MaximumShield >= 1) CurrentShield = MaximumShield;
        base.ResetHealthToMaxHealth();
    }

    public override void UpdateHealthBar(bool show)
    {
        base.UpdateHealthBar(show);
        if (ShieldBar is null) return;
        if (Bar is not null) ShieldBar.Object.Position = Bar.Object.Position + ShieldBarOffset;
        ShieldBar.Object.Active = MaximumShield > 0;
        if (MaximumShield < 1) return;
        ShieldBar.IsAlwaysVisible = true;
        ShieldBar.Set(CurrentShield, MaximumShield, show);
    }
}
