namespace AdDirector;

/// <summary>Places and sizes a camera that stands still, for each format in its own way.</summary>
public sealed class DunmereAdFormatCameraProfile : Component
{
    public AdSegmentPlayer? player;
    public Camera? targetCamera;
    public bool applyPosition = true, applyOrthographicSize = true, applyEveryFrame = true;
    public CameraProfile?[] profiles = [.. Enum.GetValues<AdLayoutFormat>().Select(format => new CameraProfile { format = format })];

    public void Configure(CameraProfile?[]? others)
    {
        profiles = others ?? [];
        ResolveReferences();
    }

    /// <summary>The first profile stands in for a format that has none.</summary>
    public void Apply()
    {
        ResolveReferences();
        var format = player?.ActiveContext?.format ?? AdLayoutFormat.Portrait9x16;
        if ((Array.Find(profiles, one => one?.format == format) ?? profiles.FirstOrDefault()) is not { } profile) return;
        if (applyPosition) Object.WorldPosition = profile.position;
        if (applyOrthographicSize) targetCamera?.Zoom = Math.Max(profile.orthographicSize, 0.01f);
    }

    protected override void OnEnabled() => Apply();

    protected override void OnStart() => StartRoutine(C_ApplyTwice());

    protected override void OnLateFrame()
    {
        if (applyEveryFrame) Apply();
    }

    /// <summary>The sequencer gives a stage its selector only after the stage has started.</summary>
    private IEnumerator C_ApplyTwice()
    {
        Apply();
        yield return null;
        Apply();
    }

    private void ResolveReferences()
    {
        targetCamera ??= Get<Camera>();
        player ??= Scenes.Find<AdSegmentPlayer>(includeInactive: true);
    }

    public sealed class CameraProfile
    {
        public AdLayoutFormat format;
        public Vector2 position = new(0, 1.2f);
        public float orthographicSize = 5.5f;
    }
}
