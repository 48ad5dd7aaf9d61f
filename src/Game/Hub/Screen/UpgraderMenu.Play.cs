/*
 * Takes the player from the hub into a campaign level or the arena. A press sets bt_play_pressed,
 * clicks and gives the shutter a sh_ method; that method starts the load, runs LeaveForBattle for
 * what both ways have in common, and asks for a save. The flag stays set until Show opens the hub
 * again or NotifyBattleLoadFailed clears it, so presses in between do nothing.
 */
namespace Dunmere;

/// <summary>The way into a battle: one press starts one battle.</summary>
public sealed partial class UpgraderMenu
{
    private const int LootFromStep = 8, LootPerReturn = 4, FirstSteps = 50;

    private bool bt_play_pressed;

    public void BT_Play()
    {
        if (bt_play_pressed) return;
        bt_play_pressed = true;
        Logic.SetTutorialHand(TutorialHand.PlayHand, 1);
        // A hand moves on to 2 only from 1; at any other value it is left as it is.
        foreach (var hand in (ReadOnlySpan<int>)[TutorialHand.PlayAfterLevelUp, TutorialHand.PlayAfterWearing])
            if (Logic.GetTutorialHandAfter(hand) == 1) Logic.SetTutorialHandAfter(hand, 2);
        DataManager.instance?.Click();
        Next();
    }

    /// <summary>
    /// The guard against a second press sits in BT_Play, not here: a direct call shows the shutter
    /// whatever the flag says.
    /// </summary>
    public void Next() => MenuManager.instance.Alive()?.shutter.Show(sh_BT_Play);

    public void sh_BT_Play()
    {
        if (MenuManager.instance.Alive() is not { } menus) return;
        menus.LoadLevel(startMenu: false);
        // The level index is reported one higher, so LevelItemActive 0 goes out as level 1. The
        // arena number goes out unchanged.
        LeaveForBattle(menus, "Level", Logic.LevelItemActive + 1);
        // Steps up to 49 send this event; from step 50 on it stops.
        if (Logic.Step < FirstSteps)
            DunmereAnalyticsEvents.SendEvent("progression_step",
                $"stage_id={Logic.LevelItemActive + 1};hero_level={Logic.Level};step_total={Logic.Step};");
        SocialManager.instance?.SaveGame(null);
    }

    public void BT_PlayArena()
    {
        if (bt_play_pressed) return;
        bt_play_pressed = true;
        DataManager.instance?.Click();
        Arena();
    }

    public void Arena()
    {
        if (MenuManager.instance.Alive() is not { } menus) return;
        menus.shutter.Show(sh_BT_PlayArena);
        menus.StartRoutine(ArenaScene.ReadAhead());
    }

    public void sh_BT_PlayArena()
    {
        if (MenuManager.instance.Alive() is not { } menus) return;
        menus.LoadLevelArena(startMenu: false);
        LeaveForBattle(menus, "Arena", Logic.ArenaNumber);
        SocialManager.instance?.SaveGame(null);
    }

    /// <summary>A battle that was asked for could not be loaded: the player may ask again.</summary>
    public void NotifyBattleLoadFailed() => bt_play_pressed = false;

    private static void LeaveForBattle(MenuManager menus, string name, int number)
    {
        menus.goodEvent = false;
        // It may have waited behind a lesson or the homecoming, and until it is paid no kill counts.
        DataManager.instance?.ClaimSkillPointKillReward();
        menus.upgradeMenu.EndHomecoming();
        DunmereAnalyticsEvents.ProgressionEventStart(name, DunmereTextFormat.FormatInteger(number));
        MusicAddressableRuntime.StopPlayback();
        menus.CheckTutorial();
    }
}
