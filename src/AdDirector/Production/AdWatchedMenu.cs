/*
 * Compares the build and the offered reward from before a menu decision with how they stand after
 * it, for three kinds of presenter. Find picks the subclass for a stage's kind, and the director
 * then goes the same way for each decision: IsReady, Observe, the tap, HasSettled, StopObserving,
 * Judge. The order matters, because Judge and some of the HasSettled tests rely on what Observe
 * stored. Loot also compares the whole deck, and Glamour keeps the build from the moment of an
 * event.
 */
using static AdDirector.DunmereAdProductionDecision;
using static AdDirector.DunmereAdProductionSnapshotUtility;

namespace AdDirector;

/// <summary>A menu as the director sees it: when it waits for a decision, when it has carried one out, and whether rightly.</summary>
internal abstract class AdWatchedMenu(DunmereAdMenuStageSetup setup)
{
    public abstract bool HasSettled { get; }
    /// <summary>
    /// Loot keeps this default, so cards left over in a deck don't hold up the stage after its last
    /// planned decision.
    /// </summary>
    public virtual bool IsComplete => true;

    /// <summary>The number of the decision that is observed, and its place in a deck.</summary>
    protected int Index { get; private set; }

    protected int Place { get; private set; }
    protected DunmereAdProductionSnapshotEvidence Before { get; private set; } = new();
    protected DunmereAdMenuRewardEntry? Reward { get; private set; }
    protected DunmereAdProductionSnapshotEvidence BuildNow => Capture(setup.GetWorkingSnapshot());
    protected virtual DunmereAdProductionSnapshotEvidence After => BuildNow;
    protected abstract DunmereAdMenuRewardEntry? Offered { get; }

    /// <summary>
    /// Null for a combat stage, or when the scene lacks the presenter of that kind; C_Menu turns
    /// that into a failure.
    /// </summary>
    public static AdWatchedMenu? Find(Scene scene, DunmereAdMenuStageSetup setup, DunmereAdProductionStageKind kind) => kind switch
    {
        DunmereAdProductionStageKind.Loot when scene.Find<DunmereAdLootDeckPresenter>() is { } deck => new Loot(setup, deck),
        DunmereAdProductionStageKind.Anvil when scene.Find<DunmereAdAnvilPresenter>() is { } anvil => new Anvil(setup, anvil),
        DunmereAdProductionStageKind.Glamour when scene.Find<DunmereAdGlamourPresenter>() is { } hall => new Glamour(setup, hall),
        _ => null,
    };

    /// <summary>
    /// Asked before Observe, so an override has to go by its parameters: Index and Place still
    /// belong to the previous decision.
    /// </summary>
    public abstract bool IsReady(int index, int place);

    /// <summary>Remembers how things stand before a decision.</summary>
    public virtual void Observe(int index, int place)
    {
        (Index, Place) = (index, place);
        (Before, Reward) = (BuildNow, Offered);
    }

    public virtual void StopObserving() { }

    /// <summary>Notes how things stand after the decision, and says whether that is what it asked for.</summary>
    public virtual bool Judge(DunmereAdProductionDecision decision, DunmereAdProductionActionEvidence action)
    {
        // Stored before the check, so that the evidence shows the resulting build for a wrong
        // decision too.
        action.after = After;
        return Reward is not null && HasDone(decision, Reward, action.after);
    }

    /// <summary>
    /// Equip demands the reward's item and both its stats in its slot, and a collection fails for
    /// gear. For Spoil the worn gear must stay as it was; by the base HasSpoilt, magic going from
    /// 10 to 15 then passes, and staying at 10 fails.
    /// </summary>
    protected virtual bool HasDone(
        DunmereAdProductionDecision decision, DunmereAdMenuRewardEntry reward, DunmereAdProductionSnapshotEvidence after) =>
        decision switch
        {
            Spoil => HasSpoilt(after) && HaveSameJson(Before.equipped, after.equipped),
            Equip => reward.IsGear && Worn(after, reward.equipmentSlot) is var worn && worn.itemId == reward.itemId
                && worn.mainStat == reward.mainStat && worn.extraStat == reward.extraStat,
            _ => !reward.IsGear && HasCollected(after),
        };

    protected virtual bool HasSpoilt(DunmereAdProductionSnapshotEvidence after) => after.magic.value > Before.magic.value;

    protected virtual bool HasCollected(DunmereAdProductionSnapshotEvidence after) => !after.inventory.SequenceEqual(Before.inventory);

    private static DunmereAdEquipmentItem Worn(DunmereAdProductionSnapshotEvidence build, DunmereAdEquipmentSlot slot) => slot switch
    {
        DunmereAdEquipmentSlot.Weapon => build.equipped.weapon,
        DunmereAdEquipmentSlot.Armor => build.equipped.armor,
        DunmereAdEquipmentSlot.Shield => build.equipped.shieldItem,
        _ => build.equipped.bow,
    };

    private sealed class Anvil(DunmereAdMenuStageSetup setup, DunmereAdAnvilPresenter anvil) : AdWatchedMenu(setup)
    {
        /// <summary>
        /// Being idle isn't enough, since the anvil was idle before the tap as well. With Index 1
        /// it settles once it is idle at reward 2 or later; after the last reward IsComplete is
        /// enough by itself.
        /// </summary>
        public override bool HasSettled => anvil.IsComplete || (!anvil.IsBusy && Index < anvil.CurrentRewardIndex);
        public override bool IsComplete => anvil.IsComplete;
        protected override DunmereAdMenuRewardEntry? Offered => anvil.CurrentReward;

