/*
 * Takes pictures of the running scene and writes them as PNG files below the data folder. Both
 * public capture methods lead to Start, which makes one kept object on first use and runs
 * C_Capture on it as a routine. That stops the clock, picks the cameras, hides what the scene
 * wants hidden and calls Capture for each size, then puts everything back. The static _instance
 * and its _capture routine tell whether a capture is running.
 */
using System.Collections;
using SkiaSharp;

namespace Dunmere;

/// <summary>Stops the game and takes its picture in each size of a profile, a frame for each.</summary>
public sealed class ScreenshotCaptureManager : Component
{
    private static ScreenshotCaptureManager? _instance;

    /// <summary>
    /// Holds a value only while a capture has the clock stopped; null means there is nothing to
    /// give back.
    /// </summary>
    private float? _previousTimeScale;
    private Routine? _capture;

    public static bool IsCapturing => _instance.Alive()?._capture is { IsDone: false };
    public static bool ShouldForcePauseTime => IsCapturing;
    public static string CurrentCaptureLabel { get; private set; } = "";

    /// <summary>Asked for while another one runs, a capture is dropped.</summary>
    public static void CaptureCurrentProfile(ScreenshotCaptureProfile? profile)
    {
        if (profile is not null) Start(profile, profile.sizes);
    }

    public static void CaptureSingleSize(ScreenshotCaptureProfile? profile, ScreenshotSizePreset? size)
    {
        if (profile is not null && size is not null) Start(profile, [size]);
    }

    /// <summary>
    /// Clearing the value makes a second call do nothing, so if the game is resumed early, the end
    /// of the capture does not overwrite the clock again.
    /// </summary>
    public void ResumeGameAfterCapture()
    {
        if (_previousTimeScale is { } scale) Clock.TimeScale = scale;
        _previousTimeScale = null;
    }

    private static void Start(ScreenshotCaptureProfile profile, List<ScreenshotSizePreset> sizes)
    {
        if (IsCapturing) return;
        if (!_instance.Exists())
            Scenes.Keep(new SceneObject(nameof(ScreenshotCaptureManager))
            {
                Components = { (_instance = new ScreenshotCaptureManager()) },
            });
        _instance._capture = _instance.StartRoutine(_instance.C_Capture(profile, sizes));
    }

    private static void Capture(ScreenshotCaptureProfile profile, ScreenshotSizePreset size, List<Camera> cameras)
    {
        // Combined gives one file through all cameras, with an empty suffix, which also brings the
        // interface into the picture. Separate files get a suffix such as "_Main_Camera" and leave
        // the interface out.
        if (profile.multiCameraOutputMode == MultiCameraOutputMode.Combined) Take("combined", "", cameras);
        else foreach (var camera in cameras) Take(camera.Object.Name, "_" + Clean(camera.Object.Name), [camera]);

        void Take(string what, string suffix, List<Camera> through)
        {
            Log.Info("[SCREENSHOT] Capturing " + (CurrentCaptureLabel = $"{size.id} / {what}"));
            var moment = profile.appendTimestamp ? Clock.Now.ToString("_yyyyMMdd_HHmmss", CultureInfo.InvariantCulture) : "";
            var path = Path.Combine(Platform.DataFolder, profile.outputFolder, size.id, $"{profile.filePrefix}{moment}{suffix}.png");
            WorldPicture.Photograph(path, new SKSizeI(size.width, size.height), through, profile.Background, withInterface: suffix == "");
            Log.Info("[SCREENSHOT] Saved: " + path);
        }
    }

    private static string Clean(string name) =>
        string.IsNullOrWhiteSpace(name) ? "camera" : string.Join('_', name.Split([' ', .. Path.GetInvalidFileNameChars()]));

    private IEnumerator C_Capture(ScreenshotCaptureProfile profile, List<ScreenshotSizePreset> sizes)
    {
        (_previousTimeScale, Clock.TimeScale) = (Clock.TimeScale, 0);
        // Set before the try, so that the finally block has a list to walk even when no camera is
        // found.
        SceneObject[] hidden = [];
        try
        {
            yield return Wait.EndOfFrame;
            var wishes = Scenes.Find<ScreenshotSceneHelper>(includeInactive: true);
            List<Camera> cameras = wishes?.preferredCamera is { IsActiveAndEnabled: true } preferred
                ? [preferred]
                : [.. Scenes.FindAll<Camera>().Where(camera => camera.IsActiveAndEnabled).OrderBy(camera => camera.Depth)];
            if (cameras.Count == 0)
            {
                Log.Warning("[SCREENSHOT] No active camera found.");
                yield break;
            }
            // Keeps only what is active now; otherwise the end would switch on objects that were
            // off before the capture.
            hidden = Array.FindAll(wishes?.objectsToHideDuringCapture ?? [], thing => thing.Active);
            foreach (var thing in hidden) thing.Active = false;
            foreach (var size in sizes)
            {
                Capture(profile, size, cameras);
                yield return null;
            }
        }
        finally
        {
            foreach (var thing in hidden) thing.Active = true;
            ResumeGameAfterCapture();
            CurrentCaptureLabel = "";
        }
    }
}
