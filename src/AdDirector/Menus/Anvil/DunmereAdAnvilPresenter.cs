/*
 * Runs the forge as a chain of routines. PlaySequence starts C_Sequence, which collects the gear
 * rewards and calls C_RevealNext to strike the anvil and show the first piece. A button or slot
 * click goes through Decide to C_Decide, which applies the choice to the stage setup and then
 * either reveals the next piece or closes the forge. CurrentRewardIndex, IsBusy and _complete are
 * the shared state that decides whether a click counts.
 */
namespace AdDirector;

/// <summary>
/// The staged forge: one piece after the other comes off the anvil, and is worn or melted into magic. It counts real time.
/// </summary>
public sealed partial class DunmereAdAnvilPresenter : Component, IDunmereAdRewardPresenter
{
    public DunmereAdMenuStageSetup? stageSetup;
    public DunmereAdCatalog? catalog;
    public Widget? forgeRoot, popupRoot, slotsRoot, cauldronTarget;
    public Animator? anvilAnimator, cauldronAnimator;
    /// <summary>
    /// Each name is used twice, as the trigger to fire and as the motion to wait for, so the motion
    /// must bear its trigger's name.
    /// </summary>
    public string? forgeTrigger = "coins", cauldronTrigger = "blink";
    public bool waitForForgeAnimation = true, waitForCauldronAnimation = true;
    /// <summary>
    /// Applied to the start and to the end of a motion separately: with 3, a wait can last about 6
    /// seconds.
    /// </summary>
    public float forgeAnimationTimeoutSeconds = 3, cauldronAnimationTimeoutSeconds = 1.5f;
    public float forgeRevealDelaySeconds;
    public DunmereAdLootSlotView? resultSlot;
    public Pressable? equipButton, spoilButton;
    public bool playOnStart = true;
    public int spoilMagicValue = 1;
    /// <summary>
    /// Also passes before the first piece, as C_RevealNext begins with it.
    /// </summary>
    public float afterDecisionDelaySeconds = 0.15f;
    public bool debugRewardFx;

    private List<DunmereAdMenuRewardEntry> _rewards = [];
    private Routine? _routine;
    private bool _complete;

    public int CurrentRewardIndex { get; private set; } = -1;
    /// <summary>
    /// Null while the index is -1 or past the end, which also makes Decide ignore clicks before the
    /// first piece.
    /// </summary>
    public DunmereAdMenuRewardEntry? CurrentReward => _rewards.ElementAtOrDefault(CurrentRewardIndex);
    public DunmereAdMenuRewardEntry? ProductionCurrentReward => CurrentReward;
    public bool IsBusy { get; private set; }
    public bool IsComplete => _complete && !IsBusy;

    private DunmereAdCatalog? Catalog => catalog ??= AdMenuParts.StageCatalog();

    public void PlaySequence()
    {
        _routine?.Stop();
        _routine = StartRoutine(C_Sequence());
    }

    public void EquipCurrent() => Decide(equip: true);
    public void SpoilCurrent() => Decide(equip: false);
    /// <summary>
    /// The index is not needed, since a single slot is bound, with index 0.
    /// </summary>
    public void HandleSlotClicked(int index) => EquipCurrent();
    public void HandleSlotSpoilClicked(int index) => SpoilCurrent();

    /// <summary>
    /// Without a reward the frame of the common rarity is used.
    /// </summary>
    public Sprite? ResolveFrame(DunmereAdMenuRewardEntry? reward) =>
        Catalog?.FindRarityPanel(reward?.rarity.PanelId() ?? AdRarities.CommonRarityPanelId);

    public Sprite? ResolveIcon(DunmereAdMenuRewardEntry? reward) =>
        Catalog?.FindItemIcon(reward?.itemId) ?? DunmereAdLootIconResolver.Resolve(reward);

    public string ResolveRarityLabel(DunmereAdMenuRewardEntry? reward) => reward?.rarity.Label() ?? "";
    public bool ShowSpoilButton(DunmereAdMenuRewardEntry? reward) => false;
    public DunmereAdEquipmentItem? ResolveEquippedItem(DunmereAdEquipmentSlot slot) => stageSetup?.GetEquippedItem(slot);

    protected override void OnCreated()
    {
        FindParts();
        ShowPopup(false);
    }

    protected override void OnStart()
    {
        if (playOnStart) PlaySequence();
    }

    /// <summary>Waits for a motion to begin and then to end, each no longer than the time-out.</summary>
    private static IEnumerator WaitForAnimatorStateComplete(Animator? animator, string? name, float timeoutSeconds)
    {
        if (!animator.Exists() || name.IsBlank()) yield break;
        // Gives the fired trigger a frame to take effect before the animator is asked.
        yield return null;
        var timeout = Math.Max(timeoutSeconds, 0.01f);
        yield return WaitWhile(() => !IsPlaying());
        // If the motion was never seen to begin, its nominal length is waited instead, capped by
        // the time-out: 0.8 seconds for a motion of 0.8 and a time-out of 3.
        if (IsPlaying()) yield return WaitWhile(IsPlaying);
        else if (animator.Exists()) yield return AdMenuParts.Pause(Math.Min(Length(), timeout));

        // The age is compared too, so a motion that remains the playing one after its length
        // counts as ended.
        bool IsPlaying() => animator.Playing is { } motion && motion.Name == name && animator.Age < motion.Length;
        float Length() => animator.Motions.FirstOrDefault(motion => motion.Name == name)?.Length ?? 0;

        IEnumerator WaitWhile(Func<bool> holds)
        {
            // Asks on each frame whether the animator still exists, as it may vanish during the
            // wait.
            for (var elapsed = 0f; elapsed < timeout && animator.Exists() && holds(); elapsed += Clock.UnscaledDeltaTime) yield return null;
        }
    }

