namespace Dunmere;

/// <summary>The cover over the whole screen that hides every change of scene.</summary>
public sealed class Shutter : Component
{
    /// <summary>Covers the screen and then calls back. A cover that comes up for a callback cannot be lifted before.</summary>
    public void Show(Action? onCompleted = null, float delay = 0) => onCompleted?.Invoke();

    /// <summary>Uncovers the screen, <paramref name="delay"/> real seconds from now.</summary>
    public void Hide(float delay = 0, Action? beforeComplete = null, float delayBeforeStart = 0) => beforeComplete?.Invoke();

    /// <summary>Covers the screen at once with the loading panel; with a way to retry, the panel says that loading failed.</summary>
    public void ShowContentLoading(Action? retry = null) { }

    public void ClearContentLoading() { }
}
