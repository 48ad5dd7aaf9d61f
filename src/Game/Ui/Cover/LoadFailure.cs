namespace Dunmere;

/// <summary>Tells on the cover that loading has failed, and takes one answer. It can be read before any language has loaded.</summary>
internal sealed class LoadFailure : Widget
{
    private readonly BannerPanel _panel;
    private readonly Button _retry, _back;

    /// <param name="giveUp">None where the game can't go on without what has failed.</param>
    public LoadFailure(Action retry, Action? giveUp)
    {
        Anchor = Anchor.Stretch;
        _retry = new Button { Name = "Retry", Style = ButtonStyle.Pay, Width = 380, Click = () => Answer(retry) };
        _back = new Button { Name = "GiveUp", Width = 280, Active = giveUp is not null, Click = () => Answer(giveUp) };
        var advice = new Label(static () => Platform.IsWeb
            ? ContentLoadingPanel.Translate("contentLoadConnection", "Check your connection and try again.")
            : ContentLoadingPanel.Translate("contentLoadTryAgain", "Please try again."));
        // No hero here: it may be his clothes that did not load.
        var roadblock = new Showcase().WithMonster("bramble", 0.22f).WithMonster("grunt", 0.52f).WithMonster("bramble", 0.81f);
        Children.Add(_panel = new BannerPanel { Anchor = Anchor.Center, Children = { new PopupPage(roadblock, advice, _back, _retry) } });
    }

    protected override void OnRefresh()
    {
        _panel.TitleText = ContentLoadingPanel.Translate("contentLoadFailed", "Unable to load");
        _retry.Text = ContentLoadingPanel.Translate("contentLoadRetry", "Retry");
        _back.Text = ContentLoadingPanel.Translate("contentLoadBack", "Back");
    }

    private void Answer(Action? answer)
    {
        _retry.Interactable = _back.Interactable = false;
        answer?.Invoke();
    }
}
