namespace Dunmere.Tests.Battle;

/// <summary>Death, the way back to life and the end of a run, in the running game.</summary>
public sealed class DefeatTests : GameTest
{
    private static LoseMenu Screen => (LoseMenu)MenuManager.instance!.loseMenu;

    private static HeadlessHost Fight()
    {
        var game = StartGameInHub();
        MenuManager.instance!.upgradeMenu.BT_Play();
        return game.Until(() => GameMenu.Current is { onScene: true } && Universe.instance is not null).Wait(1);
    }

    private static void Kill() => Universe.instance!.player!.Get<FighterHealth>()!.Damage(100000, null, 0, 0, default);

    private static void Press(string name) => ((Pressable)Screen.Object.FindDeep(name)!).Press();

    [Fact]
    public void Crystals_bring_the_hero_back_once_and_the_next_death_ends_the_run()
    {
        var game = Fight();
        Universe.instance!.canResurrect = true;
        (Logic.Crystals, Logic.Step) = (100, 7);
        DunmereRemoteTuning.instance!.RemoteConfigReady = true;
        Logic.SetTimer("resurrect_ads", 5);
        Kill();
        game.Wait(1.5);
        Assert.True(Screen.onScene);
        Assert.Equal(0, Clock.TimeScale);
        Assert.Equal(7, Logic.Step);

        Press("ResurrectCoins");
        game.Wait(0.62);
        Assert.False(Screen.onScene);
        var hero = Universe.instance.player!;
        Assert.True(hero.Get<Character>()!.IsAlive);
        var health = hero.Get<FighterHealth>()!;
        Assert.Equal((hero.health, 0, hero.shield), (health.Current, health.CurrentShield, health.MaximumShield));
        Assert.Equal(100 - 35, Logic.Crystals);

        game.Wait(0.5);
        Kill();
        Assert.Equal(8, Logic.Step);
        game.Until(() => Universe.instance is null && MenuManager.instance!.upgradeMenu.onScene);
        Assert.False(Screen.onScene);
    }

    [Fact]
    public void Who_waits_too_long_goes_home()
    {
        var game = Fight();
        Universe.instance!.canResurrect = true;
        Kill();
        game.Wait(1);
        Assert.True(Screen.onScene);
        game.Until(() => Universe.instance is null && MenuManager.instance!.upgradeMenu.onScene, limit: 12);
        Assert.Equal(1, Clock.TimeScale);
        Assert.Equal(1, Logic.Step);
    }
}
