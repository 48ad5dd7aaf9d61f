using System.Collections;

namespace Dunmere;

/// <summary>
/// The two-phase exchange of battle content. A lease is prepared while the old content is still in use, becomes current
/// just before the battle scene loads, and then either stays (commit) or makes room for the old one again (rollback).
/// </summary>
/// <param name="what">The runtime's name in the log.</param>
/// <param name="awaiting">Says that an earlier activation is still open.</param>
/// <param name="notPrepared">Says that a key was not prepared.</param>
public sealed class ContentSlots<TKey, TLease>(string what, string awaiting, Func<TKey, string> notPrepared)
    where TLease : ContentLease<TKey>
{
    private TLease? _previous;
    private bool _awaitsCommit;

    /// <summary>The content that the game reads.</summary>
    public TLease? Current { get; private set; }

    /// <summary>What is being prepared, or is prepared and not yet in use.</summary>
    public TLease? Pending { get; private set; }

    public string? LastError { get; set; }

    /// <summary>Runs when a commit or a rollback has settled what is current, before the other lease is released.</summary>
    public Action? Settled { get; init; }

    public bool IsCurrent(TKey key) => Has(Current, key) && Current!.IsReady;
    public bool IsPreparedOrCurrent(TKey key) => IsCurrent(key) || IsPrepared(key);

    /// <summary>
    /// Fills the pending slot. <paramref name="load"/> starts and awaits the loads of the lease; it ends early when
    /// <see cref="IsWanted"/> says no, and reports what is wrong through <see cref="Fail(TLease, string, AssetHandle?)"/>.
    /// </summary>
    /// <param name="serves">Where the key doesn't say all: whether a lease of that key holds what is asked for.</param>
    public IEnumerator Prepare(TKey key, Func<TLease> create, Func<TLease, IEnumerator> load, Func<TLease, bool>? serves = null)
    {
        LastError = null;
        if (IsCurrent(key) && serves?.Invoke(Current!) is not false)
        {
            Cancel();
            yield break;
        }
        if (Has(Pending, key) && serves?.Invoke(Pending!) is not false)
        {
            var joined = Pending!;
            while (Pending == joined && !joined.IsReady) yield return null;
            yield break;
        }
        Cancel();
        var lease = Pending = create();
        try
        {
            yield return load(lease);
            if (!IsWanted(lease)) yield break;
            lease.IsReady = true;
            LastError = null;
        }
        finally
        {
            // Also reached when the preparation is given up half way: a lease that nobody completes must not be joined.
            if (Pending == lease && !lease.IsReady) Cancel();
        }
    }

    /// <summary>The lease is still the one to be prepared, and nothing has gone wrong with it.</summary>
    public bool IsWanted(TLease lease) => Pending == lease && !lease.HasFailed;

    /// <summary>Waits for a load of the lease. If it did not succeed, the lease has failed with the message.</summary>
    public IEnumerator Await(TLease lease, AssetHandle handle, string failure)
    {
        yield return ContentLoadPolicy.Wait(handle);
        if (IsWanted(lease) && !handle.Succeeded) Fail(lease, failure, handle);
    }

    public void Fail(TLease lease, string message, AssetHandle? cause = null)
    {
        lease.HasFailed = true;
        Fail(message, cause?.Error);
    }

    /// <summary>Keeps and logs the reason; the answer of a refused operation.</summary>
    public bool Fail(string message, Exception? cause = null)
    {
        LastError = cause is null ? message : $"{message} {cause.Message}";
        Log.Error($"[{what}] {LastError}");
        return false;
    }

    public bool Activate(TKey key)
    {
        if (IsCurrent(key)) return true;
        if (!IsPrepared(key)) return Fail(notPrepared(key));
        if (_previous is not null) return Fail(awaiting);
        (_previous, Current, Pending) = (Current, Pending, null);
        _awaitsCommit = true;
        return true;
    }

    public bool Commit(TKey key)
    {
        if (!IsCurrent(key)) return false;
        Settle(dropped: _previous);
        LastError = null;
        return true;
    }

    /// <summary>Puts the old content back; without an open activation it only drops what is pending.</summary>
    public void Rollback(TKey key)
    {
        if (!_awaitsCommit || !IsCurrent(key))
        {
            Cancel();
            return;
        }
        var dropped = Current;
        Current = _previous;
        Settle(dropped);
    }

    public void Cancel()
    {
        var dropped = Pending;
        Pending = null;
        dropped?.Release();
    }

    public void ReleaseAll()
    {
        Cancel();
        var (previous, current) = (_previous, Current);
        _previous = Current = null;
        _awaitsCommit = false;
        previous?.Release();
        current?.Release();
    }

    private void Settle(TLease? dropped)
    {
        _previous = null;
        _awaitsCommit = false;
        Settled?.Invoke();
        dropped?.Release();
    }

    private bool IsPrepared(TKey key) => Has(Pending, key) && Pending!.IsReady;

    private static bool Has(TLease? lease, TKey key) => lease is not null && EqualityComparer<TKey>.Default.Equals(lease.Key, key);
}
