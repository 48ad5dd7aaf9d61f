using System.Collections;
using System.Numerics;

namespace Engine;

/// <summary>
/// A thing in a scene: a name, a place, ordered children and components. Built with nested initialisers; its components
/// wake when the object hangs in a loaded scene and is active.
/// </summary>
public class SceneObject
{
    private bool _active = true;

    public SceneObject(string name = "")
    {
        Name = name;
        Children = new ChildList(this);
        Components = new ComponentList(this);
    }

    public string Name { get; set; }
    public SceneObject? Parent { get; internal set; }
    public ChildList Children { get; }
    public ComponentList Components { get; }

    /// <summary>The scene that holds this object, or none while it is being built or is destroyed.</summary>
    public Scene? Scene { get; internal set; }

    public bool IsDestroyed { get; internal set; }

    /// <summary>What made this object, and can make another one like it; none for one that was built in its place.</summary>
    public Template? Template { get; internal set; }

    /// <summary>The object's own switch. Setting it runs all callbacks below the object before it returns.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value) return;
            var parentActive = Parent?.ActiveInHierarchy ?? true;
            _active = value;
            Parent?.OnChildrenChanged();
            if (Scene is not { IsAwake: true } || !parentActive) return;
            if (value) Lifecycle.Activate(this);
            else Lifecycle.Deactivate(this);
        }
    }

    /// <summary>In a loaded scene, and active together with all its parents.</summary>
    public bool ActiveInHierarchy
    {
        get
        {
            if (Scene is not { IsAwake: true } || IsDestroyed) return false;
            for (var o = this; o is not null; o = o.Parent)
                if (!o._active) return false;
            return true;
        }
    }

    /// <summary>Place relative to the parent, in units, y up.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }

    public Vector2 Scale { get; set; } = Vector2.One;

    public Matrix3x2 LocalMatrix =>
        Rotation == 0
            ? new Matrix3x2(Scale.X, 0, 0, Scale.Y, Position.X, Position.Y)
            : Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Rotation * (MathF.PI / 180)) * Matrix3x2.CreateTranslation(Position);

    public Matrix3x2 WorldMatrix => Parent is null ? LocalMatrix : LocalMatrix * Parent.WorldMatrix;

    public Vector2 WorldPosition
    {
        get => Parent is null ? Position : Vector2.Transform(Position, Parent.WorldMatrix);
        set =>
            Position = Parent is not null && Matrix3x2.Invert(Parent.WorldMatrix, out var inverse)
                ? Vector2.Transform(value, inverse)
                : value;
    }

    /// <summary>Place among the siblings; later ones are drawn on top.</summary>
    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set => Siblings?.Move(this, value);
    }

    private ChildList? Siblings => Parent?.Children ?? Scene?.Roots;

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;
    public void SetAsFirstSibling() => SiblingIndex = 0;

    /// <summary>
    /// Hangs the object under another one, or makes it a root of its scene. It stays as it is seen in the world, or else
    /// keeps its place relative to the parent.
    /// </summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlace = true)
    {
        var place = WorldMatrix;
        if (parent is not null) parent.Children.Add(this);
        else (Scene ?? Scenes.Active)?.Add(this);
        if (!keepWorldPlace) return;
        if (parent is not null && Matrix3x2.Invert(parent.WorldMatrix, out var back)) place *= back;
        var width = MathF.Sqrt(place.M11 * place.M11 + place.M12 * place.M12);
        Position = place.Translation;
        Rotation = MathF.Atan2(place.M12, place.M11) * 180 / MathF.PI;
        Scale = new Vector2(width, width > 0 ? place.GetDeterminant() / width : 0);
    }

    /// <summary>Adds a component; on an active object it is created and enabled before this returns.</summary>
    public T Add<T>(T component) where T : Component
    {
        Components.Add(component);
        return component;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>() where T : class
    {
        for (var i = 0; i < Components.Count; i++)
            if (Components[i] is T found) return found;
        return null;
    }

    /// <summary>The nearest such component on this object or above it.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var o = this; o is not null; o = o.Parent)
            if (o.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first such component on this object or below it, parents before children.</summary>
    public T? GetInChildren<T>(bool includeInactive = true) where T : class
    {
        if (!includeInactive && !Active) return null;
        if (Get<T>() is { } own) return own;
        for (var i = 0; i < Children.Count; i++)
            if (Children[i].GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>All such components on this object and below it, depth first, parents before children.</summary>
    public IEnumerable<T> AllInChildren<T>(bool includeInactive = true) where T : class
    {
        if (!includeInactive && !Active) yield break;
        for (var i = 0; i < Components.Count; i++)
            if (Components[i] is T own) yield return own;
        for (var i = 0; i < Children.Count; i++)
            foreach (var found in Children[i].AllInChildren<T>(includeInactive))
                yield return found;
    }

    /// <summary>A descendant by its path of names, "Body/Head".</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            at = at.Children.FirstOrDefault(c => c.Name == name);
            if (at is null) return null;
        }
        return at;
    }

    /// <summary>The first descendant of that exact name, depth first, inactive ones included.</summary>
    public SceneObject? FindDeep(string name)
    {
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i].Name == name) return Children[i];
            if (Children[i].FindDeep(name) is { } found) return found;
        }
        return null;
    }

    /// <summary>Calls every component of this object that understands the message; silence when there is none.</summary>
    public void Send<T>(Action<T> message) where T : class
    {
        for (var i = 0; i < Components.Count; i++)
            if (Components[i] is T receiver)
                Lifecycle.Guard(Components[i], message, receiver);
    }

    /// <summary>Removes the object with all below it at the end of this frame, or some seconds of game time later.</summary>
    public void Destroy(float after = 0) => GameLoop.DestroyLater(this, after);

    /// <summary>Switches all children off at once, and destroys them at the end of the frame.</summary>
    public void DestroyChildren()
    {
        for (var i = Children.Count - 1; i >= 0; i--)
        {
            Children[i].Active = false;
            Children[i].Destroy();
        }
    }

    /// <summary>A child came, went, moved among its siblings or changed its own active flag.</summary>
    protected internal virtual void OnChildrenChanged() { }

    public override string ToString() => Parent is null ? Name : $"{Parent}/{Name}";
}

