using System.Collections;
using vendrel.links;

namespace Dunmere;

/// <summary>What both promotions do: bring a game's picture, show it, and lead to that game's page in the store.</summary>
public abstract class CrossPromo(string tag) : Component
{
    private const int MostImageBytes = 8 << 20;

    public bool verbose;

    /// <summary>The running game and its platform, as the catalogue calls them.</summary>
    public string game_id = "", device = "android";

    /// <summary>Shown while there is a picture.</summary>
    public SceneObject? crossPromo;

    /// <summary>The promoted game's id in the store.</summary>
    public string link = "";

    private Texture? _nativeAdTexture;

    /// <summary>A picture has come.</summary>
    public event Action? Shown;

    public bool nativeAdIsLoaded => _nativeAdTexture is not null;

    /// <summary>Where the picture goes.</summary>
    protected abstract Image? Picture { get; }

    /// <summary>How the log tells of a downloaded picture, and of a shown one.</summary>
    protected abstract (string Downloaded, string Shown) Wording { get; }

    /// <summary>Ends when the picture may be shown.</summary>
    protected virtual IEnumerator? WaitForRoom() => null;

    protected override void OnFrame() => crossPromo?.Active = nativeAdIsLoaded;

    protected override void OnDestroyed() => Release();

    protected void OpenStore(string source, string campaign)
    {
        if (link.Length == 0) return;
        LinksController.OpenRawLink($"market://details?id={link}&referrer=utm_source%3D{source}%26utm_medium%3Dclick"
            + $"%26utm_campaign%3D{game_id}%26utm_campaign%3D{campaign}");
    }

    /// <summary>
    /// Shows one of a game's images, from the cache or else from the net. A game without a page in the store is not shown.
    /// </summary>
    protected IEnumerator Promote(PromoCatalog catalog, string game, string imageMember)
    {
        if (catalog.StoreId(game, device) is not { } id || catalog.Text(game, device, imageMember) is not { } address) yield break;
        if (!catalog.ImagePaths.TryGetValue((game, address), out var path))
        {
            WarnOfDownload(address);
            yield break;
        }
        link = id;
        Texture? texture = null;
        if (File.Exists(path))
        {
            Tell("Loading image from cache: " + path);
            var read = new Job<Texture?>(() => Texture.Decode(File.ReadAllBytes(path)));
            yield return read;
            if (PromoCache.Worked(read, tag, "Failed to read image cache: ", "Image cache read access denied: ")) texture = read.Result;
        }
        if (texture is null) yield return Fetch(address, path, fetched => texture = fetched);
        if (texture is null) yield break;
        if (WaitForRoom() is { } room) yield return room;
        Release();
        _nativeAdTexture = texture;
        Picture?.Sprite = texture.Sprite;
        Tell(Wording.Shown);
        crossPromo?.Active = true;
        Shown?.Invoke();
    }

    protected void Release()
    {
        if (_nativeAdTexture is null) return;
        if (Picture?.Sprite == _nativeAdTexture.Sprite) Picture.Sprite = null;
        _nativeAdTexture.Dispose();
        _nativeAdTexture = null;
    }

    protected void Tell(string message)
    {
        if (verbose) Log.Info($"{tag} {message}");
    }

    protected void Warn(string message)
    {
        if (verbose) Log.Warning($"{tag} {message}");
    }

    /// <summary>Where a list goes on: at its stored position, or at its start when that lies outside.</summary>
    protected static int PositionIn(List<string?> games, string key) => Prefs.GetInt(key) is >= 0 and var at && at < games.Count ? at : 0;

    /// <summary>Told in any case: without the picture, nothing else is seen of the promotion.</summary>
    private void WarnOfDownload(string address) => Log.Warning($"{tag} Failed to download image: {address}");

    private IEnumerator Fetch(string address, string path, Action<Texture> arrived)
    {
        var download = Download.Start(address, MostImageBytes);
        yield return download;
        var decode = new Job<Texture?>(() => download.Bytes is { } file ? Texture.Decode(file) : null);
        yield return decode;
        if (decode.Result is not { } texture)
        {
            WarnOfDownload(address);
            yield break;
        }
        var write = PromoCache.Write(path, texture.EncodePng);
        yield return write;
        PromoCache.Worked(write, tag, "Failed to write image cache: ", "Image cache write access denied: ");
        Tell(Wording.Downloaded + address);
        arrived(texture);
    }
}
