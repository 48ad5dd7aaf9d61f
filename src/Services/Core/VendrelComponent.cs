namespace vendrel.core;

/// <summary>A service that lives in a scene, and tells its state like a <see cref="VendrelService"/>.</summary>
public abstract class VendrelComponent : Component
{
    public event Action<VendrelServiceState>? StateChanged;

    public VendrelServiceState State
    {
        get;
        protected set
        {
            if (field == value) return;
            field = value;
            StateChanged?.Invoke(value);
        }
    }

    public bool IsReady => State == VendrelServiceState.Initialized;
}
