namespace Engine;

public enum HapticPulse { Selection, Light, Medium, Success }

/// <summary>Pulses to be felt. A desktop has none; a host that has some listens to <see cref="Played"/>.</summary>
public static class Haptics
{
    public static event Action<HapticPulse>? Played;

    public static bool IsOn { get; set; } = true;

    public static void Play(HapticPulse pulse)
    {
        if (IsOn) Played?.Invoke(pulse);
    }

    internal static void Reset()
    {
        Played = null;
        IsOn = true;
    }
}
