/*
 * Works out what the hero owns and lays it out as cards. GrantInitialCollection adds the looks
 * that pass the unlock rules to the working snapshot, StateOf turns the unlocked ids into a level
 * and copies, and RebuildGrid sorts the looks and binds them to cards that EnsureCards provides.
 * The sequence must have read _definitions before the grant and the grid mean anything, and it
 * adds to _revealedIds with each reveal. Since the draws depend only on the seed, the purpose and
 * the look's id, rebuilding the grid doesn't change them.
 */
using SkiaSharp;

namespace AdDirector;

/// <summary>What the hero owns before the first roll comes from a hash, not from luck: every take shows the same hall.</summary>
public sealed partial class DunmereAdGlamourPresenter
{
    /// <summary>
    /// unlockPercent is a share from 0 to 1, not percent points, and maxTier is still allowed
    /// itself.
    /// </summary>
    public sealed record InitialUnlockRule(DunmereAdRewardRarity rarity, float unlockPercent = 0.35f, int maxTier = 99);

    public Widget? listRoot;

    /// <summary>Makes the cards that the list lacks. Without it they are made as the list's first one was.</summary>
    public Template? itemPrefab;

    public bool sortOwnedFirst = true;

    /// <summary>
    /// Only the first rule for a rarity counts, and a rarity without a rule starts locked.
    /// </summary>
    public InitialUnlockRule[] initialUnlockRules =
    [
        new(DunmereAdRewardRarity.Common, 0.65f),
        new(DunmereAdRewardRarity.Uncommon, 0.45f),
        new(DunmereAdRewardRarity.Rare, 0.25f),
        new(DunmereAdRewardRarity.Epic, 0.1f),
    ];

    /// <summary>
    /// Part of each hashed text, so another seed changes the unlocked looks, their levels and their
    /// copies together.
    /// </summary>
    public string deterministicSeed = "AdDirector.Glamour";
    public bool randomizeInitialOwnedProgress = true;
    public int maxInitialLevel = 3;
    public float highRarityLevelScale = 0.5f;

    private readonly List<DunmereAdGlamourSlotView> _slots = [];
    /// <summary>
    /// Holds both the id and the VisualId of each look revealed in the current sequence;
    /// PlaySequence empties it.
    /// </summary>
    private readonly HashSet<string> _revealedIds = new(StringComparer.Ordinal);
    private List<DunmereAdGlamourDefinition> _definitions = [];

    private DunmereAdGlamourState? Collection => stageSetup?.GetWorkingSnapshot().glamour;

    /// <summary>The low 24 bits of the text's FNV-1a hash, from 0 to 1.</summary>
    public static float Stable01(string text) =>
        (text.Aggregate(2166136261u, (hash, unit) => unchecked((hash ^ unit) * 16777619)) & 0xFFFFFF) / (float)0xFFFFFF;

    /// <summary>What the hero owns when he first comes in, in the order of his collection.</summary>
    public IEnumerable<string> InitialCollection(IEnumerable<DunmereAdGlamourDefinition> looks) =>
        looks.Where(ShouldInitiallyUnlock).Select(look => look.VisualId).Order(StringComparer.Ordinal);

    /// <summary>
    /// equippedIds is indexed by the slot's number. An index outside it gives null, which counts as
    /// not worn.
    /// </summary>
    public bool IsEquipped(DunmereAdGlamourDefinition? definition) =>
        definition is not null && Collection?.equippedIds.ElementAtOrDefault((int)definition.slot) is { } worn
            && definition.IsAmong([worn]);

    /// <summary>
    /// The slot view finds the name label by "Text", so that child must keep its name.
    /// </summary>
    private static AdPictureButton PlainCard() => new("AdGlamourSlot")
    {
        Width = 220, Height = 280, Image = { Colour = new SKColor(20, 18, 26, 217) },
        Children =
        {
            new Image { Name = "icon", Width = 128, Height = 128, Anchor = new Anchor(0.5f, 0.38f), Pivot = new Vector2(0.5f) },
            new Label { Name = "Text", Size = 24, Align = Align.Center, Height = 44, Anchor = Anchor.StretchBottom, Margin = (10, 18) },
        },
    };

