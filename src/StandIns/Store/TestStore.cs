using System.Globalization;
using vendrel.purchases.storepackage;

namespace Dunmere.StandIns;

/// <summary>A store that charges nothing. Like a real one it answers on later frames. This file is its line and its shelves.</summary>
public sealed partial class TestStore(string dataFolder) : IStoreConnectionService, IStoreProductService, IStorePurchaseService
{
    /// <summary>A paid order comes back at so many starts, and is refunded at the next.</summary>
    private const int StartsUntilRefund = 3;

    private string _accountFile = "";
    private IReadOnlyList<StoreProductDefinition> _asked = [];
    private bool _hasCountedStart;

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
        _accountFile = settings.account;
        if (!_hasCountedStart) CountStart();
        _hasCountedStart = IsConnected = true;
        Connected?.Invoke();
    }

    /// <summary>Cuts the line, or mends it.</summary>
    public void SetOnline(bool isOnline)
    {
        if (isOnline == IsConnected || !_hasCountedStart) return;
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
        FetchedProducts = [.. definitions.Select(Describe).OfType<StoreProduct>()];
        if (FetchedProducts.Count > 0) ProductsFetched?.Invoke(FetchedProducts);
        if (definitions.Except(FetchedProducts.Select(product => product.Definition)).ToList() is { Count: > 0 } unknown)
            ProductsFetchFailed?.Invoke(unknown, "The test store doesn't sell them.");
    });

    public StoreProduct? FindByListingId(string catalogListingId) =>
        FetchedProducts.FirstOrDefault(product => product.Definition.CatalogListingId == catalogListingId);

    private static StoreProduct? Describe(StoreProductDefinition definition) =>
        DunmerePurchaseCatalog.TryGetCatalogUsdPrice(definition.StoreSpecificId, out var price)
            ? new(definition,
                new(price.ToString("$0.00", CultureInfo.InvariantCulture), Products.Title(definition.Id), "", "USD", (decimal)price))
            : null;

    private void CountStart()
    {
        var account = TestStoreAccount.Read(_accountFile);
        var unconfirmed = account.orders.FindAll(order => order.state == TestOrderState.Paid);
        foreach (var order in unconfirmed.Where(order => ++order.starts > StartsUntilRefund))
        {
            account.orders.Remove(order);
            Log.Warning($"The test store has refunded {order.product}: the game never confirmed it.");
        }
        if (unconfirmed.Count > 0) account.Write(_accountFile);
    }

    private static void Later(Action answer) => GameLoop.RunOnFrame(answer);
}
