/*
 * Supplies CurrencyCard with what is particular to crystals: names, ad claims, pack amounts,
 * extras and the switch for the profit percent. It overrides neither price nor purchase, so both
 * run as the base class has them.
 */
namespace Dunmere;

/// <summary>Crystals, for money or for an ad.</summary>
public sealed class InAppGems(int id) : CurrencyCard(id)
{
    /// <summary>
    /// InAppCoins puts this tag before its exchange prices too.
    /// </summary>
    public const string CrystalTag = "<sprite=15>";

    protected override string Currency => "crystals";
    protected override string SpriteTag => CrystalTag;
    protected override FreeClaims Claims => CrystalShopAdsHelper.Claims;
    protected override int[]? Amounts => DataManager.instance?.crystalsIap;
    protected override int[]? Extras => DataManager.instance?.crystalsIapExtra;
    protected override bool ShowsProfitPercent => DunmereRemoteTuning.instance is { ShopGemsProfitPercent: true };

    public static void RefreshAll() => RefreshCards<InAppGems>();

    public static bool IsGemAdAvailable() => CrystalShopAdsHelper.IsAvailable();

    public static ShopCard Create(int id, string place = "") => new($"{place}crystals{id}") { Components = { new InAppGems(id) } };
}
