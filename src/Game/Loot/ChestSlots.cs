using System.Collections;
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// Keeps the cells of the loot board in step with the economy. Stands on the panel that is to hold the board, and fills it.
/// </summary>
public sealed class ChestSlots : SlotRefresher
{
    private const float CellWidth = 180, CellHeight = 220, Gap = 24;

    /// <summary>Many times what a window shows. On a longer board, these cells go along with the player.</summary>
    private const int MostCells = 300;

    private readonly LootGrid _grid = new() { Gap = Gap };
    private readonly BoardMotion _motion = new();
    private readonly Column _emptyNote = new("NoLoot")
    {
        Gap = 8, Pack = Align.Center, Padding = (24, 0, 32, 40), Active = false,
        Children =
        {
            new TreasurePromise(),
            new Label("hub_loot_empty") { Size = new TextSize(56, IsOutlined: true), Colour = Palette.Gold },
            new Label("hub_loot_empty_hint") { Size = TextSize.Body, Colour = Palette.QuietText, Align = Align.Center, Wraps = true },
        },
    };
    private Scroll _scroll = null!;
    private float _nextOfferCleanupAt;
    private LootItemData? _takenOff, _sought;
    private LootItemData[] _drawn = [];

    /// <summary>The place on the board that the first cell shows, always at the beginning of a row.</summary>
    private int _first;

    /// <summary>The cells in the order of the board. They show all that the player sees of it, and a short board whole.</summary>
    public List<Chest> chest = [];

    public Scroll Scroll => _scroll;

    /// <summary>What the player has taken off, as long as it lies here and the hero has nothing in its place.</summary>
    public LootItemData? TakenOff =>
        _takenOff is { } item && DataManager.instance is { } data && data.GetEquippedItemFor(item) is null && data.chest.Contains(item)
            ? item
            : null;

    /// <summary>It will lie at the end, perhaps far below what can be seen: the next redrawing brings it into sight.</summary>
    public void ShowTakenOff(LootItemData? item) => _takenOff = _sought = item;

    /// <summary>Plays the sound of an opened chest; false when no cell has one.</summary>
    public bool PlayLootChestOpenSound() => chest.Exists(static cell => cell.PlayLootChestOpenSound());

    protected override void OnCreated()
    {
        // The board takes the place that it is given: its own wish must not grow with the number of cells.
        Object.Children.Add(_scroll = new Scroll("LootBoard")
        {
            Width = CellWidth, Height = CellHeight, Anchor = Anchor.Stretch, Content = _grid,
        });
        _scroll.RectChanged += FillView;
        Object.Children.Add(_emptyNote);
        Object.Children.Add(new Label(static () => DataManager.instance?.chest.Count ?? 0)
        {
            Name = "LootCount", ShowWhen = () => !_emptyNote.Active, Size = 30, Colour = Palette.QuietText,
            Anchor = Anchor.TopRight, Margin = (0, -46, 12, 0),
        });
    }

    protected override void OnEnabled()
    {
        _sought = TakenOff;
        BoardMotion.Deal(chest);
        ManualUpdate();
    }

