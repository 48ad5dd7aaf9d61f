/*
 * Builds the widgets of the hall and slides its two sides in. Room puts the whole together and
 * calls HeroSide, CollectionSide and Purse, which also connect the buttons to their handlers. On
 * the way they fill fields such as _worn, _counters and _figure that are empty or null before, so
 * Room has to run before anything uses them. PlayEntrance needs both sides for the same reason.
 */
using System.Numerics;

namespace Dunmere;

/// <summary>How the hall looks: the hero before his mirror on the left, the collection and the chests on the right.</summary>
public sealed partial class GlamourHallMenu
{
    /// <summary>
    /// At a width of 1920 the two edges leave 1840. The hero takes 520 and the gap 24, so 1296
    /// remain for the collection.
    /// </summary>
    private const float LeastWidth = 1920, Edge = 40, Gap = 24, HeroWidth = 520;

    private readonly CharacterRig _hero = new("hero");
    private readonly GlamourTotals _totals = new();
    private readonly ChestOpening _opening = new();
    private readonly Scroll _scroll = new("GlamourList") { Grow = 1, Height = 0, Margin = (0, 14, 0, 12) };
    private readonly Column _listRoot = new("GlamourSectionList") { Gap = 26, Align = Align.Stretch, Padding = (0, 0, 0, 10) };
    private readonly Label _ownedCount = new() { Name = "GlamourCount", Size = TextSize.Value, Colour = Palette.QuietText };
    private readonly Button _sortButton = new() { Name = "GlamourSort", Width = 340, Height = 60, Size = new TextSize(28, true) };
    /// <summary>
    /// The tabs take the order of FilterKeys, and their index goes to SetFilter as an ItemFilter,
    /// so keys and enum must stay in step.
    /// </summary>
    private readonly Tabs _filters = new()
    {
        Name = "GlamourFilters", Grow = 1, Height = 64, Padding = (6, 4, 6, 8),
        Items = [.. FilterKeys.Select(static key => new Tab(key))],
    };
    private readonly Ribbon _newItemsBadge = new() { Name = "NewItems", Width = 150, Label = { Key = "glamour_new" } };
    /// <summary>
    /// Empty until the layout is built, so a loop over the slots or counters does nothing before
    /// that.
    /// </summary>
    private WornSlot[] _worn = [];
    private RollCounter[] _counters = [];
    private Figure _figure = null!;
    private Widget _heroSide = null!, _collectionSide = null!;

    /// <summary>
    /// Later children lie over earlier ones: the dressing room at the back, the chest opening in
    /// front of everything. Both stand outside the shrinking part, so they keep to the whole screen
    /// however small the rest becomes.
    /// </summary>
    private Widget Room() => new("GlamourHall")
    {
        Children =
        {
            new DressingRoom(),
            new ShrinkToFit
            {
                LeastWidth = LeastWidth,
                Children =
                {
                    new Widget
                    {
                        Padding = (Edge, 30, Edge, Gap),
                        Children =
                        {
                            (_heroSide = HeroSide()),
                            (_collectionSide = CollectionSide()),
                            Purse(),
                        },
                    },
                },
            },
            _opening,
        },
    };

