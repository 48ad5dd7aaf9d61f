namespace vendrel.links;

public enum LinkPlatform { Unknown = 0, Android = 1, Ios = 2, Web = 3 }

/// <summary>Whether a store's page is named by its web address or by the store app's own scheme.</summary>
public enum LinkStoreUrlMode { Https = 0, NativeScheme = 1 }

/// <summary>A named link with its addresses and store ids.</summary>
public sealed class LinkEntry
{
    public string? Key;
    public bool Enabled = true;
    public string? FallbackUrl;
    public string? WebUrl;
    public string? AndroidUrl;
    public string? IosUrl;

    /// <summary>The name of the Android package.</summary>
    public string? AndroidStoreId;

    /// <summary>The app's number, with or without "id" in front.</summary>
    public string? IosStoreId;
    public LinkStoreUrlMode StoreUrlMode;

    /// <summary>The first address that fits the platform, or "".</summary>
    public string ResolveUrl(LinkPlatform platform) => platform switch
    {
        LinkPlatform.Android =>
            FirstNonEmpty(AndroidUrl, StoreUrlBuilder.BuildAndroidStoreUrl(AndroidStoreId, StoreUrlMode), WebUrl, FallbackUrl),
        LinkPlatform.Ios => FirstNonEmpty(IosUrl, StoreUrlBuilder.BuildIosStoreUrl(IosStoreId, StoreUrlMode), WebUrl, FallbackUrl),
        LinkPlatform.Web => FirstNonEmpty(WebUrl, FallbackUrl, AndroidUrl, IosUrl),
        _ => FirstNonEmpty(FallbackUrl, WebUrl, AndroidUrl, IosUrl),
    };

    internal LinkEntry Clone() => (LinkEntry)MemberwiseClone();

    public static string NormalizeKey(string? key) => key?.Trim().ToLowerInvariant() ?? "";
    public static string FirstNonEmpty(params ReadOnlySpan<string?> texts)
    {
        foreach (var text in texts)
            if (!string.IsNullOrWhiteSpace(text)) return text;
        return "";
    }
}
