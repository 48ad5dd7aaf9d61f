/*
 * Pins the camera's zoom by setting its lower and upper limit to one value, 8 on a tablet and 7
 * elsewhere, at creation if the rules exist and again whenever the tablet mode changes.
 */
namespace Dunmere;

/// <summary>Shows more of the battle on a tablet.</summary>
public sealed class TabletCameraFixer : Component
{
    private const float Zoom = 7, TabletZoom = 8;

    private CameraController? _camera;

    protected override void OnCreated()
    {
        _camera = Get<CameraController>();
        DataManager.TabletModeChanged += Apply;
        if (DataManager.instance is { } rules) Apply(rules.isTablet);
    }

    protected override void OnDestroyed() => DataManager.TabletModeChanged -= Apply;

    private void Apply(bool isTablet)
    {
        if (_camera is not null) _camera.MinimumZoom = _camera.MaximumZoom = isTablet ? TabletZoom : Zoom;
    }
}
