using vendrel;
using vendrel.links;

namespace Dunmere;

/// <summary>Explains something the first time it matters, and lets the battle wait meanwhile.</summary>
/// <param name="lesson">The name of its texts: "tutorial_" and the lesson, for the title with "_title" behind.</param>
/// <param name="icon">The picture that goes with them, from the icons.</param>
/// <param name="foe">The monster that faces the hero in the picture, for a lesson about fighting.</param>
public sealed class TutorialMenu(string lesson, string icon, string? foe = null) : Menu
{
    private BattlePause? _pause;
    private Popup _popup = null!;

    /// <summary>The number under which the lesson counts as learnt.</summary>
    public int tutorialCount;

    public bool recordTutorialProgress = true;

    /// <summary>Offers to tell the makers what the player thinks.</summary>
    public bool asksForReview;

    private BattlePause Pause => _pause ??= new BattlePause(this);

    public override void Show()
    {
        base.Show();
        _popup.Open();
        DataManager.instance?.Tutorial();
        Pause.Begin();
    }

    public override void Hide()
    {
        Pause.Cancel();
        base.Hide();
    }

    protected override SceneObject Layout()
    {
        var picture = new Showcase(Icons.Get(icon)).WithHero();
        return _popup = new Popup($"tutorial_{lesson}_title")
        {
            Content = new PopupPage(foe is null ? picture : picture.WithMonster(foe), new Label($"tutorial_{lesson}"),
                new Button("tutorial_review", BT_Review) { Width = 300, Active = asksForReview },
                new Button("ok", BT_Close) { Style = ButtonStyle.Pay, Width = 300 }),
        };
    }

    public void BT_Review()
    {
        DataManager.instance?.Click();
        LinksController.OpenConfiguredLink("review");
    }

    public void BT_Close()
    {
        if (!onScene) return;
        BT_CloseLevel();
        Pause.End();
    }

    /// <summary>Closes without letting the battle go on: for a lesson after which the battle is left.</summary>
    public void BT_CloseLevel()
    {
        if (!onScene) return;
        if (recordTutorialProgress) Logic.SetTutorial(tutorialCount, 1);
        DataManager.instance?.Click();
        Hide();
    }
}
