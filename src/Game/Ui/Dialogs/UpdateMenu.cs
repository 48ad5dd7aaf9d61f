namespace Dunmere;

/// <summary>Asks the player to get the newest version of the game. A forced update has no "later".</summary>
public sealed class UpdateMenu : PopupMenu
{
    private readonly Label _body = new();
    private readonly Button _later;
    private Action? _onUpdate;
    private Action? _onLater;

    public UpdateMenu() : base("", hasCross: false) => _later = new Button("updateLater", BT_Later) { Width = 280 };

    public string TitleKey => Frame.Panel.Title ?? "";
    public bool ShowsLater => _later.Active;

    /// <summary>Sets the prompt up without showing it.</summary>
    public void Configure(string titleKey, string bodyKey, bool showLater, Action? onUpdate, Action? onLater)
    {
        (Frame.Panel.Title, _body.Key, _later.Active) = (titleKey, bodyKey, showLater);
        _onUpdate = onUpdate;
        _onLater = showLater ? onLater : null;
    }

    protected override Widget Content() => new PopupPage(new Showcase(Icons.Get("chest")).WithHero(), _body,
        _later,
        new Button("updateOk", BT_Update) { Style = ButtonStyle.Pay, Width = 360 });

    /// <summary>Opens the store. The prompt stays, since the player may come back without the update.</summary>
    public void BT_Update()
    {
        DataManager.instance?.Click();
        _onUpdate?.Invoke();
    }

    public void BT_Later()
    {
        DataManager.instance?.Click();
        Hide();
        _onLater?.Invoke();
    }
}
