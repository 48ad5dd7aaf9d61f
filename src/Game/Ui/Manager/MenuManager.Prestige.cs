using System.Collections;
using Priority = Dunmere.MenuPresentationGate.Priority;

namespace Dunmere;

/// <summary>When the player may be reborn, and who tells him.</summary>
public sealed partial class MenuManager
{
    private const string GateTutorialShownAttempt = "PrestigeGateTutorialLastShownAttempt";

    private MenuPresentationGate.Reservation? _prestigeAfterReloadReservation, _prestigeUnlockTutorialReservation;

    /// <summary>The button of the hub that opens the board of powers.</summary>
    public SceneObject? buttonRebirth;

    public float rebirthMenuDelay = 0.3f, prestigeMenuDelayAfterReload = 0.3f;

    public static bool ShouldShowPrestigeUnlockTutorial(bool canRebirth, int prestigeLevel, bool shown) =>
        prestigeLevel <= 0 && canRebirth && !shown;
    public static bool ShouldShowPrestigeButton(bool canOpen, bool tutorialPending) => canOpen && !tutorialPending;

    /// <summary>Shows the rebirth button when the economy allows the board, and the player has been led to it.</summary>
    public void RefreshPrestigeButtonAvailability()
    {
        if (buttonRebirth.Exists()) buttonRebirth.Active = IsPrestigeOpen;
        foreach (var bar in Scenes.FindAll<PrestigeTopBar>(includeInactive: true)) bar.Refresh();
        foreach (var notifier in Scenes.FindAll<PrestigeCurrencyNotifier>(includeInactive: true)) notifier.Refresh();
    }

    /// <summary>Rebirth is possible for the first time, and the player has not been told.</summary>
    public bool HasPendingPrestigeUnlockTutorial() => DataManager.instance is { } rules
        && ShouldShowPrestigeUnlockTutorial(rules.CanRebirth(), Logic.PrestigeLevel, Logic.PrestigeUnlockTutorialShown == 1);

    public void BT_Prestige()
    {
        if (!IsPrestigeOpen) return;
        DataManager.instance?.Click();
        QuestEventBus.Raise("go_transition", 1);
        QuestEventBus.Raise("go_transition_open_prestige_menu", 1);
        prestigeMenu?.Show();
    }

    /// <summary>Leads the player to his first rebirth, unless something else is in the way on this return to the hub.</summary>
    public IEnumerator CPresentPrestigeUnlockTutorialForCurrentReturn()
    {
        if (!upgradeMenu.onScene || !HasPendingPrestigeUnlockTutorial()) yield break;
        _prestigeUnlockTutorialReservation?.Dispose();
        var place = _prestigeUnlockTutorialReservation = MenuPresentationGate.Reserve("prestige_unlock_tutorial", Priority.FeatureUnlock);
        try
        {
            if (MenuPresentationGate.MustDeferFeatureUnlockForCurrentReturn(place)) yield break;
            yield return null;
            if (MenuPresentationGate.MustDeferFeatureUnlockForCurrentReturn(place)) yield break;
            if (!upgradeMenu.onScene || !HasPendingPrestigeUnlockTutorial()) yield break;
            if (prestigeMenu is null || prestigeUnlockTutorialMenu is null)
            {
                Log.Error("[PrestigeUnlockTutorial] Menu references are not configured in MenuManager.");
                yield break;
            }
            prestigeMenu.Show();
            prestigeUnlockTutorialMenu.Show();
            while (prestigeUnlockTutorialMenu.onScene) yield return null;
            Logic.PrestigeUnlockTutorialShown = 1;
            RefreshPrestigeButtonAvailability();
        }
        finally
        {
            place.Dispose();
        }
    }

