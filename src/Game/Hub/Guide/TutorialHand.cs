using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>A hand that points at what comes next. Its place on the widget that it hangs on is the tip of its finger.</summary>
public sealed class TutorialHand : Widget
{
    // The numbers under which the save knows the hands: those that are done, and those that follow something else.
    public const int PlayHand = 1, LevelUpHand = 2, WearHand = 3, DrinkHand = 5;
    public const int PlayAfterLevelUp = 1, PlayAfterWearing = 2, BrewHand = 4, SpoilHand = 6, SkillHand = 7;

    /// <summary>Done with this tutorial, the hand is gone.</summary>
    public int tutorialId;

    /// <summary>1 in this tutorial's entry shows the hand, 2 hides it for good.</summary>
    public int tutorialAfterId;

    /// <summary>The progress step at which the hand comes by itself; without one, at any.</summary>
    public int? tutorialStep;

    /// <summary>The hand has nothing to show, whatever the save says.</summary>
    public Func<bool>? WaitsWhile { get; init; }

    /// <summary>Points down from above, where there is no room below.</summary>
    public bool IsAbove { get; set; }

    /// <summary>Comes from the left, where on the right it would hide what belongs to the place.</summary>
    public bool IsLeft { get; set; }

    public TutorialHand()
    {
        IgnoresInput = true;
        InLayout = false;
        Pivot = Vector2.Zero;
    }

    /// <summary>Looks up whether the hand is wanted now.</summary>
    public void Check() => Active = WaitsWhile?.Invoke() is not true && Logic.GetTutorialHandAfter(tutorialAfterId) switch
    {
        1 => true,
        2 => false,
        _ => Logic.GetTutorialHand(tutorialId) != 1 && (tutorialStep ?? Logic.Step) == Logic.Step,
    };

    protected override void OnDraw(SKCanvas canvas)
    {
        var push = 16 * Ease.Bump((float)(Clock.RealTime * 1.3 % 1));
        canvas.Save();
        canvas.Scale(IsLeft ? -1 : 1, IsAbove ? -1 : 1);
        PointingHand.Picture.Show(canvas, push * 0.7f, push);
        canvas.Restore();
    }
}

/// <summary>Shows and hides the hands of all loaded scenes as the tutorials go on.</summary>
public sealed class TutorialUpdater : Component
{
    public List<TutorialHand> tutorialHands = [];

    protected override void OnCreated() => Schedule(nameof(CheckHands), CheckHands, 0, 0.2f);

    private void CheckHands()
    {
        foreach (var hand in tutorialHands) hand.Check();
    }
}
