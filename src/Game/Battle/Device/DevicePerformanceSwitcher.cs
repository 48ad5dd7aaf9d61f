/*
 * Chooses between a normal and a low-end quality profile by the hardware that the platform
 * reports, and writes it to the global Quality settings. Start, a scene load and a regained focus
 * each start ApplyDeferred, which waits a frame and calls ApplyNow. The object is kept across
 * scenes, so it goes on hearing of their loading.
 */
using System.Collections;
using System.Diagnostics;

namespace Dunmere;

/// <summary>Lives for the whole run, to give a weak device a lighter picture.</summary>
public sealed class DevicePerformanceSwitcher : Component
{
    public const string DefaultResourcesPath = "DevicePerformanceSettings";

    public DevicePerformanceSettingsSO? settings;
    public string resourcesPath = DefaultResourcesPath;

    /// <summary>
    /// Set only once a profile has been applied, so a call that ShouldApply turned down does not
    /// block a later one.
    /// </summary>
    private bool _appliedThisSession;

    /// <summary>A program under a debugger is this game's editor.</summary>
    public static bool ShouldApply(DevicePerformanceSettingsSO settings) =>
        (!settings.enableOnAndroidOnly || OperatingSystem.IsAndroid()) && (settings.enableInEditor || !Debugger.IsAttached);

    public static bool IsLowEndDevice(DevicePerformanceSettingsSO settings)
    {
        var (memory, graphics, cores) = Platform.Hardware;
        // One weak value is enough. The lower bounds hold against settings that are too small: a
        // memory limit of 100 counts as 512.
        return IsAtMost(memory, Math.Max(512, settings.lowEndSystemMemoryMb))
            || IsAtMost(graphics, Math.Max(256, settings.lowEndGraphicsMemoryMb))
            || IsAtMost(cores, Math.Max(1, settings.lowEndCpuCoreCount));

        // A reported 0 or less counts as unknown, not as weak.
        static bool IsAtMost(int reported, int limit) => reported > 0 && reported <= limit;
    }

    public static void ApplyProfile(DevicePerformanceProfile profile)
    {
        // Keeps odd settings from stalling the picture: a frame rate of 0 becomes 15, a frame
        // interval of 0 becomes 1.
        Quality.TargetFrameRate = Math.Max(profile.targetFrameRate, 15);
        Quality.VSyncCount = Math.Clamp(profile.vSyncCount, 0, 4);
        Quality.RenderFrameInterval = Math.Max(profile.renderFrameInterval, 1);
        Quality.MipmapLimit = Math.Max(profile.globalTextureMipmapLimit, 0);
    }

    public void ApplyNow(bool force)
    {
        if (_appliedThisSession && !force) return;
        var file = $"settings/{(resourcesPath.Length > 0 ? resourcesPath : DefaultResourcesPath)}.json";
        // Read once and then kept; settings assigned beforehand win over the file.
        settings ??= AssetFiles.Exists(file) ? AssetFiles.ReadOrDefault<DevicePerformanceSettingsSO>(file) : new();
        if (!ShouldApply(settings)) return;
        var isLow = IsLowEndDevice(settings);
        var profile = isLow ? settings.lowEndProfile : settings.normalProfile;
        ApplyProfile(profile);
        _appliedThisSession = true;
        if (!settings.debugLogs) return;
        var (memory, graphics, cores) = Platform.Hardware;
        Log.Info($"[PerfSwitcher] Applied profile={(isLow ? "low" : "normal")} targetFps={profile.targetFrameRate} "
            + $"mem={memory}MB gpuMem={graphics}MB cores={cores}");
    }

    public IEnumerator ApplyDeferred(bool force)
    {
        yield return null;
        ApplyNow(force);
    }

    protected override void OnCreated() => Scenes.Keep(Object);
    protected override void OnEnabled() => Scenes.SceneLoaded += HandleSceneLoaded;
    protected override void OnDisabled() => Scenes.SceneLoaded -= HandleSceneLoaded;
    protected override void OnStart() => StartRoutine(ApplyDeferred(false));

    protected override void OnFocusChanged(bool focus)
    {
        if (focus) StartRoutine(ApplyDeferred(true));
    }

    private void HandleSceneLoaded(Scene scene, bool isAdditive) => StartRoutine(ApplyDeferred(true));
}
