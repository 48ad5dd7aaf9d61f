/*
 * Turns combat events into the evidence of one production stage. The constructor subscribes to the
 * world, and from then on attacks open an encounter for each enemy id and impacts update it with
 * times, health and hits. The owner calls NotePlace as the hero moves and NoteEnd for the closing
 * state, and can ask IsWon in between. Dispose ends the subscriptions, after which the evidence
 * gets no further encounters.
 */
namespace AdDirector;

/// <summary>Writes into a stage's evidence what passes between the hero and his enemies, until it is disposed.</summary>
internal sealed class AdFightWatch : IDisposable
{
    private readonly DunmereAdRouteEndTarget? _chest;
    private readonly DunmereAdProductionStageEvidence _seen;
    private readonly Func<float> _captureTime;
    private readonly float _startX;

    public AdFightWatch(DunmereAdCombatWorld world, DunmereAdCombatActor hero, DunmereAdRouteEndTarget? chest,
        DunmereAdProductionStageEvidence seen, Func<float> captureTime)
    {
        (World, Hero, _chest, _seen, _captureTime) = (world, hero, chest, seen, captureTime);
        _startX = seen.furthestHeroX = hero.X;
        world.AttackRequested += NoteAttack;
        world.ImpactResolved += NoteImpact;
    }

    public DunmereAdCombatWorld World { get; }
    public DunmereAdCombatActor Hero { get; }

    /// <summary>
    /// A hero without a route brain counts as not having completed the route, just as a missing
    /// chest counts as not reached.
    /// </summary>
    private bool IsRouteComplete => Hero.Get<DunmereAdHeroRouteBrain>() is { RouteComplete: true };
    private bool IsChestReached => _chest is { IsReached: true };

    public bool IsWon(DunmereAdProductionStage stage) => stage.IsVictorySatisfied(
        Hero.IsAlive, World.AliveEnemyCount, World.HasPendingSpawners, World.HasPendingEffects, IsRouteComplete, IsChestReached);

    public void NotePlace()
    {
        // Distance counts in both directions. From a start at 2 with 5 as the furthest so far, a
        // hero at -3 is 5 away instead of 3, so -3 is stored.
        if (Math.Abs(Hero.X - _startX) > Math.Abs(_seen.furthestHeroX - _startX)) _seen.furthestHeroX = Hero.X;
    }

    public void NoteEnd()
    {
        (_seen.heroAlive, _seen.heroHealth, _seen.aliveEnemies) = (Hero.IsAlive, Hero.currentHealth, World.AliveEnemyCount);
        (_seen.pendingWaves, _seen.pendingEffects) = (World.HasPendingSpawners, World.HasPendingEffects);
        (_seen.routeChestReached, _seen.routeComplete) = (IsChestReached, IsRouteComplete);
    }

    public void Dispose()
    {
        World.AttackRequested -= NoteAttack;
        World.ImpactResolved -= NoteImpact;
    }

    private void NoteAttack(DunmereAdCombatActor attacker, DunmereAdCombatActor defender)
    {
        // An attack only opens the encounter, so contact is timed from the request even if no
        // impact follows.
        if (EnemyOf(attacker, defender) is { } enemy) Meet(enemy);
    }

    private void NoteImpact(DunmereAdCombatActor attacker, DunmereAdCombatActor defender, DunmereAdDamageResult result)
    {
        // Fights in which the hero takes no part leave no trace.
        if (EnemyOf(attacker, defender) is not { } enemy) return;
        var met = Meet(enemy);
        (met.lastImpactSeconds, met.heroHealthAfter, met.enemyHealthAfter) = (_captureTime(), Hero.currentHealth, enemy.currentHealth);
        if (attacker == Hero) met.heroHits++;
        else met.enemyHits++;
        if (!result.Killed) return;
        // A dead hero names his killer. A dead enemy joins the list only while its encounter is
        // not yet marked killed, so the mark has to be set after this check, or no kill would be
        // listed.
        if (defender == Hero) _seen.defeatedBy = enemy.actorId;
        else if (!met.killed) _seen.killedInOrder.Add(enemy.actorId ?? "");
        met.killed |= defender == enemy;
    }

    private DunmereAdCombatActor? EnemyOf(DunmereAdCombatActor attacker, DunmereAdCombatActor defender) =>
        attacker == Hero ? defender : defender == Hero ? attacker : null;

    private DunmereAdEncounterEvidence Meet(DunmereAdCombatActor enemy)
    {
        // Encounters are matched by actor id, so later blows continue the first entry and keep its
        // time of contact and the hero's health at the start.
        if (_seen.encounters.Find(met => met.actorId == enemy.actorId) is { } known) return known;
        _seen.encounters.Add(new()
        {
            actorId = enemy.actorId, firstContactSeconds = _captureTime(), enemyHealthAfter = enemy.currentHealth,
            heroHealthBefore = Hero.currentHealth, heroHealthAfter = Hero.currentHealth,
        });
        return _seen.encounters[^1];
    }
}
