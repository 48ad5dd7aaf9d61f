/*
 * Holds a volume and a mute switch for each track, in two arrays indexed by the SoundTrack value,
 * and combines them in Loudness into the factor with which Mix plays a voice. SaveSettings and
 * LoadSettings carry both arrays through the preference store as JSON.
 */
namespace Engine;

public static partial class SoundManager
{
    private const string SettingsKey = "SoundSettings";

    private static readonly float[] TrackVolumes = [1, 1, 1, 1];
    private static readonly bool[] Muted = new bool[4];

    public static float GetVolume(SoundTrack track) => TrackVolumes[(int)track];
    public static void SetVolume(SoundTrack track, float volume) => TrackVolumes[(int)track] = Math.Clamp(volume, 0, 1);
    public static bool IsMuted(SoundTrack track) => Muted[(int)track];
    public static void SetMuted(SoundTrack track, bool muted) => Muted[(int)track] = muted;

    /// <summary>Writes volumes and switches to the preference store. The master's switch is a passing state and stays out.</summary>
    public static void SaveSettings() => Prefs.SetString(SettingsKey, Json.Write(new Settings
    {
        Volumes = TrackVolumes,
        Muted = [false, .. Muted[1..]],
    }));

    public static void LoadSettings()
    {
        if (Json.TryRead<Settings>(Prefs.GetString(SettingsKey), "The sound settings") is not { } kept) return;
        // Stored arrays may be shorter than four: the tracks they don't reach keep their present
        // values.
        for (var i = 0; i < Muted.Length; i++)
        {
            if (i < kept.Volumes.Length) SetVolume((SoundTrack)i, kept.Volumes[i]);
            if (i < kept.Muted.Length) Muted[i] = kept.Muted[i];
        }
    }

    /// <summary>
    /// The master's volume multiplies a track's own: .5 and .4 give .2. A voice on the master track
    /// itself counts it only once.
    /// </summary>
    private static float Loudness(SoundTrack track) =>
        Muted[0] || Muted[(int)track] ? 0 : TrackVolumes[0] * (track == SoundTrack.Master ? 1 : TrackVolumes[(int)track]);

    private static void ResetSettings()
    {
        Array.Fill(TrackVolumes, 1);
        Array.Clear(Muted);
    }

    private sealed class Settings
    {
        public float[] Volumes = [];
        public bool[] Muted = [];
    }
}
