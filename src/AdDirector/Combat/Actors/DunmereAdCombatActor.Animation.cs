/*
 * Maps animation ids and movement to the parameters of an AdAnimator, which skips writes to those
 * that a figure lacks; the same calls therefore serve heroes and monsters. PlayAnimation picks the
 * action, and attacks, deaths and gaits each reset the flags that would contradict them. An attack
 * that has to be ended by hand leaves a time in _attackResetAt or _monsterRavoAt, and
 * EndHeldAnimations acts on it once the clock gets there. A new movement drops such times, lest
 * they break into it.
 */
namespace AdDirector;

/// <summary>Turns short ids such as "attack" into whatever parameters his figure has.</summary>
public sealed partial class DunmereAdCombatActor
{
    public const string MonsterStateParameter = "State", MonsterActionParameter = "Action";
    public const int MonsterRavoState = 0, MonsterRunState = 3;

    public AdAnimator? animator;
    public string ravoParameter = "Ravo";
    public string walkingParameter = "Walking";
    public string attackParameter = "Attack";
    public string deathParameter = "Death";
    public string ravoStateName = "Ravo";
    public string xSpeedParameter = "xSpeed";
    public string ySpeedParameter = "ySpeed";

    /// <summary>How long an attack that is a bool stays on, and how long after one a monster rests.</summary>
    public float attackHoldSeconds = 0.35f;

    /// <summary>The units a second at which his run plays at its own pace.</summary>
    public float referenceMoveSpeed = 3;

    public float minMoveAnimationSpeed = 0.65f;
    public float maxMoveAnimationSpeed = 1.8f;

    /// <summary>
    /// SetAnimatorSpeed multiplies by this, so callers pass factors in which 1 is his normal pace.
    /// </summary>
    private float _baseAnimatorSpeed = 1;
    /// <summary>
    /// Clock times at which a held attack ends and a monster goes back to standing; null while
    /// nothing is due.
    /// </summary>
    private double? _attackResetAt, _monsterRavoAt;

    /// <summary>
    /// Told by the figure's parameters, both name and type, so a figure without an animator is no
    /// monster.
    /// </summary>
    private bool IsMonster =>
        animator is not null
        && animator.Has(MonsterStateParameter, AdParameterType.Int)
        && animator.Has(MonsterActionParameter, AdParameterType.Bool);

    public void PlayAnimation(string? animationId)
    {
        // While he is frozen a request is dropped, not kept for later, and his motion is held at
        // 0.
        if (IsControlFrozen) SetAnimatorSpeed(0);
        if (IsControlFrozen || animator is null || animationId.IsBlank()) return;
        switch (animationId.Trim().ToLowerInvariant())
        {
            case "attack" or "hit": PlayAttack(animator, withBow: false); break;
            case "shoot" or "bow" or "bowshot": PlayAttack(animator, withBow: true); break;
            case "move" or "run" or "walk": SetMovementAnimation(true); break;
            case "ravo" or "stand" or "stop": SetMovementAnimation(false); break;
            case "death" or "die": PlayDeath(animator); break;
            // The id goes on as it was written, not in lower case, because parameter names are
            // matched by case.
            default: PlayNamed(animator, animationId, animationId); break;
        }
    }

    /// <summary>Runs at a pace that fits so many units a second.</summary>
    public void PlayMoveAnimation(float worldSpeed)
    {
        // With a reference of 3, a speed of 6 gives 2 and is cut to 1.8, while 1 gives 0.33 and is
        // raised to 0.65. A reference of 0 or less gives 1 and avoids the division.
        var factor = referenceMoveSpeed > 0 ? Math.Abs(worldSpeed) / referenceMoveSpeed : 1;
        factor = Math.Min(Math.Max(factor, minMoveAnimationSpeed), maxMoveAnimationSpeed);
        SetAnimatorSpeed(factor);
        if (!IsMonster)
        {
            SetMovementAnimation(true, factor);
            return;
        }
        animator!.SetInt(MonsterStateParameter, MonsterRunState);
        // An attack's leftover time would otherwise set him standing in the middle of his run.
        _attackResetAt = _monsterRavoAt = null;
    }

    public void SetMovementAnimation(bool moving) => SetMovementAnimation(moving, moving ? 1 : 0);

