/*
 * Gives the game a static way to open links through the one controller that registered itself in
 * OnCreated. Keys go through a LinkService built from the settings, while raw addresses go
 * straight to the opener; both use the same opener. Failures are logged and come back as false.
 */
using Engine;

namespace vendrel.links;

/// <summary>Opens the links of the scene's catalogue by their keys.</summary>
public sealed class LinksController : Component
{
    private static LinksController? _instance;
    private readonly ILinkOpener _rawOpener;
    private LinkService? _service;

    public LinksController(LinksSettingsAsset? settings = null, ILinkOpener? opener = null)
    {
        this.settings = settings;
        _rawOpener = opener ?? new DeviceLinkOpener();
    }

    public LinksSettingsAsset? settings;

    public static LinksController? Instance => _instance.Alive();

    protected override void OnCreated()
    {
        // The first controller stays in place, so the static calls keep going to it and not to the
        // duplicate.
        if (Instance is not null)
        {
            Log.Error("[Links] Duplicate LinksController component in scene.");
            return;
        }
        _instance = this;
        RebuildService();
    }

    public static bool OpenConfiguredLink(string key) => OpenConfiguredLink(key, DeviceLinkPlatform.Current);

    /// <summary>
    /// A link that fails gives false, not null, so the message about a missing controller appears
    /// just when there is no instance.
    /// </summary>
    public static bool OpenConfiguredLink(string key, LinkPlatform platform) => Instance?.Open(key, platform) ?? FailMissingController(key);

    /// <summary>Opens an address that is not in the catalogue.</summary>
    public static bool OpenRawLink(string? url) => Instance?.OpenRawUrl(url) ?? FailMissingController("raw_url");

    public bool Open(string key) => Open(key, DeviceLinkPlatform.Current);

    public bool Open(string key, LinkPlatform platform)
    {
        // Covers a call before OnCreated, or settings that were assigned later.
        if (_service is null) RebuildService();
        if (_service is null) return false;
        var result = _service.Open(key, platform);
        if (!result.Success) Log.Error($"[Links] Link key '{key}' failed for platform {platform}: {result.Reason}");
        return result.Success;
    }

    public bool OpenRawUrl(string? url)
    {
        if (!string.IsNullOrWhiteSpace(url)) return _rawOpener.Open(url);
        Log.Error("[Links] Raw URL is empty.");
        return false;
    }

    /// <summary>
    /// The service works on a copy of the catalogue, so edits to the settings reach it after
    /// another call here.
    /// </summary>
    public void RebuildService()
    {
        if (settings is null) Log.Error("[Links] LinksSettingsAsset is not assigned.");
        _service = settings?.CreateService(_rawOpener);
    }

    public static bool FailMissingController(string key)
    {
        Log.Error($"[Links] LinksController is missing in the scene. Cannot open '{key}'.");
        return false;
    }
}
