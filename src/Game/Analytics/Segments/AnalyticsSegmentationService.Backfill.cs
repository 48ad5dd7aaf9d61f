/*
 * Rebuilds the purchase profile from the ownership flags in Logic. InferPurchases turns the flags
 * into product names, and TryBackfillPayerData derives flags, count, dollars and date from them.
 * Numbers and dates already stored are kept, and a preference marks the run as done.
 */
namespace Dunmere;

/// <summary>A profile for players who bought before there was one, guessed from what they own.</summary>
public static partial class AnalyticsSegmentationService
{
    private const string BackfillDone = "analytics.segmentation_backfill_v1", StoreIdPrefix = "com.vendrel.ravo.vezizudedi.";

    /// <summary>Runs once on a device. True when it has written anything.</summary>
    public static bool TryBackfillPayerData()
    {
        if (Prefs.GetInt(BackfillDone) == 1) return false;
        var bought = InferPurchases().ToList();
        var dollars = bought.Sum(product => CatalogDollars(StoreIdPrefix + product));
        // The single | lets every Raise run; with || the first flag raised would keep the later
        // ones from being set.
        var wrote = Raise(NoAdsBought, bought.Exists(product => product is "combo" or "disableads" or "disableads_2"))
            | Raise(ComboBought, bought.Contains("combo"))
            | Raise(ComboV2Bought, bought.Contains("combo_2"))
            | Raise(PermXpBought, bought.Exists(product => product is "combo_2" or "doublexp"));
        if (bought.Count > 0 && Prefs.GetInt(PurchaseCount) <= 0)
        {
            Prefs.SetInt(PurchaseCount, bought.Count);
            wrote = true;
        }
        if (dollars > 0 && Prefs.GetFloat(UsdTotal) <= 0)
        {
            Prefs.SetFloat(UsdTotal, dollars);
            // The real dates are unknown, so the whole sum counts as spent today and stays in the
            // 30-day total from now on.
            DailyAmountCollection.AddDailyValue(UsdDaily, dollars);
            wrote = true;
        }
        if (bought.Count > 0 && Prefs.GetString(LastPurchase) == "")
        {
            StampPurchase();
            wrote = true;
        }
        // Set even if nothing was found, so later calls return at once.
        Prefs.SetInt(BackfillDone, 1);
        return wrote;
    }

    /// <summary>A bundle explains the single things that it holds.</summary>
    private static IEnumerable<string> InferPurchases()
    {
        // Someone with Iap3 and Ads counts as one purchase, "combo", not two. Iap4 stands outside
        // the chain and is counted beside any bundle.
        if (Logic.IapCombo2) yield return "combo_2";
        else if (Logic.Iap3) yield return "combo";
        else
        {
            if (Logic.Ads) yield return Logic.IapNoAds2 ? "disableads_2" : "disableads";
            if (Logic.Iap1) yield return "hellhelmet";
            if (Logic.Iap2) yield return "goldenfleece";
            if (Logic.IapXp) yield return "doublexp";
        }
        if (Logic.Iap4) yield return "extra";
    }
}
