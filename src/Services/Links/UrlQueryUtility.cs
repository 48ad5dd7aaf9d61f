/*
 * Adds query parameters to an address without repeating a key or disturbing the fragment, working
 * on the text itself and not on a parsed Uri.
 */
namespace vendrel.links;

public readonly record struct LinkQueryParameter(string? Key, string? Value);

public static class UrlQueryUtility
{
    /// <summary>Adds the parameters that the address does not have yet, before its fragment.</summary>
    public static string AppendQueryParameters(string? url, IReadOnlyList<LinkQueryParameter>? parameters)
    {
        if (parameters is not { Count: > 0 } || string.IsNullOrWhiteSpace(url)) return url ?? "";
        SplitFragment(url, out var result, out var fragment);
        foreach (var (key, value) in parameters)
        {
            // The check runs on the growing result, so the first of two equal keys in the list
            // wins. For "page?x=1#top" with x=2 and y="p q", x is skipped and the result is
            // "page?x=1&y=p%20q#top".
            if (string.IsNullOrWhiteSpace(key) || ContainsQueryKey(result, key)) continue;
            result += $"{(result.Contains('?') ? '&' : '?')}{Uri.EscapeDataString(key)}={Uri.EscapeDataString(value ?? "")}";
        }
        return result + fragment;
    }

    /// <summary>Parts an address at its first "#", which stays with the fragment.</summary>
    public static void SplitFragment(string url, out string address, out string fragment)
    {
        var at = url.IndexOf('#');
        (address, fragment) = at < 0 ? (url, "") : (url[..at], url[at..]);
    }

    public static bool ContainsQueryKey(string? url, string? key)
    {
        if (string.IsNullOrWhiteSpace(url) || string.IsNullOrWhiteSpace(key)) return false;
        SplitFragment(url, out var address, out _);
        // The "=" keeps "a" from matching "ab=1"; a bare "a" without "=" does not count as
        // present.
        var start = Uri.EscapeDataString(key) + "=";
        return address.IndexOf('?') is >= 0 and var at
            && address[(at + 1)..].Split('&').Any(part => part.StartsWith(start, StringComparison.Ordinal));
    }
}