        public override bool IsReady(int index, int place) => !anvil.IsBusy && !anvil.IsComplete && anvil.CurrentRewardIndex == index;
    }

    private sealed class Loot(DunmereAdMenuStageSetup setup, DunmereAdLootDeckPresenter deck) : AdWatchedMenu(setup)
    {
        private DunmereAdMenuRewardEntry?[] _deckBefore = [];

        public override bool HasSettled => !deck.IsBusy;
        /// <summary>
        /// Needs Place, which the base Observe sets before it reads this. After the tap it can give
        /// another card, or none.
        /// </summary>
        protected override DunmereAdMenuRewardEntry? Offered => deck.GetProductionReward(Place);

        public override bool IsReady(int index, int place) => !deck.IsBusy && deck.GetProductionReward(place) is not null;

        public override void Observe(int index, int place)
        {
            base.Observe(index, place);
            _deckBefore = CopyDeck();
        }

        public override bool Judge(DunmereAdProductionDecision decision, DunmereAdProductionActionEvidence action)
        {
            (action.lootDeckBefore, action.lootDeckAfter) = (_deckBefore, CopyDeck());
            // The base check goes first, and its demand for a Reward keeps the deck from being
            // split at an empty place. From A, B, C with Place 1, collecting a box B that holds X
            // and Y must leave A, X, Y, C, and spoiling B must leave A, C.
            return base.Judge(decision, action) && HaveSameJson(
                [.. _deckBefore[..Place], .. Successors(_deckBefore[Place]!, decision), .. _deckBefore[(Place + 1)..]],
                action.lootDeckAfter);
        }

        protected override bool HasSpoilt(DunmereAdProductionSnapshotEvidence after) => Offered != Reward;

        protected override bool HasCollected(DunmereAdProductionSnapshotEvidence after) => base.HasCollected(after) || Offered != Reward;

        /// <summary>The cards that take one's place: what was in a box, or the piece that was taken off.</summary>
        private IEnumerable<DunmereAdMenuRewardEntry> Successors(DunmereAdMenuRewardEntry card, DunmereAdProductionDecision decision) =>
            decision switch
            {
                Collect when card.kind == DunmereAdMenuRewardKind.LootBox =>
                    card.rewards.OfType<DunmereAdMenuLootBoxRewardEntry>().Select(content => content.ToRewardEntry()),
                Equip when Worn(Before, card.equipmentSlot) is var old && !old.itemId.IsBlank() =>
                    [DunmereAdMenuRewardEntry.Of(old, card.equipmentSlot)],
                _ => [],
            };

        /// <summary>
        /// Goes through JSON so that later changes to the presenter's entries don't reach the copy.
        /// </summary>
        private DunmereAdMenuRewardEntry?[] CopyDeck() =>
            [.. Enumerable.Range(0, deck.ProductionRewardCount)
                .Select(place => Json.Read<DunmereAdMenuRewardEntry>(Json.Write(deck.GetProductionReward(place))))];
    }

    private sealed class Glamour(DunmereAdMenuStageSetup setup, DunmereAdGlamourPresenter hall) : AdWatchedMenu(setup)
    {
        private DunmereAdGlamourDefinition? _look;

        /// <summary>Taken at the very moment of the decision: the next look is unlocked right after it.</summary>
        private DunmereAdProductionSnapshotEvidence? _decided;

        public override bool HasSettled => _decided is not null;
        public override bool IsComplete => hall.IsComplete;
        protected override DunmereAdProductionSnapshotEvidence After => _decided ?? BuildNow;
        protected override DunmereAdMenuRewardEntry? Offered => hall.ProductionCurrentReward;

        public override bool IsReady(int index, int place) => hall.IsWaitingForDecision && hall.CurrentRevealIndex == index;

        public override void Observe(int index, int place)
        {
            base.Observe(index, place);
            (_look, _decided) = (hall.Object.Scene!.Find<DunmereAdGlamourPopupPresenter>()?.ProductionDefinition, null);
            // Attached last, when Index is set and _decided is cleared, because Note compares with
            // the one and fills the other. StopObserving has to follow each Observe, or Note would
            // stay attached.
            hall.DecisionCompleted += Note;
        }

        public override void StopObserving() => hall.DecisionCompleted -= Note;

        /// <summary>
        /// Spoil is never fulfilled here, nor is any decision for which no popup look was found.
        /// The look must be unlocked, and for Equip its VisualId must also stand at the slot's
        /// index; a list too short for that slot gives a default instead of throwing.
        /// </summary>
        protected override bool HasDone(
            DunmereAdProductionDecision decision, DunmereAdMenuRewardEntry reward, DunmereAdProductionSnapshotEvidence after) =>
            _look is not null && decision != Spoil && after.glamour.unlockedIds.Contains(_look.id)
            && (decision == Collect || after.glamour.equippedIds.ElementAtOrDefault((int)_look.slot) == _look.VisualId);

        private void Note(int index)
        {
            if (index == Index) _decided = BuildNow;
        }
    }
}
