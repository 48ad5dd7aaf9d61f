namespace vendrel.links;

/// <summary>Addresses of an app's page in the stores.</summary>
public static class StoreUrlBuilder
{
    private const string AndroidWeb = "https://play.google.com/store/apps/details?id=";
    private const string AndroidApp = "market://details?id=";
    private const string IosPage = "://apps.apple.com/app/id";

    public static string BuildAndroidStoreUrl(string? packageId, LinkStoreUrlMode mode) => string.IsNullOrWhiteSpace(packageId)
        ? ""
        : (mode == LinkStoreUrlMode.NativeScheme ? AndroidApp : AndroidWeb) + Uri.EscapeDataString(packageId.Trim());

    public static string BuildIosStoreUrl(string? appId, LinkStoreUrlMode mode)
    {
        if (string.IsNullOrWhiteSpace(appId)) return "";
        var id = appId.Trim();
        if (id.StartsWith("id", StringComparison.OrdinalIgnoreCase)) id = id[2..];
        return (mode == LinkStoreUrlMode.NativeScheme ? "itms-apps" : "https") + IosPage + Uri.EscapeDataString(id);
    }

    /// <summary>The web page behind a link that only a store's own app understands; any other address as it is.</summary>
    public static string ToWebUrl(string url)
    {
        url = url.Trim();
        if (url.StartsWith(AndroidApp, StringComparison.OrdinalIgnoreCase)) return AndroidWeb + url[AndroidApp.Length..];
        return url.StartsWith("itms-apps:", StringComparison.OrdinalIgnoreCase) ? "https:" + url["itms-apps:".Length..] : url;
    }
}
