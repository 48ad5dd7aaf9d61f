namespace Dunmere;

/// <summary>One set of content, loaded together for one key. It owns what it has started to load.</summary>
public abstract class ContentLease<TKey>(TKey key)
{
    private readonly List<AssetHandle> _handles = [];

    public TKey Key { get; } = key;

    /// <summary>Everything has arrived.</summary>
    public bool IsReady { get; internal set; }

    internal bool HasFailed { get; set; }

    /// <summary>Starts a load that ends with the lease.</summary>
    public AssetHandle<T> Load<T>(string address) where T : class
    {
        var handle = Assets.Load<T>(address);
        _handles.Add(handle);
        return handle;
    }

    /// <summary>Gives everything back, the newest first. Safe to repeat.</summary>
    public virtual void Release()
    {
        for (var i = _handles.Count - 1; i >= 0; i--) Assets.Release(_handles[i]);
        _handles.Clear();
        IsReady = false;
    }
}
