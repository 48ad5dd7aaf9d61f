using System.Collections;
using vendrel;

namespace Dunmere;

/// <summary>What the player is taught at the start of a battle.</summary>
public sealed partial class MenuManager
{
    /// <summary>Shows what a battle start has to teach about abilities that have just become active.</summary>
    public void CheckTutorial() => StartRoutine(TeachNewAbilities());

    private IEnumerator TeachNewAbilities()
    {
        // Under the cover nobody reads, and the battle would run on behind the popups.
        while (IsLoadingBattle || shutter.Object.Active) yield return null;
        if (!gameMenu.onScene) yield break;
        var skills = DataManager.GetSkillV2ActiveTotals();
        (bool IsNew, int Id, Menu Popup)[] lessons =
        [
            (skills.frozenCharges > 0, 4, freezeTutorialMenu),
            (Logic.Slot4 != 0, 5, arrowTutorialMenu),
            (skills.invincibleCharges > 0, 6, invincibleTutorialMenu),
            (skills.leechPercent > 0, 7, leechTutorialMenu),
            (skills.critPercent > 0, 10, critTutorialMenu),
            (skills.regenPercent > 0, 9, regenTutorialMenu),
            (skills.burnPercent > 0, 8, burnTutorialMenu),
        ];
        foreach (var (isNew, id, popup) in lessons)
        {
            if (!isNew || Logic.GetTutorial(id) == 1) continue;
            popup.Show();
            yield return Wait.Seconds(0.01f);
        }
        if (Logic.Step >= (DunmereRemoteTuning.instance?.ADS_Banner_FirstLevel ?? 0)) DunmereAdActions.Instance?.ShowBanner("inLevel");
    }

    /// <summary>One of the popups that stop a battle is open.</summary>
    internal bool IsTeachingInBattle =>
        critTutorialMenu.onScene || freezeTutorialMenu.onScene || arrowTutorialMenu.onScene || burnTutorialMenu.onScene
        || invincibleTutorialMenu.onScene || leechTutorialMenu.onScene || regenTutorialMenu.onScene;
}
