namespace vendrel.core;

/// <summary>The lifecycle that every service and every provider reports.</summary>
public enum VendrelServiceState
{
    NotInitialized,
    Initializing,
    Initialized,
    Failed,
    Disposed,
    Unavailable,
    Disabled,
}
