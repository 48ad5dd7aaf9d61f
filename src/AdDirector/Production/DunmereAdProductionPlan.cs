namespace AdDirector;

public enum DunmereAdProductionStageKind { Combat, Loot, Anvil, Glamour }

public enum DunmereAdProductionCombatOutcome { Victory, Defeat, Progress }

public enum DunmereAdVictoryCompletion { ReachChest, EnemyClear }

public enum DunmereAdProductionDecision { Equip, Spoil, Collect }

/// <summary>What has to happen in a video. Each stage belongs to the sequencer's step of the same index.</summary>
public sealed class DunmereAdProductionPlan
{
    public DunmereAdProductionStage?[] stages = [];
}

/// <summary>One stage as it is meant to go: the builds before and after it, how its fight ends or what is tapped in its menu.</summary>
public class DunmereAdProductionStage
{
    public string label = "";
    public string scenePath = "";
    public DunmereAdProductionStageKind kind;
    public DunmereAdBuildSnapshot? expectedInput, expectedOutput;

    /// <summary>The very snapshot into which a menu has to export; any, when none is named.</summary>
    public DunmereAdBuildSnapshot? actualOutput;

    public DunmereAdProductionCombatOutcome combatOutcome;
    public DunmereAdVictoryCompletion victoryCompletion;

    /// <summary>Any order when it is empty. Who burns to death isn't seen to be killed.</summary>
    public string[] expectedKillOrder = [];

    public string expectedDefeatedBy = "";
    public int minimumHeroHealth;
    public float progressSeconds = 4;
    public float timeoutSeconds = 45;
    public float holdSeconds = 1;
    public float revealDelaySeconds = 0.3f;
    public float decisionDelaySeconds = 0.6f;
    public string revealActionId = "";
    public DunmereAdProductionDecision[] decisions = [];
    public string[] decisionActionIds = [];

    /// <summary>The place in the deck of loot that each decision is about; 0 where it is left out.</summary>
    public int[] decisionRewardIndices = [];

    /// <summary>Decisions beyond its end aren't compared with a build.</summary>
    public DunmereAdBuildSnapshot?[] expectedAfterDecisions = [];

    public bool IsVictorySatisfied(
        bool heroAlive, int aliveEnemies, bool pendingWaves, bool pendingEffects, bool routeComplete, bool chestReached) =>
        heroAlive && aliveEnemies <= 0 && !pendingWaves && !pendingEffects && routeComplete
        && (victoryCompletion == DunmereAdVictoryCompletion.EnemyClear || chestReached);
}
