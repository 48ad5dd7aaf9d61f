/*
 * Runs the life of the hub from creation to destruction. OnEnabled settles what has happened since
 * the last visit, such as gifts, loot and pending rewards, and then rebuilds the display; Show
 * opens the loot tab, starts the music and lets the player press play again. OnDisabled and
 * OnDestroyed undo the subscriptions and end what is still running. Between them TimeUpdate keeps
 * the notes fresh on a schedule.
 */
using vendrel;

namespace Dunmere;

/// <summary>The hub: the hero between his battles, with everything that makes him stronger.</summary>
public sealed partial class UpgraderMenu : Menu
{
    private QuestManager? _questManager;

    public static UpgraderMenu? instance { get; private set; }

    public ChestSlots? chestSlots;
    public ClothesSlots? clothesSlots;

    protected override void OnCreated()
    {
        instance = this;
        base.OnCreated();
        Schedule(nameof(TimeUpdate), TimeUpdate, 0, 0.2f);
    }

    public override void Show()
    {
        StabilityDiagnostics.SetMenu("upgrader");
        base.Show();
        DataManager.instance?.RecalculateLegacySkillsFromState();
        BT_Tab1(true);
        UpdateSlots();
        TimeUpdate();
        QueueAchievementBackfill();
        PlayMenuMusic();
        // Without this the play buttons would stay dead after the first battle, since both return
        // at once while the flag is set.
        bt_play_pressed = false;
        Logic.MigrateLegacyPermanentBoosterCounts();
        MenuManager.instance.Alive()?.UpdateCharacterUI();
    }

    protected override void OnEnabled()
    {
        // The event belongs to a static class, so OnDisabled must take the handler off again, or
        // the event would go on holding and calling this hub.
        DunmereLanguagePresentation.LanguageChanged += HandleLanguageChanged;
        adsWasShowed = false;
        _returnToMenuRateAttempted = false;
        InvalidateFeatureSyncCache();
        ListenToQuests();
        RefreshFeatures();
        ButtonGlamurHall.RefreshAllAvailability();
        RestartReturnToHub();
        GiveTutorialGifts();
        TimerWaits.Check();
        CheckBoosters();
        DataManager.instance?.TryGrantGreedLootbox();
        // The step is tested first: below step 8 ConsumeRuntimeLoot is not called at all. When it
        // returns 0 no batch is made, and so no coins are laid either.
        if (Logic.Step >= LootFromStep && DataManager.ConsumeRuntimeLoot(LootPerReturn) is > 0 and var loot) GenerateLootBatch(loot);
        BattleEarnings.Forget();
        ShowSkillPointRewardUIIfPending();
        ReconcilePermanentBoosters();
        // Comes after the gifts, loot and boosters above, so that the numbers shown include them.
        ManualUpdate();
        MenuManager.instance.Alive()?.UpdateCharacterUI();
    }

    protected override void OnDisabled()
    {
        DunmereLanguagePresentation.LanguageChanged -= HandleLanguageChanged;
        ReleaseFeaturePresentation();
        _returnRoutine?.Stop();
        StopListeningToQuests();
        // The routine that would have ended the wait has ended with the hub.
        _upgradeClosePending = false;
    }

    protected override void OnDestroyed()
    {
        ReleaseFeaturePresentation();
        EndHomecoming();
        // Another hub may have taken the place already; its entry must not be wiped by the end of
        // this one.
        if (instance == this) instance = null;
    }

    /// <summary>Labels with keys follow the language by themselves; the texts that are put together don't.</summary>
    private void HandleLanguageChanged()
    {
        if (!IsActiveAndEnabled) return;
        ManualUpdate();
        UpdateSlots();
        skillSlots?.ManualUpdate();
        itemSlots?.ManualUpdate();
    }
}
