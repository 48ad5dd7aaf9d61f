using System.Collections;

namespace Dunmere;

/// <summary>The gear in the shop. Its pictures must be loaded, so it is drawn anew only when it would look different.</summary>
public sealed partial class CoinsShopMenu
{
    private const string NoOffers = "hidden";

    private readonly HashSet<string> _trackedImpressions = [];
    private string? _renderedSignature, _loadingSignature;
    private Routine? _artLoad;

    public void RequestDirectGearOfferPurchase(string offerId)
    {
        DataManager.instance?.Click();
        if (DirectGearOfferShopService.RequestPurchase(offerId)) RefreshDirectGearOfferSection();
    }

    /// <summary>Bought gear lies on the board: the shop makes way.</summary>
    public void HandleDirectGearOfferPurchaseSucceeded()
    {
        if (!onScene) return;
        DataManager.instance?.PlaySoundUI(PrestigeManager.Instance.Alive()?.perkPurchaseSound ?? Sounds.Purchase, 1);
        Hide();
    }

    protected override void OnDisabled() => HideDirectOffers();

    private IEnumerator C_RefreshDirectOffers()
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            RefreshDirectGearOfferSection();
        }
    }

    private void RefreshDirectGearOfferSection()
    {
        if (!onScene) return;
        var offers = DirectGearOfferShopService.GetVisibleOffers();
        var signature = BuildDirectOfferSignature(offers);
        if (signature == _renderedSignature || signature == _loadingSignature) return;
        if (signature == NoOffers)
        {
            HideDirectOffers();
            _renderedSignature = signature;
            return;
        }
        // What is shown stays until the new pictures are there, or the list would jump under the pointer.
        StopRoutine(_artLoad);
        _renderedSignature = null;
        _artLoad = StartRoutine(C_LoadDirectOffers(offers, signature));
    }

    /// <summary>A load that fails or is out of date leaves nothing rendered, so that the next refresh tries again.</summary>
    private IEnumerator C_LoadDirectOffers(IReadOnlyList<LootItemData> offers, string signature)
    {
        foreach (var offer in offers) DataManager.instance?.MigrateLootItem(offer, equippedSlot: -1);
        using var request = EquipmentArtRuntime.BeginDirectGearShop(offers);
        _loadingSignature = signature;
        try
        {
            yield return request;
            if (request is not { Succeeded: true, IsCurrent: true }) _directOfferSection.Active = false;
            else if (signature == BuildDirectOfferSignature(DirectGearOfferShopService.GetVisibleOffers())) RenderDirectGearOffers(offers);
        }
        finally
        {
            _loadingSignature = null;
        }
    }

    private void RenderDirectGearOffers(IReadOnlyList<LootItemData> offers)
    {
        _renderedSignature = _loadingSignature;
        _directOfferSection.SetTitle(DirectGearOfferShopService.GetTierDisplayName(null));
        _directOfferSection.BindOffers(offers, DirectGearOfferShopService.HasPendingPurchase, RequestDirectGearOfferPurchase);
        if (!_directOfferSection.Active)
        {
            // It pushes down what the player may be about to press.
            _directOfferSection.Renew();
            _specialsSection.Renew();
        }
        _directOfferSection.Active = true;
        foreach (var offer in offers)
            if (_trackedImpressions.Add(offer.gearOffer!.id)) DataManager.TrackDirectGearOfferShopImpression(offer);
    }

    private void HideDirectOffers()
    {
        StopRoutine(_artLoad);
        (_renderedSignature, _directOfferSection.Active) = (null, false);
        EquipmentArtRuntime.ReleaseScope(EquipmentArtScope.DirectGearShop);
    }

    /// <summary>A text that changes with all that this part of the shop shows, its buttons' state too.</summary>
    private static string BuildDirectOfferSignature(IReadOnlyList<LootItemData> offers)
    {
        if (offers.Count == 0) return NoOffers;
        var cards = offers.Select(item => item.gearOffer!).Select(offer =>
            $"{offer.id}|{offer.purchaseName}|{DataManager.GetStorePriceText(offer.purchaseName)}|{StateOf(offer.purchaseName)};");
        return (DirectGearOfferShopService.HasPendingPurchase ? "pending|" : "ready|") + string.Concat(cards);

        static string StateOf(string product) =>
            DunmerePurchaseActions.Instance is { } store ? $"{store.CanRequest(product)}|{store.IsToBePaid(product)}" : "";
    }
}
