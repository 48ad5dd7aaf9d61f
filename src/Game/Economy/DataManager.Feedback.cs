using System.Numerics;

namespace Dunmere;

/// <summary>The small sounds and effects that every screen asks for.</summary>
public sealed partial class DataManager
{
    public Feedback? soundClickFeedback;
    public Feedback? tutorialShowFeedback;

    public void Click() => soundClickFeedback?.Play(Vector2.Zero);
    public void Tutorial() => tutorialShowFeedback?.Play(Vector2.Zero);
    public void PlaySoundUI(SoundClip? clip, float volume) => SoundManager.Play(clip, volume: volume);
}
