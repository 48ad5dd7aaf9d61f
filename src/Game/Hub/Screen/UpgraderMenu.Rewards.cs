/*
 * Shows the reward screen with the face that fits, and reports achievements that may have been
 * missed. Boosters, chests and skill points go through SetRewardMenuPlate, while crystals and
 * coins earned by kills go to RewardedPlate. A skill point that has yet to be shown waits as a
 * flag in SlotPrefs, which OnEnabled checks through ShowSkillPointRewardUIIfPending. Show queues
 * the achievement report, which runs as a routine after a short wait.
 */
using System.Collections;

namespace Dunmere;

/// <summary>Rewards that are shown in the hub, and what boosters do there.</summary>
public sealed partial class UpgraderMenu
{
    private const string SkillPointRewardPending = "SkillPointRewardPending";

    // The faces of the reward screen.
    private const int DamagePlate = 1, HealthPlate = 2, ChestPlate = 3, SkillPlate = 4, XpPlate = 5;

    private Routine? _achievementBackfillRoutine;

    public void BT_NewChest()
    {
        DataManager.instance?.Click();
        SetRewardMenuPlate(ChestPlate);
        for (var i = 0; i < 4; i++) DataManager.instance?.GenerateChest(0, 0, true);
    }

    /// <summary>
    /// These three click and show a face; nothing is granted here.
    /// </summary>
    public void BT_DoubleHP() => ShowBooster(HealthPlate);
    public void BT_XPBoost() => ShowBooster(XpPlate);
    public void BT_DoubleDamage() => ShowBooster(DamagePlate);

    public void BT_AddSkillPoint()
    {
        // The tab opens muted, and the texts and slots are rebuilt after the point is added, so
        // that they already count it.
        BT_Tab2(true);
        DataManager.AddSkillPoint(true);
        SetRewardMenuPlate(SkillPlate);
        // It has been shown just now.
        SlotPrefs.SetInt(SkillPointRewardPending, 0);
        skillSlots?.ManualUpdate();
        ManualUpdate();
        UpdateSlots();
    }

    private void ShowSkillPointRewardUIIfPending()
    {
        if (!SlotPrefs.GetFlag(SkillPointRewardPending)) return;
        // Cleared before anything is shown, so the next time the hub is enabled it does not show
        // the same point again.
        SlotPrefs.SetInt(SkillPointRewardPending, 0);
        BT_Tab2(true);
        SetRewardMenuPlate(SkillPlate);
        skillSlots?.ManualUpdate();
    }

    /// <summary>Shows what the kills have earned this time.</summary>
    public void ShowSkillPointRewardUIExternal()
    {
        if (DataManager.instance is not { } economy) return;
        // The type alone picks the display: whatever is neither crystals nor coins shows the skill
        // face. An amount below zero is shown as 0.
        economy.TryGetNextSkillPointKillReward(out var type, out var amount);
        switch (type)
        {
            case SkillPointKillRewardType.Crystals:
                RewardedPlate.instance?.ShowCrystalReward(Math.Max(amount, 0));
                break;
            case SkillPointKillRewardType.Coins:
                RewardedPlate.instance?.ShowReward(Math.Max(amount, 0));
                break;
            default:
                SetRewardMenuPlate(SkillPlate);
                break;
        }
    }

    private static void ShowBooster(int plate)
    {
        DataManager.instance?.Click();
        SetRewardMenuPlate(plate);
    }

    private static void SetRewardMenuPlate(int plate)
    {
        if (MenuManager.instance.Alive()?.rewardMenu is not { } menu) return;
        // The screen is shown first and given its face after that. A menu that is not a RewardMenu
        // is shown without one.
        menu.Show();
        (menu as RewardMenu)?.SetPlate(plate);
    }

    /// <summary>Reports what the player reached before achievements were counted, or while he was offline.</summary>
    private void QueueAchievementBackfill()
    {
        // A report still waiting is stopped first, so opening the hub twice within the 2.5 seconds
        // leaves one routine, not two.
        _achievementBackfillRoutine?.Stop();
        if (IsActiveAndEnabled) _achievementBackfillRoutine = StartRoutine(ReportAchievements());
    }

    private static IEnumerator ReportAchievements()
    {
        yield return Wait.RealSeconds(2.5f);
        var social = SocialManager.instance;
        // One sign is enough: an active helmet, an entry in Helmet, or a glamour worn in that
        // slot.
        if (Logic.HelmetActive > 0 || Logic.Helmet.Length > 0 || HasGlamour(GlamourSlotType.Helmet, ""))
            social?.ReportAchievement("helmet1");
        // Everybody starts with a hair look, so HasGlamour gets its sprite and does not count it.
        if (Logic.Haircut > 0 || HasGlamour(GlamourSlotType.Hair, "vendrel.Bonus.Hair.A")) social?.ReportAchievement("hairdress1");
        // Stands before the check of social, so it runs even where there is no SocialManager.
        AchievementProgressTracker.EvaluateBackfill();
        if (social is null) yield break;
        social.ReportScore(Logic.Killed, "kills");
        // Each threshold reached is reported, not just the highest: 1200 kills send killed100,
        // killed500 and killed1000.
        foreach (var kills in (int[])[100, 500, 1000, 5000])
            if (Logic.Killed >= kills) social.ReportAchievement($"killed{kills}");
        // Bosses count from 1, and the number of stage files is the cap: with 3 levels available
        // and 20 files, boss1 to boss3 are sent.
        for (var boss = 1; boss <= Math.Min(Logic.LevelItemAvailable, StageFiles.Count); boss++) social.ReportAchievement($"boss{boss}");
    }

    /// <summary>Something is worn in that slot, other than the look that everybody starts with.</summary>
    private static bool HasGlamour(GlamourSlotType slot, string defaultSprite) =>
        GlamourSystem.IsInitialized && GlamourSystem.GetEquippedId(slot) is { Length: > 0 } worn
        && (defaultSprite.Length == 0 || worn != GlamourSystem.GetDefinitionBySpriteId(defaultSprite, slot));
}
