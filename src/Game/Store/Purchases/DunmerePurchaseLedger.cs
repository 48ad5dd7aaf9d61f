using System.Security.Cryptography;
using System.Text;

namespace Dunmere;

/// <summary>
/// The store's transactions that have been granted. It belongs to the device, so that no change of slot grants one again.
/// </summary>
public static class DunmerePurchaseLedger
{
    private const string Uncounted = ".uncounted", Buyer = ".buyer";

    public static string Key(string? provider, string? product, string transaction) =>
        "dm.purchase.granted.v1." + HashIdentity(provider, product, transaction);

    /// <summary>Names a transaction without giving its id away.</summary>
    public static string HashIdentity(string? provider, string? product, string transaction) => string.IsNullOrWhiteSpace(transaction)
        ? throw new ArgumentException("Purchase transaction identity is required.")
        : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{provider}\n{product}\n{transaction}")));

    public static bool IsGranted(string key) => key.Length > 0 && Prefs.GetInt(key) == 1;

    /// <summary>Notes who has ordered what can't be granted yet. By the time that it can be, another hero may be at play.</summary>
    /// <param name="key">Of the order.</param>
    /// <param name="buyer">The hero's slot.</param>
    public static void Await(string key, string buyer) => Prefs.SetString(key + Buyer, buyer);

    /// <summary>The slot of the hero who has ordered it; none when he was at play all the time.</summary>
    public static string? BuyerOf(string key) => Prefs.Has(key + Buyer) ? Prefs.GetString(key + Buyer) : null;

    /// <summary>Whether an entry tells who has ordered something that is still to come.</summary>
    internal static bool IsAwaited(string key) => key.EndsWith(Buyer, StringComparison.Ordinal) && !IsGranted(key[..^Buyer.Length]);

    /// <summary>
    /// Notes that statistics have yet to hear of what was just granted. It lasts as long as the grant itself, so whenever the game
    /// ends in between, the order comes again and is still to be counted.
    /// </summary>
    public static void MarkUncounted(string key) => Prefs.SetInt(key + Uncounted, 1);

    /// <summary>True once for each grant. The note goes in the save that holds what was counted.</summary>
    public static bool TakeUncounted(string key)
    {
        var isUncounted = Prefs.Has(key + Uncounted);
        Prefs.Delete(key + Uncounted);
        Prefs.Save();
        return isUncounted;
    }

    /// <summary>Throws when the entry could not be made to last: the order must then stay open with the store.</summary>
    public static void Commit(string key)
    {
        if (key.Length == 0) throw new ArgumentException("Purchase receipt key is required.");
        Prefs.SetInt(key, 1);
        Prefs.Delete(key + Buyer);
        Prefs.SaveNow();
        if (Prefs.Store.IsFailing) throw new IOException("The purchase could not be saved.");
    }
}
