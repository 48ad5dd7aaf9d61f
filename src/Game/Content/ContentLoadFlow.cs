using System.Collections;

namespace Dunmere;

/// <summary>
/// Runs one step of loading until its content is there: three attempts with growing pauses, then the player decides
/// when to try again. It never gives up by itself.
/// </summary>
public sealed class ContentLoadFlow
{
    private const int AutomaticAttempts = 3;

    private bool _retryRequested;

    /// <summary>Attempts since the start, or since the player last asked for another try.</summary>
    public int Attempts { get; private set; }

    public bool WaitingForRetry { get; private set; }

    /// <summary>Ends when the content is ready or no longer wanted.</summary>
    /// <param name="prepare">Makes a fresh loading routine for each attempt.</param>
    /// <param name="present">Gets the number of the attempt and, once the player has to decide, the way to try again.</param>
    /// <param name="delay">The pause after that many failed attempts.</param>
    /// <param name="discard">Throws half-loaded content away; may come twice in a row.</param>
    public IEnumerator Run(Func<IEnumerator?> prepare, Func<bool> ready, Func<bool> cancelled, Action<int, Action?> present,
        Func<float, IEnumerator> delay, Action? discard, Func<double>? now, float attemptSeconds)
    {
        now ??= static () => ContentLoadingClock.Now;
        try
        {
            while (!cancelled() && !ready())
            {
                var completed = false;
                present(++Attempts, null);
                yield return Execute(prepare, cancelled, now, attemptSeconds, () => completed = true);
                if (!cancelled() && completed && ready()) yield break;

                discard?.Invoke();
                if (cancelled()) yield break;
                if (Attempts < AutomaticAttempts)
                {
                    yield return delay(Attempts);
                    continue;
                }
                (WaitingForRetry, _retryRequested) = (true, false);
                present(Attempts, Retry);
                while (!cancelled() && !_retryRequested) yield return null;
                (WaitingForRetry, Attempts) = (false, 0);
            }
        }
        finally
        {
            WaitingForRetry = false;
            if (cancelled()) discard?.Invoke();
        }
    }

    public void Retry()
    {
        if (!WaitingForRetry) return;
        WaitingForRetry = false;
        _retryRequested = true;
    }

    /// <summary>
    /// One attempt. It drives nested routines itself, so that all of them can be cancelled and timed out as one.
    /// <paramref name="completed"/> is called when the work came to its own end in time.
    /// </summary>
    public static IEnumerator Execute(Func<IEnumerator?> prepare, Func<bool> cancelled, Func<double> now, float seconds, Action completed)
    {
        var deadline = now() + seconds;
        var work = new Stack<IEnumerator?>();
        Exception? failure = null;
        try
        {
            try
            {
                work.Push(prepare());
            }
            catch (Exception error)
            {
                failure = error;
            }
            while (failure is null && work.Count > 0 && !cancelled() && now() < deadline)
            {
                object? wait;
                try
                {
                    var top = work.Peek();
                    if (top is null || !top.MoveNext())
                    {
                        Dispose(work.Pop());
                        continue;
                    }
                    wait = top.Current;
                }
                catch (Exception error)
                {
                    failure = error;
                    break;
                }
                if (wait is IEnumerator inner) work.Push(inner);
                else if (wait is IOperation operation and not Routine)
                    work.Push(ContentLoadPolicy.WaitUntil(() => operation.IsDone || cancelled(), ContentLoadPolicy.OperationSeconds));
                else yield return wait;
            }
            if (failure is null && work.Count == 0 && !cancelled()) completed();
        }
        finally
        {
            while (work.TryPop(out var routine)) Dispose(routine);
            if (failure is not null) Log.Error($"[ContentLoading] Attempt failed: {failure.Message}", failure);
        }
    }

    public static void Dispose(IEnumerator? routine)
    {
        try
        {
            (routine as IDisposable)?.Dispose();
        }
        catch (Exception error)
        {
            Log.Error(error);
        }
    }
}
