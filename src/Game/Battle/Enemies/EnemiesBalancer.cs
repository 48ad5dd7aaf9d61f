/*
 * Turns the markers of a stage into enemies with scaled stats. OnStart collects the balance rows
 * of the active stage, checks that its prefabs are loaded, fetches the level scales and spawns
 * from the markers, then sets IsReady and raises Ready. If the stage is not loaded, it sets
 * HasFailed and spawns nothing. SpawnFromMarker uses the same Spawn later on, with the rows and
 * scales gathered at the start.
 */
using System.Collections;

namespace Dunmere;

/// <summary>
/// Puts the enemies of the active stage on their places and makes them as strong as the balance says. The cover over the
/// battle stays until this has reported that it is ready or has failed.
/// </summary>
public sealed class EnemiesBalancer : Component
{
    /// <summary>
    /// Filled once in OnStart. An enemy without a row here is not spawned.
    /// </summary>
    private readonly List<EnemyBalanceMap.EnemyBalance> _stageEntries = [];
    private float _levelCoefHealth = 1, _levelCoefAtk = 1;

    public static EnemiesBalancer? instance { get; private set; }
    public static bool IsReady { get; private set; }
    public static bool HasFailed { get; private set; }
    /// <summary>
    /// Raised after IsReady is set, and not on failure, so a listener that comes late must look at
    /// IsReady and HasFailed.
    /// </summary>
    public static event Action? Ready;

    /// <summary>Holds the enemies. Without it each hangs beside his marker.</summary>
    public SceneObject? enemiesPool;

    public EnemyBalanceAsset? enemiesAsset;

    /// <summary>Counts when there is no asset, or an empty one.</summary>
    public EnemyBalanceMap.EnemyBalance[] enemies = [];

    /// <summary>The markers to use; all of the loaded scenes when it is empty.</summary>
    public EnemySpawnMarker[] markers = [];

    /// <summary>The stage that is played, counted from 0.</summary>
    public int StageToUse { get; private set; }

    protected override void OnCreated()
    {
        instance = this;
        IsReady = HasFailed = false;
    }

    protected override void OnDestroyed()
    {
        // If a newer balancer has already taken over, the end of the old one must not wipe its
        // state.
        if (instance != this) return;
        instance = null;
        IsReady = HasFailed = false;
    }

    protected override void OnStart()
    {
        StageToUse = Logic.LevelItemActive;
        // An asset with at least one row replaces the local list entirely; the two are not merged.
        foreach (var row in enemiesAsset is { enemies.Length: > 0 } asset ? asset.enemies : enemies)
            if (row.stage == StageToUse) _stageEntries.Add(row);
        if (!EnemyAddressableRuntime.IsLoaded || EnemyAddressableRuntime.LoadedZeroBasedStage != StageToUse)
        {
            Log.Error($"[EnemiesBalancer] Stage {StageToUse + 1} was not activated before the scene started. Player movement remains "
                + $"blocked. {EnemyAddressableRuntime.LastError}");
            HasFailed = true;
            return;
        }
        if (DunmereRemoteTuning.instance is { } tuning)
            (_levelCoefHealth, _levelCoefAtk) = tuning.GetEnemyLevelStatScales(StageToUse);
        SpawnFromMarkers();
        IsReady = true;
        Ready?.Invoke();
    }

    private void SpawnFromMarkers()
    {
        // The markers found are copied into an array first, so adding enemies to the scene does
        // not disturb the loop.
        foreach (var marker in markers.Length > 0 ? markers : [.. Scenes.FindAll<EnemySpawnMarker>(includeInactive: true)])
        {
            if (!marker.Exists() || marker.spawnOnTriggerOnly || Spawn(marker) is not { } enemy) continue;
            enemy.ApplyRebirthSafetyOverride(marker);
            // The row can't be null here, since Spawn returns null for an id without one. The
            // stats are set at once, so they are in place before Ready is raised.
            ApplyStats(enemy, RowOf(marker.enemyId)!);
            enemy.ApplyStatsToComponentsSafe();
        }
    }

    /// <summary>Lets one enemy appear now, as an ambush does.</summary>
    public Enemy? SpawnFromMarker(EnemySpawnMarker? marker) => marker.Exists() ? Spawn(marker) : null;

