/*
 * Builds the shop's page: a header with both balances above one scrolling list of coins, crystals,
 * gear and specials. Content fills sections that are kept in fields, because the rest of the class
 * scrolls to them, shows or hides the gear, and switches two of the crystal cards. The page is
 * measured at a fixed height and is laid out for a fixed least width.
 */
using SkiaSharp;

namespace Dunmere;

public sealed partial class CoinsShopMenu
{
    private const float PageWidth = 1580, PageHeight = 800, Gap = 18, PackHeight = 384;

    /// <summary>
    /// Shown in this order, in rows of four. Each key is also a lasting product in
    /// DunmerePurchaseGrants.BuildActionMap, and the two must agree.
    /// </summary>
    private static readonly string[] Specials = ["noads", "noads2", "iap3", "iap3_2", "iap1", "iap2", "iapxp", "iap4"];

    private readonly Scroll _scrollRect = new("ShopList") { Grow = 1, Height = 0 };
    private readonly Column _coinsSection = new("CoinsSection"), _crystalsSection = new("CrystalsSection");
    private readonly Column _specialsSection = new("SpecialsSection");
    /// <summary>
    /// Stays inactive until RenderDirectGearOffers has pictures to show.
    /// </summary>
    private readonly DirectGearOfferShopSectionView _directOfferSection = new() { Active = false };
    /// <summary>
    /// Null until Content has run, so RefreshCrystalPackVisibility may only be called after that.
    /// </summary>
    private ShopCard _cheapestCrystalPack = null!, _maximumCrystalPack = null!;

    /// <summary>The shop all but fills the window. Once its wall is up, what lies behind it is not drawn.</summary>
    protected override void OnLateFrame() => ((Canvas)Object).IsOpaque = Frame.Opacity >= 1;

    protected override Widget Content()
    {
        var wall = new Image { Colour = Palette.Shadow.Mix(Palette.Inset, 0.5f), Anchor = Anchor.Stretch };
        Frame.Children.Add(wall);
        wall.SetAsFirstSibling();
        // Runs from 0 to PackCount, one card more than there are paid packs: with a count of 5,
        // sizes 0 to 5 make six cards.
        var sizes = Enumerable.Range(0, ShopSettings.PackCount + 1).ToList();
        // ConvertAll makes the cards once. A lazy Select could make new ones for the shelf, and
        // the two held in fields would not be those on show. Index 1 is the smallest paid pack, as
        // packs are sold from 1 up.
        var crystals = sizes.ConvertAll(size => InAppGems.Create(size));
        (_cheapestCrystalPack, _maximumCrystalPack) = (crystals[1], crystals[^1]);
        _scrollRect.Content = new Column
        {
            Gap = 30, Align = Align.Stretch, Padding = (4, 0, 4, 12),
            Children =
            {
                Fill(_coinsSection, "shop_coins",
                    Shelf(columns: 6, PackHeight, sizes.Select(size => InAppCoins.Create(size))),
                    Shelf(columns: 3, height: 150, Enumerable.Range(1, 3).Select(InAppCoins.CreateExchange))),
                Fill(_crystalsSection, "shop_crystals", Shelf(columns: 5, PackHeight, crystals)),
                _directOfferSection,
                Fill(_specialsSection, "shop_specials",
                    Shelf(columns: 4, height: 428, Specials.Select(key => InApp.Create(key)))),
            },
        };
        return new Page
        {
            LeastWidth = PageWidth,
            Children = { new Column { Gap = 24, Align = Align.Stretch, Children = { Header(), _scrollRect } } },
        };
    }

    private static Row Header() => new()
    {
        Gap = 36, Padding = (8, 0, 32, 0),
        Children =
        {
            new Label("shop_no_store")
            {
                Name = "NoStore", Size = TextSize.Body, Colour = Palette.DamageTaken,
                ShowWhen = static () => DunmerePurchaseActions.IsStoreGone,
            },
            new Spacer(),
            new CoinsTopBar("ShopCoins"),
            new CrystalsTopBar("ShopCrystals"),
        },
    };

    /// <summary>
    /// Returns the section it was given, so the field and the list hold the same widget. It
    /// appends, so a second call would double the heading.
    /// </summary>
    private static Column Fill(Column section, string titleKey, params IEnumerable<Widget> shelves)
    {
        (section.Gap, section.Align) = (Gap, Align.Stretch);
        section.Children.Add(new ShopHeading { Title = { Key = titleKey } });
        section.Children.Add(shelves);
        return section;
    }

    private static Grid Shelf(int columns, float height, IEnumerable<ShopCard> cards) =>
        new() { Columns = columns, Gap = Gap, Stretches = true, CellSize = new(1, height), Children = { cards } };

    /// <summary>In a narrow window the page keeps its columns and is shown smaller.</summary>
    private sealed class Page : ShrinkToFit
    {
        private const float BesidePanel = 80;

        /// <summary>
        /// With 1280 available the width is 1200; from 1660 up it stays at 1580.
        /// </summary>
        protected override SKSize OnMeasure(float availableWidth) => new(Math.Min(availableWidth - BesidePanel, PageWidth), PageHeight);
    }
}
