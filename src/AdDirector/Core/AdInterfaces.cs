namespace AdDirector.Core;

/// <summary>A figure on a stage. One that also has a public <c>PlayMoveAnimation(float)</c> is told how fast it is moved.</summary>
public interface IAdActor
{
    string? ActorId { get; }

    /// <summary>None once it is destroyed.</summary>
    SceneObject? Transform { get; }

    void PlayAnimation(string? animationId);
    void SetFacing(bool faceRight);
}

/// <summary>All that commands can do to a stage. Whatever can't be done gives none, and the commands go on.</summary>
public interface IAdGameAdapter
{
    /// <summary>The rotation is in degrees, counter-clockwise.</summary>
    IAdActor? SpawnActor(string? actorId, string? prefabId, Vector2 position, float rotation);

    SceneObject? ShowPanel(string? panelId, object? payload);
    void HidePanel(string? panelId);
    void PlayVfx(string? vfxId, Vector2 position);
    SceneObject? ResolveTarget(string? targetId);
}

/// <summary>Shows a tap over everything else.</summary>
public interface IAdScreenFeedbackAdapter
{
    /// <summary>At a point of <see cref="AdScreen"/>. False leaves it to the caller to show an effect in the world.</summary>
    bool PlayScreenFeedback(string? feedbackId, Vector2 screenPosition, float scale);
}
