namespace Dunmere;

public enum EnemyRank { Normal, Elite, Boss }

/// <summary>What makes an enemy nearly unbeatable until the player has been reborn often enough.</summary>
public sealed class PrestigeGate
{
    public bool requirePrestigeGate;
    public int requiredPrestigeLevel = 1;
    public float lockedHealthMultiplier = 5;
    public float lockedDamageMultiplier = 2;

    /// <summary>Never dies while it is locked: each blow does less than the one before.</summary>
    public bool gateImmortal = true;

    public float gateDamageFalloff = 0.5f;
    public int gateMinDamagePerHit = 1;

    /// <summary>The share of the health bar that is never lost.</summary>
    public float gateVisibleHealthFloorMin = 0.65f, gateVisibleHealthFloorMax = 0.9f, gateVisibleHealthFloorJitter = 0.03f;
}

/// <summary>A place in a stage where an enemy appears, and what is special about him there.</summary>
public sealed class EnemySpawnMarker : Component
{
    public enum SpawnDirectionMode { Default, Prefab, Left, Right }

    public enum LookAtPlayerOverride { Prefab, True, False }

    public string enemyId = "";

    /// <summary>The key of remote overrides; the object's name when it is empty.</summary>
    public string remoteStatId = "";

    public EnemyRank rank;

    public bool overridePrestigeGate;
    public PrestigeGate gate = new();

    public bool overrideBurnImmunity, immuneToBurn;

    public bool easeAfterPrestige;
    public bool easeAfterPrestigeNonLethal = true;
    public float easeAfterPrestigeDamageMultiplier = 0.25f;

    public SpawnDirectionMode spawnDirection = SpawnDirectionMode.Prefab;
    public LookAtPlayerOverride lookAtPlayer;

    /// <summary>Is added to the distance from which an archer notices the hero.</summary>
    public float archerDetectionDistanceOffset;

    /// <summary>Serves one stage only, counted from 0.</summary>
    public bool useStageFilter = true;
    public int stage;

    /// <summary>Left alone at the start; an ambush calls it later.</summary>
    public bool spawnOnTriggerOnly;

    public string GetRemoteStatId() => remoteStatId.Length > 0 ? remoteStatId : Object.Name;

    public string GetSkillPointKey() => enemyId.Length > 0 ? $"{enemyId}_{Object.Name}" : Object.Name;
}
