namespace Engine;

public enum AssetStatus { Loading, Succeeded, Failed }

/// <summary>What a test lets go wrong with an address.</summary>
public enum AssetFault { None, Fail, Hang }

/// <summary>A loading or loaded asset. It may never finish, so whoever waits for it sets a limit.</summary>
public abstract class AssetHandle : IOperation
{
    private protected AssetHandle(string address) => Address = address;

    public string Address { get; }
    public AssetStatus Status { get; private protected set; }
    public Exception? Error { get; private protected set; }
    public bool IsDone => Status != AssetStatus.Loading;
    public bool Succeeded => Status == AssetStatus.Succeeded;

    /// <summary>False once the handle has been released.</summary>
    public bool IsValid { get; internal set; } = true;

    internal abstract void Finish();
}

/// <inheritdoc/>
public sealed class AssetHandle<T> : AssetHandle where T : class
{
    private readonly Func<object?> _loader;

    internal AssetHandle(string address, Func<object?> loader) : base(address) => _loader = loader;

    private Action<AssetHandle<T>>? _completed;

    public T? Result { get; private set; }

    /// <summary>Raised once on the frame loop; at once when the handle is done already.</summary>
    public event Action<AssetHandle<T>>? Completed
    {
        add
        {
            if (IsDone) value?.Invoke(this);
            else _completed += value;
        }
        remove => _completed -= value;
    }

    internal override void Finish()
    {
        if (!IsValid || IsDone) return;
        try
        {
            Result = _loader() as T ?? throw new InvalidDataException($"'{Address}' holds no {typeof(T).Name}.");
            Status = AssetStatus.Succeeded;
        }
        catch (Exception error)
        {
            Error = error;
            Status = AssetStatus.Failed;
        }
        var listeners = _completed;
        _completed = null;
        Listeners.Tell(listeners, this);
    }
}

/// <summary>
/// Assets by address. The game tells once which loader stands behind an address; a load is answered at the start of the
/// next frame. Loads and releases are counted, so that a test can find a leak.
/// </summary>
public static class Assets
{
    private static readonly Dictionary<string, Func<object?>> Loaders = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, int> Held = new(StringComparer.Ordinal);

    /// <summary>Lets a test fail an address, or leave it hanging as long as the fault is there.</summary>
    public static Func<string, AssetFault>? Fault { get; set; }

    public static int Loads { get; private set; }
    public static int Releases { get; private set; }

    public static void Define(string address, Func<object?> loader) => Loaders[address] = loader;
    public static bool IsDefined(string address) => Loaders.ContainsKey(address);

    /// <summary>How many handles of an address are held now.</summary>
    public static int HandlesOf(string address) => Held.GetValueOrDefault(address);

    public static AssetHandle<T> Load<T>(string address) where T : class
    {
        var fault = Fault?.Invoke(address) ?? AssetFault.None;
        var handle = new AssetHandle<T>(address, fault == AssetFault.Fail || !Loaders.TryGetValue(address, out var loader)
            ? () => throw new FileNotFoundException($"There is no asset at '{address}'.")
            : loader);
        Loads++;
        Held[address] = Held.GetValueOrDefault(address) + 1;
        GameLoop.RunOnFrame(() => FinishUnlessHeld(handle));
        return handle;
    }

    private static void FinishUnlessHeld(AssetHandle handle)
    {
        if (Fault?.Invoke(handle.Address) == AssetFault.Hang) GameLoop.RunOnFrame(() => FinishUnlessHeld(handle));
        else handle.Finish();
    }

    public static void Release(AssetHandle? handle)
    {
        if (handle is not { IsValid: true }) return;
        handle.IsValid = false;
        Releases++;
        // What was loaded before everything was reset is no longer counted.
        if (Held.TryGetValue(handle.Address, out var held) && held > 0) Held[handle.Address] = held - 1;
    }

    internal static void Reset()
    {
        Loaders.Clear();
        Held.Clear();
        Fault = null;
        Loads = Releases = 0;
    }
}
