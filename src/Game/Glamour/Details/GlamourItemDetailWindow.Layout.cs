/*
 * Holds the labels, badges and buttons of the item popup and arranges them in one column as wide
 * as the spotlight. Content only places them and wires the two buttons; their texts and visibility
 * are written later by Begin, Conceal, ApplyCommon and Reveal. The window may go from one item to
 * the next without hiding, so whatever belongs to a single item has to be switched off again in
 * Begin.
 */
using SkiaSharp;

namespace Dunmere;

public sealed partial class GlamourItemDetailWindow
{
    /// <summary>
    /// Colours the bonus of an owned item, worn or not: ApplyCommon takes it from level 0 up, and
    /// lockedStatColor below 0.
    /// </summary>
    public SKColor equippedStatColor = Palette.Healed;
    public SKColor lockedStatColor = SKColors.White;
    public SKColor nextLevelStatColor = SKColors.White;

    private readonly GlamourSpotlight _spotlight = new();
    private readonly Ribbon _newBadge = GlamourItemEntry.NewMark("glamour_new", Palette.Danger);
    private readonly Ribbon _equippedRoot = GlamourItemEntry.NewMark("glamour_worn", Palette.Pay);
    private readonly Label _rarityLabel = new() { Name = "GlamourRarity", Size = TextSize.Title };
    private readonly Label _levelLabel = new() { Name = "GlamourLevel", Size = new TextSize(38, IsOutlined: true) };
    private readonly Label _statLabel = new() { Name = "GlamourStat", Size = 38 };
    /// <summary>
    /// Holds the next level's effect for an owned item, and the hint where to find it for one not
    /// owned.
    /// </summary>
    private readonly Label _statNextLevelLabel = new()
    {
        Name = "GlamourNext", Size = 28, Colour = Palette.QuietText, Align = Align.Center,
    };
    private readonly Label _hallLabel = new() { Name = "GlamourLater", Size = 26, Colour = Palette.Gold, Align = Align.Center };
    private readonly Label _starDustLabel = new() { Size = TextSize.Body, Active = false };
    /// <summary>
    /// Shares one box, 88 high, with the buttons, which a run of rolls hides; it shows only when
    /// the count is above 1.
    /// </summary>
    private readonly Label _multiRollCounterLabel = new() { Name = "RollCounter", Size = TextSize.Damage, Active = false };
    private readonly CopiesBar _copies = new(26) { Name = "GlamourCopies", Height = 44 };
    private readonly Button _equipButton = new("glamur_equip") { Name = "GlamourEquip", Width = 320 };
    private readonly Button _okButton = new("ok") { Name = "GlamourOk", Width = 240 };
    private readonly Row _buttons = new() { Gap = 28, Pack = Align.Center };

    protected override Widget Content()
    {
        (_equipButton.Click, _okButton.Click) = (BT_Equip, BT_Ok);
        _spotlight.Card.Children.Add([_newBadge, _equippedRoot]);
        _buttons.Children.Add([_equipButton, _okButton]);
        return new Column
        {
            Width = _spotlight.Width, Gap = 20, Align = Align.Stretch,
            Children =
            {
                _spotlight,
                new Row
                {
                    Height = 44, Padding = (12, 0),
                    Children =
                    {
                        _rarityLabel,
                        new Spacer(),
                        _levelLabel,
                    },
                },
                new Inset
                {
                    Height = 140, Padding = (16, 4),
                    Children =
                    {
                        new Column { Pack = Align.Center, Children = { _statLabel, _statNextLevelLabel, _hallLabel, _starDustLabel } },
                    },
                },
                _copies,
                new Widget { Height = 88, Children = { _buttons, _multiRollCounterLabel } },
            },
        };
    }
}
