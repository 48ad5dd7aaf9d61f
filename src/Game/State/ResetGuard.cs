namespace Dunmere;

/// <summary>
/// True from the moment at which another state was put into the store until the main scene is built anew from it. Nothing that
/// the old scene still holds or earns is written to the active slot then.
/// </summary>
public static class ResetGuard
{
    public static bool IsResetting { get; set; }

    /// <summary>The new scene begins: what the last battle has left to lay out was won by another hero.</summary>
    public static void End()
    {
        if (IsResetting) DataManager.ResetBattleRun();
        IsResetting = false;
    }
}
