using System.Collections;

namespace Dunmere;

/// <summary>Waits until an enemy of the stage is down to a share of his health, and then acts once.</summary>
public sealed class EnemyWatch : Component
{
    /// <summary>The name of his marker.</summary>
    public required string Marker;

    /// <summary>0 waits for his death.</summary>
    public float Share;

    /// <summary>Is given the enemy; none when he has not appeared at all, so that nothing waits for him for ever.</summary>
    public required Action<Enemy?> Reached;

    protected override void OnStart() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (!EnemiesBalancer.IsReady) yield return null;
        var enemy = Scenes.FindAll<Enemy>().FirstOrDefault(e => e.remoteStatMarkerId == Marker);
        var health = enemy?.Get<FighterHealth>();
        while (health is not null && health.Current > health.Maximum * Share) yield return null;
        Reached(enemy);
    }
}
