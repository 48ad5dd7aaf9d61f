/*
 * Keeps the list in step with sort mode, filter and ownership. A rebuild hides everything, walks
 * through the groups of CollectionGroup.Arrange and has Append bring back or make what belongs
 * there, looked up by key in three dictionaries. It runs as a routine because new cells are spread
 * over frames, and QueueRebuildList stops a running one before it starts the next. Apart from
 * that, WatchNewEntries times how long new items are in view and clears their marks.
 */
using System.Collections;
using vendrel.localization;

namespace Dunmere;

/// <summary>The list of the collection. Its cells and sections are made once, and only moved from then on.</summary>
public sealed partial class GlamourHallMenu
{
    /// <summary>
    /// The number of a sort mode is stored in SlotPrefs and picks its text from SortKeys.
    /// Reordering the members would change what a stored choice means; a new one belongs at the end
    /// of both.
    /// </summary>
    public enum CollectionSort { Collection, Rarity, ItemType, Sets }
    public enum ItemFilter { All, Locked, Owned, Equipped }

    private const string SortModeKey = "Glamour.CollectionSort";
    private const CollectionSort DefaultSortMode = CollectionSort.Sets;
    private const int NewCellsPerFrame = 8;

    private static readonly string[] SortKeys =
        ["glamour_sort_collection", "glamour_sort_rarity", "glamour_sort_item_type", "glamour_sort_sets"];

    private static readonly string[] FilterKeys =
        ["glamour_filter_all", "glamour_filter_locked", "glamour_filter_owned", "glamour_filter_equipped"];

    public ItemFilter filter;
    public CollectionSort sortMode = DefaultSortMode;

    /// <summary>Seconds that a new item has to be in view before it counts as seen.</summary>
    public float newItemSeenDelay = 0.6f;

    private readonly Dictionary<string, GlamourItemEntry> _entriesById = [];
    private readonly Dictionary<string, GlamourCollectionSection> _sectionsByKey = [];
    private readonly Dictionary<string, GlamourSetRewardCard> _rewardCardsByKey = [];
    /// <summary>
    /// By item id, and only for marked items that are in view. While it holds any, WatchNewEntries
    /// goes on without further scrolling.
    /// </summary>
    private readonly Dictionary<string, float> _newItemVisibleSeconds = [];
    private Routine? _rebuildRoutine;
    private float _lastScrollPosition = 1;

    public void BT_CycleSort()
    {
        // After the last mode comes the first: (3 + 1) % 4 = 0.
        sortMode = (CollectionSort)(((int)sortMode + 1) % SortKeys.Length);
        SlotPrefs.SetInt(SortModeKey, (int)sortMode);
        UpdateSortLabel();
        DataManager.instance?.Click();
        QueueRebuildList(preserveScrollPosition: false);
    }

    public void SetFilter(int index)
    {
        filter = (ItemFilter)index;
        QueueRebuildList(preserveScrollPosition: true);
    }

    private void LoadSortMode()
    {
        var stored = (CollectionSort)SlotPrefs.GetInt(SortModeKey, (int)DefaultSortMode);
        // A stored number that is no mode would reach beyond SortKeys, so the default takes its
        // place.
        sortMode = Enum.IsDefined(stored) ? stored : DefaultSortMode;
    }

    /// <summary>
    /// With "@" as the fallback, a missing translation leaves just the name of the sort mode.
    /// </summary>
    private void UpdateSortLabel() =>
        _sortButton.Text = Chest.Translated("glamour_sort_label", "@").Replace("@", Localization.Get(SortKeys[(int)sortMode]));

    private void QueueRebuildList(bool preserveScrollPosition)
    {
        if (!_artReady) return;
        // Two rebuilds at once would pull the same cells back and forth between sections.
        StopRoutine(_rebuildRoutine);
        if (!preserveScrollPosition) _scroll.VerticalPosition = 1;
        _rebuildRoutine = StartRoutine(RebuildListRoutine());
    }

