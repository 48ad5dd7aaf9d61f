/*
 * Sets up buying: the provider before the first scene, then the purchase objects and the two shop
 * screens. AddObjects builds the map of purchase actions from the grants and reads the catalogue,
 * which Check compares with that map in both directions. Rows and actions meet by productId, so a
 * new product needs both a row in the JSON and an action in the map.
 */
using vendrel.purchases;
using vendrel.purchases.storepackage;

namespace Dunmere;

/// <summary>What is sold for money, and when it is offered.</summary>
public sealed class StoreSubsystem : Subsystem, IScreenSet
{
    public const string Catalogue = "settings/purchases.json";

    private const double MostMoney = 1e9;

    public override void Reset() => OfferDecisionService.ResetSession();

    public override void Install() => StorePackagePurchaseProviderRegistration.Register();

    public override void AddObjects(Scene scene)
    {
        var (service, grants) = (new PurchasesService(), new DunmerePurchaseGrants());
        // Built before the catalogue is read, because the check compares each row with it.
        var map = grants.BuildActionMap();
        var settings = AssetFiles.ReadOrDefault<PurchasesConfig>(Catalogue, catalogue => Check(catalogue, map));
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
        // Payout and StoreMenu.Hide look at these two fields to learn whether a shop screen is
        // open.
        menus.coinsShopMenu = screens.Add(ScreenLayer.Shop, new CoinsShopMenu());
        menus.promoMenu = screens.Add(ScreenLayer.Shop, new PromoMenu());
    }

    private static void Check(PurchasesConfig catalogue, DunmerePurchaseActions.PurchaseAction[] map)
    {
        foreach (var (i, row) in catalogue.products.Index())
        {
            // The null test comes first, so an empty row ends in this message and not in a null
            // reference.
            if (row is null || Array.Find(map, action => action.productId == row.productId) is not { } action)
                throw Mistake($"products[{i}] is '{row?.productId}', for which nothing is granted");
            if (row.productType != action.Type)
                throw Mistake($"products[{i}].productType is '{row.productType}', but '{row.productId}' must be '{action.Type}'");
            // The whole range is negated, so NaN, which matches neither bound, is refused too. A
            // price of 0 passes and 1e9 doesn't.
            if (row.price is not (>= 0 and < MostMoney)) throw Mistake($"products[{i}].price is {row.price}, which nobody can pay");
            CheckName(nameof(row.productId), row.productId);
            CheckName(nameof(row.storeProductId), row.ResolveStoreProductId());

            void CheckName(string field, string name)
            {
                // A name must lead back to its own row. Where two rows share one, the lookup gives
                // the same row for both, and the other row fails.
                if (catalogue.FindProductDefinition(name) == row) return;
                throw Mistake($"products[{i}].{field} is '{name}', like another product's");
            }
        }
        // The loop can't notice an action without a row: with three actions and two good rows it
        // passes, and the third is named here.
        if (Array.Find(map, action => catalogue.FindProductDefinition(action.productId) is null) is { } unsold)
            throw Mistake($"products has no row for '{unsold.productId}'");
    }

    private static InvalidDataException Mistake(string text) => new($"assets/{Catalogue}: {text}.");
}
