/*
 * Copies an actor's health and shield into two pairs of fills, where the first jumps to the value
 * and the delayed one moves towards it by a limited step. Bind or a parent object supplies the
 * actor, and OnLateFrame keeps the fills up to date. The bar switches its object off when the
 * actor is gone or, if so set, dead; it doesn't switch it on again itself.
 */
namespace AdDirector;

/// <summary>Health and shield over a fighter, each with a second fill that follows the first.</summary>
public sealed class DunmereAdActorHealthBar : Component
{
    public AdWorldFill? foreground, delayedForeground, shieldForeground, delayedShieldForeground;

    /// <summary>In whole bars a second.</summary>
    public float delayedFollowSpeed = 3.5f;

    public bool hideWhenActorDies = true;

    private DunmereAdCombatActor? _actor;
    private SceneObject? _shieldRoot;

    /// <summary>Shows how he stands at once.</summary>
    public void Bind(DunmereAdCombatActor actor)
    {
        _actor = actor;
        // Amounts lie between 0 and 1, so a step of 1 lets the delayed fills catch up at once.
        Show(actor, step: 1);
    }

    public void Configure(AdWorldFill? health, AdWorldFill? delayedHealth) => (foreground, delayedForeground) = (health, delayedHealth);

    protected override void OnCreated()
    {
        _actor ??= Object.GetInParents<DunmereAdCombatActor>();
        _shieldRoot = Object.Find("Shield");
        foreground ??= Object.Find("Foreground")?.Get<AdWorldFill>();
        delayedForeground ??= Object.Find("Delayed")?.Get<AdWorldFill>();
        shieldForeground ??= Object.Find("Shield/Foreground")?.Get<AdWorldFill>();
        delayedShieldForeground ??= Object.Find("Shield/Delayed")?.Get<AdWorldFill>();
    }

    protected override void OnLateFrame()
    {
        if (!_actor.Exists() || (hideWhenActorDies && !_actor.IsAlive)) Object.Active = false;
        else Show(_actor, delayedFollowSpeed * Clock.DeltaTime);
    }

    private static void Fill(AdWorldFill? now, AdWorldFill? delayed, int value, int maximum, float step)
    {
        // A maximum of 0 gives an empty bar instead of a division by zero.
        var share = maximum > 0 ? Math.Clamp((float)value / maximum, 0, 1) : 0;
        now?.Amount = share;
        // Moves up as well as down. At a speed of 3.5 and a frame of 0.02 s the step is 0.07, so
        // after a drop from 1 to 0.5 the delayed fill stands at 0.93.
        delayed?.Amount += Math.Clamp(share - delayed.Amount, -step, step);
    }

    private void Show(DunmereAdCombatActor actor, float step)
    {
        Fill(foreground, delayedForeground, actor.currentHealth, actor.maximumHealth, step);
        Fill(shieldForeground, delayedShieldForeground, actor.currentShield, actor.maximumShield, step);
        _shieldRoot?.Active = actor is { maximumShield: > 0, currentShield: > 0 };
    }
}
