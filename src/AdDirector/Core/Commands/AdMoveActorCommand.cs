/*
 * Moves a spawned actor along a straight line to a marker, or to fallbackTarget when the marker
 * isn't found, one step per frame. An unknown or destroyed actor ends the command at once.
 */
namespace AdDirector.Core;

/// <summary>Walks an actor to a marker, slow at both ends.</summary>
public sealed class AdMoveActorCommand : AdCommand
{
    public string? actorInstanceId = "hero";
    public string? targetMarkerId;
    public Vector2 fallbackTarget;
    public float duration = 1;
    public string? animationId = "run";

    /// <summary>How far before the target he stops, unless he is that near already.</summary>
    public float stopDistance;

    private bool IsMoveAnimation => animationId?.Trim().ToLowerInvariant() is null or "" or "run" or "walk" or "move";

    public override IEnumerator Execute(AdPlaybackContext context)
    {
        if (!context.TryGetActor(actorInstanceId, out var actor) || actor.Transform is not { } figure) yield break;
        var start = figure.WorldPosition;
        var target = context.Adapter.ResolveTarget(targetMarkerId)?.WorldPosition ?? fallbackTarget;
        // From 0 to 10 with a stopDistance of 2 he ends at 8. The test also keeps Normalize from a
        // zero vector.
        if (stopDistance > 0 && Vector2.Distance(start, target) > stopDistance) target -= Vector2.Normalize(target - start) * stopDistance;

        actor.SetFacing(target.X >= start.X);
        var speed = Vector2.Distance(start, target) / Math.Max(duration, 0.01f);
        if (!(IsMoveAnimation && ByName.TryCall(actor, "PlayMoveAnimation", speed))) actor.PlayAnimation(animationId);

        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Clock.DeltaTime;
            var share = Math.Min(elapsed / duration, 1);
            // A quarter of the time covers about 0.16 of the way, half of it covers 0.5.
            figure.WorldPosition = Vector2.Lerp(start, target, share * share * (3 - 2 * share));
            yield return null;
        }
        // With a duration of zero the loop is skipped and this alone moves him.
        figure.WorldPosition = target;
        actor.PlayAnimation("ravo");
    }
}
