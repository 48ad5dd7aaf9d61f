/*
 * Shows one look of the collection on a card and opens it in the popup when tapped. RebuildGrid
 * calls Bind each time the order or the ownership changes, so a card passes from look to look and
 * each part that depends on the state is set again. Taps go through the presenter, which builds
 * the popup's state afresh.
 */
namespace AdDirector;

/// <summary>One card of the collection.</summary>
public sealed class DunmereAdGlamourSlotView : AdGlamourView
{
    public SceneObject? lockedRoot, ownedRoot, newBadge;
    public Image? cardFrame, ownedFrame;
    public Pressable? button;

    /// <summary>
    /// The card's own frames, kept at the first Bind. Without them a card that goes from an owned
    /// look to a locked one would keep the rarity frame.
    /// </summary>
    private (Sprite? Card, Sprite? Owned)? _defaultFrames;

    public void Bind(
        DunmereAdGlamourPresenter? presenter, DunmereAdGlamourDefinition? definition, DunmereAdGlamourItemState? state, bool equipped)
    {
        Fill(presenter, definition, state);
        var isOwned = state is { IsOwned: true };
        var defaults = _defaultFrames ??= (cardFrame?.Sprite, ownedFrame?.Sprite);
        var frame = isOwned ? presenter?.ResolveRarityFrame(definition) : null;
        cardFrame?.Sprite = frame ?? defaults.Card;
        ownedFrame?.Sprite = frame ?? defaults.Owned;
        // Copies held against copies needed at this level, such as "2/5".
        statLabel?.Text = isOwned ? $"{state!.copies}/{ResolveCopiesToNext(definition, state.level)}" : "";
        lockedRoot.Show(!isOwned);
        ownedRoot.Show(isOwned);
        equippedRoot.Show(equipped && isOwned);
        newBadge.Show(false);
        button?.Click += HandleClick;
        button?.Interactable = isOwned && definition is not null;
    }

    public void HandleClick() => Presenter?.OpenCollectionItem(Definition);

    protected override void FindParts()
    {
        base.FindParts();
        button ??= Object.First<Pressable>();
        nameLabel ??= Part("Text") as Label;
        glamourProgressLabel ??= Part("count") as Label;
        lockedRoot ??= Part("lock", "locked");
        ownedRoot ??= Part("owned");
        newBadge ??= Part("new", "note_red");
        cardFrame ??= Object.Picture();
        // "Owned" is preferred; "frame" is tried only when that yields no picture.
        ownedFrame ??= Part("Owned").Picture() ?? Part("frame").Picture();
    }
}
