/*
 * Listens to a running battle in two ways: through the samples that the mixer writes, and through
 * the one playing sound that has the music's id. Music looks that sound up anew on each access, so
 * every assertion sees the state after the game's last step, and null means that no music plays.
 */
using System.Numerics;

namespace Dunmere.Tests.Battle;

/// <summary>What the player hears of a battle.</summary>
public sealed class BattleSoundTests : RunningBattleTest
{
    private static PlayingSound? Music => SoundManager.Find(MusicAddressableRuntime.SoundId);

    [Theory]
    [InlineData(200)]
    [InlineData(20)]
    public void A_blow_beside_the_hero_is_equally_loud_in_both_ears_wherever_he_stands(float stepsToFinish)
    {
        Logic.LevelItemActive = Logic.LevelItemAvailable = 11;
        var game = Fight();
        SkipToFinish(stepsToFinish);
        SoundManager.IsAudible = true;
        var blow = new SoundClip("sword-hit");
        blow.Load();
        game.Wait(0.5);
        // The clip may still be loading after Load returns, so the game steps until it has a
        // length.
        Eventually(() => blow.Length > 0, () => game.Step());

        SoundManager.Play(blow, at: Hero.Object.WorldPosition + new Vector2(2, 0));
        var heard = new float[SoundData.Rate / 5];
        SoundManager.Mix(heard);
        var (left, right) = (Loudest(0), Loudest(1));
        Assert.True(left > 0.05f, "Nothing is heard.");
        Assert.InRange(right / left, 0.9f, 1.1f);

        // The samples of the two ears alternate, so even places belong to ear 0 and odd ones to
        // ear 1.
        float Loudest(int ear) => heard.Where((_, i) => i % 2 == ear).Max(Math.Abs);
    }

    [Fact]
    public void The_fights_music_stands_back_for_a_defeat_and_comes_back_with_the_hero()
    {
        Logic.Crystals = 35;
        Logic.SetTimer(RewardedSpeedupLimiter.CooldownTimerName("resurrect"), 10000);
        var game = Fight();
        Assert.Equal(1, Music!.Value.Volume);
        Universe.instance!.canResurrect = true;
        Hurt(100000);
        Assert.Equal(0.2f, Music.Value.Volume);
        game.Wait(1).Tap("ResurrectCoins").Wait(1);
        Assert.Equal(1, Music.Value.Volume);

        // He has already come back once in this run, so this death ends the music instead of
        // lowering it.
        Hurt(100000);
        Assert.Null(Music);
        game.Until(() => IsInHub);
        Assert.Equal(1, Music!.Value.Volume);
    }

    [Fact]
    public void A_victory_ends_the_fights_music_and_in_the_hub_the_tune_goes_on_where_it_was_left()
    {
        var game = StartGameInHub().Wait(20);
        var left = Music!.Value.Seconds;
        Play(game);
        Assert.Equal("music-village", Music.Value.Clip!.Name);
        SkipToFinish();
        game.Until(() => Menus.winMenu!.onScene);
        Assert.Null(Music);
        game.Wait(9);
        Assert.Equal("music-menu", Music?.Clip!.Name);
        game.Tap("WinContinue").Until(() => IsInHub);
        // A tune still near its twentieth second when the battle began would miss this window if
        // it started again from zero.
        Assert.InRange(Music!.Value.Seconds, left - 2.5, left + 5);
    }
}
