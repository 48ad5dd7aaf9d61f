/*
 * Plays the rewards of kind Glamour one after another as a coroutine. C_Sequence reads the
 * catalogue, grants the initial collection, builds the grid and then runs C_Reveal for each
 * reward, which rolls, unlocks, opens the popup and, in manual mode, polls _waitingForOk. The
 * popup's OK and Equip come back through HandlePopupOk and ApplyGlamourVisual, and both end the
 * wait through CompleteDecision, Equip after a short delay in a routine of its own. The same popup
 * also serves cards opened from the grid, where there may be nothing to decide.
 */
namespace AdDirector;

/// <summary>The staged hall of looks: rolls for each reward, shows it, and waits for OK or Equip. It counts real time.</summary>
public sealed partial class DunmereAdGlamourPresenter : Component
{
    public enum RevealMode { ManualOneByOne, AutoBatch }

    public DunmereAdMenuStageSetup? stageSetup;
    public DunmereAdCatalog? catalog;

    /// <summary>The game's catalogue, which is read by name.</summary>
    public object? glamourConfig;

    public DunmereAdGlamourPopupPresenter? popup;
    public Animator? rollAnimator;
    public string? rollTrigger = "coins";
    public bool playOnStart = true;
    public RevealMode revealMode;
    public float startRevealDelaySeconds = 0.25f;
    public float rollAnimationFallbackSeconds = 1.1f;
    public float rollAnimationMaxWaitSeconds = 4;
    public float autoRevealPopupSeconds = 0.5f;
    public float equipRevealCloseDelaySeconds = 0.25f;

    private List<DunmereAdMenuRewardEntry> _revealQueue = [];
    private Routine? _routine, _equipContinueRoutine;
    /// <summary>
    /// Tells a popup that holds up the sequence from one merely opened from the grid.
    /// </summary>
    private bool _waitingForOk;

    /// <summary>Raised once for each reveal, with its index.</summary>
    public event Action<int>? DecisionCompleted;

    /// <summary>
    /// Stays -1 until the first reveal is reached. After the last one it equals the length of the
    /// queue, so that ProductionCurrentReward is null.
    /// </summary>
    public int CurrentRevealIndex { get; private set; } = -1;
    public DunmereAdMenuRewardEntry? ProductionCurrentReward => _revealQueue.ElementAtOrDefault(CurrentRevealIndex);
    /// <summary>
    /// Once Equip is pressed the decision is made, though the flag stays set until the closing
    /// delay is over.
    /// </summary>
    public bool IsWaitingForDecision => _waitingForOk && !IsClosing;
    public bool IsComplete => CurrentRevealIndex >= 0 && _routine is not { IsDone: false } && !IsClosing;

    private bool IsClosing => _equipContinueRoutine is { IsDone: false };

    public void PlaySequence()
    {
        // Both routines have to end before the state is reset: a leftover closing routine could
        // decide a reveal of the new run.
        _routine?.Stop();
        _equipContinueRoutine?.Stop();
        _waitingForOk = false;
        _revealedIds.Clear();
        _routine = StartRoutine(C_Sequence());
    }

    public void OpenCollectionItem(DunmereAdGlamourDefinition? definition)
    {
        if (definition is null) return;
        FindParts();
        ShowPopup(definition);
    }

    public void HandlePopupOk()
    {
        // An Equip just before would decide a second time: the next reveal.
        _equipContinueRoutine?.Stop();
        RebuildGrid();
        // The popup isn't hidden here while a reveal waits: C_Reveal sees the cleared flag and
        // returns, and the next reveal or the end of the sequence hides it.
        if (_waitingForOk) CompleteDecision();
        else popup?.Hide();
    }

    public void ApplyGlamourVisual(DunmereAdGlamourDefinition? definition)
    {
        if (definition is null || stageSetup is null) return;
        stageSetup.EquipGlamourVisual(definition.slot, definition.VisualId);
        // Grid and popup are both drawn again, so that the worn mark moves to the new card and the
        // button reads EQUIPPED during the delay.
        RebuildGrid();
        ShowPopup(definition);
        _equipContinueRoutine?.Stop();
        // The flag is passed as it stands at the press, so Equip on a popup opened from the grid
        // closes it without deciding a reveal.
        _equipContinueRoutine = StartRoutine(C_CloseAfterEquip(_waitingForOk));
    }

    /// <summary>
    /// A rarity without a panel of its own gets the common one.
    /// </summary>
    public Sprite? ResolveRarityFrame(DunmereAdGlamourDefinition? definition) =>
        definition is null ? null : catalog?.FindRarityPanel(definition.rarity.PanelId() ?? AdRarities.CommonRarityPanelId);

    protected override void OnCreated()
    {
        FindParts();
        popup?.Hide();
    }

    protected override void OnStart()
    {
        if (playOnStart) PlaySequence();
    }

