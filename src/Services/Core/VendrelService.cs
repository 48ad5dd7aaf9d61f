namespace vendrel.core;

/// <summary>A service that tells its state, and of each change once.</summary>
public abstract class VendrelService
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

    public bool IsInitialized => State == VendrelServiceState.Initialized;
}

/// <summary>Something that a vendor's package plugs into a service. A disabled one is passed over.</summary>
public interface IVendrelProvider : IDisposable
{
    bool IsEnabled { get; }
}
