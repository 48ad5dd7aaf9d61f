using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>How a thing looks in the shop: a picture in the light, what it is, and its button. A component says what it sells.</summary>
public class ShopCard : Widget
{
    private const int Rays = 10;
    private const float Bleed = 16;

    private readonly Image _picture = new();
    private readonly bool _isSlim;
    private Art? _ground;

    /// <param name="isSlim">Lies on its side, with everything in one row.</param>
    public ShopCard(string name, bool isSlim = false) : base(name)
    {
        _isSlim = isSlim;
        Button.Name = name + "Buy";
        Padding = isSlim ? (14, 12, 24, 18) : (20, 16, 20, 24);
        if (isSlim)
        {
            (_picture.Width, _picture.Height, Button.Width, Body.Grow) = (112, 104, 156, 1);
            Children.Add(new Row { Gap = 8, Children = { _picture, Body, Button } });
            return;
        }
        (_picture.Height, _picture.Grow) = (120, 1);
        Children.Add(new Column { Gap = 4, Align = Align.Stretch, Children = { Title, _picture, Body, Button } });
    }

    public Label Title { get; } = new() { Size = new(28, IsOutlined: true, IsCapital: true), Align = Align.Center };
    public Column Body { get; } = new() { Pack = Align.Center, Align = Align.Stretch };

    public Button Button { get; } = new()
    {
        Style = ButtonStyle.Pay, Height = 76, Padding = (12, 6), Size = new(34, IsOutlined: true), Label = { Icons = Icons.Main },
    };

    public CardColours Colours { get; set; } = Palette.Plain;
    public Sprite? Picture { get => _picture.Sprite; set => _picture.Sprite = value; }

    /// <summary>Hangs a mark over a lower corner of the picture.</summary>
    public T Pin<T>(T mark) where T : Widget
    {
        (mark.Anchor, mark.Rotation) = (_isSlim ? Anchor.BottomLeft : Anchor.BottomRight, 8);
        mark.Offset = _isSlim ? new Vector2(-20, 10) : new Vector2(20, -2);
        _picture.Children.Add(mark);
        return mark;
    }

    /// <summary>Puts a widget into the light, in place of a picture.</summary>
    protected void Exhibit(Widget piece)
    {
        _picture.Filled = 0;
        _picture.Children.Add(piece);
    }

    /// <summary>A hidden card stays alive, so that it can come back by itself, but takes no place and no pointer.</summary>
    public void ApplyVisibility(bool isVisible)
    {
        // Those beside it move.
        if (isVisible != InLayout) (Parent as Widget)?.Renew();
        (Opacity, Interactable, IgnoresInput, InLayout) = (isVisible ? 1 : 0, isVisible, !isVisible, isVisible);
    }

    protected override void OnRefresh()
    {
        var isWanted = Button.State == ButtonState.Hover;
        _picture.Scale = Vector2.Lerp(_picture.Scale, new(isWanted ? 1.08f : 1), Math.Min(1, 14 * Clock.UnscaledDeltaTime));
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (_ground is null || _ground.Size != RectSize) _ground = Art.Draw(SKRect.Create(RectSize), Bleed, DrawGround);
        _ground.Show(canvas);
    }

    private void DrawGround(SKCanvas canvas)
    {
        Kit.Card(canvas, SKRect.Create(RectSize), Colours, foot: 0);
        var middle = _picture.ConvertTo(this, new Vector2(_picture.RectSize.Width, _picture.RectSize.Height) / 2);
        var ray = Shape.Path("M0 0L-38 -230H38z");
        var light = Fill.Between(-230, 0, (0, SKColors.White.Fade(0)), (1, SKColors.White.Fade(0.85f)));
        canvas.Within(Shape.Rounded(10, 12, RectSize.Width - 20, RectSize.Height - 28, 12), window =>
        {
            for (var i = 0; i < Rays; i++) window.At(middle.X, middle.Y, c => c.Fill(ray, light), rotation: i * 360f / Rays);
        });
    }
}
