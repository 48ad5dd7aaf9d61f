namespace Dunmere;

/// <summary>
/// True from the moment at which another state was put into the store until the main scene is built anew from it. Nothing that
/// the old scene still holds or earns is written to the active slot then.
/// </summary>
public static class ResetGuard
{
    public static bool IsResetting { get; set; }

    /// <summary>The new scene begins: what the old one has left in memory, as loot that waits to be laid out, is another hero's.</summary>
    public static void End()
    {
        if (!IsResetting) return;
        DataManager.ResetBattleRun();
        Logic.ResetRuntimeCaches();
        IsResetting = false;
    }
}