    private IEnumerator C_Sequence()
    {
        FindParts();
        // Without a stage setup the list is empty, and the forge closes after the first pause.
        _rewards = [.. stageSetup?.GetConfiguredRewards().Where(reward => reward.IsGear) ?? []];
        (CurrentRewardIndex, IsBusy, _complete) = (-1, false, false);
        ShowForge(true);
        ShowPopup(false);
        yield return C_RevealNext();
    }

    private IEnumerator C_RevealNext()
    {
        yield return AdMenuParts.Pause(afterDecisionDelaySeconds);
        // Goes from -1 to 0 for the first piece. With two rewards it reaches 0 and 1, and C_Decide
        // closes the forge after 1; an empty list closes it here.
        if (++CurrentRewardIndex >= _rewards.Count)
        {
            CloseForge();
            yield break;
        }
        // Clicks are refused until the new piece is bound and the popup is up, so nobody decides
        // on a piece not yet shown.
        SetBusy(true);
        ShowPopup(false);
        anvilAnimator.Fire(forgeTrigger);
        if (waitForForgeAnimation) yield return WaitForAnimatorStateComplete(anvilAnimator, forgeTrigger, forgeAnimationTimeoutSeconds);
        yield return AdMenuParts.Pause(forgeRevealDelaySeconds);
        EnsureResultSlot();
        resultSlot?.Object.Active = true;
        resultSlot?.Bind(this, 0, CurrentReward, applied: false);
        ShowPopup(true);
        // A playback shows each tap before it presses, so the next piece comes a little later there.
        popupRoot?.Renew();
        SetBusy(false);
    }

    /// <summary>The last piece stays the current one when the forge has closed, and mustn't be decided twice.</summary>
    private void Decide(bool equip)
    {
        if (!IsBusy && !_complete && CurrentReward is { } reward) StartRoutine(C_Decide(reward, equip));
    }

    private IEnumerator C_Decide(DunmereAdMenuRewardEntry reward, bool equip)
    {
        SetBusy(true);
        var isLast = CurrentRewardIndex == _rewards.Count - 1;
        var decision = $"equip={equip} index={CurrentRewardIndex} last={isLast}";
        LogFx($"Decision begin {decision}", reward);
        // Without a stage setup, or if it refuses, nothing is applied: the buttons come back and
        // the same piece can be decided again.
        var isApplied = stageSetup is not null
            && (equip ? stageSetup.ApplyReward(reward) : stageSetup.SpoilReward(reward, spoilMagicValue));
        LogFx($"Decision applied={isApplied} {decision}", reward);
        if (!isApplied)
        {
            SetBusy(false);
        }
        else if (isLast)
        {
            LogFx("Decision close forge immediately after apply", reward);
            CloseForge();
        }
        else
        {
            // The card's motion must end before the next reveal, which binds the same slot to
            // another reward.
            yield return equip && resultSlot is not null ? resultSlot.PlaySwapAnimation() : C_Melt();
            yield return C_RevealNext();
        }
    }

    private IEnumerator C_Melt()
    {
        cauldronAnimator.Fire(cauldronTrigger);
        // Whatever plays on the pot begins anew.
        cauldronTarget.Show(false);
        cauldronTarget.Show(true);
        if (waitForCauldronAnimation)
            yield return WaitForAnimatorStateComplete(cauldronAnimator, cauldronTrigger, cauldronAnimationTimeoutSeconds);
        // The card goes only after the pot's motion, if that is waited for.
        if (resultSlot is not null) yield return resultSlot.PlayRemoveAnimation();
    }

    /// <summary>
    /// Sets IsBusy directly and not through SetBusy, so buttons that a decision switched off stay
    /// off until a later reveal.
    /// </summary>
    private void CloseForge()
    {
        LogFx("CloseForge");
        ShowPopup(false);
        ShowForge(false);
        (_routine, IsBusy, _complete) = (null, false, true);
    }

    private void SetBusy(bool isBusy)
    {
        IsBusy = isBusy;
        equipButton?.Interactable = !isBusy;
        spoilButton?.Interactable = !isBusy;
    }

    private void LogFx(string message, DunmereAdMenuRewardEntry? reward = null)
    {
        if (!debugRewardFx) return;
        Log.Info($"[DM_AD_REWARD_FX] Anvil {message}{DunmereAdMenuStageSetup.Describe(reward)}"
            + DunmereAdMenuStageSetup.Describe("forge", forgeRoot) + DunmereAdMenuStageSetup.Describe("popup", popupRoot));
    }
}
