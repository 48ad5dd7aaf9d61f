using System.Security.Cryptography;
using System.Text;

namespace Dunmere;

/// <summary>
/// The store's transactions that have been granted. It belongs to the device, so that no change of slot grants one again.
/// </summary>
public static class DunmerePurchaseLedger
{
    private const string Granted = "dm.purchase.granted.v1.", Uncounted = ".uncounted", Buyer = ".buyer";

    public static string Key(string? provider, string? product, string transaction) =>
        Granted + HashIdentity(provider, product, transaction);

    /// <summary>Names a transaction without giving its id away.</summary>
    public static string HashIdentity(string? provider, string? product, string transaction) => string.IsNullOrWhiteSpace(transaction)
        ? throw new ArgumentException("Purchase transaction identity is required.")
        : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{provider}\n{product}\n{transaction}")));

    public static bool IsGranted(string key) => key.Length > 0 && Prefs.GetInt(key) == 1;

    /// <summary>Notes who orders a product. An order that comes of it is his, though another hero may be at play when it is paid.</summary>
    public static void BeginRequest(string product, string buyer)
    {
        Prefs.SetString(product + Buyer, buyer);
        Prefs.Save();
    }

    /// <summary>The request was answered. What comes later was ordered by somebody else.</summary>
    public static void EndRequest(string product) => Prefs.Delete(product + Buyer);

    /// <summary>Notes whose order it is, if he was noted when he made it.</summary>
    public static void TakeBuyer(string key, string product)
    {
        if (!Prefs.Has(key + Buyer) && Prefs.Has(product + Buyer)) Prefs.SetString(key + Buyer, Prefs.GetString(product + Buyer));
    }

    /// <summary>The slot of the hero who has ordered it; none when that was not noted.</summary>
    public static string? BuyerOf(string key) => Prefs.Has(key + Buyer) ? Prefs.GetString(key + Buyer) : null;

    /// <summary>Whether an entry tells whose an order is that is still to come.</summary>
    internal static bool IsAwaited(string key) => key.StartsWith(Granted, StringComparison.Ordinal)
        && key.EndsWith(Buyer, StringComparison.Ordinal) && !IsGranted(key[..^Buyer.Length]);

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
