namespace AdDirector;

/// <summary>Takes the place of the game's own component on an object that was taken from the game, and keeps its sounds.</summary>
public sealed class DunmereAdGlamourRollSoundBridge : AdForgeSounds
{
    public static T? ReadField<T>(Component? component, string name) where T : class => ByName.Field(component, name) as T;

    public void ImportFrom(Component? component)
    {
        hitAnvilSound = ReadField<IEnumerable<SoundClip?>>(component, nameof(hitAnvilSound))?.ToArray() ?? hitAnvilSound;
        freeCraftSound = ReadField<SoundClip>(component, nameof(freeCraftSound)) ?? freeCraftSound;
        coinsCraftSound = ReadField<SoundClip>(component, nameof(coinsCraftSound)) ?? coinsCraftSound;
        crystalsCraftSound = ReadField<SoundClip>(component, nameof(crystalsCraftSound)) ?? crystalsCraftSound;
    }

    protected override void Play(params SoundClip?[] clips)
    {
        if (clips.Length > 0 && clips[Chance.Range(0, clips.Length)] is { } clip) SoundManager.Play(clip);
    }
}