    private void GrantInitialCollection()
    {
        if (Collection is not { } collection) return;
        // The union keeps what is already unlocked and adds no id twice, so playing the sequence
        // again doesn't make the list grow.
        collection.unlockedIds = [.. collection.unlockedIds.Union(InitialCollection(_definitions)).Order(StringComparer.Ordinal)];
    }

    /// <summary>
    /// The comparison is strict, so a share of 0 unlocks nothing. A look that hashes to 0.3 passes
    /// as Common (0.65) but not as Rare (0.25).
    /// </summary>
    private bool ShouldInitiallyUnlock(DunmereAdGlamourDefinition look) =>
        Array.Find(initialUnlockRules, rule => rule.rarity == look.rarity) is { } rule
        && look.tier <= rule.maxTier
        && Stable01($"{deterministicSeed}:{look.id}") < rule.unlockPercent;

    private DunmereAdGlamourItemState StateOf(DunmereAdGlamourDefinition look)
    {
        if (!look.IsAmong(Collection?.unlockedIds ?? [])) return new() { id = look.id };
        // A look just revealed is shown as a first copy at level 0, even if the hash would give it
        // more.
        if (look.IsAmong(_revealedIds)) return new() { id = look.id, level = 0, copies = 1 };
        // The highest level index that may be drawn: ten levels and a maximum of 3 give 3, while a
        // look without levels gives 0.
        var cap = Math.Max(Math.Min(look.levels.Count - 1, maxInitialLevel), 0);
        var weight = Math.Max((int)look.rarity, 0) / 4f;
        // Rarity pulls the range down towards highRarityLevelScale. With cap 3 and scale 0.5,
        // weight 0 leaves four choices (0 to 3); weight 1 gives 1.5, rounded up to 2, so three
        // choices (0 to 2).
        var level = Pick("level", (int)MathF.Ceiling(cap * (1 + (Math.Clamp(highRarityLevelScale, 0, 1) - 1) * weight)) + 1);
        return new() { id = look.id, level = level, copies = Pick("copies", DunmereAdGlamourSlotView.ResolveCopiesToNext(look, level)) };

        // Stable01 can be exactly 1, which would give one past the last choice; the Min catches
        // that. The result runs from 0 to choices - 1, so the copies stay below the number needed.
        int Pick(string what, int choices) => randomizeInitialOwnedProgress
            ? Math.Min((int)(Stable01($"{deterministicSeed}:{what}:{look.id}") * choices), choices - 1)
            : 0;
    }

    private void RebuildGrid()
    {
        EnsureCards();
        // Tuples compare from left to right: worn, then owned, then just revealed, and within
        // these by rarity and progress. Slot and ordinal name settle ties the same way on each
        // machine.
        var ordered = _definitions
            .Select(look => (Look: look, State: StateOf(look), IsWorn: IsEquipped(look)))
            .OrderByDescending(item => (item.IsWorn, sortOwnedFirst && item.State.IsOwned, item.Look.IsAmong(_revealedIds)))
            .ThenByDescending(item => (item.Look.rarity, item.State.level, item.State.copies, item.Look.tier))
            .ThenBy(item => item.Look.slot)
            .ThenBy(item => item.Look.displayName, StringComparer.Ordinal)
            .ToList();
        // Cards beyond the number of looks are only hidden, so that a later, longer list can use
        // them again.
        foreach (var (i, card) in _slots.Index())
        {
            card.Object.Active = i < ordered.Count;
            if (i < ordered.Count) card.Bind(this, ordered[i].Look, ordered[i].State, ordered[i].IsWorn);
        }
    }

    private void EnsureCards()
    {
        if (listRoot is null) return;
        // Cards already in the list are adopted first, so that the first of them can serve as the
        // template when no prefab is set.
        if (_slots.Count == 0) _slots.AddRange(listRoot.AllInChildren<DunmereAdGlamourSlotView>());
        var template = itemPrefab ?? _slots.FirstOrDefault()?.Object.Template;
        while (_slots.Count < _definitions.Count)
        {
            var card = template?.Create() ?? PlainCard();
            card.Name = $"AdGlamourSlot ({_slots.Count})";
            listRoot.Children.Add(card);
            // A copy made from a template may bring its own view; a second one would bind the same
            // card twice.
            _slots.Add(card.Get<DunmereAdGlamourSlotView>() ?? card.Add<DunmereAdGlamourSlotView>());
        }
    }
}