    private IEnumerator C_Sequence()
    {
        FindParts();
        _definitions = DunmereAdGlamourConfigReader.ReadDefinitions(glamourConfig);
        GrantInitialCollection();
        RebuildGrid();
        _revealQueue = [.. stageSetup?.GetConfiguredRewards().Where(reward => reward.kind == DunmereAdMenuRewardKind.Glamour) ?? []];
        popup?.Hide();
        yield return AdMenuParts.Pause(startRevealDelaySeconds);
        // The index is a property so that the popup's handlers can tell which reveal is running.
        // The loop ends when it passes the end of the queue.
        for (CurrentRevealIndex = 0; ProductionCurrentReward is { } reward; CurrentRevealIndex++)
        {
            // If several looks share the id, the last one wins. Without a match the first look of
            // the reward's slot stands in; if there is none either, the reward is skipped and the
            // index still moves on.
            var definition = _definitions.FindLast(look => look.IsAmong([reward.itemId ?? ""]))
                ?? _definitions.Find(look => look.slot == reward.glamourSlot);
            if (definition is not null) yield return C_Reveal(reward, definition);
        }
        popup?.Hide();
    }

    private IEnumerator C_Reveal(DunmereAdMenuRewardEntry reward, DunmereAdGlamourDefinition definition)
    {
        popup?.Hide();
        yield return C_Roll();
        var unworn = reward.ToRewardEntry();
        // The reveal only unlocks the look; wearing it is left to the Equip button.
        unworn.equipGlamourOnApply = false;
        stageSetup?.ApplyReward(unworn);
        // Saved lists may name a look by either id, so both are unlocked and remembered.
        foreach (var id in new[] { definition.id, definition.VisualId })
        {
            if (stageSetup is not null) DunmereAdMenuRewardApplier.Unlock(stageSetup.GetWorkingSnapshot(), id);
            _revealedIds.Add(id);
        }
        // Must follow the unlocking, as StateOf would otherwise still report the look as locked to
        // grid and popup.
        RebuildGrid();
        ShowPopup(definition);
        // In AutoBatch the flag stays false: time alone moves the sequence on, and OK just hides
        // the popup.
        _waitingForOk = revealMode == RevealMode.ManualOneByOne;
        if (!_waitingForOk) yield return AdMenuParts.Pause(autoRevealPopupSeconds);
        while (_waitingForOk) yield return null;
    }

    private IEnumerator C_Roll()
    {
        var isObserved = false;
        // What plays before the trigger is kept, because the roll is recognised by a change from
        // it.
        if (rollAnimator is { Playing: var before } animator && !rollTrigger.IsBlank())
        {
            animator.Fire(rollTrigger);
            yield return null;
            for (var elapsed = 0f; elapsed < rollAnimationMaxWaitSeconds; elapsed += Clock.UnscaledDeltaTime)
            {
                isObserved |= animator.Playing != before;
                // The roll is over when the earlier animation is back or the new one has reached
                // its length. Before any change was seen neither test counts, since the old
                // animation would pass the first at once.
                if (isObserved && (animator.Playing == before || animator.Age >= animator.Playing?.Length)) break;
                yield return null;
            }
        }
        // Covers a missing animator, a blank trigger and a roll that never started. In the last
        // case it comes on top of the full wait: 4 + 1.1 seconds with the defaults.
        if (!isObserved) yield return AdMenuParts.Pause(rollAnimationFallbackSeconds);
    }

    private IEnumerator C_CloseAfterEquip(bool decides)
    {
        yield return equipRevealCloseDelaySeconds > 0 ? Wait.RealSeconds(equipRevealCloseDelaySeconds) : null;
        // There is no yield between deciding and hiding, so the next reveal can't open its popup
        // in between and have it hidden.
        if (decides) CompleteDecision();
        popup?.Hide();
    }

    private void CompleteDecision()
    {
        // Handlers run while CurrentRevealIndex still names the decided reveal, as the sequence
        // moves on only after the flag is cleared.
        DecisionCompleted?.Invoke(CurrentRevealIndex);
        _waitingForOk = false;
    }

    private void ShowPopup(DunmereAdGlamourDefinition definition) =>
        popup?.Show(this, definition, StateOf(definition), IsEquipped(definition));

    /// <summary>
    /// Runs more than once; parts already set are kept. The object's own tree is searched before
    /// the whole tree from its topmost parent.
    /// </summary>
    private void FindParts()
    {
        var top = Object;
        while (top.Parent is { } above) top = above;
        stageSetup ??= Scenes.Find<DunmereAdMenuStageSetup>(includeInactive: true);
        catalog ??= AdMenuParts.StageCatalog();
        listRoot ??= (Object.NamedInAnyCase("Content") ?? top.NamedInAnyCase("Content")) as Widget;
        popup ??= Scenes.Find<DunmereAdGlamourPopupPresenter>(includeInactive: true);
        rollAnimator ??= (Object.NamedInAnyCase("glamour") ?? top.NamedInAnyCase("glamour"))?.Get<Animator>();
        // The list is copied first because the loop adds and destroys components in the tree it
        // was gathered from.
        foreach (var live in top.AllInChildren<Component>().Where(part => GameNames.LiveComponents.Contains(part.GetType().Name)).ToList())
        {
            // The sounds have to be taken over before the component that holds them is destroyed.
            if (live.GetType().Name == GameNames.ForgeSounds)
                (live.Get<DunmereAdGlamourRollSoundBridge>() ?? live.Object.Add<DunmereAdGlamourRollSoundBridge>()).ImportFrom(live);
            live.Enabled = false;
            live.Destroy();
        }
    }
}
