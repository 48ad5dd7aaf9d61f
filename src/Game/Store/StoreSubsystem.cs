using vendrel.purchases;
using vendrel.purchases.storepackage;

namespace Dunmere;

/// <summary>What is sold for money, and when it is offered.</summary>
public sealed class StoreSubsystem : Subsystem, IScreenSet
{
    public override void Reset() => OfferDecisionService.ResetSession();

    public override void Install() => StorePackagePurchaseProviderRegistration.Register();

    public override void AddObjects(Scene scene)
    {
        var (service, grants) = (new PurchasesService(), new DunmerePurchaseGrants());
        var actions = new DunmerePurchaseActions
        {
            service = service,
            settings = AssetFiles.ReadOrDefault<PurchasesConfig>("settings/purchases.json"),
            grants = grants,
            actions = grants.BuildActionMap(),
            showHalfShutter = DunmereRewardActions.ShowShutter,
            hideHalfShutter = DunmereRewardActions.HideShutter,
        };
        scene.Add(new SceneObject("PurchaseGrants") { Components = { grants } });
        scene.Add(new SceneObject("Purchases") { Components = { service, actions } });
    }

    public void AddTo(ScreenStack screens, MenuManager menus)
    {
        menus.coinsShopMenu = screens.Add(ScreenLayer.Shop, new CoinsShopMenu());
        menus.promoMenu = screens.Add(ScreenLayer.Shop, new PromoMenu());
    }
}
