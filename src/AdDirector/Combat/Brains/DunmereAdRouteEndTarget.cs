namespace AdDirector;

/// <summary>The chest at the end of the hero's way. It opens when he has come.</summary>
public sealed class DunmereAdRouteEndTarget : Component
{
    /// <summary>Where none is named, the first object below with "close" or "open" in its name.</summary>
    public SceneObject? closedObject, openObject;

    public Action? onReached;

    public bool IsReached { get; private set; }
    public Action? OnReached => onReached;

    public void MarkReached()
    {
        if (IsReached) return;
        SetReached(true);
        onReached?.Invoke();
    }

    public void SetReached(bool reached)
    {
        IsReached = reached;
        closedObject?.Active = !reached;
        openObject?.Active = reached;
    }

    protected override void OnCreated()
    {
        closedObject ??= Named(Object, "close");
        openObject ??= Named(Object, "open");
    }

    protected override void OnEnabled() => SetReached(false);

    private static SceneObject? Named(SceneObject parent, string word) => parent.Children
        .Select(child => child.Name.Contains(word, StringComparison.OrdinalIgnoreCase) ? child : Named(child, word))
        .FirstOrDefault(found => found is not null);
}
