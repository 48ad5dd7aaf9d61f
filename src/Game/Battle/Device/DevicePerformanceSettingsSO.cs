namespace Dunmere;

/// <summary>What counts as a weak device, and the profiles for it and for the others.</summary>
public sealed class DevicePerformanceSettingsSO
{
    public bool enableOnAndroidOnly = true, enableInEditor, debugLogs;
    public int lowEndSystemMemoryMb = 3000, lowEndGraphicsMemoryMb = 1024, lowEndCpuCoreCount = 4;
    public DevicePerformanceProfile normalProfile = DevicePerformanceProfile.DefaultNormal,
        lowEndProfile = DevicePerformanceProfile.DefaultLowEnd;
}

public sealed class DevicePerformanceProfile
{
    public int targetFrameRate = 60, vSyncCount, renderFrameInterval = 1, globalTextureMipmapLimit;

    // A flat picture has no multisampling, lights, reflections or levels of detail that these could change.
    public int antiAliasing, pixelLightCount;
    public bool realtimeReflectionProbes;
    public float lodBias = 0.6f;

    public static DevicePerformanceProfile DefaultNormal => new();
    public static DevicePerformanceProfile DefaultLowEnd => new() { targetFrameRate = 30, lodBias = 0.4f, globalTextureMipmapLimit = 1 };
}
