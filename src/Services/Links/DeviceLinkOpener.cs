using Engine;

namespace vendrel.links;

/// <summary>The platform whose addresses the game uses.</summary>
public static class DeviceLinkPlatform
{
    public const LinkPlatform Current = LinkPlatform.Android;
}

/// <summary>
/// Opens web and mail addresses with the player's own programs. Anything else is refused: some links come out of
/// downloaded documents, and a desktop would start a file or a program.
/// </summary>
public sealed class DeviceLinkOpener : ILinkOpener
{
    public bool Open(string? url)
    {
        if (string.IsNullOrWhiteSpace(url)) return false;
        if (!Uri.TryCreate(StoreUrlBuilder.ToWebUrl(url), UriKind.Absolute, out var address)
            || (address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps && address.Scheme != Uri.UriSchemeMailto))
        {
            Log.Error($"[Links] Refused to open '{url}': it is no web or mail address.");
            return false;
        }
        try
        {
            if (Browser.Visit(address.AbsoluteUri)) return true;
            throw new InvalidOperationException("No program took the address.");
        }
        catch (Exception error)
        {
            Log.Warning($"Failed to open Android URL: {url} reason={error.Message}");
            return false;
        }
    }
}
