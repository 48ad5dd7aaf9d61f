using System.Globalization;
using vendrel.purchases;
using vendrel.purchases.storepackage;

namespace Dunmere.StandIns;

/// <summary>
/// A store that charges nothing, and sells what the game's catalogue lists. Like a real one it answers on later frames. This file is
/// its line and its shelves.
/// </summary>
public sealed partial class TestStore(string dataFolder) : IStoreConnectionService, IStoreProductService, IStorePurchaseService
{
    /// <summary>A paid order comes back at so many starts, and is refunded at the next.</summary>
    private const int StartsUntilRefund = 3;

    private string _accountFile = "";
    private IReadOnlyList<StoreProductDefinition> _asked = [];
    private bool _hasConnected, _hasCountedStart;

    public event Action? Connected;
    public event Action<string?>? Disconnected;
    public event Action<IReadOnlyList<StoreProduct>>? ProductsFetched;
    public event Action<IReadOnlyList<StoreProductDefinition>, string?>? ProductsFetchFailed;

    public bool IsConnected { get; private set; }
    public IReadOnlyList<StoreProduct> FetchedProducts { get; private set; } = [];

    public async Task Connect()
    {
        await Task.Yield();
        var settings = TestStoreSettings.Read(dataFolder);
        if (settings.offline) throw new IOException("The test store is offline.");
        // A damaged account is an error here, before anything is sold.
        TestStoreAccount.Read(_accountFile = settings.account);
        _hasConnected = IsConnected = true;
        Connected?.Invoke();
    }

    /// <summary>Cuts the line, or mends it.</summary>
    public void SetOnline(bool isOnline)
    {
        if (isOnline == IsConnected || !_hasConnected) return;
        IsConnected = isOnline;
        if (isOnline)
        {
            Connected?.Invoke();
            // The provider doesn't ask again by itself.
            FetchProducts(_asked);
            return;
        }
        _sheet.Alive()?.Answer(TestStoreChoice.Fail);
        Disconnected?.Invoke("The test store's line was cut.");
    }

    public void FetchProducts(IReadOnlyList<StoreProductDefinition> definitions) => Later(() =>
    {
        _asked = definitions;
        CountStart();
        var catalogue = AssetFiles.ReadOrDefault<PurchasesConfig>(StoreSubsystem.Catalogue);
        FetchedProducts = [.. definitions.Select(definition => Describe(definition, catalogue)).OfType<StoreProduct>()];
        if (FetchedProducts.Count > 0) ProductsFetched?.Invoke(FetchedProducts);
        if (definitions.Except(FetchedProducts.Select(product => product.Definition)).ToList() is { Count: > 0 } unknown)
            ProductsFetchFailed?.Invoke(unknown, "The test store doesn't sell them.");
    });

    public StoreProduct? FindByListingId(string catalogListingId) =>
        FetchedProducts.FirstOrDefault(product => product.Definition.CatalogListingId == catalogListingId);

    private static StoreProduct? Describe(StoreProductDefinition definition, PurchasesConfig catalogue)
    {
        if (catalogue.FindProduct(definition.StoreSpecificId) is not { Price: var price, Currency: var currency }) return null;
        var amount = price.ToString("0.00", CultureInfo.InvariantCulture);
        var text = currency == "USD" ? "$" + amount : $"{amount} {currency}";
        return new(definition, new(text, Products.Title(definition.Id), "", currency, (decimal)price));
    }

    /// <summary>A start at which the game asks for no product is none: it could not have taken an order.</summary>
    private void CountStart()
    {
        if (_hasCountedStart || Orders is not { } known) return;
        _hasCountedStart = !known.Exists(order => order.state == TestOrderState.Paid) || Change(orders =>
        {
            foreach (var order in orders.FindAll(order => order.state == TestOrderState.Paid && ++order.starts > StartsUntilRefund))
            {
                orders.Remove(order);
                Log.Warning($"The test store has refunded {order.product}: the game never confirmed it.");
            }
        });
    }

    private static void Later(Action answer) => GameLoop.RunOnFrame(answer);
}
