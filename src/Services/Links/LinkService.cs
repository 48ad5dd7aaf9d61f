/*
 * Turns a key and a platform into an address and passes it on to an opener. LinkService.Open calls
 * TryResolveUrl, which asks the catalogue for the entry, lets the entry pick its address and adds
 * the query parameters. The outcome comes back as a LinkOpenResult, whose Reason tells a missing
 * address from an opener that answered false.
 */
namespace vendrel.links;

/// <summary>Shows an address to the player.</summary>
public interface ILinkOpener
{
    bool Open(string? url);
}

public sealed class NoOpLinkOpener : ILinkOpener
{
    /// <summary>
    /// Opens nothing, yet answers true for an address that is not blank, so a LinkService built
    /// without an opener reports success.
    /// </summary>
    public bool Open(string? url) => !string.IsNullOrWhiteSpace(url);
}

public sealed class LinkOpenOptions
{
    public LinkQueryParameter[] QueryParameters = [];
}

public readonly struct LinkOpenResult
{
    private LinkOpenResult(bool success, string? url, string? reason) => (Success, Url, Reason) = (success, url ?? "", reason ?? "");

    public bool Success { get; }
    public string Url { get; }
    public string Reason { get; }

    public static LinkOpenResult Opened(string? url) => new(true, url, "");
    public static LinkOpenResult Failed(string? reason) => new(false, "", reason);
}

/// <summary>Finds the address of a named link and hands it to the opener.</summary>
public sealed class LinkService(LinkCatalog? catalog, ILinkOpener? opener)
{
    private readonly LinkCatalog _catalog = catalog ?? new();
    private readonly ILinkOpener _opener = opener ?? new NoOpLinkOpener();

    public bool TryResolveUrl(string? key, LinkPlatform platform, out string url, LinkOpenOptions? options = null)
    {
        url = _catalog.TryFind(key, out var entry) ? entry.ResolveUrl(platform) : "";
        // An entry that was found but has no filled address ends here too.
        if (url == "") return false;
        url = UrlQueryUtility.AppendQueryParameters(url, options?.QueryParameters);
        return true;
    }

    public LinkOpenResult Open(string? key, LinkPlatform platform, LinkOpenOptions? options = null)
    {
        if (!TryResolveUrl(key, platform, out var url, options)) return LinkOpenResult.Failed("url_not_found");
        return _opener.Open(url) ? LinkOpenResult.Opened(url) : LinkOpenResult.Failed("opener_failed");
    }
}
