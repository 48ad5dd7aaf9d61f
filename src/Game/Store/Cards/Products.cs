using vendrel.localization;

namespace Dunmere;

/// <summary>How the products look and what they are called, by the game's keys.</summary>
public static class Products
{
    public static Sprite Picture(string key) => DunmerePurchaseCatalog.IsGear(key) ? Icons.Get("armour") : ArtLibrary.Sprite($"shop#{key}");

    public static string Title(string key)
    {
        if (DunmerePurchaseCatalog.IsGear(key)) return DirectGearOfferShopService.GetTierDisplayName(null);
        return key[..^1] is "coins" or "crystals"
            ? DunmereTextFormat.FormatNamed(Localization.Get("shop_" + key[..^1]), Localization.Get("shop_pack_" + key[^1]))
            : Localization.Get("product_" + key);
    }
}
