namespace AdDirector;

/// <summary>The sounds of the forge, which the motions of an animator on the same object call by name.</summary>
public abstract class AdForgeSounds : Component
{
    public SoundClip?[] hitAnvilSound = [];
    public SoundClip? freeCraftSound, coinsCraftSound, crystalsCraftSound;

    public void PlayHitAnvilSound() => Play(hitAnvilSound);
    public void PlayFreeCraftSound() => Play(freeCraftSound);
    public void PlayCoinsCraftSound() => Play(coinsCraftSound);
    public void PlayCrystalsCraftSound() => Play(crystalsCraftSound);

    /// <summary>One of them, by chance.</summary>
    protected abstract void Play(params SoundClip?[] clips);

    protected override void OnCreated()
    {
        if (Get<Animator>() is not { Operations: var operations }) return;
        foreach (var call in new[] { PlayHitAnvilSound, PlayFreeCraftSound, PlayCoinsCraftSound, PlayCrystalsCraftSound })
            operations[call.Method.Name] = call;
    }
}

/// <summary>Plays them through the stage's sound manager, which it makes where there is none.</summary>
public sealed class DunmereAdForgeSoundEventReceiver : AdForgeSounds
{
    protected override void Play(params SoundClip?[] clips)
    {
        var manager = Scenes.Find<DunmereAdSoundManager>(true) ?? Scenes.Find<DunmereAdAdapter>(true)?.EnsureSoundManager();
        if (manager is null) Object.Scene!.Add(new SceneObject("DunmereAdSoundManager") { Components = { (manager = new()) } });
        manager.PlayRandom(clips, 1);
    }
}
