/*
 * Asks whether to quit, and holds the fighters still meanwhile through its BattlePause. Show
 * starts the pause, Hide cancels one that hasn't begun yet, and BT_Close, shared by the cross and
 * the "no" button, also lets the battle go on.
 */
using vendrel;

namespace Dunmere;

/// <summary>Asks before the game ends.</summary>
public sealed class QuitMenu : Menu
{
    private readonly BattlePause _pause;
    private Popup _popup = null!;

    public QuitMenu() => _pause = new BattlePause(this);

    public override void Show()
    {
        // Must come before Open, since _popup is null until Layout has run.
        base.Show();
        _popup.Open();
        _pause.Begin();
    }

    public override void Hide()
    {
        _pause.Cancel();
        base.Hide();
    }

    protected override SceneObject Layout() => _popup = new Popup("quit_title", BT_Close)
    {
        Content = new Column
        {
            Gap = 40, Padding = (0, 18, 0, 0), Children =
            {
                new Label("quit_body") { Size = 32, Colour = Palette.QuietText },
                new Row
                {
                    Gap = 28, Children =
                    {
                        new Button("quit_yes", BT_Quit) { Style = ButtonStyle.Danger, Width = 260 },
                        new Button("quit_no", BT_Close) { Style = ButtonStyle.Pay, Width = 260 },
                    },
                },
            },
        },
    };

    public void BT_Quit()
    {
        DataManager.instance?.Click();
        AppState.RequestQuit();
    }

    public void BT_Close()
    {
        // A press on a dialog that is already closed must not click or end the pause again.
        if (!onScene) return;
        DataManager.instance?.Click();
        Hide();
        _pause.End();
    }
}