    /// <summary>After a defeat by an enemy who only falls to the reborn: says so, now and then.</summary>
    public void TryShowPrestigeGateTutorial()
    {
        if (!DataManager.RuntimePrestigeGateHit || !DataManager.RuntimePlayerLost) return;
        DataManager.RuntimePrestigeGateHit = DataManager.RuntimePlayerLost = false;
        var threshold = Math.Max(PrestigeManager.Instance.Alive()?.settings?.prestigeGateAttemptsForTutorial ?? 1, 1);
        var attempts = Logic.PrestigeGateAttempts;
        if (attempts < threshold) return;
        var lastShown = Math.Max(SlotPrefs.GetInt(GateTutorialShownAttempt), 0);
        // A rebirth counts from the beginning.
        if (attempts < lastShown) SlotPrefs.SetInt(GateTutorialShownAttempt, lastShown = 0);
        if (attempts - lastShown < threshold) return;
        if (rebirthTutorialMenu is not null)
        {
            StartRoutine(TeachRebirth(rebirthTutorialMenu, attempts));
        }
        else if (Logic.RebirthTutorialShown != 1)
        {
            SlotPrefs.SetInt(GateTutorialShownAttempt, attempts);
            RefreshPrestigeButtonAvailability();
            OpenPrestigeMenus();
        }
    }

    /// <summary>The board of powers, and with it the question whether to begin anew.</summary>
    public void OpenPrestigeMenus()
    {
        if (DataManager.instance is { } rules && rules.CanOpenPrestigeMenu()) StartRoutine(Open());

        IEnumerator Open()
        {
            prestigeMenu?.Show();
            if (rebirthMenu is null || !rules.CanRebirth()) yield break;
            if (rebirthMenuDelay > 0) yield return Wait.RealSeconds(rebirthMenuDelay);
            if (rules.CanRebirth()) rebirthMenu.Show();
        }
    }

    public static void SchedulePrestigeMenuAfterReload() => Logic.OpenPrestigeAfterReload = 1;

    public void PlayRebirthAnimationAndReload()
    {
        if (rebirthAnimationMenu is null) Cover();
        else rebirthAnimationMenu.ShowAndPlay(Cover);

        void Cover() => shutter.Show(Reload);
    }

    /// <summary>Builds the main scene anew from the stored state.</summary>
    public void Reload() => Scenes.Load(GameScene.Name);

    private bool IsPrestigeOpen =>
        DataManager.instance is { } rules && ShouldShowPrestigeButton(rules.CanOpenPrestigeMenu(), HasPendingPrestigeUnlockTutorial());

    private IEnumerator TeachRebirth(vendrel.Menu tutorial, int attempt)
    {
        tutorial.Show();
        SlotPrefs.SetInt(GateTutorialShownAttempt, attempt);
        while (tutorial.onScene) yield return null;
        var isFirst = Logic.RebirthTutorialShown == 0;
        Logic.RebirthTutorialShown = 1;
        // He is led to the board now, and has to find it again if he doesn't want a new life yet.
        if (HasPendingPrestigeUnlockTutorial()) Logic.PrestigeUnlockTutorialShown = 1;
        RefreshPrestigeButtonAvailability();
        if (isFirst) OpenPrestigeMenus();
        else if (DataManager.instance?.CanOpenPrestigeMenu() is true) prestigeMenu?.Show();
    }

    /// <summary>
    /// The reborn player spends what his last life has brought: the board opens as soon as he is in the hub and nothing is in its way.
    /// </summary>
    private IEnumerator OpenPrestigeAfterReload()
    {
        _prestigeAfterReloadReservation?.Dispose();
        var place = _prestigeAfterReloadReservation = MenuPresentationGate.Reserve("prestige_after_reload", Priority.SystemRequired);
        // At once, so that it opens once even if the game is closed now.
        Logic.OpenPrestigeAfterReload = 0;
        try
        {
            if (prestigeMenuDelayAfterReload > 0) yield return Wait.RealSeconds(prestigeMenuDelayAfterReload);
            for (var freeFrames = 0; freeFrames < 2;)
            {
                freeFrames = upgradeMenu.onScene && MenuPresentationGate.CanPresent(place) ? freeFrames + 1 : 0;
                if (freeFrames < 2) yield return null;
            }
            if (DataManager.instance?.CanOpenPrestigeMenu() is true) prestigeMenu?.Show();
        }
        finally
        {
            place.Dispose();
        }
    }
}
