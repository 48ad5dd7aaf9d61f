namespace Dunmere;

public enum OfferVariantView { None, NoAds2, Combo2 }

/// <summary>The coins and crystals that come with the second generation of freedom from ads.</summary>
public sealed class StoreOfferVariantView : Row
{
    public OfferVariantView variant;

    private int _coins, _crystals;

    public StoreOfferVariantView() : base("NoAdsBonus")
    {
        (Gap, Pack) = (18, Align.Center);
        Children.Add([Amount("coin", () => _coins), Amount("crystal", () => _crystals)]);
    }

    /// <summary>The second bundle brings no currency, so there is nothing to show for it.</summary>
    public static void RefreshCombo2() { }

    protected override void OnRefresh()
    {
        if (variant == OfferVariantView.NoAds2) MonetizationEntitlementService.TryGetNoAdsV2Bonus(out _coins, out _crystals);
        else if (variant == OfferVariantView.Combo2) RefreshCombo2();
    }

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
