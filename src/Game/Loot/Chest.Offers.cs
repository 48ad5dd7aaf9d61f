using SkiaSharp;
using vendrel.localization;

namespace Dunmere;

/// <summary>Things on the board that have to be unlocked first: tinted, with a light over the frame and a ribbon.</summary>
public sealed partial class Chest
{
    private const float RibbonHeight = 36;

    private static readonly SKColor RewardedOfferFrameTint = new(224, 247, 255), PaidOfferFrameTint = new(255, 242, 214);

    private Ribbon? _ribbon;

    /// <summary>The word on the ribbon; empty without one.</summary>
    public string BadgeText => _ribbon is { Active: true } ? _ribbon.Text : "";

    public void HideGearOfferBadges()
    {
        _ribbon?.Active = false;
        Covered = 0;
    }

    /// <summary>What the store asks for an offer; dots while it has not said.</summary>
    public static string BuildPaidGearOfferCta(GearOfferPayload offer)
    {
        var price = DunmerePurchaseActions.Instance.Alive() is { } store
            ? DunmerePurchaseCatalog.DisplayPrice(store.service, offer.purchaseName)
            : "";
        return price.Length > 0 ? price : "...";
    }

    private void DrawGearOffer(LootItemData item, int index)
    {
        var (type, power) = (item.gearType, Math.Max(item.amount, 0));
        if (item.amount <= 0) DataManager.TryGetGearType(item.value, out type, out power);
        SetObject(TypeOf(type), power, index, false, item.iconIndex, item.rarity, item.extra);
        currentType = Type.lockedGearOffer;
        _spoil.Active = CanSpoil;
        var isPaid = item.gearOffer is { IsPaid: true };
        Colours = Colours.Times(isPaid ? PaidOfferFrameTint : RewardedOfferFrameTint);
        LetShine(isPaid);
        if (item.gearOffer is not null)
            ShowBadge(isPaid, Translated(isPaid ? "gear_offer_paid_badge" : "gear_offer_rewarded_badge", "Offer"));
    }

    private void DrawCurrencyOffer(RewardedCurrencyOfferPayload offer, int index)
    {
        var isCrystals = string.Equals(offer.currency, "crystals", StringComparison.OrdinalIgnoreCase);
        SetObject(isCrystals ? Type.crystals : Type.coins, Math.Max(offer.amount, 0), index, false, -1, -1, null);
        currentType = Type.rewardedCurrencyOffer;
        _spoil.Active = CanSpoil;
        ShowWait(offer);
    }

    /// <summary>For the board, once in a second: free currency shares its waits with the shop.</summary>
    internal void ShowWait()
    {
        if (currentItem?.rewardedCurrencyOffer is { } offer) ShowWait(offer);
    }

    private void ShowWait(RewardedCurrencyOfferPayload offer)
    {
        var wait = DataManager.ClaimsOf(offer).Cooldown;
        ShowBadge(isPaid: false, wait > TimeSpan.Zero
            ? DunmereTextFormat.FormatDuration(wait)
            : $"<sprite=0> {Localization.Get("unlockAds1")}");
    }

    private void ShowBadge(bool isPaid, string text)
    {
        if (_ribbon is null)
            Children.Add(_ribbon = new Ribbon
            {
                Anchor = Anchor.StretchBottom, Height = RibbonHeight, Margin = (-17, 0, -17, 2), Padding = (8, 0, 8, 5),
                Label = { Icons = Icons.Main },
            });
        (_ribbon.Active, _ribbon.Colours, _ribbon.Text) = (true, isPaid ? Palette.Danger : Palette.Watch, text);
        _ribbon.Shine = Shine;
        Covered = RibbonHeight;
    }

    /// <summary>Only to be looked at: without ribbon, and nothing on it can be pressed.</summary>
    public void ShowAsPreview()
    {
        HideGearOfferBadges();
        _spoil.Active = false;
        Interactable = false;
    }

    /// <summary>The text of a key, or another one where no table has it.</summary>
    internal static string Translated(string key, string fallback) =>
        Localization.Get(key) is { Length: > 0 } text && text != key ? text : fallback;
}
