/*
 * Slides a panel of entries in over a shade and sends each press on to another menu. Settings,
 * help, comics and rating go through Leave, which closes this menu before it opens the next;
 * awards and score call SocialManager and leave this menu open. Layout builds the shade and the
 * panel that Show animates, and a press on the shade closes the menu just as the close button
 * does.
 */
using vendrel;

namespace Dunmere;

/// <summary>The menu at the side of the hub, for all that isn't about the hero.</summary>
public sealed class RigthSideMenu : Menu
{
    private const float Width = 500;

    private Widget _shade = null!, _panel = null!;

    public override void Show()
    {
        base.Show();
        // Start values are set first, so that each opening plays from the beginning: the shade
        // from clear to full in 0.15 seconds, the panel from an offset of its own width, 500, back
        // to none.
        _shade.Opacity = 0;
        _shade.FadeTo(1, 0.15f);
        _panel.Offset = new(Width, 0);
        _panel.MoveTo(default);
    }

    protected override SceneObject Layout() => new Widget("Side menu")
    {
        Children =
        {
            (_shade = new Pressing(BT_Close)
            {
                Children = { new Image { Colour = Palette.Shadow.WithAlpha(150), Anchor = Anchor.Stretch } },
            }),
            (_panel = new Panel
            {
                Anchor = Anchor.TopRight, Width = Width, Margin = 40, Children =
                {
                    new Column
                    {
                        Gap = 18, Align = Align.Stretch, Children =
                        {
                            Entry("side_settings", "settings", BT_Settings, static () => Menus?.settingsMenu is not null),
                            Entry("side_help", "help", BT_Help),
                            Entry("side_comics", "story", BT_Comics),
                            Entry("side_awards", "trophy", BT_Awards),
                            Entry("side_score", "podium", BT_Score),
                            Entry("side_rate", "rate", BT_Rate, note: static () => UpgraderMenu.instance is { HasSideNote: true } ? 1 : 0),
                            new Button("close", BT_Close) { Style = ButtonStyle.Danger, Name = "SideClose" },
                        },
                    },
                },
            }),
        },
    };

    /// <summary>
    /// Passes no follow-up, so Leave only clicks, hides and lets the dusk fall.
    /// </summary>
    public void BT_Close() => Leave(null);
    public void BT_Settings() => Leave(static menus => menus.settingsMenu?.Show());
    public void BT_Help() => Leave(static menus => menus.helpMenu.Show());
    public void BT_Comics() => Leave(static menus => menus.OpenComicsReplay());
    public void BT_Rate() => Leave(static menus => menus.rateMenu?.Show());

    public void BT_Awards()
    {
        DataManager.instance?.Click();
        SocialManager.instance.Alive()?.ShowAchievements();
    }

    public void BT_Score()
    {
        DataManager.instance?.Click();
        SocialManager.instance.Alive()?.ShowLeaderboard();
    }

    private static MenuManager? Menus => MenuManager.instance.Alive();

    /// <summary>
    /// The way out for entries that open another menu. This one is hidden before the follow-up
    /// runs, so the two are not opened over each other; without a living MenuManager the menu still
    /// closes and the follow-up is dropped.
    /// </summary>
    private void Leave(Action<MenuManager>? next)
    {
        DataManager.instance?.Click();
        Hide();
        Dusk.Fall();
        if (Menus is { } menus) next?.Invoke(menus);
    }

    private static Button Entry(string key, string icon, Action click, Func<bool>? isThere = null, Func<int>? note = null)
    {
        // Without a condition ShowWhen stays null, and without a note the badge is left untouched;
        // only the rating entry passes a note, which counts 1 or 0.
        var entry = new Button(key, click) { Icon = Icons.Get(icon), ShowWhen = isThere };
        if (note is not null) entry.Badge = note;
        return entry;
    }

    /// <summary>A place that closes the menu when it is pressed.</summary>
    private sealed class Pressing : Pressable
    {
        public Pressing(Action click)
        {
            Anchor = Anchor.Stretch;
            Click = click;
            Sound = "";
        }
    }
}
