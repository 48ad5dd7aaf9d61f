/*
 * Sends focus, pause and quit changes through AppState to a component that writes each into the
 * preferences, while a store notes the whole diary at every save. This shows both what was told
 * and when it was saved.
 */
namespace Engine.Tests;

public sealed class AppStateTests : EngineTest
{
    [Fact]
    public void Each_change_is_told_once_and_what_the_listeners_write_is_saved()
    {
        var store = new NotingStore(Seen);
        Prefs.Store = store;
        var kept = new SceneObject { Components = { new Diary() } };
        Open(kept);
        Scenes.Keep(kept);

        AppState.SetFocus(false);
        AppState.SetFocus(false);
        AppState.SetPaused(true);
        AppState.SetPaused(true);
        AppState.SetPaused(false);
        AppState.SetFocus(true);
        AppState.Quit();

        // Three entries mean three saves: at the loss of focus, at the pause and at the end. The
        // return is written but saved only with the quit, and OnDisabled still runs before that
        // last save.
        Assert.Equal(["focus False;", "focus False;pause True;", "focus False;pause True;pause False;focus True;quit;disabled;"], Seen);
    }

    private sealed class Diary : Component
    {
        protected override void OnFocusChanged(bool focus) => Write($"focus {focus}");
        protected override void OnPauseChanged(bool paused) => Write($"pause {paused}");
        protected override void OnQuit() => Write("quit");
        protected override void OnDisabled() => Write("disabled");

        private static void Write(string entry) => Prefs.SetString("diary", $"{Prefs.GetString("diary")}{entry};");
    }

    private sealed class NotingStore(List<string> saved) : PreferenceStore
    {
        protected override bool Persist()
        {
            saved.Add(GetString("diary"));
            return true;
        }
    }
}
