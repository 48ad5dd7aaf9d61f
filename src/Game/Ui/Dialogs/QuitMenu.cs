/*
 * Shows the question with two buttons: "no" closes the menu, while "yes" goes through BT_Quit,
 * which only requests the end from AppState and does not close the menu itself.
 */
namespace Dunmere;

/// <summary>Asks before the game ends.</summary>
public sealed class QuitMenu() : PopupMenu("quit_title", pausesBattle: true)
{
    protected override Widget Content() => new PopupPage(
        new Showcase().WithHero().WithMonster("hopper", 0.47f).WithMonster("grunt", 0.66f).WithMonster("archer", 0.87f),
        new Label("quit_body"),
        new Button("quit_yes", BT_Quit) { Style = ButtonStyle.Danger, Width = 300 },
        new Button("quit_no", BT_Close) { Style = ButtonStyle.Pay, Width = 300 });

    public void BT_Quit()
    {
        DataManager.instance?.Click();
        AppState.RequestQuit();
    }
}
