using System.Collections;
using vendrel;

namespace Dunmere;

/// <summary>What waits for the player when he comes back: one new feature, a tutorial, the question for a rating, or an offer.</summary>
public sealed partial class UpgraderMenu
{
    private const int FirstCoinsTutorial = 16, GlamourTutorial = 17, ArenaTutorial = 18;

    private Routine? _returnRoutine;
    private MenuPresentationGate.Reservation? _featurePresentationReservation, _homecoming;
    private bool _returnToMenuRateAttempted;

    public static int GetFeatureUnlockTutorialId(FeatureUnlockPresentationId feature) => feature switch
    {
        >= FeatureUnlockPresentationId.BoosterXp and <= FeatureUnlockPresentationId.BoosterHp => 11 + (int)feature,
        FeatureUnlockPresentationId.Glamour => GlamourTutorial,
        FeatureUnlockPresentationId.Dungeon => ArenaTutorial,
        _ => -1,
    };

    public static Menu? GetFeatureUnlockTutorialMenu(FeatureUnlockPresentationId feature) =>
        MenuManager.instance.Alive() is not { } menus ? null : feature switch
        {
            FeatureUnlockPresentationId.BoosterXp => menus.busters1TutorialMenu,
            FeatureUnlockPresentationId.BoosterSkill => menus.busters2TutorialMenu,
            FeatureUnlockPresentationId.Forge => menus.busters3TutorialMenu,
            FeatureUnlockPresentationId.BoosterAtk => menus.busters4TutorialMenu,
            FeatureUnlockPresentationId.BoosterHp => menus.busters5TutorialMenu,
            FeatureUnlockPresentationId.Glamour => menus.helmetTutorialMenu,
            FeatureUnlockPresentationId.Dungeon => menus.arenaTutorialMenu,
            _ => null,
        };

    /// <summary>What an introduced feature changes in the hub.</summary>
    public void ApplyFeatureUnlockPresentationConsequences(FeatureUnlockPresentationId feature)
    {
        CheckBoosters();
        switch (feature)
        {
            case FeatureUnlockPresentationId.Dungeon:
                RaiseCoinsAccess(3);
                Logic.NewArena = true;
                break;
            case FeatureUnlockPresentationId.Glamour:
                ButtonGlamurHall.RefreshAllAvailability();
                RaiseCoinsAccess(2);
                BT_Tab5(true);
                break;
            case FeatureUnlockPresentationId.Forge:
                MenuManager.instance.Alive()?.anvilGamblerMenu?.Show();
                break;
        }
    }

    /// <summary>
    /// Introduces a feature whose time has come, but whose introduction waits for a return without other news: the player asks
    /// for it now. False when it isn't due.
    /// </summary>
    public bool TryIntroduceDueFeature(FeatureUnlockPresentationId feature)
    {
        if (!DataManager.IsFeatureUnlockPresentationPending(feature)) return false;
        _returnRoutine?.Stop();
        _returnRoutine = StartRoutine(CIntroduceFeature(feature));
        return true;
    }

    /// <summary>The princess is free: until the next battle, nothing comes up that the player didn't ask for.</summary>
    public void BeginHomecoming() =>
        _homecoming ??= MenuPresentationGate.Reserve("homecoming", MenuPresentationGate.Priority.Reward);

    private void EndHomecoming()
    {
        _homecoming?.Dispose();
        _homecoming = null;
    }

    private void RestartReturnToHub()
    {
        _returnRoutine?.Stop();
        _returnRoutine = StartRoutine(cManualUpdate());
    }

    private IEnumerator cManualUpdate()
    {
        yield return Wait.Seconds(0.5f);
        // The cover of the way back is still fading, and the gate would take it for a screen that is in the way.
        while (IsUnderCover()) yield return null;
        // There are times when each return brings a reward for kills: what is due follows it. After a lesson it waits all the same.
        var isFree = MenuManager.instance.Alive()?.Screens.Topmost is null or RewardMenu;
        while (isFree && (IsUnderCover() || IsRewardFirst())) yield return null;
        SyncFoundFeaturesFromProgress(force: true);
        if (DataManager.instance is not null && TryGetNextFeature(out _))
        {
            OfferDecisionService.DeferReturnToMenuOffer();
            yield return CPresentNextFeatureUnlock();
            yield break;
        }
        if (MenuManager.instance.Alive() is { } menus && menus.HasPendingPrestigeUnlockTutorial())
        {
            OfferDecisionService.DeferReturnToMenuOffer();
            yield return menus.CPresentPrestigeUnlockTutorialForCurrentReturn();
            yield break;
        }
        ShowOlderTutorials();
        CheckBoosters();
        if (MenuPresentationGate.IsBlocked || TryShowReturnToMenuRate()) OfferDecisionService.DeferReturnToMenuOffer();
        else OfferDecisionService.TryShowReturnToMenuOffer();
    }

