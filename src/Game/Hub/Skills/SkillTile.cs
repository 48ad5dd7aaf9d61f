/*
 * Draws one skill of the grid and holds the state that decides its look. The setters push their
 * values straight into the child widgets, and IsOpen, IsActive and CanActivate together choose
 * colours, pips and marks. SkillSlots sets IsOpen and IsNext first and then lets the skill update
 * itself, an order that matters because closing a tile also clears its upgrade and learn marks.
 * Say fills in the effect and the small line below it, which OnArrange then places by hand.
 */
using SkiaSharp;

namespace Dunmere;

/// <summary>
/// The look of a skill in the grid: golden while it is active, green while it can be learnt. A closed one lies in the
/// panel, and tells there what it will give.
/// </summary>
public sealed class SkillTile : Card
{
    /// <summary>
    /// SkillSlots uses this as the height of its grid cells too, so tile and cell change together.
    /// </summary>
    public const float TileHeight = 244;

    /// <summary>
    /// DescriptionHeight counts twice: for the place of the small line, and for the margin that
    /// keeps the effect above it.
    /// </summary>
    private const float Foot = 72, DescriptionHeight = 26;

    private static readonly CardColours Learned = new(Palette.Hex(0xFFB81F), Palette.Hex(0xFFF0B8));

    private readonly Label _title = new()
    {
        Size = 24, Align = Align.Center, Anchor = Anchor.StretchBottom, Margin = (8, 0, 8, 4), MinSize = 15,
    };
    private readonly Label _description = new()
    {
        Name = "Description", Size = 22, Align = Align.Center, Anchor = Anchor.Stretch, MinSize = 15,
    };
    private readonly Label _level = new() { Size = new TextSize(26, IsOutlined: true), Anchor = Anchor.TopLeft, Margin = (10, 4) };
    private readonly Image _lock = new(Icons.Get("lock")) { Height = 32, Anchor = Anchor.Center, Margin = (92, 30, 0, 0) };
    private readonly Label _next = new("skill_next_point")
    {
        Size = 22, Colour = Palette.Gold, Align = Align.Center, Anchor = Anchor.StretchTop, Margin = (8, -10, 8, 0), MinSize = 16,
    };
    private readonly Image _upgrade = new(Icons.Get("up")) { Height = 42, Anchor = Anchor.TopRight, Margin = (0, -12, -8, 0) };
    private readonly Image _learn = new(Icons.Get("plus")) { Height = 48, Anchor = Anchor.TopRight, Margin = (0, -18, -14, 0) };
    private readonly Badge _note = new() { Anchor = Anchor.TopLeft, Margin = (-14, -16, 0, 0), Value = 0 };
    private readonly Pips _pips = new() { Anchor = Anchor.BottomRight, Margin = (0, 0, 8, 36), Count = 0 };

    public SkillTile(string name) : base(name)
    {
        (Height, FootHeight) = (TileHeight, Foot);
        Label.Icons = Icons.Main;
        Label.MinSize = 16;
        Image.Margin = (0, 0, 0, 30);
        Children.Add([_title, _description, _level, _pips, _lock, _next, _upgrade, _learn, _note]);
        (IsOpen, IsNext) = (false, false);
    }

    /// <summary>
    /// Takes the key of a text, while LevelText takes the finished words.
    /// </summary>
    public string Title { set => _title.Key = value; }
    public string LevelText { set => _level.Text = value; }

    /// <summary>Skill points that the skill takes.</summary>
    public int Cost
    {
        set
        {
            // A negative cost counts as 0. The count has to be set before LightPips, which copies
            // it: an active skill that costs 3 gets 3 lit pips.
            _pips.Count = Math.Max(value, 0);
            LightPips();
        }
    }

    /// <summary>
    /// Closing the tile switches this off and opening doesn't bring it back, so it must be set
    /// again after IsOpen.
    /// </summary>
    public bool CanUpgrade { set => _upgrade.Active = value; }
    /// <summary>
    /// Sets only the value of the badge; whether the badge is there at all follows IsOpen.
    /// </summary>
    public bool HasNote { set => _note.Value = value ? 1 : 0; }

    /// <summary>The next skill point opens this tile.</summary>
    public bool IsNext { set => _next.Active = value; }

    public bool CanActivate
    {
        get;
        set
        {
            field = _learn.Active = value;
            Recolour();
        }
    }

    public bool IsActive
    {
        get;
        set
        {
            field = value;
            LightPips();
            Recolour();
        }
    }

    /// <summary>The player has earned the points for this tile.</summary>
    public bool IsOpen
    {
        get;
        set
        {
            // A closed tile can't be pressed and hides its level, pips and note, whatever values
            // those hold.
            field = Interactable = _level.Active = _pips.Active = _note.Active = value;
            _lock.Active = !value;
            _title.Colour = _description.Colour = value ? Palette.TextOnCream : Palette.QuietText;
            Label.Colour = value ? Palette.TextOnCream : Palette.Text;
            Image.Colour = value ? SKColors.White : Palette.QuietText;
            PictureMargin = value ? 20 : 28;
            // Goes through the setter of CanActivate, so the learn mark, the colours and the
            // swelling follow. IsActive keeps its value.
            if (!value) (_upgrade.Active, CanActivate) = (false, false);
        }
    }

    /// <summary>What the skill gives, and perhaps a line below that says what that is.</summary>
    public void Say(string effect, string description)
    {
        (Text, _description.Text, _description.Active) = (effect, description, description.Length > 0);
        // What only makes another skill's spell longer has nothing to say here.
        HasFoot = effect.Length > 0 || description.Length > 0;
        // Several lines need the smaller type to fit; a single one can be large.
        Label.Size = effect.Contains('\n') ? 22 : 30;
        Label.Margin = (0, 0, 0, _description.Active ? DescriptionHeight - 2 : 0);
    }

    protected override void OnArrange()
    {
        base.OnArrange();
        // Has to follow the base arrangement to have the last word. In a tile 244 high the line
        // starts at 244 - 17 - 26 = 201.
        PlaceFreely(_description,
            SKRect.Create(FootMargin, RectSize.Height - 17 - DescriptionHeight, RectSize.Width - 2 * FootMargin, DescriptionHeight));
    }

    /// <summary>
    /// A tile that can be learnt pulses. The remainder runs from 0 to 1 every 1.1 of real time, so
    /// a time of 2.75 gives 0.5, the middle of a pulse.
    /// </summary>
    protected override float Swell => base.Swell * (CanActivate ? 1 + 0.035f * Ease.Bump((float)(Clock.RealTime / 1.1 % 1)) : 1);

    protected override void OnDraw(SKCanvas canvas)
    {
        if (IsOpen) base.OnDraw(canvas);
        else Kit.Inset(canvas, SKRect.Create(RectSize));
    }

    /// <summary>
    /// Pips are lit all together or not at all, since a skill is paid for as a whole.
    /// </summary>
    private void LightPips() => _pips.Lit = IsActive ? _pips.Count : 0;

    /// <summary>
    /// Being active wins over being learnable, so the order of the two tests matters.
    /// </summary>
    private void Recolour() => Colours = IsActive ? Learned : CanActivate ? Palette.Uncommon : Palette.Plain;
}
