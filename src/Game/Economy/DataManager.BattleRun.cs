namespace Dunmere;

/// <summary>What the running battle remembers. Outlives the scene and starts anew with each battle; only its earnings are saved.</summary>
public sealed partial class DataManager
{
    /// <summary>Loot entries earned by kills, waiting to be turned into items.</summary>
    public static int RuntimeLootBuffer;

    public static int RuntimeKilled;
    public static int RuntimeStageIndex = 1;
    public static bool RuntimeXpBoostActive;
    public static bool RuntimeDoubleDamageActive;
    public static bool RuntimeDoubleHPActive;
    public static bool RuntimeGreedActive;
    public static int RuntimeGreedCoins;
    public static bool RuntimePrestigeGateEncountered;
    public static bool RuntimePrestigeGateHit;
    public static bool RuntimePlayerLost;
    public static int RuntimeProgressBucket = -1;

    internal static void ResetBattleRun()
    {
        RuntimeStageIndex = 1;
        RuntimeProgressBucket = -1;
        RuntimeLootBuffer = RuntimeKilled = RuntimeGreedCoins = 0;
        RuntimeXpBoostActive = RuntimeDoubleDamageActive = RuntimeDoubleHPActive = RuntimeGreedActive = false;
        RuntimePrestigeGateEncountered = RuntimePrestigeGateHit = RuntimePlayerLost = false;
    }
}
