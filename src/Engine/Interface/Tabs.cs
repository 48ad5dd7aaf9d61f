using SkiaSharp;

namespace Engine;

/// <summary>One entry of <see cref="Tabs"/>, with the page that it opens.</summary>
public class Tab : Pressable
{
    private readonly Image _icon = new() { Height = 57 };
    private readonly Label _label = new() { Align = Align.Center };
    private readonly TextSize _size;

    public Tab(string key, Sprite? icon = null, Widget? page = null) : base(key)
    {
        Page = page;
        // Without a picture the word has the whole tab to fill.
        _size = new(icon is null ? 34 : 25, IsCapital: true);
        (_label.Key, _label.Size) = (key, _size);
        _icon.Sprite = icon;
        _icon.Active = icon is not null;
        Grow = 1;
        Children.Add(new Column { Pack = Align.Center, Children = { _icon, _label } });
    }

    /// <summary>Shown while the tab is the open one.</summary>
    public Widget? Page { get; }

    /// <summary>Opens no page: a press only does what its handlers do.</summary>
    public bool IsAction { get; init; }

    public Label Label => _label;

    internal bool IsOpen
    {
        get;
        set
        {
            field = value;
            Interactable = !value;
            _label.Look = _label.Look with { Size = _size with { IsOutlined = value }, Colour = value ? Palette.Text : Palette.QuietText };
            if (Page is not null) Page.Active = value;
        }
    }

    protected override SKSize OnMeasure(float availableWidth) => new(Math.Max(120, _label.PreferredSize.Width + 24), 96);

    protected override void OnDraw(SKCanvas canvas)
    {
        if (IsOpen) Kit.Selection(canvas, SKRect.Create(2, 0, RectSize.Width - 4, RectSize.Height));
    }
}

/// <summary>A row of tabs of which one is open. The open one can't be pressed.</summary>
public class Tabs : Panel
{
    private readonly Row _row = new() { Align = Align.Stretch };

    public Tabs()
    {
        Padding = (16, 12, 16, 18);
        Children.Add(_row);
    }

    public int Selected { get; private set; } = -1;

    /// <summary>Called when another tab has been opened.</summary>
    public Action<int>? Changed { get; set; }

    /// <summary>Adds tabs; the first one is open at first.</summary>
    public IReadOnlyList<Tab> Items
    {
        get => [.. _row.Children.OfType<Tab>()];
        init
        {
            foreach (var tab in value)
            {
                if (!tab.IsAction) tab.Click += () => Select(tab);
                tab.IsOpen = false;
                _row.Children.Add(tab);
            }
            Select(0);
        }
    }

    public void Select(Tab tab) => Select(_row.Children.IndexOf(tab));

    public void Select(int index)
    {
        if (index == Selected || index < 0 || index >= _row.Children.Count) return;
        if (Selected >= 0) ((Tab)_row.Children[Selected]).IsOpen = false;
        Selected = index;
        ((Tab)_row.Children[index]).IsOpen = true;
        Changed?.Invoke(index);
    }
}
