using System.Numerics;

namespace Engine;

/// <summary>
/// Plays sounds on the tracks for music, effects and interface. Without a device, and in tests, sounds count as playing
/// and nothing is rendered or heard.
/// </summary>
public static partial class SoundManager
{
    private const int MostVoices = 40;

    /// <summary>The same one-shot again within this time would only be louder.</summary>
    private const float ShortestGap = 0.03f;

    internal static readonly Lock Gate = new();
    private static readonly Voice[] Voices = [.. Enumerable.Range(0, MostVoices).Select(_ => new Voice())];
    private static readonly HashSet<SoundClip> Clips = [];

    /// <summary>Sounds roll their own dice: the order of the game's draws stays what its rules say.</summary>
    internal static readonly SeededChance Dice = new(1);

    /// <summary>A game may run without a sound manager; callers that care ask here first.</summary>
    public static bool Exists { get; set; } = true;

    /// <summary>Whether somebody listens: a device, or a test that calls <see cref="Mix"/>.</summary>
    public static bool IsAudible { get; set; }

    /// <summary>Lets a test refuse, fail or hold up the loading of audio data.</summary>
    public static Func<SoundClip, AudioDataFault>? Fault { get; set; }

    /// <summary>The place in the world from which the player hears; the main camera moves it.</summary>
    public static Vector2 Listener { get; set; }

    /// <summary>How far to the side of the listener a sound comes from one ear alone.</summary>
    public static float HearingWidth { get; set; } = 16;

    /// <summary>
    /// Plays a clip. Its own track, volume and pitch spread hold where nothing else is said; an id lets the sound be found
    /// again; a place in the world puts it to the left or right.
    /// </summary>
    public static PlayingSound Play(SoundClip? clip, SoundTrack? track = null, bool loop = false, float volume = 1,
        float pitch = 1, int id = 0, Vector2? at = null, float fadeIn = 0)
    {
        if (clip is null || !Exists || !clip.Load()) return default;
        var recipe = clip.Recipe;
        lock (Gate)
        {
            var voice = FreeVoice(clip, recipe.Voices, limited: id == 0 && !loop);
            if (voice is null) return default;
            voice.Begin(clip);
            voice.Id = id;
            voice.Track = track ?? recipe.Track;
            voice.Loop = loop;
            voice.Level = recipe.Volume;
            voice.Volume = Math.Max(volume, 0);
            var spread = recipe.PitchSpread == 0 ? 1 : 1 + recipe.PitchSpread * (Dice.NextFloat() * 2 - 1);
            voice.Pitch = Math.Clamp(pitch * spread, Voice.LowestPitch, Voice.HighestPitch);
            voice.Pan = at is { } place ? Math.Clamp((place.X - Listener.X) / HearingWidth, -1, 1) * 0.7f : 0;
            if (fadeIn > 0) voice.FadeIn(fadeIn);
            return new PlayingSound(voice);
        }
    }

    /// <summary>The sound that was started under an id, unless it is over or was stopped.</summary>
    public static PlayingSound? Find(int id)
    {
        foreach (var voice in Voices)
            if (voice.Clip is not null && voice.Id == id && !voice.IsEnding) return new PlayingSound(voice);
        return null;
    }

    /// <summary>Lets a looping clip take over an id: what played there fades out while the new one fades in.</summary>
    public static PlayingSound CrossFade(SoundClip clip, int id, float seconds, SoundTrack? track = null)
    {
        if (Find(id) is { } old)
        {
            if (old.Clip == clip) return old;
            old.Stop(seconds);
        }
        return Play(clip, track, loop: true, id: id, fadeIn: seconds);
    }

    /// <summary>Ends every sound, or every sound of one track.</summary>
    public static void StopAll(SoundTrack track = SoundTrack.Master, float fade = 0)
    {
        lock (Gate)
            foreach (var voice in Voices)
                if (voice.Clip is not null && (track == SoundTrack.Master || voice.Track == track)) voice.FadeOut(fade);
    }

    /// <summary>Starts loading clips, so that they are there when they are first played.</summary>
    public static void Preload(IEnumerable<SoundClip> clips)
    {
        foreach (var clip in clips) clip.Load();
    }

    /// <summary>A voice for one more sound of a clip: a free one, else that of the clip's or the game's oldest one-shot.</summary>
    private static Voice? FreeVoice(SoundClip clip, int most, bool limited)
    {
        Voice? free = null, oldest = null, oldestOfClip = null;
        var playing = 0;
        foreach (var voice in Voices)
        {
            if (voice.Clip is null)
            {
                free ??= voice;
                continue;
            }
            if (!voice.Loop && (oldest is null || voice.Age > oldest.Age)) oldest = voice;
            if (!limited || voice.Clip != clip || voice.IsEnding) continue;
            if (voice.Age < ShortestGap) return null;
            playing++;
            if (oldestOfClip is null || voice.Age > oldestOfClip.Age) oldestOfClip = voice;
        }
        if (playing >= most) oldestOfClip!.FadeOut(0);
        return free ?? oldest;
    }

    internal static void Remember(SoundClip clip) => Clips.Add(clip);

    internal static void Reset()
    {
        Close();
        lock (Gate)
            foreach (var voice in Voices) voice.End();
        foreach (var clip in Clips) clip.Unload();
        Clips.Clear();
        Bookmarks.Clear();
        Fault = null;
        Listener = default;
        Exists = true;
        IsAudible = false;
        ResetSettings();
        SoundBank.Reset();
    }
}
