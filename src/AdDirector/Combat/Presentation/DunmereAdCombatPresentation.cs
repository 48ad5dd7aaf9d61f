/*
 * Turns the results of a fight into floating texts over the fighters and ties each fighter to his
 * health bar. The Present methods drop empty results and choose kind, template and direction; all
 * of them end in SpawnFloatingText, which takes a text from the pool, places it and starts it.
 * Warmup fills the pool beforehand and works only once. A root given through UseRoot must come
 * before the first text, because spawning creates one of its own if none is set.
 */
using static AdDirector.DunmereAdFloatingTextKind;

namespace AdDirector;

public enum DunmereAdFloatingTextKind { Hit, Crit, CritDamage, Burn, Heal, Leech, LeechHeal, ShieldHit }

/// <summary>Shows what a staged fight works out: the numbers over the fighters, and their bars.</summary>
public sealed class DunmereAdCombatPresentation : Component
{
    private const string CritText = "CRIT", LeechText = "LEECH";

    public SceneObject? uiRoot;
    public Vector2 floatingTextOffset = new(0, 1.75f);
    public string heroActorId = DunmereAdCombatActor.HeroId;

    /// <summary>Stands in for the others that aren't set, but for those of leech.</summary>
    public Template? hitTextPrefab;

    public Template? heroHitTextPrefab, enemyHitTextPrefab, shieldHitTextPrefab;
    public Template? critTextPrefab, critDamageTextPrefab, burnTextPrefab, healTextPrefab;
    public Template? leechTextPrefab, leechEnemyTextPrefab, leechHealTextPrefab;
    public int floatingTextWarmupCount = 4;
    public float duplicateLeechTextSuppressSeconds = 0.08f;

    private readonly HashSet<DunmereAdCombatActor> _actorsWithBar = [];
    /// <summary>
    /// The time of the last leech text for each actor and rounded place, read by PresentLeech to
    /// drop doubles.
    /// </summary>
    private readonly Dictionary<(string Actor, Vector2 Place), double> _lastLeechTextAt = [];
    private readonly AdPool _floatingTextPool;
    private bool _warmedUp;

    public DunmereAdCombatPresentation() => _floatingTextPool = new AdPool(this, "AdFloatingTextPool", "AdDirector.FloatingText.Create");

    public void UseRoot(SceneObject? root) => uiRoot ??= root;

    public void Warmup()
    {
        // A count of 0 or less returns before the flag is set, so a later call with a proper count
        // can still warm the pool.
        if (_warmedUp || floatingTextWarmupCount <= 0) return;
        _warmedUp = true;
        Template?[] numbers =
        [
            hitTextPrefab, heroHitTextPrefab, enemyHitTextPrefab, shieldHitTextPrefab, critDamageTextPrefab, burnTextPrefab,
            healTextPrefab, leechEnemyTextPrefab, leechHealTextPrefab,
        ];
        foreach (var template in numbers) Warm(template, "-9999");
        Warm(critTextPrefab, CritText);
        Warm(leechTextPrefab, LeechText);

        void Warm(Template? template, string sample) =>
            _floatingTextPool.Warm(template, floatingTextWarmupCount, text => Floating(text).WarmupForPool(sample));
    }

    /// <summary>Wakes the bar that he brings along.</summary>
    public void RegisterActor(DunmereAdCombatActor? actor)
    {
        // Add returns false for an actor already known, so his bar is woken and bound only the
        // first time. An actor without a bar isn't remembered and may be registered again later.
        if (actor?.Object.GetInChildren<DunmereAdActorHealthBar>() is not { } bar || !_actorsWithBar.Add(actor)) return;
        bar.Object.Active = actor.IsAlive;
        bar.Bind(actor);
    }

    public void PresentDamage(DunmereAdCombatActor? target, DunmereAdDamageResult result) => PresentDamage(null, target, result);

    /// <summary>The numbers drift away from the attacker.</summary>
    public void PresentDamage(DunmereAdCombatActor? attacker, DunmereAdCombatActor? target, DunmereAdDamageResult result)
    {
        if (target is null) return;
        var way = attacker is null ? 0 : target.ImpactPoint.X - attacker.ImpactPoint.X;
        // Only the side counts: an attacker at 2 and a target at 5 give 1, the reverse gives -1.
        // With no attacker, or both at nearly the same X, it is 0.
        var direction = Math.Abs(way) > 0.001f ? Math.Sign(way) : 0;
        var hit = (IsHero(target) ? heroHitTextPrefab : enemyHitTextPrefab) ?? hitTextPrefab;
        // Shield and health are shown separately. A critical blow that takes 4 shield and 10
        // health spawns three texts: the 4, the word and the 10.
        if (result.ActualShieldDamage > 0)
            SpawnFloatingText(target, shieldHitTextPrefab ?? hit, ShieldHit, result.ActualShieldDamage, direction);
        if (result.ActualHealthDamage <= 0) return;
        if (result.Crit) SpawnFloatingText(target, Crit, 0, direction);
        // The template is chosen here and not by TemplateOf, so that a missing crit template falls
        // back to the one for the target's side.
        var (template, kind) = result.Crit ? (critDamageTextPrefab ?? hit, CritDamage) : (hit, DunmereAdFloatingTextKind.Hit);
        SpawnFloatingText(target, template, kind, result.ActualHealthDamage, direction);
    }

