using System.Numerics;

namespace Engine;

/// <summary>Everything to be drawn through one camera, in its order. Filled anew in each frame, without garbage.</summary>
internal sealed class DrawList
{
    /// <summary>Places a picture among all others: its group counts outside, the picture itself within the group.</summary>
    private readonly record struct Key(long Outer, long Inner) : IComparable<Key>
    {
        public int CompareTo(Key other) => Outer != other.Outer ? Outer.CompareTo(other.Outer) : Inner.CompareTo(other.Inner);
    }

    internal record struct Entry(Renderer Renderer, RenderGroup? Group, Matrix3x2 Place, int Layer, Cover? Cover = null);

    private Key[] _keys = new Key[256];
    private Entry[] _items = new Entry[256];
    private Vector2 _camera;
    private int _sequence;

    public int Count { get; private set; }
    public ref readonly Entry this[int index] => ref _items[index];

    /// <summary>Notes what will lie over one of the pictures.</summary>
    public void SetCover(int index, Cover cover) => _items[index].Cover = cover;

    public void Collect(Vector2 camera)
    {
        Begin(camera);
        for (var i = 0; i < Scenes.LoadedCount; i++)
        {
            var scene = Scenes.LoadedAt(i);
            foreach (var root in scene.Roots) Visit(root, Matrix3x2.Identity, null, 0);
        }
        Array.Sort(_keys, _items, 0, Count);
    }

    /// <summary>The pictures of one object and all below it, as if it stood at the origin.</summary>
    public void Collect(SceneObject root)
    {
        Begin(default);
        var place = Matrix3x2.Invert(root.LocalMatrix, out var back) ? back : Matrix3x2.Identity;
        Visit(root, place, null, 0);
        Array.Sort(_keys, _items, 0, Count);
    }

    private void Begin(Vector2 camera)
    {
        // What was drawn last time must not be kept alive by the list.
        Array.Clear(_items, 0, Count);
        Count = 0;
        _sequence = 0;
        _camera = camera;
    }

    private void Visit(SceneObject o, in Matrix3x2 parent, RenderGroup? group, long groupKey)
    {
        if (!o.Active || o is Figure) return;
        var place = o.LocalMatrix * parent;
        for (var i = 0; i < o.Components.Count; i++)
        {
            var component = o.Components[i];
            if (!component.Enabled) continue;
            if (component is Parallax layer)
            {
                place.Translation += layer.Shift(_camera, parent.M32);
            }
            else if (component is RenderGroup own && group is null)
            {
                group = own;
                groupKey = KeyOf(own.Layer, own.Order);
            }
            else if (component is Renderer renderer)
            {
                Add(renderer, group, groupKey, place);
            }
        }
        foreach (var child in o.Children) Visit(child, place, group, groupKey);
    }

    private void Add(Renderer renderer, RenderGroup? group, long groupKey, in Matrix3x2 place)
    {
        if (Count == _items.Length)
        {
            Array.Resize(ref _items, Count * 2);
            Array.Resize(ref _keys, Count * 2);
        }
        _sequence++;
        var own = KeyOf(renderer.Layer, renderer.Order);
        _keys[Count] = group is null ? new Key(own, 0) : new Key(groupKey, own);
        _items[Count++] = new Entry(renderer, group, renderer.IsPlacedInWorld ? Matrix3x2.Identity : place, group?.Layer ?? renderer.Layer);
    }

    private long KeyOf(int layer, int order) =>
        ((long)Math.Clamp(layer, -32000, 32000) << 46) + ((long)Math.Clamp(order, -8_000_000, 8_000_000) << 22) + _sequence;
}
