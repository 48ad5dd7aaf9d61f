using System.Numerics;

namespace Engine;

/// <summary>
/// What a fighter can take. A blow always goes the same way: is it ignored, how hard is it, what takes it, the record,
/// the hit event with the health as it came out (who listens may heal and so prevent the death), no less than 0, moments
/// of safety, the damage event, the pictures, the bar, and last the question of death. A game adds its own rules by
/// overriding the steps.
/// </summary>
public class Health : Component
{
    private float _safe;

    public int Current = 10, Initial = 10, Maximum = 10;

    /// <summary>Nothing hurts while one of these is set.</summary>
    public bool IsInvulnerable, IsTemporarilyInvulnerable, IsImmune;

    /// <summary>The moments after a hit in which no other one counts.</summary>
    public bool IsInvulnerableAfterDamage => _safe > 0;

    /// <summary>Played for a hit, and for the death.</summary>
    public Feedback? DamageFeedbacks, DeathFeedbacks;

    /// <summary>The intensity of the feedback is the damage; otherwise it is 1.</summary>
    public bool IntensityFollowsDamage = true;

    /// <summary>How far a hit throws its victim, in units; 0 for what stands like a rock.</summary>
    public float KnockbackDistance = 0.23f;

    public HealthBar? Bar;

    public Character? Character { get; private set; }

    /// <summary>A hit has taken its health; <see cref="Current"/> may be below 0 here.</summary>
    public event Action? WasHit;

    /// <summary>A hit was ignored or did no harm.</summary>
    public event Action? HitForNothing;

    public event Action<DamageTaken>? DamageTaken;
    public event Action? Died;

    protected internal override void OnCreated()
    {
        Character = Object.GetInParents<Character>();
        Bar ??= Object.GetInChildren<HealthBar>();
        Initialise();
    }

    /// <summary>Being switched on refills the health.</summary>
    protected internal override void OnEnabled()
    {
        _safe = 0;
        Current = Initial;
        UpdateHealthBar(false);
    }

    protected virtual void Initialise() => Current = Initial;

    protected internal override void OnPhysicsStep() => _safe = MathF.Max(0, _safe - Clock.DeltaTime);

    /// <summary>A plain hit, as weapons deal it.</summary>
    public void Damage(int damage, SceneObject? instigator, float flicker, float invulnerability, Vector2 direction) =>
        Take(new Hit(damage, instigator, flicker, invulnerability, direction) { Feedback = DamageFeedbacks });

    protected void Take(Hit hit)
    {
        if (hit.Damage <= 0 || IsInvulnerable || IsTemporarilyInvulnerable || IsImmune || IsInvulnerableAfterDamage)
        {
            Listeners.Tell(HitForNothing);
            return;
        }
        if (!IsActiveAndEnabled || (Current <= 0 && Initial != 0)) return;

        Strengthen(ref hit);
        var before = Current;
        Absorb(hit);
        Record(hit, before);
        Listeners.Tell(WasHit);
        Current = Math.Max(0, Current);

        _safe = MathF.Max(_safe, hit.Invulnerability);
        Listeners.Tell(DamageTaken, new(this, hit));
        ShowHit(hit);
        UpdateHealthBar(true);

        if (Current > 0 || Survives(hit)) return;
        Current = 0;
        if (Character is { Type: CharacterType.Player }) LevelManager.PlayerDied(this);
        else Kill();
    }

    /// <summary>May make the hit harder.</summary>
    protected virtual void Strengthen(ref Hit hit) { }

    /// <summary>Takes the damage off; what stands before the health takes it first.</summary>
    protected virtual void Absorb(in Hit hit) => Current -= hit.Damage;

    protected virtual void Record(in Hit hit, int before) { }

    /// <summary>The last chance of somebody without health. True when he lives on.</summary>
    protected virtual bool Survives(in Hit hit) => false;

    private void ShowHit(in Hit hit)
    {
        if (Character is { } character)
        {
            character.Animator?.SetTrigger("Damage");
            if (hit.Direction.X != 0 && KnockbackDistance > 0 && character.Condition == ConditionState.Normal)
                Get<Body>()?.Throw(KnockbackDistance * hit.Direction.X * (hit.IsStrong ? 1.9f : 1), 0.14f);
        }
        hit.Feedback?.Play(Object.WorldPosition, IntensityFollowsDamage ? hit.Damage : 1);
    }

    /// <summary>Ends the life at once, whatever protects it.</summary>
    public virtual void Kill()
    {
        if (Character is { IsAlive: false }) return;
        Current = 0;
        UpdateHealthBar(false);
        DeathFeedbacks?.Play(Object.WorldPosition);
        if (Character is not null) Character.Die();
        else Object.Active = false;
        Listeners.Tell(Died);
    }

    public virtual void ResetHealthToMaxHealth()
    {
        Current = Maximum;
        UpdateHealthBar(false);
    }

    /// <summary>Renews the bar. Only with <paramref name="show"/> does a hidden one appear.</summary>
    public virtual void UpdateHealthBar(bool show)
    {
        if (Maximum >= 1) Bar?.Set(Current, Maximum, show);
    }
}
