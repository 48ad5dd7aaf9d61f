/*
 * Divides an amount by the largest fitting power of 1000 and adds that power's short name.
 */
using System.Globalization;

namespace vendrel;

/// <summary>Writes large numbers in short.</summary>
public static class Tools
{
    private static readonly string[] shortNames =
        ["", "K", "M", "B", "T", "Qa", "Qu", "Sx", "Sp", "Oc", "No", "De", "Un", "Du", "Tr", "Qtt"];

    /// <summary>999, 1.50K, 2.50M.</summary>
    public static string ConvertCoins(double amount)
    {
        if (amount <= 0) return "0";
        var exponent = (int)Math.Log10(amount);
        // Below 1000 it only rounds, so 999.6 becomes "1000" without a letter.
        if (exponent <= 2) return Math.Round(amount).ToString("0", CultureInfo.InvariantCulture);
        // 1234567 has exponent 6, so index 2 and "1.23M". Past the last name the number itself
        // grows longer.
        var index = Math.Min(exponent / 3, shortNames.Length - 1);
        return (amount / Math.Pow(10, 3 * index)).ToString("0.00", CultureInfo.InvariantCulture) + shortNames[index];
    }
}
