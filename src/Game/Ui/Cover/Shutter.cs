namespace Dunmere;

/// <summary>
/// The cover over the whole screen that hides every change of scene, and the host of the loading panel. The last request
/// wins, except that a cover on its way up to a callback can't be lifted.
/// </summary>
public sealed partial class Shutter : Component
{
    public bool startStateIsHidden;
    public float timeToHide = 0.5f, timeToShow = 0.5f;

    private bool _transitionPending;
    private ContentLoadingPanel? _contentPanel;
    private bool _contentCovered;
    private bool _previousBlocksInput, _previousInteractable;

    private Widget ScreenFade => (Widget)Object;

    /// <summary>Nothing can be seen behind the cover.</summary>
    public bool IsClosed => Object.Active && ScreenFade.Opacity == 1;

    protected override void OnCreated()
    {
        ScreenFade.Opacity = startStateIsHidden ? 0 : 1;
        Object.Children.Add(Layout());
    }

    /// <summary>While a battle loads, what is behind the cover is half gone and half there, and isn't worth its pixels.</summary>
    protected override void OnLateFrame()
    {
        if (Object is Canvas canvas) canvas.IsOpaque = MenuManager.instance is { IsLoadingBattle: true };
    }

    protected override void OnDestroyed() => CancelFade();

    /// <summary>Covers the screen and then calls back. A cover that comes up for a callback cannot be lifted before.</summary>
    public void Show(Action? onCompleted = null, float delay = 0)
    {
        ClearContentLoading();
        ShowLoading(false);
        CancelFade();
        Object.Active = true;
        ScreenFade.Opacity = 0;
        _transitionPending = onCompleted is not null;
        if (delay == 0) SoundManager.Play(Sounds.CurtainClose);
        FadeTo(1, timeToShow, delay, () =>
        {
            Housekeeping.EndScene();
            onCompleted?.Invoke();
        });
    }

    /// <summary>Uncovers the screen, <paramref name="delay"/> real seconds from now.</summary>
    public void Hide(float delay = 0, Action? beforeComplete = null, float delayBeforeStart = 0)
    {
        if (_transitionPending) return;
        ClearContentLoading();
        // What has come to be seen stays as long as the cover: it must not blink.
        if (Loading.Opacity <= 0) ShowLoading(false);
        CancelFade();
        beforeComplete?.Invoke();
        if (IsClosed)
        {
            SoundManager.Play(Sounds.CurtainOpen);
            // The old scene is gone, and nobody sees a long frame behind the cover.
            Housekeeping.Request();
        }
        if (Object.Active) FadeTo(0, timeToHide, delay > 0 ? delay : delayBeforeStart, () =>
        {
            Object.Active = false;
            ShowLoading(false);
        });
    }

    /// <summary>Covers the screen at once with the loading panel; with a way to retry, the panel says that loading failed.</summary>
    public void ShowContentLoading(Action? retry = null, Action? giveUp = null)
    {
        if (!_contentCovered) (_previousBlocksInput, _previousInteractable) = (ScreenFade.BlocksInput, ScreenFade.Interactable);
        _contentCovered = true;
        if (!_transitionPending) CancelFade();
        Object.Active = true;
        ScreenFade.Opacity = 1;
        ScreenFade.BlocksInput = ScreenFade.Interactable = true;
        if (_contentPanel is null)
        {
            _contentPanel = new ContentLoadingPanel();
            Object.Children.Add(new Widget("Content loading") { Components = { _contentPanel } });
            // The sign that something is going on stands before the panel.
            Loading.SetAsLastSibling();
        }
        _contentPanel.Show(retry, giveUp);
        ShowLoading(retry is null);
    }

    public void ClearContentLoading()
    {
        _contentPanel?.Clear();
        if (!_contentCovered) return;
        (ScreenFade.BlocksInput, ScreenFade.Interactable) = (_previousBlocksInput, _previousInteractable);
        _contentCovered = false;
    }

    private void FadeTo(float opacity, float seconds, float delay, Action? completed) =>
        ScreenFade.FadeTo(opacity, seconds).After(delay).Then(() =>
        {
            _transitionPending = false;
            completed?.Invoke();
        });

    private void CancelFade()
    {
        Tween.Cancel(Object, TweenChannel.Opacity);
        _transitionPending = false;
    }
}
