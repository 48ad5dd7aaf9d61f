using System.Collections;

namespace Dunmere;

/// <summary>
/// Redraws slots when it is asked to. However often that happens while a pass runs, one more pass follows. What a hidden
/// refresher was asked for is made up for when it is shown.
/// </summary>
public abstract class SlotRefresher : Component
{
    private Routine? _refreshRoutine;

    /// <summary>A refresh was asked for and has not begun.</summary>
    protected bool IsPending { get; set; }

    public void ManualUpdate()
    {
        IsPending = true;
        TryStartRefresh();
    }

    protected override void OnEnabled() => TryStartRefresh();

    protected override void OnDisabled()
    {
        if (_refreshRoutine is null) return;
        _refreshRoutine.Stop();
        _refreshRoutine = null;
        IsPending = true;
    }

    /// <summary>One pass: waits for the art, then draws.</summary>
    protected abstract IEnumerator C_ManualUpdate(DataManager data);

    private void TryStartRefresh()
    {
        if (!IsActiveAndEnabled || !IsPending || _refreshRoutine is not null) return;
        var routine = StartRoutine(C_RefreshLoop());
        // The first pass may have ended within the call.
        _refreshRoutine = routine.IsDone ? null : routine;
    }

    private IEnumerator C_RefreshLoop()
    {
        while (IsPending)
        {
            if (DataManager.instance is not { } data)
            {
                yield return null;
                continue;
            }
            IsPending = false;
            yield return C_ManualUpdate(data);
        }
        _refreshRoutine = null;
    }
}
