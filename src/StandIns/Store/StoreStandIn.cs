using vendrel.purchases.storepackage;

namespace Dunmere.StandIns;

/// <summary>A sheet on which nothing is charged takes the place of the store.</summary>
public sealed class StoreStandIn : Subsystem
{
    public static TestStore? Store { get; private set; }

    public override void Reset() => Provide(null);

    public override void Install() => Provide(new TestStore(Platform.DataFolder));

    private static void Provide(TestStore? store) =>
        (Store, StorePackageSdk.Connection, StorePackageSdk.Products, StorePackageSdk.Purchases) = (store, store, store, store);
}
