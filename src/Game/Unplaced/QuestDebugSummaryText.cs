/*
 * Blanks its label when enabled, again at intervals while autoRefresh is set, and at a key press.
 */
using System.Collections;

namespace Dunmere;

/// <summary>A label for developers, which is kept empty.</summary>
public sealed class QuestDebugSummaryText : Component
{
    public Label? target;
    public bool autoRefresh = true, refreshOnKey = true;
    public float refreshInterval = 0.5f;
    public Key refreshKey = Key.D;

    /// <summary>
    /// A target set beforehand wins; if the object is no Label either, Clear does nothing.
    /// </summary>
    protected override void OnCreated() => target ??= Object as Label;

    protected override void OnEnabled() => StartRoutine(Refresh());

    protected override void OnFrame()
    {
        if (refreshOnKey && Input.WentDown(refreshKey)) Clear();
    }

    private IEnumerator Refresh()
    {
        // Clears once even when autoRefresh is off, and reads the flag anew after each wait.
        do
        {
            Clear();
            // An interval of 0 or less still waits 0.1 seconds.
            yield return Wait.Seconds(Math.Max(0.1f, refreshInterval));
        } while (autoRefresh);
    }

    private void Clear()
    {
        if (target is not null) target.Text = "";
    }
}