    private Enemy? Spawn(EnemySpawnMarker marker)
    {
        // A marker without the stage filter serves any stage whose rows contain its id. The
        // marker's stage counts from 0, like StageToUse; only the log messages add 1.
        if ((marker.useStageFilter && marker.stage != StageToUse) || RowOf(marker.enemyId) is null) return null;
        if (!EnemyAddressableRuntime.TryGetPrefab(marker.enemyId, out var template))
        {
            Log.Error($"[EnemiesBalancer] Enemy prefab is missing. stage={StageToUse + 1} enemyId={marker.enemyId}");
            return null;
        }
        var o = template.Create();
        // He must stand on his place before he wakes: a brain looks round in its first moment.
        o.Position = marker.Object.WorldPosition;
        o.Rotation = marker.Object.Rotation;
        (enemiesPool ?? marker.Object.Parent)!.Children.Add(o);
        ApplyPresentation(marker, o);
        if (o.Get<Enemy>() is not { } enemy) return null;
        // The id and the marker's stat id must be set before any stats are applied, because
        // ApplyStats looks up the remote override by them.
        enemy.id = marker.enemyId;
        enemy.remoteStatMarkerId = marker.GetRemoteStatId();
        enemy.rank = marker.rank;
        enemy.ApplyBurnOverride(marker);
        enemy.ApplyPrestigeGateOverride(marker);
        enemy.ApplyHealthBarIcon();
        // For an enemy spawned through SpawnFromMarker this is where the stats are applied; those
        // placed at the start get them a second time.
        enemy.StartRoutine(ApplyStatsNextFrame(enemy));
        return enemy;
    }

    private EnemyBalanceMap.EnemyBalance? RowOf(string id)
    {
        // The first row of a name wins, and an empty id matches nothing.
        foreach (var row in _stageEntries)
            if (id.Length > 0 && row.name == id) return row;
        return null;
    }

    private IEnumerator ApplyStatsNextFrame(Enemy enemy)
    {
        yield return null;
        if (RowOf(enemy.id) is { } row)
        {
            ApplyStats(enemy, row);
            enemy.ApplyStatsToComponentsSafe();
        }
        else if (_stageEntries.Count > 0)
        {
            // Reached when the id no longer has a row after the frame's wait: he is switched off
            // rather than left to fight with unbalanced stats.
            enemy.Object.Active = false;
        }
    }

    private void ApplyStats(Enemy enemy, EnemyBalanceMap.EnemyBalance row)
    {
        // Computed from the row and not from the enemy's present stats, so applying it twice does
        // not multiply twice. With 100 hp, a level scale of 1.5 and an override of 2, the health
        // is 300 both times.
        double health = (double)_levelCoefHealth * row.hp, attack = (double)_levelCoefAtk * row.atk;
        if (DunmereRemoteTuning.instance is { } tuning && tuning.TryGetEnemyStatOverride(enemy.id, enemy.remoteStatMarkerId, out var own))
        {
            health *= own.healthMultiplier;
            attack *= own.attackMultiplier;
        }
        enemy.health = CombatStatMath.RoundClamped(health, 1);
        enemy.damage = CombatStatMath.RoundClamped(attack, 0);
        enemy.score = row.xp;
        enemy.damageFrequency = row.hitFrequency;
        enemy.delayBeforeUse = row.hitDelay;
    }

    private static void ApplyPresentation(EnemySpawnMarker marker, SceneObject o)
    {
        if (o.Get<Character>() is { } character)
        {
            // Default turns him to the character's own initial facing. A mode not listed here
            // leaves him as the prefab and the marker's rotation have him.
            switch (marker.spawnDirection)
            {
                case EnemySpawnMarker.SpawnDirectionMode.Left: Face(SpawnFacing.Left, Facing.Left); break;
                case EnemySpawnMarker.SpawnDirectionMode.Right: Face(SpawnFacing.Right, Facing.Right); break;
                case EnemySpawnMarker.SpawnDirectionMode.Default: Face(SpawnFacing.Default, character.InitialFacing); break;
            }

            void Face(SpawnFacing first, Facing now)
            {
                character.SpawnFacing = first;
                character.Face(now);
            }
        }
        foreach (var brain in o.AllInChildren<Brain>())
        {
            // Only long-range enemies are changed. The offset is added to the prefab's distance:
            // 10 with an offset of -2 gives 8.
            if (marker.archerDetectionDistanceOffset != 0 && o.Get<Enemy>() is { longRange: true })
                foreach (var sight in brain.Decisions<TargetLine>()) sight.Distance += marker.archerDetectionDistanceOffset;
            // Prefab keeps each action's own setting; the other values overwrite it in all the
            // brains below the object.
            if (marker.lookAtPlayer != EnemySpawnMarker.LookAtPlayerOverride.Prefab)
                foreach (var look in brain.Actions<LookAtPlayer>())
                    look.FacesTarget = marker.lookAtPlayer == EnemySpawnMarker.LookAtPlayerOverride.True;
        }
    }

    /// <summary>
    /// Also drops the subscribers of Ready, which would otherwise stay attached through the static
    /// event.
    /// </summary>
    internal static void ResetStatics() => (instance, IsReady, HasFailed, Ready) = (null, false, false, null);
}
