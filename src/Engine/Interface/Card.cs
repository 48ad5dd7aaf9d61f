using SkiaSharp;

namespace Engine;

/// <summary>
/// An item in the frame of its worth: the picture in a light window, a value and perhaps an arrow on the cream foot.
/// Children stand over the window.
/// </summary>
public class Card : Pressable
{
    private readonly Image _picture = new();
    private readonly Row _foot = new() { Gap = 8, Anchor = Anchor.Center };
    private readonly Image _icon = new() { Height = 34 }, _mark = new() { Height = 30 };
    private readonly Label _value = new() { Size = 30, Colour = Palette.TextOnCream };

    public Card(string name = "") : base(name)
    {
        (Width, Height) = (180, 220);
        _foot.Children.Add(_icon);
        _foot.Children.Add(_value);
        _foot.Children.Add(_mark);
        _icon.Active = _mark.Active = false;
        Children.Add(_picture);
        Children.Add(_foot);
    }

    public CardColours Colours { get; set; } = Palette.Plain;

    /// <summary>The item.</summary>
    public Sprite? Picture { get => _picture.Sprite; set => _picture.Sprite = value; }

    /// <summary>What kind of value it is.</summary>
    public Sprite? Icon { get => _icon.Sprite; set => Show(_icon, value); }

    /// <summary>Better or worse than what is worn.</summary>
    public Sprite? Mark { get => _mark.Sprite; set => Show(_mark, value); }

    public string Text { get => _value.Text; set => _value.Text = value; }

    public Label Label => _value;
    public Image Image => _picture;

    protected override void OnArrange()
    {
        var (width, height) = (RectSize.Width, RectSize.Height);
        var window = new SKRect(8, 11, width - 8, height - Kit.CardFoot - 13);
        var foot = new SKRect(14, height - Kit.CardFoot - 10, width - 14, height - 15);
        _picture.Height = Math.Min(window.Width, window.Height) - 14;
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is Widget { Active: true } child) PlaceFreely(child, child == _foot ? foot : window);
    }

    protected override void OnDraw(SKCanvas canvas) => Kit.Card(canvas, SKRect.Create(RectSize), Colours);

    private static void Show(Image image, Sprite? sprite)
    {
        image.Sprite = sprite;
        image.Active = sprite is not null;
    }
}
