/*
 * Checks a combat stage against its plan. C_Fight waits for the hero, compares the input build and
 * the hero's stats with what is expected, and only then releases the setup that HoldFight flagged
 * when the scene loaded. From there HasOutcome is polled until the planned ending comes or
 * something fails. Kill order, defeating enemy, remaining health and output build are checked
 * last.
 */
using static AdDirector.DunmereAdProductionCombatOutcome;

namespace AdDirector;

/// <summary>A fight is only watched, from before its first step to its planned end.</summary>
public partial class DunmereAdProductionDirector
{
    /// <summary>
    /// Repeats the limits that the hero's stats are expected to have gone through. With hp 50 and
    /// doubleHP the maximum health must be 100, and with hp 0 it must be 1; shield 10 with defense
    /// -3 must give 10, as each is cut off at zero before they are added.
    /// </summary>
    private static bool Carries(DunmereAdCombatActor hero, DunmereAdStats stats)
    {
        return hero.maximumHealth == Math.Max(stats.doubleHP ? stats.hp * 2 : stats.hp, 1)
            && hero.maximumShield == Math.Max(stats.shield, 0) + Math.Max(stats.defense, 0)
            && (hero.attack, hero.arrows) == (stats.attack, stats.arrows)
            && IsAbout(hero.critPercent, stats.critPercent) && IsAbout(hero.leechPercent, stats.leechPercent)
            && IsAbout(hero.burnPercent, stats.burnPercent) && IsAbout(hero.regenPercent, stats.regenPercent)
            && (hero.frozenCharges, hero.invincibleCharges) == (Math.Max(stats.frozenCharges, 0), Math.Max(stats.invincibleCharges, 0))
            && IsAbout(hero.frozenDurationSeconds, Math.Max(stats.frozenDurationSeconds, 0.05f))
            && IsAbout(hero.invincibleDurationSeconds, Math.Max(stats.invincibleDurationSeconds, 0.05f))
            && (hero.doubleDamageActive, hero.doubleHPActive, hero.doubleXPActive) == (stats.doubleDamage, stats.doubleHP, stats.doubleXP);

        // Allows a millionth of the larger value: 25 and 25.00001 match, since they differ by less
        // than 0.000025. The tiny lower bound is there for two zeros, which a strict comparison
        // with a tolerance of zero would call different.
        static bool IsAbout(float a, float b) => Math.Abs(a - b) < Math.Max(1e-6f * Math.Max(Math.Abs(a), Math.Abs(b)), 8 * float.Epsilon);
    }

    private IEnumerator C_Fight(Scene scene, DunmereAdProductionStage stage, DunmereAdProductionStageEvidence seen)
    {
        yield return C_Until(() => scene.Find<DunmereAdCombatWorld>()?.Hero is not null);
        if (_failed || scene.Find<DunmereAdCombatWorld>() is not { Hero: { } hero } world) yield break;
        var build = scene.Find<DunmereAdCombatSetup>()?.HeroBuildSnapshot;
        if (!ObserveInput(build, seen)) yield break;
        var stats = DunmereAdBuildSnapshotUtility.CalculateEffectiveStats(build);
        Require(Carries(hero, stats), "Combat hero's applied stats differ from the observed input build.");
        var chest = scene.Find<DunmereAdRouteEndTarget>();
        var clears = stage.victoryCompletion == DunmereAdVictoryCompletion.EnemyClear;
        // Require returns false after any earlier failure, so this also stops a stage whose hero
        // failed the stats check just above.
        if (!Require(!clears || chest is null, "EnemyClear stage must not contain a route chest; rebuild its scene.")) yield break;

        var start = Clock.Time;
        // The watch has to exist before ReleaseFight, or the first events of the fight could pass
        // unseen. Leaving the block disposes it, also on the early exit.
        using (var watch = new AdFightWatch(world, hero, chest, seen, () => CaptureTime))
        {
            ReleaseFight();
            yield return C_Until(() => HasOutcome(stage, watch, Clock.Time - start));
            var isInOrder = stage.expectedKillOrder.Length == 0 || stage.expectedKillOrder.SequenceEqual(seen.killedInOrder);
            Require(isInOrder, "Encounter kill order differs from the production plan.");
            Require(stage.expectedDefeatedBy.IsBlank() || stage.expectedDefeatedBy == seen.defeatedBy,
                "Hero was not defeated by the planned stopping enemy.");
            if (!Require(hero.currentHealth >= stage.minimumHeroHealth, "Hero finished below the planned health reserve.")) yield break;
            watch.NoteEnd();
        }
        (seen.victoryCompletion, seen.outcome) = (stage.victoryCompletion.ToString(), stage.combatOutcome.ToString());
        // ObserveInput has already turned a missing build into a failure, so it can't be null
        // here. The bars are marked only for an EnemyClear victory whose output matched.
        if (!ObserveOutput(build!, seen) || !clears || stage.combatOutcome != Victory) yield break;
        foreach (var bar in scene.FindAll<DunmereAdLevelProgressBar>(includeInactive: true)) bar.MarkResolvedVictory();
    }

    /// <summary>
    /// Run at every poll, so NotePlace records the hero's progress as a side effect. The opposite
    /// ending fails at once instead of waiting for the deadline. A dead hero doesn't end a planned
    /// defeat while effects are pending, and with progressSeconds 4 a progress stage ends at the
    /// first poll 4 seconds or more after the release.
    /// </summary>
    private bool HasOutcome(DunmereAdProductionStage stage, AdFightWatch watch, double seconds)
    {
        watch.NotePlace();
        var (isAlive, isWon) = (watch.Hero.IsAlive, watch.IsWon(stage));
        return stage.combatOutcome switch
        {
            Victory => Require(isAlive, "Expected victory, but the hero died.") && isWon,
            Defeat => Require(!isWon, "Expected defeat, but the hero satisfied the planned victory condition.")
                && !isAlive && !watch.World.HasPendingEffects,
            _ => Require(isAlive, "Hero died before the requested progress capture completed.") && seconds >= stage.progressSeconds,
        };
    }
}