    public void PresentBurn(DunmereAdCombatActor? target, int damage)
    {
        if (target is not null && damage > 0) SpawnFloatingText(target, Burn, damage);
    }

    public void PresentHeal(DunmereAdCombatActor? target, int amount, bool leech)
    {
        if (target is not null && amount > 0) SpawnFloatingText(target, leech ? LeechHeal : Heal, amount);
    }

    /// <summary>Two at one place and nearly one time are shown as one.</summary>
    public void PresentLeech(DunmereAdCombatActor? target)
    {
        if (target is null) return;
        // Places are compared in tenths of a unit: X values of 1.21 and 1.23 both round to 12 and
        // count as one place. Actors without an id share one key.
        var key = (target.actorId.Or("no-id"), Vector2.Round(target.ImpactPoint * 10));
        // A suppressed call doesn't renew the time, so a steady stream still shows a text whenever
        // the span has passed.
        if (_lastLeechTextAt.TryGetValue(key, out var last) && Clock.Time - last <= duplicateLeechTextSuppressSeconds) return;
        _lastLeechTextAt[key] = Clock.Time;
        SpawnFloatingText(target, Leech, 0);
    }

    /// <summary>
    /// Picks the template by kind alone, without regard to the target's side; the other overload
    /// takes one already chosen.
    /// </summary>
    public void SpawnFloatingText(DunmereAdCombatActor target, DunmereAdFloatingTextKind kind, int amount, float direction = 0) =>
        SpawnFloatingText(target, TemplateOf(kind), kind, amount, direction);

    public void SpawnFloatingText(
        DunmereAdCombatActor target, Template? template, DunmereAdFloatingTextKind kind, int amount, float direction = 0)
    {
        using var scope = AdProfiler.Scope("AdDirector.FloatingText.Spawn");
        if (template is null)
        {
            // A missing template costs only this one text; the fight's display goes on.
            Log.Warning($"Missing Dunmere ad floating text prefab for {kind}.");
            return;
        }
        if (uiRoot is null) Object.Children.Add(uiRoot = new SceneObject("AdCombatWorldUi"));
        var text = _floatingTextPool.Take(template);
        // The parent comes first, since the world place set afterwards would otherwise shift with
        // the new parent.
        text.SetParent(uiRoot, keepWorldPlace: false);
        (text.WorldPosition, text.Rotation, text.Name, text.Active) = (target.ImpactPoint, 0, $"AdFloatingText_{kind}_{amount}", true);
        // The pool's Release goes along as a callback, because this class doesn't give the text
        // back itself.
        Floating(text).Play(TextOf(target, kind, amount), _floatingTextPool.Release, direction, floatingTextOffset);
    }

    private static DunmereAdFloatingCombatText Floating(SceneObject text) =>
        text.Get<DunmereAdFloatingCombatText>() ?? text.Add<DunmereAdFloatingCombatText>();

    private bool IsHero(DunmereAdCombatActor actor) => actor.actorId == heroActorId;

    /// <summary>
    /// Neither kind of leech falls back to the hit template, so without a template of their own, or
    /// one for healing in the case of LeechHeal, SpawnFloatingText only logs a warning.
    /// </summary>
    private Template? TemplateOf(DunmereAdFloatingTextKind kind) => kind switch
    {
        Crit => critTextPrefab ?? hitTextPrefab,
        CritDamage => critDamageTextPrefab ?? hitTextPrefab,
        Burn => burnTextPrefab ?? hitTextPrefab,
        Heal => healTextPrefab ?? hitTextPrefab,
        Leech => leechEnemyTextPrefab ?? leechTextPrefab,
        LeechHeal => leechHealTextPrefab ?? healTextPrefab,
        ShieldHit => shieldHitTextPrefab ?? hitTextPrefab,
        _ => hitTextPrefab,
    };

    /// <summary>
    /// Crit and Leech ignore the amount, which is why their callers pass 0. Damage of 10 reads
    /// "-10" over the hero and "10" over others.
    /// </summary>
    private string TextOf(DunmereAdCombatActor target, DunmereAdFloatingTextKind kind, int amount) => kind switch
    {
        Crit => CritText,
        Leech => LeechText,
        Heal or LeechHeal => $"+{amount}",
        _ => IsHero(target) ? $"-{amount}" : $"{amount}",
    };
}
