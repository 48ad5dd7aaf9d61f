/*
 * Reads what the shop's packs hold and cost from a JSON asset and refuses lists that break its
 * rules. Authored gives the reader Check, which sends each list through CheckRising or
 * CheckExtras, and both end in Require, which throws. DataManager keeps one ShopSettings and
 * passes its arrays on, so putting another object into its shop field changes what its properties
 * return.
 */
namespace Dunmere;

/// <summary>What the packs hold. Entry 0 of each list is the reward for an ad; a pack's extra is a part of its amount.</summary>
public sealed class ShopSettings
{
    public const int PackCount = 5;

    private const string File = "settings/shop.json";

    public int[] coinsIap = [];
    public int[] coinsIapExtra = [];
    public int[] coinsIapCrystalCost = [];
    public int[] crystalsIap = [];
    public int[] crystalsIapExtra = [];

    public static ShopSettings Authored() => AssetFiles.ReadOrDefault<ShopSettings>(File, Check);

    private static void Check(ShopSettings shop)
    {
        CheckRising(shop.coinsIap, nameof(coinsIap));
        CheckRising(shop.coinsIapCrystalCost, nameof(coinsIapCrystalCost));
        CheckRising(shop.crystalsIap, nameof(crystalsIap));
        CheckExtras(shop.coinsIapExtra, shop.coinsIap, nameof(coinsIapExtra));
        CheckExtras(shop.crystalsIapExtra, shop.crystalsIap, nameof(crystalsIapExtra));
    }

    /// <summary>
    /// The first entry alone is compared with 0, since strict rising keeps the others above it. Two
    /// equal neighbours, such as 100 and 100, fail.
    /// </summary>
    private static void CheckRising(int[] values, string field) => Require(
        values.Length == PackCount + 1 && values[0] >= 0 && values.Zip(values.Skip(1)).All(pair => pair.First < pair.Second),
        field, "each larger than the one before");

    /// <summary>
    /// Skip(1) leaves the ad reward's extra uncompared. For a pack of 500 an extra of 499 passes
    /// and 500 fails.
    /// </summary>
    private static void CheckExtras(int[] extras, int[] amounts, string field) => Require(
        extras.Length == amounts.Length && extras.Zip(amounts).Skip(1).All(pack => pack.First >= 0 && pack.First < pack.Second),
        field, "each below the amount of its pack");

    private static void Require(bool holds, string field, string rule)
    {
        if (!holds) throw new InvalidDataException($"assets/{File}: {field} needs {PackCount + 1} entries from 0 up, {rule}.");
    }
}

public sealed partial class DataManager
{
    /// <summary>
    /// Holds empty lists until loaded settings are assigned, and an index into one of them throws
    /// until then.
    /// </summary>
    public ShopSettings shop = new();
    public OfferSettingsSO? offerSettings;

    public int[] coinsIap => shop.coinsIap;
    public int[] coinsIapExtra => shop.coinsIapExtra;
    public int[] coinsIapCrystalCost => shop.coinsIapCrystalCost;
    public int[] crystalsIap => shop.crystalsIap;
    public int[] crystalsIapExtra => shop.crystalsIapExtra;
}
