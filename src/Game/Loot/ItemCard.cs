using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>An item in the frame of its rarity. Its stat stands on the foot, which grows by a line for an extra stat.</summary>
public abstract class ItemCard : Card
{
    private const string GearOfferFrameShineShader = "Custom/GearOfferFrameShineUI";
    private const float ExtraLineHeight = 28;

    private static readonly SKColor PaidLight = new(255, 184, 46), FreeLight = new(64, 242, 255);
    private static readonly TextSize OverPicture = new(26, IsOutlined: true);

    private readonly Label _extra = new()
    {
        Size = 23, Colour = Palette.Watch.Lip, Icons = Icons.Main, Align = Align.Center, Anchor = Anchor.Stretch,
    };
    private readonly Label _count = new() { Size = OverPicture, Icons = Icons.Main, Anchor = Anchor.BottomRight, Margin = (0, 0, 5, 0) };
    private readonly Label _rarity = new()
    {
        Size = OverPicture, Align = Align.Center, Anchor = Anchor.StretchTop, Margin = (0, -28, 0, 0),
    };
    private readonly float _plainFoot;
    private Material? _shine;
    private int _gearRarity;

    protected ItemCard(string name, float foot) : base(name)
    {
        _plainFoot = foot;
        (Label.Size, Label.Icons) = (28, Icons.Main);
        Children.Add(_extra);
        Children.Add(_count);
        Children.Add(_rarity);
    }

    /// <summary>Nothing lies here.</summary>
    public bool IsEmpty { get; private set; }

    /// <summary>Says the rarity in words, too.</summary>
    public bool useRarityText;

    /// <summary>The extra stat.</summary>
    public string ExtraText => _extra.Text;

    /// <summary>How many arrows a bow gives.</summary>
    public string BowCount => _count.Text;

    /// <summary>False for a card so narrow that stats always go by their icons.</summary>
    protected bool NamesStats { get; init; } = true;

    /// <summary>How much of the window's lower part something else covers.</summary>
    protected float Covered
    {
        set => (Image.Offset, _count.Offset) = (new Vector2(0, -value / 4), new Vector2(0, -value));
    }

    /// <summary>Shows a piece of gear. <paramref name="rewrite"/> notes the picture as the one that the hero wears.</summary>
    protected void DrawGear(DataManager data, LootItemType type, int power, int iconIndex, int rarity, LootItemExtra? extra, bool rewrite)
    {
        (Colours, Picture) = type switch
        {
            LootItemType.Sword => (data.GetColorSlotATK(power, rarity), data.GetSword(power, rewrite, iconIndex)),
            LootItemType.Shield => (data.GetColorSlotDEF(power, rarity), data.GetShield(power, rewrite, iconIndex)),
            LootItemType.Armor => (data.GetColorSlotHP(power, rarity), data.GetArmor(power, rewrite, iconIndex)),
            _ => (data.GetColorSlotBOW(power, rarity), data.GetBow(power, rewrite, iconIndex)),
        };
        _gearRarity = rarity;
        WriteStat(type, power, null);
        Write(_rarity, data.GetRarityIcon(rarity) + (useRarityText ? data.GetRarityLabel(rarity) : ""));
        WriteExtra(extra, "");
    }

    /// <summary>Writes the main stat, with arrows when there is a power to compare with.</summary>
    protected void WriteStat(LootItemType type, int power, int? other)
    {
        var (shown, arrows) = type == LootItemType.Bow ? DataManager.GetBowPower(power) : (power, 0);
        var (otherShown, otherArrows) = type == LootItemType.Bow && other is { } bow
            ? DataManager.GetBowPower(bow)
            : (other ?? shown, other is null ? arrows : 0);
        var value = DunmereTextFormat.FormatWholeNumber(shown) + GearText.Arrow(shown, otherShown);
        WriteLine(Label, $"{GearText.Stat(type)} {value}", GearText.Icon(type) + value, value);
        var count = $"x{DunmereTextFormat.FormatWholeNumber(arrows)}{GearText.Arrow(arrows, otherArrows)}";
        Write(_count, type == LootItemType.Bow ? count : "");
    }

    protected void WriteExtra(LootItemExtra? extra, string arrow)
    {
        var line = GearText.Extra(extra);
        _extra.Active = line.Length > 0;
        WriteLine(_extra, line + arrow, GearText.BriefExtra(extra) + arrow);
        var room = _extra.Active ? ExtraLineHeight : 0;
        FootHeight = _plainFoot + room;
        Label.Margin = (0, room, 0, 0);
        // The better piece must not be the smaller one: it keeps its size and rises over the frame.
        PictureOverhang = room;
        Image.Margin = (0, -room / 2, 0, -room / 4);
    }

    /// <summary>Nothing of an earlier item survives.</summary>
    protected void Clear(bool isEmpty)
    {
        IsEmpty = isEmpty;
        _gearRarity = 0;
        HasFoot = Interactable = !isEmpty;
        (Colours, Shine, Text) = (Palette.Plain, null, "");
        Write(_count, "");
        Write(_rarity, "");
        WriteExtra(null, "");
        if (isEmpty) Picture = null;
    }

    protected override void OnArrange()
    {
        base.OnArrange();
        if (_extra.Active)
            PlaceFreely(_extra,
                SKRect.Create(FootMargin, RectSize.Height - FootHeight - 5, RectSize.Width - 2 * FootMargin, ExtraLineHeight));
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (IsEmpty) return;
        base.OnDraw(canvas);
        RarityAura.DrawBehind(canvas, Image, _gearRarity, new SKRect(8, 8, RectSize.Width - 8, RectSize.Height - FootHeight - 12));
    }

    protected override void OnDrawOver(SKCanvas canvas)
    {
        base.OnDrawOver(canvas);
        RarityAura.DrawOver(canvas, Image, _gearRarity);
    }

    /// <summary>Lets a light run over the frame: golden for what was or can be bought, blue for what is free.</summary>
    protected void LetShine(bool isPaid)
    {
        _shine ??= Material.Create(GearOfferFrameShineShader);
        if (_shine is null)
        {
            Log.Warning($"Gear offer frame shader not found: {GearOfferFrameShineShader}");
            return;
        }
        _shine.Set("_ShineColor", isPaid ? PaidLight : FreeLight);
        _shine.Set("_ShineIntensity", 0.45f);
        _shine.Set("_ShineWidth", 0.09f);
        _shine.Set("_ShineSoftness", 0.08f);
        _shine.Set("_ShineSpeed", 0.55f);
        _shine.Set("_ShineDirection", new Vector2(0.8645072f, -0.50262046f));
        _shine.Set("_ShineOffset", isPaid ? 0.35f : 0);
        Shine = _shine;
    }

    /// <summary>Takes the first wording that fits the foot without falling below the smallest size. The first one names the stat.</summary>
    private void WriteLine(Label label, params ReadOnlySpan<string> wordings)
    {
        foreach (var wording in wordings[(NamesStats ? 0 : 1)..])
        {
            label.Text = wording;
            if (label.PreferredSize.Width * label.MinSize / label.Size.Pixels <= Width - 2 * FootMargin) return;
        }
    }

    private static void Write(Label label, string text) => (label.Text, label.Active) = (text, text.Length > 0);
}
