/*
 * Holds a battle back until its enemy content has loaded or failed. OnStart launches StartGame
 * only if the menu's startMove is set; the routine then lowers that flag, stops the hero's Brain
 * and polls once a frame. Success spends the boosters, lifts the cover and frees the hero, while
 * failure goes to the menu through Report. In both cases startMove is raised again and the object
 * switches itself off.
 */
using System.Collections;

namespace Dunmere;

/// <summary>The gate of a battle: keeps the cover up until the enemies are there, or hands their failure on.</summary>
public sealed class StartPosition : Component
{
    /// <summary>
    /// True only while this gate has lowered startMove itself, so that OnDestroyed doesn't raise a
    /// flag somebody else has lowered.
    /// </summary>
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
            // Noted before the wait: a balancer that disappears meanwhile ends the waiting, but
            // its content must still be ready for the battle to open.
            bool needsCampaign = EnemiesBalancer.instance is not null, needsArena = GameRND.instance is not null;
            while (menus.IsLoadingBattle || IsWaiting) yield return null;
            if ((!needsCampaign || EnemiesBalancer.IsReady) && (!needsArena || GameRND.IsReady))
            {
                Universe.SpendBoosters();
                menus.shutter.Hide();
                HoldHero(false);
            }
            else if (!needsArena || GameRND.IsReady)
            {
                // Reached when the arena isn't needed or is ready, so it must be the campaign that
                // failed. If both failed, the arena is reported. The hero stays held after either
                // failure.
                Report(menus, "[StartPosition] Campaign start is blocked because enemy content did not load. ",
                    EnemyAddressableRuntime.LastError);
            }
            else
            {
                Report(menus, "[StartPosition] Arena start is blocked because enemy content did not load. ",
                    ArenaEnemyAddressableRuntime.LastError);
            }
            menus.startMove = true;
            _holdsFlag = false;
        }
        yield return Wait.RealSeconds(0.2f);
        Object.Active = false;
    }

    /// <summary>
    /// A failure counts as an end to the waiting, otherwise the loop would never reach the reports.
    /// </summary>
    private static bool IsWaiting =>
        (EnemiesBalancer.instance is not null && !EnemiesBalancer.IsReady && !EnemiesBalancer.HasFailed)
        || (GameRND.instance is not null && !GameRND.IsReady && !GameRND.HasFailed);

    private void Report(MenuManager menus, string message, string? reason)
    {
        Log.Error(message + reason);
        menus.HandleBattleContentLoadFailure(Object.Scene!.Name, reason ?? "");
    }
}
