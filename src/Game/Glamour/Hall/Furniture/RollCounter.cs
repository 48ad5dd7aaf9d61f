/*
 * Offers one kind of chest, with a button for a single roll, one for ten and a ribbon that names
 * the saving. The constructor builds the widgets once, and Write brings prices and states up to
 * date from the offer. The two flags that Write stores also steer the note dots and the hopping
 * chest in between, so these follow the last Write and not the offer itself.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>Where chests are sold for one currency: one, or ten for less.</summary>
internal sealed class RollCounter : Panel
{
    private readonly GlamourRollOffer _offer;
    private readonly Image _chest;
    private readonly Button _single, _tenfold;
    private readonly Ribbon _saving = new()
    {
        Colours = Palette.Fire, Label = { Icons = Icons.Main, Size = new TextSize(24, IsOutlined: true) },
        Width = 124, Height = 34, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, -38),
    };

    private bool _canRoll, _canRoll10;

    public RollCounter(GlamourRollOffer offer, Action roll, Action rollTen)
    {
        _offer = offer;
        (Width, Grow, Padding) = (600, 1, (16, 12, 26, 30));
        var name = offer.UsesCoins ? "RollCoins" : "RollCrystals";
        _chest = new Image(LootBoxes.PictureOf(offer.ChestType)) { Height = 140 };
        _single = NewButton(name, roll, 160, () => _canRoll);
        _tenfold = NewButton($"{name}10", rollTen, 236, () => _canRoll10);
        // Hung on the button, the ribbon goes away together with it when ten rolls aren't offered.
        _tenfold.Children.Add(_saving);
        Children.Add(new Row
        {
            Gap = 12,
            Children =
            {
                _chest,
                new Column
                {
                    Grow = 1, Gap = 10, Align = Align.Stretch,
                    Children =
                    {
                        new Label(offer.UsesCoins ? "glamour_vintage_chest" : "glamour_crystal_chest") { Size = new(32, true, true) },
                        new Row { Gap = 22, Children = { _single, _tenfold } },
                    },
                },
            },
        });
    }

    public void Write()
    {
        var sign = _offer.UsesCoins ? "<sprite=4>" : "<sprite=15>";
        (_canRoll, _canRoll10) = (_offer.CanRoll, _offer.CanRoll10);
        _single.Text = PriceText.Of(sign, _offer.Cost, _offer.Balance);
        _tenfold.Text = PriceText.Of($"x10 {sign}", _offer.Roll10Cost, _offer.Balance);
        _tenfold.Active = GlamourRollOffer.IsRoll10Offered;
        // The saving is named only while the ten rolls can be made.
        _saving.Active = _canRoll10;
        _saving.Text = $"-{sign}{DunmereTextFormat.FormatWholeNumber(_offer.Roll10Benefit)}";
    }

    /// <summary>
    /// The absolute sine makes a row of hops: the offset runs from 0 to -7 and back in about 1.2
    /// seconds (pi / 2.6). When no roll is possible, the 0 puts the chest back in its place.
    /// </summary>
    protected override void OnRefresh() =>
        _chest.Offset = new Vector2(0, _canRoll ? (float)(-7 * Math.Abs(Math.Sin(Clock.RealTime * 2.6))) : 0);

    /// <summary>
    /// Affordability comes as a function because the buttons are made before the first Write; a
    /// plain bool would stay false for good.
    /// </summary>
    private static Button NewButton(string name, Action click, float width, Func<bool> isAffordable) => new()
    {
        Name = name, Click = click, Style = ButtonStyle.Pay, Width = width, Grow = 1, Height = 84, Padding = (12, 6),
        Label = { Icons = Icons.Main, Size = new TextSize(36, IsOutlined: true) },
        Children = { new NoteDot { ShowWhen = () => PriceText.HasNotes && isAffordable() } },
    };
}
