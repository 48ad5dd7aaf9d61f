using SkiaSharp;

namespace Dunmere;

/// <summary>An item in the frame of its rarity, with its stat on the foot and whatever else it can do on small tags.</summary>
public abstract class ItemCard : Card
{
    private const string GearOfferFrameShineShader = "Custom/GearOfferFrameShineUI";

    private static readonly SKColor PaidLight = new(255, 184, 46), FreeLight = new(64, 242, 255);

    private Tag? _extra, _count, _rarity;
    private Material? _shine;

    protected ItemCard(string name) : base(name)
    {
        Label.Icons = Icons.Main;
        Label.MinSize = 18;
    }

    /// <summary>Nothing lies here.</summary>
    public bool IsEmpty { get; private set; }

    /// <summary>Says the rarity in words, too.</summary>
    public bool useRarityText;

    /// <summary>The extra stat.</summary>
    public string ExtraText { get => _extra?.Text ?? ""; protected set => Write(ref _extra, value, Anchor.BottomCenter); }

    /// <summary>How many arrows a bow gives.</summary>
    public string BowCount { get => _count?.Text ?? ""; protected set => Write(ref _count, value, Anchor.TopLeft); }

    public string RarityText { get => _rarity?.Text ?? ""; protected set => Write(ref _rarity, value, Anchor.TopRight); }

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
        WriteStat(type, power, null);
        RarityText = data.GetRarityIcon(rarity) + (useRarityText ? data.GetRarityLabel(rarity) : "");
        ExtraText = GearText.Extra(extra);
    }

    /// <summary>Writes the main stat, with arrows when there is a power to compare with.</summary>
    protected void WriteStat(LootItemType type, int power, int? other)
    {
        var (shown, arrows) = type == LootItemType.Bow ? DataManager.GetBowPower(power) : (power, 0);
        var (otherShown, otherArrows) = type == LootItemType.Bow && other is { } bow ? DataManager.GetBowPower(bow) : (other ?? shown, other is null ? arrows : 0);
        Text = $"{GearText.Stat(type)} {DunmereTextFormat.FormatInteger(shown)}{GearText.Arrow(shown, otherShown)}";
        BowCount = type == LootItemType.Bow ? $"x{DunmereTextFormat.FormatInteger(arrows)}{GearText.Arrow(arrows, otherArrows)}" : "";
    }

    /// <summary>Nothing of an earlier item survives. An empty card is a dent in its panel.</summary>
    protected void Clear(bool isEmpty)
    {
        IsEmpty = isEmpty;
        HasFoot = Interactable = !isEmpty;
        (Colours, Shine) = (Palette.Plain, null);
        Text = ExtraText = BowCount = RarityText = "";
        if (isEmpty) Picture = null;
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (IsEmpty) Kit.Inset(canvas, SKRect.Create(RectSize));
        else base.OnDraw(canvas);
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
        _shine.Set("_ShineDirection", new System.Numerics.Vector2(0.8645072f, -0.50262046f));
        _shine.Set("_ShineOffset", isPaid ? 0.35f : 0);
        Shine = _shine;
    }

    /// <summary>Most cards need no tag: each is made when it first has something to say.</summary>
    private void Write(ref Tag? tag, string text, Anchor place)
    {
        if (tag is null)
        {
            if (text.Length == 0) return;
            Children.Add(tag = new Tag { Anchor = place });
        }
        tag.Text = text;
        tag.Active = text.Length > 0;
    }

    /// <summary>A line on a dark field over the picture.</summary>
    private sealed class Tag : Widget
    {
        private readonly Label _label = new() { Size = TextSize.Small, Icons = Icons.Main, MinSize = 12, Align = Align.Center, Anchor = Anchor.Stretch };

        public Tag()
        {
            Padding = (8, 1);
            Margin = 5;
            Children.Add(_label);
        }

        public string Text { get => _label.Text; set => _label.Text = value; }

        /// <summary>Never wider than the card: the text is written smaller then.</summary>
        protected override SKSize OnMeasure(float availableWidth)
        {
            var size = base.OnMeasure(availableWidth);
            return new SKSize(Math.Min(size.Width, availableWidth), size.Height);
        }

        protected override void OnDraw(SKCanvas canvas) => Kit.Inset(canvas, SKRect.Create(RectSize), RectSize.Height / 2, Palette.Ink.Mix(Palette.Panel, 0.35f));
    }
}
