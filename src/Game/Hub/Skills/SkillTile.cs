using SkiaSharp;

namespace Dunmere;

/// <summary>The look of a skill in the grid: golden while it is active, dark and locked while it is closed.</summary>
public sealed class SkillTile : Card
{
    private static readonly CardColours Learned = new(Palette.Hex(0xFFB81F), Palette.Hex(0xFFF0B8)), Closed = new(Palette.Hex(0x5B4AA8), Palette.Hex(0x8E80CC));

    private readonly Label _title = new() { Size = 24, Colour = Palette.TextOnCream, Align = Align.Center, Anchor = Anchor.StretchBottom, Margin = (8, 0, 8, 4), MinSize = 16 };
    private readonly Label _level = new() { Size = new TextSize(26, IsOutlined: true), Anchor = Anchor.TopLeft, Margin = (10, 4) };
    private readonly Image _lock = new(Icons.Get("lock")) { Height = 64 };
    private readonly Image _upgrade = new(Icons.Get("up")) { Height = 42, Anchor = Anchor.TopRight, Margin = (0, -12, -8, 0) };
    private readonly Badge _note = new() { Anchor = Anchor.TopRight, Margin = (0, -16, -14, 0), Value = 0 };
    private readonly Pips _pips = new() { Anchor = Anchor.BottomRight, Margin = (0, 0, 8, 36), Count = 0 };

    public SkillTile(string name) : base(name)
    {
        Label.Icons = Icons.Main;
        Label.MinSize = 16;
        PictureMargin = 20;
        Image.Margin = (0, 0, 0, 30);
        Children.Add(_title);
        Children.Add(_level);
        Children.Add(_pips);
        Children.Add(_lock);
        Children.Add(_upgrade);
        Children.Add(_note);
        IsOpen = false;
    }

    public string Title { set => _title.Key = value; }
    public string LevelText { set => _level.Text = value; }

    /// <summary>What the effect is, in words.</summary>
    public string Description { get; set; } = "";

    /// <summary>Skill points that the skill takes.</summary>
    public int Cost { set => _pips.Count = value > 1 ? value : 0; }

    public bool CanActivate { get; set; }
    public bool CanUpgrade { set => _upgrade.Active = value; }
    public bool HasNote { set => _note.Value = value ? 1 : 0; }

    public bool IsActive
    {
        get;
        set
        {
            field = value;
            _pips.Lit = value ? _pips.Count : 0;
            Recolour();
        }
    }

    /// <summary>The player has earned the points for this tile.</summary>
    public bool IsOpen
    {
        get;
        set
        {
            field = Interactable = value;
            _lock.Active = !value;
            _title.Active = Image.Active = HasFoot = value;
            if (!value) (Text, _upgrade.Active, CanActivate) = ("", false, false);
            Recolour();
        }
    }

    protected override void OnRefresh()
    {
        // What can be learned now breathes.
        Image.Scale = new System.Numerics.Vector2(CanActivate ? 1 + 0.05f * Ease.Bump((float)(Clock.RealTime % 1.2 / 1.2)) : 1);
    }

    private void Recolour() => Colours = !IsOpen ? Closed : IsActive ? Learned : Palette.Plain;
}
