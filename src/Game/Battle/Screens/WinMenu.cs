using vendrel;
using vendrel.localization;

namespace Dunmere;

/// <summary>The screen of a won stage. It also keeps the books of the victory.</summary>
public sealed partial class WinMenu : Menu
{
    private const int LastStage = 18;

    private int _currItem;
    private bool _pressed;

    public override void Show()
    {
        base.Show();
        _pressed = false;
        Haptics.Play(HapticPulse.Success);
        Celebrate();
    }

    /// <summary>Books the victory over a stage, counted from 1, and shows what it was.</summary>
    public void ManualUpdate(int number)
    {
        _currItem = number;
        if (Logic.LevelItemAvailable < number)
        {
            Present("win_0", number, hasIcon: true);
            if (number >= 2 && MenuManager.instance.Alive() is { } menus) menus.goodEvent = true;
            GrantFirstVictory(number);
        }
        else if (number == LastStage)
        {
            Present("win_0", number, hasIcon: true);
        }
        else
        {
            Present("win_1", 0, hasIcon: false);
        }
        SocialManager.instance?.ReportAchievement("boss" + number.ToString(CultureInfo.InvariantCulture));
        DataManager.instance?.TrySpawnElementalChestFromPrestige(true, false, "Boss_" + number.ToString(CultureInfo.InvariantCulture));

        if (number == LastStage)
        {
            number = LastStage - 1;
            Logic.GameOver = true;
        }
        Finish.UnlockStageAfter(number);
        Logic.Step++;
    }

    private static void GrantFirstVictory(int number)
    {
        if (DataManager.instance is { } rules)
        {
            var stage = Math.Max(number, 1);
            if (rules.GetBossCoinBonus(stage) is > 0 and var coins) rules.AddCoinLoot(coins);
            if (rules.GetBossCrystalBonus(stage) is > 0 and var crystals) rules.AddCrystalLoot(crystals);
            var chance = rules.GetPrestigeEffectValue(PrestigePerkEffectKey.BossCrystalChance);
            if (rules.GetBossExtraCrystalAmount() is > 0 and var extra && chance > 0 && Chance.Range(0, 100) < chance) rules.AddCrystalLoot(extra);
            QuestEventBus.Raise("fight_kill_boss", 1);
            rules.TryGrantBossGlamourChest(stage);
        }
        else
        {
            QuestEventBus.Raise("fight_kill_boss", 1);
        }
        DunmereAnalyticsEvents.AcquisitionBossMilestone(number);
        DunmereAnalyticsEvents.ProgressionEventComplete("Level", (Logic.LevelItemActive + 1).ToString(CultureInfo.InvariantCulture));
        DunmereAnalyticsEvents.SendEvent("WinBoss", WinBossPayload.Build());
    }

    /// <summary>Back to the hub, perhaps after an ad.</summary>
    public void BT_Restart()
    {
        if (_pressed) return;
        _pressed = true;
        DataManager.instance?.Click();
        OfferDecisionService.SetPendingEntryContext(OfferEntryContext.AfterWin);
        DunmereAdActions.ContinueAfterInterstitial(DunmereAdActions.Transition.Restart, "winMenu");
    }

    public void Sh_BT_Restart()
    {
        MenuManager.instance.Alive()?.UnloadActiveBattle();
        Hide();
    }

    private void Present(string headline, int row, bool hasIcon)
    {
        _headline.Text = Localization.Get(headline);
        var stage = DataManager.instance?.levels.ElementAtOrDefault(row);
        _title.Text = stage is { ID_levelText.Length: > 0 } ? Localization.Get(stage.ID_levelText) : "";
        _icon.Sprite = hasIcon ? stage?.icon : null;
    }
}
