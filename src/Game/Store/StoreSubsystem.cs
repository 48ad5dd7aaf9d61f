using vendrel.purchases;
using vendrel.purchases.storepackage;

namespace Dunmere;

/// <summary>What is sold for money, and when it is offered.</summary>
public sealed class StoreSubsystem : Subsystem, IScreenSet
{
    private const string Products = "settings/purchases.json";

    public override void Reset() => OfferDecisionService.ResetSession();

    public override void Install() => StorePackagePurchaseProviderRegistration.Register();

    public override void AddObjects(Scene scene)
    {
        var (service, grants) = (new PurchasesService(), new DunmerePurchaseGrants());
        var map = grants.BuildActionMap();
        var settings = AssetFiles.ReadOrDefault<PurchasesConfig>(Products, catalogue => Check(catalogue, map));
        var actions = new DunmerePurchaseActions
        {
            service = service,
            settings = settings,
            grants = grants,
            // After a mistake in the file there are no products, and nothing is sold.
            actions = settings.products.Count > 0 ? map : [],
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

    private static void Check(PurchasesConfig catalogue, DunmerePurchaseActions.PurchaseAction[] map)
    {
        foreach (var (i, row) in catalogue.products.Index())
            if (!Array.Exists(map, action => action.productId == row?.productId))
                throw new InvalidDataException($"assets/{Products}: products[{i}] is '{row?.productId}', for which nothing is granted.");
        if (Array.Find(map, action => catalogue.FindProductDefinition(action.productId) is null) is { } unsold)
            throw new InvalidDataException($"assets/{Products}: products has no row for '{unsold.productId}'.");
    }
}
