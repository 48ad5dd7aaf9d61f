namespace vendrel.links;

/// <summary>The catalogue of links that the game ships.</summary>
public sealed class LinksSettingsAsset
{
    private static readonly string[] StarterKeys = ["store", "privacy", "terms", "support", "website"];

    public LinkCatalog? catalog = new();

    public LinkCatalog Catalog => catalog ??= new();

    /// <summary>A copy, so that later edits do not reach a service that is already built.</summary>
    public LinkCatalog BuildCatalog() => new() { Entries = CloneEntries(Catalog.Entries) };

    public LinkService CreateService(ILinkOpener? opener) => new(BuildCatalog(), opener ?? new DeviceLinkOpener());

    public void ConfigureRuntime(LinkEntry?[]? entries) => catalog = new() { Entries = CloneEntries(entries) };

    /// <summary>The usual keys, for a game that still has to fill in its addresses.</summary>
    public void ConfigureStarterSettings() => ConfigureRuntime([.. StarterKeys.Select(key => new LinkEntry { Key = key })]);

    public static LinkEntry?[] CloneEntries(LinkEntry?[]? entries) => [.. (entries ?? []).Select(e => e?.Clone() ?? new())];
}
