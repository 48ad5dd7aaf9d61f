/*
 * Puts one TestStore into the connection, product and purchase slots of the store package and adds
 * a row of buttons to the panel for steering it. Reset empties the slots again.
 */
using vendrel.purchases.storepackage;

namespace Dunmere.StandIns;

/// <summary>A sheet on which nothing is charged takes the place of the store.</summary>
public sealed class StoreStandIn : Subsystem
{
    /// <summary>
    /// Null before Install and after Reset.
    /// </summary>
    public static TestStore? Store { get; private set; }

    public override void Reset() => Provide(null);

    public override void Install()
    {
        var store = new TestStore(Platform.DataFolder);
        Provide(store);
        // The row is built when the panel opens, but stays bound to the store made here.
        StandInPanel.AddSection("test_store_title", () => Controls(store));
    }

    /// <summary>
    /// The first two buttons have opposite conditions, so cutting the connection swaps one for the
    /// other.
    /// </summary>
    private static Row Controls(TestStore store) => new()
    {
        Gap = 12,
        Children =
        {
            Control("test_store_cut", () => store.SetOnline(false), () => store.IsConnected),
            Control("test_store_mend", () => store.SetOnline(true), () => !store.IsConnected),
            Control("test_store_complete", store.CompleteDeferredOrders),
            Control("test_store_lapse", store.LapseDeferredOrders),
            Control("test_store_restore", () => DunmerePurchaseActions.Instance?.RequestRestore()),
        },
    };

    private static Button Control(string key, Action click, Func<bool>? showWhen = null) =>
        new(key, click) { Width = 160, Grow = 1, Height = 72, Padding = (10, 6), Size = new(26, IsOutlined: true), ShowWhen = showWhen };

    /// <summary>
    /// Sets the four together, so the property and the package's slots refer to the same store.
    /// </summary>
    private static void Provide(TestStore? store) =>
        (Store, StorePackageSdk.Connection, StorePackageSdk.Products, StorePackageSdk.Purchases) = (store, store, store, store);
}