    public void SetMovementAnimation(bool moving, float speedFactor)
    {
        _attackResetAt = null;
        if (animator is null) return;
        SetGait(animator, isWalking: moving, isIdle: !moving, moving ? speedFactor : 0);
        animator.SetBool(attackParameter, false);
        if (moving) return;
        SetAnimatorSpeed(1);
        // Standing cuts off whatever is playing, since Force rebinds the figure first; walking
        // only sets parameters.
        animator.Force(ravoStateName);
    }

    public void SetAnimatorSpeed(float factor) => animator?.Speed = Math.Max(factor, 0) * _baseAnimatorSpeed;

    public string DebugAnimationSnapshot()
    {
        if (animator is null) return "animator=null";
        var state = animator.Motions is { IsActiveAndEnabled: true, Playing: { Length: > 0 } motion } motions
            ? Invariant($"stateHash={motion.Name} norm={motions.Age / motion.Length:0.00}")
            : "state=-";
        string[] names =
            [
                ravoParameter, walkingParameter, attackParameter, xSpeedParameter, ySpeedParameter,
                MonsterStateParameter, MonsterActionParameter,
            ];
        var values = string.Join(',', names.Select(name => $"{name}={animator.Describe(name)}"));
        return Invariant($"{state} fantasyRun={IsMonster} speed={animator.Speed:0.00} params={values}");
    }

    private static void PlayNamed(AdAnimator figure, string parameter, string state)
    {
        // Tries a trigger, then a bool, and only when the figure has neither goes to the state by
        // name.
        if (!figure.Fire(parameter) && !figure.SetBool(parameter, true)) figure.CrossFade(state);
    }

    /// <summary>A figure that holds weapons has triggers of its own for them.</summary>
    private static bool TryPlayRigAttack(AdAnimator figure, bool withBow)
    {
        if (withBow) return figure.Fire("SimpleBowShot");
        // The type is written before the trigger that goes with it. A figure without "Jab", such
        // as one from ForHero, falls through to "Slash"; one with neither returns false, and
        // PlayAttack uses the common attack parameter.
        figure.SetInt("WeaponType", 0);
        if (figure.Fire("Jab")) return true;
        figure.SetInt("WeaponType", 1);
        return figure.Fire("Slash");
    }

    private void PlayAttack(AdAnimator figure, bool withBow)
    {
        SetGait(figure, isWalking: false, isIdle: false, 0);
        figure.SetFloat("UpperBodySpeed", 1);
        figure.SetBool("Ready", true);
        SetAnimatorSpeed(1);
        if (TryPlayRigAttack(figure, withBow)) return;

        // At time 10 with a hold of 0.35 the attack ends at 10.35; LeastDuration keeps a hold of 0
        // from ending sooner than that.
        var heldUntil = Clock.Time + Math.Max(attackHoldSeconds, LeastDuration);
        PlayNamed(figure, attackParameter, "Attack");
        // Only a bool stays on until it is cleared; a trigger needs no reset.
        if (figure.Has(attackParameter, AdParameterType.Bool)) _attackResetAt = heldUntil;
        if (IsMonster) _monsterRavoAt = heldUntil;
    }

    private void PlayDeath(AdAnimator figure)
    {
        SetGait(figure, isWalking: false, isIdle: false, 0);
        figure.SetBool(attackParameter, false);
        SetAnimatorSpeed(1);
        PlayNamed(figure, deathParameter, "Death");
    }

    private void SetGait(AdAnimator figure, bool isWalking, bool isIdle, float speed)
    {
        figure.SetBool(walkingParameter, isWalking);
        // Walking and idle are separate flags because an attack or a death turns both off.
        figure.SetBool(ravoParameter, isIdle);
        figure.SetFloat(xSpeedParameter, speed);
        figure.SetFloat(ySpeedParameter, 0);
    }

    private void EndHeldAnimations()
    {
        // A comparison with null is false, so nothing happens while no time is set.
        if (Clock.Time >= _attackResetAt)
        {
            _attackResetAt = null;
            animator?.SetBool(attackParameter, false);
        }
        if (Clock.Time >= _monsterRavoAt)
        {
            _monsterRavoAt = null;
            // A dead monster must not be stood up again by an attack that he began while alive.
            if (IsAlive) animator?.SetInt(MonsterStateParameter, MonsterRavoState);
        }
    }
}
