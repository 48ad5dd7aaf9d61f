/*
 * Turns the context's tap settings into a visible tap: it waits, picks the effect id, offers it to
 * the adapter's screen overlay and, if that is missing or refuses, plays it in the world. Without
 * enabled settings it ends at once.
 */
namespace AdDirector.Core;

/// <summary>Shows a tap on a target or on a point of the picture. It presses nothing.</summary>
public sealed class AdTapFeedbackCommand : AdCommand
{
    public string? targetId;
    public AdTapFeedbackStyle styleOverride;
    public bool useScreenPosition;
    public Vector2 screenPosition;
    public bool highlightTarget = true;

    public override IEnumerator Execute(AdPlaybackContext context)
    {
        if (context.Context?.tapFeedback is not { enabled: true } settings) yield break;
        yield return AdWaitCommand.For(settings.preDelay);
        var style = styleOverride == AdTapFeedbackStyle.None ? settings.defaultStyle : styleOverride;
        // With None in both places it stops here, after preDelay but without the two later waits.
        if (!AdTapFeedbackSettings.TryGetVfxId(style, out var id)) yield break;

        // Looked up after the wait, so a target that appears or moves during preDelay is still
        // met.
        var target = useScreenPosition ? null : context.Adapter.ResolveTarget(targetId);
        var point = useScreenPosition ? screenPosition : target is null ? null : AdScreen.PointOf(target);
        if (!(point is { } at && context.Adapter is IAdScreenFeedbackAdapter overlay && overlay.PlayScreenFeedback(id, at, settings.scale)))
            context.Adapter.PlayVfx(id, target?.WorldPosition ?? default);

        yield return AdWaitCommand.For(settings.pressDuration);
        yield return AdWaitCommand.For(settings.postDelay);
    }
}