    private static bool IsUnderCover() => MenuManager.instance.Alive()?.shutter.Object.Active is true;

    /// <summary>The reward is on the screen, or nothing but the player's own errands can keep it away.</summary>
    private bool IsRewardFirst() =>
        (_killReward.IsDue && _homecoming is null) || MenuManager.instance.Alive()?.rewardMenu is { onScene: true };

    private static bool TryGetNextFeature(out FeatureUnlockPresentationId feature)
    {
        foreach (var candidate in FeatureUnlockPresentationQueue.PresentationOrder)
        {
            feature = candidate;
            if (FeatureUnlockPresentationQueue.IsPending(candidate)) return true;
        }
        feature = default;
        return false;
    }

    private IEnumerator CPresentNextFeatureUnlock()
    {
        if (!TryGetNextFeature(out var feature)) yield break;
        ReleaseFeaturePresentation();
        var place = _featurePresentationReservation = MenuPresentationGate.Reserve($"feature_unlock:{feature}",
            MenuPresentationGate.Priority.FeatureUnlock);
        try
        {
            if (MenuPresentationGate.MustDeferFeatureUnlockForCurrentReturn(place)) yield break;
            yield return null;
            if (MenuPresentationGate.MustDeferFeatureUnlockForCurrentReturn(place)) yield break;
            yield return CIntroduceFeature(feature);
        }
        finally
        {
            ReleaseFeaturePresentation();
        }
    }

    private IEnumerator CIntroduceFeature(FeatureUnlockPresentationId feature)
    {
        var tutorial = GetFeatureUnlockTutorialId(feature);
        var menu = GetFeatureUnlockTutorialMenu(feature);
        if (menu is null)
        {
            if (tutorial >= 0)
                Log.Warning($"[FeatureUnlock] Missing tutorial menu for pending {feature}; unlocking without a presentation.");
        }
        else if (Logic.GetTutorial(tutorial) != 1)
        {
            menu.Show();
            while (IsActiveAndEnabled && menu.onScene) yield return null;
        }
        if (IsActiveAndEnabled && DataManager.instance is not null && DataManager.CompleteFeatureUnlockPresentation(feature))
            ApplyFeatureUnlockPresentationConsequences(feature);
    }

    private void ReleaseFeaturePresentation()
    {
        _featurePresentationReservation?.Dispose();
        _featurePresentationReservation = null;
    }

    private void ShowOlderTutorials()
    {
        var menus = MenuManager.instance.Alive();
        if (Logic.Coins > 0 && Logic.GetTutorial(FirstCoinsTutorial) != 1)
        {
            Logic.SetTutorial(FirstCoinsTutorial, 1);
            RaiseCoinsAccess(1);
            menus?.dailyRewardMenu.Show();
        }
        if (Logic.FoundComode && Logic.GetTutorial(GlamourTutorial) != 1)
        {
            Logic.SetTutorial(GlamourTutorial, 1);
            menus?.helmetTutorialMenu?.Show();
            RaiseCoinsAccess(2);
            BT_Tab5(true);
        }
        if (Logic.FoundDungeon && Logic.GetTutorial(ArenaTutorial) != 1)
        {
            Logic.SetTutorial(ArenaTutorial, 1);
            RaiseCoinsAccess(3);
            Logic.NewArena = true;
            if (Logic.ArenaNumber == 1) menus?.arenaTutorialMenu?.Show();
        }
    }

    /// <summary>
    /// Asks for a rating once in a return: after a stage was won for the first time, or when it has been long enough. Who has put the
    /// question off isn't asked again until its time is up.
    /// </summary>
    private bool TryShowReturnToMenuRate()
    {
        if (Logic.Rated || MenuManager.instance.Alive() is not { rateMenu: { } rate } menus) return false;
        if (_returnToMenuRateAttempted) return true;
        if (!rate.onScene)
        {
            if (Logic.GetTimer(RateMenu.PutOffTimer) > TimeSpan.Zero) return false;
            if (!menus.goodEvent && (Logic.GetTimer("rateMenu") > TimeSpan.Zero || Logic.LevelItemAvailable < 2)) return false;
            rate.Show();
        }
        return _returnToMenuRateAttempted = true;
    }
}
