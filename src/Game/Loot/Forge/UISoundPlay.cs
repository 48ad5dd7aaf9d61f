namespace Dunmere;

/// <summary>
/// The sounds of the forge, for the events of its animations. No screen has one: only the staging tool knows the name, and takes
/// over the sounds.
/// </summary>
public sealed class UISoundPlay : Component
{
    public List<SoundClip> hitAnvilSound = [];
    public SoundClip? freeCraftSound, coinsCraftSound, crystalsCraftSound;

    public void PlayHitAnvilSound()
    {
        if (hitAnvilSound.Count > 0) Play(hitAnvilSound[Chance.Range(0, hitAnvilSound.Count)]);
    }

    public void PlayFreeCraftSound() => Play(freeCraftSound);
    public void PlayCoinsCraftSound() => Play(coinsCraftSound);
    public void PlayCrystalsCraftSound() => Play(crystalsCraftSound);

    private static void Play(SoundClip? clip) => DataManager.instance?.PlaySoundUI(clip, 1);
}
