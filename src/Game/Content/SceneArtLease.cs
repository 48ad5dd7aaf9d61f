namespace Dunmere;

/// <summary>The loaded art of one battle scene, with what it has put into the scene.</summary>
internal sealed class SceneArtLease(string sceneName) : ContentLease<string>(sceneName)
{
    private readonly Dictionary<(string Atlas, string Name), Sprite> _sprites = [];

    /// <summary>None for a scene without art of its own.</summary>
    public SceneArtAddressableManifest? Manifest { get; set; }

    public Dictionary<string, SpriteAtlas> Atlases { get; } = new(StringComparer.Ordinal);
    public Dictionary<string, Template> Prefabs { get; } = new(StringComparer.Ordinal);
    public List<SceneObject> Spawned { get; } = [];

    /// <summary>The load of the scene that the art was put into last; 0 for none.</summary>
    public int BoundSceneHandle { get; set; }

    /// <summary>One copy of a sprite for all who show it.</summary>
    public Sprite? GetSprite(string atlas, string name)
    {
        if (_sprites.TryGetValue((atlas, name), out var sprite) && !sprite.IsDestroyed) return sprite;
        if (Atlases[atlas].GetSprite(name) is not { } fresh) return null;
        return _sprites[(atlas, name)] = fresh;
    }

    public override void Release()
    {
        for (var i = Spawned.Count - 1; i >= 0; i--)
            if (Spawned[i].Exists()) Spawned[i].Destroy();
        Spawned.Clear();
        BoundSceneHandle = 0;
        foreach (var sprite in _sprites.Values) sprite.Destroy();
        _sprites.Clear();
        Atlases.Clear();
        Prefabs.Clear();
        Manifest = null;
        base.Release();
    }
}
