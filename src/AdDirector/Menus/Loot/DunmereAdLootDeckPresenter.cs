/*
 * Keeps a list of rewards and shows it on a fixed row of cards, where the reward at an index
 * belongs to the card at the same index. A tap comes from the card into HandleSlotClicked, which
 * applies the reward through the stage setup and starts C_Remove or C_Swap; these change the deck
 * and bind the cards again. IsBusy is set while such a routine runs, and Tappable turns further
 * taps away, so that indices don't shift under a running animation.
 */
namespace AdDirector;

/// <summary>The staged loot board. A tap applies its reward at once; the deck changes when the card's animation has ended.</summary>
public sealed class DunmereAdLootDeckPresenter : Component, IDunmereAdRewardPresenter
{
    public const string EquipFeedbackId = "dm.loot.equip";
    public const string SpoilFeedbackId = "dm.loot.spoil";
    public const string CoinsFeedbackId = "dm.loot.coins";
    public const string CrystalsFeedbackId = "dm.loot.crystals";
    public const string LootBoxFeedbackId = "dm.loot.open";
    public const string GlamourFeedbackId = "dm.glamour.unlock";

    private const float EffectSeconds = 2;

    public DunmereAdMenuStageSetup? stageSetup;

    /// <summary>Its children are the cards.</summary>
    public Widget? deckRoot;

    private readonly List<DunmereAdLootSlotView> _cards = [];
    /// <summary>
    /// May be longer than the row of cards: the rewards at its end appear as those before them are
    /// removed.
    /// </summary>
    private readonly List<DunmereAdMenuRewardEntry> _deck = [];

    public bool IsBusy { get; private set; }
    public int ProductionRewardCount => _deck.Count;

    public DunmereAdMenuRewardEntry? GetProductionReward(int index) => _deck.ElementAtOrDefault(index);

    /// <summary>Lays out the stage's rewards anew.</summary>
    public void Refresh()
    {
        FindParts();
        deckRoot.Show(true);
        _deck.Clear();
        // For any other type of scene the deck stays empty and the cards are bound as empty.
        if (stageSetup is { SceneType: DunmereAdMenuStageSetup.MenuSceneType.LootDropEquip })
            _deck.AddRange(stageSetup.GetConfiguredRewards());
        RefreshCards();
    }

    public void HandleSlotClicked(int index)
    {
        if (Tappable(index) is not { } reward || stageSetup is null) return;
        // A box with contents isn't applied but opened: they take its place in the deck. A deck of
        // box (A, B) and C becomes A, B, C. An empty box goes the ordinary way below.
        if (reward is { kind: DunmereAdMenuRewardKind.LootBox, rewards.Length: > 0 })
        {
            PlayFeedback(LootBoxFeedbackId, index);
            var contents = reward.rewards.OfType<DunmereAdMenuLootBoxRewardEntry>().Select(content => content.ToRewardEntry());
            StartRoutine(C_Remove(index, () => _deck.InsertRange(index, contents)));
            return;
        }
        // Has to be read before ApplyReward, which may put the new item into that slot.
        var worn = reward.IsGear ? stageSetup.GetEquippedItem(reward.equipmentSlot) : null;
        // A reward that the stage refuses stays on its card, without sound or effect.
        if (!stageSetup.ApplyReward(reward)) return;
        PlayFeedback(FeedbackOf(reward), index);
        // Gear that was worn takes the card of the new piece, so the player can tap it to put it
        // back on. If the slot was empty, the card goes and the rest move up.
        StartRoutine(worn is null || worn.itemId.IsBlank()
            ? C_Remove(index)
            : C_Swap(index, DunmereAdMenuRewardEntry.Of(worn, reward.equipmentSlot)));
    }

    /// <summary>Only the anvil makes magic of what is spoiled.</summary>
    public void HandleSlotSpoilClicked(int index)
    {
        if (Tappable(index) is null) return;
        PlayFeedback(SpoilFeedbackId, index);
        // The stage's own list is changed only after the animation, together with the deck.
        StartRoutine(C_Remove(index, () => stageSetup?.RemoveRewardAt(index)));
    }

    public void RemoveVisibleReward(int index)
    {
        if (Tappable(index) is not null) StartRoutine(C_Remove(index));
    }

    /// <summary>
    /// A stack has no rarity to show and gets the common frame.
    /// </summary>
    public Sprite? ResolveFrame(DunmereAdMenuRewardEntry? reward) =>
        AdMenuParts.StageCatalog()?.FindRarityPanel(reward is { IsStack: true }
            ? AdRarities.CommonRarityPanelId
            : reward?.rarity.PanelId());

