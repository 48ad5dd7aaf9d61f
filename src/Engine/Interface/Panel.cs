using SkiaSharp;

namespace Engine;

/// <summary>A framed area that holds other widgets and keeps the pointer from what lies behind it.</summary>
public class Panel : Widget
{
    private Label? _title;

    public Panel()
    {
        Padding = 28;
        BlocksInput = true;
    }

    /// <summary>A panel with a title in its upper left corner.</summary>
    public Panel(string titleKey) : this() => Title = titleKey;

    public float Radius { get; set; } = 30;

    /// <summary>The key of the title, which stands above the content.</summary>
    public string? Title
    {
        get => _title?.Key;
        set
        {
            if (_title is null)
            {
                Children.Add(_title = new Label { Size = TextSize.Title });
                Padding = Padding with { Top = Padding.Top + 44 };
            }
            _title.Key = value;
        }
    }

    /// <summary>A title that no key stands for.</summary>
    public string TitleText { set => (_title ?? throw new InvalidOperationException("The panel has no title.")).Text = value; }

    /// <summary>Where the title stands: at the left or in the middle.</summary>
    public Align TitleAlign { get => _title?.Align ?? Align.Start; set => _title?.Align = value; }

    protected override SKRect? Solid => Kit.SolidOfPanel(RectSize, Radius);

    protected override void OnArrange()
    {
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is Widget { Active: true } child && child != _title) PlaceFreely(child, Inside);
        // The title belongs to the frame and stands outside the place of the content.
        _title?.Place(new SKRect(28, Padding.Top - 56, Math.Max(28, RectSize.Width - 28), Padding.Top - 8));
    }

    protected override void OnDraw(SKCanvas canvas) => Kit.Panel(canvas, SKRect.Create(RectSize), Radius);
}

/// <summary>A darker field inside a panel.</summary>
public class Inset : Widget
{
    public Inset() => Padding = 16;

    public float Radius { get; set; } = 20;

    protected override void OnDraw(SKCanvas canvas) => Kit.Inset(canvas, SKRect.Create(RectSize), Radius);
}

/// <summary>An empty place that waits for something.</summary>
public class Slot : Widget
{
    protected override void OnDraw(SKCanvas canvas) => Kit.Slot(canvas, SKRect.Create(RectSize));
}