    private Column HeroSide()
    {
        // The order on screen from left to right. It is independent of the order of slots by which
        // CollectionGroup sorts.
        _worn =
        [
            new(GlamourSlotType.Hair, BT_UnequipHair),
            new(GlamourSlotType.Helmet, BT_UnequipHelmet),
            new(GlamourSlotType.Glasses, BT_UnequipGlasses),
            new(GlamourSlotType.Beard, BT_UnequipBeard),
            new(GlamourSlotType.Cape, BT_UnequipCape),
        ];
        // As large as the podium's box, but 10 lower (a bottom margin of 46 against 56).
        _figure = new Figure(new SceneObject("Hero") { Components = { _hero } })
        {
            Zoom = 1.25f, Width = 384, Height = 440, Anchor = Anchor.BottomCenter, Margin = (12, 0, 0, 46),
        };
        return new Column
        {
            Anchor = Anchor.StretchLeft, Width = HeroWidth, Gap = 16, Align = Align.Stretch, Pack = Align.End,
            Children =
            {
                new Widget
                {
                    // Mirror, podium and hero share the bottom centre of this box and are listed
                    // from back to front; another order would put the mirror before the hero.
                    Height = 540,
                    Children =
                    {
                        new Image(ArtLibrary.Sprite("glamour/mirror"))
                        {
                            Height = 520, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 44),
                        },
                        new Podium { Width = 384, Height = 440, Anchor = Anchor.BottomCenter, Margin = (0, 0, 0, 56) },
                        _figure,
                    },
                },
                new Panel
                {
                    Padding = (22, 24, 22, 30),
                    Children =
                    {
                        new Column
                        {
                            Gap = 14, Align = Align.Stretch,
                            Children =
                            {
                                new Row { Gap = 14, Pack = Align.Center, Children = { _worn } },
                                new Button("glamour_unequip_all", BT_UnequipAll) { Height = 56, Size = new TextSize(28, true) },
                                new Label("glamour_hall_bonus") { Size = 26, Colour = Palette.QuietText, Align = Align.Center },
                                _totals,
                            },
                        },
                    },
                },
            },
        };
    }

    private Column CollectionSide()
    {
        // Field initialisers can't refer to instance members, so the handlers of these widgets are
        // attached here.
        _sortButton.Click = BT_CycleSort;
        _filters.Changed = SetFilter;
        _scroll.Content = _listRoot;
        // Each counter gets the handler for one roll first and the one for ten second. Both have
        // the same type, so a swap would compile and sell the wrong number.
        _counters =
        [
            new(GlamourRollOffer.Coins, BT_RollCoins, BT_RollCoins10),
            new(GlamourRollOffer.Crystals, BT_RollCrystals, BT_RollCrystals10),
        ];
        var title = new Label("glamour_hall_title") { Size = TextSize.Title };
        // The left margin of 520 + 24 = 544 keeps clear of the hero's side, and the 82 at the top
        // leave room for the purse.
        return new Column
        {
            Anchor = Anchor.Stretch, Margin = (HeroWidth + Gap, 82, 0, 0), Gap = Gap, Align = Align.Stretch,
            Children =
            {
                new Panel
                {
                    // Growing from a height of 0, the panel takes what the counters below leave,
                    // however long the list is. The scroll inside it does the same.
                    Grow = 1, Height = 0, Padding = (24, 20, 20, 24),
                    Children =
                    {
                        new Column
                        {
                            Gap = 8, Align = Align.Stretch,
                            Children =
                            {
                                new Row
                                {
                                    Gap = 28, Padding = (8, 0),
                                    Children =
                                    {
                                        title,
                                        _ownedCount,
                                        _newItemsBadge,
                                    },
                                },
                                new Row { Gap = 20, Children = { _filters, _sortButton } },
                                _scroll,
                            },
                        },
                    },
                },
                new Row { Height = 180, Gap = Gap, Align = Align.Stretch, Children = { _counters } },
            },
        };
    }

    /// <summary>
    /// Disabled while a roll is running, and the close button with it, so the hall can't be closed
    /// from here in the middle of a show. The pill for star dust appears only when there is some.
    /// </summary>
    private Row Purse() => new("GlamourPurse")
    {
        Anchor = Anchor.TopRight, Gap = 36, EnableWhen = () => !_busy,
        Children =
        {
            new Pill(Icons.Get("spark"), static () => Logic.StarDust) { Width = 180, ShowWhen = static () => Logic.StarDust > 0 },
            new CoinsTopBar("GlamourCoins"),
            new CrystalsTopBar("GlamourCrystals"),
            new Button { Name = "GlamourClose", Icon = Icons.Get("close"), Style = ButtonStyle.Danger, Click = BT_Close },
        },
    };

    /// <summary>
    /// Both sides are put out of place first, the hero to the left and the collection to the right,
    /// and then move to zero, which is where the layout has them. Without the first step there
    /// would be no way to go.
    /// </summary>
    private void PlayEntrance()
    {
        (_heroSide.Offset, _collectionSide.Offset) = (new Vector2(-120, 0), new Vector2(160, 0));
        _heroSide.MoveTo(Vector2.Zero, 0.3f).With(Ease.Overshoot);
        _collectionSide.MoveTo(Vector2.Zero, 0.3f).With(Ease.Overshoot);
        SoundManager.Play(Sounds.PanelOpen);
    }
}
