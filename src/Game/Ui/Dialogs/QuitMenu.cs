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
        Content = new PopupPage(new Showcase().WithHero().WithMonster("hopper", 0.47f).WithMonster("grunt", 0.66f).WithMonster("archer", 0.87f), new Label("quit_body"),
            new Button("quit_yes", BT_Quit) { Style = ButtonStyle.Danger, Width = 300 },
            new Button("quit_no", BT_Close) { Style = ButtonStyle.Pay, Width = 300 }),
    };

    public void BT_Quit()
    {
        DataManager.instance?.Click();
        AppState.RequestQuit();
    }

    public void BT_Close()
    {
        if (!onScene) return;
        DataManager.instance?.Click();
        Hide();
        _pause.End();
    }
}
