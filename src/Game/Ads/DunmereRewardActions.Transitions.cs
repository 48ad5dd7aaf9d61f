namespace Dunmere;

/// <summary>How the game goes on after an interstitial, and what stands over it meanwhile.</summary>
public sealed partial class DunmereRewardActions
{
    private static HalfShutter? Overlay => DunmereAdActions.Instance?.Rewards?.halfShutter;

    public static void ShowShutter() => Overlay?.Show();
    public static void HideShutter() => Overlay?.Active = false;

    public static void Next() => Menus?.upgradeMenu.Next();
    public static void Exit() => Menus?.StartMenuPlay();

    /// <summary>Out of a battle that is over, back to the hub.</summary>
    public static void Restart()
    {
        var menus = Menus;
        Log.Info($"[ZuvorErEvod] phase=restart_enter menuManager={menus is not null} levelName={menus?.levelName ?? "<none>"}");
        if (menus is null) return;
        if (!menus.shutter.IsClosed)
        {
            // A victory is left behind the cover, as a defeat is.
            menus.shutter.Show(Restart);
            return;
        }
        var arena = menus.IsArenaBattleActive;
        Log.Info($"[ZuvorErEvod] phase=restart_unload_before arenaActive={arena}");
        menus.UnloadActiveBattle();
        Log.Info("[ZuvorErEvod] phase=restart_unload_after");
        var screen = arena ? "arena_win" : "win";
        Log.Info($"[ZuvorErEvod] phase=restart_hide_{screen}_before");
        (arena ? menus.arenaWinMenu : menus.winMenu)?.Hide();
        Log.Info($"[ZuvorErEvod] phase=restart_hide_{screen}_after");
        Log.Info("[ZuvorErEvod] phase=restart_complete");
    }
}
