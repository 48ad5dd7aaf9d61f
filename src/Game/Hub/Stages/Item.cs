using SkiaSharp;

namespace Dunmere;

/// <summary>
/// A stage to choose: its master before his world, its number and its name.
/// A won one is golden and has a star, one that is not open yet shows a lock.
/// </summary>
public sealed class Item : Pressable
{
    private static readonly Swatch Won = new(Palette.Hex(0xD9932B), Palette.Hex(0x96561E));

    private readonly Sprite? _world;
    private readonly Image _master;
    private readonly Image _lock = new(Icons.Get("lock")) { Height = 48, Anchor = Anchor.TopCenter, Margin = (84, 80, 0, 0) };
    private readonly Image _star = new(Icons.Get("star")) { Name = "Won", Height = 60, Anchor = Anchor.TopRight, Margin = (0, -8, -10, 0) };
    private readonly Label _name;
    private bool _isAvailable;

    public Item(int id) : base($"Stage{id + 1}")
    {
        this.id = id;
        (Width, Height) = (180, 220);
        _world = StagePictures.Of(id + 1);
        _master = new Image(DataManager.instance?.levels.ElementAtOrDefault(id + 1)?.icon)
        {
            Width = 104, Height = 104, Anchor = Anchor.TopCenter, Margin = (0, 20, 0, 0),
        };
        Children.Add(_master);
        Children.Add(_lock);
        Children.Add(_star);
        Children.Add(new Label
        {
            Text = DunmereTextFormat.FormatWholeNumber(id + 1), Size = TextSize.Title, Anchor = Anchor.TopLeft, Margin = (18, 10, 0, 0),
        });
        Children.Add(_name = new Label($"stage_title_{id + 1}")
        {
            Wraps = true, Align = Align.Center, Anchor = Anchor.StretchBottom, Height = 64, Margin = (10, 0, 10, 18),
        });
    }

    /// <summary>The index of the stage.</summary>
    public int id { get; }

    public bool IsSelected { get; private set; }

    public void SetAvailable(bool isAvailable)
    {
        _isAvailable = isAvailable;
        _lock.Active = !isAvailable;
        // No stage opens behind the last one.
        _star.Active = id < Logic.LevelItemAvailable || Logic.GameOver;
        _master.Colour = isAvailable ? SKColors.White : Palette.Edge.Fade(0.8f);
        (_name.Size, _name.Colour) = (new TextSize(24, isAvailable), isAvailable ? Palette.Text : Palette.QuietText);
        Interactable = isAvailable && !IsSelected;
    }

    /// <summary>Marks the chosen stage; it can't be pressed again.</summary>
    public void SetActive(bool isSelected)
    {
        IsSelected = isSelected;
        Interactable = _isAvailable && !isSelected;
    }

    public void BT_Blink()
    {
        DataManager.instance?.Click();
        this.Punch(1.08f, 0.2f);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        var place = SKRect.Create(RectSize);
        if (!_isAvailable)
        {
            Kit.Inset(canvas, place, 22);
            return;
        }
        Kit.Button(canvas, place, IsSelected ? Palette.Pay : _star.Active ? Won : Palette.Calm,
            IsHeld ? ButtonState.Pressed : ButtonState.Normal, 22, 10);
        _world?.Draw(canvas, new SKRect(10, 10, RectSize.Width - 10, 130));
    }
}
