/*
 * Describes the ByteBrew calls and their data types, so that the analytics provider depends on an
 * interface and not on the package itself.
 */
namespace vendrel.bytebrew;

public enum ByteBrewAdType { Interstitial = 0, Reward = 1, Banner = 2 }

public readonly record struct ByteBrewPurchase(string Store, string Currency, float Amount, string ItemId, string Category);

/// <summary>The calls into the vendor's package that analytics needs.</summary>
public interface IByteBrewAnalytics
{
    /// <summary>
    /// The provider calls this at its first start, before it sends any event.
    /// </summary>
    void Initialize();
    void NewCustomEvent(string name, string value);
    void TrackAdEvent(ByteBrewAdType type, string provider, string unitName, string location, double revenue);
    void TrackPurchase(ByteBrewPurchase purchase);
    void TrackGooglePurchase(ByteBrewPurchase purchase, string receipt, string signature);
}
