namespace Dunmere;

/// <summary>What an ad, or the crystals in its place, gives.</summary>
public sealed partial class DunmereRewardActions : Component
{

    /// <summary>The hero was brought back by an ad.</summary>
    public static void Resurrect()
    {
        BringBack("ads");
        if (!DunmereAdActions.IsProcessingRewardedGift) return;
        Logic.SetTimer("resurrect_ads", DunmereRemoteTuning.instance?.resurrect_ads_timer ?? 0);
        RewardedSpeedupLimiter.RecordRewardedUsed("resurrect");
    }

    /// <summary>The hero was brought back by crystals, which are paid already.</summary>
    public static void ResurrectCoins()
    {
        BringBack("crystals");
        RewardedSpeedupLimiter.RecordCrystalUsed("resurrect");
    }

    /// <summary>No ad came: the player may choose again.</summary>
    public static void ResurectBadGift()
    {
        if (MenuManager.instance.Alive()?.loseMenu is LoseMenu { onScene: true } screen) screen.BadGift();
    }

    /// <summary>Out of a battle that is over, back to the hub.</summary>
    public static void Restart()
    {
        var menus = MenuManager.instance.Alive();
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

    private static void BringBack(string source)
    {
        MenuManager.instance.Alive()?.loseMenu.Hide();
        Universe.instance?.Resurrect();
        OfferDecisionService.MarkRunResurrectUsed(source);
        if (source == "ads") DunmereAnalyticsEvents.RegisterRewardedAdAction();
        DunmereAnalyticsEvents.SendEvent("ability_action", string.Create(CultureInfo.InvariantCulture,
            $"stage_id={Logic.LevelItemActive + 1};hero_level={Logic.Level};step_total={Logic.Step};prestige_level={Logic.PrestigeLevel};"
                + $"ability_type=resurrect;ability_id=resurrect;action=use;source={source};"));
    }
}
