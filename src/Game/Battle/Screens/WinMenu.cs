using vendrel;

namespace Dunmere;

/// <summary>The screen of a won stage. It also keeps the books of the victory.</summary>
public sealed partial class WinMenu : Menu
{
    private const string MasterKilled = "fight_kill_boss";
    private const int LastStage = StageFiles.Count;

    /// <summary>After so many battles of a new player the hub sets the experience itself: what was earned is not kept.</summary>
    private const int GuidedBattles = 3;

    private bool _pressed;

    public override void Show()
    {
        base.Show();
        _pressed = false;
        Haptics.Play(HapticPulse.Success);
        StartRoutine(Enter());
    }

    /// <summary>A victory over the stage, counted from 1, would be the first one in this life.</summary>
    public static bool IsFirst(int number) => number == LastStage ? !Logic.GameOver : Logic.LevelItemAvailable < number;

    /// <summary>Books the victory over a stage, counted from 1, and shows what it was.</summary>
    public void ManualUpdate(int number)
    {
        var isFirst = IsFirst(number);
        var isEnding = number == LastStage && !Logic.GameOver;
        if (isEnding) UpgraderMenu.instance.Alive()?.BeginHomecoming();
        if (isFirst || number == LastStage) Present("win_0", number, isEnding);
        else Present("win_1", 0, isEnding);
        // Elites and the totem have put theirs on the board on the way.
        var before = Universe.instance?.BoardAtStart ?? Universe.OnBoard;
        if (isFirst) GrantFirstVictory(number);
        // Who has won all stages meets no other master that counts.
        else if (number == LastStage) QuestEventBus.Raise(MasterKilled, 1);
        var (coins, crystals) = (Universe.OnBoard.Coins - before.Coins, Universe.OnBoard.Crystals - before.Crystals);
        var experience = Logic.Step < GuidedBattles ? 0 : Universe.instance?.ExperienceGained ?? 0;
        ShowGains(("kill", DataManager.RuntimeKilled), ("xp", experience), ("coins", coins), ("crystal", crystals));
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
        if (number >= 2 && MenuManager.instance.Alive() is { } menus) menus.goodEvent = true;
        var stage = Math.Max(number, 1);
        if (DataManager.instance is { } rules) PutBonusOnBoard(rules, stage);
        QuestEventBus.Raise(MasterKilled, 1);
        DataManager.instance?.TryGrantBossGlamourChest(stage);
        DunmereAnalyticsEvents.AcquisitionBossMilestone(number);
        DunmereAnalyticsEvents.ProgressionEventComplete("Level", (Logic.LevelItemActive + 1).ToString(CultureInfo.InvariantCulture));
        DunmereAnalyticsEvents.SendEvent("WinBoss", WinBossPayload.Build());
    }

    private static void PutBonusOnBoard(DataManager rules, int stage)
    {
        var coins = rules.GetBossCoinBonus(stage);
        if (coins > 0) rules.AddCoinLoot(coins);
        var crystals = rules.GetBossCrystalBonus(stage);
        if (crystals > 0) rules.AddCrystalLoot(crystals);
        var (chance, extra) = (rules.GetPrestigeEffectValue(PrestigePerkEffectKey.BossCrystalChance), rules.GetBossExtraCrystalAmount());
        if (extra > 0 && chance > 0 && Chance.Range(0, 100) < chance) rules.AddCrystalLoot(extra);
    }

    /// <summary>Back to the hub, perhaps after an ad.</summary>
    public void BT_Restart()
    {
        if (_pressed) return;
        _pressed = true;
        DataManager.instance?.Click();
        OfferDecisionService.SetPendingEntryContext(OfferEntryContext.AfterWin);
        DunmereAdActions.Instance?.ContinueAfterInterstitial(DunmereAdActions.Transition.Restart, "winMenu");
    }

    public void Sh_BT_Restart()
    {
        MenuManager.instance.Alive()?.UnloadActiveBattle();
        Hide();
    }
}
