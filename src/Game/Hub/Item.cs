/*
 * Draws one stage as a button whose look and input depend on two states, open and selected. The
 * owner sets both through SetAvailable and SetActive, and each of them works out anew whether the
 * button takes input. A press runs the Click that the owner has assigned.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>A stage to choose: its master before his world, and its number. One that is not open yet shows a lock.</summary>
public sealed class Item : Pressable
{
    private readonly Sprite _world;
    private readonly Image _master;
    private readonly Image _lock = new(Icons.Get("lock")) { Height = 56, Margin = (0, 0, 0, 30) };
    private bool _isAvailable;

    public Item(int id) : base($"Stage{id + 1}")
    {
        this.id = id;
        (Width, Height) = (180, 196);
        // Pictures and levels are looked up by the number shown, one above the index: id 0 takes
        // entry 1. A level missing from the list gives no icon instead of an exception.
        _world = StagePictures.Of(id + 1);
        _master = new Image(DataManager.instance?.levels.ElementAtOrDefault(id + 1)?.icon) { Width = 104, Height = 104, Anchor = Anchor.TopCenter, Margin = (0, 20, 0, 0) };
        Children.Add(_master);
        Children.Add(_lock);
        Children.Add(new Label { Text = DunmereTextFormat.FormatInteger(id + 1), Size = TextSize.Title, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 12) });
    }

    /// <summary>The index of the stage.</summary>
    public int id { get; }

    public bool IsSelected { get; private set; }

    public void SetAvailable(bool isAvailable)
    {
        _isAvailable = isAvailable;
        _lock.Active = !isAvailable;
        _master.Opacity = isAvailable ? 1 : 0.35f;
        Interactable = isAvailable && !IsSelected;
    }

    /// <summary>Marks the chosen stage; it can't be pressed again.</summary>
    public void SetActive(bool isSelected)
    {
        IsSelected = isSelected;
        // Needs the value kept by SetAvailable, so that losing the selection does not open a
        // locked stage.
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
            // A locked stage gets only a sunken field, without its world.
            Kit.Inset(canvas, place, 22);
            return;
        }
        Kit.Button(canvas, place, IsSelected ? Palette.Go : Palette.Calm, IsHeld ? ButtonState.Pressed : ButtonState.Normal, 22, 10);
        _world.Draw(canvas, new SKRect(10, 10, RectSize.Width - 10, 130));
    }
}
