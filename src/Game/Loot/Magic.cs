/*
 * Shows one place of the potion batch as an empty dent, a brewing pot or a card with a bottle.
 * SetPotion and RemoveObject both go through ShowPotion, which keeps the stored potion, the
 * visible widgets and the ability to be tapped in step. A tap passes the place's id to
 * UpgraderMenu, and OnDraw picks the background from IsEmpty and IsCharged.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>A place for a brewed potion. A tap drinks it.</summary>
public sealed class Magic : Pressable
{
    private static readonly CardColours Lit = new(Palette.Watch.Face, Palette.Hex(0xE2C8FF));

    /// <summary>
    /// The wave's path runs past the left, right and bottom of the rounded clip, so only its upper
    /// edge shows as a line.
    /// </summary>
    private static readonly Art Brew = Art.Draw(new SKRect(0, 0, 122, 122), c => c.Within(Shape.Rounded(5, 5, 112, 112, 16), brew =>
    {
        var wave = Shape.Path("M-10 30Q10 16 30 28T70 28T110 28T150 28V130H-10Z");
        brew.Fill(wave, Fill.Down((0, Palette.HeroHealth), (1, Palette.HeroHealth.Dark())));
        brew.Line(wave, Palette.HeroHealth.Lite(), 6);
    }));

    private static readonly Art Bubble = Art.Draw(new SKRect(-9, -9, 9, 9), c => c.Line(Shape.Ellipse(0, 0, 6), Palette.Cream, 3.5f));

    private readonly Silhouette _missing = new("potion") { Width = 76, Height = 76 };
    private readonly Image _bottle = new() { Height = 84, Anchor = Anchor.TopCenter, Margin = (0, 8, 0, 0) };
    private readonly Label _text = new()
    {
        Size = new TextSize(26, IsOutlined: true), MinSize = 17, Align = Align.Center,
        Anchor = Anchor.StretchBottom, Margin = (-6, 0, -6, 6),
    };

    /// <summary>The place in the batch.</summary>
    public int id;

    public Magic(int index) : base($"Potion{index}")
    {
        (id, Width, Height) = (index, 122, 122);
        Children.Add(_missing);
        Children.Add(_bottle);
        Children.Add(_text);
        Click = BT_Use;
        RemoveObject();
    }

    /// <summary>A pot waits to be brewed into this place.</summary>
    public bool IsCharged { get; set => (field, _missing.Opacity) = (value, value ? 0 : 1); }

    public bool IsEmpty => Potion is null;

    /// <summary>What a tap drinks; nothing in an empty place.</summary>
    public PotionPayload? Potion { get; private set; }

    /// <summary>
    /// The id is taken over before the potion is checked, so an emptied place also knows its index.
    /// </summary>
    public void SetPotion(PotionPayload? potion, int index)
    {
        id = index;
        if (DataManager.instance is not { } economy || !DataManager.IsValidPotionPayload(potion))
        {
            RemoveObject();
            return;
        }
        // Has to be asked before ShowPotion stores the new potion. Only a place that was empty
        // pops its bottle in, each one 0.06 later than the one before; a replaced potion just
        // changes its picture.
        if (IsEmpty)
        {
            _bottle.Scale = Vector2.Zero;
            _bottle.ScaleTo(1, 0.26f).With(Ease.Overshoot).After(0.06f * index);
        }
        ShowPotion(potion);
        _bottle.Sprite = economy.GetPotionIcon(potion) ?? Icons.Get("potion");
        _text.Text = economy.GetPotionDisplayText(potion);
    }

    public void RemoveObject() => ShowPotion(null);

    /// <summary>
    /// The potion is not removed here: the place stays filled until SetPotion or RemoveObject is
    /// called.
    /// </summary>
    public void BT_Use()
    {
        LootFx.Burst(LootFx.Loot, this);
        UpgraderMenu.instance.Alive()?.BT_UseMagic(id);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (IsEmpty) Kit.Inset(canvas, SKRect.Create(RectSize));
        else Kit.Card(canvas, SKRect.Create(RectSize), Lit, foot: 0);
        // A charged place that already holds a potion shows no brew.
        if (IsEmpty && IsCharged) DrawBrew(canvas);
    }

    private void DrawBrew(SKCanvas canvas)
    {
        Brew.Show(canvas);
        for (var i = 0; i < 3; i++)
        {
            // The remainder keeps each bubble's rise between 0 and 1, after which it starts again
            // from below. The offsets by bubble and place keep them from moving together: at time
            // 0, bubble 2 of place 1 has 1.24 + 0.31 = 1.55, so it stands at 0.55 of its way.
            var risen = (float)((Clock.RealTime * 0.55 + 0.62 * i + 0.31 * id) % 1);
            Bubble.Show(canvas, SKRect.Create(20 + 32 * i + 3 * MathF.Sin(risen * 9), 96 - 72 * risen, 18, 18));
        }
    }

    /// <summary>
    /// Potion is set only here, so bottle, text and tapping go on together, and the silhouette
    /// shows just when they are off.
    /// </summary>
    private void ShowPotion(PotionPayload? potion)
    {
        Potion = potion;
        _bottle.Active = _text.Active = Interactable = potion is not null;
        _missing.Active = potion is null;
    }
}
