namespace Engine;

/// <summary>A component of which one lives through all scene loads. A later copy destroys its own object and never runs.</summary>
public abstract class KeptComponent<T> : Component where T : KeptComponent<T>
{
    private static T? _survivor;

    protected static T? Survivor => _survivor.Alive();

    /// <summary>In the place of <see cref="OnCreated"/>, for the one that stays.</summary>
    protected virtual void OnKept() { }

    protected internal sealed override void OnCreated()
    {
        if (Survivor is not null)
        {
            Enabled = false;
            Object.Destroy();
            return;
        }
        _survivor = (T)this;
        Scenes.Keep(Object);
        OnKept();
    }
}