    public Sprite? ResolveIcon(DunmereAdMenuRewardEntry? reward) =>
        AdMenuParts.StageCatalog()?.FindItemIcon(reward?.itemId) ?? DunmereAdLootIconResolver.Resolve(reward);

    public string ResolveRarityLabel(DunmereAdMenuRewardEntry? reward) => reward is { IsStack: false } ? reward.rarity.Label() : "";
    public bool ShowSpoilButton(DunmereAdMenuRewardEntry? reward) => reward is { IsGear: true };
    public DunmereAdEquipmentItem? ResolveEquippedItem(DunmereAdEquipmentSlot slot) => stageSetup?.GetEquippedItem(slot);

    protected override void OnCreated() => FindParts();
    protected override void OnStart() => Refresh();

    private static string FeedbackOf(DunmereAdMenuRewardEntry reward) => reward.kind switch
    {
        DunmereAdMenuRewardKind.Coins => CoinsFeedbackId,
        DunmereAdMenuRewardKind.Crystals => CrystalsFeedbackId,
        DunmereAdMenuRewardKind.LootBox => LootBoxFeedbackId,
        DunmereAdMenuRewardKind.Glamour => GlamourFeedbackId,
        _ => EquipFeedbackId,
    };

    /// <summary>
    /// A result that isn't null also proves that _cards[index] exists, on which the routines and
    /// PlayFeedback rely. ElementAtOrDefault gives null for a negative index.
    /// </summary>
    private DunmereAdMenuRewardEntry? Tappable(int index) => IsBusy || index >= _cards.Count ? null : GetProductionReward(index);

    private void FindParts()
    {
        stageSetup ??= Scenes.Find<DunmereAdMenuStageSetup>(includeInactive: true);
        deckRoot ??= Object as Widget ?? Scenes.FindObject("desk") as Widget;
        // Gathered only while the list is empty, so effects that PlayFeedback later adds to the
        // board aren't taken for cards.
        if (_cards.Count == 0 && deckRoot is not null)
            _cards.AddRange(deckRoot.Children.Select(card => card.Get<DunmereAdLootSlotView>() ?? card.Add<DunmereAdLootSlotView>()));
    }

    private void RefreshCards()
    {
        // Cards past the end of the deck are bound to null and show themselves as empty. Binding
        // also undoes the pose in which a removed card ended.
        foreach (var (i, card) in _cards.Index())
        {
            card.Object.Active = true;
            card.Bind(this, i, GetProductionReward(i), applied: false);
        }
    }

    private IEnumerator C_Remove(int index, Action? then = null)
    {
        IsBusy = true;
        yield return _cards[index].PlayRemoveAnimation();
        // The deck may have been laid out anew meanwhile.
        if (index < _deck.Count)
        {
            // Comes before the follow-up action, so that the contents of a box are inserted in the
            // place that the box has left.
            _deck.RemoveAt(index);
            then?.Invoke();
        }
        RefreshCards();
        IsBusy = false;
    }

    private IEnumerator C_Swap(int index, DunmereAdMenuRewardEntry takenOff)
    {
        IsBusy = true;
        // Unlike in C_Remove, the deck changes first: the animation is to show the gear that was
        // taken off, and the number of rewards stays the same.
        _deck[index] = takenOff;
        RefreshCards();
        yield return _cards[index].PlaySwapAnimation();
        IsBusy = false;
    }

    private void PlayFeedback(string id, int index)
    {
        if (AdMenuParts.StageCatalog() is not { } catalog) return;
        Scenes.Find<DunmereAdSoundManager>(includeInactive: true)?.PlayRandom(catalog.FindAudio(id), 1);
        if (catalog.FindVfx(id)?.Create() is not { } made || _cards[index].Object is not Widget { Parent: Widget board } card) return;
        // The world lies behind the interface, so one of its effects is shown as a figure.
        var effect = made as Widget ?? new Figure(made) { Width = 0, Height = 0 };
        // An effect wrapped in a figure goes under "VFX" if there is such a widget; all else goes
        // on the card's board. There it is kept out of the layout, or it would push the cards
        // aside.
        var parent = (effect == made ? null : Scenes.FindObject("VFX") as Widget) ?? board;
        (effect.Anchor, effect.Pivot, effect.InLayout, effect.Offset) = (Anchor.Center, new Vector2(0.5f), false, card.MiddleIn(parent));
        parent.Children.Add(effect);
        Particles.Restart(effect);
        effect.Destroy(after: EffectSeconds);
    }
}
