/*
 * Offers one Vintage chest in three ways: open it as it is, or upgrade it for crystals or for an
 * ad. ShowForChest takes a place on the board, keeps the item found there in _currentItem and sets
 * up previews and buttons. Each button goes through Choose, which looks up where the chest lies
 * now, hands that index to DataManager and hides the popup when the choice reports success. While
 * the popup is enabled, a change of language or of the crystal balance rewrites its texts.
 */
namespace Dunmere;

/// <summary>Asks whether a boss's Vintage chest is opened now or made a Crystal chest first, for crystals or for an ad.</summary>
public sealed class BossGlamourChestOfferMenu() : PopupMenu("glamour_chest_offer_title")
{
    private const float PageWidth = 980;

    private readonly Chest _vintagePreviewSlot = NewPreview("VintagePreview"), _crystalPreviewSlot = NewPreview("CrystalPreview");
    private readonly Label _description = new() { Name = "Description" };
    private readonly Button _vintageButton = new() { Name = "OpenVintage", Width = 240 };
    private readonly Button _crystalsButton = NewUpgrade("UpgradeCrystals", ButtonStyle.Pay);
    private readonly Button _adButton = NewUpgrade("UpgradeAds", ButtonStyle.Watch);

    /// <summary>The chest is known by its id: its place on the board may change while the player thinks.</summary>
    private LootItemData? _currentItem;

    public void ShowForChest(int boardIndex)
    {
        if (DataManager.instance is not { } data || data.GetChest(boardIndex) is not { } item
            || !DataManager.IsUpgradeableVintageGlamourChest(item))
        {
            // An index without an upgradeable Vintage chest also closes an offer that is still
            // open for another chest.
            Hide();
            return;
        }
        // Set before Show, because the texts written in OnEnabled take the crystal price from this
        // item.
        _currentItem = item;
        Show();
        ConfigurePreview(_vintagePreviewSlot, GlamourChestType.Vintage, boardIndex);
        ConfigurePreview(_crystalPreviewSlot, GlamourChestType.Crystal, boardIndex);
        // Each way to upgrade has its own condition, so one button, both or neither may appear
        // beside the one that opens the chest.
        _crystalsButton.Active = data.CanUpgradeGlamourChestWithCrystals(item);
        _adButton.Active = data.CanUpgradeGlamourChestWithAds(item);
        // If the popup was open already, OnEnabled may not run again, and the price would still be
        // that of the chest before.
        RefreshActionTexts();
        DataManager.TrackGlamourChestOfferShown(item);
    }

    /// <summary>
    /// Compares ids and not objects, so a chest still matches after it has moved or its item object
    /// was replaced. A popup that isn't on the scene matches nothing.
    /// </summary>
    public bool IsShowingChest(LootItemData? item) =>
        onScene && DataManager.IsUpgradeableVintageGlamourChest(item) && item!.glamourChest!.id == _currentItem?.glamourChest?.id;

    public override void Hide()
    {
        _currentItem = null;
        base.Hide();
    }

    public void BT_OpenVintage() => Choose((data, index) => data.ClaimGlamourChestAsVintage(index, "vintage"));

    /// <summary>
    /// The upgrade is checked again at the press, since the chest may have changed after the button
    /// was shown. A balance equal to the price is enough: at a price of 50, 50 crystals upgrade the
    /// chest, while 49 lead to the shop. False then keeps the offer open, so the player can choose
    /// again.
    /// </summary>
    public void BT_UpgradeCrystals() => Choose((data, index) =>
    {
        if (!data.CanUpgradeGlamourChestWithCrystals(_currentItem)) return false;
        if (Logic.Crystals >= DataManager.GetGlamourChestCrystalPrice(_currentItem)) return data.UpgradeGlamourChestWithCrystals(index);
        MenuManager.instance.Alive()?.OpenCurrencyShop(CurrencyShopTarget.Crystals, CurrencyOfferContext.Glamour);
        return false;
    });

    /// <summary>The chest changes when the ad's reward arrives; the popup doesn't wait for that.</summary>
    public void BT_UpgradeAds() => Choose((data, index) =>
    {
        if (!data.CanUpgradeGlamourChestWithAds(_currentItem)) return false;
        data.RequestRewardedGlamourChestUpgrade(index);
        return true;
    });

