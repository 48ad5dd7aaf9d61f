using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a button is for. The colour follows from it.</summary>
public enum ButtonStyle
{
    /// <summary>Blue: a calm choice.</summary>
    Calm,

    /// <summary>Yellow: the one button of a screen that plays.</summary>
    Go,

    /// <summary>Green: pay, level up, shoot.</summary>
    Pay,

    /// <summary>Violet: watch an ad, use a special power.</summary>
    Watch,

    /// <summary>Red: leave, refuse.</summary>
    Danger,

    Frost,
    Fire,
}

/// <summary>A button with a text, an icon or both, or with children of its own that stand on its face.</summary>
public class Button : Pressable
{
    private readonly Row _content = new() { Gap = 10, Anchor = Anchor.Center };
    private readonly Label _label = new() { Size = TextSize.Button, Align = Align.Center };
    private readonly Image _icon = new();
    private Badge? _badge;

    public Button()
    {
        _content.Children.Add(_icon);
        _content.Children.Add(_label);
        _icon.Active = _label.Active = false;
        Children.Add(_content);
        Padding = (24, 6);
    }

    /// <summary>A button with the text of a key. It also bears the key as its name.</summary>
    public Button(string key) : this() => Name = Key = key;

    public Button(string key, Action click) : this(key) => Click = click;

    public ButtonStyle Style { get; set; }

    /// <summary>A round button, as wide as high.</summary>
    public bool IsRound { get; set; }

    /// <summary>The key of the text on the button.</summary>
    public string Key
    {
        get => _label.Key ?? "";
        set
        {
            _label.Key = value;
            _label.Active = true;
        }
    }

    public string Text
    {
        get => _label.Text;
        set
        {
            _label.Text = value;
            _label.Active = true;
        }
    }

    public TextSize Size { get => _label.Size; set => _label.Size = value; }

    public Sprite? Icon
    {
        get => _icon.Sprite;
        set
        {
            _icon.Sprite = value;
            _icon.Active = value is not null;
        }
    }

    /// <summary>Height of the icon; by default a good half of the button's.</summary>
    public float IconSize { get; set; } = float.NaN;

    /// <summary>The text on the button, for what the shortcuts above don't reach.</summary>
    public Label Label => _label;

    /// <summary>A number in a red mark at the upper right corner, asked for every frame; hidden at 0.</summary>
    public Func<int>? Badge
    {
        get => _badge?.Count;
        set
        {
            if (_badge is null)
                Children.Add(_badge = new Badge { Anchor = Anchor.TopRight, Pivot = new Vector2(0.5f), Offset = new Vector2(-4, 0) });
            _badge.Count = value;
        }
    }

    private Swatch Colours => Style switch
    {
        ButtonStyle.Go => Palette.Go,
        ButtonStyle.Pay => Palette.Pay,
        ButtonStyle.Watch => Palette.Watch,
        ButtonStyle.Danger => Palette.Danger,
        ButtonStyle.Frost => Palette.Frost,
        ButtonStyle.Fire => Palette.Fire,
        _ => Palette.Calm,
    };

    private float Lip(float height) => MathF.Round(height * 0.125f);

    protected override SKSize OnMeasure(float availableWidth)
    {
        var height = float.IsNaN(Height) ? _label.Active ? 84 : 64 : Height;
        SizeIcon(height);
        var width = !_label.Active && Children.Count == (_badge is null ? 1 : 2) ? height
            : Math.Max(_label.Active ? 160 : height, base.OnMeasure(float.PositiveInfinity).Width);
        return new SKSize(width, height);
    }

    protected override void OnArrange()
    {
        SizeIcon(RectSize.Height);
        var whole = SKRect.Create(RectSize);
        var face = Padding.Shrink(whole with { Bottom = whole.Bottom - Lip(whole.Height) });
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is Widget { Active: true } child) PlaceFreely(child, child is Badge ? whole : face);
    }

    /// <summary>What lies beside the curve of a round button is not the button.</summary>
    protected internal override bool Contains(Vector2 point) => !IsRound ? base.Contains(point)
        : Vector2.Distance(point, new Vector2(RectSize.Width, RectSize.Height) / 2) <= Math.Max(RectSize.Height, LeastTarget) / 2;

    protected internal override Vector2 ContentOffset =>
        State == ButtonState.Pressed ? new Vector2(0, 0.7f * Lip(RectSize.Height)) : Vector2.Zero;

    protected override void OnDraw(SKCanvas canvas)
    {
        _label.IsDimmed = State == ButtonState.Disabled;
        var size = RectSize;
        Kit.Button(canvas, SKRect.Create(size), Colours, State, IsRound ? size.Height / 2 : null, Lip(size.Height));
    }

    /// <summary>Unless it was given a size, the icon follows the height of the button.</summary>
    private void SizeIcon(float height)
    {
        if (_icon.Active) _icon.Height = float.IsNaN(IconSize) ? MathF.Round(height * (_label.Active ? 0.56f : 0.64f)) : IconSize;
    }
}
