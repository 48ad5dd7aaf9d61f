namespace Dunmere;

/// <summary>The coins and crystals that come with the second generation of freedom from ads.</summary>
public sealed class StoreOfferVariantView : Row
{
    private int _coins, _crystals;

    public StoreOfferVariantView() : base("NoAdsBonus")
    {
        (Gap, Pack) = (18, Align.Center);
        Children.Add([Amount("coin", () => _coins), Amount("crystal", () => _crystals)]);
    }

    protected override void OnRefresh() => MonetizationEntitlementService.TryGetNoAdsV2Bonus(out _coins, out _crystals);

    private static Row Amount(string icon, Func<int> amount) => new()
    {
        Gap = 4, ShowWhen = () => amount() > 0,
        Children =
        {
            new Image(Icons.Get(icon)) { Height = 38 },
            new Label(amount) { Size = new(34, IsOutlined: true) },
        },
    };
}