    /// <summary>
    /// Events are only heard while the popup is enabled, so the refresh at the end catches up with
    /// changes of language made in between. OnDisabled must remove the same handlers, or the events
    /// would go on calling a closed popup.
    /// </summary>
    protected override void OnEnabled()
    {
        DunmereLanguagePresentation.LanguageChanged += RefreshActionTexts;
        Logic.CrystalsChanged += HandleCrystalsChanged;
        RefreshActionTexts();
    }

    protected override void OnDisabled()
    {
        DunmereLanguagePresentation.LanguageChanged -= RefreshActionTexts;
        Logic.CrystalsChanged -= HandleCrystalsChanged;
    }

    /// <summary>
    /// The clicks are tied here because field initializers can't refer to instance methods.
    /// </summary>
    protected override Widget Content()
    {
        (_vintageButton.Click, _crystalsButton.Click, _adButton.Click) = (BT_OpenVintage, BT_UpgradeCrystals, BT_UpgradeAds);
        var change = new Row
        {
            Gap = 64, Anchor = Anchor.Center,
            Children =
            {
                _vintagePreviewSlot,
                new Image(Icons.Get("right")) { Height = 96 },
                _crystalPreviewSlot,
            },
        };
        var picture = new Showcase { Width = PageWidth, Height = 340 }.WithCentrepiece(change);
        return new PopupPage(picture, _description, _vintageButton, _crystalsButton, _adButton);
    }

    private static Chest NewPreview(string name) => new(name) { Width = 260, Height = 272, Label = { MinSize = 18 } };

    private static Button NewUpgrade(string name, ButtonStyle style) => new()
    {
        Name = name, Style = style, Width = 280, Label = { Icons = Icons.Main },
        Children =
        {
            new Ribbon
            {
                // The band is 34 high and its bottom margin is -40, so it hangs below the button
                // with a gap of 6.
                Name = "UpgradeLabel", Colours = Palette.Fire, Height = 34, Anchor = Anchor.StretchBottom, Margin = (8, 0, 8, -40),
            },
        },
    };

    /// <summary>Runs a choice on the chest that is shown, wherever it lies by now, and closes when that worked.</summary>
    private void Choose(Func<DataManager, int, bool> choice)
    {
        // FindIndex gives -1 when the chest has gone from the board; the pattern then fails and
        // the press does nothing.
        if (DataManager.instance is not { } data || data.chest.FindIndex(IsShowingChest) is not (>= 0 and var index)) return;
        // Takes the object that is in the list now, since only its id is known to match and the
        // choices read _currentItem.
        _currentItem = data.chest[index];
        data.Click();
        if (choice(data, index)) Hide();
    }

    private void ConfigurePreview(Chest preview, GlamourChestType type, int boardIndex)
    {
        // Both previews get the same item. The type sets picture, label and colours afterwards,
        // which is what makes one look Vintage and the other Crystal.
        preview.SetObject(_currentItem!, boardIndex);
        preview.ShowAsPreview();
        (preview.Picture, preview.HasFoot) = (LootBoxes.PictureOf(type), true);
        (preview.Label.Key, preview.Colours) = type == GlamourChestType.Crystal
            ? ("glamour_crystal_chest", Palette.Epic)
            : ("glamour_vintage_chest", Palette.Plain);
    }

    /// <summary>
    /// The balance isn't needed: the texts show the price, and whether it can be paid is decided at
    /// the press.
    /// </summary>
    private void HandleCrystalsChanged(int balance) => RefreshActionTexts();

    private void RefreshActionTexts()
    {
        Frame.Panel.TitleText = Chest.Translated("glamour_chest_offer_title", "Upgrade your boss chest?");
        _description.Text =
            Chest.Translated("glamour_chest_offer_description", "Upgrade this Vintage Chest to a Crystal Chest, or open it now.");
        _vintageButton.Text = Chest.Translated("glamour_chest_open_vintage", "Open Vintage Chest");
        _crystalsButton.Text = PriceText.Crystals(DataManager.GetGlamourChestCrystalPrice(_currentItem));
        _adButton.Text = $"<sprite=0> {Chest.Translated("unlockAds1", "Free")}";
        // NewUpgrade keeps no reference to the bands, so they are looked up among the widgets of
        // both buttons.
        foreach (var band in _crystalsButton.AllWidgets<Ribbon>().Concat(_adButton.AllWidgets<Ribbon>()))
            band.Text = Chest.Translated("glamour_chest_upgrade_action", "Upgrade");
    }
}
