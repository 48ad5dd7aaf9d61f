/*
 * Stands in for the game and turns requests for panels, effects and actor motion into short lines
 * in a list that the test owns. The actors it spawns write into the same list, so lines from both
 * keep their common order.
 */
namespace AdDirector.Tests;

/// <summary>A stage that only writes down what it is asked to do.</summary>
public sealed class NotingAdapter(List<string> seen) : Component, IAdGameAdapter, IAdScreenFeedbackAdapter
{
    /// <summary>
    /// When false, PlayScreenFeedback refuses, and the caller turns to PlayVfx at a place in the
    /// world.
    /// </summary>
    public bool HasOverlay = true;

    public IAdActor SpawnActor(string? actorId, string? prefabId, Vector2 position, float rotation)
    {
        var actor = new Actor(actorId, seen);
        // The object is named after the actor, so a test can find it in the scene by that id.
        Object.Children.Add(new SceneObject(actorId!) { Position = position, Rotation = rotation, Components = { actor } });
        return actor;
    }

    public SceneObject? ShowPanel(string? panelId, object? payload)
    {
        seen.Add($"show {panelId}");
        return null;
    }

    public void HidePanel(string? panelId) => seen.Add($"hide {panelId}");
    public void PlayVfx(string? vfxId, Vector2 position) => seen.Add($"{vfxId} in the world at {position.X:0.#} {position.Y:0.#}");
    /// <summary>
    /// Needs an AdStageRoot on the adapter's own object; without one the result is null.
    /// </summary>
    public SceneObject? ResolveTarget(string? targetId) => Get<AdStageRoot>()?.Resolve(targetId);

    public bool PlayScreenFeedback(string? feedbackId, Vector2 screenPosition, float scale)
    {
        if (HasOverlay) seen.Add($"{feedbackId} at {screenPosition.X:0} {screenPosition.Y:0}");
        return HasOverlay;
    }

    public sealed class Actor(string? id, List<string> seen) : Component, IAdActor
    {
        public string? ActorId => id;
        /// <summary>
        /// Whoever walks the actor moves this object, and the tests read the position from it.
        /// </summary>
        public SceneObject Transform => Object;

        public void PlayAnimation(string? animationId) => seen.Add($"plays {animationId}");
        public void PlayMoveAnimation(float speed) => seen.Add($"moves at {speed:0.#}");
        public void SetFacing(bool faceRight) => seen.Add(faceRight ? "faces right" : "faces left");
    }
}
