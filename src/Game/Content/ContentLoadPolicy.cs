using System.Collections;

namespace Dunmere;

/// <summary>Waits with a limit. None of them tells how it ended: whoever waited looks at the thing itself.</summary>
public static class ContentLoadPolicy
{
    /// <summary>The longest that a single load is waited for.</summary>
    public const float OperationSeconds = 45;

    public static IEnumerator Wait(AssetHandle handle, Func<bool>? cancelled = null) =>
        WaitUntil(() => !handle.IsValid || handle.IsDone || cancelled?.Invoke() is true, OperationSeconds);

    public static IEnumerator WaitUntil(Func<bool> done, float seconds)
    {
        var deadline = ContentLoadingClock.Now + seconds;
        while (!done() && ContentLoadingClock.Now < deadline) yield return null;
    }

    public static IEnumerator Delay(float seconds, Func<bool> cancelled) => WaitUntil(cancelled, seconds);
}
