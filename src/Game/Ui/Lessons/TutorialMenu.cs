using vendrel.links;

namespace Dunmere;

/// <summary>Explains something the first time it matters, and lets the battle wait meanwhile.</summary>
/// <param name="lesson">The name of its texts: "tutorial_" and the lesson, for the title with "_title" behind.</param>
/// <param name="setUp">Makes the picture that acts the lesson out.</param>
public sealed class TutorialMenu(string lesson, Func<LessonStage> setUp)
    : PopupMenu($"tutorial_{lesson}_title", hasCross: false, pausesBattle: true)
{
    /// <summary>The number under which the lesson counts as learnt.</summary>
    public int tutorialCount;

    public bool recordTutorialProgress = true;

    /// <summary>Offers to tell the makers what the player thinks.</summary>
    public bool asksForReview;

    private LessonStage? _stage;

    public override void Show()
    {
        base.Show();
        _stage?.Skit.Rewind();
        DataManager.instance?.Tutorial();
    }

    protected override Widget Content()
    {
        _stage = setUp();
        return new PopupPage(_stage.Picture, new Label($"tutorial_{lesson}"),
            new Button("tutorial_review", BT_Review) { Width = 300, Active = asksForReview },
            new Button("ok", BT_Close) { Style = ButtonStyle.Pay, Width = 300 });
    }

    public void BT_Review()
    {
        DataManager.instance?.Click();
        LinksController.OpenConfiguredLink("review");
    }

    public override void BT_Close()
    {
        Record();
        base.BT_Close();
    }

    /// <summary>Closes without letting the battle go on: for a lesson after which the battle is left.</summary>
    public void BT_CloseLevel()
    {
        if (!onScene) return;
        Record();
        DataManager.instance?.Click();
        Hide();
    }

    private void Record()
    {
        if (onScene && recordTutorialProgress) Logic.SetTutorial(tutorialCount, 1);
    }
}
