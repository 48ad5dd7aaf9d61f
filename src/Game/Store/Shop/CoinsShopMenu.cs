using System.Collections;

namespace Dunmere;

/// <summary>The shop: coins, crystals, gear and what is bought for good, in one list that opens where the player needs it.</summary>
public sealed partial class CoinsShopMenu() : StoreMenu("hub_shop")
{
    private const float GlideSeconds = 0.35f;

    /// <summary>What else gives way, or comes, with the first crystal pack that is bought.</summary>
    public readonly List<SceneObject> hideForPayers = [], showForPayers = [];

    private Routine? _scrollRoutine;

    public override void Show() => ShowInternal(null);

    public void ShowCoins() => ShowInternal(_coinsSection);

    public void ShowCrystals() => ShowInternal(_crystalsSection);

    public void ManualUpdate()
    {
        if (!onScene) return;
        RefreshCrystalPackVisibility();
        RefreshDirectGearOfferSection();
    }

    private void ShowInternal(Widget? target)
    {
        StopRoutine(_scrollRoutine);
        var isOpen = onScene;
        if (!isOpen) Open();
        // A promo's card may lead here, and would lie in the way.
        if (MenuManager.instance.Alive()?.promoMenu is { onScene: true } promo) promo.Hide();
        if (target is null) return;
        if (isOpen) _scrollRect.Center(target, GlideSeconds);
        else _scrollRoutine = StartRoutine(C_ScrollTo(target));
    }

    private void Open()
    {
        base.Show();
        DunmerePurchaseActions.Instance?.RetryFailedStore();
        _trackedImpressions.Clear();
        StartRoutine(C_RefreshDirectOffers());
        ManualUpdate();
    }

    private IEnumerator C_ScrollTo(Widget target)
    {
        _scrollRect.Center(target);
        // The gear may have joined the list since.
        yield return null;
        _scrollRect.Center(target);
    }

    /// <summary>The smallest pack is a first taste, and the largest is only for those who have had one.</summary>
    private void RefreshCrystalPackVisibility()
    {
        var isBuyer = AnalyticsSegmentationService.GetEffectiveCrystalPackCountTotal() > 0;
        foreach (var thing in hideForPayers.Append(_cheapestCrystalPack)) thing.Active = !isBuyer;
        foreach (var thing in showForPayers.Append(_maximumCrystalPack)) thing.Active = isBuyer;
    }
}
