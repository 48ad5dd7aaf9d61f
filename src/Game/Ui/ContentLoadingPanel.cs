namespace Dunmere;

/// <summary>
/// What the player sees on the cover while content loads: on the web a line of phrases in turn, everywhere else nothing
/// but the cover. Once loading has failed for good, it asks for another try.
/// </summary>
public sealed class ContentLoadingPanel : Component
{
    private Action? _retry;
    private bool _failed;
    private Widget _copy = null!;
    private Button _retryButton = null!;

    /// <summary>Shows the loading state, or with an action the failed state whose button runs it.</summary>
    public void Show(Action? retry)
    {
        Object.Active = true;
        _retry = retry;
        _failed = retry is not null;
        _copy.Active = _failed;
        _retryButton.Interactable = _failed;
    }

    public void Clear()
    {
        _retry = null;
        Object.Active = false;
    }

    protected override void OnCreated()
    {
        ((Widget)Object).BlocksInput = true;
        _retryButton = new Button("contentLoadRetry", Retry) { Name = "Retry" };
        Object.Children.Add(_copy = new Column("Loading copy")
        {
            Active = false, Pack = Align.Center, Gap = 28,
            Children = { new Label("contentLoadFailed") { Size = new(56, true) }, new Label("contentLoadTryAgain") { Size = 34 }, _retryButton },
        });
    }

    private void Retry()
    {
        var retry = _retry;
        _retry = null;
        _retryButton.Interactable = false;
        retry?.Invoke();
    }
}
