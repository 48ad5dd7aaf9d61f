namespace AdDirector.Core;

public enum AdLayoutFormat { Portrait9x16, Landscape16x9, Square1x1 }

public enum AdContextUsage { Menu, Combat }

/// <summary>For one format and one kind of scene: which commands run, how the camera frames it and how taps are shown.</summary>
public sealed class AdContext
{
    public AdLayoutFormat format;
    public string themeId = "dm.default";
    public bool useSafeArea = true;
    public List<AdCommand?> commands = [];
    public AdCameraSettings? camera = new();
    public AdTapFeedbackSettings? tapFeedback = new();

    /// <summary>Gives a camera this context's size, where it asks for one.</summary>
    internal void ApplySize(Camera? to)
    {
        if (to is not null && camera is { applyOrthographicSize: true }) to.Zoom = Math.Max(camera.orthographicSize, 0.01f);
    }
}

public sealed class AdCameraSettings
{
    public bool applyOrthographicSize;

    /// <summary>Half the height of the view, in units.</summary>
    public float orthographicSize = 5;

    public bool applyFollowSettings;
    public string? followTargetActorId = "hero";
    public Vector2 followOffset = new(1.25f, 1.25f);
    public bool mirrorFollowOffsetXByTargetFacing;
    public float followOffsetSharpness = 10;
    public float followSharpness = 8;
    public bool snapFollowUntilTargetFound = true;
}
