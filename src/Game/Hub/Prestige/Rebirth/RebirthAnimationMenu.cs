/*
 * Shows the blaze and reports back when it is over. ShowAndPlay keeps the callback and starts a
 * timer; the timer, a click and A_Complete all lead to Complete, which reports and then hides
 * after a short delay. One routine field serves both waits, so starting one stops the other.
 */
using System.Collections;
using vendrel;

namespace Dunmere;

/// <summary>The light in which one life ends and the next begins.</summary>
public sealed class RebirthAnimationMenu : Menu
{
    private const float HideDelay = 0.35f;

    private RebirthBlaze _blaze = null!;
    private Action? _onCompleted;
    private Routine? _closeRoutine;

    /// <summary>At 0 or below it waits for the player.</summary>
    public float closeDelaySeconds = 2;

    public bool hideAfterComplete = true;

    public override void Show()
    {
        base.Show();
        _blaze.Begin();
    }

    public void ShowAndPlay(Action? onCompleted)
    {
        _onCompleted = onCompleted;
        Show();
        StopRoutine(_closeRoutine);
        if (closeDelaySeconds > 0) _closeRoutine = StartRoutine(After(closeDelaySeconds, Complete));
    }

    public void BT_Close() => Complete();
    public void A_Complete() => Complete();
    public void A_Hide() => Hide();

    protected override SceneObject Layout() => _blaze = new RebirthBlaze { Click = BT_Close };

    private void Complete()
    {
        StopRoutine(_closeRoutine);
        // The callback is cleared before it is called, so a second click during the hide delay
        // does not report twice.
        var completed = _onCompleted;
        _onCompleted = null;
        // Started before the callback runs, so that a ShowAndPlay from within it can stop this
        // pending hide.
        if (hideAfterComplete && onScene) _closeRoutine = StartRoutine(After(HideDelay, Hide));
        completed?.Invoke();
    }

    private static IEnumerator After(float seconds, Action then)
    {
        yield return Wait.RealSeconds(seconds);
        then();
    }
}
