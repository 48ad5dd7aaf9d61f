namespace Dunmere;

/// <summary>Tells the player that his progress can't be written: once, until a save has worked again.</summary>
public sealed class SaveWarning() : Notice("down", wrapsAt: 860)
{
    private const float ReadingSeconds = 12;

    private bool _isTold;

    protected override void OnFrame()
    {
        if (Prefs.Store.IsFailing == _isTold || !MenuManager.IsFirstInteractiveReady) return;
        _isTold = Prefs.Store.IsFailing;
        if (_isTold) Tell("save_failing", ReadingSeconds);
        else Withdraw();
    }
}
