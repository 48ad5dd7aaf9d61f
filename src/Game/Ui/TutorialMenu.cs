using vendrel;
using vendrel.links;

namespace Dunmere;

/// <summary>Explains something the first time it matters, and lets the battle wait meanwhile.</summary>
/// <param name="lesson">The name of its texts: "tutorial_" and the lesson, for the title with "_title" behind.</param>
/// <param name="icon">The picture that goes with them, from the icons.</param>
public sealed class TutorialMenu(string lesson, string icon) : Menu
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

    protected override SceneObject Layout() => _popup = new Popup($"tutorial_{lesson}_title")
    {
        Content = new Column
        {
            Gap = 30, Padding = (0, 18, 0, 0), Children =
            {
                new Inset { Width = 190, Height = 190, Radius = 40, Children = { new Image(Icons.Get(icon)) { Height = 136, Anchor = Anchor.Center } } },
                new Label($"tutorial_{lesson}") { Size = 32, Width = 640, Wraps = true, Align = Align.Center },
                new Row
                {
                    Gap = 28, Children =
                    {
                        new Button("tutorial_review", BT_Review) { Width = 260, Active = asksForReview },
                        new Button("ok", BT_Close) { Style = ButtonStyle.Pay, Width = 260 },
                    },
                },
            },
        },
    };

    public void BT_Review()
    {
        DataManager.instance?.Click();
        LinksController.OpenConfiguredLink("review");
    }

    public void BT_Close()
    {
        if (!onScene) return;
        if (recordTutorialProgress) Logic.SetTutorial(tutorialCount, 1);
        DataManager.instance?.Click();
        Hide();
        Pause.End();
    }
}
