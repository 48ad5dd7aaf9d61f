/*
 * Shows an update prompt whose texts, buttons and callbacks the caller sets. Configure should come
 * before the menu is shown, since until then the labels have no keys and both callbacks are null.
 * An update press leaves the prompt standing, a later press takes it down.
 */
using SkiaSharp;
using vendrel;

namespace Dunmere;

/// <summary>Asks the player to get the newest version of the game. A forced update has no "later".</summary>
public sealed class UpdateMenu : Menu
{
    /// <summary>
    /// The labels and the later button are made with the menu, not in Layout, so Configure and the
    /// properties below can use them whether or not the layout has been built.
    /// </summary>
    private readonly Label _title = new() { Size = TextSize.Title };
    private readonly Label _body = new() { Size = 32, Wraps = true, Width = 620, Align = Align.Center, Colour = Palette.QuietText };
    private readonly Button _later;
    private Action? _onUpdate;
    private Action? _onLater;

    public UpdateMenu() => _later = new Button("updateLater", BT_Later) { Width = 250 };

    /// <summary>
    /// Null keys read as empty text, as before the first Configure.
    /// </summary>
    public string TitleKey => _title.Key ?? "";
    public string BodyKey => _body.Key ?? "";
    public bool ShowsLater => _later.Active;

    /// <summary>Sets the prompt up without showing it.</summary>
    public void Configure(string titleKey, string bodyKey, bool showLater, Action? onUpdate, Action? onLater)
    {
        (_title.Key, _body.Key, _later.Active) = (titleKey, bodyKey, showLater);
        _onUpdate = onUpdate;
        // A forced update drops the callback as well as the button, so even a direct call of
        // BT_Later can't run it. Each Configure replaces both callbacks of the one before.
        _onLater = showLater ? onLater : null;
    }

    protected override SceneObject Layout() => new Image
    {
        Name = "Update", Colour = Palette.Shadow.WithAlpha(170), Anchor = Anchor.Stretch, BlocksInput = true,
        Children =
        {
            new Panel
            {
                Anchor = Anchor.Center, Padding = (48, 40),
                Children =
                {
                    new Column
                    {
                        Gap = 28,
                        Children =
                        {
                            new Image { Sprite = ArtLibrary.Sprite("icons/up"), Height = 112 },
                            _title,
                            _body,
                            new Row { Gap = 24, Margin = (0, 12, 0, 0), Children = { _later, new Button("updateOk", BT_Update) { Style = ButtonStyle.Pay, Width = 320 } } },
                        },
                    },
                },
            },
        },
    };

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
        // Runs after Hide, so the callback finds the prompt closed and whatever it opens is not
        // hidden along with it.
        _onLater?.Invoke();
    }
}
