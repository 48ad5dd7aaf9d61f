/*
 * PlayRandom draws one of several clips and leaves volume and pitch to PlayOneShot.
 */
namespace AdDirector;

/// <summary>Plays a stage's sounds, each a little higher or lower than the last.</summary>
public sealed class DunmereAdSoundManager : Component
{
    public float defaultVolume = 1;
    public float pitchJitter = 0.04f;

    public void PlayOneShot(SoundClip? clip, float volume)
    {
        if (clip is null) return;
        // A jitter of 0.04 gives pitches from 0.96 to 1.04; the floor keeps a large jitter from
        // reaching zero.
        var pitch = Math.Max(1 + (pitchJitter > 0 ? Chance.Range(-pitchJitter, pitchJitter) : 0), 0.01f);
        SoundManager.Play(clip, volume: Math.Clamp(defaultVolume * volume, 0, 1), pitch: pitch);
    }

    public void PlayRandom(SoundClip?[]? clips, float volume)
    {
        // Empty places go first, so that none can be drawn.
        var present = Array.FindAll(clips ?? [], clip => clip is not null);
        if (present.Length > 0) PlayOneShot(present[Chance.Range(0, present.Length)], volume);
    }
}
