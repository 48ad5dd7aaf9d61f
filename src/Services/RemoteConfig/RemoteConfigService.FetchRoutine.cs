/*
 * Runs a provider's fetch across frames, as the stepwise counterpart of Fetch. FetchRoutine raises
 * the in-progress flag that both share and steps a ProviderRun until it has nothing left to wait
 * for. The run ends in Finish, in Fail or, when the caller disposes the routine early, in a
 * cancellation. Providers without a routine are fetched at once.
 */
using System.Collections;
using vendrel.core;

namespace vendrel.remoteconfig;

public sealed partial class RemoteConfigService
{
    /// <summary>
    /// One fetch over several frames. Waits for a running fetch instead of starting a second one. Disposed early, it
    /// abandons the fetch.
    /// </summary>
    public IEnumerator FetchRoutine()
    {
        if (!IsInitialized) Initialize();
        // Initialize swallows the provider's exceptions, so only this second check tells that it
        // failed.
        if (!IsInitialized) yield break;
        if (_fetchInProgress)
        {
            while (_fetchInProgress) yield return null;
            yield break;
        }
        if (_provider is not IRemoteConfigCoroutineProvider stepwise)
        {
            Fetch();
            yield break;
        }
        _fetchInProgress = true;
        ReadyState = RemoteConfigReadyState.Fetching;
        var run = new ProviderRun(this, stepwise);
        try
        {
            while (run.Step()) yield return run.Current;
        }
        finally
        {
            // Cleans up before the flag falls, so a Fetch called from within the cleanup returns
            // the last result instead of starting anew.
            run.End();
            _fetchInProgress = false;
        }
    }

    private void Fail(Exception error)
    {
        // Finish turns the Failed status into ReadyWithDefaults, since the defaults can still
        // answer.
        Finish(RemoteConfigFetchResult.Failed("Coroutine provider fetch failed."));
        Report(VendrelDiagnosticSeverity.Error, "Remote config coroutine fetch failed.", Describe(error));
    }

    /// <summary>Drives the provider's routine and those within it, the innermost first, and cleans up after them.</summary>
    private sealed class ProviderRun(RemoteConfigService service, IRemoteConfigCoroutineProvider provider)
    {
        private readonly Stack<IEnumerator> _chain = new();
        private bool _started;
        private bool _failed;
        private bool _completed;

        /// <summary>What the innermost routine waits for.</summary>
        public object? Current { get; private set; }

        public bool Step()
        {
            try
            {
                // The provider is asked for its routine only on the first step. If it gives null,
                // the chain stays empty and its last result is taken at once.
                if (!_started && provider.FetchRoutine() is { } first) _chain.Push(first);
                _started = true;
                while (_chain.TryPeek(out var top))
                {
                    // A finished routine leaves the chain before it is disposed, so End cannot
                    // dispose it again. Its parent resumes within the same step.
                    if (!top.MoveNext())
                    {
                        (_chain.Pop() as IDisposable)?.Dispose();
                        continue;
                    }
                    if (top.Current is IEnumerator inner)
                    {
                        // A yielded routine is entered without a frame in between. If A yields B
                        // and B yields null, one Step pushes B and hands out that null.
                        _chain.Push(inner);
                        continue;
                    }
                    Current = top.Current;
                    return true;
                }
                service.Finish(provider.LastFetchResult);
                _completed = true;
            }
            catch (Exception error)
            {
                _failed = true;
                service.Fail(error);
            }
            return false;
        }

        public void End()
        {
            // After a normal end the chain is empty and the result is stored. The rest serves
            // failure and early disposal.
            if (_completed) return;
            Exception? error = null;
            if (provider is IRemoteConfigCancelableProvider cancelable) Try(cancelable.CancelFetch);
            while (_chain.TryPop(out var routine)) Try(() => (routine as IDisposable)?.Dispose());
            // The failure that stopped the run is already reported, so errors of the cleanup are
            // dropped.
            if (_failed) return;
            if (error is not null)
            {
                service.Fail(error);
                return;
            }
            service.Finish(RemoteConfigFetchResult.Failed("Coroutine provider fetch cancelled."));
            service.Report(VendrelDiagnosticSeverity.Warning, "Remote config coroutine fetch cancelled.", "status=cancelled");

            void Try(Action action)
            {
                try
                {
                    action();
                }
                catch (Exception raised)
                {
                    // Only the first error is kept, and catching it lets the remaining routines
                    // still be disposed.
                    error ??= raised;
                }
            }
        }
    }
}
