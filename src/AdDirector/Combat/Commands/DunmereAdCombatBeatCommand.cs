/*
 * Plays a written fight between the hero and one enemy, frame by frame on a clock that starts at 0
 * with the command. Each beat goes through two stages: its animation begins at its time, and its
 * impact waits in a list until the attacker's impact delay has passed. Resolve then deals the
 * damage, shows it, and may heal the hero or set the enemy burning. The command ends only when the
 * duration is over and no beat, impact or burn is left.
 */
namespace AdDirector;

/// <summary>One scripted hit.</summary>
public sealed class DunmereAdHitBeat
{
    /// <summary>Seconds after the command's start at which the attack begins.</summary>
    public float time;

    public bool heroAttacks = true;
    public int damage = 10;
    public bool allowCrit = true;
    public string? attackerAnimation = "attack";
    public string? impactVfxId = "dm.hit";
}

/// <summary>
/// A fight of two by script instead of by brains: who hits when, and how hard. It is played as written, alive or not. Only the hero
/// crits, leeches and burns.
/// </summary>
public sealed class DunmereAdCombatBeatCommand : AdCommand
{
    private const float FirstBurnTick = 0.2f;

    public string? heroActorId = DunmereAdCombatActor.HeroId;
    public string? enemyActorId = "enemy";
    public string? leechVfxId = "dm.leech";
    public float leechProcChance = 0.3f;
    public float burnProcChance = 0.3f;
    public string? burnVfxId = "dm.burn";
    public string? heroHitSoundId = "dm.hit";
    public string? enemyHitSoundId = "dm.hit";
    public string? deathSoundId = "dm.death";

    /// <summary>Beats that lie later all begin at this second.</summary>
    public float duration = 2;

    public DunmereAdHitBeat[] hits = [];

    public override IEnumerator Execute(AdPlaybackContext context)
    {
        if (context.FindFighter(heroActorId) is not { } hero || context.FindFighter(enemyActorId) is not { } enemy) yield break;
        // Sorted, because the loop only looks at the first beat. Beats of the same time keep their
        // order from hits.
        var beats = new Queue<DunmereAdHitBeat>(hits.OrderBy(hit => hit.time));
        var impacts = new List<PendingImpact>();
        var burns = new AdBurns(context.Adapter as DunmereAdAdapter, burnVfxId, FirstBurnTick,
            dead => context.ShowDeath(dead, deathSoundId))
        {
            AutoReleasesVfx = true,
        };
        // What is still under way at the end is played out: with a duration of 2, an impact due at
        // 2.1 still lands.
        for (var clock = 0f; clock < duration || beats.Count > 0 || impacts.Count > 0 || burns.Any;)
        {
            // Once the duration is over the beat's own time no longer matters, so with a duration
            // of 2 a beat written for 5 begins in the first frame at or after 2.
            while (beats.TryPeek(out var beat) && (beat.time <= clock || clock >= duration))
            {
                var (attacker, defender) = beat.heroAttacks ? (hero, enemy) : (enemy, hero);
                attacker.PlayAnimation(beat.attackerAnimation);
                // Counted from the frame in which the beat begins: a start at 0.5 with a delay of
                // 0.2 lands in the first frame from 0.7 on.
                impacts.Add(new(beats.Dequeue(), attacker, defender, clock + Math.Max(attacker.AttackImpactDelay, 0)));
            }
            // Backwards, so that RemoveAt does not shift impacts that are still to be looked at.
            // Of several due in one frame, the one added last is resolved first.
            for (var i = impacts.Count - 1; i >= 0; i--)
            {
                if (impacts[i].impactTime > clock) continue;
                Resolve(context, impacts[i], burns, clock);
                impacts.RemoveAt(i);
            }
            // After the impacts, so that burns they have just scheduled are already included.
            burns.ApplyDue(clock);
            clock += Clock.DeltaTime;
            yield return null;
        }
    }

    private void Resolve(AdPlaybackContext context, PendingImpact impact, AdBurns burns, float clock)
    {
        var (hit, attacker, defender, _) = impact;
        var result = defender.ApplyDamage(hit.damage, hit.allowCrit && hit.heroAttacks, attacker.critPercent);
        context.ShowHit(attacker, defender, result, hit.heroAttacks ? enemyHitSoundId : heroHitSoundId);
        // An enemy's hit never heals him. When the hero does heal, the leech effect takes the
        // place of the impact effect.
        var healed = hit.heroAttacks ? AdLeech.TryHeal(attacker, result, leechProcChance) : 0;
        if (healed > 0) AdLeech.Show(context.Adapter, leechVfxId, attacker, defender, healed);
        else context.Adapter.PlayVfx(hit.impactVfxId, defender.ImpactPoint);

        // Only an enemy who survives the hit can catch fire, and the burn takes its strength from
        // the hero's burnPercent at this moment.
        if (result.Killed) context.ShowDeath(defender, deathSoundId);
        else if (hit.heroAttacks && AdBurns.Roll(attacker, result, burnProcChance)) burns.Schedule(defender, attacker.burnPercent, clock);
    }

    private sealed record PendingImpact(DunmereAdHitBeat hit, DunmereAdCombatActor attacker,
        DunmereAdCombatActor defender, float impactTime);
}
