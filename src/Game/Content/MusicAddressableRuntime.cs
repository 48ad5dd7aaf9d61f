using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Dunmere;

/// <summary>
/// Loads the music: that of the menu once for the whole run, that of a battle together with its scene. Plays one track at
/// a time.
/// </summary>
public static class MusicAddressableRuntime
{
    /// <summary>The id under which the sound manager knows the music.</summary>
    public const int SoundId = 100;

    private const string MenuContext = "Menu";

    /// <summary>What makes way for another tune, or for silence, is not cut off in the middle of a note.</summary>
    private const float FadeSeconds = 0.3f;

    private const float AudioDataSeconds = 30, LongestSilence = 8;

    private sealed class MusicLease(string context, IReadOnlyList<MusicTrackId> tracks) : ContentLease<string>(context)
    {
        public IReadOnlyList<MusicTrackId> Tracks { get; } = tracks;
        public Dictionary<MusicTrackId, SoundClip> Clips { get; } = [];

        public override void Release()
        {
            foreach (var clip in Clips.Values) clip.Unload();
            Clips.Clear();
            base.Release();
        }
    }

    // The menu's lease is never exchanged: it stays in the pending slot.
    private static readonly ContentSlots<string, MusicLease> Menu = new("MusicAddressables", "", _ => "");

    private static readonly ContentSlots<string, MusicLease> Battle = new("MusicAddressables",
        "Previous battle music is still awaiting commit or rollback.",
        scene => $"Music for {scene} was not prepared before activation.")
    { Settled = StopUnlessOwned };

    public static string? LastError => Battle.LastError ?? Menu.LastError;
    public static bool IsMenuReady => Menu.Pending is { IsReady: true };
    public static bool IsBattleReady => Battle.Current is { IsReady: true };
    public static bool HasPreparedBattle => Battle.Pending is { IsReady: true };

    public static IEnumerator PrepareMenu()
    {
        Battle.LastError = null;
        return Menu.Prepare(MenuContext, () => new MusicLease(MenuContext, MusicAddressableCatalog.StartupTracks),
            lease => Load(Menu, lease));
    }

    public static void CancelUnreadyMenu()
    {
        if (!IsMenuReady) Menu.Cancel();
    }

    public static bool IsPreparedOrCurrent(string sceneName) => Battle.IsPreparedOrCurrent(sceneName);

    public static IEnumerator PrepareBattle(string sceneName)
    {
        Menu.LastError = null;
        var tracks = MusicAddressableCatalog.GetBattleTracks(sceneName);
        if (tracks.Count > 0) return Battle.Prepare(sceneName, () => new MusicLease(sceneName, tracks), lease => Load(Battle, lease));
        Battle.Fail($"No music set is declared for battle scene {sceneName}.");
        return Enumerable.Empty<object>().GetEnumerator();
    }

    public static bool ActivatePreparedBattle(string sceneName) => Battle.Activate(sceneName);
    public static bool CommitActivatedBattle(string sceneName) => Battle.Commit(sceneName);
    public static void RollbackActivatedBattle(string sceneName) => Battle.Rollback(sceneName);
    public static void CancelPreparedBattle() => Battle.Cancel();

    public static bool TryGetTrack(MusicTrackId track, [NotNullWhen(true)] out SoundClip? clip)
    {
        var lease = track == MusicTrackId.Menu ? Menu.Pending : Battle.Current;
        clip = null;
        return lease is { IsReady: true } && lease.Clips.TryGetValue(track, out clip) && clip.State == AudioDataState.Loaded;
    }

    /// <summary>Lets a track take the place of what plays. A track that plays already plays on.</summary>
    public static bool Play(MusicTrackId track)
    {
        if (!TryGetTrack(track, out var clip)) return Battle.Fail($"Music track {track} is not ready for playback.");
        if (!SoundManager.Exists) return Battle.Fail($"The sound manager is unavailable while playing {track}.");
        if (SoundManager.Find(SoundId) is { } playing)
        {
            if (playing.Clip == clip) return true;
            playing.Stop(FadeSeconds);
        }
        SoundManager.Play(clip, SoundTrack.Music, loop: true, id: SoundId);
        return true;
    }

    /// <summary>Plays a passage of a track, or all of it when the name is empty, and goes on where that was left.</summary>
    public static void Play(MusicTrackId track, string passage)
    {
        if (Play(track)) SoundManager.Find(SoundId)?.KeepTo(passage);
    }

    /// <summary>For a screen on which a victory's tune rings out: who stays there for longer hears that of the hub.</summary>
    public static IEnumerator EndSilence()
    {
        yield return Wait.RealSeconds(LongestSilence);
        Play(MusicTrackId.Menu, passage: "");
    }

    /// <summary>Has the music of a battle scene made ready while the player is still elsewhere.</summary>
    public static void Rehearse(string sceneName) =>
        SoundManager.Rehearse(MusicAddressableCatalog.GetBattleTracks(sceneName).Select(MusicAddressableCatalog.GetAddress));

    public static void StopPlayback() => SoundManager.Find(SoundId)?.Stop(FadeSeconds);

    public static void ReleaseAll()
    {
        StopPlayback();
        Menu.ReleaseAll();
        Battle.ReleaseAll();
    }

    public static void ResetStatics()
    {
        ReleaseAll();
        Menu.LastError = Battle.LastError = null;
    }

    private static void StopUnlessOwned()
    {
        if (SoundManager.Find(SoundId) is { Clip: { } clip } playing && !Owns(Menu.Pending, clip) && !Owns(Battle.Current, clip))
            playing.Stop(FadeSeconds);
    }

    private static bool Owns(MusicLease? lease, SoundClip clip) => lease is { IsReady: true } && lease.Clips.ContainsValue(clip);

    private static IEnumerator Load(ContentSlots<string, MusicLease> slots, MusicLease lease)
    {
        var handles = lease.Tracks.Select(track => (track, handle: lease.Load<SoundClip>(MusicAddressableCatalog.GetAddress(track))))
            .ToArray();
        foreach (var (track, handle) in handles)
        {
            yield return slots.Await(lease, handle, $"Failed to load music track {track} for {lease.Key}.");
            if (!slots.IsWanted(lease)) yield break;
            lease.Clips[track] = handle.Result!;
        }
        foreach (var (track, clip) in lease.Clips)
            if (clip.State == AudioDataState.NotLoaded && !clip.Load())
            {
                slots.Fail(lease, $"Could not start audio-data loading for {track}.");
                yield break;
            }

        var deadline = ContentLoadingClock.Now + AudioDataSeconds;
        foreach (var (track, clip) in lease.Clips)
        {
            while (clip.State == AudioDataState.Loading && ContentLoadingClock.Now < deadline && slots.IsWanted(lease)) yield return null;
            if (!slots.IsWanted(lease)) yield break;
            if (clip.State == AudioDataState.Loaded) continue;
            slots.Fail(lease, $"Audio data for {track} did not become ready.");
            yield break;
        }
    }
}