    /// <summary>Only making cells takes time. Moving them is done within the frame, so the list neither blinks nor jumps.</summary>
    private IEnumerator RebuildListRoutine()
    {
        // What the walk below doesn't append again stays hidden, so nothing has to be removed when
        // the filter or the groups change.
        foreach (var card in _entriesById.Values.Concat<Widget>(_rewardCardsByKey.Values).Concat(_sectionsByKey.Values))
            card.Active = false;
        var made = 0;
        foreach (var group in CollectionGroup.Arrange(sortMode))
        {
            var items = group.Items.FindAll(PassesFilter);
            // A group that the filter has emptied still appears if its set has rewards to show.
            if (items.Count == 0 && !GlamourSystem.HasValidSetRewards(group.Set)) continue;
            var section = Append(_sectionsByKey, group.Key, _listRoot, key => new($"GlamourCollectionSection_{key}"));
            section.Title = group.BuildGroupTitle();
            foreach (var item in items)
            {
                var isNewCell = !_entriesById.ContainsKey(item.id);
                SetUp(Append(_entriesById, item.id, section.ItemsRoot, id => new(id)), item);
                // Known cells don't count, because && stops before the increment. The pause comes
                // after the 8th, 16th and so on of the new ones; a rebuild without new cells runs
                // through in one go.
                if (isNewCell && ++made % NewCellsPerFrame == 0) yield return null;
            }
            if (group.Set is not { } set) continue;
            // The index is taken before rewards without an amount are dropped, so a reward keeps
            // its key: amounts of 5, 0 and 3 give the keys :0 and :2.
            foreach (var (i, reward) in set.rewards.Index().Where(entry => entry.Item.amount > 0))
                Append(_rewardCardsByKey, $"{set.id}:{i}", section.ItemsRoot, key => new($"GlamourSetRewardCard_{key}"))
                    .Setup(set, reward, HandleSetClaimed);
        }
    }

    /// <summary>Its set goes to the end, and another one comes under the pointer.</summary>
    private void HandleSetClaimed()
    {
        ManualUpdate();
        _listRoot.Renew();
    }

    /// <summary>
    /// Finds or makes the widget for a key and puts it last under the parent, so the order of the
    /// calls becomes the order on screen. A known cell may still hang in a section of another sort
    /// mode and is moved over first.
    /// </summary>
    private static T Append<T>(Dictionary<string, T> known, string key, Widget parent, Func<string, T> make) where T : Widget
    {
        if (!known.TryGetValue(key, out var widget)) parent.Children.Add(widget = known[key] = make(key));
        else if (widget.Parent != parent) widget.SetParent(parent, keepWorldPlace: false);
        widget.SetAsLastSibling();
        widget.Active = true;
        return widget;
    }

    private bool PassesFilter(GlamourItemDefinition item) => filter switch
    {
        ItemFilter.Locked => !GlamourSystem.IsOwned(item),
        ItemFilter.Owned => GlamourSystem.IsOwned(item),
        ItemFilter.Equipped => GlamourSystem.IsEquipped(item),
        _ => true,
    };

    private void SetUp(GlamourItemEntry cell, GlamourItemDefinition item) =>
        cell.Setup(item, GlamourSystem.GetState(item.id), GlamourSystem.IsEquipped(item), HandleItemClick);

    /// <summary>
    /// The cells stay in their dictionary and only give up their art. Both scroll values are set
    /// together, so that the reset isn't taken for scrolling by the player.
    /// </summary>
    private void ClearList()
    {
        _newItemVisibleSeconds.Clear();
        _scroll.VerticalPosition = _lastScrollPosition = 1;
        foreach (var cell in _entriesById.Values) cell.ClearLoadedArt();
        foreach (var section in _sectionsByKey.Values) section.Active = false;
    }

    /// <summary>A new item that the player scrolls to and looks at loses its mark.</summary>
    private void WatchNewEntries()
    {
        var hasScrolled = _scroll.VerticalPosition != _lastScrollPosition;
        // Noted before the early return, so scrolling during a roll doesn't count as new
        // afterwards.
        _lastScrollPosition = _scroll.VerticalPosition;
        if (_busy || (!hasScrolled && _newItemVisibleSeconds.Count == 0)) return;
        var isCovered = DetailWindow is { onScene: true };
        foreach (var (id, cell) in _entriesById)
        {
            if (!cell.IsMarkedNew || !cell.ActiveInHierarchy || !_scroll.Shows(cell))
            {
                // Out of view the time is lost, and a return starts again from 0.
                _newItemVisibleSeconds.Remove(id);
                continue;
            }
            // The first frame in view counts as 0, and an open detail window holds the count
            // there. With frames of 0.25 seconds it goes 0, 0.25, 0.5, 0.75, so the fourth frame
            // passes a delay of 0.6.
            var seconds = !isCovered && _newItemVisibleSeconds.TryGetValue(id, out var before) ? before + Clock.UnscaledDeltaTime : 0;
            _newItemVisibleSeconds[id] = seconds;
            if (seconds < newItemSeenDelay) continue;
            // The refresh of the collection is declined here; the cell and the badge are brought
            // up to date one by one below.
            GlamourSystem.MarkSeen(id, refreshCollectionUi: false);
            SetUp(cell, cell.Item!);
            _newItemsBadge.Active = GlamourSystem.HasNewItems();
        }
    }
}