/// <summary>The ordered children of an object, or the roots of a scene.</summary>
public sealed class ChildList : IReadOnlyList<SceneObject>
{
    private readonly SceneObject? _parent;
    private readonly Scene? _scene;
    private readonly List<SceneObject> _items = [];

    internal ChildList(SceneObject parent) => _parent = parent;
    internal ChildList(Scene scene) => _scene = scene;

    public int Count => _items.Count;
    public SceneObject this[int index] => _items[index];
    public int IndexOf(SceneObject child) => _items.IndexOf(child);

    /// <summary>Hangs a child here, taking it from where it was. In a loaded scene an active child wakes at once.</summary>
    public void Add(SceneObject? child)
    {
        if (child is null) return;
        if (child.IsDestroyed) throw new InvalidOperationException($"'{child.Name}' is destroyed.");
        for (var o = _parent; o is not null; o = o.Parent)
            if (o == child) throw new InvalidOperationException($"'{child.Name}' cannot hang below itself.");

        var wasActive = child.ActiveInHierarchy;
        (child.Parent?.Children ?? child.Scene?.Roots)?.Detach(child);
        _items.Add(child);
        child.Parent = _parent;
        var scene = _parent is null ? _scene : _parent.Scene;
        if (child.Scene != scene) SetScene(child, scene);
        _parent?.OnChildrenChanged();
        var isActive = child.ActiveInHierarchy;
        if (isActive && wasActive) Lifecycle.Follow(child);
        else if (isActive) Lifecycle.Activate(child);
        else if (wasActive) Lifecycle.Deactivate(child);
    }

    public void Add(IEnumerable<SceneObject> children)
    {
        foreach (var child in children.ToArray()) Add(child);
    }

    internal void Detach(SceneObject child)
    {
        _items.Remove(child);
        _parent?.OnChildrenChanged();
    }

    internal void Move(SceneObject child, int index)
    {
        _items.Remove(child);
        _items.Insert(Math.Clamp(index, 0, _items.Count), child);
        _parent?.OnChildrenChanged();
    }

    internal static void SetScene(SceneObject o, Scene? scene)
    {
        o.Scene = scene;
        foreach (var child in o.Children._items) SetScene(child, scene);
    }

    public List<SceneObject>.Enumerator GetEnumerator() => _items.GetEnumerator();
    IEnumerator<SceneObject> IEnumerable<SceneObject>.GetEnumerator() => _items.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => _items.GetEnumerator();
}

/// <summary>The ordered components of an object.</summary>
public sealed class ComponentList : IReadOnlyList<Component>
{
    private readonly SceneObject _owner;
    private readonly List<Component> _items = [];

    internal ComponentList(SceneObject owner) => _owner = owner;

    public int Count => _items.Count;
    public Component this[int index] => _items[index];

    public void Add(Component? component)
    {
        if (component is null) return;
        if (component.Object is not null)
            throw new InvalidOperationException($"{component.GetType().Name} already sits on '{component.Object}'.");
        component.Object = _owner;
        _items.Add(component);
        if (_owner.ActiveInHierarchy) Lifecycle.Wake(component);
    }

    internal void Remove(Component component) => _items.Remove(component);

    public List<Component>.Enumerator GetEnumerator() => _items.GetEnumerator();
    IEnumerator<Component> IEnumerable<Component>.GetEnumerator() => _items.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => _items.GetEnumerator();
}

/// <summary>Tests of references that may point to something destroyed.</summary>
public static class Existence
{
    /// <summary>Neither none nor destroyed.</summary>
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? o) => o is { IsDestroyed: false };

    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Component? c) => c is { IsDestroyed: false };

    /// <summary>The reference, or none when it points to something destroyed: <c>instance.Alive()?.Refresh()</c>.</summary>
    public static T? Alive<T>(this T? c) where T : Component => c is { IsDestroyed: false } ? c : null;
}
