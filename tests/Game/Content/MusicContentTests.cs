/*
 * Drives the static music runtime through its battle cycle of prepare, activate, then commit or
 * roll back, and checks which clip sounds and how many asset handles stay open. Enter runs a cycle
 * through to its commit, and Playing reads the clip under the runtime's own sound id, with null
 * meaning that nothing plays. The runtime keeps its state between calls, so their order within a
 * test matters.
 */
namespace Dunmere.Tests;

public sealed class MusicContentTests : GameTest
{
    public MusicContentTests() => GameStart.DefineAssets();

    private static string? Playing => SoundManager.Find(MusicAddressableRuntime.SoundId)?.Clip?.Name;

    private static void Enter(string scene)
    {
        Run(MusicAddressableRuntime.PrepareBattle(scene));
        Assert.True(MusicAddressableRuntime.ActivatePreparedBattle(scene));
        Assert.True(MusicAddressableRuntime.CommitActivatedBattle(scene));
    }

    [Fact]
    public void The_menu_track_plays_on_while_battles_come_and_go()
    {
        Run(MusicAddressableRuntime.PrepareMenu());
        Assert.True(MusicAddressableRuntime.Play(MusicTrackId.Menu));
        // Only the menu track has been prepared so far, so the boss is refused and the reason is
        // left in LastError.
        Assert.False(MusicAddressableRuntime.Play(MusicTrackId.Boss));
        Assert.Equal("Music track Boss is not ready for playback.", MusicAddressableRuntime.LastError);

        Enter("Level 1");
        Assert.Equal("music-menu", Playing);
        Assert.True(MusicAddressableRuntime.Play(MusicTrackId.Boss));
        Assert.True(MusicAddressableRuntime.Play(MusicTrackId.Boss));
        Assert.Equal("music-boss", Playing);

        // The boss of the next scene is a clip of its own.
        Enter("Level 2");
        Assert.Null(Playing);
        Assert.True(MusicAddressableRuntime.Play(MusicTrackId.Purgatory));
        MusicAddressableRuntime.ReleaseAll();
        Assert.Null(Playing);
        Assert.Equal(0, Assets.HandlesOf("music-boss") + Assets.HandlesOf("music-menu") + Assets.HandlesOf("music-purgatory"));
    }

    [Fact]
    public void A_battle_that_fails_gives_the_music_of_the_last_one_back()
    {
        Enter("Level 4");
        MusicAddressableRuntime.Play(MusicTrackId.Hell);
        Run(MusicAddressableRuntime.PrepareBattle("Arena"));
        Assert.True(MusicAddressableRuntime.ActivatePreparedBattle("Arena"));
        // Level 4 is still held between activation and commit, which is why the rollback can let
        // its track play on.
        MusicAddressableRuntime.RollbackActivatedBattle("Arena");
        Assert.Equal("music-hell", Playing);
        Assert.True(MusicAddressableRuntime.IsPreparedOrCurrent("Level 4"));
    }

    /// <summary>
    /// The lower-case name fails because scene names are matched by case. The last value is the
    /// time spent: a hanging clip is given up after about 30 seconds, the other mistakes at once.
    /// </summary>
    [Theory]
    [InlineData("level 1", null, "No music set is declared for battle scene level 1.", 0)]
    [InlineData("Level 1", AudioDataFault.Refuse, "Could not start audio-data loading for Boss.", 0)]
    [InlineData("Level 1", AudioDataFault.Fail, "Audio data for Boss did not become ready.", 0)]
    [InlineData("Level 1", AudioDataFault.Hang, "Audio data for Boss did not become ready.", 30)]
    public void What_goes_wrong_is_named_and_released(string scene, AudioDataFault? fault, string message, double seconds)
    {
        // A null fault becomes None, so the first case fails by its scene name alone.
        SoundManager.Fault = clip => clip.Name == "music-boss" ? fault ?? AudioDataFault.None : AudioDataFault.None;
        Assert.Equal(seconds, Run(MusicAddressableRuntime.PrepareBattle(scene)), 0.5);
        Assert.Equal(message, MusicAddressableRuntime.LastError);
        Assert.False(MusicAddressableRuntime.HasPreparedBattle);
        Assert.Equal(0, Assets.HandlesOf("music-boss") + Assets.HandlesOf("music-village"));
    }
}
