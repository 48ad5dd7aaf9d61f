namespace Engine;

public enum HapticPulse { Selection, Light, Medium, Success }

/// <summary>Pulses to be felt. A desktop has none; a host that has some listens to <see cref="Played"/>.</summary>
public static class Haptics
{
    private const string Setting = "Haptics";

    public static event Action<HapticPulse>? Played;

    /// <summary>The player's choice, which is kept.</summary>
    public static bool IsOn
    {
        get => Prefs.GetInt(Setting, 1) == 1;
        set => Prefs.SetInt(Setting, value ? 1 : 0);
    }

    public static void Play(HapticPulse pulse)
    {
        if (IsOn) Listeners.Tell(Played, pulse);
    }

    internal static void Reset() => Played = null;
}
