namespace Dunmere;

public enum MusicTrackId { None, Menu, Village, Purgatory, Hell, Boss, Cartoon1, Cartoon2 }

/// <summary>Where the tracks are found, and which of them each battle scene needs.</summary>
public static class MusicAddressableCatalog
{
    private static readonly string[] Addresses =
        ["", "music-menu", "music-village", "music-purgatory", "music-hell", "music-boss", "music-cartoon-1", "music-cartoon-2"];

    public static IReadOnlyList<MusicTrackId> StartupTracks { get; } = [MusicTrackId.Menu];

    /// <summary>Empty for a track that does not exist.</summary>
    public static string GetAddress(MusicTrackId track) => Addresses.ElementAtOrDefault((int)track) ?? "";

    /// <summary>Puts each score of assets/music behind its address.</summary>
    public static void DefineAssets()
    {
        foreach (var address in Addresses.Skip(1)) Assets.Define(address, () => new SoundClip(address));
    }

    public static IReadOnlyList<MusicTrackId> GetBattleTracks(string? sceneName) => sceneName switch
    {
        "Level 1" => [MusicTrackId.Village, MusicTrackId.Boss],
        "Level 2" => [MusicTrackId.Purgatory, MusicTrackId.Boss],
        "Level 3" => [MusicTrackId.Hell, MusicTrackId.Boss, MusicTrackId.Cartoon1],
        "Level 4" or "Arena" => [MusicTrackId.Hell, MusicTrackId.Boss],
        "Level 5" => [MusicTrackId.Hell, MusicTrackId.Boss, MusicTrackId.Cartoon1, MusicTrackId.Cartoon2],
        _ => [],
    };
}
