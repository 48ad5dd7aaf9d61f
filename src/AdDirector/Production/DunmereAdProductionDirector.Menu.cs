/*
 * Carries out a menu stage by replaying recorded controls. C_Menu checks the input build, taps the
 * reveal control if there is one, runs C_Decide for each planned decision and finally compares the
 * exported build. C_Decide wraps each C_Tap in an observation by AdWatchedMenu, and only a
 * decision that is judged right is counted as applied.
 */
using static AdDirector.DunmereAdProductionSnapshotUtility;

namespace AdDirector;

/// <summary>A menu is tapped through as a viewer would see it done, and each tap has to have its effect.</summary>
public partial class DunmereAdProductionDirector
{
    /// <summary>
    /// Set only while a decision is under way, so that a failure or a stopped stage can still
    /// detach the menu's event handler.
    /// </summary>
    private AdWatchedMenu? _observedMenu;

    /// <summary>The one control of that id, once it is seen and can be pressed.</summary>
    private static AdRecordableAction? FindReady(Scene scene, string actionId)
    {
        // Two controls with the same id count as none, so the wait for them runs into the
        // deadline.
        if (scene.FindAll<AdRecordableAction>().Where(action => action.actionId == actionId).ToList() is not [var only]) return null;
        if (only is not { CanReplay: true, IsReplaying: false, Object: Pressable { CanInteract: true } }) return null;
        // The control's own state isn't enough: a parent that is faded out or ignores input blocks
        // it too. An opacity of 0.01 blocks, 0.02 doesn't.
        for (var above = only.Object; above is not null; above = above.Parent)
            if (above is Widget { Opacity: <= 0.01f } or Widget { IgnoresInput: true }) return null;
        return only;
    }

    private void ClearDecisionObserver()
    {
        _observedMenu?.StopObserving();
        _observedMenu = null;
    }

    private IEnumerator C_Menu(Scene scene, DunmereAdProductionStage stage, DunmereAdProductionStageEvidence seen)
    {
        var setup = scene.Find<DunmereAdMenuStageSetup>();
        if (!Require(setup is not null, "Menu stage setup is missing.") || !ObserveInput(setup!.inputSnapshot, seen)) yield break;
        var menu = AdWatchedMenu.Find(scene, setup, stage.kind);
        if (!Require(menu is not null, "Production stage is missing its required menu presenter.")) yield break;
        if (!stage.revealActionId.IsBlank())
        {
            yield return C_Delay(stage.revealDelaySeconds);
            yield return C_Tap(scene, stage.revealActionId, seen, "Reveal");
            // A reveal isn't judged by its effect, but it counts as an action, just as
            // BeginCapture includes it in expectedActions.
            if (!_failed) CountApplied(seen);
        }
        for (var i = 0; i < stage.decisions.Length && !_failed; i++) yield return C_Decide(scene, stage, seen, menu!, i);
        yield return C_Until(() => menu!.IsComplete);
        if (_failed) yield break;

        // Has to come before outputSnapshot is read, or the export would lack the decisions just
        // made.
        setup.SaveWorkingSnapshotToOutput();
        yield return null;
        var export = setup.outputSnapshot;
        var isPlanned = export is not null && export == (stage.actualOutput ?? export);
        if (!Require(isPlanned, "Menu output export target is missing or does not match the production plan.")) yield break;
        ObserveOutput(setup.GetWorkingSnapshot(), seen, export);
        seen.outcome = "DecisionsComplete";
    }

    private IEnumerator C_Decide(
        Scene scene, DunmereAdProductionStage stage, DunmereAdProductionStageEvidence seen, AdWatchedMenu menu, int index)
    {
        var (decision, place) = (stage.decisions[index], stage.decisionRewardIndices.ElementAtOrDefault(index));
        yield return C_Until(() => menu.IsReady(index, place));
        var actionId = stage.decisionActionIds.ElementAtOrDefault(index);
        if (!Require(!actionId.IsBlank(), "Each production decision requires an explicit recordable action ID.")) yield break;

        (_observedMenu = menu).Observe(index, place);
        yield return C_Delay(stage.decisionDelaySeconds);
        yield return C_Tap(scene, actionId!, seen, decision.ToString());
        yield return C_Until(() => menu.HasSettled);
        ClearDecisionObserver();
        if (_failed) yield break;

        // C_Tap added this entry. A tap that never happened has failed the production, and the
        // check above has left by then.
        var action = seen.actions[^1];
        var isValid = menu.Judge(decision, action);
        // The resulting build must equal both the text taken at the start of the capture and the
        // plan's snapshot as it is now, so a snapshot overwritten during the stage is noticed.
        // With three decisions and two expected builds, the third is judged by the menu alone.
        if (_expected[_activeIndex].Decisions is var builds && index < builds.Length)
            isValid &= builds[index] == Json.Write(action.after) && builds[index] == Content(stage.expectedAfterDecisions[index]);
        if (Require(isValid, $"Menu decision did not produce its requested state change: {decision}")) CountApplied(seen);
    }

    private IEnumerator C_Tap(Scene scene, string actionId, DunmereAdProductionStageEvidence seen, string decision)
    {
        yield return C_Until(() => FindReady(scene, actionId) is not null);
        if (_failed || FindReady(scene, actionId) is not { } control) yield break;
        seen.actions.Add(new() { actionId = actionId, decision = decision, seconds = CaptureTime });
        control.StartReplay();
        // A tap may close the menu and its control with it, so an inactive control ends the wait
        // as well as a finished replay. One more frame passes before the caller looks at the
        // effect.
        yield return C_Until(() => !control.Object.ActiveInHierarchy || !control.IsReplaying);
        yield return null;
    }

    /// <summary>
    /// Marks the latest action, so it must run before another tap is added. ValidateCapture needs
    /// completedActions to reach expectedActions.
    /// </summary>
    private void CountApplied(DunmereAdProductionStageEvidence seen)
    {
        seen.actions[^1].applied = true;
        _evidence.completedActions++;
    }
}
