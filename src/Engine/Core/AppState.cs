namespace Engine;

/// <summary>
/// Whether the player is looking at the game. A window without focus is not focused, a minimised one is paused,
/// and so is one that the player has left for a link that the game opened.
/// Saving on pause, focus loss and quit hangs on these events.
/// </summary>
public static class AppState
{
    private static bool _expectsDeparture, _hasDeparted;

    public static event Action<bool>? PauseChanged;
    public static event Action<bool>? FocusChanged;
    public static event Action? Quitting;

    public static bool IsPaused { get; private set; }
    public static bool HasFocus { get; private set; } = true;
    public static bool IsForeground => HasFocus && !IsPaused;

    /// <summary>What runs now would go on without the player, and perhaps be lost: it stands still until he is back.</summary>
    public static bool WaitsForPlayer { get; set; }

    /// <summary>No frame is stepped and no clock moves, but nobody is told of a pause.</summary>
    public static bool StandsStill => WaitsForPlayer && !HasFocus;

    public static bool QuitRequested { get; private set; }

    public static void SetPaused(bool paused)
    {
        if (IsPaused == paused) return;
        IsPaused = paused;
        GameLoop.Notify(c => c.DispatchPause(paused));
        Listeners.Tell(PauseChanged, paused);
        if (paused) Prefs.Save();
    }

    public static void SetFocus(bool focus)
    {
        if (HasFocus == focus) return;
        HasFocus = focus;
        GameLoop.Notify(c => c.DispatchFocus(focus));
        Listeners.Tell(FocusChanged, focus);
        if (!focus) Prefs.Save();
        if (focus ? !_hasDeparted : !_expectsDeparture) return;
        (_expectsDeparture, _hasDeparted) = (false, !focus);
        SetPaused(!focus);
    }

    /// <summary>The next loss of the focus is a pause, until the focus is back.</summary>
    internal static void ExpectDeparture() => _expectsDeparture = true;

    /// <summary>Asks the program to end after this frame.</summary>
    public static void RequestQuit() => QuitRequested = true;

    /// <summary>Tells everybody that the program ends, takes the scenes down and saves. The host calls it once.</summary>
    public static void Quit(bool unloadsScenes = true)
    {
        GameLoop.Notify(c => c.DispatchQuit());
        Listeners.Tell(Quitting);
        if (unloadsScenes) Scenes.UnloadEverything();
        Prefs.SaveNow();
        DurableFile.WaitForDisk();
    }

    internal static void Reset()
    {
        PauseChanged = null;
        FocusChanged = null;
        Quitting = null;
        IsPaused = WaitsForPlayer = _expectsDeparture = _hasDeparted = false;
        HasFocus = true;
        QuitRequested = false;
    }
}
