/*
 * Sets up the cameras for a run. OnStart and Play both come through PrepareCameras, so it may run
 * twice in a row and has to bear repeating: a camera once found is kept in fallbackCamera, and a
 * missing one is warned of once per player.
 */
namespace AdDirector.Core;

/// <summary>The camera that keeps the picture one colour while the stages swap.</summary>
public sealed partial class AdSequencePlayer
{
    public const string FallbackCameraName = "AdSequenceFallbackCamera";

    private bool _hasWarnedOfCamera;

    private void PrepareCameras()
    {
        // The fallback gives up IsMain first, so that the size below is not applied to it.
        if (useFallbackCamera) PrepareFallbackCamera();
        ActiveContext?.ApplySize(Camera.Main);
    }

    private void PrepareFallbackCamera()
    {
        fallbackCamera ??= Object.Find(FallbackCameraName)?.Get<Camera>();
        if (fallbackCamera is { } camera)
        {
            (camera.Enabled, camera.IsMain, camera.ClearColour, camera.Depth) = (true, false, fallbackCameraColor, -1000);
            // No layer lies that far in front.
            camera.FirstLayer = int.MaxValue;
        }
        else if (!_hasWarnedOfCamera)
        {
            _hasWarnedOfCamera = true;
            Log.Warning("AdSequencePlayer fallback camera is enabled but no AdSequenceFallbackCamera child or fallbackCamera "
                + "reference is assigned.");
        }
    }
}
