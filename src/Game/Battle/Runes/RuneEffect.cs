namespace Dunmere;

/// <summary>Something on the hero that shows a rune. It looks at the rune when it is enabled, and when its kind is refreshed.</summary>
public abstract class RuneEffect : Component
{
    private static readonly List<RuneEffect> Instances = [];

    protected abstract bool IsRuneActive { get; }

    public void Refresh() => Show(IsRuneActive);

    protected static void RefreshAll<T>() where T : RuneEffect
    {
        for (var i = Instances.Count - 1; i >= 0; i--) (Instances[i] as T)?.Refresh();
    }

    protected abstract void Show(bool isOn);

    /// <summary>The material of an effect; none, with a warning, when there is no such effect.</summary>
    protected Material? Create(string shader)
    {
        var material = Material.Create(shader);
        if (material is null) Log.Warning($"{GetType().Name} shader not found: {shader}");
        return material;
    }

    protected override void OnEnabled()
    {
        Instances.Add(this);
        Refresh();
    }

    protected override void OnDisabled()
    {
        Instances.Remove(this);
        Show(false);
    }
}
