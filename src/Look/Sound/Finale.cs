namespace Dunmere;

/// <summary>A tune that ends a fight. The fight's own music makes way for it.</summary>
public static class Finale
{
    public static void Play(SoundClip tune)
    {
        SoundManager.StopAll(SoundTrack.Music, fade: 0.4f);
        SoundManager.Play(tune);
    }
}
