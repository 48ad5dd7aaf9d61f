/*
 * Switches the placed enemies off at creation, and at the hero's first entry has EnemiesBalancer
 * spawn from each marker, at once or from a routine that waits until the balancer is ready.
 */
using System.Collections;

namespace Dunmere;

/// <summary>An ambush: lets enemies appear when the hero comes, once in a battle.</summary>
public sealed class AddEnemy : Component
{
    private bool _active;
    private Routine? _waiting;

    /// <summary>Stand here until the battle begins.</summary>
    public SceneObject? enemy, enemy2, enemy3, enemy4, enemy5, enemy6;

    public List<EnemySpawnMarker> spawnMarkers = [];

    protected override void OnCreated()
    {
        foreach (var placed in new[] { enemy, enemy2, enemy3, enemy4, enemy5, enemy6 })
            if (placed is not null) placed.Active = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (_active || !other.IsHero()) return;
        // _waiting keeps a second entry from starting another routine; once the balancer has
        // failed, none is started.
        if (EnemiesBalancer.IsReady) Activate();
        else if (!EnemiesBalancer.HasFailed && _waiting is null) _waiting = StartRoutine(ActivateWhenReady());
    }

    private IEnumerator ActivateWhenReady()
    {
        while (!EnemiesBalancer.IsReady && !EnemiesBalancer.HasFailed) yield return null;
        _waiting = null;
        Activate();
    }

    private void Activate()
    {
        // Asked again because the wait also ends on failure, and another entry may have set off
        // the ambush before the routine resumed.
        if (_active || !EnemiesBalancer.IsReady) return;
        _active = true;
        foreach (var marker in spawnMarkers) Entrance.Show(EnemiesBalancer.instance?.SpawnFromMarker(marker));
    }
}
