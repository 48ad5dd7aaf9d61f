using SkiaSharp;

namespace Engine;

/// <summary>
/// An item in the frame of its worth: the picture in a light window, a value and perhaps an arrow on the cream foot.
/// Children stand over the window.
/// </summary>
public class Card : Pressable
{
    /// <summary>From the sides of the card to what is written on its foot.</summary>
    protected const float FootMargin = 11;

    private readonly Image _picture = new();
    private readonly Row _foot = new() { Gap = 8, Anchor = Anchor.Center };
    private readonly Image _icon = new() { Height = 34 }, _mark = new() { Height = 30 };
    private SKPath? _frame;
    private float _footHeight = Kit.CardFoot;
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

    /// <summary>Without it the window fills the card.</summary>
    public bool HasFoot
    {
        get => _foot.Active;
        set => _foot.Active = value;
    }

    public float FootHeight { get => _footHeight; set => SetContent(ref _footHeight, value); }

    /// <summary>An effect whose light runs over the frame.</summary>
    public Material? Shine { get; set; }

    /// <summary>Free space between the picture and the edges of its window.</summary>
    public float PictureMargin { get; set; } = 7;

    /// <summary>How much taller than its window the picture may be.</summary>
    protected float PictureOverhang { get; set; }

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
        var window = new SKRect(8, 11, width - 8, HasFoot ? height - _footHeight - 13 : height - 14);
        var foot = new SKRect(FootMargin, height - _footHeight - 10, width - FootMargin, height - 15);
        _picture.Height = Math.Min(window.Width, window.Height + PictureOverhang) - 2 * PictureMargin;
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is Widget { Active: true } child) PlaceFreely(child, child == _foot ? foot : window);
    }

    /// <summary>Gives way under the finger.</summary>
    protected override float Swell => State == ButtonState.Pressed ? 0.96f : base.Swell;

    protected override void OnDraw(SKCanvas canvas)
    {
        var place = SKRect.Create(RectSize);
        Kit.Card(canvas, place, Colours, foot: HasFoot ? _footHeight : 0);
        if (Shine is null) return;
        canvas.Save();
        canvas.ClipPath(_frame ??= FrameOf(place), antialias: true);
        Shine.Light(canvas, place);
        canvas.Restore();
    }

    protected override void OnRectChanged()
    {
        _frame?.Dispose();
        _frame = null;
    }

    /// <summary>The coloured part of the card, without the window and the foot.</summary>
    private static SKPath FrameOf(SKRect place)
    {
        using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        builder.AddRoundRect(place, 20, 20);
        builder.AddRoundRect(SKRect.Create(8, 8, place.Width - 16, place.Height - 18), 13, 13);
        return builder.Detach();
    }

    private static void Show(Image image, Sprite? sprite)
    {
        image.Sprite = sprite;
        image.Active = sprite is not null;
    }
}
