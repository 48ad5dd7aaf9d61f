namespace Engine;

/// <summary>A second renderer below each of some sprites and figures, made once, on which an effect is drawn.</summary>
/// <param name="suffix">Follows the source's name in that of the copy.</param>
public sealed class RendererCopies(string suffix)
{
    private readonly Dictionary<Renderer, Renderer> _copies = [];

    public IReadOnlyDictionary<Renderer, Renderer> All => _copies;

    /// <summary>The chosen renderers, or else those of an object. Copies never count.</summary>
    public static Renderer[] Collect(SceneObject root, Renderer[] chosen, bool includeChildren) =>
    [
        .. (chosen.Length > 0 ? chosen : includeChildren ? root.AllInChildren<Renderer>() : root.Components.OfType<Renderer>())
            .Where(renderer => renderer is SpriteRenderer or CharacterRig && renderer.Get<Marker>() is null),
    ];

    /// <summary>The copy of a renderer, switched on and with what the renderer shows now.</summary>
    public Renderer Of(Renderer source)
    {
        if (!_copies.TryGetValue(source, out var copy))
        {
            _copies[source] = copy = source is CharacterRig rig ? new RigCopy(rig) : new SpriteRenderer();
            source.Object.Children.Add(new SceneObject(source.Object.Name + suffix) { Components = { new Marker(), copy } });
        }
        Mirror(source, copy);
        copy.Enabled = true;
        return copy;
    }

    public void Synchronise()
    {
        foreach (var (source, copy) in _copies)
        {
            if (source.IsDestroyed) continue;
            Mirror(source, copy);
            copy.Enabled = source.Enabled && source.Object.ActiveInHierarchy;
        }
    }

    public void Disable()
    {
        foreach (var copy in _copies.Values) copy.Enabled = false;
    }

    public void Destroy()
    {
        foreach (var copy in _copies.Values) copy.Object.Destroy();
        _copies.Clear();
    }

    private static void Mirror(Renderer source, Renderer copy)
    {
        (copy.FlipX, copy.FlipY) = (source.FlipX, source.FlipY);
        if (source is SpriteRenderer from && copy is SpriteRenderer to)
            (to.DrawMode, to.Sprite, to.Size) = (from.DrawMode, from.Sprite, from.Size);
    }

    private sealed class Marker : Component;
}
