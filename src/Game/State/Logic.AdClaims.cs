/*
 * Keeps two entries for each currency in SlotPrefs, a claim count and the text of a reward
 * sequence. The names differ by currency, so a claim of coins leaves the count for crystals alone.
 * The sequence is stored and returned as plain text, without being parsed here.
 */
namespace Dunmere;

/// <summary>Free coins and crystals for watching ads: how many were claimed, and the sequence of rewards in force.</summary>
public static partial class Logic
{
    public static int GetCoinsFreeAdsClaimCount() => SlotPrefs.GetInt("coinsFree_ads_claim_count");
    public static void SetCoinsFreeAdsClaimCount(int value) => SetLedger("coinsFree_ads_claim_count", value);
    public static string GetCoinsFreeAdsSequenceConfig() => SlotPrefs.GetString("coinsFree_ads_sequence_config");
    public static void SetCoinsFreeAdsSequenceConfig(string? value) => SetOrDelete("coinsFree_ads_sequence_config", value);

    public static int GetCrystalsFreeAdsClaimCount() => SlotPrefs.GetInt("crystalsFree_ads_claim_count");
    public static void SetCrystalsFreeAdsClaimCount(int value) => SetLedger("crystalsFree_ads_claim_count", value);
    public static string GetCrystalsFreeAdsSequenceConfig() => SlotPrefs.GetString("crystalsFree_ads_sequence_config");
    public static void SetCrystalsFreeAdsSequenceConfig(string? value) => SetOrDelete("crystalsFree_ads_sequence_config", value);

    private static void SetOrDelete(string name, string? value)
    {
        // Null, empty or blank text removes the entry; other text is kept as given, outer spaces
        // included.
        if (string.IsNullOrWhiteSpace(value)) SlotPrefs.Delete(name);
        else SlotPrefs.SetString(name, value);
    }
}
