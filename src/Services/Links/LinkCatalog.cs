/*
 * Looks up links by trimmed, lower-cased key in list order, passing over null or disabled entries,
 * so a later enabled duplicate can answer.
 */
using System.Diagnostics.CodeAnalysis;

namespace vendrel.links;

public sealed class LinkCatalog
{
    public LinkEntry?[]? Entries = [];

    /// <summary>The first enabled entry of that key.</summary>
    public bool TryFind(string? key, [NotNullWhen(true)] out LinkEntry? entry)
    {
        var wanted = LinkEntry.NormalizeKey(key);
        entry = Entries?.FirstOrDefault(e => e is { Enabled: true } && LinkEntry.NormalizeKey(e.Key) == wanted);
        return entry is not null;
    }
}
