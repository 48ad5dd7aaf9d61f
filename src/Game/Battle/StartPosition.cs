using System.Collections;

namespace Dunmere;

/// <summary>The gate of a battle: keeps the cover up until the enemies are there, or hands their failure on.</summary>
public sealed class StartPosition : Component
{
    private bool _holdsFlag;

    protected override void OnStart()
    {
        if (MenuManager.instance.Alive() is not { } menus) Object.Active = false;
        else if (menus.startMove) StartRoutine(StartGame());
    }

    /// <summary>Nobody runs into his enemies while the player can't see it.</summary>
    private static void HoldHero(bool isHeld)
    {
        if (Universe.instance?.player?.Get<Brain>() is { } brain) brain.IsActive = !isHeld;
    }

    protected override void OnDestroyed()
    {
        // Who waits for this flag must not wait for a gate that is gone.
        if (_holdsFlag && MenuManager.instance.Alive() is { } menus) menus.startMove = true;
    }

    private IEnumerator StartGame()
    {
        yield return Wait.RealSeconds(0.2f);
        if (MenuManager.instance.Alive() is { } menus && Logic.FirstTime)
        {
            menus.startMove = false;
            _holdsFlag = true;
            HoldHero(true);
            var campaign = EnemiesBalancer.instance is not null;
            while (menus.IsLoadingBattle) yield return null;
            while (EnemiesBalancer.instance is not null && !EnemiesBalancer.IsReady && !EnemiesBalancer.HasFailed) yield return null;
            if (!campaign || EnemiesBalancer.IsReady)
            {
                menus.shutter.Hide();
                HoldHero(false);
            }
            else Report(menus, "[StartPosition] Campaign start is blocked because enemy content did not load. ", EnemyAddressableRuntime.LastError);
            menus.startMove = true;
            _holdsFlag = false;
        }
        yield return Wait.RealSeconds(0.2f);
        Object.Active = false;
    }

    private void Report(MenuManager menus, string message, string? reason)
    {
        Log.Error(message + reason);
        menus.HandleBattleContentLoadFailure(Object.Scene!.Name, reason ?? "");
    }
}
