namespace AdDirector;

/// <summary>Marks the camera whose way the parallax elements follow.</summary>
public sealed class DunmereAdParallaxCamera : Component
{
    /// <summary>The way that it makes while this is off isn't made up for later.</summary>
    public bool moveParallax = true;
}

/// <summary>Moves by a share of the camera's way: against it, as what stands before the road does, or with it.</summary>
public sealed class DunmereAdParallaxElement : Component
{
    public enum UpdateModes { Frame, LateFrame, PhysicsStep }

    public DunmereAdParallaxCamera? parallaxCamera;
    public UpdateModes updateMode = UpdateModes.LateFrame;
    public float horizontalSpeed, verticalSpeed;
    public bool moveInOppositeDirection = true;

    private Vector2? _previousCameraPosition;

    protected override void OnFrame() => MoveIn(UpdateModes.Frame);

    protected override void OnLateFrame() => MoveIn(UpdateModes.LateFrame);

    protected override void OnPhysicsStep() => MoveIn(UpdateModes.PhysicsStep);

    private void MoveIn(UpdateModes mode)
    {
        if (mode != updateMode) return;
        parallaxCamera ??= Scenes.Find<DunmereAdParallaxCamera>();
        Vector2? now = parallaxCamera is { moveParallax: true } ? parallaxCamera.Object.WorldPosition : null;
        if (now - _previousCameraPosition is { } way)
            Object.WorldPosition += way * new Vector2(horizontalSpeed, verticalSpeed) * (moveInOppositeDirection ? -1 : 1);
        _previousCameraPosition = now;
    }
}
