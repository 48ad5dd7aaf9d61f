/*
 * Shows a currency's balance as a pill that opens the matching part of the shop, with a mark while
 * an ad can be watched for more. The base class handles the press and the timing of the mark; the
 * two bars below supply the balance, the shop target and the condition for the mark.
 */
namespace Dunmere;

/// <summary>A balance with the way to its part of the shop, and a mark while some of it can be had for an ad.</summary>
public abstract class CurrencyTopBar : Pill
{
    private const double SteadyRefreshInterval = 1;

    private readonly Image _adsNote = new(Icons.Get("ad"))
    {
        Height = 36, Anchor = Anchor.TopRight, Offset = new(16, -20), IgnoresInput = true,
    };
    private double _nextRefresh;

    protected CurrencyTopBar(string name, string icon, Func<long> balance, CurrencyShopTarget target) : base(Icons.Get(icon), balance)
    {
        (Name, Width, _adsNote.Name) = (name, 262, name + "AdsNote");
        More = () =>
        {
            DataManager.instance?.Click();
            MenuManager.instance.Alive()?.OpenCurrencyShopDirect(target);
        };
        Children.Add(_adsNote);
    }

    /// <summary>
    /// Not a pure read in the bars below: IsAvailable tidies the claim state first, and may reset
    /// the count or start the cooldown.
    /// </summary>
    protected abstract bool HasFreeClaim { get; }

    public void Blink() => this.Punch();

    protected override void OnRefresh()
    {
        // OnRefresh may run far more often than the mark needs, so the claims are asked at most
        // once a second, in real time.
        if (Clock.RealTime < _nextRefresh) return;
        _nextRefresh = Clock.RealTime + SteadyRefreshInterval;
        _adsNote.Active = HasFreeClaim;
    }
}

public sealed class CoinsTopBar(string name = "Coins") : CurrencyTopBar(name, "coin", static () => Logic.Coins, CurrencyShopTarget.Coins)
{
    /// <summary>The bar in the hub.</summary>
    public static CoinsTopBar? instance => UpgraderMenu.instance.Alive()?.CoinsBar;

    protected override bool HasFreeClaim => Logic.CoinsActive > 0 && CoinShopAdsHelper.IsAvailable();
}

public sealed class CrystalsTopBar(string name = "Crystals")
    : CurrencyTopBar(name, "crystal", static () => Logic.Crystals, CurrencyShopTarget.Crystals)
{
    /// <inheritdoc cref="CoinsTopBar.instance"/>
    public static CrystalsTopBar? instance => UpgraderMenu.instance.Alive()?.CrystalsBar;

    /// <summary>
    /// The level is tested first, so before the first prestige the crystal claims are not even
    /// asked.
    /// </summary>
    protected override bool HasFreeClaim => Logic.PrestigeLevel > 0 && CrystalShopAdsHelper.IsAvailable();
}