    /// <summary>Starts from its upper end the next time. Until then the guide asks what the player will see there.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        _scroll.VerticalPosition = 1;
        FillView();
    }

    protected override void OnFrame()
    {
        if (Clock.RealTime < _nextOfferCleanupAt) return;
        _nextOfferCleanupAt = (float)Clock.RealTime + 1;
        if (DataManager.instance?.RemoveInactiveLockedGearOffers() is true) ManualUpdate();
        FillView();
        foreach (var cell in chest) cell.ShowWait();
    }

    /// <summary>Whatever has moved the board in this frame, the cells are there.</summary>
    protected override void OnLateFrame()
    {
        if (_first > 0 || _drawn.Length > chest.Count) FillView();
    }

    protected override IEnumerator C_ManualUpdate(DataManager data)
    {
        data.RemoveInactiveLockedGearOffers();
        var items = data.chest.ToArray();
        foreach (var item in items) data.MigrateLootItem(item, -1);

        yield return EquipmentArtRuntime.AcquireArtForItems(items, EquipmentArtScope.Menu);
        if (!string.IsNullOrEmpty(EquipmentArtRuntime.LastError)) yield break;
        if (IsPending || !items.AsSpan().SequenceEqual(data.chest.ToArray(), ReferenceEqualityComparer.Instance))
        {
            IsPending = true;
            yield break;
        }
        Draw(items);
        yield return EquipmentArtRuntime.ReconcileCurrent(data);
    }

    private void Draw(LootItemData[] items)
    {
        _drawn = items;
        _motion.Remember(chest);
        for (var i = 0; i < chest.Count; i++) ShowItem(i);
        if (items.Length == 0 && !_emptyNote.Active) _emptyNote.PopIn();
        (_emptyNote.Active, _grid.ShowsDents) = (items.Length == 0, items.Length > 0);
        FillView();
        // Cells that are new have their places only now.
        _scroll.LayoutNow();
        _motion.Start(chest, _grid.CellSize.Width + Gap, _scroll, _takenOff);
        if (_sought is null) return;
        if (Array.IndexOf(items, _sought) is >= 0 and var place)
        {
            if (place < _first || place >= _first + chest.Count) MoveCells(place - place % _grid.Columns);
            _scroll.Center(chest[place - _first], 0.25f);
            // The way there is still before him.
            FillView();
        }
        _sought = null;
    }

    /// <summary>
    /// Lets the cells fill the width, and as many rows as fit. Empty places make up what the items leave of the visible part
    /// and of the last row. A row that has become empty stays until it is out of sight: the board never jumps under a finger.
    /// </summary>
    private void FillView()
    {
        var view = _scroll.RectSize;
        var columns = Math.Max(1, (int)((_scroll.ContentWidth + Gap + 0.5f) / (CellWidth + Gap)));
        var rows = Math.Max(1, (int)MathF.Round((view.Height + Gap) / (CellHeight + Gap)));
        _grid.Columns = columns;
        _grid.CellSize = new SKSize(
            Math.Max(CellWidth, MathF.Floor((_scroll.ContentWidth + Gap) / columns - Gap)),
            Math.Clamp(MathF.Floor((view.Height + Gap) / rows - Gap), CellHeight * 0.93f, CellHeight * 1.12f));
        var items = DataManager.instance?.chest.Count ?? 0;
        var scrolled = items == 0 ? 0 : (1 - _scroll.VerticalPosition) * _scroll.Range.Height;
        var rowsInSight = scrolled < 1 ? rows : (int)MathF.Ceiling((scrolled + view.Height) / (_grid.CellSize.Height + Gap));
        _grid.Rows = Math.Max(rowsInSight, (items + columns - 1) / columns);
        var wanted = columns * _grid.Rows;
        while (chest.Count < Math.Min(wanted, MostCells)) AddCell();
        // They move on while there is still a view left in front of him.
        var (first, held) = (_first / columns, chest.Count / columns);
        var (from, to) = (Math.Max(0, rowsInSight - 2 * rows), Math.Min(_grid.Rows, rowsInSight + rows));
        var isHeld = _first % columns == 0 && first <= from && to <= first + held;
        MoveCells(isHeld ? _first : columns * Math.Clamp((from + to - held) / 2, 0, Math.Max(0, _grid.Rows - held)));
        for (var i = 0; i < chest.Count; i++) chest[i].Active = _first + i < wanted;
    }

    private void MoveCells(int first)
    {
        _grid.Padding = (0, first / _grid.Columns * (_grid.CellSize.Height + Gap), 0, 0);
        if (first == _first) return;
        _first = first;
        for (var i = 0; i < chest.Count; i++) ShowItem(i);
    }

    private void AddCell()
    {
        var cell = new Chest($"Loot{chest.Count}");
        chest.Add(cell);
        _grid.Children.Add(cell);
        ShowItem(chest.Count - 1);
    }

    private void ShowItem(int cell)
    {
        var item = _drawn.ElementAtOrDefault(_first + cell);
        chest[cell].SetObject(item, _first + cell);
        if (item is not null) chest[cell].ApplyComparisonTo(DataManager.instance?.GetEquippedItemFor(item), true);
    }
}
