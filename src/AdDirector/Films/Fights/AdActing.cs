/*
 * Turns the events and animator triggers of a combat actor into motions, sounds and effects on its
 * character rig. The base class finds the actor and the rig, shows hits and starts the fall on
 * death; the hero and the foe each add their own strike and fall. Strikes begin when the actor's
 * animator receives the trigger Slash or Attack, and run as routines beside the fight. The base
 * OnCreated has to run first, since all the rest uses the actor and rig it finds.
 */
using Dunmere;

namespace AdDirector;

/// <summary>Lets a staged fighter strike, reel and fall as the game's own do. It changes no number of the fight.</summary>
internal abstract class AdActing : Component
{
    private SceneObject? _ice;
    /// <summary>
    /// Set by onCrit and used up by the next hit that is shown, so a crit has to be announced
    /// before its hit.
    /// </summary>
    private bool _isCrit;

    protected DunmereAdCombatActor Actor { get; private set; } = null!;
    protected CharacterRig Rig { get; private set; } = null!;

    protected override void OnCreated()
    {
        (Actor, Rig, _ice) = (Get<DunmereAdCombatActor>()!, Object.GetInChildren<CharacterRig>()!, Object.Find("Ice"));
        Actor.onCrit += () => _isCrit = true;
        Actor.onHit += Reel;
        Actor.onDeath += () => StartRoutine(C_Fall());
    }

    /// <summary>
    /// The ice goes as soon as the fighter dies, even if he is still frozen.
    /// </summary>
    protected override void OnFrame() => _ice?.Active = Actor is { IsControlFrozen: true, IsAlive: true };

    protected abstract IEnumerator C_Fall();

    private void Reel()
    {
        if (Actor.IsInvulnerable) return;
        // A killing hit is shown with the same flag as a crit, but only a real crit adds the crit
        // sound.
        Blows.Show(Rig, Actor.combatBoundsCollider!.Box, -Actor.FacingSign, _isCrit || !Actor.IsAlive);
        if (_isCrit) SoundManager.Play(Sounds.CritHit);
        Rig.Animator.Play("Damage");
        _isCrit = false;
    }
}

internal sealed class AdHeroActing : AdActing
{
    /// <summary>Never swung: it only keeps his place in the row of blows.</summary>
    private readonly MeleeWeapon _sword = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        Combo.TeachHero(_sword, hasSword: true);
        Actor.animator!.With("Slash", AdParameterType.Trigger, _ => StartRoutine(C_Strike()));
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Doubling the health avoids a division: 49 of 100 gives 98 and looks worried, 50 of 100
        // does not.
        Rig.Mood = Actor.currentHealth * 2 < Actor.maximumHealth ? "face-worried" : null;
    }

    protected override IEnumerator C_Fall()
    {
        Camera.Main?.Shake(14, 0.4f);
        yield return Wait.Seconds(0.3f);
        SoundManager.Play(Sounds.Thud);
    }

    private IEnumerator C_Strike()
    {
        Rig.Animator.Play(_sword.Motion);
        // The feedback starts a little ahead of the impact: a delay of 0.5 seconds gives a wait of
        // 0.4.
        yield return Wait.Seconds(Actor.AttackImpactDelay * 0.8f);
        _sword.UseFeedbacks?.Play(Object.WorldPosition, Actor.FacingSign);
    }
}

internal sealed class AdFoeActing(AdFigure figure) : AdActing
{
    private const float RoarsAt = 10;

    private readonly Feedback _blow = figure.blow switch
    {
        AdBlow.Fire => new BreathFeedback(new(figure.width * 0.45f, 3.2f)),
        AdBlow.Slam => new SlamFeedback(figure.width / 2 + figure.reach),
        _ => new SoundFeedback(Sounds.SwordSwing),
    };

    private AdHeroActing? Hero => Object.Parent!.GetInChildren<AdHeroActing>();

    protected override void OnStart()
    {
        Actor.animator!.With("Attack", AdParameterType.Trigger, _ => StartRoutine(C_Strike()));
        if (figure.isMaster) StartRoutine(C_Roar());
    }

    protected override IEnumerator C_Fall()
    {
        // Sets the normal speed again, so that the death motion does not inherit another one.
        Rig.Animator.Speed = 1;
        Rig.Animator.Play("Death");
        // A tap where he fell is meant for the next one.
        Actor.combatBoundsCollider!.Enabled = false;
        // The hero stays to see a master fall.
        if (figure.isMaster) Hero?.Get<DunmereAdHeroRouteBrain>()?.afterEnemyDeathDelay = Falls.SlowSeconds * 0.85f;
        SoundManager.Play(figure.isMaster ? Sounds.EnemyDeathBig : Sounds.EnemyDeathSmall, at: Object.WorldPosition);
        // The figure is thrown within what turns it, so backwards is always the same side.
        yield return figure.isMaster ? Falls.Slowly(Rig, coins: 36) : Falls.Thrown(Rig, side: 1, coins: 6);
        // Reached only when the fall has run to its end, so the shadow stays for as long as the
        // body moves.
        Object.Find("Shadow")!.Active = false;
    }

    private IEnumerator C_Strike()
    {
        Rig.Animator.Play("Ready");
        yield return Wait.Seconds(figure.windUp);
        // He may have been killed during the wind-up, and then the blow must not follow.
        if (!Actor.IsAlive) yield break;
        Rig.Animator.Play("Strike");
        _blow.Play(Object.WorldPosition, Actor.FacingSign);
    }

    /// <summary>
    /// Waits until the hero is within 10 units: a master at 30 roars when the hero passes 20.
    /// Without a hero the comparison with null is false, so he roars at once.
    /// </summary>
    private IEnumerator C_Roar()
    {
        while (Actor.X - Hero?.Object.WorldPosition.X > RoarsAt) yield return null;
        new RoarFeedback().Play(Actor.ImpactPoint + new Vector2(-1, 1.6f));
    }
}
