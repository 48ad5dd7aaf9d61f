namespace Dunmere;

/// <summary>Puts the game together before its first scene: static services in their first state, then what stands behind which address.</summary>
public static class GameStart
{
    public static void ResetStatics()
    {
        Logic.ResetRuntimeCaches();
        DataManager.ResetStatics();
        MenuPresentationGate.ResetRuntimeState();
        EnemyAddressableRuntime.ResetStatics();
        MusicAddressableRuntime.ResetStatics();
        SceneArtAddressableRuntime.ResetStatics();
    }

    public static void DefineAssets()
    {
        foreach (var track in Enum.GetValues<MusicTrackId>())
            if (MusicAddressableCatalog.GetAddress(track) is { Length: > 0 } address)
                Assets.Define(address, () => new SoundClip(address));
    }
}
