namespace AdDirector;

/// <summary>What the director has seen of a production. The order of the fields is that of the keys in its document.</summary>
public sealed class DunmereAdProductionEvidence
{
    public bool success;
    public int expectedStages, completedStages, expectedActions, completedActions;

    /// <summary>One at most: the first failure ends the production.</summary>
    public List<string> errors = [];

    public List<DunmereAdProductionStageEvidence> stages = [];
}

/// <summary>One stage as it went. Seconds count from the start of the capture.</summary>
public sealed class DunmereAdProductionStageEvidence
{
    public string? label, scenePath, kind, outcome, error;
    public float startSeconds, endSeconds;
    public bool complete, inputMatches, outputMatches, exportMatches;
    public int heroHealth, aliveEnemies;
    public bool heroAlive, pendingWaves, routeChestReached;
    public string? victoryCompletion;
    public bool routeComplete, pendingEffects;
    public float furthestHeroX;
    public string? defeatedBy;
    public List<string> killedInOrder = [];
    public List<DunmereAdEncounterEvidence> encounters = [];
    public DunmereAdProductionSnapshotEvidence? input, output;
    public List<DunmereAdProductionActionEvidence> actions = [];
}

/// <summary>All that passed between the hero and one enemy.</summary>
public sealed class DunmereAdEncounterEvidence
{
    public string? actorId;
    public float firstContactSeconds, lastImpactSeconds;
    public int heroHealthBefore, heroHealthAfter, enemyHealthAfter, heroHits, enemyHits;
    public bool killed;
}

/// <summary>A tap of the director, and what came of it.</summary>
public sealed class DunmereAdProductionActionEvidence
{
    public string? actionId, decision;
    public float seconds;
    public bool applied;
    public DunmereAdProductionSnapshotEvidence? after;
    public DunmereAdMenuRewardEntry?[]? lootDeckBefore, lootDeckAfter;
}

/// <summary>A build at one moment, without its id and with what its gear makes of its stats.</summary>
public sealed class DunmereAdProductionSnapshotEvidence
{
    public DunmereAdHeroVisual heroVisual = new();
    public DunmereAdEquipment equipped = new();
    public DunmereAdStats stats = new(), effectiveStats = new();
    public DunmereAdActiveEffect[] activeEffects = [];
    public DunmereAdItemStack[] inventory = [];
    public DunmereAdMagicState magic = new();
    public DunmereAdGlamourState glamour = new();
}
